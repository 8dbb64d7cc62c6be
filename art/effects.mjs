// Battle effects: small puppets that play "animation" once at a fighter's feet and then are gone. Also loose textures
// for particles.
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {INK, at, circle, dark, gradient, light, path, starPath} from './lib/svg.mjs';
import {table, thing} from './icons.mjs';
import {bundle} from './puppets.mjs';
import {random} from './scenery.mjs';

const inked = (d, fill, width = 2.4) =>
  path(d, `fill="${fill}" stroke="${INK}" stroke-width="${width}" stroke-linejoin="round"`);
const SLASH = 'M-66 26 Q-20 -46 70 -30 Q0 -18 -66 26Z';
const ring = color => {
  const [def, fill] = gradient(
    [
      [color, 0, 0],
      [color, 0.62, 0],
      [color, 0.82, 0.95],
      ['#ffffff', 0.9, 0.9],
      [color, 1, 0],
    ],
    'radial',
  );
  return def + circle(0, 0, 60, `fill="${fill}"`);
};
const glow = color => {
  const [def, fill] = gradient(
    [
      ['#ffffff', 0, 1],
      [color, 0.3, 0.8],
      [color, 1, 0],
    ],
    'radial',
  );
  return def + circle(0, 0, 60, `fill="${fill}"`);
};
const spark = color =>
  inked(starPath(0, 0, 14, 0.32, 4), color, 1.8) + path(starPath(0, 0, 7, 0.32, 4), 'fill="#ffffff"');
const flame = 'M0 18 Q-18 14 -15 -4 Q-13 -16 -4 -30 Q-1 -20 5 -24 Q18 -8 15 4 Q13 16 0 18Z';
const drop = 'M0 -18 Q14 2 10 10 Q6 18 -2 17 Q-13 15 -11 4 Q-9 -6 0 -18Z';
const stone = 'M-14 10 L-16 -4 L-6 -14 L9 -11 L16 2 L9 12Z';
const leaf = 'M-18 4 Q-12 -14 18 -10 Q14 12 -18 4Z';

// One part with its way through the effect.
const piece = (name, body, track, {x = 0, y = 70, angle = 0, order = 5, flat = true} = {}) => ({
  part: {name, parent: '', x, y, angle, order, alpha: 0, flat, body},
  track,
});
const fade = (from, full, to) => [
  [from, 0],
  [full, 1, 'out'],
  [to, 0, 'in'],
];
const grow = (from, to, start, end) => ({
  scaleX: [
    [start, from],
    [end, to, 'out'],
  ],
  scaleY: [
    [start, from],
    [end, to, 'out'],
  ],
});
const flash = (color, start = 0) =>
  piece(
    'flash',
    glow(color),
    {alpha: fade(start, start + 0.06, start + 0.3), ...grow(0.3, 1.3, start, start + 0.3)},
    {order: 4},
  );
const wave = (color, start = 0.04) =>
  piece(
    'ring',
    ring(color),
    {alpha: fade(start, start + 0.08, start + 0.45), ...grow(0.25, 1.5, start, start + 0.45)},
    {order: 4.5},
  );
const fly = (count, body, seed, {reach = 80, lift = 30, time = 0.5, start = 0.05, fall = 40, spin = 200} = {}) => {
  const next = random(seed);
  return Array.from({length: count}, (_, i) => {
    const a = (i / count) * 2 * Math.PI + next() * 0.7,
      far = reach * (0.6 + next() * 0.5),
      x = Math.cos(a) * far,
      y = Math.sin(a) * far * 0.75 + lift,
      k = 0.7 + next() * 0.6;
    return piece(
      `bit${i}`,
      typeof body === 'function' ? body(i) : body,
      {
        alpha: [
          [start, 0],
          [start + 0.02, 1],
          [start + time * 0.65, 1],
          [start + time, 0],
        ],
        x: [
          [start, 0],
          [start + time, x, 'out'],
        ],
        y: [
          [start, 0],
          [start + time * 0.55, y, 'out'],
          [start + time, y - fall, 'in'],
        ],
        angle: [
          [start, 0],
          [start + time, (next() - 0.5) * 2 * spin, 'linear'],
        ],
        scaleX: [[0, k]],
        scaleY: [[0, k]],
      },
      {order: 6 + i * 0.01},
    );
  });
};
const slash = (name, color, angle, start, size = 1) =>
  piece(
    name,
    inked(SLASH, color, 2) + path('M-46 14 Q-8 -32 54 -28 Q0 -20 -46 14Z', 'fill="#ffffff"'),
    {
      alpha: [
        [start, 0],
        [start + 0.03, 1],
        [start + 0.14, 1],
        [start + 0.26, 0],
      ],
      scaleX: [
        [start, 0.2 * size],
        [start + 0.09, 1.15 * size, 'out'],
        [start + 0.26, 1.3 * size],
      ],
      scaleY: [
        [start, 0.5 * size],
        [start + 0.09, size],
        [start + 0.26, 0.6 * size],
      ],
    },
    {angle, order: 7},
  );

const EFFECTS = {
  fx_hit: () => [
    flash('#ffe27a'),
    piece(
      'star',
      inked(starPath(0, 0, 44, 0.5, 8), '#ffd36b') + path(starPath(0, 0, 26, 0.5, 8), 'fill="#ffffff"'),
      {
        alpha: fade(0, 0.04, 0.24),
        ...grow(0.3, 1.05, 0, 0.14),
        angle: [
          [0, 0],
          [0.24, 24],
        ],
      },
      {order: 5},
    ),
    ...fly(5, spark('#ffe27a'), 3, {reach: 62, lift: 8, time: 0.34, fall: 10}),
  ],
  fx_metal: () => [
    flash('#dfeaff', 0.06),
    slash('cut0', '#c9d9f2', -18, 0),
    slash('cut1', '#eef4ff', 148, 0.09),
    slash('cut2', '#c9d9f2', 62, 0.18, 1.15),
    wave('#b9cdf0', 0.16),
    ...fly(6, spark('#eef4ff'), 5, {start: 0.14}),
  ],
  fx_fire: () => [
    flash('#ff9a3c'),
    wave('#ff7a2e'),
    ...[-34, 0, 34].map((x, i) =>
      piece(
        `pillar${i}`,
        at(
          0,
          0,
          inked(flame, '#ff6a2a', 1.2) + path(flame, 'fill="#ffd36b" transform="translate(0 5) scale(.58)"'),
          2.4,
        ),
        {
          alpha: fade(0.03 + i * 0.05, 0.1 + i * 0.05, 0.56 + i * 0.03),
          scaleX: [
            [0, 0.5],
            [0.2, 1],
            [0.56, 0.6],
          ],
          scaleY: [
            [0, 0.3],
            [0.22, 1.2, 'out'],
            [0.56, 1.5],
          ],
          y: [
            [0, -30],
            [0.56, 14, 'out'],
          ],
        },
        {x, y: 40 + (i === 1 ? 12 : 0), order: 5.5 + (i === 1 ? 0.2 : 0)},
      ),
    ),
    ...fly(7, inked(flame, '#ffb04a', 1.6), 7, {lift: 60, fall: -20, spin: 60, time: 0.6}),
  ],
  fx_water: () => [
    flash('#8fdcff'),
    wave('#4fc3ff'),
    wave2('#bff0ff'),
    ...fly(
      10,
      inked(drop, '#4fb8f0', 2) +
        path('M-5 4 Q-5 -3 0 -8', 'stroke="#ffffff" stroke-width="3" stroke-linecap="round" fill="none"'),
      9,
      {lift: 56, fall: 90, spin: 70, time: 0.62},
    ),
    piece(
      'splash',
      at(
        0,
        0,
        inked(
          'M-44 20 Q-50 -10 -34 -34 Q-26 -12 -18 -50 Q-8 -20 0 -62 Q10 -20 20 -48 Q26 -12 36 -32 ' +
            'Q50 -8 44 20 Q0 34 -44 20Z',
          '#5fc6f5',
        ) +
          path(
            'M-30 12 Q-32 -4 -26 -14 M0 6 V-34 M28 10 Q30 -4 27 -12',
            'stroke="#ffffff" stroke-width="5" stroke-linecap="round" fill="none" opacity=".8"',
          ),
      ),
      {
        alpha: fade(0.02, 0.08, 0.46),
        scaleX: [
          [0, 0.6],
          [0.3, 1.2, 'out'],
        ],
        scaleY: [
          [0, 0.2],
          [0.18, 1.25, 'out'],
          [0.46, 0.5, 'in'],
        ],
      },
      {y: 18},
    ),
  ],
  fx_earth: () => [
    flash('#e0b060', 0.02),
    ...[-40, 0, 40].map((x, i) =>
      piece(
        `spike${i}`,
        inked('M-20 30 L-12 -34 L2 -56 L14 -26 L22 30Z', '#b5874f') +
          path('M2 -56 L0 30 L22 30 L14 -26Z', `fill="${dark('#b5874f', 0.25)}"`),
        {
          alpha: [
            [0.03 + i * 0.05, 0],
            [0.05 + i * 0.05, 1, 'step'],
            [0.5, 1],
            [0.64, 0],
          ],
          scaleY: [
            [0.03 + i * 0.05, 0.1],
            [0.14 + i * 0.05, 1.15, 'out'],
            [0.5, 1],
            [0.64, 0.3],
          ],
        },
        {x, y: 26, angle: x * -0.3, order: 5 + i * 0.1},
      ),
    ),
    ...fly(8, i => inked(stone, i % 2 ? '#c99a5f' : '#a8773f', 2), 11, {lift: 60, fall: 100, time: 0.62}),
    wave('#e0b878'),
  ],
  fx_wood: () => [
    flash('#9df07a'),
    wave('#7adf65'),
    ...[0, 120, 240].map((a, i) =>
      piece(
        `vine${i}`,
        path(
          'M-56 0 Q-30 -44 12 -36 Q48 -26 54 6',
          `fill="none" stroke="${INK}" stroke-width="11" stroke-linecap="round"`,
        ) +
          path(
            'M-56 0 Q-30 -44 12 -36 Q48 -26 54 6',
            'fill="none" stroke="#5fc46a" stroke-width="6.4" stroke-linecap="round"',
          ),
        {
          alpha: fade(0.02 + i * 0.06, 0.08 + i * 0.06, 0.56),
          angle: [
            [0, 0],
            [0.56, 150, 'out'],
          ],
          ...grow(0.4, 1.1, 0, 0.3),
        },
        {angle: a, order: 5},
      ),
    ),
    ...fly(
      10,
      i =>
        inked(leaf, i % 3 ? '#7adf65' : '#c8f08a', 2) +
        path('M-12 2 L12 -6', `stroke="${dark('#3f8a4a', 0.1)}" stroke-width="2"`),
      13,
      {lift: 40, fall: 20, spin: 300, time: 0.66},
    ),
  ],
  fx_heal: () => [
    flash('#9dffb0'),
    wave('#7adf65', 0),
    ...[-38, -14, 12, 36, 0].map((x, i) =>
      piece(
        `plus${i}`,
        inked('M-5 -15 H5 V-5 H15 V5 H5 V15 H-5 V5 H-15 V-5 H-5Z', '#7df08a', 2.2),
        {
          alpha: fade(i * 0.06, 0.1 + i * 0.06, 0.6 + i * 0.05),
          y: [
            [i * 0.06, 0],
            [0.6 + i * 0.05, 84, 'out'],
          ],
        },
        {x, y: 24 + ((i * 17) % 30), order: 6},
      ),
    ),
  ],
};
function wave2(color) {
  const w = wave(color, 0.16);
  w.part.name = 'ring2';
  return w;
}

export const effectBundles = () =>
  Object.fromEntries(
    Object.entries(EFFECTS).map(([name, make]) => {
      const pieces = make(),
        tracks = Object.fromEntries(pieces.map(({part, track}) => [part.name, track]));
      const length = Math.max(...pieces.flatMap(({track}) => track.alpha.map(([t]) => t)));
      return [
        `data/h/${name}`,
        bundle(
          pieces.map(({part}) => part),
          {animation: {length: Math.round((length + 0.05) * 100) / 100, tracks}},
        ),
      ];
    }),
  );

// The light of an amulet, which floats behind its bearer.
export const amulets = () => {
  const files = {};
  for (const [name, [picture, color]] of Object.entries(table.data).filter(([key]) => key.startsWith('i/amulet/'))) {
    const round =
      Array.from({length: 12}, (_, i) =>
        path(
          i % 3 ? 'M-2 -52 H2 V-45 H-2Z' : starPath(0, -50, 7, 0.35, 4),
          `fill="${i % 3 ? color : '#ffffff'}" transform="rotate(${i * 30})"`,
        ),
      ).join('') +
      circle(0, 0, 57, `fill="none" stroke="${color}" stroke-width="2.4" opacity=".8"`) +
      circle(0, 0, 42, `fill="none" stroke="${color}" stroke-width="1.6" opacity=".6"`);
    const parts = [
      {name: 'glow', parent: '', x: 0, y: 84, order: 0, alpha: 0.55, flat: true, body: glow(color)},
      {name: 'ring', parent: '', x: 0, y: 84, order: 1, flat: true, body: round},
      {name: 'charm', parent: '', x: -46, y: 140, order: 2, flat: true, body: at(-17, -17, thing(picture, color), 0.6)},
    ];
    const beat = (low, high) => [
        [0, low],
        [1.5, high],
        [3, low],
      ],
      float = {
        length: 3,
        loop: true,
        tracks: {
          glow: {scaleX: beat(1, 1.15), scaleY: beat(1, 1.15), alpha: beat(0.4, 0.65)},
          ring: {
            angle: [
              [0, 0],
              [3, 120, 'linear'],
            ],
          },
          charm: {y: beat(0, 7), angle: beat(-6, 6)},
        },
      };
    files[`data/p/${name.split('/').pop()}`] = bundle(parts, {animation: float, Stand: float});
  }
  return files;
};

// Loose sprites for tweens and particles: atlas theme/effects. White ones are for tinting.
export const textures = () => {
  const smoke = gradient(
    [
      ['#ffffff', 0, 0.95],
      ['#ffffff', 0.55, 0.6],
      ['#ffffff', 1, 0],
    ],
    'radial',
  );
  const sprites = [
    sprite('fx_spark', 32, 32, at(16, 16, spark('#ffe27a'))),
    sprite('fx_spark_white', 32, 32, at(16, 16, path(starPath(0, 0, 15, 0.28, 4), 'fill="#fff"'))),
    sprite('fx_star', 36, 36, at(18, 19, inked(starPath(0, 0, 15), '#ffd36b'))),
    sprite('fx_ring', 128, 128, at(64, 64, ring('#ffffff'))),
    sprite('fx_glow', 128, 128, at(64, 64, glow('#ffffff'))),
    sprite(
      'fx_smoke',
      72,
      72,
      smoke[0] +
        [
          [28, 40, 24],
          [46, 42, 20],
          [38, 26, 20],
          [22, 28, 14],
        ]
          .map(([x, y, r]) => circle(x, y, r, `fill="${smoke[1]}"`))
          .join(''),
    ),
    sprite(
      'fx_flame',
      48,
      64,
      at(24, 38, inked(flame, '#ff7a2e') + path(flame, 'fill="#ffe27a" transform="translate(0 5) scale(.55)"'), 1.15),
    ),
    sprite('fx_drop', 36, 48, at(18, 25, inked(drop, '#4fb8f0'))),
    sprite('fx_leaf', 48, 36, at(24, 20, inked(leaf, '#7adf65'))),
    sprite('fx_stone', 40, 36, at(20, 18, inked(stone, '#b5874f'))),
    sprite(
      'fx_heart',
      40,
      38,
      at(
        20,
        18,
        inked('M0 15 C-16 4 -18 -6 -14 -12 C-9 -18 -2 -15 0 -9 C2 -15 9 -18 14 -12 C18 -6 16 4 0 15Z', '#ff6f7a'),
      ),
    ),
    sprite(
      'fx_bubble',
      36,
      36,
      circle(18, 18, 15, 'fill="#ffffff" fill-opacity=".16" stroke="#ffffff" stroke-width="2.4"') +
        path('M9 14 Q11 8 17 8', 'stroke="#fff" stroke-width="3" stroke-linecap="round" fill="none"'),
    ),
    ...['#ff5a5a', '#ffc638', '#5fd06a', '#4fb0ff', '#c98bff'].map((c, i) =>
      sprite(
        `fx_confetti_${i}`,
        18,
        14,
        path('M2 4 L14 1 L16 10 L4 13Z', `fill="${c}"`) +
          path('M2 4 L14 1 L14.6 4 L2.8 7Z', `fill="${light(c, 0.35)}"`),
      ),
    ),
  ];
  return themeAtlas('effects', sprites);
};
