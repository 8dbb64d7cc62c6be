// The harbour fair: its backgrounds, the stall that every booth has, and their emblems. Atlas theme/fair.
import {W, layer, layered} from './backgrounds.mjs';
import {balance, die, jar, riceSack} from './booths.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {at, circle, dark, gradient, line, mix, path, rect, times} from './lib/svg.mjs';
import {pile} from './money.mjs';
import {
  area,
  band,
  barrel,
  clouds,
  crate,
  glints,
  glow,
  gull,
  house,
  lantern,
  palm,
  planks,
  put,
  random,
  ridge,
  ship,
  stars,
} from './scenery.mjs';
import {
  BLUE,
  COPPER,
  GOLD,
  GREEN,
  LEATHER,
  PAPER,
  RED,
  SILVER,
  STRAW,
  TEAL,
  WHITE,
  WOOD,
  box,
  rod,
  seam,
  solid,
} from './things/brush.mjs';
import {EMBLEMS} from './things/emblems.mjs';
import {GOODS} from './things/goods.mjs';

const LEFT = -W / 2,
  RIGHT = W / 2;

// `veil` is the colour of the hour's light, and `share` how much of it lies on everything.
const HOURS = {
  morning: {sky: ['#2f7fb8', '#8fd0e6', '#ffe9b8'], sun: '#fff3c4', veil: '#ffe9b8', share: 0.08, clouds: '#ffffff'},
  dusk: {sky: ['#3b2f6b', '#c8607a', '#ffc27a'], sun: '#ffd98a', veil: '#7a3560', share: 0.3, clouds: '#ffc9b0'},
  night: {sky: ['#0d1430', '#22316b', '#4a5aa0'], sun: '#cfe0ff', veil: '#141c48', share: 0.55},
};

const sky = ({sky: colors, sun, clouds: tint}, horizon) => [
  layer('sky', -640, 650 + horizon, area(LEFT, -640, W, 650 + horizon, colors) + glow(120, -170, 340, sun, 0.6), {
    scale: 0.25,
    fill: 'up',
  }),
  tint
    ? layer(
        'clouds',
        -620,
        460,
        clouds(
          [
            [-520, -250, 1.1],
            [-230, -480, 0.9],
            [30, -230, 0.7],
            [270, -520, 1.2],
            [500, -300, 0.9],
          ],
          tint,
          mix(tint, colors[1], 0.35),
        ),
        {scale: 0.7, drift: [-8, 0]},
      )
    : layer('stars', -640, 520, stars(LEFT, RIGHT, -630, -130, 130, 4), {scale: 0.8, drift: [-2, 0]}),
];

const town = tint => {
  const next = random(21),
    walls = ['#f6e7c6', '#f2c98a', '#f0b8a0', '#cfe3d8'];
  const roofs = ['#c8402f', '#2f7fbf', '#d97b2e', '#3b9a5d', '#7a4bc0'];
  const row = (y, size, haze) =>
    times(Math.ceil(W / 125 / size), i =>
      put(
        LEFT + (i + 0.5) * 125 * size,
        y,
        house(...[walls[i % 4], roofs[(i * 3) % 5]].map(c => tint(mix(c, '#9fc4d8', haze))), 90, 60 + next() * 60),
        size,
      ),
    );
  return (
    ridge(LEFT, RIGHT, -40, 110, 260, 60, tint('#6fa9a0'), 8, true) +
    row(-8, 0.55, 0.45) +
    [-560, -180, 240, 590].map(x => put(x, 30, palm(tint('#2f7d55'), tint('#7a5230')), 1.1)).join('') +
    row(44, 0.82, 0.1) +
    rect(LEFT, 42, W, 18, 0, `fill="${tint('#8f8778')}"`)
  );
};

// Strings of flags; after sunset, with lamps between them.
const bunting = isLit =>
  times(
    4,
    span =>
      times(9, i => {
        const part = (i + 0.5) / 9,
          x = LEFT + (span + part) * 330,
          y = -392 + 200 * part * (1 - part);
        if (isLit && i % 2) return glow(x, y + 12, 34, '#ffd36b', 0.7) + circle(x, y + 11, 8, 'fill="#fff0b8"');
        const color = [RED, GOLD, BLUE, WHITE, GREEN][(span * 9 + i) % 5];
        return at(x, y, path('M-14 0 H14 L0 34Z', `fill="${color}"`), 1, 30 - 60 * part);
      }) + path(`M${LEFT + span * 330} -392 q165 100 330 0`, 'fill="none" stroke="#39302a" stroke-width="3"'),
  );

export const quay = name => {
  const hour = HOURS[name],
    tint = color => mix(color, hour.veil, hour.share),
    isLit = name !== 'morning';
  const lamp = x =>
    rect(x - 4, 40, 8, 150, 3, `fill="${tint('#39302a')}"`) +
    put(x, 36, lantern(), 1.5) +
    (isLit ? glow(x, 20, 110, '#ffd36b', 0.45) : '');
  const cargo = (x, i) => put(x, 226 + (i % 3) * 9, i % 2 ? barrel(tint('#a8703c')) : crate(tint('#b9814a')), 1.4);
  return layered(`fair_${name}`, [
    ...sky(hour, 50),
    layer('town', -220, 280, town(tint), {scale: 1}),
    layer(
      'water',
      58,
      130,
      area(LEFT, 58, W, 130, [tint('#4fbccb'), tint('#1d6f9f')]) +
        glints(LEFT + 10, RIGHT - 80, 68, 170, 40, isLit ? '#ffe0a0' : '#d9f6fb', 5),
      {scale: 0.7, drift: [6, 0]},
    ),
    layer(
      'quay',
      -90,
      730,
      planks(LEFT, RIGHT, 180, 640, 8, tint('#b9804a'), 4, 1.12) +
        rect(LEFT, 168, W, 18, 0, `fill="${tint('#6b4326')}"`) +
        [LEFT, 0, RIGHT].map(lamp).join('') +
        [-560, -490, 480, 555].map(cargo).join(''),
      {scale: 0.8, fill: 'down'},
    ),
    layer('bunting', -400, 120, bunting(isLit), {scale: 1, sway: [0, 3, 3.4], hangs: 792}),
  ]);
};

// Outside of the harbour, where the ships fight and the lighthouse stands.
export const roads = () =>
  layered('fair_roads', [
    ...sky(HOURS.morning, -90),
    layer(
      'land',
      -220,
      140,
      ridge(LEFT, RIGHT, -92, 60, 280, -80, '#7fb3b0', 5, true) +
        put(430, -90, ship({hull: '#6f8f9a', sail: '#e6f2f2', mark: '#9fb8c0'}), 0.24),
      {scale: 0.8},
    ),
    layer('sea', -92, 732, area(LEFT, -92, W, 732, ['#6fd0dc', ['#2f93b5', 0.2], ['#217aa0', 0.5], '#12466f']), {
      scale: 0.25,
      fill: 'down',
    }),
    layer('glints', -84, 300, glints(LEFT + 10, RIGHT - 90, -78, 200, 44, '#d9f6fb', 3), {
      scale: 0.8,
      drift: [7, 0],
      sway: [0, 3, 5],
    }),
    layer(
      'swell',
      200,
      440,
      times(4, i => band(LEFT, RIGHT, 230 + i * 90, 14, i % 2 ? 220 : 165, 640, '#12466f', 0.2)),
      {scale: 0.5, drift: [-14, 0], sway: [0, 5, 4], fill: 'down'},
    ),
    layer('gulls', -260, 110, put(-180, -190, gull()) + put(-120, -222, gull(), 0.7) + put(360, -180, gull(), 0.8), {
      scale: 0.8,
      drift: [16, 0],
      sway: [0, 8, 7],
    }),
  ]);

// The stall, in three layers: its back, then the keeper, then counter and awning.
const back = () => {
  const [def, fill] = gradient(['#2a1a14', '#6b4326']);
  return (
    def +
    rect(20, 0, 360, 300, 0, `fill="${fill}"`) +
    path(
      times(7, i => `M${65 + i * 45} 0 V300 `),
      'stroke="#1b1210" stroke-width="3" opacity=".4"',
    ) +
    glow(200, 150, 170, '#ffd98a', 0.4) +
    put(322, 130, lantern(), 1.5) +
    path('M322 0 V80', line(3, '#2a2320')) +
    at(0, 0, [3, 247].map(x => solid(box(x, -4, 16, 210), WOOD)).join(''), 1.5)
  );
};
const counter = () =>
  `<ellipse cx="215" cy="126" rx="212" ry="13" fill="#000" opacity=".28"/>` +
  at(
    0,
    0,
    solid(
      box(12, 10, 263, 74),
      LEATHER,
      seam(
        times(8, i => `M${41 + i * 29} 10 V84 `),
        dark(LEATHER, 0.4),
      ),
    ) +
      solid(box(2, 2, 283, 15, 4), WOOD) +
      rod('M20 22 Q66 56 112 24 M175 24 Q221 56 267 22', STRAW, 3),
    1.5,
  );
// The odd stripes are a sprite of their own, which each booth tints.
const awning = parity => {
  const top = i => 50 + i * 40,
    low = i => 5 + i * 50,
    [def, fill] = gradient(['#c4c4c4', ['#ffffff', 0.6], '#e4e4e4']);
  const stripe = i =>
    `M${top(i)} 6 L${low(i)} 76 Q${low(i)} 112 ${low(i + 0.5)} 112 ` +
    `Q${low(i + 1)} 112 ${low(i + 1)} 76 L${top(i + 1)} 6Z`;
  return (
    def +
    times(9, i =>
      i % 2 === parity
        ? path(stripe(i), `fill="${fill}" ${line()}`) +
          path(`M${low(i)} 76 h50`, 'stroke="#000" stroke-width="2" opacity=".18"')
        : '',
    )
  );
};

const scroll = () => solid(box(-20, -7, 40, 14, 6), PAPER, seam('M0 -8 V8', RED, 5), 2);
const BOOTHS = {
  rollcall: {emblem: EMBLEMS.calendar(), wares: [GOODS.book(BLUE, 1), at(0, 14, scroll())]},
  levels: {emblem: EMBLEMS.ascent()},
  ships: {emblem: EMBLEMS.galleon()},
  feast: {emblem: EMBLEMS.tankard(), wares: [jar(TEAL), jar(RED)]},
  chests: {emblem: GOODS.key(GOLD, RED), wares: [GOODS.key(SILVER, BLUE), GOODS.key(COPPER, GREEN)]},
  market: {emblem: balance(), wares: [riceSack(), at(-28, -30, pile('silver', [3, 4]))]},
  tavern: {emblem: GOODS.lobster(), wares: [GOODS.coconut(), GOODS.riceBasket(RED)]},
  dice: {emblem: die(5, 15), wares: [at(-28, -30, pile('gold', [4, 2])), at(0, 6, die(3, 11))]},
};

export const stalls = () =>
  themeAtlas('fair', [
    sprite('stall_back', 400, 300, back()),
    sprite('stall_counter', 430, 140, counter()),
    sprite('stall_stripes', 460, 116, awning(0)),
    sprite('stall_awning', 460, 116, awning(1)),
    ...Object.entries(BOOTHS).flatMap(([name, {emblem, wares}]) => [
      sprite(`booth_${name}`, 84, 84, at(42, 42, emblem, 1.5)),
      ...(wares
        ? [sprite(`wares_${name}`, 150, 88, wares.map((one, i) => at(43 + i * 64, 45, one, 1.5)).join(''))]
        : []),
    ]),
  ]);
