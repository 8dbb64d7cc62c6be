// The rules of the world: levels, prices, what opens when.
import {beastRules} from './beasts.mjs';
import {starRules} from './equipment.mjs';
import {SKILL_LEVELS, QUALITY} from './heroes.mjs';
import {FOOD, HERO_PIECE, ITEM, SILVER, gift} from './kinds.mjs';
import {SKILL_KINDS} from './skills.mjs';
import {PIECES} from './treasures.mjs';

export const MAX_LEVEL = 80;
const rows = (count, row) => Array.from({length: count}, (_, i) => row(i + 1));
const tidy = (value, step = 5) => Math.max(step, Math.round(value / step) * step);

// Row L: the experience from level L - 1 to L, measured in battles of the story: the second level comes with the first,
// the tenth four, the thirtieth ten. That is the pace that the story's gates are made for.
export const battleExp = level => 20 + 4 * level;
export const storyExp = level =>
  level === 1 ? 0 : level === 2 ? 20 : tidy(battleExp(level - 1) * (1.2 + 0.3 * (level - 1)));
// Feasts, gifts and challenges bring half as many battles again as the hearts that grow, and the story ends long before
// the last level. So later levels take ever longer, for heroes as for the player: all of them last more than a month.
const steepness = level => 1 + (Math.max(0, level - 10) / 32) ** 2.25;
const playerExp = level => (level < 3 ? storyExp(level) : tidy(storyExp(level) * steepness(level)));
// A hero pays ten food for each point that it is fed, fifteen from level 36 on: the winnings of the story follow this.
const heroExp = level => (level === 1 ? 0 : tidy(10 * (level - 1) ** 1.2 * steepness(level)));
const treasureExp = (level, factor) => tidy(20 * factor * level ** 1.3);

// Stars: the level a hero must have, and what the star costs.
const starRule = star => ({
  star,
  char_level: [0, 0, 5, 12, 20, 30, 42, 55, 70][star],
  conditions: [
    gift(HERO_PIECE, 0, [0, 0, 10, 20, 90, 100, 120, 150, 200][star]),
    gift(ITEM, 14, Math.round(2 * (star - 1) ** 1.5)),
    gift(FOOD, 0, 1000 * (star - 1) ** 2),
  ],
});

// What a star adds: a fifth to the four growing stats, more from the sixth on, and rates by class.
const RATES = {
  1: {crit: 3, accuracy: 2},
  2: {enduring: 4, dodges: 1},
  3: {accuracy: 2, dodges: 2},
  4: {enduring: 4, accuracy: 2},
  5: {crit: 2, accuracy: 3},
};
const starGrowth = (star_min, share) => ({
  star_min,
  base: ['hp', 'attack', 'defense', 'hp_regeneration'].map(attribute => ({
    attribute,
    operator: 'multiple',
    number: share,
  })),
  class: Object.entries(RATES).map(([char_class, rates]) => ({
    char_class: Number(char_class),
    lists: Object.entries(rates).map(([attribute, number]) => ({attribute, operator: 'add', number})),
  })),
});

const skillBook = level => (level <= 4 ? 22 : level <= 7 ? 24 : 25);
const slots = (prefix, list) =>
  Object.fromEntries(list.map((rule, i) => [`${prefix}${i + 1}`, {...rule, max_slot: i + 1}]));
const byColour = points => points.map((point, i) => ({color: i + 1, point}));

const config = {
  STAR_REQUIRE_NEXT: rows(QUALITY[5].stars - 1, i => starRule(i + 1)),
  EQUATION_UP_START: [starGrowth(2, 0.2), starGrowth(6, 0.25)],
  REQUIRE_ITEMS_UP_LEVEL_SKILL: rows(SKILL_LEVELS - 1, i => ({
    level: i + 1,
    items_id: skillBook(i + 1),
    number_require: i < 4 ? 2 * i : 3 * (i - 2),
    percent: Math.max(100 - 8 * (i - 1), 40),
  })),
  // Only things of the bag: the screen counts nothing else.
  REQUIRE_ITEMS_UP_UPGRADE_LEVEL: rows(10, level => ({
    level,
    require: [gift(ITEM, 27, 3 * level ** 2), gift(ITEM, 17 + Math.floor(level / 3), 2 + level)],
  })),
  REQUIRE_ITEMS_UPGRADE: {REQUIRE: {items_id: 26, number_require: 2, coin: 5}},

  // The first tutorial fills the third place at once and the fourth after some battles.
  REQUIRE_LEVEL_OPEN_SLOT_TEAM: slots('SLOT_TEAM', [{level: 1}, {level: 1}, {level: 1}, {level: 3}, {level: 8}]),
  REQUIRE_LEVEL_OPEN_SLOT_SUPPORT: slots('SLOT_SUP', [
    {level: 15, rice: 2000},
    {level: 20, rice: 5000},
    {level: 26, rice: 10000},
    {level: 33, rice: 20000},
    {level: 41, rice: 40000},
    {level: 50, rice: 80000},
  ]),
  REQUIRE_LEVEL_OPEN_GUILD: {OPEN_GUILD: {level: 21}},
  REQUIRE_COMPOSE_ACCESSORIES: {
    BLUE: {PIECES: PIECES[2]},
    VIOLET: {PIECES: PIECES[3]},
    VIOLET_S: {PIECES: PIECES[4]},
    ORANGE: {PIECES: PIECES[5]},
  },
  // The tutorials, voices and some texts of the game speak of these levels.
  LEVEL_CONDITION_OPEN_FEATURE: {
    STRANGE_METTING: 3,
    ACTIVITY: 5,
    EQUIPMENT: 6,
    STRANGE_METTING_LUCKY_DICE: 8,
    PK: 10,
    FURNACE: 12,
    STRANGE_METTING_BEST_FAMOUS_BAR: 13,
    STEALING: 15,
    UPGRADE_CHARACTER: 22,
    UPGRADE_LEVEL_CHARACTER: 23,
    UP_LEVEL_SKILL_CHARACTER: 25,
    AMULETS: 30,
    GEMS: 40,
  },

  USER_NUM_HEART: {MAX_VALUE_NUM_HEART: 150, TIME_NUM_HEART: 300},
  ACTIVITIES: {LEVEL_REQUIRE_VIP: 3, LEVEL_REQUIRE_SCAN_DANH_TUONG_LAU: 55},
  MAX_GEM_SLOT: 4,
  ...starRules(),

  REQUIRE_TIME_HOBNOB: {
    TIME1: {start_time: 11, end_time: 14, turn_drink: 1},
    TIME2: {start_time: 17, end_time: 19, turn_drink: 1},
    TIME3: {start_time: 20, end_time: 23, turn_drink: 1},
  },
  STRANGE_METTING: {KNIFE_AND_SWORD: {MAX: 5}},
  // The black market: its chests for so many swaps of a day, and what one swap gives.
  GIFTS_EXCHANGE: {
    GIFTS_EXCHANGE_4: [gift(ITEM, 61, 1)],
    GIFTS_EXCHANGE_8: [gift(ITEM, 60, 1)],
    GIFTS_EXCHANGE_16: [gift(ITEM, 13, 1)],
    SWAP_SILVER: [gift(SILVER, 0, 12000)],
    SWAP_RICE: [gift(FOOD, 0, 16000)],
  },

  config_furnace: {
    coin_extract_character: byColour([5, 10, 20, 30, 50]),
    character_furnace: byColour([5, 20, 80, 160, 400]),
    character_pieces_furnace: byColour([1, 1, 3, 5, 10]),
    accessories_furnace: byColour([5, 20, 80, 160, 400]),
    accessories_pieces_furnace: byColour([1, 2, 5, 8, 13]),
  },
  EXTRACT_USER_RATIO: {
    CARD_EXP: {percent: 80},
    RICE: {percent: 80},
    ITEMS: [14, 22, 24, 25, 26, 27].map(id => ({id, percent: 80})),
  },
  collection_nature_character: SKILL_KINDS.map((name, i) => ({id: i + 1, name})),
  ...beastRules(),
};

// For the server. One cultivation changes each stat by a number of its range; a failed try at a skill adds to the next
// one's chance.
export const trainingOfServer = () => ({
  cultivate: {
    normal: {hp: [-5, 15], attack: [-2, 6], defense: [-1, 3], hp_regeneration: [-1, 3]},
    high: {hp: [0, 25], attack: [0, 10], defense: [0, 5], hp_regeneration: [0, 5]},
  },
  skill_luck: 5,
  captain_percent: 5,
});

export const rulesTable = () => ({
  collection_leveluser: rows(MAX_LEVEL, level => ({level, exp: playerExp(level)})),
  collection_levelcharacter: rows(MAX_LEVEL, level => ({level, exp: heroExp(level)})),
  collection_levelaccessories: rows(40, level => ({
    level,
    exp1: treasureExp(level, 1),
    exp2: treasureExp(level, 2),
    exp3: treasureExp(level, 4),
    exp4: treasureExp(level, 8),
  })),
  collection_guildlevel: rows(10, level => ({
    id: level,
    level,
    exp: level === 1 ? 0 : 2000 * (level - 1) ** 2,
    num_member: 20 + 3 * (level - 1),
  })),
  // What an attack lets fall, each a thing of its own on the stage.
  combat_ratio_drop_items: {
    silver: {min: 1, max: 1, rate: 30},
    food: {min: 1, max: 1, rate: 20},
    soul: {min: 1, max: 1, rate: 70},
    heart: {min: 1, max: 1, rate: 10},
  },
  config,
});
