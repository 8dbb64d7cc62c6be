// What lies in the bag: materials, books, food, purses, chests and keys.
import {at, dark, light, starPath} from '../lib/svg.mjs';
import {CURRENCY, pile} from '../money.mjs';
import {chest} from '../prizes.mjs';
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
  RED,
  SILVER,
  SKIN,
  STRAW,
  TEAL,
  WHITE,
  WOOD,
  ball,
  bit,
  both,
  box,
  deep,
  dots,
  eye,
  flat,
  gleam,
  jewel,
  oval,
  rod,
  scales,
  seam,
  skull,
  solid,
  spark,
  star,
  turned,
} from './brush.mjs';
import {TREASURES} from './treasures.mjs';

const coins = (metal, x, y, scale) => at(x - 22 * scale, y - 22 * scale, CURRENCY[metal], scale);
const closed = (wood, metal) => at(-28, -26, chest(wood, metal, 'closed'), 0.7);
// A chest with a sample of what it holds.
const holding = (wood, metal, sample) => at(-2, -3, closed(wood, metal), 0.94) + at(13, 13, sample);
const shard = color => solid('M-9 -7 H-3 Q-5 -13 0 -13 Q5 -13 3 -7 H9 V-1 Q3 -3 3 2 Q3 6 9 4 V11 H-9Z', color, '', 2.4);
const plank = (x, y) =>
  at(
    x,
    y,
    solid(
      'M-23 -1 L10 -14 L23 -9 V-2 L-10 12 L-23 6Z',
      '#a85c34',
      flat('M-23 -1 L10 -14 L23 -9 L-10 5Z', '#d98f52') +
        flat('M-23 -1 L-10 5 V12 L-23 6Z', '#f3cf94') +
        seam('M-12 -2 L4 -8 M-2 -2 L14 -9', '#b06a38', 1),
      1.6,
    ),
  );
const nail = (x, y, angle) =>
  at(x, y, solid('M-3 -16 H3 V12 L0 21 L-3 12Z', COPPER, '', 2.4) + solid(oval(0, -17, 8, 4), GOLD, '', 2), 1, angle);
const ingot = (x, y) =>
  at(
    x,
    y,
    solid(
      'M-22 3 L-18 -6 L8 -15 L18 -11 L22 -2 L-8 11Z',
      '#8fa3c4',
      flat('M-18 -6 L8 -15 L18 -11 L-8 -1Z', '#eef4fc') + flat('M-22 3 L-18 -6 L-8 -1 V11Z', '#bccbe2'),
      1.6,
    ),
  );
const anchovy = (x, y, angle) =>
  at(
    x,
    y,
    bit('M-14 0 L-23 -6 L-21 0 L-23 6Z', STRAW) +
      solid('M-16 0 Q4 -11 22 0 Q4 10 -16 0Z', '#efe0bd', flat('M-16 -9 H22 V-2 Q4 -3 -16 0Z', '#6f9ec4'), 2) +
      eye(14, -0.6, 2),
    1,
    angle,
  );

export const GOODS = {
  ticket: (color, trim) =>
    turned(
      -22,
      solid(
        'M-22 -13 H22 V-5 A5 5 0 0 0 22 5 V13 H-22 V5 A5 5 0 0 0 -22 -5Z',
        color,
        flat('M10 -13 H22 V13 H10Z', trim) +
          flat(box(-15, -9, 22, 18, 3), PAPER) +
          dots(
            [
              [10, -9],
              [10, -3],
              [10, 3],
              [10, 9],
            ],
            1.1,
            PAPER,
          ),
      ) + star(-4, 0.4, 7.6, trim),
    ) + spark(-16, -16),
  sailcloth: () =>
    solid(
      'M-14 -12 H20 Q17 4 23 18 Q6 14 -12 22Z',
      WHITE,
      flat('M-2 -14 H5 Q3 6 7 22 H0 Q-4 6 -2 -14Z M11 -14 H17 Q14 4 19 20 H13 Q9 4 11 -14Z', RED),
    ) +
    solid(box(-22, -21, 43, 14, 6), PAPER, flat('M-2 -22 h7 v16 h-7Z M11 -22 h6 v16 h-6Z', RED)) +
    bit(oval(-18, -14, 5, 7), '#e2cc9c') +
    seam('M-18 -11 q-3 -3 0 -6 q2 1 1 3', LEATHER, 1.2) +
    rod('M-8 -21 Q-5 -14 -8 -7 L-12 2', WOOD, 1.8),
  planks: () => plank(0, 11) + plank(1, 2) + plank(-1, -7) + rod('M-3 -15 L10 -10 V14', STRAW, 2.2),
  nails: () => nail(-9, 1, -24) + nail(10, 1, 26) + nail(0, 0, 2) + spark(19, 13, 4),
  hide: () =>
    solid(
      'M-6 -23 H6 Q9 -13 21 -18 L23 -10 Q13 -2 17 8 L23 15 L17 21 Q8 14 0 24 Q-8 14 -17 21 L-23 15 ' +
        'L-17 8 Q-13 -2 -23 -10 L-21 -18 Q-9 -13 -6 -23Z',
      '#e3e6e4',
      flat('M-5 -24 H5 Q16 -8 11 4 Q12 14 0 24 Q-12 14 -11 4 Q-16 -8 -5 -24Z', '#5f86ad') +
        dots(
          [
            [-4, -10],
            [4, -6],
            [-5, 2],
            [4, 7],
            [-1, 13],
          ],
          1.7,
          '#bcd6ea',
        ),
    ),
  ingots: () => ingot(0, 11) + ingot(0, -3) + seam('M-5 -10 L7 -14 M1 -15 l4 2', IRON) + spark(15, -16, 6),
  coralRock: () =>
    at(0, -5, TREASURES.coral(PINK), 0.82) +
    solid(
      'M-22 20 L-19 7 L-7 2 L10 3 L20 9 L23 20 Q0 26 -22 20Z',
      '#8794b4',
      flat('M-19 7 L-7 2 L10 3 L20 9 L4 12Z', '#bcc6dc') +
        dots(
          [
            [-11, 15],
            [-5, 18],
            [12, 16],
          ],
          2,
          '#ffc0cc',
        ),
    ),
  scale: () =>
    solid('M0 -23 Q10 -16 20 -16 Q24 10 0 24 Q-24 10 -20 -16 Q-10 -16 0 -23Z', GOLD) +
    solid(
      'M0 -17 Q8 -12 15.4 -11.6 Q17 7 0 18 Q-17 7 -15.4 -11.6 Q-8 -12 0 -17Z',
      TEAL,
      flat('M0 -20 H20 V20 H0Z', BLUE, 0.6) + scales('#c8fff4', 10),
    ) +
    spark(-14, -15, 7),
  book: (color, stars = 1) =>
    turned(
      -8,
      solid(box(-16, -14, 35, 36, 4), PAPER, seam('M-10 18.4 H18', '#c9ad78', 1), 1.5) +
        bit('M4 16 H11 V25 L7.5 22.6 L4 25Z', RED) +
        solid(
          box(-19, -22, 37, 37, 4),
          color,
          flat('M-20 -23 h8 v40 h-8Z', deep(color)) +
            flat('M9 -23 H19 V-13Z M9 16 H19 V6Z M-20 -15 h8 v3 h-8Z M-20 5 h8 v3 h-8Z', GOLD),
        ) +
        [
          [[3, -3, 9]],
          [
            [-2, -8, 7],
            [8, 1, 7],
          ],
          [
            [3, -11, 6.4],
            [-3.6, 2, 6.4],
            [9.6, 2, 6.4],
          ],
        ][stars - 1]
          .map(place => star(...place))
          .join(''),
    ),
  salve: () =>
    solid(
      'M-10 -12 Q-22 -6 -20 8 Q-18 20 -10 23 H10 Q18 20 20 8 Q22 -6 10 -12Z',
      GREEN,
      gleam('M-15 2 Q-14 -3 -11 -5'),
    ) +
    solid('M-12 -19 Q0 -27 12 -19 L11 -14 L17 -7 L7 -8 L0 -5 L-7 -8 L-17 -7 L-11 -14Z', RED, '', 2) +
    rod('M-11 -14 Q0 -11 11 -14', GOLD, 1.6) +
    bit('M0 -1 L10 9 L0 19 L-10 9Z', PAPER) +
    seam('M0 5 V13 M-4 9 H4', RED, 3),
  runeStone: () =>
    solid(
      'M-4 -24 L14 -18 L21 4 L12 22 L-12 23 L-21 6 L-16 -14Z',
      '#5668c8',
      flat('M-3 -17 L10 -13 L14 3 L8 16 L-9 16 L-14 4 L-11 -10Z', '#7f9cf0'),
    ) +
    bit('M0 -13 L10 0 H4.4 V12 H-4.4 V0 H-10Z', GOLD) +
    gleam('M-5 -2.4 L0 -9', 1.6) +
    spark(17, -17, 6),
  purse: (color, metal, size = 1) =>
    at(
      -2,
      0,
      solid('M-6 -11 L-13 -22 Q-6 -19 -3 -23 Q2 -19 6 -23 L13 -21 L6 -11Z', light(color, 0.15), '', 2) +
        solid(
          'M-6 -12 Q-22 -2 -21 12 Q-20 23 0 23 Q20 23 21 12 Q22 -2 6 -12Z',
          color,
          seam('M-4 -9 L-8 -2 M3 -9 L6 -3', deep(color)) + gleam('M-16 8 Q-16 3 -12 -1'),
        ) +
        rod('M-7 -11 H7 L14 -6', metal === 'gold' ? GOLD : RED, 2.2),
      size,
    ) + coins(metal, 10, 11, 0.72),
  moneyBox: (color, metal) =>
    solid('M-19 2 L-22 -20 H22 L19 2Z', color, flat('M-15 2 L-17 -15 H17 L15 2Z', deep(color, 0.6))) +
    at(-22.4, -30, pile(metal, [4, 5, 3]), 0.8) +
    solid(box(-23, 6, 46, 17, 3), color, both(flat('M15 5 h5 v20 h-5Z', metal === 'gold' ? GOLD : SILVER))) +
    ball(0, 13, 4.4, metal === 'gold' ? GOLD : SILVER),
  riceBasket: (band, size = 1) =>
    turned(
      0,
      rod('M-17 0 Q-18 -23 0 -23 Q18 -23 17 0', WOOD, 2.6) +
        solid(
          'M-19 2 Q-16 -8 -8 -9 Q0 -18 8 -9 Q16 -8 19 2Z',
          '#ffffff',
          seam('M-8 -4 l2 -1 M0 -9 l2 1 M6 -4 l2 1 M-1 -3 h2', '#d8c9a4'),
          2,
        ) +
        solid(
          'M-21 2 H21 Q20 20 12 23 H-12 Q-20 20 -21 2Z',
          STRAW,
          seam('M-18 2 L-4 24 M-8 2 L6 24 M2 2 L16 24 M18 2 L4 24 M8 2 L-6 24 M-2 2 L-16 24', '#c08a3a', 1.2),
        ) +
        solid(box(-23, -1, 46, 7, 3), band, '', 2),
      size,
    ),
  coconut: () =>
    solid(oval(-1, 6, 20, 18), GREEN, gleam('M-16 7 Q-15 13 -11 16')) +
    solid(oval(-1, -6, 15, 7), WHITE, flat(oval(-1, -5.6, 10, 3.8), '#a8e2ee'), 1.6) +
    rod('M1 -6 L7 -22 L17 -23', RED, 2.6) +
    bit(starPath(15, 0, 8, 0.7), PINK) +
    dots([[15, 0]], 2.4, GOLD),
  sailorChest: () =>
    holding(
      BLUE,
      WHITE,
      solid(`${oval(0, 0, 12)} ${oval(0, 0, 5.4)}`, WHITE, seam('M-12 -12 L12 12 M12 -12 L-12 12', RED, 6), 2),
    ),
  gemChest: () => holding('#2f9a7a', GOLD, jewel(0, 1, 12, '#ff4f68')),
  amuletChest: () => holding(NAVY, GOLD, turned(0, TREASURES.turtleCharm(GREEN), 0.52)),
  shardChest: color => holding(dark(color, 0.2), SILVER, shard(light(color, 0.2))),
  treasureChest: () => holding('#7a3f8f', GOLD, turned(0, TREASURES.compass(), 0.52)),
  captainChest: () => closed('#c23a34', GOLD) + bit(oval(0, 1, 10), NAVY, 2) + skull(0, 1.4, 1.05) + spark(20, -18, 6),
  lockedChest: (wood, metal) =>
    holding(
      wood,
      metal,
      rod('M-5 -2 V-6 A5 5 0 0 1 5 -6 V-2', SILVER, 2.2) +
        solid(box(-9, -3, 18, 15, 3), metal, '', 2.4) +
        seam('M0 2.6 V7', '#1b2333', 3),
    ),
  crate: () =>
    at(-7, -12, plank(0, 0), 0.62, -38) +
    at(10, -11, ingot(0, 0), 0.62, -10) +
    nail(1, -3, 8) +
    solid(
      box(-21, -7, 42, 30, 2),
      '#d99a58',
      flat('M-15 -1 H15 V17 H-15Z', '#8f5428') +
        seam('M-14 16 L14 0', '#d99a58', 5) +
        both(flat('M13 -8 H22 V1 H18 V-3 H13Z M13 24 H22 V15 H18 V19 H13Z', IRON)),
    ),
  present: (color, ribbon = GOLD) =>
    solid(
      box(-18, -4, 36, 27, 3),
      color,
      flat('M-4 -5 h8 v30 h-8Z', ribbon) + flat('M-20 -4 H20 V4 H-20Z', deep(color, 0.8), 0.3),
    ) +
    both(solid('M0 -11 Q6 -27 15 -22 Q21 -13 0 -11Z', ribbon, '', 2)) +
    solid(box(-22, -11, 44, 11, 3), light(color, 0.12), flat('M-5 -12 h10 v14 h-10Z', ribbon), 2) +
    ball(0, -13, 4, ribbon),
  bottle: () =>
    turned(
      36,
      solid(box(-4, -28, 8, 9), WOOD, '', 2) +
        solid(
          'M-5 -20 V-13 Q-12 -9 -12 -2 V20 Q-12 25 -7 25 H7 Q12 25 12 20 V-2 Q12 -9 5 -13 V-20Z',
          '#62d6c8',
          bit(box(-5, -6, 11, 26), PAPER, 1) + flat('M-5 5 h11 v4 h-11Z', RED) + gleam('M-8.4 -2 V14'),
        ) +
        bit(box(-7, -22, 14, 4), '#b8f4ea'),
    ),
  key: (metal, stone) =>
    turned(
      -42,
      solid('M-3.4 -6 H3.4 V10 H12 V15 H7 V18 H12 V24 H3.4 V27 H-3.4Z', metal, '', 2.4) +
        bit(box(-7, -4, 14, 5), light(metal)) +
        solid('M0 -28 Q7 -28 8 -22 Q14 -21 14 -15 Q13 -5 0 -4 Q-13 -5 -14 -15 Q-14 -21 -8 -22 Q-7 -28 0 -28Z', metal) +
        ball(0, -15, 5.6, stone),
    ),
  nameCard: (color, isGuild) =>
    turned(
      -8,
      solid(
        box(-23, -16, 44, 32, 4),
        PAPER,
        flat('M-24 -17 H24 V-9 H-24Z', color) +
          flat(box(-19, -6, 16, 17), isGuild ? NAVY : '#9fd6f2') +
          (isGuild ? skull(-11, 3, 0.9) : flat('M-18 11 Q-11 0 -4 11Z', color) + bit(oval(-11, 0, 4), SKIN, 1)) +
          seam('M1 -2 H14 M1 4 H10', WOOD, 2),
        2.4,
      ),
    ) + at(15, 5, TREASURES.feather(color), 0.55),
  driedFish: () => anchovy(-1, -11, -18) + anchovy(1, 0, -10) + anchovy(0, 12, -4),
  grilledSquid: () =>
    turned(
      32,
      rod('M0 -27 V28', STRAW, 1.6) +
        rod('M-6 6 Q-8 15 -13 17 M-2 6 Q-2 16 -6 21 M2 6 Q2 16 6 21 M6 6 Q8 15 13 17', '#f08a5a', 2.6) +
        solid('M0 -26 L15 -11 H-15Z', '#f08a5a', '', 2) +
        solid(
          'M0 -23 Q11 -12 10 8 H-10 Q-11 -12 0 -23Z',
          '#ffd9a0',
          seam('M-6 -9 L5 -12 M-7 -3 L7 -6 M-7 3 L7 0', '#a8502a', 2),
        ),
    ),
  lobster: () =>
    solid(oval(0, 11, 25, 13), WHITE, seam(oval(0, 11, 21, 9.6), BLUE), 2) +
    bit('M-20 10 Q-22 0 -10 4 Q-8 14 -20 10Z', GREEN) +
    bit('M10 11 A6 6 0 0 0 22 9Z', '#ffe14a') +
    both(
      rod('M5 -1 L13 -6 M5 3 L11 4', RED, 1.8) +
        solid('M13 -5 Q5 -12 10 -23 L14 -15 L19 -22 Q25 -10 13 -5Z', RED, '', 2.4) +
        seam('M2 -12 Q2 -20 5 -24', '#ffb08a'),
    ) +
    bit('M0 13 L8 21 Q0 25 -8 21Z', '#ff8a5a') +
    solid('M0 -14 Q10 -6 5 16 H-5 Q-10 -6 0 -14Z', RED, seam('M-7 3 H7 M-6 8 H6 M-6 12 H6', '#ffb08a', 1.2), 2.4) +
    both(eye(3, -8, 1.9)),
  gems: () => jewel(-12, -7, 13, BLUE) + jewel(12, -8, 13, GREEN) + jewel(0, 8, 17, '#ff4f68') + spark(17, 11, 6),
  starfish: () =>
    solid(
      'M0 -24 Q4 -24 7 -9 Q25 -10 24 -6 Q23 -2 11 6 Q18 21 14 23 Q11 24 0 14 Q-11 24 -14 23 ' +
        'Q-18 21 -11 6 Q-23 -2 -24 -6 Q-25 -10 -7 -9 Q-4 -24 0 -24Z',
      '#ff8a3c',
      flat(starPath(0, 1, 15, 0.42), GOLD) +
        dots(
          [
            [0, -17],
            [17, -5],
            [-17, -5],
            [10.6, 16],
            [-10.6, 16],
            [0, -6],
            [6, -1],
            [-6, -1],
            [4, 6],
            [-4, 6],
          ],
          1.5,
          PAPER,
        ),
    ),
};
