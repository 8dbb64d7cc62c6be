// The other captains of the sea: rivals in the arena, members of guilds, people in the chat. Their crews follow from
// their level.
import {GUILD_COUNT} from './guilds.mjs';
import {QUALITY, who} from './heroes.mjs';
import {MAX_LEVEL} from './rules.mjs';

const NAMES = `ThuyềnTrưởngMuối CáMậpCon HảiÂuLạc BãoNgầm SóngBạcĐầu NeoVàng MắtBiển TômHùmĐỏ GióĐôngBắc VịtQuay99
  LãoChài ÔngKẹoBiển ThuỷThủSaySóng MựcNướng CôBaBến RùaTốcĐộ TrăngKhơi ĐạiDươngXanh CánhBuồmĐỏ SứaĐiện
  HảiTặcNghèo BánhMìBiển ChimYến7 ThầnGióNhỏ CáChuồnBay VuaCàPhê SaoBiểnÚt LướiRách ĐảoHoang SóngThần88
  CuaKẹp BạchTuộcLười NgọcTraiĐen ThuyềnGiấy MưaPhùn HoaMuốngBiển BếnCũ DừaXiêm GhẹXanh ĐènBiển`.split(/\s+/);
const STRANGERS =
  `KìnhNgưBạc HắcLongHải SóiBiểnGià CôLáiĐò MỏNeoGỉ BuồmNâu ThợLặnSâu CáKiếmLửa ỐcMượnHồn TriềuCường SanHôTím
  VịnhMây LốcXoáy68 NàngTiênỐc CòiSương ChúLínhThuỷ NướcMắmNhĩ HảiCẩuMập SaoHômNhỏ GiôngChiều TayLáiLụa
  CáNócHờn RạnĐáNgầm ThúngChai BọtBiểnXinh ĐuôiCáĐuối KhoBáuRỗng MắtBãoĐen CồnCátTrắng TépRiu`.split(/\s+/);

// From a level on, a crew has so many heroes of at most this colour.
const CREWS = [
  {from: 1, heroes: 3, best: 3},
  {from: 8, heroes: 5, best: 3},
  {from: 12, heroes: 5, best: 4},
  {from: 24, heroes: 5, best: 5},
];

const crewsOf = seed =>
  CREWS.map(({heroes, best}) => {
    const known = who.filter(hero => hero.colour > 1 && hero.colour <= best);
    return [...new Set(Array.from({length: heroes}, (_, i) => known[(seed * 7 + i * 11) % known.length].id))];
  });

// What a captain's heroes are like at a level. They wear nothing; from level 20 on, cultivation makes up for that, and
// later for all else that a diligent player gathers.
const stageAt = level => {
  const beyond = first => Math.max(0, level - first);
  const trained = beyond(20) + Math.round(3.5 * beyond(24) + 0.25 * beyond(50) ** 2);
  return {
    crew: CREWS.findLastIndex(({from}) => from <= level),
    hero: {
      level,
      star: 1 + Math.floor(level / 10),
      level_skill: Math.max(1, Math.floor(level / 8)),
      hp_upgrade: 30 * trained,
      attack_upgrade: 4 * trained,
      defense_upgrade: 2 * trained,
    },
  };
};

// `level` is that of the world's first day; in `pace` days a captain goes half of the way from there to the aim.
const captain = (uid, team_name, i, level, pace) => ({
  uid,
  team_name,
  level,
  pace,
  vip: i % 5 === 0 ? 5 : i % 3,
  rank: i + 1,
  crews: crewsOf(uid - 9001),
});

// The last ones don't aim high, so that everybody finds an equal, however late they begin.
const lowAim = (i, count) => i >= count - 12 && {aim: 12 + 6 * (count - 1 - i)};

// The crew of a captain on the first day.
export const firstCrewOf = ({level, crews}) => {
  const {
    crew,
    hero: {star, level_skill},
  } = stageAt(level);
  return crews[crew].map((char_id, i) => ({
    char_id,
    team_pos: i + 1,
    level,
    star: Math.min(star, MOST_STARS[char_id]),
    level_skill,
  }));
};
const MOST_STARS = Object.fromEntries(who.map(({id, colour}) => [id, QUALITY[colour].stars]));

// The strongest first.
export const otherCaptains = () => ({
  growth: {
    aim: MAX_LEVEL + 10,
    most: MAX_LEVEL,
    most_stars: MOST_STARS,
    stages: Array.from({length: MAX_LEVEL}, (_, i) => stageAt(i + 1)),
  },
  captains: NAMES.map((name, i) => ({
    ...captain(9001 + i, name, i, Math.max(5, Math.round(45 - i * 1.05)), 8 + Math.floor(i * 1.5)),
    ...lowAim(i, NAMES.length),
    guild: i % 4 === 3 ? -1 : 1 + (i % GUILD_COUNT),
  })),
  strangers: STRANGERS.map((name, i) => ({
    ...captain(9101 + i, name, i, Math.round(46 - i * 1.3), 8 + i * 2),
    ...lowAim(i, STRANGERS.length),
    server: 2 + (i % 3),
  })),
});
