// Hats, things on a face, clothes, arms and legs. y downwards.
import {INK, at, circle, clip, dark, light, path, rect, starPath} from './lib/svg.mjs';
import {dot, mark, shape, stroke} from './weapons.mjs';

const GOLD = '#ffbd50';

// Around a head that looks to the right: centre of the face 0,0, radius 37. `c` is the hat's colour, `t` its trim.
export const HATS = {
  strawHat: (c = '#e8c878') =>
    shape('M-52 -14 Q-24 -44 0 -66 Q24 -44 54 -10 Q0 6 -52 -14Z', c) +
    mark('M-36 -18 Q0 -4 40 -14 M-22 -34 Q2 -24 26 -32 M-10 -50 Q1 -45 12 -49', dark(c, 0.28), 2) +
    mark('M-2 -62 L-30 -14 M2 -62 L4 -6 M4 -60 L36 -12', dark(c, 0.2), 1.3, 0.8),
  tricorn: (c = '#22314f', t = GOLD) =>
    shape('M-30 -24 Q-26 -58 4 -58 Q32 -56 34 -22Z', light(c, 0.08)) +
    shape('M-50 -34 Q-30 -24 0 -30 Q34 -34 52 -40 Q50 -16 28 -12 Q0 -8 -26 -12 Q-48 -14 -50 -34Z', c) +
    mark('M-47 -32 Q-28 -21 0 -27 Q32 -31 49 -37', t, 3.2),
  admiral: (c = '#5d4a3a', t = GOLD) =>
    shape('M-48 -14 Q-44 -60 6 -64 Q48 -58 54 -10 Q4 -26 -48 -14Z', c) +
    mark('M-45 -18 Q-40 -56 6 -60 Q44 -54 50 -15', t, 3.2) +
    dot(8, -42, 8, '#c8402f') +
    dot(8, -42, 3.4, t) +
    shape('M4 -62 Q0 -80 14 -84 Q24 -76 14 -62Z', '#ffffff'),
  bandana: (c = '#c8402f') =>
    shape('M-38 -10 Q-38 -42 0 -42 Q36 -42 38 -12 Q6 -26 -38 -10Z', c) +
    shape('M-36 -12 Q-50 -18 -58 -8 Q-52 -4 -56 4 Q-42 6 -35 -6Z', dark(c, 0.14)) +
    [
      [-16, -28],
      [2, -33],
      [20, -28],
      [-26, -17],
      [11, -24],
    ]
      .map(([x, y]) => circle(x, y, 2.5, 'fill="#fff" opacity=".9"'))
      .join(''),
  headband: (c = '#c8402f') =>
    shape('M-38 -14 Q0 -30 37 -14 L36 -5 Q0 -20 -37 -4Z', c) +
    shape('M-36 -12 Q-54 -16 -62 -2 Q-52 -2 -54 8 Q-42 4 -35 -5Z', dark(c, 0.14)),
  turban: (c = '#f2b02b') =>
    shape('M-40 -10 Q-46 -52 0 -56 Q46 -52 40 -12 Q0 -28 -40 -10Z', c) +
    mark(
      'M-36 -16 Q-10 -46 26 -52 M-34 -30 Q-12 -50 6 -54 M38 -18 Q10 -32 -20 -24 M36 -34 Q16 -40 2 -38',
      dark(c, 0.3),
      2.2,
    ) +
    dot(10, -32, 5.4, '#5fd0c0'),
  horned: (c = '#3c3550') =>
    shape('M-36 -26 Q-64 -28 -62 -62 Q-50 -44 -28 -44Z M36 -26 Q64 -28 64 -62 Q50 -44 28 -44Z', '#efe3c8') +
    shape('M-40 -6 Q-40 -48 0 -50 Q40 -48 40 -8 L30 -6 Q28 -18 16 -16 L14 2 L8 -14 Q-20 -18 -28 2Z', c) +
    mark('M-30 -30 Q0 -44 30 -30', '#9a5fd0', 3.4) +
    mark('M0 -50 V-18', light(c, 0.25), 2.4),
  helm: (c = '#c3cfdd') =>
    shape('M-41 6 Q-44 -48 0 -50 Q44 -48 41 0 L32 -2 Q30 -16 4 -17 Q-16 -16 -18 12 L-34 20Z', c) +
    mark('M-28 -34 Q0 -46 28 -34 M-36 -10 V6', '#ffffff', 2.6, 0.8) +
    shape('M-6 -48 Q-10 -72 -34 -68 Q-30 -58 -40 -52 Q-24 -48 -2 -46Z', '#2f7fbf') +
    mark('M-18 4 Q-16 -14 4 -16 Q28 -15 33 -4', GOLD, 3),
  feathers: (c = '#e0402f') =>
    [
      [-34, -30, -52, -50],
      [-20, -40, -32, -70],
      [0, -44, -4, -78],
      [18, -40, 26, -68],
    ]
      .map(([x, y, u, v], i) =>
        shape(
          `M${x - 5} ${y + 6} Q${u - 12} ${(y + v) / 2} ${u} ${v} Q${u + 14} ${(y + v) / 2} ${x + 8} ${y + 4}Z`,
          i % 2 ? '#ffbd3b' : c,
        ),
      )
      .join('') +
    shape('M-39 -12 Q-38 -44 0 -45 Q36 -44 38 -14 Q0 -30 -39 -12Z', dark(c, 0.1)) +
    mark('M-36 -18 Q0 -34 35 -19', GOLD, 3.4),
  flowerHat: (c = '#7a2f6b') =>
    HATS.tricorn(c) +
    [0, 72, 144, 216, 288]
      .map(
        a => `<g transform="translate(-24 -36) rotate(${a})">${shape('M0 0 Q-9 -10 0 -17 Q9 -10 0 0Z', '#ffd3ec')}</g>`,
      )
      .join('') +
    dot(-24, -36, 4, '#ffd36b') +
    shape('M-30 -44 Q-44 -66 -58 -62 Q-52 -46 -34 -38Z', '#ffffff'),
  sailor: (c = '#ffffff', t = '#2f6fb0') =>
    shape('M-34 -28 Q-36 -52 0 -54 Q36 -52 36 -28Z', c) +
    shape('M-38 -18 Q-38 -32 0 -33 Q38 -32 38 -20 Q0 -30 -38 -18Z', c) +
    mark('M-35 -24 Q0 -34 35 -25', t, 3.4) +
    shape('M-34 -24 Q-50 -20 -52 -6 Q-44 -8 -40 -2 Q-36 -14 -32 -20Z', t),
  kerchief: (c = '#fff6df') =>
    shape('M-39 -2 Q-42 -44 2 -46 Q36 -44 39 -14 Q8 -32 -18 -22 Q-30 -16 -39 -2Z', c) +
    mark('M-30 -22 Q-10 -38 28 -28', '#d94b3d', 3) +
    shape('M-36 -6 Q-50 2 -52 14 Q-42 10 -36 14 Q-34 4 -34 -4Z', c),
  toque: (c = '#ffffff') =>
    shape('M-28 -30 Q-50 -48 -32 -64 Q-20 -80 0 -70 Q20 -82 34 -64 Q50 -48 30 -30Z', c) +
    shape('M-33 -20 Q0 -34 33 -20 L31 -34 Q0 -46 -31 -34Z', c) +
    mark('M-12 -42 V-56 M8 -43 V-58', '#c9d3e0', 2.2),
  guard: (c = '#9aa5b5') =>
    shape('M-30 -24 Q-28 -54 2 -56 Q30 -54 31 -24Z', c) +
    shape('M-52 -14 Q0 -42 54 -12 Q0 -18 -52 -14Z', dark(c, 0.1)) +
    mark('M2 -54 V-30', '#ffffff', 2.6, 0.6),
  goggles: () =>
    mark('M-37 -20 Q0 -34 36 -20', '#6b3f22', 6) +
    [
      [-2, -27],
      [21, -24],
    ]
      .map(
        ([x, y]) =>
          circle(x, y, 10, `fill="#ffe9a8" stroke="${GOLD}" stroke-width="4.6"`) +
          circle(x, y, 12.4, `fill="none" stroke="${INK}" stroke-width="1.8"`) +
          mark(`M${x - 4} ${y - 2} L${x + 1} ${y - 6}`, '#ffffff', 2.4),
      )
      .join(''),
  divingMask: () =>
    mark('M-38 -18 Q0 -34 36 -22', '#2f7fbf', 5) +
    shape('M-14 -40 Q10 -48 33 -36 Q36 -20 26 -17 Q8 -14 -10 -18 Q-18 -28 -14 -40Z', '#bdf0ff') +
    mark('M-6 -34 L2 -40', '#ffffff', 3) +
    mark('M-12 -39 Q10 -46 31 -35 Q33 -22 25 -20 Q8 -17 -9 -21', GOLD, 2.6),
  leaves: () =>
    [
      [-34, -26, -30],
      [-20, -40, -14],
      [0, -46, 4],
      [20, -41, 26],
      [32, -28, 48],
    ]
      .map(([x, y, a], i) => at(x, y, shape('M0 6 Q-11 -6 0 -22 Q11 -6 0 6Z', i % 2 ? '#8fe07a' : '#4fb86c'), 1, a))
      .join('') +
    dot(8, -40, 5.4, '#ffb3d1') +
    dot(8, -40, 1.8, '#fff3a0'),
  captain: (c = '#2f6fb0', t = GOLD) =>
    HATS.tricorn(c, t) + shape('M8 -36 Q2 -44 -8 -46 Q0 -50 9 -44 Q16 -52 26 -50 Q17 -44 12 -35Z', '#ffffff'),
  crown: () =>
    shape('M-30 -26 L-34 -56 L-16 -42 L2 -62 L18 -42 L36 -54 L32 -24 Q0 -36 -30 -26Z', GOLD) +
    dot(0, -37, 4.6, '#d94b3d') +
    dot(-19, -34, 3, '#4fc3ff') +
    dot(20, -33, 3, '#4fc3ff'),
  moonPin: () =>
    shape('M-30 -38 A15 15 0 1 0 -10 -22 A12 12 0 0 1 -30 -38Z', '#ffe27a') +
    path(starPath(-6, -42, 6), `fill="#fff" stroke="${INK}" stroke-width="1.6"`),
  star: () =>
    mark('M-36 -18 Q0 -32 36 -18', GOLD, 4) +
    path(starPath(16, -28, 11), `fill="#ffe27a" stroke="${INK}" stroke-width="2"`),
  needlePin: () => mark('M-38 -22 L-2 -50', '#dfe6ee', 3) + dot(-2, -50, 3.6, '#d94b3d'),
};

// Worn on the face, under the hat.
export const FACES = {
  eyePatch: () =>
    mark('M-37 -12 Q0 -16 36 -20', INK, 3) + shape('M12 -8 Q22 -12 31 -8 Q33 8 22 14 Q12 8 12 -8Z', '#2a2f3f'),
  beard: (c = '#f2f4f7') =>
    shape(
      'M-32 10 Q-30 26 -18 32 Q-10 62 10 70 Q12 62 18 60 Q34 46 35 14 Q26 20 18 17 Q10 13 4 18 Q-14 26 -32 10Z',
      c,
    ) +
    mark('M-8 34 Q-2 50 8 58 M6 32 Q8 44 14 52 M20 30 Q21 38 20 44', dark(c, 0.2), 2) +
    mark('M5 23 Q13 27 21 22', INK, 2.4),
  shortBeard: (c = '#3a2418') =>
    shape('M-30 12 Q-26 36 4 42 Q30 38 35 14 Q24 22 16 18 Q8 14 2 20 Q-14 28 -30 12Z', c) +
    mark('M5 25 Q13 29 20 25', '#ffffff', 2.6),
  mask: (c = '#2b2140') =>
    shape('M-37 -4 Q-6 -12 36 -12 Q38 2 30 12 Q20 14 14 6 Q8 14 -4 14 Q-18 12 -20 6 L-36 10Z', c) +
    [
      [-3, 3],
      [23, 2],
    ]
      .map(([x, y]) => circle(x, y, 6, 'fill="#fff"') + circle(x + 2, y + 0.6, 2.8, `fill="${INK}"`))
      .join('') +
    shape('M-36 0 Q-50 -4 -56 8 Q-48 8 -48 16 Q-38 14 -34 6Z', c),
  soot: () =>
    circle(-6, 18, 8, 'fill="#2a2a2a" opacity=".35"') +
    circle(26, 13, 6, 'fill="#2a2a2a" opacity=".35"') +
    circle(8, -14, 7, 'fill="#2a2a2a" opacity=".3"'),
  chilli: () => shape('M14 20 Q30 18 40 30 Q26 32 13 25Z', '#e0301e') + mark('M14 22 Q8 20 6 16', '#3fa855', 3),
  scarf: (c = '#f09a2a') =>
    shape('M-32 22 Q0 46 34 20 Q38 34 28 40 Q0 52 -28 40 Q-38 34 -32 22Z', c) +
    mark('M-20 32 L-16 42 M-8 37 L-5 47 M6 38 L7 48 M18 34 L21 43', INK, 3) +
    shape('M-28 36 Q-46 42 -50 60 Q-38 58 -34 64 Q-26 50 -20 42Z', c),
  scar: () => mark('M20 -14 L27 12 M18 -5 L27 -8 M20 4 L29 1', '#9a3a2a', 2.2),
  stubble: () => path('M-22 22 Q0 40 30 20 Q24 34 4 37 Q-14 35 -22 22Z', 'fill="#2a2a2a" opacity=".22"'),
  bandage: () =>
    mark('M-36 -18 Q0 -30 36 -22', '#fff6df', 7) +
    mark('M-36 -21.5 Q0 -33.5 36 -25.5 M-36 -14.5 Q0 -26.5 36 -18.5', '#b9a57c', 1.4),
  warpaint: (c = '#5fd0ff') => mark('M-14 15 L-4 18 M-13 20 L-4 23 M26 13 L33 11 M26 18 L32 16', c, 2.8),
  fangs: () => mark('M6 19 Q14 23 24 17', INK, 2.4) + shape('M8 20 L10 27 L13 21Z M19 20 L21 25 L23 18Z', '#ffffff'),
};

// Bodies: middle of the hips 0,0, neck at 0,-44. The figure looks to the right, so its middle line is right of 0.
const TORSO = 'M-20 -40 Q-10 -47 3 -47 Q14 -47 20 -40 Q25 -20 26 4 Q0 13 -26 4 Q-25 -20 -20 -40Z';
const belt = (color, buckle = GOLD, y = -8) =>
  mark(`M-25 ${y} Q0 ${y + 9} 25 ${y}`, INK, 9.4) +
  mark(`M-24.6 ${y} Q0 ${y + 9} 24.6 ${y}`, color, 6) +
  (buckle ? rect(1, y + 0.4, 9, 8, 2, `fill="${buckle}" stroke="${INK}" stroke-width="1.8"`) : '');
const folds = color => mark('M-17 -30 Q-19 -16 -18 -6 M19 -28 Q21 -18 20 -8', color, 2, 0.35);
export const OUTFITS = {
  wrap: ({coat, trim, inner}) =>
    shape(TORSO, coat) +
    folds(INK) +
    shape('M-5 -47 L6 -24 L15 -45 Q5 -49 -5 -47Z', inner) +
    mark('M-7 -46 L6 -22 L16 -44', trim, 3.2) +
    belt(trim, null),
  coat: ({coat, trim, inner}) =>
    shape(
      'M-20 -40 Q-10 -47 3 -47 Q14 -47 20 -40 Q26 -18 29 13 Q17 17 9 14 L7 8 L3 15 Q-16 19 -30 12 Q-26 -18 -20 -40Z',
      coat,
    ) +
    folds(INK) +
    shape('M-6 -47 L2 14 Q6 9 11 14 L15 -45 Q5 -49 -6 -47Z', inner) +
    shape('M-7 -47 L-13 -32 L-2 -26 L1 -40Z M16 -45 L21 -33 L13 -27 L10 -40Z', light(coat, 0.14)) +
    mark('M-1 -24 L3 13 M14 -25 L10 12', trim, 2.6) +
    [-16, -6, 4].map(y => circle(-6, y, 2, `fill="${trim}"`)).join('') +
    belt('#5d3a1e', trim, -5),
  shirt: ({coat, trim, inner}) =>
    shape(TORSO, inner) +
    clip(
      path(TORSO, ''),
      [-36, -27, -18, -9, 0, 9].map(y => mark(`M-30 ${y} Q0 ${y + 7} 30 ${y}`, coat, 4.4)).join(''),
    ) +
    path(TORSO, `fill="none" stroke="${INK}" stroke-width="2.2"`) +
    shape('M-7 -47 Q4 -36 15 -45 Q5 -50 -7 -47Z', trim) +
    belt('#5d3a1e'),
  vest: ({coat, trim, skin, inner}) =>
    shape(TORSO, inner ?? skin) +
    shape(
      'M-20 -40 Q-14 -46 -8 -47 L-1 -20 L-4 8 Q-16 8 -26 4 Q-25 -20 -20 -40Z ' +
        'M20 -40 Q17 -44 14 -46 L13 -20 L14 7 Q21 6 26 4 Q25 -20 20 -40Z',
      coat,
    ) +
    mark('M-8 -46 L-1.6 -20 L-4 7 M14 -45 L13.4 -20 L14 6', trim, 2.6) +
    belt(trim),
  bare: ({coat, trim, skin}) =>
    shape(TORSO, skin) +
    mark('M-8 -28 Q2 -22 8 -27 M9 -27 Q15 -23 19 -28 M8 -20 V-12', dark(skin, 0.35), 2.2) +
    shape('M-25 -8 Q0 2 25 -8 L27 4 Q0 14 -27 4Z', coat) +
    mark('M-25 -8 Q0 2 25 -8', trim, 3.6),
  armour: ({coat, trim, inner}) =>
    shape('M-26 2 Q0 11 26 2 L29 14 Q0 22 -29 14Z', inner) +
    mark('M-14 8 V17 M0 10 V19 M14 8 V17', INK, 2) +
    shape(TORSO, coat) +
    shape('M-9 -47 Q5 -34 17 -45 L20 -34 Q5 -22 -14 -35Z', light(coat, 0.25)) +
    mark('M5 -27 V5', dark(coat, 0.4), 2.4) +
    mark('M-18 -26 Q-20 -12 -18 -2', '#ffffff', 3, 0.6) +
    mark('M-22 -13 Q0 -5 23 -13', trim, 3.4) +
    [-20, -6].map(y => circle(14, y, 2.2, `fill="${trim}"`)).join(''),
  robe: ({coat, trim, inner}) =>
    shape('M-20 -40 Q-10 -47 3 -47 Q14 -47 20 -40 Q26 -16 31 19 Q0 28 -32 19 Q-26 -16 -20 -40Z', coat) +
    folds(INK) +
    shape('M-6 -47 L4 -28 L15 -45 Q5 -49 -6 -47Z', inner) +
    mark('M4 -28 L5 22', trim, 5) +
    mark('M-31 16 Q0 25 30 16', trim, 4) +
    mark('M-8 -46 L4 -27 L16 -44', trim, 3) +
    belt(dark(coat, 0.3), trim, -10),
  dress: ({coat, trim, inner}) =>
    shape('M-24 -6 Q0 2 24 -6 Q32 6 35 17 Q26 22 18 17 Q9 24 0 19 Q-9 24 -18 17 Q-26 22 -35 17 Q-32 6 -24 -6Z', coat) +
    mark('M-12 1 L-16 15 M1 3 L1 17 M13 1 L17 15', dark(coat, 0.3), 2) +
    shape('M-19 -40 Q-10 -47 3 -47 Q14 -47 19 -40 Q22 -22 23 -5 Q0 3 -23 -5 Q-22 -22 -19 -40Z', light(coat, 0.06)) +
    shape('M-8 -47 Q4 -26 16 -45 Q5 -49 -8 -47Z', inner) +
    mark('M-9 -46 Q4 -24 17 -44', trim, 3) +
    belt(trim, null, -10),
  apron: ({coat, trim, inner}) =>
    OUTFITS.dress({coat, trim, inner}) +
    shape('M-9 -30 Q4 -24 16 -30 L18 -6 Q24 6 22 14 Q6 22 -12 15 Q-13 2 -11 -6Z', '#fffaf0') +
    mark('M-11 -8 Q4 -2 18 -8', '#d9c9a4', 2.4) +
    shape('M-3 2 H11 V11 Q4 15 -3 11Z', '#fff0cf'),
  barrel: ({trim, skin, inner}) =>
    shape(TORSO, inner ?? skin) +
    shape('M-25 -30 Q2 -22 26 -30 Q34 -8 27 14 Q0 23 -27 14 Q-34 -8 -25 -30Z', '#b9814a') +
    mark('M-13 -26 Q-17 -6 -13 17 M1 -25 V20 M15 -26 Q19 -6 15 17', '#6b4326', 2.2) +
    stroke('M-28 -20 Q2 -12 29 -20 M-28 6 Q0 15 28 6', '#8d99ab', 3.6) +
    stroke('M-14 -29 L-12 -42 M15 -29 L13 -42', trim, 3.6),
  card: () => '',
};

// An arm hangs from its shoulder at 0,0; the hand's middle is at 0,28.
export const arm = ({sleeve = 'long', coat, trim, skin, glove}) => {
  const hand = dot(0, 28, 7.4, glove ?? skin) + mark('M3.6 25 Q6 28 3.8 31', INK, 1.6, 0.55);
  if (sleeve === 'bare') return shape('M-7 -3 Q0 -9 7 -3 L6.4 24 H-6.4Z', skin) + hand;
  if (sleeve === 'short')
    return (
      shape('M-6 4 H6 L6 25 H-6Z', skin) +
      hand +
      shape('M-8.4 -3 Q0 -10 8.4 -3 L9.6 11 Q0 15 -9.6 11Z', coat) +
      mark('M-9 10 Q0 14 9 10', trim, 2.6)
    );
  if (sleeve === 'plate')
    return (
      shape('M-7.4 4 H7.4 L8 23 H-8Z', coat) +
      hand +
      shape('M-12 4 Q-13 -11 0 -12 Q13 -11 12 4 Q0 10 -12 4Z', light(coat, 0.2)) +
      mark('M-10 3 Q0 8 10 3', trim, 2.8)
    );
  return (
    shape('M-8 -3 Q0 -10 8 -3 L11 19 Q0 26 -11 19Z', coat) +
    hand +
    mark('M-10 19 Q0 25 10 19', INK, 6.4) +
    mark('M-10 19 Q0 25 10 19', trim, 3.4)
  );
};
// A leg hangs from the hip at 0,0 to the ankle at 0,19; a boot's ankle is at 0,0, its sole at 0,10.
export const leg = ({trousers, shorts, skin}) =>
  shorts
    ? shape('M-5.4 4 H5.4 L5 21 H-5Z', skin) + shape('M-9.5 -4 H9.5 L9.5 9 H-9.5Z', trousers)
    : shape('M-9.5 -4 H9.5 L8 21 H-8Z', trousers);
export const boot = ({boots, skin}) =>
  boots
    ? shape('M-9 -5 H8 V0 Q18 1 19 10 Q4 12.6 -10 10Z', boots) + mark('M-8.4 -3 H7.4', light(boots, 0.3), 2.4)
    : shape('M-6 -4 H6 V2 Q16 3 16 10 Q3 11.6 -7.4 10Z', skin) + mark('M8.5 9.4 V6.4 M12 9.4 V6.6', INK, 1.4);

export const cape = color =>
  shape('M-16 0 Q0 -6 18 0 Q22 26 14 54 Q6 48 -2 56 Q-12 48 -20 55 Q-30 50 -40 52 Q-28 24 -16 0Z', color) +
  mark('M-10 8 Q-18 30 -22 48 M4 8 Q4 30 0 48', dark(color, 0.35), 2.2);

// Small companions on the shoulder or back.
export const PETS = {
  gull: () =>
    shape('M-18 -2 Q-12 -14 2 -14 Q4 -24 14 -24 Q22 -24 23 -16 L31 -13 L22 -10 Q20 4 4 6 Q-10 8 -26 2Z', '#ffffff') +
    shape('M-20 0 Q-8 -10 6 -6 Q0 5 -20 0Z', '#b7c6d8') +
    path('M23 -16 L32 -13 L22 -10Z', `fill="#ffbd3b" stroke="${INK}" stroke-width="1.8" stroke-linejoin="round"`) +
    circle(16, -18, 2.2, `fill="${INK}"`),
  parrot: () =>
    shape('M-14 22 Q-14 -2 -4 -10 Q-4 -24 8 -24 Q20 -22 18 -10 Q16 8 2 12 Q-2 26 -14 22Z', '#e0402f') +
    shape('M-9 2 Q-2 -8 6 -2 Q4 12 -8 14Z', '#2f7fbf') +
    shape('M16 -20 Q27 -18 22 -7 Q18 -10 16 -12Z', '#ffd36b') +
    circle(9, -16, 3.6, 'fill="#fff"') +
    circle(10, -16, 1.8, `fill="${INK}"`),
  barrel: () => '',
};
