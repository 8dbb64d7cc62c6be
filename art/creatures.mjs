// Bosses: larger puppets on the skeleton of the heroes, and what they share with the beasts. Who they are stands in
// content/creatures.json.
import {bounds, halved, png} from './lib/image.mjs';
import {INK, at, circle, clip, dark, gradient, path} from './lib/svg.mjs';
import {motions} from './motions.mjs';
import {backdrop, bundle, rounded, shadowAndLight, still} from './puppets.mjs';
import {
  COPPER,
  GOLD,
  IRON,
  LEATHER,
  PAPER,
  RED,
  ball,
  bit,
  box,
  flat,
  gleam,
  oval,
  rod,
  scales,
  seam,
  skull,
  solid,
  star,
} from './things/brush.mjs';
import {WEAPONS, mark, shape, stroke} from './weapons.mjs';

export const shade = (d, colors, more = '') => {
  const [def, fill] = gradient(colors);
  return def + shape(d, fill, more);
};
// Eyes in four moods: [x, y, radius] each, looking to the right. `scowls`: in every mood.
export const eyes =
  (list, {iris = INK, white = '#ffffff', lid = '#3a4766', scowls = false} = {}) =>
  mood =>
    list
      .map(([x, y, r]) => {
        if (mood === 'faceBlink') return mark(`M${x - r} ${y} Q${x} ${y + r * 0.7} ${x + r} ${y}`, INK, 3);
        if (mood === 'faceHurt')
          return mark(`M${x - r * 0.7} ${y - r * 0.7} L${x + r * 0.6} ${y} L${x - r * 0.7} ${y + r * 0.7}`, INK, 3.2);
        const eye =
          circle(x, y, r, `fill="${white}" stroke="${INK}" stroke-width="2.2"`) +
          circle(x + r * 0.28, y + r * 0.06, r * 0.5, `fill="${iris}"`) +
          circle(x + r * 0.46, y - r * 0.18, r * 0.18, 'fill="#fff"');
        return (
          eye +
          (mood === 'faceShout' || scowls
            ? path(
                `M${x - r * 1.3} ${y - r * 1.35} L${x + r * 1.3} ${y - r * 0.5} ` +
                  `L${x + r * 1.1} ${y - r * 1.2} L${x - r * 1.2} ${y - r * 1.9}Z`,
                `fill="${lid}" stroke="${INK}" stroke-width="2" stroke-linejoin="round"`,
              )
            : '')
        );
      })
      .join('');
export const spots = (list, color) => list.map(([x, y, r]) => circle(x, y, r, `fill="${color}"`)).join('');
export const teeth = (x, y, count, w, h, way = 1) =>
  path(
    Array.from({length: count}, (_, i) => `M${x + i * w} ${y} l${w / 2} ${h * way} l${w / 2} ${-h * way}Z`).join(' '),
    `fill="#fffaf0" stroke="${INK}" stroke-width="1.6" stroke-linejoin="round"`,
  );

const bulk = (d, color, pattern = '') => solid(d, color, pattern, 6);
// Only on a body: around one, the puppet's outline would darken it.
const glow = (x, y, r, color) => {
  const [def, fill] = gradient(
    [
      [color, 0, 0.85],
      [color, 1, 0],
    ],
    'radial',
  );
  return def + circle(x, y, r, `fill="${fill}"`);
};
// Bends to the right, or with a negative `bend` to the left.
const tentacle = (color, bend, length) =>
  `<g transform="scale(${bend} ${length})">${solid(
    'M-13 -4 Q-16 38 10 58 Q36 74 48 54 Q53 38 38 36 Q42 46 33 48 Q14 40 13 -4Z',
    color,
    seam('M-13 4 Q-12 38 10 56 Q36 72 47 54', '#f08ac0', 11) +
      spots(
        [
          [-7, 18, 2.6],
          [-2, 33, 2.6],
          [6, 46, 2.6],
          [17, 57, 2.4],
          [31, 60, 2.2],
        ],
        '#ffe6f4',
      ),
  )}</g>`;
// Links from one point to another.
const chain = (x0, y0, x1, y1) => {
  const count = Math.round(Math.hypot(x1 - x0, y1 - y0) / 8),
    link = i => at(i * 8, 0, i % 2 ? rod('M-4 0 H4', '#c9d3e0', 1.6) : rod(oval(0, 0, 5.4, 3.4), '#a3b3c9', 1.6));
  const all = Array.from({length: count + 1}, (_, i) => i).sort((a, b) => (a % 2) - (b % 2));
  return at(x0, y0, all.map(link).join(''), 1, (Math.atan2(y1 - y0, x1 - x0) * 180) / Math.PI);
};
const coral = (x, y, angle, scale, color) =>
  at(
    x,
    y,
    rod('M0 0 Q-3 -16 1 -34 M-1 -12 Q-12 -14 -14 -26 M0 -20 Q10 -20 12 -30', color, 5.4) +
      spots(
        [
          [1, -34, 2.2],
          [-14, -26, 2.2],
          [12, -30, 2.2],
        ],
        '#ffffff',
      ),
    scale,
    angle,
  );
const lantern = (x, y) =>
  at(x, y, bit('M-5 -7 H5 L7 7 H-7Z', '#c8ffd0') + bit('M-7 -7 L0 -13 L7 -7Z M-8 7 H8 V10 H-8Z', COPPER));
const rags = (d, pattern = '') => solid(d, '#a9cfc0', pattern, 5);

const glare = (list, colors) => eyes(list, {...colors, scowls: true});
const barnacles = list =>
  list
    .map(
      ([x, y, r]) =>
        circle(x, y, r, `fill="#e9e2cf" stroke="${INK}" stroke-width="1.2"`) + circle(x, y, r * 0.4, 'fill="#6b5a4a"'),
    )
    .join('');
const harpoon = (x, y, angle) =>
  `<g transform="translate(${x} ${y}) rotate(${angle})">${
    stroke('M0 0 V-40', '#a8703c', 3) + shape('M0 -40 L-15 -37 L-9 -32 L-15 -27 L0 -29Z', '#c8402f')
  }</g>`;
const crabLeg = (x, way, far, colors) =>
  shade(
    `M${x} -8 L${x + way * far} -26 L${x + way * (far + 12)} -10 L${x + way * (far + 10)} 18 ` +
      `L${x + way * (far - 3)} -8 L${x} 5Z`,
    colors,
  );
const WHALE =
  'M-92 -14 Q-76 -50 -30 -68 Q30 -88 72 -72 Q96 -60 94 -20 L90 -10 Q58 -4 24 -10 Q40 14 88 8 ' +
  'Q84 26 40 28 H-30 Q-74 22 -92 -14Z';
const SHELL = 'M-56 10 L-68 -12 L-58 -34 L-38 -54 L-8 -62 L24 -56 L50 -40 L64 -14 L54 12 Q0 28 -56 10Z';

// place: [x, y] of the body; the other parts by their place on it.
const CREATURES = {
  boss501: {
    zoom: 1.5,
    body: [
      0,
      30,
      harpoon(-52, -52, -34) +
        harpoon(-34, -60, -14) +
        stroke('M8 -84 L14 -134', '#5d3a1e', 4) +
        shade('M-8 -128 L36 -124 Q44 -110 34 -98 L26 -104 L18 -96 L8 -103 L-6 -98 Q2 -112 -8 -128Z', [
          '#f3e6cc',
          '#bfa984',
        ]) +
        shade('M-24 -96 L-12 -88 H30 L46 -98 Q42 -74 26 -68 H-10 Q-22 -76 -24 -96Z', ['#8a5a33', '#4f301a']) +
        spots(
          [
            [-4, -81, 2.4],
            [10, -82, 2.4],
            [24, -82, 2.4],
          ],
          '#ffd36b',
        ) +
        shape('M22 -12 L88 -14 L84 12 Q40 18 22 -12Z', '#5a1622') +
        teeth(38, -9, 6, 8.4, 11) +
        teeth(42, 11, 5, 8.6, 9, -1) +
        shade(WHALE, ['#7fa3c8', '#3f5f86', '#2a4060']) +
        clip(
          path(WHALE, ''),
          path('M-96 -8 Q-40 16 20 6 Q50 18 92 9 V40 H-96Z', 'fill="#cfdbe6"') +
            mark('M-56 12 Q0 22 70 17 M-40 20 Q10 27 56 23', '#8fa3b8', 1.8) +
            mark('M-70 -30 Q-52 -52 -22 -61', '#ffffff', 4, 0.3),
        ) +
        path(WHALE, `fill="none" stroke="${INK}" stroke-width="3" stroke-linejoin="round"`) +
        mark('M-58 -20 L-34 -36 M-53 -31 l6 8 M-44 -37 l6 8', '#d9e6f2', 2.4) +
        barnacles([
          [-70, -12, 3.6],
          [-63, -7, 2.8],
          [-20, -14, 3],
          [-14, -20, 2.4],
        ]) +
        shade('M-22 -72 L6 -79 L10 -42 L-14 -38Z', ['#d08a52', '#8a4a28']) +
        shade('M92 -52 L122 -50 L94 -32Z', ['#f2f6fb', '#8f9db3']) +
        shade('M4 -80 Q44 -88 74 -74 Q98 -62 97 -24 L72 -22 Q72 -50 50 -52 L10 -48Z', ['#c9d3e0', '#66748c']) +
        mark('M18 -74 Q48 -78 70 -68', '#ffffff', 3, 0.6) +
        spots(
          [
            [-16, -66, 2],
            [-10, -45, 2],
            [14, -56, 2],
            [34, -58, 2],
            [56, -58, 2],
            [74, -48, 2],
            [80, -30, 2],
            [91, -30, 2],
          ],
          INK,
        ),
    ],
    parts: [
      [
        'cape',
        -84,
        40,
        2,
        shade('M10 -10 Q-8 -14 -12 -34 Q4 -44 4 -64 Q-16 -60 -24 -46 Q-36 -54 -54 -46 Q-44 -28 -28 -28 Q-24 6 12 14Z', [
          '#7fa3c8',
          '#34506f',
        ]),
      ],
      ['armMain', -4, 26, 8, shade('M-14 -6 Q6 -14 12 2 Q6 22 -30 26 Q-18 12 -14 -6Z', ['#6f93b8', '#34506f'])],
    ],
    face: glare([[46, -29, 9]], {white: '#ffe98a', iris: '#c8201a', lid: '#2a4060'}),
    faceAt: [0, 30],
  },
  boss502: {
    zoom: 1.5,
    lift: 26,
    body: [
      0,
      50,
      harpoon(-22, -44, -62) +
        bulk(
          'M2 -112 Q30 -100 60 -66 Q46 -66 42 -56 Q32 -62 22 -52 H-20 Q-30 -62 -40 -56 Q-44 -66 -56 -66 ' +
            'Q-28 -100 2 -112Z',
          '#a04aa8',
          seam('M0 -90 L-44 -64 M0 -80 L-30 -58 M4 -90 L48 -64 M4 -80 L32 -58', '#f08ac0', 2),
        ) +
        bulk(
          'M-38 14 Q-50 -20 -30 -48 Q-22 -92 2 -114 Q26 -92 34 -48 Q54 -20 42 14 Q2 30 -38 14Z',
          '#3b3266',
          [
            [2, -88, 3.4],
            [-8, -72, 4.4],
            [12, -68, 3.4],
            [-32, -14, 3],
            [-28, 0, 2.2],
          ]
            .map(([x, y, r]) => glow(x, y, r * 3, '#5fe8ff') + spots([[x, y, r]], '#b8f8ff'))
            .join('') +
            glow(-2, -16, 22, '#ff4a3a') +
            glow(26, -17, 20, '#ff4a3a') +
            gleam('M-19 -62 Q-15 -84 -5 -97', 3),
        ) +
        solid('M-33 -42 L-36 -60 L-20 -50 L-13 -64 L2 -50 L16 -64 L23 -50 L39 -60 L37 -42 Q2 -32 -33 -42Z', GOLD) +
        ball(2, -43, 4.4, RED) +
        barnacles([
          [-22, -43, 3],
          [-16, -41, 2.2],
        ]) +
        shape('M-8 4 Q12 -4 34 2 Q28 20 13 20 Q-2 20 -8 4Z', '#5a1230') +
        teeth(-4, 2, 5, 7, 8) +
        teeth(3, 18, 3, 7, 6, -1),
    ],
    parts: [
      ['cape', -30, 36, 3, at(0, 0, tentacle('#2e2752', -1.1, 0.9), 1, 82)],
      ['legBack', 24, 36, 3.5, at(0, 0, tentacle('#2e2752', 1.1, 0.9), 1, -78)],
      ['legFront', -12, 28, 5, tentacle('#453b78', -0.75, 0.72)],
      ['bootFront', 14, 28, 5.2, tentacle('#453b78', 0.75, 0.72), 'hips'],
      ['armMain', 34, 40, 5.5, at(54, 40, WEAPONS.anchor(), 0.7, 70) + tentacle('#4d4285', 1.2, 0.85)],
      ['armOff', -32, 40, 5.5, at(-54, 40, WEAPONS.anchor(), 0.64, -70) + tentacle('#4d4285', -1.2, 0.85)],
    ],
    face: glare(
      [
        [-2, -15, 10],
        [26, -16, 9],
      ],
      {iris: '#ffe98a', white: '#e8301e', lid: '#1d1a30'},
    ),
    faceAt: [0, 50],
  },
  boss511: {
    zoom: 1.45,
    body: [
      0,
      28,
      [
        'M-62 -26 L-76 -58 L-44 -46Z',
        'M-48 -42 L-50 -86 L-20 -56Z',
        'M-24 -54 L-10 -102 L10 -56Z',
        'M6 -56 L30 -82 L36 -46Z',
      ]
        .map(d => shade(d, ['#d9dee6', '#6f7684']))
        .join('') +
        shade(SHELL, ['#a9b0bc', '#6f7684', '#454b5a']) +
        path('M-38 -52 L-8 -60 L22 -54 L4 -36 L-30 -32Z', 'fill="#ffffff" opacity=".2"') +
        [
          [INK, 5],
          ['#ff9a3c', 2.4],
        ]
          .map(([color, width]) =>
            mark('M-40 -50 L-32 -30 L-50 -14 L-46 6 M-32 -30 L-16 -22 M-64 -14 H-50', color, width),
          )
          .join('') +
        shape(
          'M-56 -36 Q-46 -58 -30 -56 Q-16 -68 0 -60 Q-4 -50 -12 -52 Q-16 -42 -24 -48 Q-34 -36 -40 -44 ' +
            'Q-48 -32 -56 -36Z',
          '#5fae5a',
        ) +
        barnacles([
          [-30, 4, 3.6],
          [-23, 9, 2.6],
          [40, -32, 3],
          [47, -26, 2.4],
        ]) +
        shape('M-10 -4 Q16 -10 42 -5 Q36 14 16 14 Q-4 14 -10 -4Z', '#4a1420') +
        teeth(-5, -5, 6, 7, 8) +
        teeth(2, 12, 4, 7, 6, -1),
    ],
    parts: [
      ['cape', -40, 18, 2, crabLeg(0, -1, 32, ['#7a818d', '#3f4452']) + crabLeg(14, -1, 24, ['#8d949f', '#4a515e'])],
      ['legBack', 36, 18, 2.5, crabLeg(0, 1, 30, ['#7a818d', '#3f4452']) + crabLeg(-14, 1, 22, ['#8d949f', '#4a515e'])],
      [
        'armMain',
        52,
        34,
        8,
        stroke('M0 0 L16 -14', '#6f7684', 13) +
          shade('M36 -44 Q62 -40 78 -74 Q86 -36 56 -22 L34 -20Z', ['#ffd08a', '#d9702a']) +
          shade('M4 -50 L-8 -66 L10 -66Z', ['#d9dee6', '#6f7684']) +
          shade('M10 -72 L6 -94 L26 -84Z', ['#d9dee6', '#6f7684']) +
          shade(
            'M10 -16 Q-6 -52 14 -80 Q34 -106 66 -104 Q54 -94 50 -84 L55 -79 L46 -74 L51 -67 L42 -63 ' +
              'L47 -56 Q54 -30 40 -14 Q24 -4 10 -16Z',
            ['#c3c9d4', '#5f6672'],
          ) +
          mark('M14 -52 Q16 -74 34 -88', '#ffffff', 3.4, 0.6) +
          mark('M20 -20 L28 -32 L22 -42 M28 -32 L38 -36', '#ff9a3c', 2.4),
      ],
      [
        'armOff',
        -48,
        24,
        8,
        stroke('M0 0 L-6 6', '#6f7684', 9) +
          shade('M2 10 L26 16 Q16 24 -2 20Z', ['#ffd08a', '#d9702a']) +
          shade('M-16 8 Q-12 -10 8 -8 Q24 -6 30 6 L16 4 L8 10 Q4 24 -8 20 Q-18 18 -16 8Z', ['#c3c9d4', '#5f6672']),
      ],
    ],
    face: glare(
      [
        [2, -26, 9.4],
        [27, -26, 8.4],
      ],
      {white: '#ffe98a', iris: '#c8401a', lid: '#454b5a'},
    ),
    faceAt: [0, 28],
  },
  boss512: {
    zoom: 1.4,
    body: [
      0,
      34,
      bulk(
        'M-30 12 Q-58 -34 -26 -62 H26 Q52 -34 32 12 Q0 24 -30 12Z',
        '#5f8cb4',
        flat('M-8 -60 H28 Q42 -30 26 16 H-4 Q-20 -24 -8 -60Z', '#eef4f8') +
          seam('M-8 -26 Q10 -18 32 -26 M-6 -14 Q10 -8 30 -14', '#b4c6d6', 2),
      ) +
        rod('M-26 -50 L28 0', LEATHER, 7) +
        [
          [-12, -37],
          [0, -26],
          [12, -15],
        ]
          .map(([x, y]) => at(x, y, bit('M-4 -4 H4 L0 10Z', PAPER), 1, 30))
          .join('') +
        solid('M-35 -2 Q0 8 36 -2 L35 10 Q0 22 -33 10Z', RED) +
        solid('M-26 6 L-38 28 L-28 25 L-22 31 L-17 8Z', RED) +
        solid(oval(12, 8, 10), GOLD) +
        skull(12, 8.6, 0.9),
    ],
    parts: [
      [
        'cape',
        -28,
        44,
        2,
        solid(
          'M8 -12 Q-20 -4 -30 -14 Q-34 -36 -52 -46 Q-52 -22 -44 -8 Q-52 4 -56 16 Q-40 14 -32 4 Q-14 20 8 14Z',
          '#4f7aa2',
          seam('M-46 -28 l8 -2 M-44 -21 l8 -2', '#f0a0b0', 2),
        ),
      ],
      [
        'legFront',
        -16,
        28,
        4,
        solid(
          'M-14 -8 H14 L11 18 Q24 20 26 30 H-14Z',
          '#5f8cb4',
          flat('M-16 -8 H16 V12 l-6 4 l-5 -4 l-6 5 l-6 -5 l-9 4Z', '#3a3552'),
        ) + teeth(6, 30, 3, 6.4, 6, -1),
      ],
      [
        'legBack',
        18,
        28,
        3,
        solid(
          'M-13 -8 H13 L10 18 Q23 20 25 30 H-12Z',
          '#4a7298',
          flat('M-16 -8 H16 V12 l-6 4 l-5 -4 l-6 5 l-6 -5 l-9 4Z', '#2e2a44'),
        ) + teeth(5, 30, 3, 6.4, 6, -1),
      ],
      [
        'armMain',
        34,
        74,
        8,
        at(
          22,
          34,
          solid(
            'M-5 -8 L-7 -52 L8 -68 L20 -54 L13 -50 L20 -42 L12 -38 L18 -29 L10 -26 L15 -17 L6 -8Z',
            '#c9d3e0',
            gleam('M-2 -48 V-18'),
          ) +
            rod('M0 12 V-6', LEATHER, 5) +
            rod('M-10 -8 H12', GOLD, 4),
          1,
          52,
        ) +
          solid('M-10 -8 Q16 -14 20 10 L22 22 L6 32 Q-14 18 -10 -8Z', '#6a98c0') +
          solid(oval(20, 34, 12, 11), '#6a98c0', seam('M24 28 h8 M24 35 h8', '#34506f', 1.8)) +
          rod('M6 30 L22 20', COPPER, 5),
      ],
      [
        'armOff',
        -34,
        74,
        8,
        solid(
          'M-14 -6 Q10 -14 12 8 L6 34 H-14 Q-24 12 -14 -6Z',
          '#6a98c0',
          seam('M-5 10 V22 M-11 18 Q-5 27 1 18 M-8 13 H-2', '#223a58', 1.8),
        ) +
          solid(oval(-3, 40, 12, 11), '#6a98c0', seam('M-4 44 v7 M3 43 v7', '#34506f', 1.8)) +
          rod('M-14 30 H7', COPPER, 5) +
          shape('M-18 -6 L-30 -20 L-10 -13Z', PAPER) +
          solid(
            'M-22 4 Q-22 -18 0 -16 Q14 -14 13 0Z',
            IRON,
            spots(
              [
                [-14, -2, 1.8],
                [-4, -3, 1.8],
                [6, -4, 1.8],
              ],
              GOLD,
            ),
          ),
      ],
    ],
    head: [
      4,
      84,
      9,
      solid('M2 -48 Q-10 -80 -44 -84 L-38 -70 L-30 -67 L-35 -61 Q-30 -48 -32 -28Z', '#4f7aa2') +
        rod(oval(-36, -52, 5), GOLD, 1.8) +
        bulk(
          'M-32 6 Q-44 -46 2 -54 Q46 -52 74 -22 Q72 -10 60 -4 Q58 22 22 24 Q-14 24 -32 6Z',
          '#6a98c0',
          flat('M-34 6 Q0 -12 34 -12 Q58 -12 76 -20 V28 H-34Z', '#eef4f8') + gleam('M-24 -26 Q-18 -42 -4 -46', 3),
        ) +
        shape('M-4 2 Q28 -10 60 -6 Q54 18 24 18 Q2 17 -4 2Z', '#5a1622') +
        flat(oval(22, 12, 12, 4), '#e0606a') +
        teeth(10, -4, 3, 8, 9) +
        teeth(34, -6, 3, 8, 10) +
        teeth(10, 16, 4, 8.6, 7, -1) +
        bit('M42 -6 l4 11 l4 -11Z', GOLD) +
        spots([[63, -22, 1.8]], INK) +
        mark('M-26 -14 Q-21 -7 -25 0 M-19 -16 Q-14 -9 -18 -2', '#34506f', 2.6) +
        mark('M44 -40 L54 -22 M44 -32 l8 -4 M48 -25 l8 -4', '#f0a0b0', 2.2),
    ],
    face: glare(
      [
        [4, -21, 7.6],
        [32, -22, 7],
        [18, -37, 6.4],
      ],
      {iris: '#d9301e', white: '#ffe98a', lid: '#34506f'},
    ),
  },
  boss513: {
    zoom: 1.4,
    lift: 14,
    body: [
      0,
      44,
      bulk(
        'M-28 -10 H32 Q36 30 6 42 Q-22 52 -54 34 Q-36 36 -30 26 Q-42 26 -48 16 Q-28 16 -28 -10Z',
        '#6fe8d0',
        seam('M14 16 Q4 36 -22 38 M-6 14 Q-10 22 -20 24', '#e0fff8', 2.4),
      ) +
        bulk(
          'M-34 -42 Q0 -56 36 -42 Q44 -10 40 20 L31 10 L25 24 L18 6 H-6 L-14 24 L-22 12 L-30 22 L-34 10 ' +
            'L-46 16 Q-42 -14 -34 -42Z',
          '#3a4f80',
          flat('M-6 -50 H22 L18 8 H-4Z', '#143a44') +
            glow(8, -18, 18, '#7dffe0') +
            seam('M8 -36 V2 M-2 -26 Q8 -20 18 -26 M-1 -17 Q8 -11 17 -17 M0 -8 Q8 -3 16 -8', '#e6fff8', 2.8) +
            seam('M-7 -50 L-5 6 M23 -50 L19 6', GOLD, 2.6),
        ) +
        chain(-38, -2, 38, -26) +
        chain(-36, -8, 40, 4) +
        solid(box(-4, 0, 15, 14, 3), COPPER) +
        seam('M3.5 5 V9', INK, 3),
    ],
    parts: [
      [
        'armMain',
        34,
        76,
        8,
        solid(oval(8, 28, 9), '#bffff0') +
          solid('M-8 -6 Q12 -12 16 8 L19 22 L11 18 L6 24 L-3 22Z', '#465e94', seam('M-4 15 L18 12', GOLD, 2.6)),
      ],
      [
        'weapon',
        8,
        -28,
        7.5,
        rod(oval(0, 20, 7), '#7fd8c8', 3) +
          solid(
            'M-5 14 V-62 Q-20 -60 -24 -46 L-17 -44 L-34 -30 L-39 -52 L-33 -50 Q-26 -74 0 -80 ' +
              'Q26 -74 33 -50 L39 -52 L34 -30 L17 -44 L24 -46 Q20 -60 5 -62 V14Z',
            '#3fd8c8',
            seam('M0 -18 V-68 M-26 -54 Q0 -84 26 -54', '#f0fffa', 2.2),
          ) +
          solid(box(-17, -18, 34, 8, 4), LEATHER) +
          barnacles([
            [14, -68, 3],
            [20, -64, 2.2],
          ]),
        'armMain',
        -50,
      ],
      [
        'armOff',
        -32,
        76,
        8,
        chain(-6, 30, -26, 56) +
          solid(oval(-30, 62, 10), '#56648c') +
          solid(oval(-5, 28, 9), '#bffff0') +
          solid('M-10 -6 Q10 -12 10 8 L7 23 L0 19 L-6 24 L-17 20Z', '#465e94', seam('M-16 13 L10 15', GOLD, 2.6)),
      ],
    ],
    head: [
      2,
      86,
      9,
      solid('M-28 -24 Q-52 -22 -58 -38 Q-62 -14 -44 -8 Q-52 -4 -56 -8 Q-50 10 -26 6Z', '#6fe8d0') +
        solid('M-6 10 H30 L28 28 Q12 34 -2 27Z', '#c8f4e8', flat('M-2 10 H28 L26 23 H1Z', '#143a44')) +
        teeth(1, 24, 4, 6.4, 5, -1) +
        bulk(
          'M-30 4 Q-42 -44 2 -46 Q44 -44 38 2 Q36 10 30 10 V15 H-4 L-6 10 Q-24 14 -30 4Z',
          '#e0fff4',
          flat(`${oval(0, -9, 11.4)} ${oval(25, -10, 10)}`, '#143a44') +
            flat('M13 0 l-4 7 h8Z', '#143a44') +
            seam('M3 11 V15 M10 11 V15 M17 11 V15 M24 11 V15 M-26 -14 l6 5 l-3 6', '#2f6f70', 1.6),
        ) +
        solid(
          'M-36 -18 Q-38 -54 2 -54 Q40 -54 40 -24 Q2 -36 -36 -18Z',
          '#c0453f',
          spots(
            [
              [-18, -38, 3],
              [0, -45, 3],
              [18, -40, 3],
            ],
            PAPER,
          ),
          5,
        ) +
        rod('M-22 -44 Q-34 -30 -28 -10', '#4fae6a', 3.4) +
        star(30, -38, 8, '#ff9a3c') +
        rod(oval(-27, 12, 5), GOLD, 1.8),
    ],
    face: glare(
      [
        [0, -8, 7.4],
        [25, -9, 6.6],
      ],
      {white: '#7dffe0', iris: '#0f4a4a', lid: '#143a44'},
    ),
  },
  boss521: {
    zoom: 1.5,
    body: [
      0,
      36,
      coral(-48, 4, -84, 0.8, '#ffd0c0') +
        coral(-44, -20, -52, 1, '#fff3ee') +
        coral(-24, -36, -30, 0.9, '#ffb04a') +
        bulk(
          'M-48 24 Q-70 -18 -30 -38 Q-4 -48 2 -74 L42 -62 Q46 -20 14 -4 Q-4 6 8 12 Q32 20 52 8 ' +
            'Q48 36 6 38 Q-32 40 -48 24Z',
          '#e8505a',
          at(-14, -10, scales('#b83850', 7), 1.7) +
            seam('M40 -62 Q42 -22 12 -6 Q-10 8 8 15 Q32 23 52 10', '#ffe9d0', 22) +
            seam(
              'M28 -46 l14 4 M24 -34 l13 7 M16 -24 l10 10 M6 -17 l7 12 M-6 -6 l12 6 M-8 12 l12 -4 ' +
                'M8 26 l3 -12 M24 28 v-12',
              '#e0a080',
              1.8,
            ),
        ) +
        star(-34, 18, 9, '#ffc443') +
        barnacles([
          [-20, 28, 3.4],
          [-13, 31, 2.4],
        ]),
    ],
    parts: [
      [
        'cape',
        46,
        22,
        2,
        solid(
          'M16 0 Q10 -26 24 -42 L30 -28 L44 -36 L42 -20 L58 -18 L48 -8 L58 4 Q36 14 16 0Z',
          '#4fd0c8',
          seam('M20 -2 L25 -32 M20 -2 L40 -28 M20 -2 L48 -15 M20 -2 L48 2', '#e0fff8', 1.6),
        ) + solid('M-16 -2 Q12 0 24 -10 Q28 14 -16 16Z', '#e8505a'),
      ],
      [
        'armMain',
        22,
        60,
        8,
        shape('M30 6 L44 8 L34 14Z M32 15 L44 22 L30 22Z M26 21 L32 33 L20 25Z', PAPER) +
          solid('M-10 -6 Q4 -16 12 6 L30 4 Q38 14 26 24 L4 22 Q-12 10 -10 -6Z', '#f0685f') +
          coral(0, 14, -130, 0.45, '#fff3ee'),
      ],
    ],
    head: [
      24,
      108,
      9,
      coral(12, -26, 8, 1, '#ffd0c0') +
        coral(-12, -22, -26, 1.25, '#fff3ee') +
        solid(
          'M-20 -16 L-54 -20 L-42 -6 L-58 4 L-42 10 L-50 28 L-18 20Z',
          '#4fd0c8',
          seam('M-22 0 L-48 -16 M-22 2 L-50 4 M-22 6 L-44 22', '#e0fff8', 1.6),
        ) +
        shape('M14 6 H62 L54 28 L14 26Z', '#5a1622') +
        glow(44, 18, 15, '#ffc443') +
        teeth(30, 27, 3, 8, 7, -1) +
        teeth(30, 9, 4, 8, 9) +
        bulk(
          'M-28 16 Q-36 -28 2 -32 Q28 -32 38 -14 Q50 -12 56 -18 Q70 -16 68 2 Q66 11 24 9 Q14 14 26 25 ' +
            'L58 27 Q54 38 24 38 Q-16 36 -28 16Z',
          '#f0685f',
          flat('M-20 28 Q6 26 22 29 H60 V42 H-20Z', '#ffe9d0') +
            spots(
              [
                [-18, -4, 3],
                [-12, 8, 3.6],
                [-20, 10, 2.2],
                [-2, 14, 2.4],
              ],
              '#ffc0a8',
            ) +
            gleam('M-20 -14 Q-16 -24 -6 -26', 2.6),
        ) +
        spots([[59, -8, 2.4]], INK) +
        rod('M54 0 Q80 4 78 22 Q76 32 84 34', GOLD, 1.8),
    ],
    face: glare(
      [
        [6, -10, 9],
        [27, -13, 7],
      ],
      {white: '#fff3a0', iris: '#8a1f2a', lid: '#a82f3f'},
    ),
  },
  boss522: {
    zoom: 1.5,
    body: [
      0,
      14,
      seam('M-28 -132 L-76 -66 M24 -118 L98 -72', '#2a3a3a', 1.4) +
        rod('M-28 -40 V-142 M24 -44 V-120 M72 -54 L100 -72', '#6b5038', 4) +
        rags(
          'M4 -110 H46 Q56 -94 50 -76 L42 -84 L36 -72 L28 -82 L18 -74 L8 -78 Q12 -94 4 -110Z',
          flat('M30 -102 l8 3 l-3 8 l-7 -4Z', '#2f4a48'),
        ) +
        rags(
          'M-56 -120 H-2 Q10 -94 2 -64 L-8 -74 L-16 -60 L-26 -72 L-36 -62 L-42 -74 L-56 -66 Q-46 -94 -56 -120Z',
          seam('M-38 -88 L-10 -78 M-10 -88 L-38 -78', '#3f5f5c', 3) + skull(-24, -98, 2, '#f0fff4'),
        ) +
        rod('M-60 -121 H2 M0 -111 H50', '#6b5038', 3) +
        solid('M-30 -142 Q-46 -148 -62 -140 L-52 -136 L-60 -129 Q-44 -132 -30 -128Z', '#a8303f', '', 2) +
        seam('M-78 -66 Q-94 -76 -94 -62', INK, 2.4) +
        lantern(-94, -50) +
        solid('M-80 -68 H-42 L-40 -30 H-74Z', '#6b4a50', flat('M-82 -70 H-40 V-62 H-82Z', COPPER)) +
        [-69, -55].map(x => bit(box(x, -56, 9, 13, 4), '#a8ffb8')).join('') +
        bulk(
          'M-80 -38 H10 Q26 -40 30 -60 L84 -62 Q90 -2 48 16 H-44 Q-76 2 -80 -38Z',
          '#75563f',
          seam('M-80 -10 Q-20 -2 30 -8 M-70 3 Q-20 10 30 5 M-36 -6 v10 M-4 -4 v10', '#3a281f', 1.8) +
            seam('M-80 -36 H10 Q28 -38 32 -58 L86 -60', COPPER, 7) +
            glow(42, -40, 20, '#7dffb0') +
            glow(68, -42, 20, '#7dffb0'),
        ) +
        [-56, -32, -8]
          .map(
            x =>
              bit(oval(x, -20, 7.4), COPPER) +
              ball(x + 1, -20, 4.6, '#3a4766') +
              spots([[x + 1.6, -20, 2.2]], '#7dffb0'),
          )
          .join('') +
        shape('M14 -16 Q44 -26 83 -24 Q76 2 50 8 Q22 8 14 -16Z', '#12301f') +
        glow(52, -6, 18, '#7dffb0') +
        teeth(26, -20, 3, 9, 11) +
        teeth(53, -23, 3, 9, 13) +
        teeth(32, 6, 3, 9, 9, -1) +
        rod('M-44 -38 q-3 8 0 14 M4 -38 q4 10 1 22', '#4fae6a', 2.6) +
        barnacles([
          [-62, -4, 3.4],
          [-55, 1, 2.4],
          [10, 0, 3],
        ]),
    ],
    parts: [
      ['cape', -70, 18, 2, solid('M6 -14 L-20 -16 L-14 -8 L-26 -4 L-18 2 L-22 10 H8Z', '#6b4a50')],
      [
        'aura2',
        0,
        0,
        8.5,
        solid(
          'M-96 10 Q-104 -8 -88 -10 Q-90 -2 -80 2 q12 -12 26 -2 q14 -10 28 0 q14 -10 28 0 q14 -8 28 2 ' +
            'q16 -6 32 0 Q78 0 84 -14 Q102 -6 92 10 Q0 28 -96 10Z',
          '#5fd9b0',
          seam('M-70 8 q8 -5 16 0 M-26 10 q8 -5 16 0 M22 11 q8 -5 16 0 M64 9 q10 -2 18 -10', '#e0fff0', 2.2),
        ),
      ],
    ],
    face: glare(
      [
        [42, -39, 8.6],
        [68, -41, 8],
      ],
      {white: '#a8ffb8', iris: '#0f5a2a', lid: '#33281f'},
    ),
    faceAt: [0, 14],
  },
};

export const MOODS = ['face', 'faceBlink', 'faceShout', 'faceHurt'];

export const groundParts = color => shadowAndLight(color, [66, 12], [84, 23]);

const figure = (row, color) => {
  const [x, y, body] = row.body;
  const onBody = new Set(['armMain', 'armOff', 'cape']); // what moves with the body; legs stay below it
  const faceAt = row.head ? [0, 0] : [row.faceAt[0] - x, row.faceAt[1] - y];
  return [
    ...groundParts(color),
    {name: 'hips', parent: '', x: 0, y: row.lift ?? 0},
    {name: 'body', parent: 'hips', x, y, order: 6, body},
    ...row.parts.map(([name, px, py, order, drawing, parent = onBody.has(name) ? 'body' : 'hips', angle = 0]) => ({
      name,
      parent,
      x: parent === 'body' ? px - x : px,
      y: parent === 'body' ? py - y : py,
      order,
      angle,
      body: drawing,
    })),
    {
      name: 'head',
      parent: 'body',
      x: row.head ? row.head[0] - x : 0,
      y: row.head ? row.head[1] - y : 0,
      ...(row.head && {order: row.head[2], body: row.head[3]}),
    },
    ...MOODS.map((name, i) => ({
      name,
      parent: 'head',
      x: faceAt[0],
      y: faceAt[1],
      order: 10,
      alpha: i ? 0 : 1,
      flat: true,
      body: row.face(name),
    })),
  ];
};

const COLORS = {
  boss501: '#8fb6e0',
  boss502: '#8a6fd0',
  boss511: '#c9b98a',
  boss512: '#5fb0e0',
  boss513: '#7dffe0',
  boss521: '#ff8f8a',
  boss522: '#7dffb0',
};
const EFFECTS = {
  boss501: 'fx_water',
  boss502: 'fx_water',
  boss511: 'fx_earth',
  boss512: 'fx_metal',
  boss513: 'fx_metal',
  boss521: 'fx_fire',
  boss522: 'fx_wood',
};

// Creatures differ in shape, so each picture is fitted to what is drawn.
const fitting = parts => {
  const [left, top, w, h] = bounds(
      still(
        parts.filter(p => p.name !== 'shadow'),
        480,
        480,
        1,
        [0, 100],
      ),
    ),
    middle = [left + w / 2 - 240, 340 - top - h / 2];
  return (width, height, ground) =>
    still(parts, width, height, Math.min(width / (w + 14), height / (h + 14)), middle, ground);
};

// `sizes`: further pictures of the whole, by their names.
export const creaturePictures = (folder, parts, portrait, sizes = {}) => {
  const fitted = fitting(parts),
    whole = fitted(520, 560);
  const pictures = {1: whole, 3: halved(portrait), 4: halved(whole), 5: rounded(halved(portrait), 64)};
  for (const [name, size] of Object.entries(sizes)) pictures[name] = fitted(...size);
  return Object.fromEntries(Object.entries(pictures).map(([name, picture]) => [`${folder}/${name}.png`, png(picture)]));
};

export const boss = id => {
  const key = `boss${id}`,
    row = CREATURES[key];
  if (!row) return {};
  const color = COLORS[key],
    parts = figure(row, color),
    effects = {attack: '', skill: EFFECTS[key]};
  // Its skills strike the whole team, so its effects go to every place. Its plain blow strikes one, and so has none.
  const reach = {effectTarget: 'All', MoveTime: 0.3},
    config = {...reach, EffectList: [effects.skill], skill: Array(3).fill(reach)};
  const portrait = fitting(parts)(256, 256, backdrop(256, dark(color, 0.12)));
  return {
    ...creaturePictures(`data/a/B${id}`, parts, portrait),
    [`data/b/ba/${id}.png`]: png(portrait),
    [`data/b/b/${id}`]: bundle(parts, motions('slam', effects, {skill: 2}), config, row.zoom),
  };
};
