// What points, gold and diligence buy: the furnace's exchange, the packs of VIP levels, and the
// prizes of the tower's ranking. Only the practice server reads it; the shop itself stands in practice/shop.json.
import {who} from './heroes.mjs';
import {GOLD, HERO_PIECE, ITEM, SILVER, TREASURE_PIECE, gift} from './kinds.mjs';

// By colour: the price of a piece, some three times what it melts for, and how often it is on offer.
const HERO_PRICE = {2: 4, 3: 9, 4: 15, 5: 30},
  TREASURE_PRICE = {1: 3, 2: 6, 3: 15, 4: 24, 5: 40};
const WEIGHT = {1: 4, 2: 4, 3: 4, 4: 3, 5: 3};
const PIECES = 5;

const counter = offers => ({cells: 6, hours: 6, refresh_gold: 20, refresh_gold_step: 10, offers});

export const furnaceTable = treasures => ({
  free_refreshes: 2,
  heroes: counter(
    who
      .filter(({colour}) => colour in HERO_PRICE)
      .map(({id, colour}) => ({
        ...gift(HERO_PIECE, id, PIECES),
        martial_require: PIECES * HERO_PRICE[colour],
        weight: WEIGHT[colour],
      })),
  ),
  treasures: counter(
    treasures
      .filter(({value}) => value.length)
      .map(({acces_id, color}) => ({
        ...gift(TREASURE_PIECE, acces_id, PIECES),
        elite_require: PIECES * TREASURE_PRICE[color],
        weight: WEIGHT[color],
      })),
  ),
});

// Two items of each pack, by VIP level. What opens in the harbour or in a guild comes only on top, never alone for a
// price.
const VIP_ITEMS = [
  [47, 46],
  [51, 62],
  [52, 65],
  [68, 61],
  [45, 64],
  [53, 60],
  [76, 63],
  [53, 67],
  [76, 41],
  [76, 53],
  [76, 45],
  [76, 53],
  [76, 45],
];

export const vipTable = () => ({
  packs: VIP_ITEMS.map((items, vip) => ({
    id_gift: vip + 1,
    vip,
    vip_show: 0,
    title: `Quà VIP ${vip}`,
    price_normal: 200 * (vip + 1),
    price_special: 100 * (vip + 1),
    number_in_day: 1,
    gifts: [
      ...items.map(id => gift(ITEM, id, 1)),
      gift(ITEM, 13, 1 + Math.floor(vip / 2)),
      gift(SILVER, 0, 10000 * (vip + 1)),
    ],
  })),
});

// From rank, to rank.
export const towerTable = () => ({
  lists: [
    [1, 1, 100, 5],
    [2, 3, 60, 3],
    [4, 10, 40, 2],
    [11, 100, 20, 1],
  ].map(([value_1, value_2, gold, scales]) => ({
    value_1,
    value_2,
    gifts: [gift(GOLD, 0, gold), gift(ITEM, 21, scales)],
  })),
});
