// What stands on the islands of the charts, beside the plants and houses of scenery.mjs. Feet at 0,0, y downwards.
import {circle, dark, light, path, rect} from './lib/svg.mjs';
import {cloud, glow} from './scenery.mjs';

const DOOR = 'fill="#2a2320"',
  WOOD = '#a8703c';
const fill = color => `fill="${color}"`,
  pen = (color, width) => `fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round"`;

export const tower = (wall, roof) =>
  path('M-18 0 L-15 -70 H15 L18 0Z', fill(wall)) +
  path('M4 0 L3 -70 H15 L18 0Z', fill(dark(wall, 0.18))) +
  path('M-21 -70 H21 V-80 H-21Z', fill(light(wall, 0.2))) +
  path('M-19 -80 L0 -108 L19 -80Z', fill(roof)) +
  path('M-5 -44 Q0 -52 5 -44 V-32 H-5Z', DOOR);
export const clockTower = (wall, roof) =>
  tower(wall, roof) +
  circle(0, -50, 12, 'fill="#fff6df" stroke="#2a2320" stroke-width="2"') +
  path('M0 -58 V-50 L6 -47', pen('#2a2320', 2));
export const lighthouse = () =>
  glow(0, -92, 44, '#fff0a0', 0.9) +
  path('M-20 0 L-12 -80 H12 L20 0Z', fill('#fff6e6')) +
  path('M-18 -18 L-16.3 -36 H16.3 L18 -18Z M-14.6 -54 L-13 -70 H13 L14.6 -54Z', fill('#d94b3d')) +
  rect(-9, -100, 18, 18, 0, fill('#ffe27a')) +
  rect(-17, -85, 34, 6, 2, fill('#39302a')) +
  path('M-14 -100 L0 -114 L14 -100Z', fill('#d94b3d')) +
  path('M-5 0 V-10 Q0 -16 5 -10 V0Z', DOOR);
export const keep = (wall, w = 84, h = 44) =>
  rect(-w / 2, -h, w, h, 0, fill(wall)) +
  Array.from({length: Math.round(w / 18)}, (_, i) =>
    rect(-w / 2 + (i * (w - 11)) / (Math.round(w / 18) - 1), -h - 9, 11, 10, 0, fill(wall)),
  ).join('') +
  rect(-w / 2, -h + 5, w, 5, 0, fill(dark(wall, 0.2))) +
  path('M-11 0 V-18 Q0 -32 11 -18 V0Z', DOOR);
export const palace = (wall, dome) =>
  rect(-52, -36, 104, 36, 0, fill(wall)) +
  rect(-24, -56, 48, 56, 0, fill(light(wall, 0.2))) +
  [
    [-39, -36, 0.55],
    [39, -36, 0.55],
    [0, -56, 1],
  ]
    .map(([x, y, k]) =>
      path(
        `M${x - 25 * k} ${y} q${-8 * k} ${-26 * k} ${25 * k} ${-46 * k} q${33 * k} ${20 * k} ${25 * k} ${46 * k}Z`,
        fill(dome),
      ),
    )
    .join('') +
  path(
    'M-10 0 V-22 Q0 -38 10 -22 V0Z M-43 -12 V-22 Q-39 -28 -35 -22 V-12Z M35 -12 V-22 Q39 -28 43 -22 V-12Z',
    fill(dark(dome, 0.5)),
  );
export const peak = (stone, top = light(stone, 0.3)) =>
  path('M-62 0 L-34 -58 L-22 -46 L2 -98 L30 -50 L40 -60 L64 0Z', fill(stone)) +
  path('M2 -98 L30 -50 L40 -60 L64 0 H16 L20 -34 L4 -56Z', fill(dark(stone, 0.2))) +
  path('M2 -98 L-13 -66 L-2 -72 L6 -62 L18 -70Z', fill(top));
export const cave = stone =>
  path('M-58 0 Q-56 -50 -22 -66 Q4 -84 30 -60 Q58 -48 60 0Z', fill(stone)) +
  path('M30 -60 Q58 -48 60 0 H32 Q42 -34 30 -60Z', fill(dark(stone, 0.2))) +
  path('M-24 0 Q-26 -42 0 -44 Q24 -42 22 0Z', DOOR) +
  circle(-6, -22, 2.6, fill('#ffe27a')) +
  circle(5, -22, 2.6, fill('#ffe27a'));
export const volcano = () =>
  cloud(8, -92, 0.32, '#b59aa0', '#8a6a70', 1) +
  path('M-70 0 Q-34 -40 -20 -80 H18 Q36 -36 72 0Z', fill('#6b3a3a')) +
  path('M-20 -80 Q-12 -60 -18 -40 Q-6 -30 -4 -6 L6 -6 Q0 -34 12 -44 Q6 -62 18 -80 Q0 -88 -20 -80Z', fill('#ff8a3a')) +
  glow(0, -78, 36, '#ffd36b', 0.8);
export const tent = color =>
  path('M-38 0 V-26 L0 -62 L38 -26 V0Z', fill('#fff6df')) +
  path('M0 -62 L-24 -26 V0 H-38 V-26Z M0 -62 L24 -26 V0 H38 V-26Z', fill(color)) +
  path('M-11 0 L0 -28 L11 0Z', DOOR) +
  path('M-1 -60 V-80 L18 -73 L2 -68 V-60Z', fill(color));
export const mill = () =>
  tower('#f0dcb8', '#8a5a33') +
  [20, 110, 200, 290]
    .map(angle => path('M-2 -66 V-114 H13 V-78 H2 V-66Z', `${fill('#fff6df')} transform="rotate(${angle} 0 -66)"`))
    .join('') +
  circle(0, -66, 5, fill('#5d3a1e'));
export const jetty = () =>
  [-24, 0, 24].map(x => rect(x - 3, -16, 6, 24, 2, fill(dark(WOOD, 0.35)))).join('') +
  path('M-34 -12 H34 L38 0 H-38Z', fill(WOOD)) +
  path('M-18 -12 L-20 0 M0 -12 V0 M18 -12 L20 0', pen(dark(WOOD, 0.35), 2));
export const boat = (sail = '#fff6df') =>
  path('M-2 -10 V-58 Q24 -38 24 -16 H2 V-10Z', fill(sail)) +
  path('M-30 -12 H32 Q24 4 12 4 H-16 Q-26 0 -30 -12Z', fill(WOOD));
export const wreck = (hull, sail) =>
  path('M4 -20 L22 -96 L28 -94 L12 -20Z', fill(dark(hull, 0.3))) +
  path('M24 -88 L62 -76 L50 -66 L56 -52 L40 -56 L36 -42 L16 -52Z', fill(sail)) +
  path('M-56 0 L-62 -44 L-30 -30 L-22 -38 L-10 -24 L50 -16 L56 0Z', fill(hull)) +
  path('M-56 -26 L-30 -16 L48 -6', pen(dark(hull, 0.35), 2.4)) +
  circle(-36, -9, 4.6, DOOR);
export const ring = color =>
  path('M-52 0 V-16 H52 V0Z', fill(dark(WOOD, 0.1))) +
  path('M-52 -16 L-40 -32 H40 L52 -16Z', fill('#f0dcb8')) +
  [
    [-50, -16],
    [50, -16],
    [-39, -31],
    [39, -31],
  ]
    .map(([x, y]) => rect(x - 3, y - 26, 6, 26, 2, fill(color)))
    .join('') +
  path('M-50 -36 H50 L39 -51 H-39Z', pen('#fff6df', 2.4));
export const well = stone =>
  rect(-22, -52, 5, 34, 0, fill(WOOD)) +
  rect(17, -52, 5, 34, 0, fill(WOOD)) +
  path('M-32 -48 L0 -68 L32 -48Z', fill('#c8553a')) +
  rect(-26, -24, 52, 24, 5, fill(stone)) +
  path('M-26 -12 H26 M-8 -24 V-12 M10 -12 V0', pen(dark(stone, 0.3), 2));
export const pool = color =>
  `<ellipse cy="-6" rx="44" ry="15" ${fill(color)}/>` +
  path('M-4 -6 q8 -4 12 1 q-6 7 -22 2 q-12 -8 8 -13 q24 -2 34 8', pen(light(color, 0.6), 2.6));
export const whale = color =>
  path(
    'M-52 0 Q-56 -46 -14 -46 Q20 -44 34 -20 Q46 -22 44 -40 Q32 -46 34 -58 Q46 -56 50 -48 Q58 -58 70 -54 ' +
      'Q68 -42 56 -38 Q60 -8 40 0Z',
    fill(color),
  ) +
  path('M-52 0 L-52 -10 Q-20 -4 4 0Z', fill(light(color, 0.5))) +
  circle(-30, -20, 3.4, DOOR) +
  path('M-20 -50 q0 -18 -14 -18 M-20 -50 q0 -22 14 -20', pen('#d9f6fb', 4));
export const rainbow = () =>
  ['#ff8fb0', '#ffe27a', '#8fe0b0', '#8fc6ff']
    .map((color, i) =>
      path(
        `M${-66 + i * 8} 0 A${66 - i * 8} ${78 - i * 8} 0 0 1 ${66 - i * 8} 0 h-8 ` +
          `A${58 - i * 8} ${70 - i * 8} 0 0 0 ${-58 + i * 8} 0Z`,
        fill(color),
      ),
    )
    .join('');
export const twister = color =>
  Array.from(
    {length: 6},
    (_, i) =>
      `<ellipse cx="${Math.round(Math.sin(i * 1.2) * 8)}" cy="${-8 - i * 15}" rx="${10 + i * 6.5}" ` +
      `ry="10" ${fill(i % 2 ? color : dark(color, 0.12))}/>`,
  ).join('');
export const serpent = color =>
  path('M-58 0 Q-42 -44 -22 0 H-34 Q-41 -18 -47 0Z M-12 0 Q6 -50 26 0 H13 Q6 -22 0 0Z', fill(color)) +
  path('M34 0 Q30 -52 54 -54 Q74 -52 76 -38 Q60 -32 52 -36 Q46 -22 49 0Z', fill(color)) +
  circle(58, -46, 2.6, DOOR);
