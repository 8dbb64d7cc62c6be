// The four games that come round among the events. Their rounds stand in calendar.mjs.
import {EXPERIENCE, FOOD, GOLD, HERO_PIECE, ITEM, SILVER, TREASURE_PIECE, gift} from './kinds.mjs';

const prize = (weight, type, id, number) => ({...gift(type, id, number), weight});
const item = (weight, id, number = 1) => prize(weight, ITEM, id, number);
const money = (weight, type, number) => prize(weight, type, 0, number);

// The heroes whose pieces are the great prize, one each round.
const GUESTS = [6, 12, 18, 27, 33, 36];

// A game has a pool for each round, and begins again with the first. The rarest prizes stand first.
const cards = guest => [
  item(1, 13),
  prize(3, HERO_PIECE, guest, 3),
  prize(3, TREASURE_PIECE, 8, 2),
  item(5, 68),
  item(6, 49),
  prize(8, TREASURE_PIECE, 10, 1),
  prize(10, TREASURE_PIECE, 2, 1),
  prize(14, TREASURE_PIECE, 1, 1),
  item(10, 14),
  item(10, 26),
  money(15, SILVER, 2000),
  money(15, FOOD, 1500),
];

// In the order of the board's sixteen cells.
const board = guest => [
  prize(1, HERO_PIECE, guest, 3),
  item(12, 15, 3),
  money(12, SILVER, 1000),
  item(6, 22),
  money(1, GOLD, 50),
  item(12, 16, 3),
  money(10, FOOD, 1000),
  item(6, 26),
  item(2, 50),
  item(9, 17, 2),
  money(3, SILVER, 5000),
  item(4, 27),
  item(2, 1),
  item(8, 18, 2),
  money(7, EXPERIENCE, 100),
  item(5, 19),
];

// One prize in each jar. The first is the one to look for.
const jars = guest => [
  prize(4, HERO_PIECE, guest, 5),
  money(8, GOLD, 20),
  item(8, 46),
  item(10, 14),
  item(10, 48),
  item(15, 70, 3),
  item(15, 22),
  money(15, SILVER, 3000),
  money(15, FOOD, 2000),
];

export const gameTable = () => ({
  cards: {free: 5, gold_one_turn: 20, gold_10_turn: 180, pools: GUESTS.map(cards)}, // free ones for a round
  chess: {free: 5, gold_one_turn: 15, gold_10_turn: 135, points: 10, pools: GUESTS.map(board)}, // for a day
  // Each morning the axes are filled up to `free`. Each one bought on a day costs `gold_step` more.
  jars: {free: 2, gold: 20, gold_step: 10, desc: 'đang nấp trong một vò rượu.', pools: GUESTS.map(jars)},
  investment: {
    vip: 1,
    num_gold: 500,
    highest_level: 60,
    lists: [
      [5, 100],
      [10, 150],
      [20, 200],
      [30, 300],
      [40, 400],
      [50, 600],
    ].map(([level, gold], i) => ({id_gift: i + 1, level, gifts: [gift(GOLD, 0, gold)]})),
  },
  // What the points of the chess board buy.
  exchange: {
    key_event: 20,
    title: 'Đổi điểm kỳ cuộc',
    lists: [
      [46, 100, 2],
      [1, 120, 2],
      [49, 200, 2],
      [68, 300, 1],
      [52, 400, 1],
      [13, 1200, 1],
    ].map(([id, point, number_in_day], i) => ({id_gift: i + 1, gifts: [gift(ITEM, id, 1)], point, number_in_day})),
  },
});
