// The voyage: maps, their points, and who waits at each gate. Strength follows from how far along the way a gate lies.
import {FIRST_BEAST} from './beasts.mjs';
import {FIRST_FORMS} from './equipment.mjs';
import {FIRST_CREW, QUALITY, who} from './heroes.mjs';
import {
  AMULET,
  BEAST_EQUIP,
  BEAST_PIECE,
  EQUIP,
  EXPERIENCE,
  FOOD,
  GEM,
  GOLD,
  HERO,
  HERO_PIECE,
  ITEM,
  SILVER,
  TREASURE,
  gift,
} from './kinds.mjs';
import {battleExp, storyExp} from './rules.mjs';

const heroes = new Map(who.map(hero => [hero.id, hero]));

// stuff: what its guards carry, for equipment and for heroes. point | who commands there | what the player reads before
// the first battle
const MAPS = [
  {
    name: 'Vịnh Hải Âu',
    crew: [86, 87, 88],
    stuff: [17, 14],
    points: [
      ['Bến Đò Cũ', 88, 'Bọn cướp vặt đang chặn bến đò. Dạy cho chúng một bài học nào!'],
      ['Bãi Chài', 87, 'Dân chài bảo có kẻ cướp lưới ban đêm.'],
      ['Mỏm Đá Mèo', 86, 'Khói bốc lên từ mỏm đá. Có người cần giúp!'],
      ['Hang Én', 16, 'Ai đó vừa chôm mất chiếc mũ của bạn rồi cười vang trong hang.'],
      ['Hải Đăng', 13, 'Đèn biển tắt ngấm. Cô gác đèn tưởng ta là cướp!'],
      ['Cửa Vịnh', 3, 'Bá Neo giữ cửa vịnh. Thắng được ông ta thì biển rộng mở ra trước mắt.'],
    ],
  },
  {
    name: 'Quần Đảo Phong Lan',
    crew: [87, 86, 32],
    stuff: [18, 14],
    points: [
      ['Rạn San Hô', 17, 'Cẩn thận dưới chân! Ở đây sứa nhiều hơn cá.'],
      ['Đảo Gió', 2, 'Cánh buồm rách cần người vá, nhưng cô thợ chỉ giúp kẻ mạnh.'],
      ['Chợ Nổi', 32, 'Một cô gái cay như ớt thách đấu bất cứ ai dám nhìn.'],
      ['Vườn Trên Biển', 25, 'Hương hoa làm cả đội buồn ngủ. Tỉnh táo lên!'],
      ['Đêm Không Trăng', 23, 'Có bóng người trên cột buồm. Kho vàng của ta!'],
      ['Cung Phong Lan', 14, 'Nữ Tướng Phong Lan muốn biết ai dám vào lãnh hải của mình.'],
    ],
  },
  {
    name: 'Cảng Núi Lửa',
    crew: [87, 34, 4],
    stuff: [18, 26],
    points: [
      ['Bến Tro', 4, 'Quán ăn cuối cùng trước núi lửa. Bà chủ không thích khách quỵt tiền.'],
      ['Lò Rèn', 10, 'Tiếng búa vang suốt đêm. Họ đang đóng tàu cho ai?'],
      ['Hẻm Khói', 5, 'Nghe mùi thuốc súng không? Nằm xuống!'],
      ['Võ Đài Cảng', 34, 'Gấu Cảng chưa thua trận nào. Cho đến hôm nay.'],
      ['Đường Dung Nham', 12, 'Tay kiếm sa mạc đứng chờ giữa đường.'],
      ['Miệng Núi', 27, 'Hoả Mi múa trên miệng núi lửa. Đừng đứng gần quá!'],
    ],
  },
  {
    name: 'Thành Đá',
    crew: [100, 88, 22],
    stuff: [18, 27],
    points: [
      ['Hào Nước', 22],
      ['Cổng Nam', 15],
      ['Tháp Đồng Hồ', 31],
      ['Kho Vũ Khí', 19],
      ['Sân Duyệt Binh', 36],
      ['Đại Sảnh', 7, 'Đô Đốc Thạch hỏi: ngươi đi tìm Hắc Triều để làm gì?'],
    ],
  },
  {
    name: 'Rừng Ngập Mặn',
    crew: [86, 25, 98],
    stuff: [19, 22],
    points: [
      ['Lạch Cá Sấu', 1],
      ['Nhà Sàn', 18],
      ['Cây Ngàn Năm', 9],
      ['Đầm Đom Đóm', 11],
      ['Rễ Thiêng', 26],
      ['Rừng Chìm', 33, 'Khu rừng này không chào đón người cầm lửa.'],
    ],
  },
  {
    name: 'Biển Sao',
    crew: [98, 2, 28],
    stuff: [19, 27],
    points: [
      ['Dòng Hải Lưu', 28],
      ['Đảo Gương', 20],
      ['Xoáy Nước', 8],
      ['Cầu Vồng Đêm', 11],
      ['Lưng Cá Voi', 36],
      ['Cung Triều', 6, 'Cô Triều biết trước ngày Hắc Triều trở lại.'],
    ],
  },
  {
    name: 'Sa Mạc Muối',
    crew: [34, 19, 87],
    stuff: [20, 24],
    points: [
      ['Bờ Trắng', 12],
      ['Giếng Khô', 34],
      ['Xác Tàu Cổ', 26],
      ['Thành Cát', 31],
      ['Bão Muối', 5],
      ['Tháp Muối', 21, 'Lão Rồng Muối ngủ đã trăm năm. Ai đánh thức lão vậy?'],
    ],
  },
  {
    name: 'Hắc Triều',
    crew: [86, 87, 88],
    stuff: [20, 25],
    points: [
      ['Mép Đen', 23],
      ['Bãi Tàu Ma', 19],
      ['Rừng San Hô Đen', 27],
      ['Vực Lặng', 6],
      ['Boong Tàu Hải Âu', 21],
      ['Ngai Hắc Triều', 30, 'Hắn đây rồi. Đến lúc kết thúc chuyện này!'],
    ],
  },
];

// What a won battle brings to a player of a level.
const winnings = level => ({exp: battleExp(level), silver: 300 + 70 * level, food: 1000 + 80 * level, match_time: 360});
const card = level => gift(EXPERIENCE, 0, 80 + 15 * level);

// A point has three gates: a patrol, its guard, and the commander. [name, waves of how many, stronger by so many
// levels]
const GATES = [
  {title: () => 'Toán trinh sát', waves: [3], above: -1},
  {title: () => 'Thuyền hộ vệ', waves: [3, 4], above: 0},
  {title: boss => boss, waves: [4, 3], above: 1, boss: true},
];

// How far the enemies of each map are ahead of a player who just arrives, as a share of the player's level, and their
// stars. Better heroes and larger crews add to it; the test of the first week shows what comes out.
const PULL = [0.2, 0.75, 1.3, 1.1, 1.05, 0.85, 0.12, 0.25];
const STARS = [1, 1, 2, 3, 4, 4, 5, 6];

// Battles that a player fights for each gate of a map: the later ones are won by going back for what makes the crew
// stronger.
const BATTLES = [1.25, 1.25, 1.75, 2.5, 3.5, 4.5, 6.5, 9];

// The level that each gate is made for.
function levelsOnTheWay() {
  let level = 1,
    exp = 0;
  return MAPS.flatMap((map, m) =>
    Array.from({length: map.points.length * GATES.length}, () => {
      const now = level;
      exp += BATTLES[m] * battleExp(level);
      while (exp >= storyExp(level + 1)) exp -= storyExp(++level);
      return now;
    }),
  );
}
const clamp = (value, low, high) => Math.min(Math.max(value, low), high);

function fighter(char_id, level, star, place) {
  const {stars} = QUALITY[heroes.get(char_id).colour];
  return {
    char_id,
    team_pos: place + 1,
    star: clamp(star, 1, stars),
    level: Math.max(1, Math.round(level)),
    level_skill: clamp(Math.floor(level / 6), 1, 10),
  };
}

// Who waits at a gate. m, p and g count the map, the point and the gate from 0.
function wavesAt(map, m, p, g, playerLevel) {
  const {waves, above, boss} = GATES[g],
    commander = map.points[p][1];
  const level = playerLevel * (1 + PULL[m]) + 2 * above,
    star = STARS[m];
  const isFirstSteps = m === 0 && p < 3; // with two or three heroes
  const more = isFirstSteps ? (p + g === 0 ? -2 : -1) : m > 3 ? 1 : 0;
  return waves.map((size, w) => {
    const isLast = boss && w === waves.length - 1;
    const count = clamp(size + more, 1, isLast ? 4 : 5);
    const crew = Array.from({length: count}, (_, i) =>
      fighter(map.crew[(i + g + w) % map.crew.length], level - 1, star, i + (isLast ? 1 : 0)),
    );
    return isLast ? [fighter(commander, level + 1, star + (isFirstSteps ? 0 : 1), 0), ...crew] : crew;
  });
}

// Patrols carry equipment, later gems; guards the stuff of their map; commanders their own pieces. Common pirates come
// whole, to be fed.
function dropsAt(map, m, p, g, level) {
  const commander = map.points[p][1];
  const [first, last] = [
    [
      m < 4 ? gift(EQUIP, FIRST_FORMS[(p + m) % 5], 1) : gift(GEM, 10 * (1 + ((p + m) % 7)) + 1, m - 3),
      gift(ITEM, 70 + Math.floor(m / 3), 2),
    ],
    [gift(ITEM, map.stuff[0], 4 + m), gift(ITEM, map.stuff[1], 2 + Math.floor(m / 2))],
    [
      heroes.get(commander).colour === 1 ? gift(HERO, commander, 1) : gift(HERO_PIECE, commander, 2),
      gift(ITEM, 14, 1 + Math.floor(m / 3)),
    ],
  ][g];
  return [first, card(level), gift(ITEM, 15 + g, (g === 1 ? 3 : 5) + m), last];
}

// The two boxes of a point. Those of the first maps dress the whole crew and bring the first beast.
function giftsAt(map, m, p, level) {
  const point = m * map.points.length + p;
  const own =
    point < 10
      ? [0, 1].map(i => gift(EQUIP, FIRST_FORMS[(2 * point + i) % 5], 1))
      : point < 12
        ? [gift(BEAST_PIECE, FIRST_BEAST, 5), gift(TREASURE, point - 8, 1)]
        : [gift(ITEM, [48, 68, 51, 49, 52, m < 3 ? 50 : 76][p], p < 2 ? 2 : 1), gift(ITEM, p % 2 ? 40 : 42, 1)];
  return {
    win_game: [...own, card(level), gift(ITEM, p === 5 ? 13 : p % 2 ? 46 : 1, 1)],
    perfect_game: [gift(GOLD, 0, 20 + 5 * m), gift(HERO_PIECE, FIRST_CREW[point % 5], 10), gift(ITEM, 14, 2 + m)],
  };
}

function gateOf(map, m, p, g, playerLevel) {
  const {title, boss} = GATES[g],
    [, commander, notice] = map.points[p];
  return {
    map_id: m + 1,
    point_id: p + 1,
    gate_id: g + 1,
    name: title(heroes.get(commander).name),
    boss_id: boss ? commander : map.crew[g],
    num_heart: Math.min(3 + m, 5),
    num_play_daily: boss ? 5 : 10,
    daily_elite_mission_count: 0,
    star: 0,
    type_team: boss ? 2 : 1,
    level_user: Math.max(1, playerLevel - 4),
    min_damage: 1 + Math.floor(playerLevel * 1.5),
    drop_items: dropsAt(map, m, p, g, playerLevel),
    ...(notice && g === 0 && {tutorial_text: notice}),
  };
}

export function storyTables() {
  const battles = {};
  const levels = levelsOnTheWay();
  const collection_map = MAPS.map((map, m) => ({
    map_id: m + 1,
    name: map.name,
    finished: false,
    collection_point: map.points.map(([title], p) => ({
      map_id: m + 1,
      point_id: p + 1,
      max_start: 3 * GATES.length,
      name: title,
      finished: false,
      gifts: giftsAt(map, m, p, levels[0]),
      collection_gate: GATES.map((_, g) => {
        const level = levels.shift();
        battles[`${m + 1}.${p + 1}.${g + 1}`] = {level, waves: wavesAt(map, m, p, g, level), ...winnings(level)};
        return gateOf(map, m, p, g, level);
      }),
    })),
  }));
  return {story: {collection_map}, battles};
}

// The day's challenges: id | name | text | level | days (0 Sunday) | who waits | what falls in match i, counted from 0
const ACTIVITIES = [
  [
    1,
    'Bến Cá Đầy Khoang',
    'Đuổi lũ trộm cá, mang gạo về cho cả đội.',
    5,
    [1, 3, 5, 0],
    [98, 87],
    i => [gift(FOOD, 0, 5000 * (i + 1)), card(10 + 12 * i)],
  ],
  [
    2,
    'Kho Báu Thần Bí',
    'Nguyên liệu trang bị chất đầy hang. Vào mà lấy!',
    5,
    [1, 2, 3, 4, 5, 6, 0],
    [88, 86, 10],
    i => [gift(ITEM, 48, 1 + i), gift(ITEM, [17, 18, 18, 19, 20][i], 6), gift(ITEM, 69, 1)],
  ],
  [
    3,
    'Đảo Bạc',
    'Mỏ bạc cũ có chủ mới. Thương lượng bằng kiếm!',
    8,
    [2, 4, 6, 0],
    [100, 22],
    i => [gift(SILVER, 0, 6000 * (i + 1)), gift(ITEM, i < 2 ? 39 : 40, 1)],
  ],
  [
    4,
    'Thư Viện Chìm',
    'Sách kỹ năng nằm dưới nước mà không ướt.',
    18,
    [1, 4, 6, 0],
    [15, 20, 31],
    i => [gift(ITEM, [22, 22, 24, 24, 25][i], 3 + i), gift(ITEM, 26, 4 + 2 * i)],
  ],
  [
    5,
    'Tổ Thần Thú',
    'Lũ săn trộm rình quanh tổ. Thần thú nhớ ơn lâu!',
    10,
    [2, 3, 5, 6, 0],
    [86, 16, 8],
    i => [
      gift(BEAST_PIECE, [FIRST_BEAST, 1, 2, 3, 4][i], 3),
      gift(BEAST_EQUIP, 1 + (i % 4), 1),
      gift(ITEM, i < 2 ? 71 : 72, 3),
    ],
  ],
  [
    6,
    'Xác Tàu Buôn',
    'Bảo vật nằm lẫn trong vỏ sò. Đến muộn là hết!',
    9,
    [1, 2, 4, 5, 0],
    [87, 23, 1],
    i => [gift(ITEM, 68, 1 + i), gift(TREASURE, [119, 120, 122, 124, 125][i], 2)],
  ],
  [
    7,
    'Hang Ngọc',
    'Vách hang lấp lánh ngọc và phụ linh của người xưa.',
    26,
    [1, 3, 4, 6, 0],
    [17, 11, 26],
    i => [gift(AMULET, 2 + i, 1), gift(ITEM, 49, 2 + 2 * i), gift(ITEM, 50, 1)],
  ],
  [
    22,
    'Tháp Hải Đăng',
    'Càng lên cao gió càng mạnh. Bạn lên được tầng mấy?',
    12,
    [1, 2, 3, 4, 5, 6, 0],
    [88, 13, 100, 19, 7],
    i => [gift(ITEM, 26, 1), i % 5 === 4 ? gift(ITEM, 21, Math.ceil(i / 5)) : gift(ITEM, 27, 1 + Math.floor(i / 20))],
  ],
];
const FLOORS = {22: 30};

const strangers = [
  ...MAPS.map(({name, crew, points}) => [name, [...crew, ...points.map(([, commander]) => commander)]]),
  ...ACTIVITIES.map(([, name, , , , crew]) => [name, crew]),
].flatMap(([name, ids]) => [...new Set(ids)].filter(id => !heroes.has(id)).map(id => `${name}: hero ${id}`));
if (strangers.length) throw new Error(`sheets/story.mjs names who isn't in heroes.json:\n  ${strangers.join('\n  ')}`);

// A floor costs no hearts and can be won every day, so it pays a tenth of a battle. Its guards grow faster than a
// player does: the last floors are for a crew that has been raised in every way.
const floorWinnings = all => ({
  ...all,
  ...Object.fromEntries(['exp', 'silver', 'food'].map(key => [key, Math.round(all[key] / 10)])),
});
const floorPull = i => 0.95 + 0.045 * i;

// Silver or food among the drops is what the battle itself brings, for certain.
function winningsWith(drops, level) {
  const all = winnings(level),
    shown = type => drops.find(drop => drop.type === type)?.number;
  return {...all, silver: shown(SILVER) ?? all.silver, food: shown(FOOD) ?? all.food};
}

// The great sea battle: one captain after another, each with a chest behind the ship. Open every day: a daily mission
// asks for it.
const SEA_BATTLE = 23,
  SEA_CHESTS = [39, 42, 51, 55, 68, 44, 52, 54, 41, 53],
  SHIPS = SEA_CHESTS.length;
function seaBattle(captains, battles) {
  const ships = captains
    .slice(-SHIPS * 3)
    .filter((_, i) => i % 3 === 0)
    .reverse();
  return {
    activity_id: SEA_BATTLE,
    name: 'Đại Hải Chiến',
    desc: 'Mười con tàu chắn đường ra biển lớn. Đánh chìm từng chiếc một!',
    level_user: 14,
    open_day: [],
    collection_match: ships.map(({team_name, level, collection_team}, i) => {
      const drop_items = [gift(ITEM, 17 + Math.floor(i / 4), 5), gift(SILVER, 0, 3000 + 600 * i)];
      battles[`${SEA_BATTLE}.${i + 1}`] = {level, waves: [collection_team], ...winningsWith(drop_items, level)};
      return {
        activity_id: SEA_BATTLE,
        match_id: i + 1,
        name: team_name,
        boss_id: collection_team[0].char_id,
        num_heart: 5,
        num_play_daily: 1,
        daily_activity_mission_count: 0,
        star: 0,
        type_team: 1,
        level_user: 14,
        min_damage: 1 + Math.floor(level * 1.5),
        drop_items,
        user_enemy: {server: 1, team_name, level, colletion_character: collection_team},
        recieve_gift: false,
        gifts: [gift(ITEM, SEA_CHESTS[i], 1), gift(GOLD, 0, 5 + i)],
      };
    }),
  };
}

export function activityTables(captains) {
  const battles = {};
  const collection_activity = ACTIVITIES.map(([activity_id, title, desc, level_user, open_day, crew, prizes]) => ({
    activity_id,
    name: title,
    desc,
    level_user,
    open_day,
    collection_match: Array.from({length: FLOORS[activity_id] ?? 5}, (_, i) => {
      const isTower = activity_id in FLOORS,
        match_id = i + 1;
      const playerLevel = level_user + (isTower ? Math.round(i * 2.3) : i * 8);
      const level = Math.round(playerLevel * (isTower ? floorPull(i) : 0.95)),
        paid = winningsWith(prizes(i), playerLevel);
      const waves = [3, 4].map((count, w) =>
        Array.from({length: count}, (_, k) =>
          fighter(
            crew[(k + w + i) % crew.length],
            level + w,
            1 + Math.floor(level / 12) + (w === 1 && k === 0 ? 1 : 0),
            k,
          ),
        ),
      );
      battles[`${activity_id}.${match_id}`] = {level: playerLevel, waves, ...(isTower ? floorWinnings(paid) : paid)};
      return {
        activity_id,
        match_id,
        name: isTower ? `Tầng ${match_id}` : `Cấp độ ${match_id}`,
        boss_id: isTower ? crew[i % crew.length] : 0,
        num_heart: isTower ? 0 : 5,
        num_play_daily: isTower ? 1 : 2,
        daily_activity_mission_count: 0,
        star: 0,
        type_team: 1,
        level_user: isTower ? level_user : playerLevel,
        min_damage: 1 + Math.floor(playerLevel * 1.5),
        drop_items: prizes(i),
      };
    }),
  }));
  collection_activity.push(seaBattle(captains, battles));
  return {activities: {collection_activity}, battles};
}
