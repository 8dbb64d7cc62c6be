// What the heroes can do. Who they are stands in heroes.json; this sheet gives every one of them numbers and a skill.
import {readFileSync} from 'node:fs';
import {aimOf, makeSkill} from './skills.mjs';

export const who = JSON.parse(readFileSync(new URL('../heroes.json', import.meta.url)));

// One star, one level, blue quality. Everything else is a share of this.
const BASE = {
  hp: 900,
  attack: 210,
  defense: 70,
  hp_regeneration: 160,
  attack_speed: 100,
  crit: 10,
  crit_damage: 150,
  enduring: 10,
  accuracy: 100,
  dodges: 5,
  armor_penetration: 10,
  armor: 0,
  haunting: 10,
};

// Classes: attack, guard, support, heal, skill. A multiple for the four growing stats, an amount for the rest.
const CLASSES = {
  1: {hp: 0.95, attack: 1.25, defense: 0.85, hp_regeneration: 0.7, crit: 15, accuracy: 5, armor_penetration: 15},
  2: {hp: 1.45, attack: 0.75, defense: 1.5, hp_regeneration: 0.9, enduring: 15, armor: 10, haunting: 30},
  3: {hp: 1.0, attack: 0.95, defense: 1.0, hp_regeneration: 1.0, attack_speed: 15, dodges: 5},
  4: {hp: 1.05, attack: 0.8, defense: 0.95, hp_regeneration: 1.5, enduring: 10, attack_speed: 5},
  5: {hp: 0.85, attack: 1.05, defense: 0.8, hp_regeneration: 0.8, crit: 5, crit_damage: 20, attack_speed: 10},
};

// Elements: metal, fire, water, earth, wood.
const ELEMENTS = {
  1: {defense: 1.1, armor: 5, hp_regeneration: 0.9},
  2: {attack: 1.08, crit: 5, hp: 0.94},
  3: {hp_regeneration: 1.15, dodges: 5, attack: 0.97},
  4: {hp: 1.1, enduring: 5, attack: 0.96},
  5: {attack_speed: 10, accuracy: 5, crit_damage: 10, defense: 0.95},
};

// Qualities: green, blue, violet, bright violet, orange. Everybody reaches the sixth star: the fifth level of a skill
// needs it.
export const QUALITY = {
  1: {power: 0.8, skill: 0.9, stars: 6, pieces: 1, feeds: 60},
  2: {power: 1.0, skill: 1.0, stars: 6, pieces: 20, feeds: 120},
  3: {power: 1.15, skill: 1.08, stars: 7, pieces: 30, feeds: 250},
  4: {power: 1.25, skill: 1.15, stars: 8, pieces: 40, feeds: 400},
  5: {power: 1.4, skill: 1.25, stars: 8, pieces: 50, feeds: 600},
};

const GROWING = ['hp', 'attack', 'defense', 'hp_regeneration'];

function attribute(hero) {
  const stats = {};
  for (const key of Object.keys(BASE)) {
    const [byClass, byElement] = [CLASSES[hero.class][key], ELEMENTS[hero.element][key]];
    stats[key] = GROWING.includes(key)
      ? Math.round(BASE[key] * (byClass ?? 1) * (byElement ?? 1) * QUALITY[hero.colour].power)
      : BASE[key] + (byClass ?? 0) + (byElement ?? 0);
  }
  return {...stats, min_damage: 60, exp: 0};
}

// hero: [skill, kit, blows of an attack, blows of the skill]
const ONE = [100],
  TWO = [50, 50],
  THREE = [30, 30, 40],
  FOUR = [20, 20, 25, 35];
const SKILLS = {
  1: ['Mái Chèo Gãy', 'pierce', ONE, TWO],
  2: ['Căng Buồm', 'rally', ONE, ONE],
  3: ['Neo Trời Giáng', 'stun', ONE, ONE],
  4: ['Súp Rum Nóng', 'mend', ONE, ONE],
  5: ['Pháo Dây', 'burn', TWO, FOUR],
  6: ['Triều Cường', 'sweep', ONE, THREE],
  7: ['Thành Đá', 'shelter', ONE, ONE],
  8: ['Lưới Trời', 'stun', ONE, TWO],
  9: ['Khúc Hò Khơi', 'fury', TWO, ONE],
  10: ['Đóng Ván', 'bulwark', ONE, ONE],
  11: ['Bong Bóng Ngọc', 'purify', ONE, ONE],
  12: ['Song Đao Bão Cát', 'pierce', TWO, FOUR],
  13: ['Đèn Soi Biển', 'weaken', ONE, ONE],
  14: ['Vũ Điệu Phong Lan', 'poison', TWO, FOUR],
  15: ['Sổ Bìa Sắt', 'bulwark', ONE, ONE],
  16: ['Mưa Lông Vũ', 'hush', TWO, THREE],
  17: ['Ô Sứa', 'quake', ONE, TWO],
  18: ['Thang Gừng', 'mend', ONE, ONE],
  19: ['Xích Phá Ngục', 'pierce', TWO, THREE],
  20: ['Sao Dẫn Lối', 'rally', ONE, ONE],
  21: ['Bão Muối', 'quake', ONE, FOUR],
  22: ['Lăn Thùng', 'bulwark', ONE, ONE],
  23: ['Phi Đao Đêm', 'poison', THREE, FOUR],
  24: ['Sải Cánh Hải Âu', 'sweep', TWO, THREE],
  25: ['Lá Nghệ', 'mend', ONE, ONE],
  26: ['Cột Buồm Đổ', 'stun', ONE, ONE],
  27: ['Lửa Múa', 'burn', TWO, FOUR],
  28: ['Trống Khai Thuyền', 'fury', ONE, ONE],
  29: ['Tim Thép', 'shelter', ONE, ONE],
  30: ['Thuỷ Triều Đen', 'hush', ONE, FOUR],
  31: ['Ngưng Giờ', 'weaken', ONE, ONE],
  32: ['Kiếm Ớt', 'pierce', TWO, THREE],
  33: ['Rừng Ngập Mặn', 'purify', ONE, ONE],
  34: ['Vật Gấu', 'stun', TWO, ONE],
  35: ['Đại Bác Cầm Tay', 'pierce', ONE, TWO],
  36: ['Quẫy Đuôi Cá Voi', 'shelter', ONE, ONE],
  56: ['Nguyệt Cầm Hoàn Hồn', 'revive', ONE, ONE],
  59: ['Gọi Sấm', 'rally', ONE, ONE],
  86: ['Bổ Rìu', 'pierce', ONE, ONE],
  87: ['Chém Loạn', 'pierce', TWO, TWO],
  88: ['Núp Vung Nồi', 'bulwark', ONE, ONE],
  98: ['Quét Boong', 'pierce', ONE, ONE],
  99: ['Cháo Hành', 'mend', ONE, ONE],
  100: ['Gác Đêm', 'bulwark', ONE, ONE],
  102: ['Kinh Nghiệm', 'pierce', ONE, ONE],
};

// Skill classes cast every turn, so each cast weighs less.
const strength = hero => QUALITY[hero.colour].skill * (hero.class === 5 ? 0.6 : 1);
const STEPS = [1, 3, 5];
export const SKILL_LEVELS = 10;

function lineOf(id) {
  if (!SKILLS[id]) throw new Error(`hero ${id} has no line in SKILLS of content/sheets/heroes.mjs`);
  return SKILLS[id];
}

// What a hero's puppet has to show: how many blows its attack and its skill have, and whom the skill is for.
export function strikesOf(id) {
  const [, kit, normal, using] = lineOf(id);
  return {attack: normal.length, skill: using.length, ...aimOf(kit)};
}

function skillOf(hero) {
  const [name, kit, normal, using] = lineOf(hero.id);
  const steps = STEPS.filter(star => star <= QUALITY[hero.colour].stars).map((star, i) => [
    star,
    makeSkill(kit, strength(hero), i),
  ]);
  const [, {kind, effects}] = steps[0];
  const {grows, parameter} = effects.find(effect => effect.grows);
  const levels = Array.from({length: SKILL_LEVELS}, (_, i) => ({
    desc: i
      ? `Hiệu quả kỹ năng +${Math.abs(grows) * i}${parameter.operator === 'percent' ? '%' : ''}`
      : 'Hiệu quả cơ bản',
  }));
  const byStar = part => Object.fromEntries(steps.map(([star, skill]) => [star, skill[part]]));
  return {name, kind, hit: {normal, using_skill: using}, effects: byStar('effects'), texts: byStar('text'), levels};
}

// Bonds: who stands together (heroes), or what somebody wears (a treasure), and what it gives.
const stat = (type, value) => ({type, value, operator: 'percent'});
const BONDS = [
  ['Thuỷ Thủ Đoàn Hải Âu', [24, 29, 35, 56, 59], [stat('attack', 15), stat('hp', 15)]],
  ['Lửa Và Thuốc Súng', [35, 5, 27], [stat('attack', 10)]],
  ['Ba Đời Đi Biển', [8, 1, 22], [stat('hp', 10)]],
  ['Bếp Lửa Trên Tàu', [4, 25, 18], [stat('hp_regeneration', 12)]],
  ['Xưởng Đóng Thuyền', [10, 2, 26], [stat('defense', 12)]],
  ['Nữ Chúa Và Đạo Tặc', [14, 23], [stat('crit', 8)]],
  ['Sao, Đèn Và La Bàn', [20, 13, 31], [stat('accuracy', 8)]],
  ['Lời Thề Thành Đá', [7, 3], [stat('defense', 15)]],
  ['Tiếng Gọi Biển Sâu', [6, 11, 36], [stat('hp', 12)]],
  ['Muối Và Gỗ', [21, 33], [stat('attack', 12)]],
  ['Đòn Của Kẻ Mạnh', [12, 34, 19], [stat('attack', 10)]],
  ['Lũ Trẻ Trên Boong', [17, 28, 16], [stat('dodges', 6)]],
  ['Trống Và Đàn', [9, 28], [stat('attack_speed', 8)]],
  ['Ớt Và Mọt', [32, 15], [stat('attack', 8)]],
  ['Băng Cướp Hắc Triều', [30, 86, 87, 88], [stat('attack', 12)]],
];
// hero, treasure, name, gives
export const KEEPSAKES = [
  [24, 5, 'Gió Trong Tay Áo', [stat('attack', 12)]],
  [35, 8, 'Mồi Lửa Cuối Cùng', [stat('crit', 8)]],
  [56, 6, 'Dây Đàn Trăng', [stat('hp_regeneration', 15)]],
  [29, 7, 'Lời Hứa Người Gác', [stat('defense', 15)]],
  [30, 9, 'Ngai San Hô Đen', [stat('attack', 15)]],
  [11, 3, 'Hạt Ngọc Đầu Tiên', [stat('hp', 10)]],
  [3, 2, 'Dây Neo Cha Để Lại', [stat('hp', 10)]],
  [1, 1, 'Đồng Xu May Mắn', [stat('attack', 6)]],
];

function bondsOf(hero) {
  const together = BONDS.filter(([, crew]) => crew.includes(hero.id)).map(([name, crew, parameter]) => ({
    name,
    team: crew.filter(id => id !== hero.id).map(id => ({id, type: 1})),
    parameter,
  }));
  const worn = KEEPSAKES.filter(([id]) => id === hero.id).map(([, treasure, name, parameter]) => ({
    name,
    team: [{id: treasure, type: 2}],
    parameter,
  }));
  return [...together, ...worn];
}

// Feeding the card of experience is the quickest way up.
export const CARD = 102;
export const FIRST_CREW = [24, 35, 29, 56, 59];
const TREASURE_STARS = [1, 2, 3]; // each opens a place

export function heroTable() {
  const templates = [],
    skills = {};
  for (const hero of who) {
    const skill = skillOf(hero),
      quality = QUALITY[hero.colour];
    templates.push({
      char_id: hero.id,
      name: hero.name,
      gender: {male: 1, female: 2}[hero.gender] ?? 0,
      color: hero.colour,
      nature: hero.element,
      class_type: hero.class,
      intelligent: 40 + hero.colour * 8 + (hero.id % 5) * 2,
      skill_type: skill.kind,
      skill_name: skill.name,
      skill_desc: skill.texts,
      data_level_skills: skill.levels,
      attribute: attribute(hero),
      hit: skill.hit,
      max_star: quality.stars,
      add_exp: hero.id === CARD ? 200 : quality.feeds,
      require_pieces: quality.pieces,
      color_ext: {accessories_star_active: TREASURE_STARS.map(star => ({star}))},
      relationship: bondsOf(hero),
    });
    skills[hero.id] = skill.effects;
  }
  return {templates, skills};
}
