// What the divine beasts can do. Who they are stands in creatures.json.
import {readFileSync} from 'node:fs';
import {BEAST_PIECE, ITEM, SILVER, gift} from './kinds.mjs';
import {aimOf, makeSkill} from './skills.mjs';

const known = new Map(
  JSON.parse(readFileSync(new URL('../creatures.json', import.meta.url))).beasts.map(beast => [beast.id, beast]),
);

// Numbers of the first star; the order is that of the beast screens.
const stats = (hp, attack, defense, hp_regeneration, crit, armor_penetration) => ({
  hp,
  attack,
  defense,
  hp_regeneration,
  attack_speed: 110,
  crit,
  crit_damage: 150,
  enduring: 10,
  accuracy: 105,
  dodges: 5,
  armor_penetration,
  armor: 5,
  haunting: 5,
});

export const FIRST_BEAST = 5;

const BEASTS = [
  {
    id: FIRST_BEAST,
    pieces: 10,
    stats: stats(1200, 220, 90, 150, 10, 10),
    skills: [
      ['Mổ Chớp', 'pierce'],
      ['Tiếng Gọi Bão', 'rally'],
      ['Cánh Giông', 'sweep'],
    ],
  },
  {
    id: 1,
    pieces: 10,
    stats: stats(1600, 240, 140, 180, 10, 10),
    skills: [
      ['Phun Dung Nham', 'sweep'],
      ['Mai Nóng', 'shelter'],
      ['Núi Lửa Thức Giấc', 'burn'],
    ],
  },
  {
    id: 2,
    pieces: 10,
    stats: stats(1300, 300, 90, 160, 18, 25),
    skills: [
      ['Tám Vòi', 'pierce'],
      ['Phun Mực', 'weaken'],
      ['Vòng Siết Biển Sâu', 'stun'],
    ],
  },
  {
    id: 3,
    pieces: 20,
    stats: stats(1450, 260, 110, 300, 12, 15),
    skills: [
      ['Bọt Sóng', 'mend'],
      ['Phi Nước Đại', 'rally'],
      ['Suối Nguồn', 'purify'],
    ],
  },
  {
    id: 4,
    pieces: 30,
    stats: stats(1900, 380, 150, 240, 20, 40),
    skills: [
      ['Hơi Thở Muối', 'sweep'],
      ['Uy Rồng', 'hush'],
      ['Long Triều', 'quake'],
    ],
  },
];
const SKILL_STARS = [1, 3, 5];
const MAX_STAR = 5;

// Whom each skill of a beast is for, which its puppet has to show.
export const aimsOf = id => BEASTS.find(beast => beast.id === id).skills.map(([, kit]) => aimOf(kit));

// Worn by a beast, one of each: name, what it raises.
const GEAR = [
  ['Vòng Cổ Vỏ Sò', 'Tăng HP cho thần thú.', 'hp', 200],
  ['Móng Sắt', 'Tăng công cho thần thú.', 'attack', 45],
  ['Giáp Vảy Nhỏ', 'Tăng thủ cho thần thú.', 'defense', 25],
  ['Chuông Bạc', 'Tăng tốc cho thần thú.', 'attack_speed', 10],
];
const GEAR_STARS = [100, 160, 240, 340, 460]; // percent of the item's value that it adds, by star
const LEVELS = 40;
const expToReach = i => 10 * Math.round(6 * i ** 1.9 * (1 + (Math.max(0, i - 4) / 13) ** 2)); // level i + 1

export const beastRules = () => ({
  collection_godpet: BEASTS.map(({id, pieces, stats, skills}) => ({
    godpet_id: id,
    name: known.get(id).name,
    star: 1,
    max_star: MAX_STAR,
    color: known.get(id).colour,
    number_require: pieces,
    attribute: stats,
    skills: skills.map(([skill, kit], i) => ({
      id: id * 10 + i + 1,
      name: skill,
      num_star: SKILL_STARS[i],
      desc: makeSkill(kit, 1, i).text,
      used: i === 0 ? 1 : 0,
    })),
  })),
  collection_godpet_levels: Array.from({length: LEVELS}, (_, i) => ({exp: expToReach(i)})),
  collection_godpet_upgrade_star: Object.fromEntries(
    Array.from({length: MAX_STAR - 1}, (_, i) => [
      i + 2,
      {
        godpet_level: 5 + 8 * i,
        conditions: [gift(BEAST_PIECE, 0, 10 + 10 * i), gift(ITEM, 14, 3 + 3 * i), gift(SILVER, 0, 20000 * (i + 1))],
      },
    ]),
  ),
  collection_godpet_up_star_equation: Array.from({length: MAX_STAR}, (_, i) => ({
    star: i + 1,
    base: [
      ['hp', 60],
      ['attack', 12],
      ['defense', 5],
      ['hp_regeneration', 8],
    ].map(([attribute, perLevel]) => ({
      attribute,
      operator: 'multiple',
      number1: 1 + 0.25 * i,
      number2: perLevel * (1 + 0.25 * i),
    })),
  })),
  collection_godpet_equipment: GEAR.map(([name, desc], i) => ({
    godpet_equip_id: i + 1,
    name,
    desc,
    star_up_config: {
      lists: GEAR_STARS.slice(1).map((_, s) => ({
        num_star: s + 2,
        require: [gift(ITEM, 17 + s, 4 + 2 * s), gift(ITEM, 71, 2 + 2 * s)],
      })),
    },
  })),
});

// For the server: what the skills do, by their ids, and each item of equipment as a player gets it.
export const beastsOfServer = () => ({
  skills: Object.fromEntries(
    BEASTS.flatMap(({id, skills}) => skills.map(([, kit], i) => [id * 10 + i + 1, makeSkill(kit, 1, i).effects])),
  ),
  equipment: GEAR.map(([name, , attribute, value], i) => ({
    godpet_equip_id: i + 1,
    type: i + 1,
    used: 0,
    name,
    attribute,
    value,
    value_up: value,
    star: 1,
    max_star: GEAR_STARS.length,
    price: 2000,
    star_up_value: GEAR_STARS.map((pecent, s) => ({star: s + 1, pecent})),
  })),
});
