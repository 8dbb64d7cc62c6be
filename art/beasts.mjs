// The divine beasts, each on a skeleton of its own; gaits.mjs moves them. All is drawn in one space: feet at 0,0, y
// downwards.
import {creaturePictures, eyes, groundParts, MOODS, shade, spots, teeth} from './creatures.mjs';
import {animalMotions} from './gaits.mjs';
import {INK, at, dark, path} from './lib/svg.mjs';
import {backdrop, bundle, still} from './puppets.mjs';
import {HATS} from './wardrobe.mjs';
import {mark, shape, stroke} from './weapons.mjs';

const joint = (name, parent, pivot, order, drawing, moves, more) => ({
  name,
  parent,
  pivot,
  order,
  drawing,
  moves,
  ...more,
});
const tint = (d, color, opacity = 1) => path(d, `fill="${color}" opacity="${opacity}"`);

const link = ([x0, y0, r0], [x1, y1, r1], color) => {
  const length = Math.hypot(x1 - x0, y1 - y0),
    [nx, ny] = [(y1 - y0) / length, (x0 - x1) / length];
  return (
    spots(
      [
        [x0, y0, r0],
        [x1, y1, r1],
      ],
      color,
    ) +
    tint(
      `M${x0 + nx * r0} ${y0 + ny * r0} L${x1 + nx * r1} ${y1 + ny * r1} ` +
        `L${x1 - nx * r1} ${y1 - ny * r1} L${x0 - nx * r0} ${y0 - ny * r0}Z`,
      color,
    )
  );
};
// Twice as many points, on a round line through the given ones.
const rounder = points =>
  points.flatMap((b, i) => {
    const [a = b, c, d = c] = [points[i - 1], points[i + 1], points[i + 2]];
    return c ? [b, b.map((v, k) => (9 * (v + c[k]) - a[k] - d[k]) / 16)] : [b];
  });
// A neck, tail or tentacle through [x, y, radius]...: joints name0, name1, ... Outline, skin and underside are layers
// of their own, so that no seam shows where it bends. `side` (1 or -1) is where the underside lies.
const limb = (name, parent, order, given, {skin, under, side = 1, suckers, crest, lag = 0, moves}) => {
  const points = rounder(rounder(given)),
    grown = ([x, y, r]) => [x, y, r + 2.6];
  const aside = (i, far, size) => {
    const [[x0, y0], [x1, y1]] = [points[i - 1] ?? points[i], points[i + 1] ?? points[i]],
      [x, y, r] = points[i],
      k = (side * far * r) / Math.hypot(x1 - x0, y1 - y0);
    return [x + (y1 - y0) * k, y - (x1 - x0) * k, r * size];
  };
  return given.slice(1).flatMap((_, n) => {
    const along = (draw, steps = [0, 1, 2, 3]) => steps.map(k => draw(4 * n + k)).join(''),
      pivot = given[n],
      flat = {flat: true},
      own = name + n;
    const spike = k =>
      shape(
        `M${aside(k, -0.7).slice(0, 2)} L${aside(k + 2, -1.75).slice(0, 2)} L${aside(k + 2, -0.6).slice(0, 2)}Z`,
        crest,
      );
    return [
      joint(
        own,
        n ? name + (n - 1) : parent,
        pivot,
        order - 0.2,
        (crest ? along(spike, [0, 2]) : '') + along(k => link(grown(points[k]), grown(points[k + 1]), INK)),
        moves,
        {...flat, lag: lag + 0.025 * n},
      ),
      joint(
        `${own}Skin`,
        own,
        pivot,
        order - 0.1,
        along(k => link(points[k], points[k + 1], skin)),
        undefined,
        flat,
      ),
      joint(
        `${own}Under`,
        own,
        pivot,
        order,
        suckers
          ? along(k => spots([aside(k, 0.45, 0.36)], under), [2, 4])
          : along(k => link(aside(k, 0.5, 0.48), aside(k + 1, 0.5, 0.48), under)),
        undefined,
        flat,
      ),
    ];
  });
};

const gull = () => {
  const wing = (name, order, [pale, deep], moves) => [
    joint(
      name,
      'body',
      [14, -98],
      order,
      shade('M24 -104 Q34 -70 0 -54 Q-22 -46 -44 -56 Q-34 -62 -46 -68 Q-36 -74 -48 -82 Q-24 -118 24 -104Z', [
        pale,
        deep,
      ]) + stroke('M6 -94 L-12 -80 L-2 -76 L-22 -62', '#ffe066', 3.4),
      moves,
    ),
    joint(
      `${name}Tip`,
      name,
      [-30, -80],
      order - 0.1,
      shade(
        'M-22 -98 Q-70 -104 -112 -84 Q-100 -76 -88 -77 Q-98 -68 -102 -62 Q-84 -58 -72 -64 ' +
          'Q-76 -54 -78 -48 Q-44 -46 -20 -62Z',
        [deep, '#26324d'],
      ) +
        spots(
          [
            [-97, -83, 3],
            [-88, -66, 3],
            [-66, -54, 2.6],
          ],
          '#ffffff',
        ) +
        mark('M-44 -82 L-86 -77 M-42 -70 L-70 -64', INK, 1.6, 0.6),
      {wave: 2, spread: -14, stride: 22},
      {lag: 0.05},
    ),
  ];
  const leg = (name, x, order, color) =>
    joint(
      name,
      'body',
      [x, -30],
      order,
      stroke(`M${x} -34 L${x - 3} -18 L${x} -6`, color, 7) +
        shape(`M${x - 10} 0 L${x - 2} -10 L${x + 28} -3 L${x + 21} 0 L${x + 22} 3 L${x + 10} 1 L${x + 6} 4Z`, color),
      {spread: -24},
    );
  return {
    color: '#6fb4f0',
    effect: 'fx_metal',
    gait: {rise: 44, beat: 0.3, leap: 52, flaps: true},
    face: [44, -150],
    joints: [
      joint(
        'body',
        'hips',
        [0, -60],
        6,
        shade('M-66 -70 Q-46 -116 8 -126 Q66 -122 68 -74 Q64 -24 4 -22 Q-48 -24 -66 -70Z', [
          '#ffffff',
          '#ffffff',
          '#b9c9dd',
        ]) + mark('M34 -70 q6 7 12 0 M46 -58 q5 6 10 -1 M24 -54 q6 7 12 0 M36 -43 q5 6 10 -1', '#a9bbd0', 2.4),
      ),
      joint(
        'tail',
        'body',
        [-54, -60],
        4,
        shade('M-48 -76 L-104 -62 L-92 -52 L-108 -40 L-90 -36 L-96 -22 L-42 -42Z', ['#ffffff', '#a9bbd6']),
        {wave: 6, rear: 18, spread: 10},
      ),
      leg('legFar', 20, 3, '#e8902e'),
      leg('legNear', -8, 5, '#ffab3c'),
      ...wing('wingFar', 2, ['#7f93b8', '#46587c'], {spread: -72, stride: 30}),
      ...wing('wingNear', 7.3, ['#b4c5e0', '#5d7298'], {wave: 2, spread: -40, stride: 44}),
      joint(
        'scarfEnd',
        'body',
        [-2, -120],
        5,
        shade('M2 -124 Q-24 -146 -52 -136 L-40 -128 L-52 -116 Q-24 -122 0 -112Z', ['#f0604c', '#b8322a']),
        {wave: 12, stride: 14},
        {lag: 0.08},
      ),
      joint(
        'scarf',
        'body',
        [30, -112],
        7,
        shade('M-6 -126 Q30 -110 64 -120 Q68 -108 62 -102 L52 -80 L36 -98 Q6 -100 -8 -114Z', ['#f0604c', '#c8402f']) +
          spots(
            [
              [16, -110, 2],
              [34, -106, 2],
              [52, -104, 2],
              [51, -92, 1.8],
            ],
            '#ffe9d6',
          ),
      ),
      joint(
        'head',
        'body',
        [28, -116],
        8,
        shade(
          'M-8 -136 L-16 -144 L-8 -148 Q-6 -184 32 -184 Q70 -182 72 -146 Q70 -112 32 -112 Q0 -112 -8 -128 L-16 -132Z',
          ['#ffffff', '#ffffff', '#d5e1ee'],
        ) + spots([[22, -132, 7]], '#ffd0c8'),
        {wave: 3, rear: 24, bow: -52},
        {lag: 0.02},
      ),
      joint(
        'tuft',
        'head',
        [26, -178],
        7.5,
        shade('M14 -176 L0 -198 L16 -195 L6 -222 L42 -190 L28 -190 L40 -178Z', ['#fff3a0', '#ffc62e']),
        {wave: 7, rear: 14},
        {lag: 0.08},
      ),
      joint(
        'jaw',
        'head',
        [56, -134],
        8.4,
        shape('M54 -138 H98 Q94 -124 82 -125 Q66 -122 54 -128Z', '#f29a1f') + spots([[87, -130, 3]], '#e0483a'),
        {gape: -28},
      ),
      joint(
        'beak',
        'head',
        [56, -140],
        11,
        shade('M52 -138 Q56 -152 72 -150 Q104 -150 108 -128 Q100 -136 92 -135 Q68 -132 52 -138Z', [
          '#ffdc6b',
          '#ffb02e',
        ]) + mark('M72 -144 h7', INK, 1.8),
        {gape: 8},
      ),
    ],
    eyes: eyes(
      [
        [36, -154, 11],
        [61, -160, 8],
      ],
      {lid: '#55688a'},
    ),
  };
};

const turtle = () => {
  const leg = (name, x, order, color, way) =>
    joint(
      name,
      'body',
      [x, -44],
      order,
      shade(
        `M${x - 18} -50 Q${x} -62 ${x + 18} -50 Q${x + 16} -24 ${x + 23} -4 Q${x} 5 ${x - 21} -3 ` +
          `Q${x - 16} -24 ${x - 18} -50Z`,
        [color, dark(color, 0.2)],
      ) +
        spots(
          [
            [x - 6, -28, 3.6],
            [x + 6, -22, 3],
            [x + 5, -34, 2.4],
          ],
          dark(color, 0.25),
        ) +
        teeth(x - 8, 0, 3, 10, 10, -1),
      {stride: 26 * way, rear: x > 0 ? 26 : -10},
    );
  return {
    color: '#ff8a3c',
    effect: 'fx_fire',
    gait: {rise: 2, beat: 0.36, leap: 30},
    face: [92, -98],
    joints: [
      joint(
        'body',
        'hips',
        [-20, -44],
        6,
        shade('M-88 -46 Q-20 -14 56 -46 Q40 -22 -18 -20 Q-72 -22 -88 -46Z', ['#ffe0a0', '#d9a050']) +
          shade('M-100 -54 Q-94 -134 -18 -138 Q56 -134 64 -54 Q-18 -28 -100 -54Z', ['#8f4a34', '#4d231f']) +
          [
            ['#ff5a1f', 7],
            ['#ffd36b', 2.4],
          ]
            .map(([color, width]) =>
              mark(
                'M-80 -100 L-58 -84 L-66 -52 M-58 -84 L-20 -96 L20 -82 L26 -50 M20 -82 L46 -100 ' +
                  'M-20 -96 V-122 M-20 -96 L-22 -46',
                color,
                width,
              ),
            )
            .join('') +
          stroke('M-100 -54 Q-18 -26 64 -54', '#f2a040', 10) +
          mark('M-72 -51 l-2 9 M-44 -46 l-1 9 M-16 -45 v9 M12 -47 l1 9 M40 -52 l2 9', INK, 1.6) +
          shade('M-58 -126 Q-42 -142 -38 -168 H0 Q4 -142 22 -126 Q-18 -112 -58 -126Z', ['#4a3a44', '#5a2a24']) +
          shade(
            'M-39 -169 Q-19 -176 1 -169 Q4 -160 0 -146 Q-6 -140 -8 -154 Q-14 -158 -16 -138 ' +
              'Q-22 -128 -26 -140 Q-26 -158 -32 -154 Q-42 -148 -39 -169Z',
            ['#ffe066', '#ff6a1f'],
          ),
      ),
      joint(
        'flame',
        'body',
        [-19, -166],
        5,
        shade('M-35 -166 Q-44 -186 -30 -198 Q-28 -190 -24 -190 Q-26 -208 -12 -218 Q-14 -202 -4 -194 Q4 -180 -3 -166Z', [
          '#ff5a1f',
          '#ffb030',
        ]) + tint('M-28 -168 Q-30 -182 -17 -194 Q-6 -180 -10 -168Z', '#fff3a0'),
        {wave: 6},
        {flickers: true},
      ),
      leg('hindFar', -48, 2, '#c8642a', -1),
      leg('foreFar', 46, 2, '#c8642a', 1),
      leg('hindNear', -70, 5.5, '#f09448', 1),
      leg('foreNear', 22, 5.5, '#f09448', -1),
      ...limb(
        'tail',
        'body',
        3,
        [
          [-88, -44, 11],
          [-110, -38, 7],
          [-126, -48, 2],
        ],
        {skin: '#e88a42', under: '#ffd9a0', moves: {wave: 10, stride: 12}},
      ),
      ...limb(
        'neck',
        'body',
        4,
        [
          [40, -54, 21],
          [66, -62, 19],
          [80, -86, 18],
        ],
        {skin: '#f09448', under: '#ffd9a0', side: -1, moves: {wave: 3, rear: 14, bow: -24}},
      ),
      joint(
        'head',
        'neck1',
        [80, -86],
        8,
        shade(
          'M54 -92 Q52 -128 88 -130 Q122 -128 130 -98 L128 -82 L120 -87 Q100 -80 84 -84 Q80 -72 68 -74 Q56 -78 54 -92Z',
          ['#ffbe70', '#ec8a3c'],
        ) +
          spots([[121, -102, 1.7]], INK) +
          spots(
            [
              [66, -112, 4],
              [75, -121, 3],
              [63, -101, 2.6],
            ],
            '#d9702c',
          ),
        {wave: -3, rear: -6, bow: 10},
      ),
      joint(
        'jaw',
        'head',
        [78, -84],
        7.5,
        shape('M72 -90 H122 Q122 -68 98 -66 Q76 -66 72 -80Z', '#ffd9a0') +
          tint('M84 -89 H118 Q104 -78 84 -84Z', '#c8402f'),
        {gape: -26},
      ),
    ],
    eyes: eyes(
      [
        [90, -106, 10],
        [111, -112, 7],
      ],
      {lid: '#c8642a', iris: '#7a2a14'},
    ),
  };
};

const octopus = () => {
  const arm = (name, order, way, lag, points, lift = 0) =>
    limb(
      name,
      'body',
      order,
      points.map(([x, y, r]) => [x * way, y, r]),
      {
        skin: order < 5 ? '#7440b0' : '#9d5fd8',
        under: order < 5 ? '#b48ae0' : '#f3cdf5',
        side: -way,
        suckers: true,
        lag,
        moves: {wave: 7 * way, spread: (9 + lift) * way, stride: 10, rear: way > 0 ? 8 + lift : 0},
      },
    );
  const far = [
    [34, -84, 15],
    [70, -78, 13],
    [96, -98, 10],
    [98, -128, 7.5],
    [112, -146, 5],
    [126, -138, 3],
  ];
  const outer = [
    [30, -72, 17],
    [54, -40, 15],
    [82, -20, 12],
    [110, -24, 9],
    [120, -46, 6],
    [106, -56, 3],
  ];
  const inner = [
    [12, -68, 17],
    [18, -36, 15],
    [30, -12, 11],
    [52, -4, 8],
    [66, -14, 5],
    [60, -26, 3],
  ];
  return {
    color: '#b975ff',
    effect: 'fx_water',
    gait: {rise: 14, beat: 0.5, leap: 44},
    face: [14, -140],
    joints: [
      joint('body', 'hips', [0, -70], 6),
      ...arm('farLeft', 3, -1, 0.1, far),
      ...arm('farRight', 3, 1, 0.3, far, 6),
      ...arm('outerLeft', 5.4, -1, 0.2, outer),
      ...arm('outerRight', 5.4, 1, 0, outer, 4),
      ...arm('innerLeft', 5.8, -1, 0.36, inner, -6),
      ...arm('innerRight', 5.8, 1, 0.14, inner, -6),
      joint(
        'head',
        'body',
        [0, -76],
        8,
        shade(
          'M-46 -76 Q-48 -96 -60 -116 Q-84 -190 -14 -202 Q62 -204 62 -134 Q60 -108 50 -94 Q54 -74 40 -66 ' +
            'Q0 -52 -36 -64Z',
          ['#d3a0f5', '#9d5fd8'],
        ) +
          spots(
            [
              [-44, -150, 9],
              [-30, -174, 6],
              [-48, -128, 5],
              [-24, -154, 3.4],
            ],
            '#a86ae0',
          ) +
          mark('M22 -188 Q42 -182 49 -164', '#f3e0ff', 5) +
          spots(
            [
              [-14, -96, 7],
              [46, -100, 5],
            ],
            '#f59ad0',
          ) +
          mark('M4 -90 Q20 -78 36 -92', INK, 3),
        {wave: 3, rear: 14, bow: -22},
        {lag: 0.04},
      ),
      joint(
        'hat',
        'head',
        [-12, -196],
        9,
        at(-10, -172, HATS.tricorn('#2a2f3f'), 0.72, -12),
        {wave: 4, rear: 16},
        {lag: 0.1},
      ),
    ],
    eyes: eyes(
      [
        [0, -120, 16],
        [37, -122, 13],
      ],
      {lid: '#7a3fb5', iris: '#3a1f5a', white: '#fff8d8'},
    ),
  };
};

const seaHorse = () => {
  const foam = list =>
    spots(
      list.map(([x, y, r]) => [x, y, r + 1]),
      INK,
    ) +
    spots(list, '#ffffff') +
    spots(
      list.map(([x, y, r]) => [x - r * 0.2, y + r * 0.25, r * 0.5]),
      '#c9ecf9',
    );
  const silver = {skin: '#c3d4e8', under: '#fff6df', crest: '#6fd0f0'};
  return {
    color: '#9fe0ff',
    effect: 'fx_water',
    gait: {rise: 12, beat: 0.4, leap: 34, floats: true},
    face: [30, -178],
    joints: [
      joint(
        'body',
        'hips',
        [0, -100],
        6.5,
        mark('M12 -122 q12 4 22 -2 M12 -108 q14 5 26 -1 M8 -94 q13 6 25 1', '#d9b878', 2.2),
        undefined,
        {flat: true},
      ),
      ...limb(
        'tail',
        'body',
        6,
        [
          [6, -110, 34],
          [-6, -76, 25],
          [-20, -46, 16],
          [-10, -20, 12],
          [16, -16, 9],
          [28, -34, 7],
          [16, -46, 5],
          [8, -36, 3],
        ],
        {...silver, moves: {wave: 4, stride: 7, rear: -5, spread: -4}},
      ),
      ...limb(
        'neck',
        'body',
        6,
        [
          [6, -110, 34],
          [0, -144, 23],
          [4, -172, 20],
        ],
        {...silver, side: -1, moves: {wave: 1.5, rear: 9, bow: -16}},
      ),
      joint(
        'fin',
        'body',
        [-24, -100],
        4,
        shade('M-20 -120 Q-54 -146 -82 -132 Q-72 -120 -88 -108 Q-74 -100 -84 -82 Q-68 -82 -66 -64 Q-40 -70 -20 -84Z', [
          '#bff3ff',
          '#4fb4e8',
        ]) + mark('M-30 -112 L-68 -126 M-30 -104 L-72 -106 M-30 -96 L-68 -86', '#ffffff', 2.4),
        {wave: 9, stride: 18, spread: -16},
      ),
      joint(
        'paddle',
        'body',
        [0, -116],
        7,
        shade('M4 -120 Q-8 -122 -26 -108 Q-18 -104 -20 -94 Q-10 -96 -6 -86 Q8 -102 4 -120Z', ['#bff3ff', '#4fb4e8']),
        {wave: -16, stride: 24, spread: -50},
        {lag: 0.06},
      ),
      joint(
        'maneLow',
        'neck1',
        [-14, -160],
        5,
        foam([
          [-30, -160, 15],
          [-46, -150, 11],
          [-59, -154, 7],
        ]),
        {wave: 10, rear: -14},
        {lag: 0.14},
      ),
      joint(
        'head',
        'neck1',
        [4, -172],
        8,
        shape('M-6 -200 L-14 -226 L8 -208Z', '#dfe9f5') +
          shade(
            'M-20 -176 Q-20 -210 14 -210 Q38 -208 46 -188 Q58 -180 76 -180 Q90 -182 90 -166 ' +
              'Q88 -152 74 -157 Q54 -160 40 -154 Q-14 -138 -20 -176Z',
            ['#ffffff', '#b5c8dc'],
          ) +
          spots([[80, -173, 1.8]], INK) +
          mark('M72 -164 q8 3 14 -1', INK, 2) +
          spots([[14, -164, 7]], '#ffd0d8') +
          shade('M8 -208 L6 -228 L16 -218 L24 -232 L28 -216 L40 -222 L33 -202Z', ['#fff0a0', '#f2a31b']),
        {wave: -3, rear: 10, bow: -14},
      ),
      joint(
        'mane',
        'head',
        [-10, -196],
        7.5,
        foam([
          [-20, -202, 15],
          [-32, -184, 16],
          [-42, -204, 11],
          [-54, -190, 9],
          [-66, -200, 6],
        ]),
        {wave: 8, rear: -14},
        {lag: 0.08},
      ),
    ],
    eyes: eyes([[24, -184, 11.5]], {iris: '#2f6fb0', lid: '#8fa6c2'}),
  };
};

const dragon = () => {
  const scales = {skin: '#35bdb4', under: '#fff0c0', crest: '#ff8a7a'},
    coral = ['#ffc0a8', '#ff6f6a'];
  const horn = (x, color) =>
    stroke(
      `M${x} -190 Q${x - 6} -210 ${x - 24} -224 M${x - 8} -208 Q${x + 2} -216 ${x} -228 ` +
        `M${x - 14} -215 L${x - 30} -210`,
      color,
      6.5,
    );
  return {
    color: '#4fe0d0',
    effect: 'fx_water',
    gait: {rise: 16, beat: 0.5, leap: 40, floats: true},
    face: [56, -176],
    joints: [
      joint('body', 'hips', [20, -70], 6),
      ...limb(
        'tail',
        'body',
        6,
        [
          [28, -76, 28],
          [14, -42, 26],
          [-22, -32, 23],
          [-50, -56, 20],
          [-66, -88, 16],
          [-92, -96, 12],
          [-106, -118, 8],
        ],
        {...scales, moves: {wave: 5, stride: 10, rear: 3}},
      ),
      joint(
        'fluke',
        'tail5',
        [-106, -118],
        5,
        shade(
          'M-104 -112 Q-136 -120 -136 -150 Q-122 -146 -116 -140 Q-116 -156 -104 -168 ' +
            'Q-100 -152 -100 -142 Q-92 -150 -80 -150 Q-82 -124 -104 -112Z',
          coral,
        ),
        {wave: 14, stride: 16},
        {lag: 0.18},
      ),
      ...limb(
        'neck',
        'body',
        6,
        [
          [28, -76, 28],
          [22, -112, 23],
          [20, -140, 20],
          [34, -164, 19],
        ],
        {...scales, side: -1, moves: {wave: -3, rear: 11, bow: -17}},
      ),
      joint(
        'wing',
        'body',
        [4, -100],
        4,
        shade('M8 -98 Q-6 -142 -52 -162 Q-44 -146 -56 -134 Q-38 -132 -42 -114 Q-24 -116 -18 -96Z', coral) +
          mark('M0 -104 L-44 -150 M-2 -102 L-42 -130', '#fff0e0', 2),
        {wave: 8, spread: -22, stride: 22},
      ),
      joint(
        'pearl',
        'body',
        [40, -90],
        7,
        shade('M56 -84 a21 21 0 1 0 42 0 a21 21 0 1 0 -42 0Z', ['#ffffff', '#ffe6fa', '#b8d8ff']) +
          mark('M66 -90 Q68 -98 77 -99', '#ffffff', 4) +
          stroke('M26 -86 Q38 -60 64 -62', '#4fd6c6', 13) +
          shape('M60 -70 l12 0 l-5 6 l13 1 l-7 6 l-13 3Z', '#fffaf0'),
        {wave: 4, spread: 30},
      ),
      joint(
        'head',
        'neck2',
        [34, -164],
        8,
        horn(52, '#e8605c') +
          horn(30, '#ff8a7a') +
          shade('M16 -182 L-14 -190 L-2 -174 L-18 -164 L-2 -160 L-8 -144 L18 -152Z', coral) +
          shade(
            'M8 -168 Q8 -200 42 -200 Q66 -200 74 -182 Q84 -180 92 -184 Q110 -184 110 -166 ' +
              'Q108 -154 92 -154 L48 -152 Q40 -140 26 -142 Q8 -148 8 -168Z',
            ['#8ff0e0', '#35bdb4'],
          ) +
          spots([[100, -174, 2.2]], INK) +
          spots(
            [
              [22, -178, 3],
              [18, -168, 2.4],
              [27, -160, 2.4],
            ],
            '#239a98',
          ) +
          teeth(66, -154, 1, 7, 8) +
          teeth(86, -154, 1, 7, 8),
        {wave: 6, rear: -8, bow: 12},
      ),
      joint(
        'jaw',
        'head',
        [42, -154],
        7.5,
        shape('M34 -160 H100 Q100 -140 78 -139 Q44 -134 34 -148Z', '#fff0c0') +
          tint('M48 -159 H94 Q74 -146 48 -153Z', '#d9485a'),
        {gape: -30},
      ),
      joint(
        'whisker',
        'head',
        [102, -162],
        7.4,
        stroke('M102 -162 Q126 -164 122 -144 Q118 -128 132 -124', '#ffd36b', 2.4),
        {wave: 14, rear: -20},
        {lag: 0.12},
      ),
    ],
    eyes: eyes(
      [
        [46, -177, 11],
        [67, -186, 7],
      ],
      {lid: '#1f8f96', iris: '#d9661f'},
    ),
  };
};

const BEASTS = {1: turtle, 2: octopus, 3: seaHorse, 4: dragon, 5: gull};

export const beast = (id, aims) => {
  const {color, effect, gait, face, joints, eyes: look} = BEASTS[id]();
  const all = [
    ...joints,
    ...MOODS.map((mood, i) => joint(mood, 'head', face, 10, look(mood), undefined, {alpha: i ? 0 : 1, flat: true})),
  ];
  const pivots = Object.fromEntries([['hips', [0, 0]], ...all.map(({name, pivot}) => [name, pivot])]);
  const parts = [
    ...groundParts(color),
    {name: 'hips', parent: '', x: 0, y: 0},
    ...all.map(({pivot: [x, y], drawing, ...part}) => ({
      ...part,
      x: x - pivots[part.parent][0],
      y: pivots[part.parent][1] - y,
      body: drawing && at(-x, -y, drawing),
    })),
  ];

  const effects = {attack: 'fx_hit', skills: aims.map(({helps}) => (helps ? 'fx_heal' : effect))};
  // A skill for its own side is cast from where the beast stands.
  const [first, ...further] = aims.map(({helps, all: isForAll}) => ({
    ...(helps && {Pos: [0, 0]}),
    effectTarget: isForAll ? 'All' : 'One',
    EffectMyTeam: helps,
    MoveTime: 0.36,
  }));
  const {Pos: Pos2, ...aim} = first;
  const config = {
    ...aim,
    Pos2,
    effectTarget1: 'One',
    skill: further,
    EffectList: [...new Set([effects.attack, ...effects.skills])],
  };
  const portrait = still(parts, 256, 256, 1.7, [face[0], -face[1]], backdrop(256, dark(color, 0.12)));
  return {
    ...creaturePictures(`data/gp/a/${id}`, parts, portrait, {'250x250': [250, 250]}),
    [`data/gp/h/${id}`]: bundle(parts, animalMotions(parts, gait, effects), config),
  };
};
