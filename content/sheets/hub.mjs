// The eight booths of the harbour fair. Only the practice server reads this; the feast's hours, the fights of a day and
// what the black market gives stand in rules.mjs, because the game reads them too. What chests hold stands in luck.mjs.
import {FOOD, GOLD, HERO_PIECE, ITEM, SILVER, gift} from './kinds.mjs';
import {MAX_LEVEL} from './rules.mjs';

const item = (id, number = 1) => gift(ITEM, id, number);
const silver = number => gift(SILVER, 0, number),
  rice = number => gift(FOOD, 0, number);
const gold = number => gift(GOLD, 0, number);
const KEY = {bronze: 62, silver: 61, gold: 60},
  CHEST = {bronze: 65, silver: 64, gold: 63};
// The cells of the dice board that hold no gift.
const START = {type: 0},
  ONE_MORE_ROLL = {type: 10000},
  TRIPLE_NEXT = {type: 10001};

const ROLL_CALL = [
  silver(3000),
  item(CHEST.bronze, 2),
  gold(20),
  item(KEY.silver),
  item(1, 2),
  rice(3000),
  item(CHEST.silver),
  gift(HERO_PIECE, 24, 3),
  gold(40),
  item(13),
  silver(10000),
  item(KEY.gold),
  item(14, 3),
  item(CHEST.gold),
  gift(HERO_PIECE, 56, 5),
];

// Every fifth level pays; the third gift comes round.
const EXTRAS = [
  item(CHEST.bronze, 2),
  item(1, 2),
  item(KEY.silver),
  item(CHEST.silver),
  item(13),
  item(KEY.gold),
  item(CHEST.gold),
  item(14, 5),
];
const LEVELS = Array.from({length: Math.floor(MAX_LEVEL / 5)}, (_, i) => ({
  level: 5 * (i + 1),
  gifts: [gold(20 + 5 * i), silver(2000 * (i + 1)), EXTRAS[i % EXTRAS.length]],
}));

const DISHES = [
  gold(20),
  silver(3000),
  silver(8000),
  rice(3000),
  rice(8000),
  item(46),
  item(1),
  item(14, 2),
  item(26, 4),
  item(22, 2),
  item(27, 2),
  item(71, 2),
  item(KEY.bronze, 2),
  item(CHEST.bronze, 2),
  item(KEY.silver),
  item(CHEST.silver),
];

// The first cell is the start, where the round's bonus is all that is paid.
const round = n => [
  START,
  silver(500 * n),
  item(15, n),
  rice(400 * n),
  item(KEY.bronze),
  TRIPLE_NEXT,
  item(16, n),
  silver(800 * n),
  ONE_MORE_ROLL,
  gold(3 * n),
  item(CHEST.bronze),
  item([1, KEY.silver, KEY.gold][n - 1]),
  rice(600 * n),
  item(17, n),
  silver(1000 * n),
  item(26, n),
  TRIPLE_NEXT,
  item(18, n),
  ONE_MORE_ROLL,
  item(70, 2 * n),
  gold(5 * n),
  item([14, CHEST.silver, CHEST.gold][n - 1]),
];

export const hubTable = () => ({
  roll_call: ROLL_CALL,
  levels: LEVELS,
  ships: {right: 8, wrong: 2, wait: 300},
  feast: {hearts: 50},
  chests: {free_every: 4 * 3600, kinds: Object.keys(KEY).map(metal => ({metal, key: KEY[metal], chest: CHEST[metal]}))},
  market: {step: 10, swaps: 8, swaps_of_vip: 1},
  tavern: {step: 5, served: 9, dishes: DISHES},
  dice: {
    rolls: 6,
    prices: [10, 10, 20, 20, 30, 30, 50, 50, 80, 80],
    rounds: [1, 2, 3].map(round),
    bonus: [gold(20), item(KEY.gold), item(13)],
  },
});

// All that the booths give day after day.
export const hubGifts = ({tavern, dice, roll_call}) =>
  [...roll_call, ...tavern.dishes, ...dice.rounds.flat(), ...dice.bonus].filter(({number}) => number > 0);
