// The charts of the voyage: six islands in a sea that is washed onto parchment. A chart is a puppet; each of its
// animations lays it out for one shape of window. Course, ship and clouds follow the player, so the game adds them.
import {
  boat,
  cave,
  clockTower,
  jetty,
  keep,
  lighthouse,
  mill,
  palace,
  peak,
  pool,
  rainbow,
  ring,
  serpent,
  tent,
  tower,
  twister,
  volcano,
  well,
  whale,
  wreck,
} from './landmarks.mjs';
import {pack, sprite, themeAtlas} from './lib/atlas.mjs';
import {draw} from './lib/image.mjs';
import {at, circle, dark, gradient, light, line, mix, path, rect, starPath} from './lib/svg.mjs';
import {zip} from './lib/zip.mjs';
import {
  area,
  barrel,
  bones,
  bush,
  clouds,
  coral,
  crate,
  crystal,
  flag,
  glow,
  house,
  lantern,
  palm,
  put,
  random,
  rock,
  ship,
  torch,
  tree,
} from './scenery.mjs';

const PAPER = '#f3e0b5',
  SEPIA = '#6b4423';
const hut = (wall, roof) => put(0, 0, house(wall, roof, 76, 48), 0.78),
  small = (thing, k = 0.6) => put(0, 0, thing, k);
const STONE = '#c2b8a4',
  SALT = '#f2e8d2',
  BLACK = '#4a4068',
  NIGHT = '#8f8ad0';

// Water from top to bottom, shore, land, what grows everywhere, what swims there, and for each island its landmark and
// what stands beside it.
const MAPS = [
  {
    sea: ['#7fd3dc', '#3fa0c0'],
    sand: '#fbe3a8',
    land: '#8fce6a',
    plant: small(palm()),
    swims: whale('#5a86b8'),
    islands: [
      [hut('#f0dcb8', '#d9583f'), jetty()],
      [tent('#2f7fbf'), boat()],
      [peak('#b8a890'), small(torch())],
      [cave('#a89c8a'), small(barrel())],
      [lighthouse(), small(hut('#f0dcb8', '#2f7fbf'), 0.7)],
      [keep(STONE), small(flag('#d94b3d'))],
    ],
  },
  {
    sea: ['#8fe0d0', '#3fa8b0'],
    sand: '#ffe9c9',
    land: '#b8dc7a',
    plant: small(tree('#f09ad0'), 0.42),
    swims: serpent('#e07ab0'),
    islands: [
      [small(coral('#ff8fb0'), 1.2), small(coral('#ffb04a'), 0.7)],
      [mill(), small(bush('#5fb86c'))],
      [tent('#e0602f'), boat('#ffd36b')],
      [small(tree('#e58fd0'), 0.62), small(bush('#c98bff'))],
      [tower('#8f8ad0', '#3a3058'), lantern()],
      [palace('#f6e0f6', '#b0459e'), small(flag('#b0459e'))],
    ],
  },
  {
    sea: ['#e8a878', '#a85a5a'],
    sand: '#b08a78',
    land: '#7a5a58',
    plant: rock('#5a3a40', 44, 40),
    swims: serpent('#c8402f'),
    islands: [
      [hut('#c9a088', '#7a2f2a'), jetty()],
      [tower('#8a7a78', '#ff8a3a'), small(hut('#a88878', '#4a2f38'), 0.8)],
      [twister('#a89aa0'), small(barrel())],
      [ring('#c8402f'), small(torch())],
      [peak('#6b4444', '#ff8a3a'), small(pool('#ff7a2e'), 0.7)],
      [volcano(), small(torch())],
    ],
  },
  {
    sea: ['#a8c8d8', '#5f8aa8'],
    sand: '#d9cdb8',
    land: '#a8b088',
    plant: small(tower(STONE, '#5a6a8a')),
    swims: boat('#dfe6ee'),
    islands: [
      [keep(STONE, 72, 28), small(pool('#5fb0d3'), 0.7)],
      [keep(STONE, 72, 62), small(flag('#c8a03a'))],
      [clockTower(STONE, '#c8a03a'), small(bush('#6f9a58'))],
      [hut('#b5aa98', '#5a6a8a'), small(crate())],
      [tent('#5a6a8a'), small(flag('#c8a03a'))],
      [palace(STONE, '#c8a03a'), small(flag('#5a6a8a'))],
    ],
  },
  {
    sea: ['#a0cc98', '#4f9078'],
    sand: '#c5b888',
    land: '#5f9a58',
    plant: small(tree('#2f7a4c'), 0.46),
    swims: serpent('#4a8a4c'),
    islands: [
      [small(serpent('#6fae4a'), 0.8), small(bush('#3f8a58'))],
      [hut('#b58a5a', '#5d7a3a'), jetty()],
      [small(tree('#4a9a5c'), 0.72), small(bush('#6fae5a'))],
      [pool('#4fb0a0'), lantern('#c8f08a')],
      [cave('#7a6a48'), small(crystal('#8fe0b0'))],
      [palace('#8aa078', '#27693d'), small(tree('#27693d'), 0.36)],
    ],
  },
  {
    sea: ['#6a78c8', '#343c8a'],
    sand: '#c5c0ea',
    land: '#8a88d0',
    plant: small(crystal('#9fdcff'), 0.8),
    swims: whale('#9fb0f0'),
    islands: [
      [peak(NIGHT, '#ffffff'), boat('#9fdcff')],
      [small(crystal('#d9f0ff'), 1.5), small(pool('#c8e8ff'), 0.7)],
      [twister('#8fd0f0'), rock(NIGHT, 40, 28)],
      [rainbow(), lantern()],
      [whale('#5f8fe0'), small(crystal('#c98bff'))],
      [palace('#d0ccff', '#5f8fe0'), lantern('#9fdcff')],
    ],
  },
  {
    sea: ['#ecdcb8', '#c8ac84'],
    sand: '#fff8ea',
    land: '#e8d0a0',
    plant: small(palm('#8aa05a'), 0.5),
    swims: serpent('#f6f0e0'),
    islands: [
      [rock(SALT, 90, 60), bones()],
      [well('#d9c9a8'), bones()],
      [wreck('#a8835a', SALT), small(barrel())],
      [keep('#e8c888'), small(tower('#e8c888', '#c9955a'))],
      [twister(SALT), rock('#d9c9a8', 40, 28)],
      [small(tower('#ffffff', '#8fc6dd'), 1.05), small(crystal('#d9f0ff'), 0.8)],
    ],
  },
  {
    sea: ['#5f5080', '#2a2244'],
    sand: '#756a98',
    land: BLACK,
    plant: small(coral('#9a4fc0'), 0.8),
    swims: serpent('#8a3fb0'),
    islands: [
      [peak('#5a4f80', '#c75fff'), bones()],
      [wreck('#5a4a68', '#9fe0d0'), lantern('#9fe0d0')],
      [small(coral('#2a2238'), 1.3), small(coral('#c75fff'), 0.7)],
      [cave('#5a4f80'), small(pool('#1a1426'), 0.7)],
      [wreck('#7a4a2a', '#fff6df'), small(flag('#c8402f'))],
      [palace('#5a4f80', '#c75fff'), small(torch())],
    ],
  },
];

// Where the islands lie, y upwards: from the bottom up, or in a wide window from left to right. `side` is -1 or 1 by
// turns.
const SHAPES = {
  Stand: (i, side) => [side * 142, -282 + i * 108],
  Tall: (i, side) => [side * 138, -400 + i * 154],
  Wide: (i, side) => [-400 + i * 160, -18 + side * 128],
};
const ISLAND = {w: 270, h: 200, origin: [-135, -125]};

const coast = (next, rx, ry) => {
  const points = Array.from({length: 14}, (_, i) => {
    const a = (i / 14) * 2 * Math.PI,
      k = 0.84 + next() * 0.3;
    return [Math.cos(a) * rx * k, Math.sin(a) * ry * k];
  });
  const middle = (p, q) => [(p[0] + q[0]) / 2, (p[1] + q[1]) / 2],
    xy = p => p.map(v => v.toFixed(1)).join(' ');
  return (
    `M${xy(middle(points.at(-1), points[0]))}` +
    points.map((p, i) => ` Q${xy(p)} ${xy(middle(p, points[(i + 1) % 14]))}`).join('') +
    'Z'
  );
};
// With an ink line around all of it but its light.
const inked = thing => `<g ${line(5)}>${thing.replace(/<defs>.*?<\/defs><circle[^>]*>/g, '')}</g>${thing}`;
const land = ({sand, land: green}, shore) =>
  at(0, 9, path(shore, `fill="${dark(sand, 0.32)}" ${line()}`)) +
  path(shore, `fill="${sand}" ${line()}`) +
  at(0, -3, path(shore, `fill="${dark(green, 0.2)}"`), 0.76) +
  at(0, -7, path(shore, `fill="${green}"`), 0.76);

const compass = () =>
  circle(0, 0, 58, `fill="${PAPER}" fill-opacity=".5" ${line(2, SEPIA)}`) +
  circle(0, 0, 49, `fill="none" stroke="${SEPIA}" stroke-width="5" stroke-dasharray="2 7.6"`) +
  path(starPath(0, 0, 46, 0.3, 4, -45), `fill="#c9955a" ${line(2, SEPIA)}`) +
  path(starPath(0, 0, 76, 0.2, 4), `fill="${PAPER}" ${line(2, SEPIA)}`) +
  [0, 90, 180, 270]
    .map(angle => at(0, 0, path('M0 0 V-76 L10.7 -10.7Z', `fill="${angle ? SEPIA : '#c8402f'}"`), 1, angle))
    .join('');

export const map = number => {
  const look = MAPS[number - 1],
    next = random(number * 97),
    foam = light(look.sea[0], 0.6);
  const sprites = [],
    parts = [],
    animations = {},
    places = {},
    LOOP = 6;
  for (const shape in SHAPES) animations[shape] = {length: LOOP, loop: true, tracks: {}};
  const picture = (name, body, w, h, origin = [-w / 2, -h / 2]) => {
    sprites.push({name, picture: draw(body, w, h, 2, origin)});
    return {sprite: name, pivot: [-origin[0], h + origin[1]]};
  };
  const still = value => [[0, value]],
    swing = (from, to) =>
      next() < 0.5
        ? [
            [0, from],
            [LOOP / 2, to],
            [LOOP, from],
          ]
        : [
            [0, to],
            [LOOP / 2, from],
            [LOOP, to],
          ];
  // `place` gives the part's x and y for a shape of window; `moves` are tracks beside them.
  const add = (drawn, place, moves = {}, more = {}) => {
    const name = `${drawn.sprite}.${parts.length}`;
    parts.push({name, parent: '', x: 0, y: 0, order: parts.length, ...drawn, ...more});
    for (const shape in SHAPES) {
      const [x, y] = place(shape),
        {dx = 0, dy = 0, ...tracks} = moves;
      animations[shape].tracks[name] = {
        x: dx ? swing(x - dx, x + dx) : still(x),
        y: dy ? swing(y - dy, y + dy) : still(y),
        ...tracks,
      };
    }
  };
  const island = (shape, i) => SHAPES[shape](i, (i % 2 ? 1 : -1) * (number % 2 ? 1 : -1));
  for (const shape in SHAPES) places[shape] = look.islands.map((_, i) => island(shape, i));

  // A wash has no sharp edge, so it is drawn small.
  const blots = Array.from({length: 46}, (_, i) =>
    glow(next() * 240 - 120, next() * 180 - 90, 10 + next() * 22, i % 2 ? PAPER : look.sea[1], 0.24),
  );
  add(
    picture(
      'wash',
      area(-120, -90, 240, 180, [
        mix(look.sea[1], PAPER, 0.1),
        mix(look.sea[0], PAPER, 0.12),
        mix(look.sea[1], PAPER, 0.1),
      ]) + blots.join(''),
      240,
      180,
    ),
    () => [0, 0],
    {scaleX: still(10), scaleY: still(9)},
  );
  const rose = shape =>
    ({
      Stand: [-island(shape, 0)[0] * 1.3, -318],
      Tall: [-island(shape, 0)[0] * 1.25, -450],
      Wide: [-440, -island(shape, 0)[1] * 1.2],
    })[shape];
  const rhumb = picture('rhumb', rect(-10, -0.7, 20, 1.4, 0, `fill="${SEPIA}"`), 20, 4);
  for (let angle = 0; angle < 180; angle += 22.5) add(rhumb, rose, {scaleX: still(200)}, {angle, alpha: 0.16});
  add(picture('compass', compass(), 160, 160), rose, {scaleX: still(0.8), scaleY: still(0.8)}, {alpha: 0.85});

  const wave = picture(
    'wave',
    path('M-22 2 q6 0 11 -7 q5 7 11 7 q6 0 11 -7 q5 7 11 7', `fill="none" ${line(2.6, foam)}`),
    52,
    20,
  );
  for (let i = 0; i < 130; i++) {
    const spot = [((i % 13) - 6.5 + next()) * 135, (Math.floor(i / 13) - 5 + next()) * 145];
    add(wave, () => spot, {dx: 7, alpha: swing(0.2, 0.75)});
  }
  const beast = picture(
    'beast',
    inked(look.swims) + path('M-66 2 q11 -8 22 0 t22 0 t22 0 t22 0 t22 0 t22 0', `fill="none" ${line(6, foam)}`),
    170,
    90,
    [-80, -78],
  );
  add(
    beast,
    shape =>
      ({
        Stand: [-island(shape, 5)[0] * 1.25, 318],
        Tall: [-island(shape, 5)[0] * 1.2, 440],
        Wide: [440, -island(shape, 5)[1] * 1.4 - 40],
      })[shape],
    {dy: 3, angle: swing(-3, 3), scaleX: still(0.7), scaleY: still(0.7)},
  );
  const islet = picture(
    'islet',
    land(look, coast(next, 44, 19)) + put(0, 0, inked(look.plant), 0.8),
    130,
    124,
    [-65, -89],
  );
  for (const [x, y] of [
    [-1, 1],
    [1, 1],
    [-1, -1],
    [1, -1],
  ]) {
    const [dx, dy] = [next() * 60, next() * 30];
    add(
      islet,
      shape =>
        ({
          Stand: [x * (380 + dx), y * (120 + 4 * dy)],
          Tall: [x * (200 + dx), y * (560 + dy) - 30],
          Wide: [x * (520 + dx), y * (250 + dy) - 22],
        })[shape],
    );
  }

  // The farthest first: a near island covers it.
  [...look.islands.entries()].reverse().forEach(([i, [landmark, beside]]) => {
    const shore = coast(next, 100, 44),
      side = next() < 0.5 ? -1 : 1,
      place = shape => island(shape, i);
    const surf =
      at(0, 5, path(shore, `fill="${foam}" opacity=".4"`), 1.2) +
      at(0, 5, path(shore, `fill="none" ${line(2, foam)}`), 1.2);
    add(picture(`surf${i}`, surf, 280, 140), place, {scaleX: swing(0.95, 1.05), scaleY: swing(0.98, 1.08)});
    add(
      picture(
        `island${i}`,
        land(look, shore) +
          put(-side * 56, -6, inked(look.plant), 0.9) +
          put(0, 4, inked(landmark), 0.92) +
          put(side * 58, 16, inked(beside), 0.85),
        ISLAND.w,
        ISLAND.h,
        ISLAND.origin,
      ),
      place,
    );
  });

  const atlas = pack(sprites);
  return {
    [`data/m/map${number}`]: zip({
      'puppet.json': JSON.stringify({parts, animations, config: {places}}),
      'atlas.png': atlas.png,
      'atlas.json': atlas.json,
    }),
  };
};

// What the game lays over a chart. Atlas theme/chart.
export const chartSprites = () => {
  // The paper's margin: the wash thins out towards it.
  const margin =
    Array.from({length: 22}, (_, i) =>
      rect(
        16 + i,
        16 + i,
        128 - 2 * i,
        128 - 2 * i,
        6 + i * 0.6,
        `fill="none" stroke="${PAPER}" stroke-width="${i ? 2 : 3}" opacity="${(0.62 * (1 - i / 22) ** 2).toFixed(3)}"`,
      ),
    ).join('') +
    rect(8, 8, 144, 144, 0, `fill="none" stroke="${PAPER}" stroke-width="17"`) +
    rect(1, 1, 158, 158, 0, 'fill="none" stroke="#c9a066" stroke-width="5"') +
    rect(10, 10, 140, 140, 3, `fill="none" ${line(2.6, SEPIA)}`) +
    rect(15.5, 15.5, 129, 129, 2, `fill="none" ${line(1.2, SEPIA)}`) +
    [
      [15, 15],
      [145, 15],
      [15, 145],
      [145, 145],
    ]
      .map(
        ([x, y]) =>
          circle(x, y, 11, `fill="${PAPER}" ${line(2.2, SEPIA)}`) + path(starPath(x, y, 9, 0.35, 4), 'fill="#c8402f"'),
      )
      .join('');
  const [pinDef, pin] = gradient(['#ffe08a', '#f2a31b']);
  const fog = clouds(
    [
      [-70, 6, 0.95],
      [66, 2, 0.9],
      [-6, -22, 1.15],
      [-40, 40, 0.9],
      [48, 42, 0.85],
    ],
    '#ffffff',
    '#e3ebf2',
    1,
  );
  return themeAtlas('chart', [
    sprite('chart_margin', 160, 160, margin, {border: [56, 56, 56, 56]}),
    sprite('chart_dot', 16, 16, circle(8, 8, 5.6, `fill="#fff6df" ${line(2.4, '#a8321f')}`)),
    sprite(
      'chart_pin',
      76,
      92,
      pinDef +
        path('M38 88 L24 68 A34 34 0 1 1 52 68Z', `fill="${pin}" ${line()}`) +
        circle(38, 37, 28, `fill="#c8402f" ${line(2.4)}`),
    ),
    sprite('chart_ship', 166, 132, at(72, 124, inked(ship()), 0.5)),
    sprite('chart_cloud', 480, 255, at(240, 150, at(0, 6, fog.replace(/#ffffff|#e3ebf2/g, '#9fb2c8')) + fog, 1.5)),
    sprite(
      'chart_wake',
      190,
      30,
      at(
        95,
        12,
        path('M-84 2 q10 -10 21 0 t21 0 t21 0 t21 0 t21 0 t21 0 t21 0 t21 0', `fill="none" ${line(7, '#e8fbff')}`),
      ),
    ),
    ...[0, 2, 4].map((i, n) =>
      sprite(
        `chart_islet${n}`,
        200,
        150,
        at(
          100,
          102,
          land(MAPS[0], coast(random(i), 88, 36)) +
            put(-30, -2, inked(MAPS[0].plant), 0.9) +
            put(20, 6, inked(MAPS[0].islands[i][0]), 0.7),
        ),
      ),
    ),
    ...Object.entries({
      dhc_ship1: {hull: '#5a7a4a', trim: '#f0dcb8', flag: '#2f9a58', mark: '#2f9a58'},
      dhc_ship2: {hull: '#5a6a8f', trim: '#dfe6ee', flag: '#2f7fbf', mark: '#2f7fbf'},
      dhc_ship3: {hull: '#7a2a2a', trim: '#ffbd50', sail: '#4a4050', flag: '#1f1a28', mark: '#e0402f'},
    }).map(([name, colors]) => sprite(name, 250, 198, at(108, 186, inked(ship(colors)), 0.76))),
  ]);
};
