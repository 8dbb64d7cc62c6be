// Icons of things and features: which picture and colour each has stands in icons.json.
import {readFileSync} from 'node:fs';
import {enlarged, sprite, themeAtlas} from './lib/atlas.mjs';
import {draw, png} from './lib/image.mjs';
import {INK, at, circle, dark, gradient, icon, light, mix, path, rect, starPath, text} from './lib/svg.mjs';
import {CURRENCY, pile} from './money.mjs';
import {ship} from './scenery.mjs';
import {GOLD, ball, deep} from './things/brush.mjs';
import {EMBLEMS} from './things/emblems.mjs';
import {GEAR} from './things/gear.mjs';
import {GOODS} from './things/goods.mjs';
import {TREASURES} from './things/treasures.mjs';

export const table = JSON.parse(readFileSync(new URL('icons.json', import.meta.url)));

// Light along the upper left of a shape, shade along its lower right.
const edge = (way, color, power, result) =>
  `<feOffset in="SourceAlpha" dx="${way * 0.7}" dy="${way}"/><feGaussianBlur stdDeviation=".5" result="moved"/>` +
  `<feFlood flood-color="${color}" flood-opacity="${power}"/><feComposite in2="moved" operator="out"/>` +
  `<feComposite in2="SourceAlpha" operator="in" result="${result}"/>`;
const VOLUME =
  '<filter id="volume" color-interpolation-filters="sRGB">' +
  edge(2.2, '#ffffff', 0.6, 'lit') +
  edge(-3.4, '#2a1440', 0.3, 'shaded') +
  '<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="shaded"/><feMergeNode in="lit"/></feMerge></filter>';

const DRAWN = {...GOODS, ...GEAR, ...TREASURES, ...EMBLEMS};
const isDrawn = name => name.startsWith('drawn:');

// A thing in full colour with an ink outline, in a square of 56 units: "drawn:NAME" of things/ with its arguments, or a
// game-icon and its colour.
export const thing = (name, ...args) =>
  isDrawn(name) ? at(28, 28, DRAWN[name.slice(6)](...args)) : tinted(name, ...args);

const tinted = (name, color) => {
  // Ink only around it: its inner lines are a deeper shade of its own colour.
  const [def, fill] = gradient([light(color, 0.45), color, mix(color, '#b0402f', 0.22)]);
  return (
    def +
    VOLUME +
    icon(name, 28.4, 29.6, 44, 'none', 3.9, 'rgba(0,0,0,.25)') +
    icon(name, 28, 28, 44, INK, 3.7) +
    `<g filter="url(#volume)">${icon(name, 28, 28, 44, fill, 1.6, dark(mix(color, '#8a3a2a', 0.3), 0.3))}</g>`
  );
};

// Gems have a colour and an inner fire for each kind, and a finer cut for each of their six tiers; the upper three are
// held in gold.
const GEMS = [
  ['#f04a5a', '#ffc48a'],
  ['#ff9a3c', '#fff07a'],
  ['#b98a5a', '#ffd98a'],
  ['#5fcf7a', '#eaff8a'],
  ['#ffd94a', '#fffbe0'],
  ['#4fa8ff', '#9ffff0'],
  ['#9fe6f2', '#ffd9f6'],
];
const CUTS = [
  [
    [-10, 12],
    [-14, -2],
    [-4, -13],
    [9, -10],
    [13, 3],
    [5, 13],
  ],
  [
    [-13, 9],
    [-16, -6],
    [0, -16],
    [15, -7],
    [13, 9],
    [0, 15],
  ],
  [
    [-17, 0],
    [-9, -15],
    [9, -15],
    [17, 0],
    [9, 15],
    [-9, 15],
  ],
  [
    [-19, -6],
    [-10, -17],
    [10, -17],
    [19, -6],
    [0, 19],
  ],
  [
    [-13, -19],
    [13, -19],
    [19, -11],
    [19, 11],
    [13, 19],
    [-13, 19],
    [-19, 11],
    [-19, -11],
  ],
  [
    [0, -22],
    [10, -14],
    [20, -8],
    [16, 8],
    [0, 22],
    [-16, 8],
    [-20, -8],
    [-10, -14],
  ],
];
const gem = (kind, tier) => {
  const [color, fire] = GEMS[kind],
    [def, heart] = gradient([light(color, 0.15), fire]),
    points = CUTS[tier],
    inner = points.map(([x, y]) => [x * 0.52, y * 0.52 - 1.5]),
    d = list => `M${list.map(p => p.join(' ')).join(' L')}Z`;
  const facets = points
    .map((p, i) => {
      const next = (i + 1) % points.length,
        side = (p[1] + points[next][1]) / 40 + (p[0] + points[next][0]) / 90;
      return path(
        d([p, points[next], inner[next], inner[i]]),
        `fill="${side < 0 ? light(color, Math.min(0.6, -side * 0.7)) : deep(color, Math.min(0.5, side * 0.7))}"`,
      );
    })
    .join('');
  const claws = tier > 2 ? points.map(([x, y]) => ball(x, y, 2.8, GOLD)).join('') : '';
  const shine = tier > 2 ? path(starPath(13, -15, 6 + tier * 0.8, 0.22, 4), 'fill="#ffffff"') : '';
  return at(
    28,
    29,
    path(d(points), `fill="${color}" stroke="${INK}" stroke-width="5" stroke-linejoin="round"`) +
      facets +
      def +
      path(d(inner), `fill="${heart}"`) +
      claws +
      path(
        `M${inner[0].join(' ')} L${inner[1].join(' ')}`,
        'stroke="#ffffff" stroke-width="2" stroke-linecap="round" opacity=".8"',
      ) +
      shine,
    1.06,
  );
};

const banner = (words, colors, w, h, size) => {
  const [def, fill] = gradient(colors);
  return {w, h, body: def + text(words, w / 2, h - 14, size, {fill, weight: 800, inkWidth: 9})};
};

export const dataIcons = () => {
  const files = {};
  const save = (name, body, w = 56, h = 56) => {
    files[`data/${name}.png`] = png(draw(body, w, h, 2));
  };
  for (const [name, row] of Object.entries(table.data)) {
    // New features and treasures are shown large.
    const zoom = name.startsWith('g/F_') ? 7 : name.startsWith('i/accessories/') ? 3.5 : 2;
    files[`data/${name}.png`] = png(draw(thing(...row), 56, 56, zoom));
  }
  GEMS.forEach((_, kind) => CUTS.forEach((_, tier) => save(`i/gem/${(kind + 1) * 10 + tier + 1}`, gem(kind, tier))));
  for (const [name, words, colors, w, h, size] of [
    ['g/pk_result_win', 'THẮNG', ['#fff3a0', '#ffa92e'], 210, 84, 58],
    ['g/pk_result_lose', 'THUA', ['#e6edf7', '#8296b8'], 160, 84, 58],
  ]) {
    const b = banner(words, colors, w, h, size);
    save(name, b.body, b.w, b.h);
  }
  // Frames around a player's portrait, from plain to splendid, and marks of rank in the arena.
  const frames = [
    ['#c9a06a', '#8a5a33'],
    ['#dfe6ee', '#8fa0b8'],
    ['#ffd36b', '#d98a1d'],
    ['#7adf65', '#2f9a58'],
    ['#62b4ff', '#2f6fc0'],
    ['#cf8bff', '#7a4bc0'],
    ['#ff8d6b', '#c8402f'],
    ['#7fe6e0', '#1f8a8a'],
  ];
  frames.forEach(([a, b], i) => {
    const [def, fill] = gradient([light(a, 0.4), a, b]);
    const stones =
      i < 2
        ? ''
        : [
            [48, 5],
            [5, 48],
            [91, 48],
            [48, 91],
          ]
            .slice(0, i > 4 ? 4 : 1)
            .map(([x, y]) =>
              path(
                starPath(x, y, i > 3 ? 7.4 : 6, 0.6, 4),
                `fill="${i % 2 ? '#ffffff' : '#ff5a4a'}" stroke="${INK}" stroke-width="2.2" stroke-linejoin="round"`,
              ),
            )
            .join('');
    save(
      `i/avatar/${i + 1}`,
      def +
        rect(6, 6, 84, 84, 17, `fill="none" stroke="${INK}" stroke-width="11"`) +
        rect(6, 6, 84, 84, 17, `fill="none" stroke="${fill}" stroke-width="6.4"`) +
        rect(9.6, 9.6, 76.8, 76.8, 13.6, `fill="none" stroke="${dark(b, 0.3)}" stroke-width="1.4"`) +
        stones,
      96,
      96,
    );
    const [medalDef, medal] = gradient([light(a, 0.35), b]);
    save(
      `i/pkrank/${i + 1}`,
      medalDef +
        path(
          'M14 6 H42 V34 Q42 46 28 52 Q14 46 14 34Z',
          `fill="${medal}" stroke="${INK}" stroke-width="3" stroke-linejoin="round"`,
        ) +
        path(
          'M18 10 H38 V33 Q38 43 28 47.6 Q18 43 18 33Z',
          'fill="none" stroke="#fff" stroke-width="1.8" opacity=".6"',
        ) +
        Array.from(
          {length: (i % 4) + 1},
          (_, k) =>
            path(
              `M20 ${20 + k * 6} L28 ${25 + k * 6} L36 ${20 + k * 6}`,
              `fill="none" stroke="${INK}" stroke-width="5.6" stroke-linejoin="round"`,
            ) +
            path(
              `M20 ${20 + k * 6} L28 ${25 + k * 6} L36 ${20 + k * 6}`,
              'fill="none" stroke="#fff8e6" stroke-width="2.8" stroke-linejoin="round"',
            ),
        ).join('') +
        (i > 3 ? path(starPath(28, 6, 7), `fill="#ffd36b" stroke="${INK}" stroke-width="2.2"`) : ''),
    );
  });
  return files;
};

// What lies on medallions and buttons, atlas theme/icons: features in colour; stats and tools as light marks, which a
// layout may tint.
export const featureIcons = () => {
  const marks = Object.entries(table.atlas).map(([name, [picture, ...args]]) =>
    sprite(
      name,
      48,
      48,
      isDrawn(picture) ? at(-1.2, -1.2, thing(picture, ...args), 0.9) : icon(picture, 24, 24, 42, args[0], 1.8),
    ),
  );
  return themeAtlas('icons', [
    ...marks,
    ...enlarged(marks, {icon_crown: 2, icon_hand: 1.25, icon_sword: 3, icon_skull: 2.5}),
  ]);
};

// Pictures that are built into the game under these names.
export const builtIn = () => {
  const files = {};
  const save = (name, body, w = 56, h = 56) => {
    files[`resources/${name}.png`] = png(draw(body, w, h, 2));
  };
  const question =
    circle(28, 29, 22, 'fill="#3a4766"') +
    circle(28, 28, 21, `fill="#5a6a8f" stroke="${INK}" stroke-width="3"`) +
    text('?', 28, 40, 34, {weight: 800, inkWidth: 5});
  save('undefine-item', question);
  save('sukiendefault', thing('drawn:popper'));
  save('coin-item', pile('gold', [5, 3]));
  save('silver-item', pile('silver', [5, 3]));
  for (const [name, kind] of Object.entries({food: 'rice', hon: 'martial', tinhhoa: 'elite', theluc: 'heart'})) {
    save(`${name}-item`, at(2, 2, CURRENCY[kind], 52 / 44));
  }
  // The app's own mark: the ship before the sun.
  const sky = gradient(['#1b4f8a', '#7fd0ea', '#ffe9b8']),
    sea = gradient(['#2f93b5', '#12466f']);
  save(
    'app_icon_default',
    sky[0] +
      sea[0] +
      rect(3, 3, 122, 122, 28, `fill="${sky[1]}" stroke="${INK}" stroke-width="5"`) +
      circle(74, 56, 26, 'fill="#fff6d0"') +
      at(56, 92, ship(), 0.36) +
      path('M5.4 88 q15 -8 29 0 t29 0 t29 0 t30 0 V97 Q122 122.4 97 122.4 H31 Q5.4 122.4 5.4 97Z', `fill="${sea[1]}"`) +
      path(
        'M20 104 q8 -5 16 0 t16 0 M72 110 q8 -5 16 0 t16 0',
        'stroke="#d9f6fb" stroke-width="3" fill="none" stroke-linecap="round"',
      ),
    128,
    128,
  );
  return files;
};
