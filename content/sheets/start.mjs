// What a new player finds aboard. Only the practice server reads it.
import {EQUIP, EXPERIENCE, GEM, GOLD, HERO_PIECE, ITEM, TREASURE, gift} from './kinds.mjs';

export const start = {
  coin: 500,
  silver: 20000,
  rice: 5000,
  num_heart: 150,
  gifts: [
    gift(ITEM, 1, 5),
    gift(ITEM, 13, 1),
    gift(ITEM, 47, 1),
    gift(ITEM, 14, 3),
    gift(ITEM, 15, 20),
    gift(ITEM, 16, 20),
    gift(ITEM, 22, 5),
    gift(ITEM, 26, 10),
    gift(ITEM, 62, 2),
    gift(ITEM, 66, 1),
    ...[101, 201, 301, 401, 501].map(id => gift(EQUIP, id, 1)),
    gift(GEM, 11, 2),
    gift(GEM, 21, 2),
    gift(TREASURE, 1, 1),
    gift(HERO_PIECE, 30, 4),
  ],
  mail: [gift(GOLD, 0, 100), gift(ITEM, 46, 2)],
  // Who is guided: the first crew, what takes its captain to level 5 and a second star, and by the kind of draw the
  // friends whom the storm has scattered.
  newcomer: {
    crew: [24, 35],
    gifts: [gift(EXPERIENCE, 0, 70), gift(EXPERIENCE, 0, 70), gift(HERO_PIECE, 24, 10)],
    awaited: {1: [29], 2: [56, 59]},
  },
};
