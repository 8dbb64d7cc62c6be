// Where each thing can be had again and again, for the player who lacks it (ui/growth/Sources.cpp).
import {hubGifts} from './hub.mjs';
import {ELITE, FOOD, GOLD, HERO, HERO_PIECE, ITEM, MARTIAL, SILVER, gift} from './kinds.mjs';
import {treasuryGifts} from './treasury.mjs';

// By "type:id": the ways that give it, each with its first place that does, or '' where a way has no places.
export function itemSources(practice, items) {
  const {story, activities, luck, shop, missions, furnace, hub, arena, season, robbery, treasury} = practice;
  const sources = {};
  function add(way, gifts, place = '') {
    for (const {type, id} of gifts) (sources[`${type}:${id}`] ??= {})[way] ??= place;
  }

  add('story', [gift(SILVER, 0), gift(FOOD, 0)]);
  for (const map of story.collection_map) {
    for (const point of map.collection_point)
      add(
        'story',
        point.collection_gate.flatMap(gate => gate.drop_items),
        `${point.name}, ${map.name}`,
      );
  }
  for (const {name, collection_match} of activities.collection_activity) {
    add(
      'activity',
      collection_match.flatMap(match => [...match.drop_items, ...(match.gifts ?? [])]),
      name,
    );
  }
  const recruits = Object.values(luck.recruit).flatMap(({kinds}) =>
    kinds.filter(({weight}) => weight > 0).flatMap(({heroes}) => heroes),
  );
  add(
    'recruit',
    recruits.flatMap(id => [gift(HERO, id), gift(HERO_PIECE, id)]),
  );
  add(
    'missions',
    missions.chests.flatMap(chest => chest.gifts),
  );
  add('hub', hubGifts(hub));
  add('furnace', [gift(MARTIAL, 0), gift(ELITE, 0)]);
  add('heroExchange', furnace.heroes.offers);
  add('treasureExchange', furnace.treasures.offers);
  add(
    'arena',
    arena.exchange.lists.flatMap(offer => offer.gifts),
    arena.exchange.title,
  );
  add(
    'season',
    season.offers.flatMap(offer => offer.gifts),
  );
  add('robbery', [...robbery.loot_a_level, ...robbery.rare_loot.one_of]);
  add('guild', treasuryGifts(treasury));
  for (const {title, lists} of shop[28])
    add(
      'shop',
      lists.flatMap(offer => offer.gifts),
      title,
    );
  const toBeHad = items.filter(({items_id}) => `${ITEM}:${items_id}` in sources);
  for (const {items_id, name} of toBeHad) {
    const held = luck.boxes[items_id]?.one_of ?? [];
    // What only a chest holds is had where the chest is.
    const rare = held.filter(({type, id}) => !sources[`${type}:${id}`]);
    add('box', held, name);
    for (const [way, place] of Object.entries(sources[`${ITEM}:${items_id}`])) add(way, rare, place);
  }
  add('topUp', [gift(GOLD, 0)]);
  return sources;
}
