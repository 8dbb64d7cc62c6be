// The emblems of guilds. No two share both shape and colour, so they can be told apart where they are tiny.
import {draw, png} from './lib/image.mjs';
import {INK, at, clip, dark, gradient, icon, light, line, path, starPath} from './lib/svg.mjs';
import {oval} from './things/brush.mjs';

// Around 0,0, reaching 44 units to each side.
const SHAPES = {
  shield: 'M0 -43 Q18 -34 38 -36 V4 Q36 32 0 44 Q-36 32 -38 4 V-36 Q-18 -34 0 -43Z',
  disc: oval(0, 0, 41),
  banner: 'M-35 -41 H35 V43 L0 31 L-35 43Z',
  seal: starPath(0, 0, 44, 0.86, 12),
  nut: 'M0 -44 L39 -22 V22 L0 44 L-39 22 V-22Z',
  kite: 'M0 -44 Q26 -26 44 0 Q26 26 0 44 Q-26 26 -44 0 Q-26 -26 0 -44Z',
};
// The part of the field that is darker.
const FIELDS = [
  'M0 -50 H50 V50 H0Z',
  'M-50 50 L50 -50 V50Z',
  'M-50 8 q12.5 -10 25 0 t25 0 t25 0 t25 0 V50 H-50Z',
  'M-50 -50 H0 V50 H50 V0 H-50Z',
  starPath(0, 0, 70, 0.25, 8),
];
const GOLD = '#ffc443',
  SILVER = '#dfe6ee',
  CREAM = '#fff6df';

// By number, from 1: the picture, the shape, its colour, and the picture's colour.
const EMBLEMS = [
  ['big-wave', 'shield', '#2f7fd8'],
  ['sunrise', 'disc', '#f0702a', '#fff0a0'],
  ['fishing-net', 'nut', '#1f9d8f'],
  ['octopus', 'seal', '#8a4fd8'],
  ['lighthouse', 'banner', '#d8402f'],
  ['palm-tree', 'kite', '#3aa64f'],
  ['skull-crossed-bones', 'shield', '#2c3145'],
  ['anchor', 'disc', '#24468f', GOLD],
  ['crown', 'banner', '#7238b8', GOLD],
  ['sea-dragon', 'seal', '#14806a', '#c8ffb0'],
  ['crossed-swords', 'nut', '#b02838'],
  ['compass', 'kite', '#f0b429'],
  ['sperm-whale', 'disc', '#4fc0e8'],
  ['ship-wheel', 'seal', '#8a5a33', '#ffe0a0'],
  ['trident', 'banner', '#18a0b0', GOLD],
  ['flame', 'kite', '#3a2438', '#ff9a3c'],
  ['sea-turtle', 'shield', '#6ab83a'],
  ['parrot-head', 'nut', '#f5c53a', '#ff6a52'],
  ['cannon', 'nut', '#5f6b82'],
  ['scallop', 'seal', '#f0709a'],
  ['shark-fin', 'kite', '#2458b8'],
  ['crab', 'shield', '#f3e2b8', '#f0604a'],
  ['seagull', 'banner', '#2c3145'],
  ['lightning-trio', 'disc', '#c0307a', '#fff07a'],
];

const emblem = ([picture, shape, color, charge = CREAM], i) => {
  const d = SHAPES[shape],
    metal = i % 3 === 2 ? SILVER : GOLD;
  const [rimDef, rim] = gradient([light(metal, 0.5), metal, dark(metal, 0.25)]);
  const [fieldDef, field] = gradient([light(color, 0.22), color]),
    [chargeDef, paint] = gradient(['#ffffff', charge]);
  return (
    rimDef +
    fieldDef +
    chargeDef +
    at(0, 2.4, path(d, 'fill="#000" opacity=".25"')) +
    path(d, `fill="${rim}" ${line(3)}`) +
    at(
      0,
      0,
      path(d, `fill="${field}"`) +
        clip(
          path(d, ''),
          path(FIELDS[i % FIELDS.length], 'fill="#10142a" opacity=".2"') +
            path('M-50 -50 H50 V-26 Q0 -30 -50 -6Z', 'fill="#fff" opacity=".16"'),
        ) +
        path(d, `fill="none" ${line(2.2)}`),
      0.84,
    ) +
    icon(picture, 0, -1, 47, INK, 2.6) +
    icon(picture, 0, -1, 47, charge === CREAM ? paint : charge)
  );
};

export const emblems = () =>
  Object.fromEntries(
    EMBLEMS.map((row, i) => [`data/b/i/${i + 1}.png`, png(draw(at(48, 47, emblem(row, i)), 96, 96, 3))]),
  );
