// Fights between captains on the practice server: the arena's ladder, the season across servers, and robbery.
import {ELITE, EQUIP, FOOD, GOLD, ITEM, MARTIAL, SILVER, gift} from './kinds.mjs';

const PASS = 77,
  ARENA_BOX = 55;
const item = (id, number = 1) => gift(ITEM, id, number);
const gold = number => gift(GOLD, 0, number);

// Each row is a price, how often a day, and the gifts.
const offers = rows =>
  rows.map(([point, number_in_day, ...gifts], i) => ({id_gift: i + 1, point, number_in_day, gifts}));
// Each row is the last rank of a tier, and what the tier gets.
const tiers = (rows, what = (...gifts) => ({gifts})) =>
  rows.map(([top_end, ...rest], i) => ({top_start: i ? rows[i - 1][0] + 1 : 1, top_end, ...what(...rest)}));

// Of both ladders. A player is offered those who stand so many ranks `above` and `below`. Each day a captain tries
// the one just above, and wins in `chance` percent, with `chance_a_level` more for each level of advantage. Whoever
// fights or is fought is `busy_seconds` out of reach, unless the fight ends before: as long as a hard one takes to
// watch.
const LADDER = {above: [6, 3, 2, 1], below: [1], chance: 20, chance_a_level: 15, busy_seconds: 300};

export const arenaTable = () => ({
  ...LADDER,
  top: 20,
  fame_of_win: 20,
  fame_of_loss: 5,
  fight_price: 20,
  fame_by_hour: tiers(
    [
      [1, 40],
      [3, 32],
      [10, 25],
      [20, 18],
      [30, 12],
      [9999, 8],
    ],
    fame => ({fame}),
  ),
  exchange: {
    title: 'Đổi danh vọng',
    key_event: 27,
    lists: offers([
      [20, 3, item(PASS)],
      [80, 2, item(40)],
      [100, 3, item(14, 3)],
      [120, 2, item(ARENA_BOX)],
      [150, 1, item(1)],
      [160, 2, item(27, 5)],
      [200, 1, item(51)],
      [300, 1, gift(EQUIP, 501, 1)],
      [450, 1, item(52)],
      [900, 1, item(13)],
    ]),
  },
});

const SEASON = {level: 12, passes: 3, free_turns: 5, rest_seconds: 60, win: 30, lose: 5};

export const seasonTable = () => ({
  ...LADDER,
  ...SEASON,
  beat_cost: 20,
  closed_seconds: 600,
  register_cost: {lists: [{gifts: [item(PASS, SEASON.passes)]}]},
  condition: [
    `Mỗi tuần một mùa giải, dành cho thuyền trưởng từ cấp ${SEASON.level} của mọi máy chủ.`,
    `Báo danh bằng ${SEASON.passes} Thiệp Tranh Hùng, đổi từ danh vọng hoặc cướp được trên biển.`,
    `Mỗi ngày có ${SEASON.free_turns} lượt. Thắng người hạng cao hơn thì chiếm hạng của họ.`,
    'Hết mùa, thưởng hạng được gửi qua thư. Điểm đấu trường được giữ sang mùa sau.',
  ]
    .map((rule, i) => `${i + 1}. ${rule}`)
    .join('\n\n'),
  gift_for_top: {
    lists: tiers([
      [1, gold(500), item(53, 2), item(21, 10)],
      [3, gold(300), item(53), item(21, 6)],
      [10, gold(200), item(52, 2), item(21, 3)],
      [20, gold(100), item(52), item(ARENA_BOX, 2)],
      [100, gold(50), item(51), item(ARENA_BOX)],
    ]),
  },
  offers: [
    ...offers([
      [60, 2, item(24, 2)],
      [60, 2, gift(MARTIAL, 0, 40)],
      [60, 2, gift(ELITE, 0, 30)],
      [90, 2, item(49)],
      [90, 2, item(50)],
      [150, 1, item(68)],
      [200, 1, item(20, 5)],
      [600, 1, item(53)],
    ]),
    {id_gift: 20, point: 2500, vip: 3, gifts: [item(76)]},
  ],
});

const ROBBERY = {turns: 10, rest_seconds: 120, score: 10, score_a_level: 2};
const DAY_PRIZES = tiers([
  [1, gold(60), item(61)],
  [3, gold(40), item(62)],
  [10, gold(20), item(62)],
  [100, gold(5), item(39)],
]);
const WEEK_PRIZES = tiers([
  [1, gold(300), item(60)],
  [3, gold(180), item(61)],
  [10, gold(90), item(61)],
  [100, gold(30), item(62)],
]);

export const robberyTable = () => ({
  ...ROBBERY,
  targets: 8,
  drawn_from: 14,
  refresh_seconds: 300,
  top: 50,
  // A robbed player is left in peace for a while. A robbed captain may strike back, and the first one always does.
  peace_seconds: 1800,
  strike_back: {percent: 35, seconds: 180},
  loot_a_level: [gift(SILVER, 0, 100), gift(FOOD, 0, 20)],
  rare_loot: {percent: 40, one_of: [item(PASS), item(69), item(62), item(48)]},
  // `best` is about what the keenest captain scores.
  day: {
    best: 130,
    prizes: DAY_PRIZES,
    title: 'Thưởng cướp biển trong ngày',
    text: 'Hôm qua bạn đứng hạng {0} trong giới cướp biển.',
  },
  week: {
    best: 800,
    prizes: WEEK_PRIZES,
    title: 'Thưởng cướp biển trong tuần',
    text: 'Tuần qua bạn đứng hạng {0} trong giới cướp biển.',
  },
});

// No reply tells these numbers, so the texts that name them are made here, as lines of a file of texts.
export function arenaTexts() {
  const ranks = ({top_start, top_end}) =>
    `Hạng ${top_start}${top_end > 100 ? ' trở đi' : top_end > top_start ? `-${top_end}` : ''}`;
  const pictured = ({type, id, number}) => `[gift ${type} ${id} ${number}]`; // ui/popups/RulesPage.h
  const prizes = (title, list) => [
    `[b]${title}[/b]`,
    ...list.map(tier => `${ranks(tier)}: ${tier.gifts.map(pictured).join('')}`),
  ];
  const {fame_of_win, fame_of_loss, fame_by_hour, fight_price} = arenaTable();
  return Object.entries({
    arena_rules: [
      'Thắng người hạng cao hơn thì hai bên đổi hạng. Thua không mất hạng.',
      `- Mỗi trận thắng được ${fame_of_win} danh vọng, thua được ${fame_of_loss}.`,
      `- Lượt đấu hồi lại lúc 5 giờ sáng. Hết lượt có thể mua thêm, ${fight_price} vàng một lượt.`,
      '[b]Danh vọng mỗi giờ[/b]',
      ...fame_by_hour.map(tier => `${ranks(tier)}: ${tier.fame}`),
    ],
    purchase_pk_notify: [`Đã hết lượt đấu. Dùng ${fight_price} vàng mua thêm một lượt?`],
    pirate_rules: [
      `Mỗi ngày có ${ROBBERY.turns} lượt, cách nhau ${ROBBERY.rest_seconds / 60} phút.`,
      '- Mục tiêu cấp càng cao chở càng nhiều bạc và gạo. Coi chừng họ cướp lại!',
      `- Cướp thành công được ${ROBBERY.score} điểm, thêm ${ROBBERY.score_a_level} điểm cho mỗi cấp mục tiêu hơn bạn.`,
      ...prizes('Thưởng ngày, gửi qua thư', DAY_PRIZES),
      ...prizes('Thưởng tuần', WEEK_PRIZES),
    ],
  })
    .map(([key, lines]) => `${key},"${lines.join('\\n')}"`)
    .join('\n');
}
