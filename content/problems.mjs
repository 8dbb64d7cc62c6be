// What can be wrong with a world: ids that lead nowhere, doubled ids, gaps in levels, texts without words, and things
// that nobody can get.
import {findOutOfReach} from './reach.mjs';
import * as KIND from './sheets/kinds.mjs';
import {findBadTrade} from './trade.mjs';

const FIXED_HEROES = [24, 29, 30, 35, 56, 59, 86, 87, 88, 98, 99, 100, 102];
const FIXED_ITEMS = [1, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 24, 25, 26, 27, 60, 61, 62, 63, 64, 65, 66, 67];
const FEED_TREASURES = [119, 120, 122, 124, 125];
// Kinds of a gift whose id is a currency or the hero or beast that pays.
const NO_ID = [KIND.SILVER, KIND.FOOD, KIND.GOLD, KIND.HEART, KIND.MARTIAL, KIND.ELITE, KIND.EXPERIENCE];
const OF_ITSELF = [KIND.HERO_PIECE, KIND.BEAST_PIECE];

export function findProblems({tables, texts, practice}) {
  const problems = [];
  const wrong = (where, what) => problems.push(`${where}: ${what}`);
  const {config, ...root} = tables[7];
  const heroes = tables[1].collection_character,
    treasures = tables[2].collection_accessories;

  const ids = (where, list, key) => {
    const seen = new Set();
    for (const entry of list) {
      const id = entry[key];
      if (!Number.isInteger(id) || id < 1) wrong(where, `${key} ${id} is no id`);
      if (seen.has(id)) wrong(where, `${key} ${id} stands twice`);
      seen.add(id);
    }
    return seen;
  };
  const known = {
    [KIND.HERO_PIECE]: ids('heroes', heroes, 'char_id'),
    [KIND.TREASURE_PIECE]: ids('treasures', treasures, 'acces_id'),
    [KIND.EQUIP]: ids('equipment', tables[3].collection_equipment.flat(), 'equip_id'),
    [KIND.ITEM]: ids('items', tables[4].collection_items, 'items_id'),
    [KIND.AMULET]: ids('amulets', tables[5].collection_amulets, 'amulets_id'),
    [KIND.GEM]: ids('gems', tables[6].collection_gems, 'gems_id'),
    [KIND.BEAST]: ids('beasts', config.collection_godpet, 'godpet_id'),
    [KIND.BEAST_EQUIP]: ids('beast equipment', config.collection_godpet_equipment, 'godpet_equip_id'),
  };
  known[KIND.HERO] = known[KIND.HERO_PIECE];
  known[KIND.TREASURE] = known[KIND.TREASURE_PIECE];
  known[KIND.BEAST_PIECE] = known[KIND.BEAST];

  for (const id of FIXED_HEROES) if (!known[KIND.HERO].has(id)) wrong('heroes', `${id} is missing, the game names it`);
  for (const id of FIXED_ITEMS) if (!known[KIND.ITEM].has(id)) wrong('items', `${id} is missing, the game names it`);
  for (const id of FEED_TREASURES)
    if (!known[KIND.TREASURE].has(id)) wrong('treasures', `${id} is missing, the game names it`);

  // Gifts, prices and materials, wherever they stand: everything with a kind and an id or a number.
  const walk = (where, node) => {
    if (Array.isArray(node)) return node.forEach((entry, i) => walk(`${where}[${i}]`, entry));
    if (!node || typeof node !== 'object') return;
    for (const [key, value] of Object.entries(node)) {
      if (value === undefined || Number.isNaN(value)) wrong(where, `${key} has no value`);
      walk(`${where}.${key}`, value);
    }
    if (
      typeof node.type === 'number' &&
      'id' in node &&
      ('number' in node || ('value' in node && !('operator' in node)))
    ) {
      const amount = node.number ?? node.value;
      if (!(amount > 0)) wrong(where, `a gift of ${amount}`);
      const own = OF_ITSELF.includes(node.type) && node.id === 0;
      if (!NO_ID.includes(node.type) && !own && !known[node.type]?.has(node.id))
        wrong(where, `kind ${node.type} has no id ${node.id}`);
    }
  };
  for (const [name, table] of Object.entries(tables)) walk(`table ${name}`, table);
  for (const [name, table] of Object.entries(practice)) walk(`practice ${name}`, table);

  // A box that is used at once must hold something.
  const OPENED_AT_ONCE = 12;
  for (const {items_id, type} of tables[4].collection_items)
    if (type === OPENED_AT_ONCE && !practice.luck.boxes[items_id]) wrong(`item ${items_id}`, 'holds nothing');

  // Bonds and cards.
  for (const one of [...heroes, ...treasures]) {
    for (const bond of one.relationship ?? []) {
      if (!bond.team.length || !bond.parameter.length) wrong(`bond ${bond.name}`, 'has nobody or gives nothing');
      for (const {id, type} of bond.team) {
        if (!known[type === 1 ? KIND.HERO : KIND.TREASURE].has(id))
          wrong(`bond ${bond.name}`, `${type === 1 ? 'hero' : 'treasure'} ${id} doesn't exist`);
      }
    }
  }
  for (const [name, kind] of [
    [1001, KIND.HERO],
    [1002, KIND.TREASURE],
  ]) {
    for (const {id} of tables[name].flatMap(section => section.lists))
      if (!known[kind].has(id)) wrong(`cards ${name}`, `${id} doesn't exist`);
  }

  // Heroes: every value in range, blows that add up.
  for (const hero of heroes) {
    const where = `hero ${hero.char_id}`;
    for (const [key, low, high] of [
      ['color', 0, 6],
      ['nature', 1, 5],
      ['class_type', 1, 5],
      ['max_star', 1, 10],
    ]) {
      if (!(hero[key] >= low && hero[key] <= high)) wrong(where, `${key} is ${hero[key]}`);
    }
    for (const blows of Object.values(hero.hit))
      if (blows.reduce((a, b) => a + b, 0) !== 100) wrong(where, `blows ${blows} don't add up to 100`);
    if (!practice.skills[hero.char_id]) wrong(where, 'has no skill');
    for (const {affect} of Object.values(practice.skills[hero.char_id] ?? {}).flat())
      if (!(affect >= 1 && affect <= 4)) wrong(where, `its skill strikes nobody: no SkillAffect is ${affect}`);
    if (/\{|undefined|NaN/.test(JSON.stringify(hero.skill_desc).slice(1))) wrong(where, 'its skill is not described');
  }
  for (const key of ['color', 'nature', 'class_type']) {
    for (let value = 1; value <= 5; value++)
      if (!heroes.some(hero => hero[key] === value)) wrong('heroes', `nobody has ${key} ${value}`);
  }

  // Rows that are looked up by a number: none missing, in order.
  const steps = (where, list, key, first, last) => {
    list.forEach((row, i) => {
      if (row[key] !== first + i) wrong(where, `row ${i + 1} is ${key} ${row[key]}, not ${first + i}`);
    });
    if (list.length !== last - first + 1) wrong(where, `ends at ${first + list.length - 1}, not ${last}`);
  };
  const rising = (where, list, key) =>
    list.forEach((row, i) => {
      if (i && !(row[key] > list[i - 1][key])) wrong(where, `${key} doesn't rise at row ${i + 1}`);
    });
  for (const name of ['collection_leveluser', 'collection_levelcharacter', 'collection_guildlevel']) {
    steps(name, root[name], 'level', 1, root[name].length);
    rising(name, root[name], 'exp');
  }
  steps(
    'collection_levelaccessories',
    root.collection_levelaccessories,
    'level',
    1,
    root.collection_levelaccessories.length,
  );
  for (const key of ['exp1', 'exp2', 'exp3', 'exp4'])
    rising('collection_levelaccessories', root.collection_levelaccessories, key);
  rising('collection_godpet_levels', config.collection_godpet_levels, 'exp');
  const topStar = Math.max(...heroes.map(hero => hero.max_star)),
    topSkill = Math.max(...heroes.map(hero => hero.data_level_skills.length));
  steps('STAR_REQUIRE_NEXT', config.STAR_REQUIRE_NEXT, 'star', 2, topStar);
  rising('STAR_REQUIRE_NEXT', config.STAR_REQUIRE_NEXT, 'char_level');
  steps('REQUIRE_ITEMS_UP_LEVEL_SKILL', config.REQUIRE_ITEMS_UP_LEVEL_SKILL, 'level', 2, topSkill);
  steps(
    'REQUIRE_ITEMS_UP_UPGRADE_LEVEL',
    config.REQUIRE_ITEMS_UP_UPGRADE_LEVEL,
    'level',
    1,
    config.REQUIRE_ITEMS_UP_UPGRADE_LEVEL.length,
  );
  rising('EQUATION_UP_START', config.EQUATION_UP_START, 'star_min');
  if (config.EQUATION_UP_START[0].star_min > 2) wrong('EQUATION_UP_START', 'star 2 has no growth');
  for (const {star_min, base} of config.EQUATION_UP_START) {
    for (const key of ['hp', 'attack', 'defense', 'hp_regeneration'])
      if (!base.some(e => e.attribute === key)) wrong(`EQUATION_UP_START ${star_min}`, `${key} doesn't grow`);
  }
  for (const [name, prefix, count] of [
    ['REQUIRE_LEVEL_OPEN_SLOT_TEAM', 'SLOT_TEAM', 5],
    ['REQUIRE_LEVEL_OPEN_SLOT_SUPPORT', 'SLOT_SUP', 6],
  ]) {
    for (let i = 1; i <= count; i++)
      if (config[name][prefix + i]?.max_slot !== i) wrong(name, `${prefix}${i} is missing or wrong`);
  }

  // Texts.
  const [header, ...lines] = texts;
  if (header?.join() !== 'KEY,English') wrong('texts', 'the first line is not KEY,English');
  const keys = new Set();
  for (const line of lines) {
    const [key, text] = line;
    if (line.length !== 2) wrong(`text ${key}`, `has ${line.length} cells: put a text with a comma in quotes`);
    if (!text?.trim()) wrong(`text ${key}`, 'has no words');
    if (keys.has(key)) wrong(`text ${key}`, 'stands twice');
    if (/\{(?!\d+(:[^}]*)?\})|(?<!\{\d+(:[^{}]*)?)\}/.test(text ?? ''))
      wrong(`text ${key}`, 'has a broken placeholder');
    keys.add(key);
  }
  return [...problems, ...findOutOfReach({tables, practice}), ...findBadTrade({tables, practice})];
}
