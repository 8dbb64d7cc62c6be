// The features, as they are shown on the medallions and cards of the menus.
import {INK, at, starPath} from '../lib/svg.mjs';
import {pile} from '../money.mjs';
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
  SKIN,
  STRAW,
  TEAL,
  WHITE,
  WOOD,
  around,
  ball,
  bit,
  both,
  box,
  dots,
  eye,
  flame,
  flat,
  gleam,
  jewel,
  oval,
  rod,
  seam,
  skull,
  solid,
  spark,
  star,
  turned,
} from './brush.mjs';
import {GEAR} from './gear.mjs';
import {TREASURES} from './treasures.mjs';

const face = solid(
  oval(0, 0, 14, 13),
  SKIN,
  dots(
    [
      [-5, 1],
      [5, 1],
    ],
    1.9,
    INK,
  ) + seam('M-4 6 Q0 9.6 4 6', '#a8402f', 1.6),
  2.4,
);
const sailor = (x, y, scale, color) =>
  at(
    x,
    y,
    solid('M-15 27 Q-16 10 0 10 Q16 10 15 27Z', WHITE, seam('M-16 17 H16 M-16 23 H16', color, 3), 2) +
      face +
      solid(
        'M-15 -2 Q-15 -17 0 -17 Q15 -17 15 -2 Q0 -7 -15 -2Z',
        color,
        dots(
          [
            [-6, -9],
            [2, -12],
            [8, -8],
          ],
          1.5,
          WHITE,
        ),
        2,
      ),
    scale,
  );
const bubble = color =>
  solid('M0 -19 Q23 -19 23 -2 Q23 14 0 14 H-3 L-16 22 L-13 12 Q-23 8 -23 -2 Q-23 -19 0 -19Z', color);
const sheet = pattern =>
  solid(box(-16, -18, 32, 37), PAPER, pattern, 2.4) +
  [-23, 16].map(y => solid(box(-20, y, 40, 8, 4), STRAW, '', 2)).join('');
const serpent = (color, fin) =>
  solid('M-8 -16 L-20 -20 L-16 -10 L-25 -6 L-17 0 L-24 8 L-14 10Z', fin, '', 1.6) +
  solid('M-4 -15 L-9 -26 L6 -17Z', PAPER, '', 1.4) +
  solid(
    'M-17 23 Q-11 10 -15 -2 Q-16 -18 2 -18 Q10 -18 13 -12 Q25 -12 24 -3 L7 0 L20 5 Q16 12 3 8 Q9 15 7 23Z',
    color,
    flat('M-3 6 Q3 14 -2 24 H10 V10Z', PAPER) + dots([[19, -8]], 1.1, INK),
  ) +
  bit('M10 -0.6 l2.6 4 l2 -4.8 l3 3.6 l2 -4.6Z', WHITE, 0.9) +
  eye(3, -9, 3.6);

export const EMBLEMS = {
  captain: () =>
    at(0, 11, face + seam('M-13 -5 L13 4', INK, 1.4) + dots([[5, 1.6]], 4, INK), 1.08) +
    at(0, -5, GEAR.captainHat(), 0.86),
  lineUp: () => sailor(-14, -7, 0.72, BLUE) + sailor(14, -7, 0.72, GOLD) + sailor(0, 1, 0.86, RED),
  crew: () =>
    rod('M14 22 V-23', WOOD, 2) +
    solid('M14 -23 Q4 -26 -10 -21 L-5 -16 L-10 -10 Q4 -14 14 -11Z', GOLD, '', 2) +
    sailor(11, 4, 0.74, RED) +
    sailor(-10, 2, 0.82, BLUE),
  knapsack: () =>
    rod('M-7 -17 Q0 -28 7 -17', LEATHER, 2.4) +
    both(solid(box(15, 2, 9, 17, 3), GREEN, '', 2)) +
    solid(box(-18, -16, 36, 39, 9), '#f0b860') +
    solid('M-19 -9 Q-19 -18 -10 -18 H10 Q19 -18 19 -9 V1 Q0 12 -19 1Z', RED) +
    both(bit(box(6, -3, 5, 17), LEATHER) + bit(box(4.6, 4, 7.8, 6), GOLD)),
  pendant: () =>
    rod('M-17 -22 Q-14 -8 0 -6 Q14 -8 17 -22', GOLD, 2.2) +
    solid('M0 -11 L17 -2 V14 L0 25 L-17 14 V-2Z', GOLD, '', 2.4) +
    jewel(0, 8, 11.6, TEAL) +
    spark(13, -2, 6),
  chart: () =>
    solid(
      'M-23 -15 L-8 -20 L8 -15 L23 -20 V16 L8 21 L-8 16 L-23 21Z',
      PAPER,
      flat('M-19 -11 L-8 -15 L8 -10 L19 -14 V13 L8 16 L-8 11 L-19 15Z', '#7fd0ea') +
        flat('M-18 8 Q-19 0 -12 1 Q-5 3 -8 9 Q-14 14 -18 8Z M2 -2 Q2 -11 11 -10 Q19 -9 17 1 Q10 8 2 -2Z', GREEN) +
        flat('M-8 -21 H8 V22 H-8Z', NAVY, 0.13) +
        dots(
          [
            [-12, 6],
            [-6, 5],
            [-1, 3],
            [3, 0],
          ],
          1.4,
          WHITE,
        ),
      2,
    ) + rod('M6 -9 L15 0 M15 -9 L6 0', RED, 2.4),
  swords: () => both(GEAR.sabre()),
  jollyRoger: () =>
    rod('M-19 24 V-22', WOOD, 3) +
    solid(
      'M-17 -19 Q-6 -24 4 -19 Q14 -15 24 -19 L20 -4 L24 11 Q14 15 4 11 Q-6 7 -17 11Z',
      RED,
      seam('M-7 -1 L11 7 M11 -1 L-7 7', WHITE, 2.2),
    ) +
    skull(2, -6, 1.25) +
    ball(-19, -22, 3.4, GOLD),
  seaSerpent: () => serpent(RED, GOLD),
  seaDragon: () => serpent(TEAL, GOLD),
  trophy: () =>
    both(rod('M12 -16 H21 Q22 -2 9 0', GOLD, 2.6)) +
    solid(
      'M-15 -22 H15 Q16 2 4 6 V11 L9 16 H-9 L-4 11 V6 Q-16 2 -15 -22Z',
      '#ffd84a',
      gleam('M-10 -17 Q-10 -8 -7 -4'),
    ) +
    solid(box(-14, 15, 28, 9), NAVY, flat(box(-6, 18, 12, 3, 1), PAPER), 2) +
    star(1, -10, 7, RED),
  popper: () =>
    solid('M-22 23 L-10 -11 L12 11Z', GOLD, seam('M-19 4 L-3 20 M-15 -6 L7 16', BLUE, 4)) +
    bit('M-10 -11 Q8 -7 12 11 Q-6 7 -10 -11Z', NAVY) +
    rod('M0 -3 Q-6 -14 1 -22', GREEN, 2.2) +
    rod('M4 1 Q14 -6 22 2', PINK, 2.2) +
    star(14, -14, 9) +
    ball(-12, -20, 2.8, BLUE) +
    ball(20, 13, 2.8, WHITE),
  stall: () =>
    solid(box(-19, -8, 38, 30), WOOD, flat('M-14 -8 H14 V10 H-14Z', '#4a2c24'), 2) +
    ball(-7, 7, 4.6, GREEN) +
    ball(6, 7, 4.6, GOLD) +
    solid(box(-22, 10, 44, 6), PAPER, '', 1.6) +
    solid(
      'M-18 -22 H18 L25 -7 q-5 9 -10 0 q-5 9 -10 0 q-5 9 -10 0 q-5 9 -10 0 q-5 9 -10 0Z',
      RED,
      both(flat('M3.6 -22 H11 L15 -7 V0 H5 V-7Z', WHITE)),
      2,
    ),
  wheel: () =>
    around(8, rod('M0 0 V-23', STRAW, 3)) +
    solid(`${oval(0, 0, 18)} ${oval(0, 0, 11.4)}`, WOOD, around(8, dots([[0, -14.8]], 1.3, GOLD)), 2) +
    ball(0, 0, 6, GOLD),
  friends: () =>
    sailor(-11, 2, 0.84, BLUE) +
    sailor(11, 2, 0.84, RED) +
    solid('M0 -9 C-15 -18 -7 -29 0 -21 C7 -29 15 -18 0 -9Z', PINK, '', 2),
  talk: () => bubble(WHITE) + ball(-11, -2, 3.8, RED) + ball(0, -2, 3.8, GOLD) + ball(11, -2, 3.8, BLUE),
  letter: () =>
    turned(
      -8,
      solid(box(-23, -16, 46, 33, 3), PAPER, seam('M-22 16 L-6 0 M22 16 L6 0', '#c9a870'), 2.4) +
        bit('M-22 -15 H22 L0 5Z', '#ffffff') +
        ball(0, 3, 6.4, RED),
    ),
  tasks: () =>
    sheet(
      [-9, -1, 8]
        .map(y => seam(`M0 ${y + 1} H10`, WOOD, 2.4) + seam(`M-11 ${y} l3 3 l5 -6`, y > 0 ? RED : '#2f9a58', 2.6))
        .join(''),
    ),
  report: () => sheet(seam('M-10 -8 H8 M-10 -1 H4 M-10 6 H0', WOOD, 2.2)) + at(11, -2, TREASURES.feather(RED), 0.7),
  cog: () =>
    around(8, bit(box(-5, -23, 10, 12), '#aebcd4', 2.1)) +
    solid(oval(0, 0, 17), SILVER, flat(oval(0, 0, 11), IRON)) +
    ball(0, 0, 7, GOLD),
  horn: () =>
    turned(
      -14,
      solid(box(-13, 4, 8, 17, 3), LEATHER, '', 2) +
        solid('M-14 -6 Q4 -7 15 -19 V19 Q4 7 -14 6Z', WHITE, flat('M4 -20 H9 V20 H4Z', BLUE)) +
        solid(box(-23, -7, 11, 14, 4), GOLD, '', 2) +
        solid(oval(16, 0, 6, 19), GOLD, flat(oval(17, 0, 3, 14), LEATHER), 1.6),
    ),
  info: () =>
    solid(oval(0, 0, 22), PAPER) +
    solid('M-7 -5 H5 V11 H8 V16 H-7 V11 H-4 V0 H-7Z', BLUE, '', 2) +
    ball(0, -12, 4.6, RED),
  crown: () =>
    solid('M-22 -10 L-11 1 L0 -16 L11 1 L22 -10 L17 19 H-17Z', GOLD, flat('M-20 12 H20 V20 H-20Z', COPPER)) +
    both(ball(21, -12, 3.8, WHITE)) +
    ball(0, -18, 4.2, WHITE) +
    jewel(0, 5, 6.6, RED),
  riches: () => at(-28, -31, pile('gold', [4, 2, 5])),
  tankard: () =>
    rod('M10 -6 Q23 -8 22 4 Q22 15 10 14', STRAW, 3.6) +
    solid(
      'M-18 -12 H12 L14 22 H-20Z',
      '#d9923f',
      seam('M-9 -10 V22 M3 -10 V22', LEATHER, 1.1) + seam('M-20 0 H14 M-20 15 H14', SILVER, 3.6),
    ) +
    solid(
      'M-19 -8 Q-26 -17 -16 -19 Q-12 -27 -4 -22 Q4 -27 8 -20 Q19 -18 13 -9 H-4 Q-4 0 -9 -1 Q-12 -2 -12 -8Z',
      '#ffffff',
      '',
      2,
    ),
  furnace: () =>
    solid(box(-7, -24, 14, 12), IRON, '', 2) +
    solid(
      'M-22 19 Q-24 -16 0 -16 Q24 -16 22 19Z',
      '#c0c6d8',
      seam('M-22 6 H22 M-18 -6 H18 M-7 -16 V-6 M7 -16 V-6', IRON, 1.2),
    ) +
    bit('M-13 19 Q-14 -5 0 -5 Q14 -5 13 19Z', '#4a1c24') +
    flame(0, 9, 0.92) +
    solid(box(-24, 17, 48, 7), LEATHER, '', 1.6),
  dumbbell: () =>
    at(0, -7, solid('M0 -18 L16 -2 H7 V14 H-7 V-2 H-16Z', GREEN)) +
    rod('M-23 12 H23', SILVER, 3.4) +
    both(solid(box(16, 5, 6, 14), NAVY, '', 1.4) + solid(box(10, 1, 7, 22, 3), BLUE, '', 2)),
  ascent: () =>
    solid('M0 -24 L21 -2 H10 V8 H-10 V-2 H-21Z', GOLD, gleam('M-11 -6 L0 -18')) +
    solid(box(-10, 11, 20, 5.4), PAPER, '', 1.4) +
    bit(box(-10, 19.4, 20, 4.4), WHITE) +
    spark(18, -18, 6),
  cauldron: () =>
    both(bit('M8 16 L16 14 L18 23 H11Z', NAVY)) +
    solid('M-17 -5 Q-28 19 0 20 Q28 19 17 -5Z', '#56648c', gleam('M-15 4 Q-16 9 -12 12')) +
    solid(oval(0, -6, 21, 7), COPPER, flat(oval(0, -6, 16, 4), '#9ff06a'), 1.6) +
    ball(-6, -12, 4.4, '#9ff06a') +
    ball(6, -19, 3.6, '#9ff06a'),
  brightStar: () =>
    solid(starPath(0, 2, 25, 0.52), '#fff07a', flat(starPath(0, 2, 13, 0.52), '#ff9a3c')) + spark(16, -17, 6),
  podium: () =>
    solid(box(-24, 7, 17, 15), SILVER, '', 2) +
    solid(box(7, 11, 17, 11), COPPER, '', 2) +
    solid(box(-9, -2, 18, 24), GOLD, seam('M-2 6 L1 4 V15', LEATHER, 2.6), 2) +
    star(0, -14, 11, '#fff07a'),
  calendar: () =>
    solid(box(-20, -18, 40, 40, 5), WHITE, flat('M-21 -19 H21 V-6 H-21Z', BLUE) + seam('M-7 0 H7 L-1 16', RED, 4.4)) +
    both(rod('M10 -22 V-14', GOLD, 2.6)),
  album: () =>
    solid('M-25 -12 H25 V19 H4 Q0 23 -4 19 H-25Z', RED, '', 1.6) +
    both(solid('M0 -13 Q10 -21 22 -17 V14 Q10 11 0 17Z', PAPER, '', 1.6)) +
    sailor(-11, -4, 0.46, BLUE) +
    seam('M6 -8 L17 -10 M6 -2 L17 -4 M6 4 L14 2.6', WOOD, 2),
  network: () =>
    rod('M13 -14 L-14 0 L13 14', WHITE, 3) +
    solid(oval(-14, 0, 9), GOLD) +
    solid(oval(13, -14, 9), RED) +
    solid(oval(13, 14, 9), PURPLE),
  galleon: () =>
    rod('M0 10 V-23', LEATHER, 2) +
    bit('M1 -25 L13 -22 L1 -18Z', RED) +
    solid(
      'M-14 -17 H13 Q20 -7 14 4 H-14 Q-8 -7 -14 -17Z',
      WHITE,
      flat('M-2 -18 h7 q5 10 0 24 h-7 q5 -14 0 -24Z', RED),
      2.4,
    ) +
    solid(
      'M-24 3 H-14 L-12 8 H13 L25 3 Q20 22 8 22 H-12 Q-22 18 -24 3Z',
      WOOD,
      dots(
        [
          [-9, 14],
          [0, 14],
          [9, 14],
        ],
        2,
        GOLD,
      ),
    ),
};
