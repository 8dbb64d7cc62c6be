// What chance brings: recruits, chests of the harbour, and boxes in the bag. The server draws.
import {LEGENDS} from './equipment.mjs';
import {CARD, QUALITY, who} from './heroes.mjs';
import {AMULET, EQUIP, FOOD, GEM, GOLD, HEART, HERO_PIECE, ITEM, SILVER, TREASURE_PIECE, gift} from './kinds.mjs';

// Who can be recruited: everybody but the villain, who has to be beaten first, and the card of experience.
const VILLAIN = 30;
const recruits = who.filter(hero => hero.id !== VILLAIN && hero.id !== CARD);
const draw = shares =>
  Object.entries(shares).map(([colour, weight]) => ({
    color: Number(colour),
    weight,
    heroes: recruits.filter(hero => hero.colour === Number(colour)).map(hero => hero.id),
  }));

// By "type_recruit". The tenth draw of the better kinds gives at least `sure`. Who is aboard already comes as pieces,
// except the plainest heroes.
const RECRUIT = {
  1: {
    draws: 1,
    sure: 0,
    kinds: draw({1: 40, 2: 52, 3: 8}),
    ticket: 1,
    gold: 20,
    free_every: 600,
    event: 'Tiệc bến cảng',
    gifts: [gift(FOOD, 0, 200)],
  },
  2: {
    draws: 1,
    sure: 4,
    kinds: draw({2: 40, 3: 42, 4: 12, 5: 6}),
    ticket: 13,
    gold: 280,
    free_every: 172800,
    event: 'Mùa sao biển',
    gifts: [gift(ITEM, 14, 1)],
  },
  3: {
    draws: 10,
    sure: 4,
    kinds: draw({2: 40, 3: 42, 4: 12, 5: 6}),
    ticket: 13,
    gold: 2520,
    free_every: 0,
    event: 'Mùa sao biển',
    gifts: [gift(ITEM, 14, 10)],
  },
};
const DUPLICATE_PIECES = Object.fromEntries(
  Object.entries(QUALITY).map(([colour, {pieces}]) => [colour, Math.ceil(pieces / 2)]),
);

const any = (...gifts) => ({one_of: gifts});
const all = (...gifts) => ({all_of: gifts});
const piecesOf = (colour, number) =>
  any(...recruits.filter(hero => hero.colour === colour).map(hero => gift(HERO_PIECE, hero.id, number)));

// Items that are used at once.
const BOXES = {
  39: all(gift(SILVER, 0, 2000)),
  40: all(gift(SILVER, 0, 10000)),
  41: all(gift(SILVER, 0, 50000)),
  42: all(gift(FOOD, 0, 3000)),
  43: all(gift(FOOD, 0, 15000)),
  44: all(gift(GOLD, 0, 20)),
  45: all(gift(GOLD, 0, 100)),
  46: all(gift(HEART, 0, 30)),
  47: all(gift(SILVER, 0, 10000), gift(ITEM, 1, 3), gift(ITEM, 14, 3), gift(ITEM, 15, 10), gift(ITEM, 16, 10)),
  48: any(gift(ITEM, 15, 10), gift(ITEM, 16, 10), gift(ITEM, 17, 6), gift(ITEM, 18, 6), gift(ITEM, 19, 3)),
  49: any(...[1, 2, 3, 4, 5, 6, 7].map(kind => gift(GEM, kind * 10 + 1, 1))),
  50: any(gift(AMULET, 1, 2), gift(AMULET, 2, 1), gift(AMULET, 3, 1), gift(AMULET, 4, 1)),
  51: piecesOf(2, 5),
  52: piecesOf(3, 5),
  53: piecesOf(5, 5),
  54: any(gift(SILVER, 0, 8000), gift(FOOD, 0, 1500), gift(ITEM, 26, 5)),
  55: any(gift(ITEM, 14, 3), gift(ITEM, 27, 3), gift(ITEM, 22, 3)),
  68: any(...[1, 2, 3, 4, 10, 11, 12].map(treasure => gift(TREASURE_PIECE, treasure, 5))),
  69: any(gift(SILVER, 0, 500), gift(GOLD, 0, 5), gift(ITEM, 70, 5), gift(ITEM, 1, 1), gift(ITEM, 44, 1)),
  76: any(...LEGENDS.map(id => gift(EQUIP, id, 1))),
};

// Chests of the harbour by their kind: bronze, silver, gold.
const CHESTS = {
  1: any(
    gift(SILVER, 0, 2000),
    gift(FOOD, 0, 300),
    gift(ITEM, 15, 3),
    gift(ITEM, 16, 3),
    gift(ITEM, 26, 1),
    gift(ITEM, 70, 3),
  ),
  2: any(
    gift(SILVER, 0, 10000),
    gift(ITEM, 14, 2),
    gift(ITEM, 18, 3),
    gift(ITEM, 1, 2),
    gift(ITEM, 49, 1),
    gift(ITEM, 51, 1),
  ),
  3: any(
    gift(GOLD, 0, 50),
    gift(ITEM, 13, 1),
    gift(ITEM, 20, 3),
    gift(ITEM, 52, 1),
    gift(ITEM, 68, 2),
    gift(ITEM, 53, 1),
  ),
};

export const luckTables = () => ({recruit: RECRUIT, duplicate_pieces: DUPLICATE_PIECES, boxes: BOXES, chests: CHESTS});
