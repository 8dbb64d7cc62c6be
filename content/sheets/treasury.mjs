// What the members of a guild give and get: its shop, its donation box, donations, energy, the auction and the skills
// of the martial hall. Only the practice server reads it.
import {ELITE, FOOD, GOLD, ITEM, MARTIAL, SILVER, gift} from './kinds.mjs';

const item = (id, number = 1) => gift(ITEM, id, number);
const numbered = (rows, make) => rows.map((row, i) => ({id_gift: i + 1, ...make(...row)}));

// thing | price in prestige | level of the guild | how many a day
const SHOP = [
  [item(54), 40, 1, 3],
  [item(26, 2), 20, 1, 5],
  [item(22), 30, 1, 3],
  [item(71, 2), 25, 1, 4],
  [item(67), 400, 1, 1],
  [item(27), 45, 2, 3],
  [item(14), 50, 2, 5],
  [item(68), 120, 3, 2],
  [item(52), 150, 4, 2],
  [item(24), 90, 5, 2],
  [item(13), 600, 6, 1],
  [item(25), 240, 8, 1],
];

// The game's bar is made for these four totals of silver.
const CHESTS = [
  [1_000_000, gift(FOOD, 0, 5000), item(54)],
  [5_000_000, gift(GOLD, 0, 20), item(46), item(54)],
  [10_000_000, gift(GOLD, 0, 40), item(52), item(27, 2)],
  [20_000_000, gift(GOLD, 0, 80), item(53), item(14, 5)],
];

// thing | first price in boss points | price at which it is bought out | level of the guild
const LOTS = [
  [item(14, 5), 30, 110, 1],
  [item(27, 4), 25, 90, 1],
  [item(48, 3), 15, 60, 1],
  [item(51, 2), 20, 80, 1],
  [item(68), 30, 120, 1],
  [item(72, 2), 15, 60, 1],
  [gift(MARTIAL, 0, 120), 30, 120, 1],
  [item(52, 2), 60, 220, 1],
  [gift(ELITE, 0, 80), 30, 120, 2],
  [item(49, 2), 40, 150, 3],
  [item(13), 150, 520, 3],
  [item(53), 100, 360, 4],
  [item(20, 6), 70, 260, 5],
  [item(76), 900, 3000, 7],
];

// name | stat | what each level adds | the stat in words | level of the guild | levels | how dear. Pictures: b/v/N.
const SKILLS = [
  ['Thân Cá Voi', 'hp', 90, 'HP', 1, 20, 1],
  ['Kiếm Chém Sóng', 'attack', 14, 'công', 1, 20, 1],
  ['Mai Rùa Biển', 'defense', 10, 'thủ', 2, 20, 1],
  ['Bước Hải Âu', 'attack_speed', 1, 'tốc', 3, 10, 3],
  ['Đòn Cá Kiếm', 'crit', 1, 'điểm bạo', 5, 10, 4],
  ['Mắt Hoa Tiêu', 'accuracy', 1, 'điểm chuẩn', 7, 10, 4],
];

export const treasuryTable = () => ({
  shop: numbered(SHOP, (thing, value_1, value_2, number_in_day) => ({gifts: [thing], value_1, value_2, number_in_day})),

  // Whatever prestige a donation brings, the guild gains as much experience.
  box: {
    turns: 3,
    chests: numbered(CHESTS, (value_1, ...gifts) => ({value_1, gifts})),
    options: numbered(
      [
        [20_000, 20],
        [100_000, 50],
        [1_000_000, 200],
      ],
      (silver, value_1) => ({value_1, conditions: [gift(SILVER, 0, silver)]}),
    ),
    // A captain draws one of these options each turn: the first soon after the day has begun, the others over the day.
    captains: {options: [1, 2, 2, 2, 3, 3, 3, 3], first_within: 1200, hours: 15, follows_player_after: 6},
  },
  // `value_1` times a day, for `value_2` prestige each.
  donations: numbered(
    [
      [FOOD, 5000, 3, 20],
      [GOLD, 20, 2, 60],
      [GOLD, 100, 1, 320],
    ],
    (type, number, value_1, value_2) => ({value_1, value_2, conditions: [gift(type, 0, number)]}),
  ),
  // `value_1` prestige for `value_2` energy.
  energy: numbered(
    [
      [FOOD, 0, 20, 12],
      [FOOD, 5000, 40, 30],
      [GOLD, 20, 60, 60],
    ],
    (type, number, value_1, value_2) => ({value_1, value_2, conditions: number ? [gift(type, 0, number)] : []}),
  ),
  news: {box: '{0} đã góp {1} bạc vào hòm chung.', donation: '{0} đã quyên góp cho bang.'},

  auction: {
    count: 6,
    lots: LOTS.map(([thing, boss_point_begin, boss_point_buy, level]) => ({
      ...thing,
      boss_point_begin,
      boss_point_buy,
      level,
    })),
    // Percents are of the way from the first price to the last. Times are seconds, from the least to the most.
    captains: {limit_percent: [0, 60], step_percent: [4, 12], first: [0, 7200], pause: [7200, 21_600], answer: [8, 25]},
    letter: ['Thắng đấu giá', 'Phiên đấu giá của bang đã khép lại. Với {0} điểm, món này thuộc về bạn!'],
  },

  skills: SKILLS.map(([name, skill, num_incr, words, unlock_level, level_max, dear], i) => ({
    row: {
      extra_skill_id: i + 1,
      name,
      desc: `Mỗi cấp thêm ${num_incr} ${words} cho từng thuyền viên ra trận.`,
      image: `${i + 1}`,
      skill,
      num_incr,
      unlock_level,
      level_max,
    },
    // By the level that the player has.
    prices: Array.from({length: level_max}, (_, level) => ({
      reputation_next_level: (20 + 10 * level) * dear,
      rice_next_level: (2000 + 1500 * level) * dear,
    })),
  })),
});

export const treasuryGifts = ({shop, box, auction}) => [
  ...[...shop, ...box.chests].flatMap(({gifts}) => gifts),
  ...auction.lots,
];
