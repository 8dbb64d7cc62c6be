// Recruiting: the moonlit sea, the bottles that come out of it, the cards of the three kinds. Atlases theme/recruit and
// theme/entrance.
import {W, layer, layered} from './backgrounds.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {at, circle, clip, dark, gradient, icon, light, line, path, rect, starPath} from './lib/svg.mjs';
import {area, band, clouds, glints, glow, palm, put, ridge, ship, stars} from './scenery.mjs';

const GOLD = '#ffbd50',
  HORIZON = -110;

export const moonlit = () =>
  layered('moonlit', [
    layer(
      'sky',
      -760,
      760 + HORIZON + 8,
      area(-W / 2, -760, W, 768 + HORIZON, ['#080d26', ['#18215a', 0.55], '#4b4a9c']) +
        stars(-W / 2, W / 2, -750, HORIZON - 40, 220, 7) +
        glow(170, -300, 260, '#cfdcff', 0.55) +
        circle(170, -300, 58, 'fill="#f4f1dc"') +
        [
          [152, -318, 12],
          [190, -286, 16],
          [156, -276, 7],
        ]
          .map(([x, y, r]) => circle(x, y, r, 'fill="#d9d6c4"'))
          .join(''),
      {scale: 1, fill: 'up'},
    ),
    layer(
      'clouds',
      -400,
      260,
      clouds(
        [
          [-500, -220, 1.1],
          [-190, -310, 0.7],
          [150, -235, 0.8],
          [480, -290, 0.9],
        ],
        '#5d66b0',
        '#3d448a',
        0.6,
      ),
      {scale: 0.8, drift: [-6, 0]},
    ),
    layer(
      'sea',
      HORIZON - 90,
      850 - HORIZON,
      ridge(-W / 2, W / 2, HORIZON, 54, 260, HORIZON + 8, '#232a66', 4, true) +
        put(-500, HORIZON - 14, palm('#171d4d', '#171d4d'), 0.5) +
        put(520, HORIZON - 10, palm('#171d4d', '#171d4d'), 0.4, 'flip') +
        area(-W / 2, HORIZON, W, 760 - HORIZON, ['#4a63b0', ['#23408a', 0.14], ['#132659', 0.5], '#080f2b']) +
        put(
          -390,
          HORIZON + 14,
          ship({hull: '#1b2150', trim: '#ffe27a', sail: '#7f8ac9', mark: '#4b4a9c', flag: '#4b4a9c'}),
          0.4,
        ) +
        glints(90, 230, HORIZON + 8, 120, 34, '#f4f1dc', 3, 1.1, 0.6),
      {scale: 1, fill: 'down'},
    ),
    ...[
      [0, 7, 132],
      [130, 11, 165],
      [280, 15, 220],
      [430, 19, 330],
    ].map(([y, height, period], i) =>
      layer(
        `waves-${i}`,
        y - 30,
        120,
        `<mask id="m">${area(-W / 2, y - 30, W, 120, [
          ['#ffffff', 0.3, 1],
          ['#ffffff', 1, 0],
        ])}</mask><g mask="url(#m)">` +
          band(-W / 2, W / 2, y, height, period, y + 90, '#3f62b5', 0.45 - i * 0.06) +
          '</g>' +
          glints(-W / 2 + 30, W / 2 - 120, y + 20, y + 70, 10, '#9fe8ff', 11 + i, 1 + i * 0.25, 0.4),
        {scale: 1, drift: [(i % 2 ? -1 : 1) * (7 + 5 * i), 0], sway: [0, 3 + i, 4.5 + i * 0.4]},
      ),
    ),
  ]);

// A bottle is drawn around the middle of its belly; its mouth is 170 above.
const GLASS =
  'M-26 -160 V-104 Q-26 -84 -52 -70 Q-104 -42 -104 22 Q-104 118 0 118 Q104 118 104 22 Q104 -42 52 -70 ' +
  'Q26 -84 26 -104 V-160Z';
const cork = pen =>
  path('M-25 -204 Q0 -210 25 -204 L20 -160 H-20Z', `fill="#c8965a" ${line(pen)}`) +
  [
    [-10, -192],
    [9, -184],
    [-3, -176],
  ]
    .map(([x, y]) => circle(x, y, 2.6, 'fill="#8a5a33"'))
    .join('');
const letter = pen =>
  at(
    0,
    24,
    rect(-22, -68, 44, 136, 9, `fill="#fff6df" ${line(pen)}`) +
      path('M10 -60 V60', line(7, '#e3c997')) +
      rect(-25, -9, 50, 18, 4, `fill="#c8402f" ${line(pen)}`) +
      circle(0, 0, 17, `fill="${GOLD}" ${line(pen)}`) +
      icon('anchor', 0, 0, 22, '#8a5a33'),
    1,
    24,
  );
const bottle = (color, pen, opacity = 1) => {
  const [def, fill] = gradient(
    [
      [light(color, 0.7), 0, opacity * 0.6],
      [color, 0.75, opacity],
      [dark(color, 0.3), 1, Math.sqrt(opacity)],
    ],
    'radial',
  );
  return (
    def +
    path(GLASS, `fill="${fill}"`) +
    letter(pen * 0.8) +
    path(GLASS, `fill="none" ${line(pen)}`) +
    path('M-80 10 Q-78 -32 -44 -50 M-81 32 v6', `fill="none" ${line(11, '#ffffff')} opacity=".7"`) +
    path('M78 48 Q68 88 32 98', `fill="none" ${line(6, '#ffffff')} opacity=".35"`) +
    rect(-36, -170, 72, 22, 10, `fill="${GOLD}" ${line(pen)}`) +
    [-122, -110].map(y => rect(-33, y, 66, 12, 6, `fill="#d9b27a" ${line(pen * 0.7)}`)).join('') +
    path('M30 -110 Q56 -100 58 -76', `fill="none" ${line(pen)}`) +
    path(starPath(60, -62, 22), `fill="${GOLD}" ${line(pen * 0.8)}`)
  );
};
const corked = (x, y, color, k, angle) => at(x, y, cork(3 / k) + bottle(color, 3 / k), k, angle);

const foam = () =>
  path(
    'M6 40 Q20 14 46 28 Q60 2 92 20 Q116 2 140 18 Q170 -2 196 18 Q224 2 246 22 Q278 4 292 30 ' +
      'Q320 16 334 40 Q170 84 6 40Z',
    'fill="#dff6ff"',
  ) +
  path(
    'M30 44 Q60 30 84 42 Q112 28 140 42 Q170 28 200 42 Q230 28 256 42 Q284 32 310 44 Q170 78 30 44Z',
    'fill="#7fc4f0"',
  );

const card = (a, b) => {
  const [def, fill] = gradient([light(a, 0.1), [b, 0.5], dark(b, 0.5)]);
  return (
    def +
    rect(3, 8, 198, 430, 20, 'fill="#000" opacity=".35"') +
    rect(2, 2, 200, 430, 20, `fill="${GOLD}" ${line()}`) +
    rect(8, 8, 188, 418, 14.5, `fill="${fill}" stroke="${dark(b, 0.5)}" stroke-width="2"`) +
    clip(
      rect(9, 9, 186, 416, 14, ''),
      Array.from({length: 12}, (_, i) =>
        path('M102 122 L86 -30 H118Z', `fill="#fff" opacity=".08" transform="rotate(${i * 30} 102 122)"`),
      ).join('') +
        glow(102, 122, 90, '#ffffff', 0.4) +
        rect(0, 0, 204, 48, 0, 'fill="#0b1020" opacity=".35"') +
        band(0, 204, 196, 6, 51, 440, dark(b, 0.35), 0.9) +
        band(0, 204, 210, 6, 68, 440, dark(b, 0.55), 0.9),
    )
  );
};

// What a hero's name stands on, by quality.
const plate = color => {
  const [def, fill] = gradient([light(color, 0.15), dark(color, 0.35)]);
  return (
    def +
    [
      [1, 0],
      [-1, 480],
    ]
      .map(
        ([side, x]) =>
          `<g transform="translate(${x} 0) scale(${side} 1)">` +
          path('M4 24 H70 V82 H4 L26 53Z', `fill="${dark(color, 0.45)}" ${line()}`) +
          '</g>',
      )
      .join('') +
    rect(44, 4, 392, 68, 14, `fill="${GOLD}" ${line()}`) +
    rect(51, 11, 378, 54, 9, `fill="${fill}" ${line(2)}`) +
    [72, 408].map(x => path(starPath(x, 38, 13, 0.4, 4), 'fill="#fff6df"')).join('')
  );
};

// White, to be tinted in the colour of who comes.
const rays = () => {
  const [def, fill] = gradient([
    ['#ffffff', 0, 0],
    ['#ffffff', 1, 0.8],
  ]);
  return (
    def +
    Array.from({length: 14}, (_, i) =>
      at(210, 210, path(`M0 0 L-${i % 2 ? 12 : 24} -208 H${i % 2 ? 12 : 24}Z`, `fill="${fill}"`), 1, (i * 360) / 14),
    ).join('')
  );
};

export const recruit = () => {
  const draw = themeAtlas('recruit', [
    sprite('chieumo-lam', 204, 440, card('#4a9be0', '#1f4f8f')),
    sprite('chieumo-tim', 204, 440, card('#a06ae0', '#4f2a8f')),
    sprite('chieumo-tims', 204, 440, card('#f0904a', '#8a2450')),
    sprite('lure_1', 180, 150, corked(84, 94, '#5fd0e8', 0.42, 14)),
    sprite('lure_2', 180, 150, corked(84, 94, '#cf66ff', 0.42, 14)),
    sprite(
      'lure_3',
      180,
      150,
      corked(50, 100, '#5fd0e8', 0.32, -22) +
        corked(130, 100, '#cf66ff', 0.32, 22) +
        corked(90, 96, '#ffcf4a', 0.42, 0),
    ),
    sprite('bottle', 290, 460, at(145, 230, bottle('#bfeaff', 3.4, 0.35), 1.3)),
    sprite('bottle_light', 290, 460, at(145, 230, path(GLASS, 'fill="#ffffff"'), 1.3)),
    sprite('bottle_cork', 76, 76, at(38, 276, cork(3.4), 1.3)),
    sprite('foam', 340, 70, foam()),
  ]);
  const entrance = themeAtlas('entrance', [
    sprite('tuongLam', 480, 86, plate('#329bff')),
    sprite('tuongTim', 480, 86, plate('#b052f0')),
    sprite('tuongCam', 480, 86, plate('#ff8a1e')),
    sprite('rays_white', 420, 420, rays()),
  ]);
  return {...draw, ...entrance};
};
