// What heroes hold. The hand grips at 0,0; the thing points up (y downwards, so towards negative y).
import {INK, circle, dark, path, starPath} from './lib/svg.mjs';

const STEEL = '#dfe6ee',
  IRON = '#8d99ab',
  WOOD = '#a66f3f',
  GOLD = '#ffbd50';
export const shape = (d, fill, more = '') =>
  path(d, `fill="${fill}" stroke="${INK}" stroke-width="2.2" stroke-linejoin="round" stroke-linecap="round" ${more}`);
export const stroke = (d, color, width) =>
  path(d, `fill="none" stroke="${INK}" stroke-width="${width + 2.4}" stroke-linecap="round" stroke-linejoin="round"`) +
  path(d, `fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"`);
export const mark = (d, color, width = 1.8, opacity = 1) =>
  path(
    d,
    `fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" ` +
      `stroke-linejoin="round" opacity="${opacity}"`,
  );
export const dot = (x, y, r, fill) => circle(x, y, r, `fill="${fill}" stroke="${INK}" stroke-width="2"`);
const turned = (angle, x, y, body) => `<g transform="translate(${x} ${y}) rotate(${angle})">${body}</g>`;

const blade = (d, shine) => shape(d, STEEL) + mark(shine, '#ffffff', 2.2, 0.9);
const hilt = (guard = GOLD, grip = '#6b3f22') =>
  stroke('M0 8 V-4', grip, 4.4) + shape('M-11 -4 Q0 -9 11 -4 L10 -9 Q0 -14 -10 -9Z', guard) + dot(0, 10, 3.4, guard);
const fan = color =>
  shape('M0 4 L-34 -34 Q-24 -56 0 -58 Q24 -56 34 -34Z', color) +
  mark('M0 2 L-22 -46 M0 2 L-8 -54 M0 2 L8 -54 M0 2 L22 -46', dark(color, 0.35), 2) +
  mark('M-33 -34 Q-22 -54 0 -56 Q22 -54 33 -34', GOLD, 3.4) +
  dot(0, 3, 3.2, GOLD);

export const WEAPONS = {
  oar: () =>
    stroke('M0 18 V-42', WOOD, 5) +
    shape('M-8 -40 Q-12 -66 -8 -74 L-3 -68 L1 -80 L5 -70 L9 -76 Q12 -60 8 -40 Q0 -34 -8 -40Z', '#c48a52') +
    mark('M0 -44 V-62', '#8a5a33', 2),
  needle: () =>
    stroke('M0 14 L0 -62', STEEL, 4) +
    shape('M-5 10 Q0 30 5 10 Q5 2 0 2 Q-5 2 -5 10Z', STEEL) +
    shape('M-1.4 10 Q0 18 1.4 10Z', INK) +
    mark('M0 22 Q-14 30 -18 16 Q-22 4 -28 12', '#f3f0e2', 2.4),
  anchor: () =>
    stroke('M0 26 V-50', IRON, 8) +
    shape('M-32 -40 Q-30 -74 0 -78 Q30 -74 32 -40 L23 -46 Q18 -62 0 -64 Q-18 -62 -23 -46Z', IRON) +
    shape('M-40 -38 L-29 -56 L-19 -40Z M40 -38 L29 -56 L19 -40Z', IRON) +
    stroke('M-14 12 H14', '#8a5a33', 6) +
    path('M0 31 m-8 0 a8 8 0 1 0 16 0 a8 8 0 1 0 -16 0', `fill="none" stroke="${INK}" stroke-width="7"`) +
    path('M0 31 m-8 0 a8 8 0 1 0 16 0 a8 8 0 1 0 -16 0', `fill="none" stroke="${IRON}" stroke-width="3"`) +
    mark('M-2 -44 V4', '#ffffff', 2, 0.5),
  ladle: () =>
    stroke('M0 12 V-44', '#b9814a', 4.2) +
    shape('M-12 -44 H14 Q14 -28 1 -28 Q-12 -28 -12 -44Z', STEEL) +
    shape('M-12 -44 Q1 -52 14 -44 Q1 -38 -12 -44Z', '#e0762a'),
  bomb: () =>
    dot(0, -14, 15, '#39435a') +
    shape('M-5 -30 H5 V-25 H-5Z', IRON) +
    mark('M0 -30 Q2 -42 12 -40', '#d9b57a', 3) +
    path(starPath(14, -42, 8, 0.45, 7), 'fill="#ffd36b" stroke="#f2741b" stroke-width="2"') +
    mark('M-9 -18 Q-8 -25 -2 -26', '#ffffff', 2.6, 0.7),
  shellStaff: () =>
    stroke('M0 28 V-44', '#3f8fa8', 5) +
    shape('M0 -40 Q-24 -48 -20 -66 Q-10 -82 0 -78 Q10 -82 20 -66 Q24 -48 0 -40Z', '#ffd9c4') +
    mark('M0 -42 L-13 -66 M0 -42 L0 -72 M0 -42 L13 -66', '#e59a86', 2.4) +
    dot(0, -42, 4.4, '#ffffff'),
  sabre: () =>
    blade('M-4 -8 Q-2 -46 12 -72 Q14 -40 5 -8Z', 'M1 -14 Q2 -42 9 -60') + hilt() + mark('M8 -5 Q16 4 2 11', GOLD, 3.4),
  cutlass: () =>
    blade('M-5 -8 Q-8 -46 4 -68 Q18 -56 8 -8Z', 'M0 -14 Q-2 -42 4 -58') +
    hilt(IRON) +
    mark('M9 -5 Q16 4 2 11', IRON, 3.2),
  sword: () => blade('M-6 -8 V-60 L0 -72 L6 -60 V-8Z', 'M-2 -14 V-58') + hilt(),
  rapier: () =>
    stroke('M0 -6 V-76', STEEL, 2.6) +
    shape('M-11 -4 Q-10 -14 0 -14 Q10 -14 11 -4 Q0 2 -11 -4Z', GOLD) +
    stroke('M0 9 V0', '#6b3f22', 4) +
    mark('M8 -4 Q14 6 1 11', GOLD, 2.6),
  trident: (c = '#3d7fa8') =>
    stroke('M0 34 V-50', '#8a5a33', 4.6) +
    stroke('M-14 -66 Q-14 -48 0 -48 Q14 -48 14 -66', c, 4.2) +
    stroke('M0 -48 V-72', c, 4.2) +
    shape('M-20 -64 L-14 -80 L-8 -64Z M-6 -70 L0 -88 L6 -70Z M8 -64 L14 -80 L20 -64Z', c) +
    dot(0, -47, 4, GOLD),
  blackTrident: () => WEAPONS.trident('#3a2f4f') + mark('M-9 -52 Q-20 -44 -17 -36 M9 -52 Q19 -46 18 -36', '#7d3fb0', 3),
  lute: () =>
    stroke('M0 -10 V-54', '#8a5a33', 5.4) +
    shape('M-7 -54 H7 L9 -68 H-9Z', '#6b3f22') +
    shape('M0 22 Q-20 20 -19 0 Q-17 -16 0 -18 Q17 -16 19 0 Q20 20 0 22Z', '#d98f45') +
    circle(0, -2, 5.6, `fill="#5a3417" stroke="${GOLD}" stroke-width="2"`) +
    mark('M-2 14 V-54 M2 14 V-54', '#fff3d6', 1.1) +
    mark('M-8 13 H8', '#5a3417', 3),
  moonLute: () =>
    stroke('M0 -12 V-52', '#5b3a78', 5) +
    shape('M-7 -52 H7 L9 -66 H-9Z', '#43237a') +
    circle(0, 2, 21, `fill="#ffe9b0" stroke="${INK}" stroke-width="2.2"`) +
    path('M6 -12 A15 15 0 1 0 12 12 A12 12 0 0 1 6 -12Z', 'fill="#f2b84a"') +
    mark('M-2 16 V-52 M2 16 V-52', '#6b4a72', 1.1),
  mallet: () =>
    stroke('M0 20 V-42', WOOD, 5) +
    shape('M-22 -66 Q-25 -54 -22 -42 H22 Q25 -54 22 -66Z', '#c48a52') +
    mark('M-15 -65 V-43 M15 -65 V-43', '#5d3a1e', 3.2) +
    mark('M-8 -61 H8', '#ffffff', 2, 0.4),
  pearl: () =>
    shape('M-20 -14 Q-22 -34 0 -38 Q22 -34 20 -14 Q10 -8 0 -8 Q-10 -8 -20 -14Z', '#f7b7c9') +
    mark('M-12 -14 L-9 -32 M0 -11 V-35 M12 -14 L9 -32', '#d77f9b', 2) +
    shape('M-20 -12 Q-14 6 0 6 Q14 6 20 -12 Q0 -2 -20 -12Z', '#ffd6e2') +
    dot(0, -12, 8, '#ffffff') +
    mark('M-4 -14 Q-3 -18 1 -18', '#bfe8f2', 2),
  scimitar: () =>
    blade('M-4 -8 Q-12 -44 10 -74 Q26 -60 16 -46 Q4 -30 6 -8Z', 'M0 -14 Q-4 -42 10 -64') + hilt('#e0762a'),
  lantern: () =>
    stroke('M0 34 V-54', '#6b4326', 4.4) +
    stroke('M0 -54 Q2 -66 16 -62', '#39435a', 3.4) +
    mark('M16 -62 V-54', INK, 2.4) +
    shape('M8 -54 H24 L26 -34 H6Z', '#ffe27a') +
    shape('M6 -54 L16 -62 L26 -54Z M5 -34 H27 V-30 H5Z', '#39435a') +
    path(starPath(16, -43, 6.6, 0.4, 4), 'fill="#ffffff"'),
  book: () =>
    shape('M-20 -26 H16 Q20 -26 20 -22 V14 Q20 18 16 18 H-20Z', '#7a3f2a') +
    shape('M-16 -22 H17 V12 H-16Z', '#c2603a') +
    shape('M-20 18 H17 V13 H-20Z', '#fff3d6') +
    stroke('M-20 -12 H20 M-20 4 H20', IRON, 3.2) +
    dot(12, -4, 4, GOLD),
  slingshot: () =>
    stroke('M0 14 V-12 L-12 -30 M0 -12 L12 -30', '#8a5a33', 5) +
    mark('M-12 -30 Q0 -16 12 -30', '#c8402f', 3.4) +
    dot(0, -23, 5, IRON),
  jellyfish: () =>
    stroke('M0 18 V-36', '#7a4bc0', 3.6) +
    mark(
      'M-20 -38 Q-26 -20 -18 -10 M-10 -36 Q-14 -20 -8 -6 M10 -36 Q14 -20 8 -8 M20 -38 Q26 -22 18 -12',
      '#e9a6e8',
      3.2,
    ) +
    shape(
      'M-30 -36 Q-30 -66 0 -68 Q30 -66 30 -36 Q22 -30 15 -36 Q8 -30 0 -36 Q-8 -30 -15 -36 Q-22 -30 -30 -36Z',
      '#f3a6e0',
    ) +
    mark('M-18 -46 Q-16 -58 -4 -61', '#ffffff', 3.4, 0.8),
  gourd: () =>
    stroke('M0 32 V-50', '#8a6a3a', 4.4) +
    stroke('M0 -50 Q-10 -62 4 -66 Q14 -62 8 -54', '#8a6a3a', 4) +
    mark('M-4 -48 V-40', '#c8402f', 2.4) +
    shape('M-12 -18 Q-20 -24 -12 -31 Q-16 -40 -8 -40 Q0 -40 -3 -31 Q5 -24 -3 -18 Q-8 -15 -12 -18Z', '#e0a13a') +
    mark('M-13 -31 H-3', '#c8402f', 2.6),
  chain: () =>
    [0, 1, 2, 3]
      .map(
        i =>
          path(
            `M${i * 3} ${-6 - i * 11} m-4 0 a4 6.4 0 1 0 8 0 a4 6.4 0 1 0 -8 0`,
            `fill="none" stroke="${INK}" stroke-width="6"`,
          ) +
          path(
            `M${i * 3} ${-6 - i * 11} m-4 0 a4 6.4 0 1 0 8 0 a4 6.4 0 1 0 -8 0`,
            `fill="none" stroke="${IRON}" stroke-width="2.8"`,
          ),
      )
      .join('') +
    dot(14, -60, 14, '#5a6478') +
    mark('M6 -64 Q8 -70 14 -71', '#ffffff', 2.6, 0.6),
  sextant: () =>
    stroke('M0 8 L-16 -32 M0 8 L16 -32', GOLD, 3.6) +
    stroke('M-20 -30 Q0 -44 20 -30', GOLD, 5) +
    stroke('M0 8 L5 -38', '#e0962a', 2.8) +
    mark('M-14 -33 L-13 -30 M-7 -36 L-6.4 -33 M0 -37.5 V-34 M7 -36 L6.4 -33 M14 -33 L13 -30', INK, 1.4) +
    dot(0, 6, 5, '#bfe8f2'),
  crystalStaff: () =>
    stroke('M0 34 V-46', '#7f8aa3', 4.8) +
    shape('M0 -46 L-14 -62 L-6 -86 L8 -84 L14 -62Z', '#aee9ff') +
    mark('M0 -46 L-2 -64 L-6 -86 M-2 -64 L14 -62', '#5fb0d3', 1.8) +
    shape('M-14 -46 L-20 -58 L-10 -56Z M12 -46 L20 -56 L10 -56Z', '#d7f5ff') +
    dot(0, -45, 4.4, STEEL),
  club: () =>
    shape('M-4 12 L-8 -44 Q-8 -60 2 -60 Q13 -60 11 -44 L5 12Z', '#b9814a') + stroke('M-8 -34 H10 M-8 -46 H11', IRON, 3),
  knives: () =>
    [-24, 0, 24]
      .map(a =>
        turned(
          a,
          0,
          0,
          shape('M-4 -14 Q-8 -36 0 -54 Q8 -36 4 -14Z', '#cfd8e3') +
            mark('M0 -16 V-46', '#7f8aa3', 1.8) +
            stroke('M0 -4 V-12', '#43237a', 3.4),
        ),
      )
      .join(''),
  turmeric: () =>
    shape('M-18 -22 H18 L13 8 H-13Z', '#d9a85a') +
    mark('M-16 -14 H16 M-14 -4 H14 M-10 -22 L-7 8 M0 -22 V8 M10 -22 L7 8', '#8a5a33', 1.8) +
    shape('M-15 -22 Q-14 -34 -7 -30 Q-4 -42 3 -33 Q10 -40 14 -22Z', '#f09a2a') +
    mark('M-2 -34 Q-6 -46 -14 -46 M4 -34 Q6 -48 14 -50', '#3fa855', 3.4) +
    mark('M-17 -22 Q0 -54 17 -22', '#8a5a33', 3),
  mast: () =>
    stroke('M0 44 V-88', '#b9814a', 8) +
    stroke('M-22 -66 H24', '#8a5a33', 4.4) +
    shape('M-20 -64 H22 Q15 -46 20 -28 Q0 -34 -17 -28 Q-12 -46 -20 -64Z', '#fff6df') +
    mark('M-15 -52 H17 M-14 -42 H16', '#d94b3d', 3.4) +
    shape('M0 -88 H18 L12 -82 L18 -76 H0Z', '#d94b3d'),
  fan: () =>
    fan('#ff7a2e') +
    [
      [-24, -56],
      [0, -64],
      [24, -56],
    ]
      .map(([x, y]) =>
        shape(
          `M${x - 6} ${y + 8} Q${x - 9} ${y - 2} ${x} ${y - 14} Q${x + 9} ${y - 2} ${x + 6} ${y + 8} ` +
            `Q${x} ${y + 12} ${x - 6} ${y + 8}Z`,
          '#ffd36b',
        ),
      )
      .join(''),
  drumstick: () => stroke('M0 10 V-34', '#d9a061', 4) + dot(0, -38, 6, '#fff3d6'),
  watch: () =>
    mark('M0 2 Q-6 -8 0 -14', GOLD, 3) +
    dot(0, -18, 4, GOLD) +
    circle(0, -42, 22, `fill="${GOLD}" stroke="${INK}" stroke-width="2.2"`) +
    circle(0, -42, 16.6, `fill="#fffdf4" stroke="#b8741a" stroke-width="1.8"`) +
    mark('M0 -42 V-53 M0 -42 L8 -37', INK, 2.6) +
    mark('M0 -57 V-55 M0 -29 V-27 M-15 -42 H-13 M13 -42 H15', INK, 2),
  leafStaff: () =>
    stroke('M0 32 Q-4 -10 2 -46 Q8 -64 -6 -70', '#7a5230', 5) +
    shape('M2 -46 Q18 -46 24 -62 Q8 -64 2 -46Z', '#6fd08c') +
    shape('M0 -28 Q-18 -26 -22 -42 Q-6 -44 0 -28Z', '#4fb86c') +
    shape('M-4 -70 Q-24 -66 -26 -84 Q-8 -86 -4 -70Z', '#6fd08c') +
    dot(4, -78, 7, '#ffb3d1') +
    dot(4, -78, 2.4, '#ffe27a'),
  fist: () =>
    shape('M-10 -6 Q-11 -15 0 -15 Q11 -15 11 -5 Q11 8 0 8 Q-10 8 -10 -6Z', '#f3ead2') +
    mark('M-8 -7 L9 -3 M-8 0 L8 4', '#c9b991', 2.2),
  cannon: () =>
    shape('M-12 16 L-15 -34 Q0 -40 15 -34 L12 16 Q0 26 -12 16Z', '#4a5468') +
    shape('M-17 -34 Q0 -44 17 -34 L17 -42 Q0 -52 -17 -42Z', '#5f6b82') +
    path('M-11 -41 Q0 -48 11 -41 Q0 -37 -11 -41Z', `fill="${INK}"`) +
    stroke('M-13 -4 Q0 2 13 -4', GOLD, 3.4) +
    mark('M-8 -28 L-6 10', '#ffffff', 2.6, 0.4),
  harpoon: () =>
    stroke('M0 40 V-56', '#e9e2cf', 4.6) +
    shape('M0 -86 L-11 -62 L-4 -64 V-52 H4 V-64 L11 -62Z', STEEL) +
    mark('M0 20 Q-16 24 -12 36 Q-8 44 -18 46', '#d9b57a', 3),
  rod: () =>
    stroke('M0 32 V-56', '#c9763a', 4.4) +
    stroke('M-9 -40 Q0 -34 9 -40 M-9 -50 Q0 -44 9 -50', '#e5a06a', 3) +
    shape('M2 -92 L-10 -72 H-2 L-6 -56 L10 -78 H2Z', '#ffe95c'),
  axe: () =>
    stroke('M0 22 V-58', WOOD, 5) +
    shape('M2 -56 Q14 -70 30 -64 Q36 -46 28 -28 Q16 -30 2 -38Z', STEEL) +
    mark('M27 -60 Q32 -46 26 -33', '#ffffff', 2.6) +
    shape('M-8 -56 H4 V-38 H-8Z', IRON),
  mop: () =>
    stroke('M0 34 V-46', '#d9a061', 4.4) +
    shape(
      'M-16 -42 Q-26 -62 -14 -74 Q-10 -66 -8 -76 Q-2 -68 0 -80 Q4 -68 9 -76 Q11 -66 16 -72 ' +
        'Q26 -60 15 -42 Q0 -36 -16 -42Z',
      '#f4f6fa',
    ) +
    mark('M-9 -46 L-12 -66 M0 -46 V-70 M8 -46 L11 -66', '#9fb2cc', 2),
  pan: () =>
    stroke('M0 12 V-24', '#39435a', 5) +
    circle(0, -44, 20, `fill="#39435a" stroke="${INK}" stroke-width="2.2"`) +
    circle(0, -44, 14.6, 'fill="#55617a"') +
    path('M-9 -46 Q-8 -56 1 -54 Q11 -54 9 -44 Q8 -35 -1 -36 Q-10 -37 -9 -46Z', 'fill="#ffffff"') +
    circle(0, -45, 4.4, 'fill="#ffbd3b"'),
  spear: () =>
    stroke('M0 42 V-58', WOOD, 4.6) +
    shape('M0 -90 L-9 -68 Q0 -56 9 -68Z', STEEL) +
    mark('M0 -84 V-66', '#ffffff', 2) +
    mark('M-6 -58 Q-8 -50 -12 -50 M6 -58 Q8 -48 12 -49', '#d94b3d', 4),
  compass: () =>
    dot(0, -16, 14, GOLD) +
    circle(0, -16, 9.6, 'fill="#fffdf4"') +
    path('M0 -25 L3 -16 L0 -7 L-3 -16Z', 'fill="#d94b3d"'),
  // for the other hand
  bowShield: () =>
    shape('M-24 -22 Q0 -32 24 -22 Q26 12 0 34 Q-26 12 -24 -22Z', '#9a6538') +
    mark('M-22 -10 Q0 -18 23 -10 M-19 4 Q0 -4 20 4 M-11 18 Q0 13 12 18', '#5d3a1e', 2.2) +
    mark('M0 -26 V30', GOLD, 4) +
    dot(0, -2, 7, GOLD),
  greatShield: () =>
    shape('M-26 -34 Q0 -44 26 -34 V10 Q20 34 0 42 Q-20 34 -26 10Z', '#b9c6d6') +
    shape('M-19 -28 Q0 -35 19 -28 V8 Q14 26 0 33 Q-14 26 -19 8Z', '#2f6fb0') +
    path('M0 -22 L4 -6 H14 L6 2 L10 17 L0 8 L-10 17 L-6 2 L-14 -6 H-4Z', `fill="${GOLD}"`) +
    mark('M-22 -28 V6', '#ffffff', 2.4, 0.7),
  potLid: () =>
    circle(0, 0, 22, `fill="#9aa5b5" stroke="${INK}" stroke-width="2.2"`) +
    circle(0, 0, 16, 'fill="none" stroke="#66728a" stroke-width="2.4"') +
    dot(0, 0, 5, '#6b3f22') +
    mark('M-14 -10 L-9 -5 M8 11 L13 7', '#4a5468', 2.6),
  net: () =>
    mark(
      'M-4 -4 Q-20 4 -18 26 M0 -4 Q-6 12 -4 30 M4 -4 Q12 10 10 26 M-14 6 Q0 14 10 8 M-18 18 Q-2 26 11 19',
      '#e8dcb8',
      2.4,
    ),
  drum: () =>
    shape('M-20 -14 V12 Q0 22 20 12 V-14Z', '#d94b3d') +
    shape('M-20 -14 Q0 -24 20 -14 Q0 -4 -20 -14Z', '#fff3d6') +
    mark('M-19 -8 L-8 14 L0 -5 L8 14 L19 -8', GOLD, 2.4),
  sling: () => '',
};
