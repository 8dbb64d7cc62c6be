// Treasures, amulets, and what the beasts wear.
import {at, light, starPath} from '../lib/svg.mjs';
import {
  BLUE,
  COPPER,
  GOLD,
  GREEN,
  IRON,
  LEATHER,
  NAVY,
  PAPER,
  PINK,
  PURPLE,
  RED,
  SILVER,
  STRAW,
  TEAL,
  WHITE,
  WOOD,
  around,
  ball,
  bit,
  both,
  box,
  deep,
  dots,
  eye,
  flame,
  flat,
  gleam,
  jewel,
  oval,
  rod,
  scales,
  seam,
  solid,
  spark,
  turned,
} from './brush.mjs';

const scallop = (
  color,
  stripe,
  d = 'M-7 17 L-23 -1 Q-26 -10 -17 -12 Q-16 -21 -7 -18 Q0 -25 7 -18 Q16 -21 17 -12 Q26 -10 23 -1 L7 17Z',
) =>
  solid(box(-11, 13, 22, 9, 3), stripe, '', 2) + solid(d, color, both(seam('M1 16 L7 -18 M3 16 L17 -11', stripe, 2.2)));
const branches = color =>
  rod(
    'M0 20 V4 Q-2 -6 1 -20 M0 10 Q-14 8 -15 -4 L-13 -15 M-15 -1 L-22 -6 M0 6 Q12 4 14 -6 L12 -16 ' +
      'M14 -3 L21 -9 M0 -7 L-6 -14',
    color,
    5,
  ) +
  dots(
    [
      [1, -20],
      [-13, -15],
      [-22, -6],
      [12, -16],
      [21, -9],
      [-6, -14],
    ],
    2,
    light(color, 0.7),
  );

// An amulet: its animal on a disc with a rim of gold and a red cord.
const charm = animal => color =>
  rod('M-4 -20 Q0 -28 4 -20', RED, 1.8) +
  both(bit('M10 14 L21 21 L14 25 L6 18Z', RED)) +
  solid(oval(0, 1, 22), GOLD, '', 2.4) +
  bit(oval(0, 1, 17.4), deep(color, 0.45)) +
  flat(oval(-1, 0, 13), color, 0.55) +
  at(0, 1, animal);

export const TREASURES = {
  holedCoin: () =>
    solid(
      `${oval(0, 0, 22)} ${box(-5.4, -5.4, 10.8, 10.8, 1)}`,
      '#e8a540',
      seam(oval(0, 0, 17.6), '#a8642f') + around(4, seam('M-3 -13.4 H3 M0 -15 V-9.6 M-3 -10 H3', '#8a4a20', 1.5)),
    ) +
    rod('M2 3 Q14 8 17 17', RED, 2) +
    solid('M16 15 L25 20 L17 26Z', RED, '', 1.4) +
    ball(16.6, 16, 3, TEAL) +
    spark(-14, -15, 6),
  hawser: () =>
    [10, 3, -4]
      .map(
        y =>
          rod(oval(-1, y, 18, 9), STRAW, 4.6) +
          seam(`M-15 ${y + 4} l2 3 M-7 ${y + 7} l2 3.4 M2 ${y + 7} l2 3.4 M10 ${y + 5} l2 3`, BLUE, 1.8),
      )
      .join('') +
    rod('M15 -8 Q19 -14 14 -17', STRAW, 4.4) +
    rod(oval(9, -19, 5, 4), IRON, 2.2),
  pearl: () =>
    at(0, -4, scallop('#f6c0dc', '#cf86c4'), 0.95) +
    solid('M-24 7 Q0 -1 24 7 Q20 23 0 23 Q-20 23 -24 7Z', PURPLE, flat(oval(0, 7, 21, 7), '#ffdcec')) +
    ball(0, 2, 10, '#fffaf4') +
    spark(10, -7, 6),
  conch: () =>
    turned(
      -32,
      solid(
        'M-27 0 L-16 -6 L-13 -11 L-7 -10 L-3 -17 L3 -13 Q18 -14 26 4 Q8 18 -6 11Z',
        '#ffe2b8',
        seam('M-16 -7 Q-13 0 -16 5 M-7 -11 Q-2 0 -7 11 M3 -14 Q7 -6 5 0', '#e0803f', 2.6),
      ) +
        solid('M0 8 Q8 -5 25 4 Q14 19 0 8Z', PINK, flat(oval(12, 7, 6, 2.6), '#b03f68'), 1.6) +
        bit(box(-28, -3.4, 7, 7), GOLD),
    ),
  feather: (tip = IRON) =>
    turned(
      38,
      solid(
        'M0 -29 Q13 -16 10 0 L5 2 L9 6 Q6 15 0 17 Q-9 12 -10 0 L-6 -3 L-10 -6 Q-9 -20 0 -29Z',
        WHITE,
        flat('M-12 -30 H12 V-17 L0 -11 L-12 -17Z', tip) + flat('M0 -30 H12 V20 H0Z', BLUE, 0.18),
        2.4,
      ) +
        seam('M0 -18 V14', '#b8a57e') +
        rod('M0 13 V27', GOLD, 1.6),
    ),
  moonLute: () =>
    turned(
      38,
      rod('M-7 -23 H7 M-7 -18 H7', PAPER, 1.8) +
        solid(box(-3.4, -29, 6.8, 30), LEATHER, '', 1.6) +
        solid(oval(0, 11, 16), '#b0502f', '', 2) +
        flat(oval(0, 11, 12.4), '#f8dca0') +
        both(flat(starPath(7.4, 8, 4, 0.5, 4), TEAL)) +
        seam('M-1.2 -22 V17 M1.2 -22 V17', '#fff8e6', 0.8) +
        bit(box(-5, 16, 10, 3.4, 1), LEATHER, 1),
    ),
  ironHeart: () =>
    solid(
      'M0 23 C-19 10 -25 -1 -22 -11 C-18 -22 -5 -22 0 -12 C5 -22 18 -22 22 -11 C25 -1 19 10 0 23Z',
      '#9fb0cc',
      both(
        dots(
          [
            [11, -14],
            [18, -6],
            [13, 5],
          ],
          1.5,
          NAVY,
        ),
      ) + dots([[0, 17]], 1.5, NAVY),
    ) + solid('M0 12 C-16 1 -11 -13 0 -4 C11 -13 16 1 0 12Z', RED, gleam('M-6 -1 l1 -2'), 2),
  torch: () =>
    turned(
      18,
      solid('M-4 4 H4 L3 25 H-3Z', WOOD, seam('M-4 15 l8 -2 M-4 19 l8 -2', PAPER), 2) +
        flame(0, -9, 1.08) +
        solid('M-11 -1 H11 L6 9 H-6Z', GOLD, '', 2) +
        ball(0, 3.6, 2.6, TEAL),
    ),
  throne: () =>
    both(rod('M11 -4 L18 -19 M15 -11 L22 -11', '#5a4a80', 3.4)) +
    solid('M-13 8 V-12 L-7 -19 L0 -25 L7 -19 L13 -12 V8Z', '#4f4272', flat('M-8 8 V-9 Q0 -19 8 -9 V8Z', RED)) +
    solid('M-18 10 H18 V23 H11 L9 18 H-9 L-11 23 H-18Z', '#4f4272', '', 2) +
    solid(box(-14, 5, 28, 8, 4), '#ff6a5a', '', 2) +
    both(rod('M17 12 V3', '#5a4a80', 4) + ball(17, 1, 3.8, GOLD)) +
    jewel(0, -17, 5, TEAL),
  compass: () =>
    rod(oval(0, -21, 4, 3.4), GOLD, 1.8) +
    solid(oval(0, 3, 21), GOLD, '', 2.6) +
    bit(oval(0, 3, 15.6), PAPER) +
    at(
      0,
      3,
      flat(starPath(0, 0, 14.4, 0.25, 8), '#dcc08a') +
        [RED, BLUE, TEAL].map((color, i) => turned(30 + i * 120, bit('M0 -14 L4 -1 H-4Z', color, 1))).join(''),
    ) +
    ball(0, 3, 3, GOLD),
  spyglass: () =>
    turned(
      -36,
      solid(box(-27, -4.4, 16, 9), COPPER, '', 2) +
        solid(box(-15, -6.4, 18, 13), GOLD, '', 2.4) +
        solid('M-1 -8 L21 -10 V10 L-1 8Z', '#a8402f', flat('M-2 -10 h5 v20 h-5Z', GOLD) + gleam('M6 -4.4 L16 -5.4')) +
        solid(oval(21, 0, 6, 11.4), GOLD, '', 1.6) +
        bit(oval(22, 0, 3.2, 8), '#8fe0ff', 1.1),
    ) + spark(20, -17),
  anchor: () =>
    rod(oval(0, -19, 4.4), GOLD, 2.4) +
    solid(
      'M-3.4 -14 H3.4 V14 Q13 13 15 6 L11 5 L21 -4 L24 9 L20.6 8 Q16 21 0 25 Q-16 21 -20.6 8 L-24 9 ' +
        'L-21 -4 L-11 5 L-15 6 Q-13 13 -3.4 14Z',
      '#a8bcd8',
      '',
      2.4,
    ) +
    solid(box(-13, -11, 26, 6, 3), WOOD, '', 2) +
    rod('M-5 1 L5 -1 M-5 7 L5 5', RED, 1.8),
  brokenShell: () =>
    at(
      -3,
      0,
      scallop(
        '#dcd8d0',
        '#9aa5b8',
        'M-7 17 L-23 -1 Q-26 -10 -17 -12 Q-16 -21 -7 -18 L-1 -20 L3 -10 L-1 -5 L9 -1 L7 5 L14 8 L7 17Z',
      ),
      0.9,
    ) +
    solid('M9 -17 Q19 -20 19 -12 Q26 -9 22 -1 L15 -4 L9 -8Z', '#f0d8c0', '', 2) +
    bit('M16 14 L23 12 L21 21Z', '#f0d8c0'),
  shell: () => scallop('#fff0d0', '#f0906a') + spark(17, -16),
  nautilus: () =>
    solid(
      'M22 6 Q22 -21 -2 -21 Q-23 -19 -23 2 Q-21 21 2 21 Q18 21 22 6Z',
      '#e8f2ff',
      seam('M-4 0 L-24 -8 M-4 0 L-8 -24 M-4 0 L14 -20 M-4 0 L-18 18', '#a99af0', 4) +
        seam('M-4 0 L24 -6', '#6fdcd6', 4),
    ) +
    solid(oval(-4, 2, 9.4), '#9fe2f0', seam('M-4 2 q3 -1 2 -4 q-6 -2 -7 4 q2 6 8 4', NAVY), 2) +
    solid('M4 10 Q12 -2 24 3 Q26 18 10 22 Q3 19 4 10Z', PINK, flat(oval(15, 12, 5, 6), '#a8507f'), 2),
  coral: color =>
    branches(color) +
    solid('M-15 23 Q-12 14 0 15 Q12 14 15 23Z', color === GOLD ? PURPLE : TEAL, '', 2) +
    ball(10, 19, 3.4, WHITE),

  flyingFishCharm: charm(
    bit('M-8 3 L-17 0 L-14 6 L-15 12Z', BLUE) +
      solid('M-11 6 Q0 -7 16 -3 Q8 10 -11 6Z', '#d9f2ff', flat('M-12 4 Q0 -2 16 -3 V-9 H-12Z', BLUE), 1.6) +
      bit('M4 0 Q0 -14 -13 -15 Q-11 -3 0 3Z', WHITE) +
      eye(10, -1.4, 1.9),
  ),
  turtleCharm: charm(
    both(bit('M5 -6 Q14 -11 17 -1 Q11 -3 6 0Z M4 7 L12 11 L8 15 L2 10Z', '#b8e88a')) +
      bit(oval(0, -11, 4.2, 5), '#b8e88a') +
      solid(oval(0, 2.6, 9.4, 10.6), '#c9843f', bit(starPath(0, 2.6, 5, 0.87, 3), STRAW, 0.9), 2) +
      both(dots([[1.7, -12.4]], 0.9, '#1b2333')),
  ),
  swordfishCharm: charm(
    turned(
      -32,
      bit('M-6 -3 Q-6 -16 4 -12 L6 -3Z M-11 0 L-19 -8 L-16 0 L-19 8Z', TEAL) +
        solid('M-14 0 Q0 -9 11 -2.4 L25 -1 L11 2 Q0 9 -14 0Z', WHITE, flat('M-14 -9 H25 V0 H-14Z', BLUE), 1.4) +
        eye(7, -1, 1.8),
    ),
  ),
  octopusCharm: charm(
    both(rod('M4 3 Q12 10 14 2 M2 4 Q3 14 8 12', '#ff8a7a', 2.8)) +
      solid(
        'M-7 5 Q-14 -14 0 -14 Q14 -14 7 5 Q0 8 -7 5Z',
        '#ff8a7a',
        dots(
          [
            [-3, -10],
            [3, -9],
          ],
          1.3,
          PAPER,
        ),
        2,
      ) +
      both(eye(3.6, -1)),
  ),
  whaleCharm: charm(
    seam('M5 -6 V-10 Q3 -15 0 -12 M5 -10 Q7 -15 10 -12', '#d9f6ff', 2) +
      solid(
        'M16 4 Q16 -6 5 -6 Q-3 -5 -7 1 Q-10 1 -10 -3 L-6 -9 L-12 -7 L-17 -9 L-14 -2 Q-13 13 4 13 Q15 12 16 4Z',
        BLUE,
        flat('M-10 9 Q4 4 17 5 V14 H-10Z', WHITE),
        1.8,
      ) +
      eye(8, 1, 1.9),
  ),
  dragonCharm: charm(
    turned(
      0,
      rod('M0 -4 Q-12 2 -2 6 Q8 10 -2 13 Q-9 14 -12 9', TEAL, 4.6) +
        bit('M-2 -10 L-9 -17 L3 -12Z M-4 -8 L-13 -8 L-6 -3 L-13 0 L-3 1Z', GOLD, 1.1) +
        solid('M-5 -6 Q-3 -14 5 -11 L15 -7 L14 -3 H7 L12 1 Q-3 3 -5 -6Z', TEAL, '', 1.6) +
        eye(3, -7, 2),
    ),
  ),

  shellNecklace: () =>
    rod(oval(0, -6, 18, 16), LEATHER, 1.4) +
    both(ball(17, 0, 3.6, TEAL) + ball(12, 6, 3.6, WHITE)) +
    at(0, 12, scallop('#ffe0e8', PINK), 0.58),
  claws: () =>
    [-13, 0, 13].map(x => at(x, 0, solid('M-5 8 Q-6 -12 6 -24 Q3 -8 5 8Z', SILVER, '', 2))).join('') +
    solid(box(-22, 6, 44, 15, 5), LEATHER) +
    [-13, 0, 13].map(x => ball(x, 13, 3.2, GOLD)).join(''),
  barding: () =>
    solid(
      'M-23 12 Q-24 -17 0 -18 Q24 -17 23 12 Q0 26 -23 12Z',
      GREEN,
      scales('#237a52', 9) + seam('M-23 10 Q0 24 23 10', GOLD, 6),
    ) + ball(0, 16, 5, RED),
  bell: () =>
    ball(0, 19, 4.6, GOLD) +
    solid(
      'M-20 17 Q-13 10 -13 -2 Q-12 -16 0 -16 Q12 -16 13 -2 Q13 10 20 17 Q0 21 -20 17Z',
      SILVER,
      seam('M-17 10 Q0 14 17 10', BLUE, 2.4) + gleam('M-8 2 Q-8 -6 -5 -9'),
    ) +
    both(solid('M0 -17 L13 -24 V-12Z', RED, '', 1.6)) +
    ball(0, -17, 3.4, RED),
};
