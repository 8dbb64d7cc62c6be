// The events of the practice server: what each counts and what it pays. When they run stands in calendar.mjs, under
// "event_" and their key. Their pictures are drawn by art/festival.mjs, by key.
import {EQUIP, EXPERIENCE, FOOD, GOLD, HEART, HERO_PIECE, ITEM, SILVER, gift} from './kinds.mjs';

const gold = number => gift(GOLD, 0, number),
  silver = number => gift(SILVER, 0, number);
const rice = number => gift(FOOD, 0, number),
  card = exp => gift(EXPERIENCE, 0, exp);
const item = (id, number = 1) => gift(ITEM, id, number);
const grouped = number => String(number).replace(/\B(?=(\d{3})+$)/g, '.');

// Which screen shows an event.
const LINES = 1,
  EXCHANGE = 2,
  RACE = 3,
  TOP_UP_DAYS = 5;

// Rewards to claim, a line for each threshold. `counts` names a counter (`CountForEvents` in practice/Features.h).
const lines = (key_event, list, type_condition, counts, title, desc, line_desc, rows) => ({
  key_event,
  list,
  scene_type: LINES,
  type_condition,
  counts,
  title,
  desc,
  line_desc,
  lists: rows.map(([value_1, ...gifts], i) => ({id_gift: i + 1, value_1, amount: grouped(value_1), gifts})),
});

// A newcomer's own events stay until all is claimed, or for `days` from the first visit.
const NEWCOMERS = [
  lines(
    1,
    'event',
    12,
    'has_paid',
    'Nạp lần đầu',
    'Nạp vàng lần đầu, gói nào cũng được, để nhận quà ra mắt.',
    'Nạp một gói vàng bất kỳ',
    [[1, gift(EQUIP, 291, 1), item(13), item(52, 2), silver(50000)]],
  ),
  lines(
    101,
    'event_new_gamer',
    4,
    'level',
    'Lên cấp nhận quà',
    'Mỗi chặng trưởng thành đều có quà của bến cảng.',
    'Thuyền trưởng đạt cấp <amount>',
    [
      [1, silver(3000), item(46)],
      [5, gold(20), rice(2000)],
      [10, gold(30), item(1, 2), item(48)],
      [15, gold(40), item(14, 3), item(22, 3)],
      [20, gold(50), item(13)],
      [30, gold(80), item(52), item(49)],
      [40, gold(120), item(53), item(68)],
    ],
  ),
  lines(
    102,
    'event_new_gamer',
    6,
    'gates',
    'Những chuyến đầu',
    'Thắng hoặc quét các ải ra khơi để nhận quà.',
    'Vượt <amount> ải ra khơi',
    [
      [3, silver(3000), card(100)],
      [10, item(15, 10), item(16, 10)],
      [30, gold(30), item(48)],
      [60, item(51, 2), rice(8000)],
      [120, gold(60), item(13)],
    ],
  ),
  lines(
    103,
    'event_new_gamer',
    13,
    'force',
    'Đội hình vững',
    'Nâng thuyền viên và trang bị để tăng lực chiến.',
    'Lực chiến đội đạt <amount>',
    [
      [12000, silver(5000), item(26, 5)],
      [18000, gold(30), item(27, 3)],
      [30000, gold(50), item(49)],
      [50000, gold(80), item(50), item(24, 3)],
    ],
  ),
  {
    days: 7,
    ...lines(
      201,
      'event_seven_day',
      1,
      'day',
      'Bảy ngày ra khơi',
      'Mỗi ngày trong tuần đầu có một phần quà, chỉ nhận được trong ngày đó.',
      'Quà của ngày thứ <amount>',
      [
        [1, gold(20), silver(3000)],
        [2, item(1, 2), rice(4000)],
        [3, item(51), item(46)],
        [4, gold(40), item(48)],
        [5, item(52), card(500)],
        [6, item(68), item(46, 2)],
        [7, gold(100), item(13), item(53)],
      ],
    ),
  },
  {
    days: 7,
    ...lines(
      202,
      'event_seven_day',
      31,
      'visits',
      'Thuỷ thủ chuyên cần',
      'Ghé bến cảng thật đều trong tuần đầu. Các ngày không cần liền nhau.',
      'Ghé bến <amount> ngày',
      [
        [2, silver(8000), item(62)],
        [4, gold(40), item(61)],
        [6, gift(HERO_PIECE, 30, 6), item(60)],
      ],
    ),
  },
];

const ROUNDS = [
  lines(
    11,
    'event',
    6,
    'gates',
    'Mùa gió thuận',
    'Gió đang thuận! Ra khơi thật nhiều trong mấy ngày này.',
    'Vượt <amount> ải ra khơi',
    [
      [10, silver(5000)],
      [25, item(48), rice(4000)],
      [50, gold(20), item(1)],
      [90, gold(40), item(52)],
    ],
  ),
  lines(
    12,
    'event',
    7,
    'recruits',
    'Hội chiêu mộ',
    'Thả chai gọi bạn. Chiêu mộ kiểu nào cũng được tính.',
    'Chiêu mộ <amount> lần',
    [
      [2, item(1)],
      [5, item(14, 2), card(300)],
      [12, item(51, 2), item(1, 2)],
      [25, item(13), item(52)],
    ],
  ),
  lines(
    13,
    'event',
    8,
    'spent',
    'Tiêu vàng có quà',
    'Vàng tiêu ở đâu trong dịp này cũng được cộng dồn.',
    'Tiêu <amount> vàng',
    [
      [100, silver(10000)],
      [300, item(49), item(46)],
      [800, item(52), item(27, 5)],
      [2000, item(13), item(53)],
    ],
  ),
  lines(
    14,
    'event',
    11,
    'topped_up',
    'Kho vàng đầy',
    'Vàng nạp trong dịp này được cộng dồn.',
    'Nạp tổng cộng <amount> vàng',
    [
      [100, item(1, 3), silver(20000)],
      [500, item(13), item(49, 2)],
      [1500, item(53, 2), item(68, 2)],
      [4000, item(76), item(21, 10)],
    ],
  ),
  lines(
    15,
    'event',
    16,
    'topped_up',
    'Nạp mỗi ngày',
    '5 giờ mỗi sáng, bến cảng bày quà mới.',
    'Hôm nay nạp <amount> vàng',
    [
      [100, item(46, 2), item(61)],
      [500, item(52), item(60)],
    ],
  ),
];

// Things for things. Each row: how often in a round, what it gives, what it takes.
const exchange = (key_event, title, desc, rows) => ({
  key_event,
  list: 'event',
  scene_type: EXCHANGE,
  type_condition: 3,
  title,
  desc,
  lists: rows.map(([quota, given, ...conditions], i) => ({id_gift: i + 1, quota, conditions, gifts: [given]})),
});
const LEGENDS = [191, 291, 391, 491, 591];
const EXCHANGES = [
  exchange(21, 'Chợ phiên', 'Thuyền buôn ghé bến, đem đồ quý đổi lấy nguyên liệu dư.', [
    [3, item(1), item(15, 10), item(16, 10)],
    [5, item(14), item(17, 4), silver(2000)],
    [3, item(46), item(18, 5), rice(2000)],
    [3, item(24), item(22, 3)],
    [2, item(49), item(19, 4), silver(8000)],
    [2, item(52), item(17, 8), item(18, 8), item(19, 4)],
    [1, item(13), item(20, 5), item(19, 10), silver(30000)],
  ]),
  exchange(22, 'Lò truyền thuyết', 'Thợ cả nhận đúc lại trang bị truyền thuyết chưa ai mặc.', [
    ...LEGENDS.map((id, i) => [1, gift(EQUIP, LEGENDS[(i + 1) % LEGENDS.length], 1), gift(EQUIP, id, 1), item(21, 5)]),
    [1, item(21, 30), gift(EQUIP, 291, 1)],
  ]),
];

// The next gift for each day with a top-up of so much gold, and a grand one for `needs` such days.
const EACH_DAY = 100;
const TOP_UP = {
  key_event: 31,
  list: 'event',
  scene_type: TOP_UP_DAYS,
  type_condition: 25,
  title: 'Nạp tích luỹ',
  counts: 'topped_up',
  each_day: EACH_DAY,
  needs: 5,
  desc: 'Mỗi ngày có nạp mở thêm một rương. Đủ 5 ngày nhận quà lớn.',
  cumulate: [item(76), item(13, 2), gold(300)],
  lists: [
    [item(1, 2), silver(10000)],
    [item(49), item(46)],
    [item(52), rice(10000)],
    [item(50), item(27, 5)],
    [item(13), item(14, 5)],
    [item(68, 2), item(21, 5)],
    [item(53, 2), gold(100)],
  ].map((gifts, i) => ({id_gift: i + 1, value_1: EACH_DAY, gifts})),
};

// Prizes by rank, sent by letter when the round ends to players of `level` and more.
// `thing` is what a race gives beside gold.
const race = (key_event, type_condition, title, desc, thing) => ({
  key_event,
  list: 'event_top',
  scene_type: RACE,
  type_condition,
  title,
  level: 10,
  desc: `${desc} Từ cấp 10 mới có quà, gửi qua thư khi hết giờ.`,
  line_desc: 'Đang giữ: <team_name>',
  lists: [
    [1, 1, 200, 5],
    [2, 2, 140, 4],
    [3, 3, 100, 3],
    [4, 10, 60, 2],
    [11, 30, 40, 1],
    [31, 100, 20, 0],
  ].map(([value_1, value_2, coins, things]) => ({
    value_1,
    value_2,
    gifts: [gold(coins), ...(things ? [item(thing, things)] : []), silver(100 * coins)],
  })),
});
const RACES = [
  race(41, 14, 'Đua cấp', 'Thuyền trưởng nào cấp cao nhất?', 46),
  race(42, 32, 'Đua lực chiến', 'Đội hình nào mạnh nhất bến?', 49),
  race(43, 33, 'Đệ nhất thuyền trưởng', 'Thuyền trưởng nào mạnh nhất?', 52),
  race(44, 5, 'Vua đấu trường', 'Ai giữ hạng cao nhất đấu trường?', 55),
];

export const eventTable = () => ({
  newcomers: NEWCOMERS,
  rounds: [...ROUNDS, ...EXCHANGES, TOP_UP, ...RACES],
  race_letter: 'Cuộc đua đã khép lại, và bạn về hạng {0}. Xin gửi thuyền trưởng phần thưởng!',
  daily_gifts: [gift(HEART, 0, 20)],
});
