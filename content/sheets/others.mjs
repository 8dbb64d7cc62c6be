// The other captains of the sea: rivals in the arena, members of guilds, people in the chat. Their crews follow from their level.
import { QUALITY, who } from './heroes.mjs'

const NAMES = `ThuyềnTrưởngMuối CáMậpCon HảiÂuLạc BãoNgầm SóngBạcĐầu NeoVàng MắtBiển TômHùmĐỏ GióĐôngBắc VịtQuay99 LãoChài ÔngKẹoBiển
  ThuỷThủSayVe MựcNướng CôBaBến RùaTốcĐộ TrăngKhơi ĐạiDươngXanh CánhBuồmĐỏ SứaĐiện HảiTặcNghèo BánhMìBiển ChimYến7 ThầnGióNhỏ
  CáChuồnBay VuaCàPhê SaoBiểnÚt LướiRách ĐảoHoang SóngThần88 CuaKẹp BạchTuộcLười NgọcTraiĐen ThuyềnGiấy MưaPhùn HoaMuốngBiển
  BếnCũ DừaXiêm GhẹXanh ĐènBiển`.split(/\s+/)
const GUILDS = [['Vệt Sóng', 6], ['Bến Bình Minh', 5], ['Lưới Trời', 4], ['Những Kẻ Say Sóng', 3], ['Hải Đăng', 2], ['Dừa Xiêm', 1]]

const crewOf = (level, seed) => {
  const best = level < 12 ? 3 : level < 24 ? 4 : 5
  const known = who.filter((hero) => hero.colour > 1 && hero.colour <= best)
  return Array.from({ length: level < 8 ? 3 : 5 }, (_, i) => {
    const hero = known[(seed * 7 + i * 11) % known.length]
    return { char_id: hero.id, team_pos: i + 1, level, star: Math.min(1 + Math.floor(level / 10), QUALITY[hero.colour].stars), level_skill: Math.max(1, Math.floor(level / 8)) }
  }).filter((hero, i, crew) => crew.findIndex((other) => other.char_id === hero.char_id) === i)
}

// The strongest first, as the arena ranks them.
export const otherCaptains = () => ({
  captains: NAMES.map((team_name, i) => {
    const level = Math.max(5, Math.round(45 - i * 1.05))
    return { uid: 9001 + i, team_name, level, vip: i % 5 === 0 ? 5 : i % 3, rank: i + 1, guild: i % 4 === 3 ? -1 : 1 + (i % GUILDS.length), collection_team: crewOf(level, i) }
  }),
  guilds: GUILDS.map(([name, level], i) => ({ uguild_id: i + 1, name, level, icon: i + 1, announcement: 'Chào mừng thuyền trưởng mới! Nhớ quyên góp mỗi ngày nhé.' })),
})
