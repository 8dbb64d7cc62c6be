// What a player can't get or can't reach. Only what can be played counts as a source.
import {hubGifts} from './sheets/hub.mjs';
import * as KIND from './sheets/kinds.mjs';
import {treasuryGifts} from './sheets/treasury.mjs';

const FIRST_BEAST = 5,
  CARD = 102;
const SHOES = 5,
  ORDINARY = 1; // ordinary shoes can't be enhanced
const SKILL_WITHOUT_STARS = 4,
  STARS_FOR_SKILL = 6;
const TREASURE_STARS = '1,2,3';
const REVIVE = 15;
const MOST_DROPS = 1.5; // of one attack, on average
const MOST = 10_000_000; // of one price or gift: a hundred of them still fit into 32 bits

const keyOf = (type, id = 0) => `${type}:${id}`;
const keysOf = (gifts, own = 0) =>
  gifts.map(({type, id}) => keyOf(type, id || ([KIND.HERO_PIECE, KIND.BEAST_PIECE].includes(type) ? own : 0)));

// Every thing of the tables, by its key, with a name for people.
function thingsOf(tables) {
  const {config} = tables[7],
    treasures = tables[2].collection_accessories;
  const kinds = [
    ['hero', KIND.HERO, tables[1].collection_character, 'char_id'],
    [
      'pieces of hero',
      KIND.HERO_PIECE,
      tables[1].collection_character.filter(hero => hero.char_id !== CARD),
      'char_id',
    ],
    ['treasure', KIND.TREASURE, treasures, 'acces_id'],
    ['pieces of treasure', KIND.TREASURE_PIECE, treasures.filter(({value}) => value.length), 'acces_id'],
    ['equipment', KIND.EQUIP, tables[3].collection_equipment.flat(), 'equip_id'],
    ['item', KIND.ITEM, tables[4].collection_items, 'items_id'],
    ['amulet', KIND.AMULET, tables[5].collection_amulets, 'amulets_id'],
    ['gem', KIND.GEM, tables[6].collection_gems, 'gems_id'],
    ['beast', KIND.BEAST, config.collection_godpet, 'godpet_id'],
    ['pieces of beast', KIND.BEAST_PIECE, config.collection_godpet, 'godpet_id'],
    ['beast equipment', KIND.BEAST_EQUIP, config.collection_godpet_equipment, 'godpet_equip_id'],
  ];
  const currencies = ['SILVER', 'FOOD', 'GOLD', 'MARTIAL', 'ELITE'].map(name => [
    keyOf(KIND[name]),
    name.toLowerCase(),
  ]);
  return new Map([
    ...currencies,
    ...kinds.flatMap(([word, type, rows, id]) =>
      rows.map(row => [keyOf(type, row[id]), `${word} ${row[id]} (${row.name})`]),
    ),
  ]);
}

const canEvolve = (form, next, topLevel) =>
  next.require_level <= (form.pos === SHOES && form.type_of_equipment === ORDINARY ? 0 : topLevel);

// Ways to get things: what one `gives`, what it `needs` a steady supply of, what it is made `from`, and whether it
// works only `once`.
function waysOf(tables, practice) {
  const topLevel = tables[7].collection_leveluser.length,
    gold = [keyOf(KIND.GOLD)];
  const once = (gifts, needs) => ({gives: keysOf(gifts), needs, once: true}),
    always = (gifts, needs) => ({gives: keysOf(gifts), needs});
  const composed = (rows, id, piece, whole) =>
    rows.map(row => ({gives: [keyOf(whole, row[id])], needs: [keyOf(piece, row[id])]}));
  const points = practice.story.collection_map.flatMap(map => map.collection_point);
  const gates = [
    ...points.flatMap(point => point.collection_gate),
    ...practice.activities.collection_activity.flatMap(one => one.collection_match),
  ];
  const gems = tables[6].collection_gems;
  return [
    once([...practice.start.gifts, ...practice.start.mail]),
    {gives: [keyOf(KIND.SILVER), keyOf(KIND.FOOD)]}, // every battle
    ...points.map(({gifts}) => once([...gifts.win_game, ...gifts.perfect_game])),
    ...gates
      .filter(gate => gate.level_user <= topLevel)
      .map(gate => always([...gate.drop_items, ...(gate.gifts ?? [])])),
    ...Object.values(practice.luck.recruit)
      .flatMap(({kinds}) => kinds.filter(({weight}) => weight > 0).flatMap(({heroes}) => heroes))
      .map(id => ({gives: [keyOf(KIND.HERO, id), keyOf(KIND.HERO_PIECE, id)]})),
    ...Object.entries(practice.luck.boxes).map(([id, box]) =>
      box.all_of ? {gives: keysOf(box.all_of), from: keyOf(KIND.ITEM, id)} : always(box.one_of, [keyOf(KIND.ITEM, id)]),
    ),
    ...practice.shop[28].flatMap(page => page.lists).map(offer => always(offer.gifts, gold)),
    ...[...practice.arena.exchange.lists, ...practice.season.offers].map(offer => always(offer.gifts)),
    ...practice.vip.packs.map(pack => once(pack.gifts, gold)),
    always(hubGifts(practice.hub)),
    ...practice.hub.chests.kinds.map(({key, chest}, i) =>
      always(practice.luck.chests[i + 1].one_of, [keyOf(KIND.ITEM, key), keyOf(KIND.ITEM, chest)]),
    ),
    always(treasuryGifts(practice.treasury)),
    ...practice.missions.chests.map(chest => always(chest.gifts)),
    ...practice.furnace.heroes.offers.map(offer => always([offer], [keyOf(KIND.MARTIAL)])),
    ...practice.furnace.treasures.offers.map(offer => always([offer], [keyOf(KIND.ELITE)])),
    ...tables[1].collection_character.map(({char_id}) => ({
      gives: [keyOf(KIND.MARTIAL)],
      from: keyOf(KIND.HERO, char_id),
    })),
    ...tables[2].collection_accessories.map(({acces_id}) => ({
      gives: [keyOf(KIND.ELITE)],
      from: keyOf(KIND.TREASURE, acces_id),
    })),
    ...composed(tables[1].collection_character, 'char_id', KIND.HERO_PIECE, KIND.HERO),
    ...composed(tables[2].collection_accessories, 'acces_id', KIND.TREASURE_PIECE, KIND.TREASURE),
    ...composed(tables[7].config.collection_godpet, 'godpet_id', KIND.BEAST_PIECE, KIND.BEAST),
    ...gems.flatMap(gem =>
      gems
        .filter(next => next.type === gem.type && next.pos === gem.pos + 1)
        .map(next => ({gives: [keyOf(KIND.GEM, next.gems_id)], needs: [keyOf(KIND.GEM, gem.gems_id)]})),
    ),
    ...tables[3].collection_equipment.flatMap(chain =>
      chain
        .slice(1)
        .flatMap((next, i) =>
          canEvolve(chain[i], next, topLevel)
            ? [
                {
                  gives: [keyOf(KIND.EQUIP, next.equip_id)],
                  from: keyOf(KIND.EQUIP, chain[i].equip_id),
                  needs: keysOf(next.require_obj),
                },
              ]
            : [],
        ),
    ),
  ];
}

// What can be had at all, and what again and again.
function follow(ways) {
  const had = new Set(),
    steady = new Set();
  for (let before = -1; before < had.size + steady.size; ) {
    before = had.size + steady.size;
    for (const {gives, needs = [], from, once} of ways) {
      if (!needs.every(key => steady.has(key)) || (from && !had.has(from))) continue;
      for (const key of gives) {
        had.add(key);
        if (!once && (!from || steady.has(from))) steady.add(key);
      }
    }
  }
  return {had, steady};
}

// Every step by which something grows: [what, its price as gifts, whose pieces they are].
function stepsOf(tables) {
  const {config} = tables[7],
    item = ({items_id, number_require}) => [{type: KIND.ITEM, id: items_id, number: number_require}];
  const legends = tables[3].collection_equipment.flat().filter(form => form.update_config);
  return [
    ...tables[1].collection_character
      .filter(hero => hero.char_id !== CARD)
      .flatMap(hero =>
        config.STAR_REQUIRE_NEXT.filter(({star}) => star <= hero.max_star).map(({conditions}) => [
          'stars of heroes',
          conditions,
          hero.char_id,
        ]),
      ),
    ...config.REQUIRE_ITEMS_UP_LEVEL_SKILL.map(rule => [`skill level ${rule.level}`, item(rule)]),
    ...config.REQUIRE_ITEMS_UP_UPGRADE_LEVEL.map(rule => [`breakthrough ${rule.level}`, rule.require]),
    ['cultivation', item(config.REQUIRE_ITEMS_UPGRADE.REQUIRE)],
    ...legends
      .flatMap(legend => [
        legend.require_obj,
        ...[...legend.update_config.lists, ...legend.update_star.lists].map(rule => rule.require),
      ])
      .map(price => ['legends', price]),
    ...config.collection_godpet.flatMap(({godpet_id}) =>
      Object.values(config.collection_godpet_upgrade_star).map(({conditions}) => [
        'stars of beasts',
        conditions,
        godpet_id,
      ]),
    ),
    ...config.collection_godpet_equipment
      .flatMap(one => one.star_up_config.lists)
      .map(rule => ['stars of beast equipment', rule.require]),
  ];
}

// What the screens and the battle take for granted.
function checkRules(tables, practice, wrong) {
  const {config, ...root} = tables[7];
  for (const {char_id, max_star, data_level_skills, color_ext} of tables[1].collection_character) {
    if (data_level_skills.length > SKILL_WITHOUT_STARS && max_star < STARS_FOR_SKILL)
      wrong(`hero ${char_id}`, `its skill ends at level ${SKILL_WITHOUT_STARS} for want of stars`);
    if (color_ext.accessories_star_active.map(({star}) => star).join() !== TREASURE_STARS)
      wrong(`hero ${char_id}`, `its treasure places don't open at stars ${TREASURE_STARS}`);
    const effects = Object.values(practice.skills[char_id] ?? {}).flat();
    if (effects.some(({parameter, num_random}) => parameter.calculation === REVIVE && num_random < 1))
      wrong(`hero ${char_id}`, 'revives nobody');
  }
  for (const {star, char_level} of config.STAR_REQUIRE_NEXT)
    if (char_level > root.collection_levelcharacter.length)
      wrong(`star ${star}`, `no hero reaches level ${char_level}`);
  for (const {level, require} of config.REQUIRE_ITEMS_UP_UPGRADE_LEVEL)
    if (require.some(({type}) => type !== KIND.ITEM))
      wrong(`breakthrough ${level}`, 'only things of the bag can be paid');

  if (!config.collection_godpet.some(({godpet_id}) => godpet_id === FIRST_BEAST))
    wrong('beasts', `${FIRST_BEAST} is missing, it is everybody's first`);
  for (const [star, {godpet_level}] of Object.entries(config.collection_godpet_upgrade_star)) {
    if (godpet_level > config.collection_godpet_levels.length)
      wrong(`star ${star} of beasts`, `no beast reaches level ${godpet_level}`);
  }
  for (let type = 1; type <= 4; type++)
    if (!practice.beasts.equipment.some(one => one.type === type))
      wrong('beast equipment', `nothing has the type ${type}`);

  const drops = Object.values(root.combat_ratio_drop_items).reduce(
    (sum, {min, max, rate}) => sum + (((min + max) / 2) * rate) / 100,
    0,
  );
  if (drops > MOST_DROPS) wrong('combat_ratio_drop_items', `an attack lets ${drops.toFixed(1)} things fall`);
  for (const match of practice.activities.collection_activity.flatMap(one => one.collection_match)) {
    const key = `${match.activity_id}.${match.match_id}`,
      paid = {[KIND.SILVER]: practice.battles.activity[key].silver, [KIND.FOOD]: practice.battles.activity[key].food};
    for (const {type, number} of match.drop_items)
      if (type in paid && paid[type] !== number) wrong(`match ${key}`, `shows ${number} and pays ${paid[type]}`);
  }
}

export function findOutOfReach({tables, practice}) {
  const problems = new Set();
  const wrong = (where, what) => problems.add(`${where}: ${what}`);
  const things = thingsOf(tables),
    {had, steady} = follow(waysOf(tables, practice));
  for (const [key, name] of things) if (!had.has(key)) wrong(name, "can't be had");
  for (const [step, price, own] of stepsOf(tables)) {
    for (const key of keysOf(price, own))
      if (!steady.has(key)) wrong(step, `no steady source of ${things.get(key) ?? key}`);
    if (price.some(({number}) => number > MOST)) wrong(step, 'costs more than anybody can hold');
  }
  checkRules(tables, practice, wrong);
  return [...problems];
}
