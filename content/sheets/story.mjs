// The voyage: maps, their points, and who waits at each gate. Strength follows from how far along the way a gate lies.
import { who } from './heroes.mjs'
import { HERO_PIECE, ITEM, SILVER, FOOD, GOLD, gift } from './kinds.mjs'
import { battleExp, playerExp } from './rules.mjs'

const name = new Map(who.map((hero) => [hero.id, hero.name]))

// point | who commands there | what the player reads before the first battle
const MAPS = [
  { name: 'Vịnh Hải Âu', crew: [86, 87, 88], stuff: [15, 16], points: [
    ['Bến Đò Cũ', 88, 'Bọn cướp vặt đang chặn bến đò. Dạy cho chúng một bài học nào!'],
    ['Bãi Chài', 87, 'Dân chài bảo có kẻ cướp lưới ban đêm.'],
    ['Mỏm Đá Mèo', 86, 'Khói bốc lên từ mỏm đá. Có người cần giúp!'],
    ['Hang Én', 16, 'Ai đó vừa chôm mất chiếc mũ của bạn rồi cười vang trong hang.'],
    ['Hải Đăng', 13, 'Đèn biển tắt ngấm. Cô gác đèn tưởng ta là cướp!'],
    ['Cửa Vịnh', 3, 'Bá Neo giữ cửa vịnh. Thắng được ông ta thì biển rộng mở ra trước mắt.']] },
  { name: 'Quần Đảo Phong Lan', crew: [87, 86, 32], stuff: [16, 17], points: [
    ['Rạn San Hô', 17, 'Cẩn thận dưới chân! Ở đây sứa nhiều hơn cá.'],
    ['Đảo Gió', 2, 'Cánh buồm rách cần người vá, nhưng cô thợ chỉ giúp kẻ mạnh.'],
    ['Chợ Nổi', 32, 'Một cô gái cay như ớt thách đấu bất cứ ai dám nhìn.'],
    ['Vườn Trên Biển', 25, 'Hương hoa làm cả đội buồn ngủ. Tỉnh táo lên!'],
    ['Đêm Không Trăng', 23, 'Có bóng người trên cột buồm. Kho vàng của ta!'],
    ['Cung Phong Lan', 14, 'Nữ Tướng Phong Lan muốn biết ai dám vào lãnh hải của mình.']] },
  { name: 'Cảng Núi Lửa', crew: [87, 34, 4], stuff: [17, 15], points: [
    ['Bến Tro', 4, 'Quán ăn cuối cùng trước núi lửa. Bà chủ không thích khách quỵt tiền.'],
    ['Lò Rèn', 10, 'Tiếng búa vang suốt đêm. Họ đang đóng tàu cho ai?'],
    ['Hẻm Khói', 5, 'Nghe mùi thuốc súng không? Nằm xuống!'],
    ['Võ Đài Cảng', 34, 'Gấu Cảng chưa thua trận nào. Cho đến hôm nay.'],
    ['Đường Dung Nham', 12, 'Tay kiếm sa mạc đứng chờ giữa đường.'],
    ['Miệng Núi', 27, 'Hoả Mi múa trên miệng núi lửa. Đừng đứng gần quá!']] },
  { name: 'Thành Đá', crew: [100, 88, 22], stuff: [18, 16], points: [
    ['Hào Nước', 22], ['Cổng Nam', 15], ['Tháp Đồng Hồ', 31], ['Kho Vũ Khí', 19], ['Sân Duyệt Binh', 36], ['Đại Sảnh', 7, 'Đô Đốc Thạch hỏi: ngươi đi tìm Hắc Triều để làm gì?']] },
  { name: 'Rừng Ngập Mặn', crew: [86, 25, 98], stuff: [18, 17], points: [
    ['Lạch Cá Sấu', 1], ['Nhà Sàn', 18], ['Cây Ngàn Năm', 9], ['Đầm Đom Đóm', 11], ['Rễ Thiêng', 26], ['Rừng Chìm', 33, 'Khu rừng này không chào đón người cầm lửa.']] },
  { name: 'Biển Sao', crew: [98, 2, 28], stuff: [19, 18], points: [
    ['Dòng Hải Lưu', 28], ['Đảo Gương', 20], ['Xoáy Nước', 8], ['Cầu Vồng Đêm', 11], ['Lưng Cá Voi', 36], ['Cung Triều', 6, 'Cô Triều biết trước ngày Hắc Triều trở lại.']] },
  { name: 'Sa Mạc Muối', crew: [34, 19, 87], stuff: [19, 17], points: [
    ['Bờ Trắng', 12], ['Giếng Khô', 34], ['Xác Tàu Cổ', 26], ['Thành Cát', 31], ['Bão Muối', 5], ['Tháp Muối', 21, 'Lão Rồng Muối ngủ đã trăm năm. Ai đánh thức lão vậy?']] },
  { name: 'Hắc Triều', crew: [86, 87, 88], stuff: [20, 19], points: [
    ['Mép Đen', 23], ['Bãi Tàu Ma', 19], ['Rừng San Hô Đen', 27], ['Vực Lặng', 6], ['Boong Tàu Hải Âu', 21], ['Ngai Hắc Triều', 30, 'Mười năm rồi. Đến lúc kết thúc chuyện này!']] },
]

// What a won battle brings to a player of a level.
const winnings = (level) => ({ exp: battleExp(level), hero_exp: 10 + 4 * level, silver: 150 + 40 * level, food: 30 + 8 * level, match_time: 360 })

// A point has three gates: a patrol, its guard, and the commander. [name, waves of how many, stronger by so many levels]
const GATES = [
  { title: () => 'Toán trinh sát', waves: [3], above: -1 },
  { title: () => 'Thuyền hộ vệ', waves: [3, 4], above: 0 },
  { title: (boss) => boss, waves: [4, 3], above: 1, boss: true },
]

// How far the enemies of each map are ahead of a player who just arrives, as a share of the player's level. Stars, better
// heroes and larger crews add to it; the voyage test of the battle rules shows what comes out.
const PULL = [0.2, 0.75, 0.85, 0.7, 0.95, 0.8, 0.2, 0.55]

// The level that a player has on arriving at a gate, when each gate before was won once and a quarter of them again.
function levelsOnTheWay(gates) {
  let level = 1, exp = 0
  return Array.from({ length: gates }, () => {
    const now = level
    exp += 1.25 * battleExp(level)
    while (exp >= playerExp(level + 1)) exp -= playerExp(++level)
    return now
  })
}
const clamp = (value, low, high) => Math.min(Math.max(value, low), high)

const MOST_STARS = { 1: 3, 2: 5, 3: 6, 4: 7, 5: 8 }
function fighter(char_id, level, star, place) {
  const colour = who.find((hero) => hero.id === char_id).colour
  return { char_id, team_pos: place + 1, star: clamp(star, 1, MOST_STARS[colour]), level: Math.max(1, Math.round(level)), level_skill: clamp(Math.floor(level / 6), 1, 10) }
}

// Who waits at a gate. m, p and g count the map, the point and the gate from 0.
function wavesAt(map, m, p, g, playerLevel) {
  const { waves, above, boss } = GATES[g], commander = map.points[p][1]
  const level = playerLevel * (1 + PULL[m]) + 2 * above, star = 1 + Math.floor(m / 2)
  const isFirstSteps = m === 0 && p < 3  // with two or three heroes
  const more = isFirstSteps ? (p + g === 0 ? -2 : -1) : m > 3 ? 1 : 0
  return waves.map((size, w) => {
    const isLast = boss && w === waves.length - 1
    const count = clamp(size + more, 1, isLast ? 4 : 5)
    const crew = Array.from({ length: count }, (_, i) => fighter(map.crew[(i + g + w) % map.crew.length], level - 1, star, i + (isLast ? 1 : 0)))
    return isLast ? [fighter(commander, level + 1, star + (isFirstSteps ? 0 : 1), 0), ...crew] : crew
  })
}

function gateOf(map, m, p, g, playerLevel) {
  const { title, boss } = GATES[g], [, commander, notice] = map.points[p]
  return {
    map_id: m + 1, point_id: p + 1, gate_id: g + 1, name: title(name.get(commander)), boss_id: boss ? commander : map.crew[g],
    num_heart: Math.min(3 + m, 5), num_play_daily: boss ? 5 : 10, daily_elite_mission_count: 0, star: 0,
    type_team: boss ? 2 : 1, level_user: Math.max(1, playerLevel - 4), min_damage: 1 + Math.floor(playerLevel * 1.5),
    drop_items: [gift(ITEM, map.stuff[g % 2], 1 + Math.floor(m / 2)), boss ? gift(HERO_PIECE, commander, 1) : gift(FOOD, 0, 40 + 20 * m), gift(ITEM, 70 + Math.floor(m / 3), 1)],
    ...(notice && g === 0 && { tutorial_text: notice }),
  }
}

export function storyTables() {
  const battles = {}
  const levels = levelsOnTheWay(MAPS.reduce((sum, map) => sum + map.points.length, 0) * GATES.length)
  const collection_map = MAPS.map((map, m) => ({
    map_id: m + 1, name: map.name, finished: false,
    collection_point: map.points.map(([title, commander], p) => ({
      map_id: m + 1, point_id: p + 1, max_start: 3 * GATES.length, name: title, finished: false,
      gifts: {
        win_game: [gift(SILVER, 0, 1000 * (m + 1) + 200 * p), gift(ITEM, p % 2 ? 14 : 1, 1 + Math.floor(m / 3))],
        perfect_game: [gift(GOLD, 0, 10 + 5 * m), gift(HERO_PIECE, commander, 2)],
      },
      collection_gate: GATES.map((_, g) => {
        const level = levels.shift()
        battles[`${m + 1}.${p + 1}.${g + 1}`] = { level, waves: wavesAt(map, m, p, g, level), ...winnings(level) }
        return gateOf(map, m, p, g, level)
      }),
    })),
  }))
  return { story: { collection_map }, battles }
}

// The day's challenges: id | name | text | level | days (0 Sunday) | who waits | what falls
const ACTIVITIES = [
  [1, 'Bến Cá Đầy Khoang', 'Đuổi lũ trộm cá, mang thịt về cho cả đội.', 5, [1, 3, 5, 0], [98, 87], gift(FOOD, 0, 400)],
  [2, 'Kho Báu Thần Bí', 'Nguyên liệu trang bị chất đầy hang. Vào mà lấy!', 5, [1, 2, 3, 4, 5, 6, 0], [88, 86, 10], gift(ITEM, 17, 2)],
  [3, 'Đảo Bạc', 'Mỏ bạc cũ có chủ mới. Thử thương lượng bằng kiếm xem.', 8, [2, 4, 6, 0], [100, 22], gift(SILVER, 0, 4000)],
  [4, 'Thư Viện Chìm', 'Sách kỹ năng nằm dưới nước mà không ướt.', 18, [1, 4, 6, 0], [15, 20, 31], gift(ITEM, 22, 1)],
  [22, 'Tháp Hải Đăng', 'Càng lên cao gió càng mạnh. Bạn lên được tầng mấy?', 12, [1, 2, 3, 4, 5, 6, 0], [88, 13, 100, 19, 7], gift(ITEM, 27, 1)],
]
const FLOORS = { 22: 30 }

// The great sea battle: one captain after another, each with a chest behind the ship.
const SEA_BATTLE = 23, SHIPS = 10
function seaBattle(captains, battles) {
  const ships = captains.slice(-SHIPS * 3).filter((_, i) => i % 3 === 0).reverse()
  return {
    activity_id: SEA_BATTLE, name: 'Đại Hải Chiến', desc: 'Mười con tàu chắn đường ra biển lớn. Đánh chìm từng chiếc một!', level_user: 14, open_day: [3, 6, 0],
    collection_match: ships.map(({ team_name, level, collection_team }, i) => {
      battles[`${SEA_BATTLE}.${i + 1}`] = { level, waves: [collection_team], ...winnings(level) }
      return {
        activity_id: SEA_BATTLE, match_id: i + 1, name: team_name, boss_id: collection_team[0].char_id, num_heart: 5, num_play_daily: 1, daily_activity_mission_count: 0, star: 0,
        type_team: 1, level_user: 14, min_damage: 1 + Math.floor(level * 1.5), drop_items: [gift(ITEM, 17 + Math.floor(i / 4), 3), gift(SILVER, 0, 2000 + 500 * i)],
        user_enemy: { server: 1, team_name, level, colletion_character: collection_team }, recieve_gift: false, gifts: [gift(ITEM, i % 3 === 2 ? 61 : 62, 1), gift(GOLD, 0, 5 + i)],
      }
    }),
  }
}

export function activityTables(captains) {
  const battles = {}
  const collection_activity = ACTIVITIES.map(([activity_id, title, desc, level_user, open_day, crew, prize]) => ({
    activity_id, name: title, desc, level_user, open_day,
    collection_match: Array.from({ length: FLOORS[activity_id] ?? 5 }, (_, i) => {
      const isTower = activity_id in FLOORS, match_id = i + 1
      const playerLevel = level_user + (isTower ? Math.round(i * 1.8) : i * 8), level = Math.round(playerLevel * 0.95)
      const waves = [3, 4].map((count, w) => Array.from({ length: count }, (_, k) => fighter(crew[(k + w + i) % crew.length], level + w, 1 + Math.floor(level / 12) + (w === 1 && k === 0 ? 1 : 0), k)))
      battles[`${activity_id}.${match_id}`] = { level: playerLevel, waves, ...winnings(playerLevel) }
      return {
        activity_id, match_id, name: isTower ? `Tầng ${match_id}` : `Cấp độ ${match_id}`, boss_id: isTower ? crew[i % crew.length] : 0, num_heart: isTower ? 0 : 5,
        num_play_daily: isTower ? 1 : 2, daily_activity_mission_count: 0, star: 0, type_team: 1, level_user: isTower ? level_user : playerLevel, min_damage: 1 + Math.floor(playerLevel * 1.5),
        drop_items: [{ ...prize, number: prize.number * (isTower ? 1 + Math.floor(i / 5) : i + 1) }, gift(ITEM, 70, 1 + i)],
      }
    }),
  }))
  collection_activity.push(seaBattle(captains, battles))
  return { activities: { collection_activity }, battles }
}