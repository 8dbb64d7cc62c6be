// Where the bosses are met: the stormy strait out of which the world's boss rises, and the grotto of the guild's.
import {W, layer, layered} from './backgrounds.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {INK, circle, dark, ellipse, gradient, light, line, path, rect} from './lib/svg.mjs';
import {area, band, bones, clouds, crystal, glints, glow, put, random, ridge, rock, ship, torch} from './scenery.mjs';

const HORIZON = -60;
const fill = color => `fill="${color}"`;

// A needle of rock that stands in the water, lit from the middle of the screen.
const needle = (color, w, h) =>
  path(
    `M${-w} 0 L${-w * 0.6} ${-h * 0.45} L${-w * 0.45} ${-h * 0.5} L${-w * 0.1} ${-h} ` +
      `L${w * 0.25} ${-h * 0.82} L${w * 0.4} ${-h * 0.4} L${w * 0.7} ${-h * 0.3} L${w} 0Z`,
    fill(color),
  ) +
  path(
    `M${-w} 0 L${-w * 0.6} ${-h * 0.45} L${-w * 0.45} ${-h * 0.5} L${-w * 0.1} ${-h} L${-w * 0.2} ${-h * 0.4} ` +
      `L${-w * 0.5} 0Z`,
    fill(light(color, 0.12)),
  ) +
  ellipse(0, 0, w * 1.2, 5, 'fill="#bff0e6" opacity=".45"');
const needles = way =>
  put(
    0,
    HORIZON + 26,
    put(350, -12, needle('#24405a', 44, 130)) +
      put(590, 6, needle('#182c44', 110, 380)) +
      put(460, 14, needle('#1d344d', 66, 220)),
    1,
    way,
  );
const wreck = ship({hull: '#1d344d', trim: '#2f506b', sail: '#39607a', mark: '#39607a', flag: '#39607a'});

export const strait = () =>
  layered('strait', [
    layer(
      'sky',
      -760,
      1520,
      area(-W / 2, -760, W, 760 + HORIZON, ['#0d1230', ['#26285a', 0.5], ['#44607f', 0.82], '#9fd8c0']) +
        glow(0, HORIZON - 60, 440, '#b6ffe0', 0.55) +
        ridge(-W / 2, W / 2, HORIZON, 34, 150, HORIZON + 6, '#456f80', 17) +
        area(-W / 2, HORIZON, W, 760 - HORIZON, ['#58b0ac', ['#1f6a80', 0.1], ['#123c5c', 0.4], '#0a1a33']),
      {scale: 0.6, fill: 'both'},
    ),
    layer(
      'clouds-far',
      -400,
      260,
      clouds(
        [
          [-520, -200, 1.3],
          [-230, -260, 1.1],
          [90, -290, 1.4],
          [330, -190, 1],
          [540, -270, 1.2],
        ],
        '#4a5586',
        '#5f7f9c',
        0.55,
      ),
      {scale: 0.6, drift: [-9, 0]},
    ),
    layer(
      'clouds',
      -580,
      300,
      clouds(
        [
          [-440, -380, 2.3],
          [-130, -430, 2],
          [170, -370, 2.2],
          [460, -420, 2.1],
        ],
        '#1f2350',
        '#373f72',
        0.9,
      ),
      {scale: 0.6, drift: [-20, 0]},
    ),
    layer(
      'rocks',
      -430,
      430,
      needles('') + needles('flip') + put(-250, HORIZON + 14, `<g transform="rotate(-16)">${wreck}</g>`, 0.34),
      {scale: 1},
    ),
    layer('glints', HORIZON, 260, glints(-W / 2, W / 2 - 80, HORIZON + 14, 180, 44, '#c8fff0', 9, 1.1, 0.4), {
      scale: 1,
      drift: [14, 0],
      sway: [0, 4, 3.6],
    }),
    layer(
      'waves',
      190,
      580,
      band(-W / 2, W / 2, 220, 18, 220, 770, '#0f3050', 0.8) + band(-W / 2, W / 2, 330, 22, 330, 770, '#0b213e', 0.9),
      {scale: 0.6, drift: [-22, 0], sway: [0, 7, 4], fill: 'down'},
    ),
  ]);

const fangs = (y, way, color, seed, longest) => {
  const next = random(seed);
  let d = `M${-W / 2} ${y - way * 400} V${y}`;
  for (let x = -W / 2; x < W / 2; x += 66) {
    const length = longest * (0.2 + next() * 0.5 + Math.abs(x) / W);
    d += ` L${x + 10} ${y + way * 14} L${x + 24 + next() * 16} ${y + way * length} L${x + 60} ${y}`;
  }
  return path(`${d} H${W / 2} V${y - way * 400}Z`, fill(color));
};
const grottoWall = way =>
  put(
    0,
    0,
    path('M670 -760 H520 Q470 -420 560 -200 Q490 20 550 220 Q500 480 440 760 H670Z', fill('#17122e')) +
      glow(570, 330, 150, '#b98cff', 0.45) +
      put(570, 400, crystal('#a985ee'), 1.7) +
      put(590, -60, torch(), 1.5) +
      put(470, 470, rock('#221a40', 220, 70)) +
      put(450, 440, bones(), 1.3),
    1,
    way,
  );

export const grotto = () =>
  layered('grotto', [
    layer(
      'cave',
      -760,
      1520,
      area(-W / 2, -760, W, 1520, ['#120e26', ['#33245c', 0.42], ['#245070', 0.66], '#0d1830']) +
        glow(0, 60, 560, '#6fe8d0', 0.3) +
        fangs(-330, 1, '#2b1f50', 3, 230) +
        fangs(250, -1, '#27345e', 8, 170) +
        area(-W / 2, 250, W, 510, ['#2f8a94', ['#17405f', 0.3], '#0b1730']) +
        fangs(-420, 1, '#1b1436', 5, 170) +
        grottoWall('') +
        grottoWall('flip'),
      {scale: 0.9, fill: 'both'},
    ),
    layer(
      'mist',
      150,
      190,
      clouds(
        [
          [-460, 250, 1.6],
          [-60, 270, 1.3],
          [380, 255, 1.7],
        ],
        '#9ff0e0',
        '#9ff0e0',
        0.12,
      ),
      {scale: 0.5, drift: [8, 0]},
    ),
  ]);

// Seen from above; a layout flattens it and lets it turn.
const whirl = () => {
  const [def, deep] = gradient(
    [
      ['#04101f', 0, 0.95],
      ['#0c3a55', 0.5, 0.7],
      ['#1f7a88', 1, 0],
    ],
    'radial',
  );
  const arm = (turn, reach, width, opacity) =>
    `<g transform="translate(160 160) rotate(${turn}) scale(${reach})">${path(
      `M10 0 C40 -50 120 -30 112 50 Q104 104 50 138 Q${98 - width} 96 ${106 - width} 48 C108 -18 44 -40 10 0Z`,
      `fill="#c8fff0" opacity="${opacity}"`,
    )}</g>`;
  return (
    def +
    circle(160, 160, 160, fill(deep)) +
    [0, 72, 144, 216, 288].map(turn => arm(turn, 1, 3, 0.4) + arm(turn + 36, 0.62, 5, 0.28)).join('')
  );
};

// The water before the boss: a crest with foam, which fades to its sides and downwards.
const surf = () => {
  const crests = 'M0 60' + ' q24 4 40 -26 q6 22 40 26'.repeat(8);
  const [waterDef, water] = gradient([
    ['#2f96a4', 0],
    ['#175572', 0.5],
    ['#123c5c', 1, 0],
  ]);
  const [fadeDef, fade] = gradient(
    [
      ['#fff', 0, 0],
      ['#fff', 0.16],
      ['#fff', 0.84],
      ['#fff', 1, 0],
    ],
    'right',
  );
  return `${waterDef}${fadeDef}<mask id="surf">${rect(0, 0, 640, 170, 0, fill(fade))}</mask><g mask="url(#surf)">${path(
    `${crests} V170 H0Z`,
    fill(water),
  )}${path(crests, `fill="none" ${line(6, '#e4fff8')}`)}${glints(20, 580, 78, 130, 12, '#c8fff0', 4, 0.9, 0.5)}</g>`;
};

const buoy = () =>
  path('M24 104 L36 34 H54 L66 104 M30 72 H60', `fill="none" ${line(11)}`) +
  path('M24 104 L36 34 H54 L66 104 M30 72 H60', `fill="none" ${line(5, '#ef7566')}`) +
  path('M36 68 Q35 46 45 46 Q55 46 54 68Z', `fill="#ffd36b" ${line(2.4)}`) +
  circle(45, 22, 12, `fill="#fff0a8" ${line()}`) +
  path('M31 14 L45 3 L59 14Z', `fill="#c8402f" ${line()}`) +
  path('M8 100 H82 Q80 128 45 130 Q10 128 8 100Z', `fill="#c8402f" ${line()}`) +
  path('M12 110 H78 L74 119 H16Z', fill('#fff6df')) +
  ellipse(45, 128, 44, 7, 'fill="#c8fff0" opacity=".6"');

const horn = () =>
  path('M8 40 Q30 38 46 12 L60 46 Q34 52 10 48Z', `fill="#f6e7c6" ${line()}`) +
  path('M24 36 L27 49 M36 27 L42 49', `fill="none" ${line(4, '#f2a31b')}`) +
  `<g transform="rotate(-22 53 29)">${ellipse(53, 29, 7, 19, `fill="#8a5a33" ${line()}`)}</g>` +
  rect(3, 37, 8, 14, 3, `fill="#ffd36b" ${line(2.4)}`);

// The mouth of a den, in which a boss of the guild stands.
const den = (stone, shine) => {
  const [def, inside] = gradient([dark(shine, 0.82), dark(shine, 0.3)]);
  return (
    def +
    path('M6 196 L4 96 L22 40 L62 10 L110 3 L158 10 L198 40 L216 96 L214 196Z', `${fill(stone)} ${line()}`) +
    path('M22 40 L62 10 L110 3 L158 10 L110 12 L66 19 L30 46 L12 98Z', fill(light(stone, 0.25))) +
    path('M24 196 V104 Q28 28 110 24 Q192 28 196 104 V196Z', `${fill(inside)} ${line()}`) +
    path(
      'M4 96 L24 104 M22 40 L44 56 M62 10 L74 30 M158 10 L146 30 M198 40 L176 56 M216 96 L196 104 M6 150 H24 ' +
        'M196 150 H214',
      `fill="none" ${line(2.4)}`,
    ) +
    glow(110, 130, 66, shine, 0.6) +
    path('M6 196 Q8 176 40 176 H180 Q212 176 214 196Z', `${fill(dark(stone, 0.15))} ${line()}`)
  );
};
const bars = () =>
  [
    [22, 40],
    [52, 14],
    [86, 6],
    [120, 14],
    [150, 40],
  ]
    .map(([x, top]) => rect(x - 4, top, 8, 154 - top, 3, `fill="#7f8ca6" ${line(2.4)}`))
    .join('') + [66, 122].map(y => rect(2, y, 168, 9, 3, `fill="#66748c" stroke="${INK}" stroke-width="2.4"`)).join('');

export const sprites = () =>
  themeAtlas('lair', [
    sprite('lair_whirl', 320, 320, whirl(), {scale: 3}),
    sprite('lair_surf', 640, 170, surf()),
    sprite('lair_buoy', 90, 138, buoy()),
    sprite('lair_horn', 68, 60, horn()),
    sprite('lair_den', 220, 200, den('#77809c', '#5fe0c8')),
    sprite('lair_den_gold', 220, 200, den('#d9a441', '#c07bff')),
    sprite('lair_bars', 172, 156, bars()),
  ]);
