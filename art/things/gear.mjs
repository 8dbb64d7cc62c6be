// What heroes wear and wield. The finer a piece, the more trim it has.
import {at, light} from '../lib/svg.mjs';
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
  ball,
  bit,
  both,
  box,
  deep,
  dots,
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
} from './brush.mjs';

const SHARK = '#5f8fbd',
  ORANGE = '#f07a2a';
const patch = (x, y, color) =>
  at(x, y, flat(box(-4, -4, 8, 8, 1), color) + seam('M-5 -2 h2 M-5 2 h2 M3 -2 h2 M3 2 h2', LEATHER, 0.9), 1, 12);
const plume = color => solid('M6 -6 Q4 -22 23 -24 Q24 -10 6 -6Z', color, seam('M7 -7 L19 -20', deep(color), 1), 2);
const wing = (x, y) =>
  at(
    x,
    y,
    solid(
      'M0 6 Q-12 6 -12 0 Q-17 -2 -15 -7 Q-19 -10 -17 -16 Q-2 -10 2 0Z',
      WHITE,
      seam('M-12 0 L-5 2 M-15 -7 L-6 -3', '#9fc4e4', 1),
      2,
    ),
  );

// A weapon stands upright with its grip at 12 to 26, and is laid across the square.
const wielded = body => at(-0.6, 0.8, body, 0.98, 45);
const blade = (d, color, pattern = '') =>
  solid(d, color, flat('M0.6 -34 H20 V14 H0.6Z', deep(color, 0.6), 0.25) + pattern, 1.8);
const hilt = (grip, metal, guard) =>
  solid(box(-3, 11, 6, 14), grip, seam('M-3 17 l6 -2 M-3 21 l6 -2', deep(grip), 1), 1.6) +
  ball(0, 26, 3.8, metal) +
  solid(guard, metal, '', 2);
const CROSS = box(-10, 8, 20, 5.6, 2.6),
  WINGS = 'M0 6 Q8 10 14 4 Q14 15 0 15 Q-14 15 -14 4 Q-8 10 0 6Z';

const TORSO = 'M-7 -20 Q0 -15 7 -20 L15 -17 Q12 -6 15 -2 L16 21 Q0 25 -16 21 L-15 -2 Q-12 -6 -15 -17Z';
const shortSleeves = color => both(solid('M13 -18 Q21 -14 25 -3 L16 2 L10 -6Z', color, '', 2.4));
const longSleeves = (color, cuff) =>
  both(solid('M13 -18 Q23 -15 25 13 L17 15 L11 -6Z', color, flat('M10 9 L28 6 V18 H10Z', cuff), 2.4));
const pauldrons = color => both(solid('M10 -20 Q25 -22 25 -5 Q14 -4 10 -20Z', color, '', 2.4));

// A belt lies as a ring, seen from above and in front.
const belt = (color, pattern, clasp) =>
  solid('M-24 -6 Q-24 -17 0 -17 Q24 -17 24 -6 V2 Q0 -12 -24 2Z', deep(color, 0.45), '', 1.6) +
  solid('M-24 -6 Q-18 2 0 2 Q18 2 24 -6 V6 Q20 16 0 16 Q-20 16 -24 6Z', color, pattern, 2.6) +
  at(0, 8, clasp);
const edging = color =>
  seam('M-24 -3.4 Q-18 4.4 0 4.4 Q18 4.4 24 -3.4 M-24 4 Q-20 13.6 0 13.6 Q20 13.6 24 4', color, 1.8);
const buckle = metal =>
  solid(`${box(-9, -10, 18, 20, 4)} ${box(-4, -5, 8, 10, 1)}`, metal, '', 1.8) + rod('M-5 0 H3', metal, 1.4);

const boot = (color, sole, cuff, trim = '') => {
  const one = tone =>
    solid(
      'M-13 -18 H5 L4 2 Q8 7 15 8 Q22 10 21 18 H-14 Q-16 8 -12 2Z',
      tone(color),
      gleam('M10 11 Q15 11 17 13', 1.6),
    ) +
    bit('M-15 17 H22 V22 H0 L-2 20 L-5 20 V23 H-15Z', tone(sole), 1.9) +
    solid('M-16 -21 H8 L6 -11 H-14Z', tone(cuff), '', 2);
  return (
    at(
      7,
      -4,
      one(color => deep(color, 0.25)),
      0.84,
    ) + at(-4, 2, one(color => color) + trim, 0.95)
  );
};
const strap = metal =>
  bit('M-13 2 L4 0 L6 5 L-14 7Z', LEATHER, 1.2) +
  bit(`${box(-6, -1, 8, 9)} ${box(-3.6, 1.6, 3.2, 4, 0.6)}`, metal, 1.2);
const pair = one => at(-10, 1, one, 1, -10) + at(11, -1, one, 1, 10);
const SOLE = 'M0 -22 Q11 -22 10 -6 Q7 4 8 14 Q7 22 0 22 Q-7 22 -8 14 Q-7 4 -10 -6 Q-11 -22 0 -22Z';

export const GEAR = {
  bandana: () =>
    solid('M-14 5 Q-26 4 -25 16 Q-16 16 -14 5Z M-14 7 Q-18 18 -9 23 Q-6 14 -14 7Z', RED, '', 2) +
    solid(
      'M-17 6 Q-19 -19 3 -19 Q25 -18 24 9 Q4 2 -17 6Z',
      RED,
      dots(
        [
          [-8, -7],
          [1, -13],
          [2, -4],
          [19, -2],
        ],
        2.2,
        PAPER,
      ) + patch(12, -9, STRAW),
    ) +
    solid('M-17 2 Q4 -3 24 4 V11 Q4 4 -17 9Z', PAPER, '', 2) +
    ball(-16, 6, 4.4, RED),
  strawHat: () =>
    rod('M-13 8 Q0 34 13 8', RED, 1.8) +
    solid(
      'M0 -20 L25 6 Q0 19 -25 6Z',
      STRAW,
      seam('M-8 -11 Q0 -8 8 -11 M-20 2 Q0 12 20 2', '#c08a3a', 1.2) +
        seam('M-15 -4 Q0 3 15 -4', GREEN, 3.4) +
        flat('M0 -20 L-12 12 H-5Z', '#ffffff', 0.3),
    ),
  sharkCap: () =>
    solid('M-6 -10 Q-2 -22 11 -24 Q6 -16 9 -8Z', SHARK, '', 2) +
    both(solid('M11 6 H21 Q23 20 16 22 Q10 20 11 6Z', LEATHER, '', 2)) +
    solid(
      'M-21 8 Q-22 -14 0 -14 Q22 -14 21 8Z',
      SHARK,
      dots(
        [
          [-11, -3],
          [11, -3],
        ],
        2.2,
        '#1b2333',
      ) + gleam('M-10 -9 Q-6 -11 -3 -11', 1.6),
    ) +
    bit('M-15 8 l3 7 l3 -7 l3 7 l3 -7 l3 7 l3 -7 l3 7 l3 -7 l3 7 l3 -7Z', WHITE, 1.1) +
    solid(box(-23, 3, 46, 6, 3), WHITE, '', 2),
  mateCap: () =>
    solid('M-17 8 Q0 3 17 8 Q18 20 0 20 Q-18 20 -17 8Z', '#39405c', gleam('M-10 14 Q-6 16 -2 16', 1.4), 2) +
    solid('M-17 2 Q-27 -4 -23 -10 Q0 -26 23 -10 Q27 -4 17 2Z', WHITE) +
    solid('M-18 0 Q0 -5 18 0 V10 Q0 5 -18 10Z', PURPLE, seam('M-18 7 Q0 2 18 7', GOLD, 1.6), 2) +
    star(0, -6, 7.4),
  tricorn: () =>
    plume(WHITE) +
    solid('M-15 2 Q-15 -17 0 -17 Q15 -17 15 2Z', LEATHER) +
    solid(
      'M-25 -5 Q-10 -9 0 5 Q10 -9 25 -5 Q22 12 0 19 Q-22 12 -25 -5Z',
      '#a8642f',
      seam('M-25 -3 Q-10 -7 0 8 Q10 -7 25 -3', GOLD, 4),
    ) +
    ball(13, 5, 3.8, TEAL),
  captainHat: () =>
    plume(RED) +
    solid(
      'M-25 12 Q-27 0 -16 -2 Q-12 -17 0 -17 Q12 -17 16 -2 Q27 0 25 12 Q14 9 0 18 Q-14 9 -25 12Z',
      '#394672',
      seam('M-25 10 Q-14 7 0 16 Q14 7 25 10', GOLD, 5) + seam('M-9 -3 L9 7 M9 -3 L-9 7', WHITE, 2),
    ) +
    skull(0, -3),
  coralCrown: () =>
    both(rod('M12 8 L18 -12 M16 -4 L23 -7 M16 -6 L11 -12', '#ff6a6a', 3.4)) +
    rod('M0 8 V-19 M0 -7 L-6 -15 M0 -7 L6 -15', PINK, 3.6) +
    solid('M-21 1 L-10 7 L0 -2 L10 7 L21 1 L18 19 Q0 24 -18 19Z', GOLD) +
    jewel(0, 12, 7, TEAL) +
    both(ball(12, 14, 3, WHITE)) +
    ball(0, -21, 3.6, WHITE),

  knife: () =>
    wielded(
      blade('M-5 9 V-27 Q10 -14 8 9Z', SILVER, gleam('M-2 -16 V2', 1.4)) +
        solid(
          box(-5, 8, 9, 19, 3),
          WOOD,
          dots(
            [
              [-0.6, 15],
              [-0.6, 22],
            ],
            1.3,
            GOLD,
          ),
          2,
        ) +
        bit(box(-6.4, 6, 15, 4), COPPER),
    ),
  machete: () =>
    wielded(
      blade('M-4 10 L-6 -22 L4 -30 Q13 -12 5 10Z', SILVER, gleam('M-2 -19 L-1 2', 1.4)) + hilt(GREEN, COPPER, CROSS),
    ),
  scimitar: () =>
    wielded(
      blade('M-4 10 Q2 -10 -9 -30 Q18 -16 5 10Z', '#cfe6fa', gleam('M1 -19 Q5 -10 3 0', 1.4)) + hilt(BLUE, GOLD, WINGS),
    ),
  sabre: () =>
    wielded(
      blade('M-4 10 Q-2 -14 -5 -32 Q9 -18 5 10Z', '#e6ecfa') +
        rod('M9 11 Q15 24 1 26', GOLD, 2) +
        hilt(PURPLE, GOLD, CROSS) +
        ball(0, 10.6, 3, PURPLE),
    ),
  waveSword: () =>
    wielded(
      blade('M-6 10 V-22 L0 -32 L6 -22 V10Z', '#eaf6ff', seam('M0 6 q-4 -4 0 -8 t0 -8 t0 -8', BLUE, 2.2)) +
        hilt(NAVY, GOLD, WINGS) +
        ball(0, 11, 3.8, TEAL),
    ) + spark(4, -18, 6),
  stormBlade: () =>
    wielded(
      blade(
        'M-6 10 V-6 L-10 -10 L-6 -13 L-9 -29 Q20 -22 8 10Z',
        '#8a9cc8',
        flat('M2 -22 L-3 -7 H1 L-1 5 L8 -11 H3.4 L6 -20Z', '#ffe14a'),
      ) +
        hilt(ORANGE, GOLD, WINGS) +
        ball(0, 11, 3.8, RED),
    ) + spark(21, 1, 5),
  trident: () =>
    wielded(
      rod('M0 -4 V29', TEAL, 3.4) +
        solid(
          'M0 -32 L5.4 -22 H2.6 V-9 Q9 -9 9 -16 H6.4 L13 -26 Q18 -4 3.4 -2 V3 H-3.4 V-2 Q-18 -4 -13 -26 ' +
            'L-6.4 -16 H-9 Q-9 -9 -2.6 -9 V-22 H-5.4Z',
          GOLD,
          '',
          1.8,
        ) +
        ball(0, -4, 3.8, RED) +
        ball(0, 28, 3.2, GOLD),
    ) + spark(-9, -16, 5),

  shirt: () =>
    shortSleeves('#dcc79c') +
    solid(
      TORSO,
      '#ecdcb4',
      flat('M-6 -20 L0 -6 L6 -20Z', LEATHER) +
        seam('M-4 -14 H4 M-3 -10 H3', PAPER, 1) +
        patch(6, 7, BLUE) +
        seam('M-16 18 Q0 22 16 18', WOOD, 2.4),
    ),
  jacket: () =>
    longSleeves(GREEN, PAPER) +
    solid(
      TORSO,
      GREEN,
      flat('M-8 -21 L0 -9 L8 -21Z', PAPER) +
        seam('M0 -9 V22', deep(GREEN)) +
        seam('M-3 -5 H3 M-3 1 H3 M-3 7 H3', GOLD, 2) +
        flat('M-17 12 Q0 15 17 12 V17 Q0 20 -17 17Z', LEATHER),
    ),
  sharkVest: () =>
    shortSleeves(WHITE) +
    solid(
      TORSO,
      SHARK,
      flat('M-7 -21 L-4 24 H4 L7 -21Z', WHITE) +
        seam('M-4 -2 L4 3 L-4 8 L4 13', LEATHER) +
        both(seam('M8 2 h5 M8 6 h5 M8 10 h5', NAVY)),
    ) +
    both(solid('M6 -21 L15 -17 L5 -5Z', LEATHER, '', 1.4)),
  mateCoat: () =>
    longSleeves(PURPLE, GOLD) +
    solid(
      TORSO,
      PURPLE,
      flat('M-7 -21 L-2 2 L-6 25 H6 L2 2 L7 -21Z', WHITE) +
        both(
          seam('M7 -20 L2.6 2 L6.6 24', GOLD, 1.8) +
            dots(
              [
                [9, -3],
                [9, 4],
                [10, 11],
              ],
              1.7,
              GOLD,
            ),
        ),
    ) +
    bit('M-4 -17 H4 L2 -12 L4 -6 L0 -3 L-4 -6 L-2 -12Z', RED, 1.1) +
    both(bit(box(11, -21, 11, 5), GOLD)),
  scaleMail: () =>
    shortSleeves(GREEN) +
    solid(TORSO, '#eda53f', scales('#9a5420') + flat('M-17 13 Q0 16 17 13 V18 Q0 21 -17 18Z', LEATHER)) +
    pauldrons(COPPER) +
    ball(0, 17, 3.6, GOLD),
  cuirass: () =>
    solid('M-16 -16 H16 L24 22 H-24Z', RED) +
    solid(TORSO, SILVER, seam('M-8 -18 Q0 -12 8 -18 M-16 19 Q0 23 16 19', GOLD, 4) + seam('M-15 8 Q0 14 15 8', IRON)) +
    pauldrons(GOLD) +
    star(0, -2, 8, ORANGE),
  dragonMail: () =>
    both(solid('M13 -16 L17 -25 L20 -19 L26 -22 L24 -9Z', RED, '', 1.4)) +
    solid(TORSO, TEAL, scales('#17757f') + seam('M-8 -18 Q0 -12 8 -18 M-16 19 Q0 23 16 19', GOLD, 4)) +
    pauldrons(GOLD) +
    jewel(0, -1, 8, RED) +
    spark(17, 12),

  rope: () =>
    rod(oval(0, -4, 21, 10), STRAW, 4) +
    rod('M-21 1 A21 10 0 0 0 21 1', '#d9a856', 4) +
    rod('M-2 9 Q-4 17 -10 21 M3 9 Q7 15 6 22', STRAW, 3.6) +
    seam('M-16 -12 l2 3 M-7 -15 l2 3 M3 -15 l2 3 M13 -13 l1 3 M-14 7 l2 3 M12 7 l2 3', WOOD, 1.2) +
    solid(box(-6, 2, 12, 12, 5), STRAW, seam('M-2 2 V14 M2 2 V14', WOOD, 1), 2) +
    ball(-11, 21, 3, RED) +
    ball(6, 22, 3, RED),
  sash: () =>
    belt(
      GREEN,
      edging(PAPER),
      at(
        6,
        0,
        solid('M0 0 L-11 14 L-3 17Z M0 0 L6 17 L14 12Z', light(GREEN, 0.15), flat('M-14 12 H16 V20 H-14Z', GOLD), 1.6) +
          solid(oval(0, 0, 6), GREEN, '', 2),
      ),
    ),
  leatherBelt: () =>
    belt(
      '#a8642f',
      edging(BLUE) +
        dots(
          [
            [14, 7],
            [19, 4.4],
          ],
          1.3,
          '#3a2418',
        ),
      buckle(SILVER),
    ),
  brassBelt: () =>
    belt(
      PURPLE,
      both(
        dots(
          [
            [14, 7],
            [20, 3.6],
          ],
          2,
          GOLD,
        ),
      ),
      buckle('#f0a23f'),
    ),
  pearlBelt: () =>
    belt(
      NAVY,
      edging(GOLD),
      both(ball(14, -1, 3.4, WHITE) + ball(20.6, -4.6, 3, WHITE)) +
        solid(oval(0, 0, 10.6), GOLD, '', 2) +
        ball(0, 0, 6.6, '#ffeef4'),
    ),
  captainBelt: () =>
    belt(
      RED,
      edging(GOLD),
      solid(box(-12, -11, 24, 23, 6), GOLD, flat(box(-8, -7.4, 16, 15.6, 4), NAVY), 2) + skull(0, 0.8, 0.95),
    ),
  tideBelt: () =>
    belt(
      TEAL,
      edging(WHITE),
      both(solid('M5 4 Q20 8 20 -11 Q14 -5 6 -8Z', GOLD, '', 1.8)) +
        solid('M0 -14 L11 -2 L0 15 L-11 -2Z', GOLD, '', 2) +
        ball(0, -1, 5.4, RED),
    ) + spark(17, -15),

  sandals: () =>
    pair(
      solid(SOLE, STRAW, seam('M-9 4 H9 M-9 9 H9 M-9 14 H9', '#c08a3a', 1.1), 2.6) +
        rod('M-8 0 Q-6 -9 0 -13 Q6 -9 8 0', RED, 2.2),
    ),
  clogs: () =>
    pair(
      at(1.4, 2, bit(SOLE, LEATHER, 2)) +
        solid(SOLE, '#dfa262', seam('M-2 6 Q1 12 -1 17', WOOD, 1), 2) +
        solid('M-11 -12 Q0 -18 11 -12 L10 -2 Q0 -7 -10 -2Z', GREEN, dots([[0, -9.6]], 2, PAPER), 2),
    ),
  mudBoots: () => boot(BLUE, LEATHER, '#ffe14a', flat('M-13 16 V11 q3 -4 5 0 t6 1 t6 1 t8 1 l3 2Z', LEATHER)),
  deckBoots: () => boot('#a8642f', '#39405c', PURPLE, strap(SILVER)),
  windBoots: () => boot(GOLD, LEATHER, TEAL, wing(-4, 4)),
  captainBoots: () => boot('#46527e', RED, ORANGE, strap(GOLD) + seam('M-14 -18 H6', GOLD, 1.8)),
  surfBoots: () => boot(TEAL, GOLD, RED, wing(-4, 4) + ball(-3, 6, 3.6, GOLD)) + spark(21, -19),
};
