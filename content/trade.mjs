// What can be wrong with prices: points that nobody earns or that buy nothing, and gold that comes back as more gold.
import {ELITE, GOLD, HEART, ITEM, MARTIAL, gift} from './sheets/kinds.mjs';

const LONGEST_SAVING = 3; // days, for the cheapest thing that a kind of point buys
const LONGEST_CHAIN = 12; // of exchanges
const GOLD_A_HEART = 10 / 12 / 3; // every twelfth battle of a day brings ten gold, and the cheapest costs three hearts

const sum = numbers => numbers.reduce((a, b) => a + b, 0);
const gold = number => [gift(GOLD, 0, number)];
const points = (name, number) => [gift(name, 0, number)];
const keyOf = ({type, id}) => `${type}:${id ?? 0}`;

// Each kind of point: the least that a day of playing for it brings, and its offers with the member that is the price.
function pointsOf({arena, season, bosses, treasury, games, furnace, missions}) {
  const ofMissions = kind =>
    sum(
      missions.chests
        .flatMap(({gifts}) => gifts)
        .filter(({type}) => type === kind)
        .map(({number}) => number),
    );
  const boxed = offers => offers.map(offer => ({...offer, gifts: [offer]}));
  return [
    ['fame', 24 * arena.fame_by_hour.at(-1).fame, arena.exchange.lists, 'point'],
    ['season points', season.free_turns * season.lose, season.offers, 'point'],
    ['world boss points', 10 * bosses.world.points, bosses.world.offers, 'boss_ticket'],
    [
      'guild boss points',
      bosses.guild.turn_fight_in_day * bosses.guild.points,
      boxed(treasury.auction.lots),
      'boss_point_begin',
    ],
    ['prestige', treasury.box.turns * treasury.box.options[0].value_1, treasury.shop, 'value_1'],
    ['chess points', games.chess.free * games.chess.points, games.exchange.lists, 'point'],
    [MARTIAL, ofMissions(MARTIAL), boxed(furnace.heroes.offers), 'martial_require', 'martial points'],
    [ELITE, ofMissions(ELITE), boxed(furnace.treasures.offers), 'elite_require', 'elite points'],
  ].map(([kind, aDay, offers, price, name = kind]) => ({
    kind,
    name,
    aDay,
    offers: offers.map(offer => ({price: offer[price], gifts: offer.gifts})),
  }));
}

// What one draw brings on average.
function drawn(prizes) {
  const whole = sum(prizes.map(({weight = 1}) => weight));
  return prizes.map(prize => ({...prize, number: ((prize.number ?? 0) * (prize.weight ?? 1)) / whole}));
}

// All that can be done again and again, as [name, what it takes, what it gives]. Daily limits are left out, and
// every fight is won. Bets have a test of their own; the investment and the guild's energy can't be repeated.
function exchangesOf(tables, practice) {
  const {shop, luck, hub, games, events, arena, season, treasury} = practice;
  const content = box => box.all_of ?? drawn(box.one_of),
    item = id => gift(ITEM, Number(id), 1);
  const swaps = tables[7].config.GIFTS_EXCHANGE,
    {cards, chess, jars} = games;
  const solved = points('chess points', chess.points);
  return [
    ...pointsOf(practice).flatMap(({kind, name, offers}) =>
      offers.map(({price, gifts}) => [`an offer for ${name}`, points(kind, price), gifts]),
    ),
    ...shop[28]
      .flatMap(({lists}) => lists)
      .map(({price_special, price_normal, gifts: [{type, id}]}) => [
        `item ${id} in the shop`,
        gold(price_special || price_normal),
        [gift(type, id, 1)],
      ]),
    ...Object.entries(luck.boxes).map(([id, box]) => [`item ${id}`, [item(id)], content(box)]),
    ...hub.chests.kinds.map(({metal, key, chest}, i) => [
      `a ${metal} chest`,
      [item(key), item(chest)],
      content(luck.chests[i + 1]),
    ]),
    ...events.rounds.flatMap(({title, lists}) =>
      lists.filter(line => line.conditions).map(({conditions, gifts}) => [title, conditions, gifts]),
    ),
    ['battles', [gift(HEART, 0, 1)], gold(GOLD_A_HEART)],
    ['the black market', gold(hub.market.step), swaps.SWAP_SILVER],
    ['the black market', gold(hub.market.step), swaps.SWAP_RICE],
    ['the tavern', gold(hub.tavern.step), drawn(hub.tavern.dishes)],
    ...hub.dice.rounds.map(cells => ['the dice', gold(hub.dice.prices[0]), drawn(cells)]),
    ...cards.pools.map(pool => ['the cards', gold(cards.gold_10_turn / 10), drawn(pool)]),
    ...chess.pools.map(pool => ['the chess board', gold(chess.gold_10_turn / 10), [...drawn(pool), ...solved]]),
    ...jars.pools.map(pool => ['the jars', gold(jars.gold), drawn(pool)]),
    ['the arena', gold(arena.fight_price), points('fame', arena.fame_of_win)],
    ['the season', gold(season.beat_cost), points('season points', season.win)],
    ...treasury.box.options.map(({conditions, value_1}) => ['a donation', conditions, points('prestige', value_1)]),
    ...treasury.donations.map(({conditions, value_2}) => ['a donation', conditions, points('prestige', value_2)]),
  ];
}

const isForGold = ([, takes]) => takes.every(({type}) => type === GOLD);
const totalBy = rates => things => sum(things.map(thing => (rates.get(keyOf(thing)) ?? 0) * thing.number));

// The most gold that things can be turned into. What has to be paid beside them counts at its lowest price in gold.
function worthOf(exchanges) {
  const worths = new Map([[keyOf({type: GOLD}), 1]]),
    prices = new Map(worths);
  for (const [, [paid], [thing]] of exchanges.filter(one => isForGold(one) && one[2].length === 1)) {
    prices.set(keyOf(thing), Math.min(prices.get(keyOf(thing)) ?? Infinity, paid.number / thing.number));
  }
  for (let round = 0; round < LONGEST_CHAIN; round++) {
    for (const [, takes, gives] of exchanges) {
      for (const thing of takes.filter(({type}) => type !== GOLD)) {
        const gain = totalBy(worths)(gives) - totalBy(prices)(takes.filter(other => other !== thing));
        worths.set(keyOf(thing), Math.max(worths.get(keyOf(thing)) ?? 0, gain / thing.number));
      }
    }
  }
  return totalBy(worths);
}

export function findBadTrade({tables, practice}) {
  const problems = new Set();
  for (const {name, aDay, offers} of pointsOf(practice)) {
    if (!(aDay > 0)) problems.add(`${name}: nobody earns any`);
    else if (!offers.some(({price}) => price > 0 && price <= LONGEST_SAVING * aDay)) {
      problems.add(`${name}: ${LONGEST_SAVING} days of them buy nothing`);
    }
  }
  const exchanges = exchangesOf(tables, practice),
    total = worthOf(exchanges);
  for (const [name, takes, gives] of exchanges.filter(isForGold)) {
    const price = total(takes),
      back = total(gives);
    if (!(back < price)) problems.add(`${name}: ${price} gold come back as ${back.toFixed(1)}`);
  }
  return [...problems];
}
