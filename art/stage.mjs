// Sprites of the battle's stage: marks on and above the fighters, the curtain, weather. White ones are for tinting.
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {INK, at, circle, gradient, icon, line, path, rect} from './lib/svg.mjs';
import {cloud, gull} from './scenery.mjs';

const filled = (stops, kind, shape) => {
  const [def, fill] = gradient(stops, kind);
  return def + shape(`fill="${fill}"`);
};
const white = (...opacities) => opacities.map((opacity, i) => ['#ffffff', i / (opacities.length - 1), opacity]);
const medal = (name, color) => circle(22, 22, 19, `fill="${color}" ${line(2.6)}`) + icon(name, 22, 22, 27, '#ffffff');

const reticle = () =>
  [
    [INK, 11],
    ['#ff4a3a', 6],
  ]
    .map(([color, width]) =>
      [0, 90, 180, 270]
        .map(angle =>
          at(56, 56, path('M-22 -36 A42 42 0 0 1 22 -36 M0 -48 V-27', `fill="none" ${line(width, color)}`), 1, angle),
        )
        .join(''),
    )
    .join('');

// Stands in for a fighter whose model is missing.
const dummy = () =>
  rect(45, 70, 10, 74, 3, `fill="#8a5a33" ${line()}`) +
  rect(8, 66, 84, 11, 5, `fill="#b9814a" ${line()}`) +
  rect(28, 56, 44, 58, 16, `fill="#e3c997" ${line()}`) +
  circle(50, 33, 27, `fill="#f6e7c6" ${line()}`) +
  path('M36 25 l9 9 m0 -9 l-9 9 M56 25 l9 9 m0 -9 l-9 9 M41 46 H60', `fill="none" ${line()}`);

const ghost = () =>
  path('M8 58 V28 Q8 4 30 4 Q52 4 52 28 V58 L43 50 L36 59 L29 50 L21 59 L15 50Z', `fill="#f4f8ff" ${line(2.6)}`) +
  circle(22, 27, 4, `fill="${INK}"`) +
  circle(38, 27, 4, `fill="${INK}"`) +
  `<ellipse cx="30" cy="39" rx="4" ry="5" fill="${INK}"/>`;

// Holds the crew's panels at the lower edge. Its corners show only in a wide window, with the ground beside them.
const dock = () =>
  filled(['#2b3f66', '#16213a'], 'down', fill => rect(2, 2, 92, 140, 30, `${fill} ${line(3)}`)) +
  rect(5.5, 5.5, 85, 140, 27, 'fill="none" stroke="#ffbd50" stroke-width="3.5"');

// One cloth of the sail; the curtain lays them side by side.
const cloth = color =>
  filled(
    [
      ['#000000', 0, 0.16],
      ['#ffffff', 0.35, 0.14],
      ['#000000', 1, 0.2],
    ],
    'right',
    fill =>
      rect(0, 0, 80, 16, 0, `fill="${color}"`) +
      rect(0, 0, 80, 16, 0, fill) +
      rect(0, 0, 2, 16, 0, `fill="${INK}" opacity=".4"`),
  );

export const sprites = () => {
  return themeAtlas('stage', [
    sprite('stage_reticle', 112, 112, reticle()),
    sprite(
      'stage_ring',
      128,
      44,
      '<ellipse cx="64" cy="22" rx="58" ry="17" fill="#fff" fill-opacity=".22" stroke="#fff" stroke-width="4"/>',
    ),
    sprite('stage_dock', 96, 96, dock(), {border: [36, 36, 36, 4]}),
    sprite('stage_dummy', 100, 148, dummy()),
    sprite('stage_ghost', 60, 64, ghost()),
    sprite('stage_stun', 44, 44, medal('knocked-out-stars', '#f2a31b')),
    sprite('stage_silence', 44, 44, medal('silenced', '#7a4bc0')),
    sprite('stage_cloth_red', 80, 16, cloth('#c8402f')),
    sprite('stage_cloth_light', 80, 16, cloth('#f6e7c6')),
    sprite(
      'stage_band',
      32,
      128,
      filled(white(0.95, 0.55, 0.95), 'down', fill => rect(0, 0, 32, 128, 0, fill)),
    ),
    sprite(
      'stage_fade',
      128,
      16,
      filled(white(0, 1, 1, 0), 'right', fill => rect(0, 0, 128, 16, 0, fill)),
    ),
    sprite(
      'stage_streak',
      128,
      6,
      filled(white(0, 1, 0), 'right', fill => rect(0, 1, 128, 4, 2, fill)),
    ),
    sprite(
      'stage_bolt',
      120,
      40,
      filled(white(0, 0.5, 1), 'right', fill => path('M0 20 L98 3 A17 17 0 0 1 98 37Z', fill)),
    ),
    sprite(
      'stage_pillar',
      64,
      128,
      filled(white(0, 0.9), 'down', fill => path('M0 0 H64 L54 120 Q32 132 10 120Z', fill)),
    ),
    sprite('stage_cloud', 190, 80, cloud(95, 62, 1, '#ffffff', '#dcebf5', 1)),
    sprite('stage_gull', 64, 32, at(32, 18, gull())),
    sprite('stage_fish', 48, 28, path('M46 14 Q30 -2 14 12 L2 4 V24 L14 16 Q30 30 46 14Z', 'fill="#fff"')),
  ]);
};
