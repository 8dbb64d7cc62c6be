// Where a guild keeps and spends what it has: the vault with its urn and its counter, what members donate, the
// auctioneer's desk, and the yard of the martial hall. Each thing stands on 0,0.
import {WIDE, layer, layered} from './backgrounds.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {at, circle, dark, gradient, icon, light, path, rect, times} from './lib/svg.mjs';
import {area, clouds, glow, gull, lantern, put, random, ridge, tree} from './scenery.mjs';
import {
  BLUE,
  GOLD,
  GREEN,
  IRON,
  NAVY,
  PAPER,
  PURPLE,
  RED,
  SILVER,
  STRAW,
  TEAL,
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
  seam,
  solid,
  spark,
} from './things/brush.mjs';

const MARBLE = '#f4ead8',
  ROYAL = '#4a78c8',
  JADE = '#2fa890',
  STONE = '#d9cdb4',
  TIMBER = '#7a4a2a';
const shadow = w => flat(oval(4, 2, w, w * 0.14), '#1b2333', 0.25);

const coin = (x, y, color, angle = 0) =>
  at(
    x,
    y,
    bit('M-11 0 v3 a11 6 0 0 0 22 0 v-3Z', deep(color, 0.3), 1.4) +
      bit(oval(0, 0, 11, 6), light(color, 0.25), 1.4) +
      seam(oval(0, 0, 6, 3), deep(color, 0.25), 1),
    1,
    angle,
  );
const ingot = (x, y, k, color) =>
  at(
    x,
    y,
    solid(oval(0, -19, 12, 11), light(color, 0.2), '', 2) +
      solid('M-28 -24 Q0 -6 28 -24 Q24 0 12 0 H-12 Q-24 0 -28 -24Z', color, '', 3) +
      gleam('M-18 -13 l4 6'),
    k,
  );
// A mound that is strewn with coins, from the back to the front.
const heap = (w, h, color, seed) => {
  const next = random(seed),
    count = Math.round((w * h) / 110);
  const coins = Array.from({length: count}, () => {
    const x = (next() * 2 - 1) * (w - 12);
    return [x, -4 - next() * (h - 6) * Math.cos(((x / w) * Math.PI) / 2) ** 1.5, next() * 50 - 25];
  }).sort((a, b) => a[1] - b[1]);
  return (
    solid(
      `M${-w} 0 Q${-w * 0.6} ${-h * 0.4} ${-w * 0.3} ${-h * 0.85} Q0 ${-h * 1.15} ${w * 0.3} ${-h * 0.85} ` +
        `Q${w * 0.6} ${-h * 0.4} ${w} 0 Q0 10 ${-w} 0Z`,
      deep(color, 0.12),
      '',
      5,
    ) + coins.map(([x, y, angle]) => coin(x, y, color, angle)).join('')
  );
};
const sack = (x, y, k, color, mark) =>
  at(
    x,
    y,
    solid('M-14 -52 L-22 -70 L-8 -65 L0 -73 L8 -65 L22 -70 L14 -52Z', color) +
      solid('M-14 -54 Q-42 -34 -36 -10 Q-34 2 0 2 Q34 2 36 -10 Q42 -34 14 -54Z', color, '', 5) +
      rod('M-15 -53 H15', RED, 3) +
      mark,
    k,
  );
const riceSack = (x, y, k) => sack(x, y, k, PAPER, icon('wheat', 0, -24, 32, '#d9962b'));
const purse = (x, y, k, color) =>
  sack(x, y, k, NAVY, solid(oval(0, -23, 14), color, '', 2) + bit(box(-4, -27, 8, 8, 1), NAVY, 1.2));

// ---- The treasury ----

const dais = () =>
  solid(
    box(-236, 14, 472, 66, 5),
    deep(MARBLE, 0.2),
    seam(times(7, i => `M${-177 + i * 59} 14 v66`) + 'M-236 47 h472', deep(MARBLE, 0.36), 1.6),
    5,
  ) +
  solid(
    box(-214, -12, 428, 32, 5),
    MARBLE,
    flat(box(-214, 0, 428, 9), ROYAL) +
      dots(
        Array.from({length: 15}, (_, i) => [-196 + i * 28, 4.5]),
        2.6,
        GOLD,
      ),
    5,
  );

// The layout lets the silver rise between the urn's mouth and its body.
const urnMouth = () => solid(oval(0, -128, 108, 20), GOLD) + bit(oval(0, -128, 97, 13), '#241a3c', 2);
const urn = () => {
  const waves = y => `M-140 ${y}` + ' q10 -13 20 0'.repeat(14);
  const pattern = seam('M-130 -98 Q0 -72 130 -98', GOLD, 5) + seam(waves(-40) + waves(-28), light(ROYAL, 0.4), 2.4);
  return (
    shadow(104) +
    both(
      rod('M104 -108 Q150 -122 146 -88 Q142 -62 112 -62', GOLD, 9) +
        ball(146, -100, 7, RED) +
        solid('M44 -26 L80 -34 Q78 -14 90 -6 Q92 2 78 2 H58 Q50 -10 44 -26Z', GOLD),
    ) +
    solid(
      'M-98 -120 Q-132 -84 -112 -50 Q-88 -12 0 -12 Q88 -12 112 -50 Q132 -84 98 -120 Q0 -100 -98 -120Z',
      ROYAL,
      pattern,
      9,
    ) +
    solid('M-108 -130 Q0 -102 108 -130 Q114 -120 104 -113 Q0 -88 -104 -113 Q-114 -120 -108 -130Z', GOLD) +
    solid(oval(0, -58, 32), GOLD, '', 4) +
    bit(oval(0, -58, 24), NAVY, 2) +
    icon('anchor', 0, -58, 34, GOLD) +
    both(jewel(66, -68, 10, RED)) +
    gleam('M-102 -78 Q-102 -58 -88 -46', 4)
  );
};
const silverHeap = () =>
  heap(94, 70, SILVER, 3) +
  ingot(-40, -18, 0.9, SILVER) +
  ingot(42, -12, 0.9, SILVER) +
  ingot(2, -52, 1.1, SILVER) +
  spark(26, -74, 8) +
  spark(-58, -36, 6);

const flask = (x, y, color) =>
  at(
    x,
    y,
    solid('M-5 -34 H5 V-24 Q16 -18 15 -8 Q14 0 0 0 Q-14 0 -15 -8 Q-16 -18 -5 -24Z', color) +
      bit(box(-6, -40, 12, 8), WOOD) +
      gleam('M-8 -14 v5'),
  );
const book = (x, y, color) => solid(box(x, y - 13, 48, 13), color, flat(box(x + 8, y - 9, 40, 5), PAPER), 2);
const stall = () => {
  const stripes = times(4, i => flat(box(-147 + i * 84, -230, 42, 70), MARBLE));
  return (
    solid(box(-140, -180, 280, 150), deep(TIMBER, 0.45), '', 3) +
    glow(0, -120, 120, '#ffe27a', 0.55) +
    both(solid(box(62, -118, 76, 8), WOOD, '', 2)) +
    flask(-116, -118, TEAL) +
    flask(-84, -118, PURPLE) +
    book(76, -118, RED) +
    book(82, -131, GREEN) +
    both(solid(box(134, -186, 14, 160), WOOD)) +
    solid(`M-132 -222 H132 L168 -178${' q-21 26 -42 0'.repeat(8)}Z`, ROYAL, stripes, 5) +
    rod('M-136 -222 H136', GOLD, 6) +
    jewel(0, -228, 13, RED)
  );
};
const counter = () =>
  shadow(160) +
  solid(
    box(-150, -52, 300, 54),
    WOOD,
    seam(
      times(7, i => `M${-112 + i * 37} -52 V2`),
      deep(WOOD, 0.3),
      1.6,
    ),
    5,
  ) +
  solid(box(-162, -62, 324, 15, 4), light(WOOD, 0.2)) +
  solid('M-40 -62 H40 V-18 L0 -4 L-40 -18Z', RED, seam('M-33 -62 V-23 L0 -12 L33 -23 V-62', GOLD, 2)) +
  icon('scales', 0, -39, 32, GOLD) +
  purse(-122, -62, 0.55, GOLD) +
  coin(-88, -66, GOLD) +
  ingot(96, -62, 0.7, GOLD) +
  jewel(134, -74, 13, BLUE);

export const treasury = () =>
  themeAtlas('treasury', [
    sprite('treasury_dais', 480, 100, at(240, 16, dais()), {scale: 2.4}),
    sprite('treasury_urn_mouth', 224, 48, at(112, 152, urnMouth()), {scale: 2.6}),
    sprite('treasury_urn', 320, 156, at(160, 138, urn()), {scale: 2.8}),
    sprite('treasury_silver', 200, 100, at(100, 90, silverHeap()), {scale: 2.8}),
    sprite('treasury_stall', 344, 220, at(172, 244, stall()), {scale: 2.6}),
    sprite('treasury_counter', 340, 134, at(170, 108, counter()), {scale: 2.6}),
  ]);

// Three of each kind, from a little to much.
export const offerings = () => {
  const riches = color => [
    shadow(44) + ingot(-6, 0, 1.3, color) + coin(36, 0, color),
    shadow(54) + purse(-8, 0, 1.1, color) + ingot(34, 4, 0.9, color) + coin(-46, 2, color),
    shadow(68) +
      purse(-30, -12, 1.05, color) +
      purse(30, -10, 1.15, color) +
      heap(66, 34, color, 5) +
      ingot(0, -20, 1.1, color) +
      spark(52, -74, 8) +
      spark(-58, -50, 6),
  ];
  const heart = (x, y, k) =>
    at(
      x,
      y,
      solid('M0 0 Q-40 -26 -34 -48 Q-26 -68 0 -50 Q26 -68 34 -48 Q40 -26 0 0Z', RED, '', 5) +
        gleam('M-24 -44 q3 -8 10 -6', 3.4),
      k,
    );
  const kinds = {
    silver: riches(SILVER),
    gold: riches(GOLD),
    rice: [shadow(60) + riceSack(-26, -6, 0.95) + riceSack(22, 2, 1.15)],
    energy: [
      heart(0, -10, 0.95),
      heart(-24, -20, 0.85) + heart(16, -2, 1.1),
      heart(-36, -30, 0.8) + heart(36, -30, 0.8) + heart(0, 2, 1.35) + spark(0, -86, 8),
    ],
  };
  return themeAtlas(
    'offerings',
    Object.entries(kinds).flatMap(([kind, looks]) =>
      looks.map((body, i) => sprite(`offering_${kind}_${i}`, 150, 116, at(75, 100, body), {scale: 2.4})),
    ),
  );
};

export const vault = () => {
  const FLOOR = 170,
    WALL = '#27407c',
    [beamDef, beam] = gradient([
      ['#ffe9b0', 0, 0.28],
      ['#ffe9b0', 1, 0],
    ]);
  const arch = (x, w, top) => `M${x - w / 2} ${FLOOR} V${top + w / 2} a${w / 2} ${w / 2} 0 0 1 ${w} 0 V${FLOOR}Z`;
  const niche = x =>
    path(arch(x, 250, -400), `fill="${dark(WALL, 0.45)}" stroke="#c99a3c" stroke-width="8"`) +
    glow(x, FLOOR - 60, 190, '#ffc443', 0.4) +
    circle(x, -280, 58, 'fill="#ffe9b0" opacity=".85"') +
    path(
      times(
        4,
        i =>
          `M${x + 58 * Math.cos((i * Math.PI) / 4)} ${-280 + 58 * Math.sin((i * Math.PI) / 4)} ` +
          `L${x - 58 * Math.cos((i * Math.PI) / 4)} ${-280 - 58 * Math.sin((i * Math.PI) / 4)}`,
      ) +
        oval(x, -280, 58) +
        oval(x, -280, 24),
      'stroke="#c99a3c" stroke-width="6" fill="none"',
    ) +
    path(`M${x - 56} -270 H${x + 56} L${x + 120} ${FLOOR} H${x - 120}Z`, `fill="${beam}"`) +
    `<g opacity=".9">${at(x, FLOOR + 6, heap(116, 84, '#ffc443', x + 900))}</g>`;
  const column = x =>
    area(x - 26, -760, 52, 760 + FLOOR + 10, ['#c8c4d8', '#a8a8c8', '#5d6494'], 'right') +
    path(`M${x - 12} -760 V${FLOOR} M${x + 6} -760 V${FLOOR}`, 'stroke="#4a5080" stroke-width="3" opacity=".4"') +
    [-440, FLOOR - 4].map(y => rect(x - 36, y, 72, 26, 5, 'fill="#c99a3c"')).join('') +
    put(x, -150, lantern(), 1.4);
  const rows = [0, 40, 96, 172, 276, 410, 590],
    spread = y => 110 + y * 0.3;
  const tiles = times(rows.length - 1, row =>
    times(16, i => {
      const [near, far] = [rows[row + 1], rows[row]],
        k = i - 8;
      return (i + row) % 2
        ? ''
        : `M${k * spread(far)} ${FLOOR + far} h${spread(far)} ` +
            `L${(k + 1) * spread(near)} ${FLOOR + near} h${-spread(near)}Z`;
    }),
  );
  return layered('vault', [
    layer(
      'room',
      -760,
      1520,
      beamDef +
        area(-WIDE / 2, -760, WIDE, 760 + FLOOR, [dark(WALL, 0.5), WALL, dark(WALL, 0.1)]) +
        area(-WIDE / 2, FLOOR, WIDE, 760 - FLOOR, ['#6f7cb0', '#39467c']) +
        path(tiles, 'fill="#e6e0f0" opacity=".22"') +
        [-660, -330, 0, 330, 660].map(niche).join('') +
        [-825, -495, -165, 165, 495, 825].map(column).join('') +
        area(-WIDE / 2, -760, WIDE, 1520, [
          ['#10142a', 0, 0.55],
          ['#10142a', 0.45, 0.15],
          ['#10142a', 1, 0.5],
        ]),
      {w: WIDE, scale: 1, fill: 'both'},
    ),
  ]);
};

// ---- The auction ----

const desk = () =>
  shadow(120) +
  solid(box(-104, -20, 208, 22, 4), deep(TIMBER, 0.2)) +
  solid('M-92 -124 H92 L82 -18 H-82Z', TIMBER, seam('M-62 -124 L-56 -18 M62 -124 L56 -18', deep(TIMBER), 2), 6) +
  solid(box(-122, -140, 244, 20, 5), WOOD) +
  solid('M-48 -140 H48 V-56 L0 -34 L-48 -56Z', PURPLE, seam('M-40 -140 V-61 L0 -43 L40 -61 V-140', GOLD, 2.4), 5) +
  icon('horned-skull', 0, -92, 54, PAPER, 1.8) +
  solid(box(-94, -152, 88, 13, 5), RED) +
  solid(box(22, -150, 52, 11, 4), deep(WOOD, 0.2), '', 2);
const rock = () =>
  flat(oval(0, 38, 166, 18), '#c8fff4', 0.5) +
  solid(
    'M-144 0 L-152 32 L-96 46 L-20 50 L70 47 L150 34 L142 0Z',
    '#4a4270',
    seam('M-96 46 l6 -30 M-20 50 l-4 -30 M70 47 l-6 -28', deep('#4a4270', 0.6), 2),
    5,
  ) +
  solid(oval(0, 0, 144, 22), '#7a729c', '', 4);
// It turns about 0,0, the end of its handle.
const gavel = () =>
  rod('M0 0 H-64', WOOD, 7) +
  ball(2, 0, 6.5, GOLD) +
  solid(box(-86, -24, 30, 48, 6), WOOD) +
  [-22, 13].map(y => solid(box(-89, y, 36, 9, 3), GOLD, '', 2)).join('');

export const auction = () =>
  themeAtlas('auction', [
    sprite('auction_desk', 260, 180, at(130, 158, desk()), {scale: 3.2}),
    sprite('auction_rock', 340, 84, at(170, 26, rock()), {scale: 3}),
    sprite('auction_gavel', 190, 56, at(95, 28, gavel()), {scale: 3.2}),
  ]);

// ---- The martial hall ----

const ring = () =>
  solid(
    'M-250 0 V16 A250 56 0 0 0 250 16 V0Z',
    deep(STONE, 0.25),
    seam(
      times(11, i => `M${-225 + i * 45} 0 V80`),
      deep(STONE, 0.5),
      1.6,
    ),
    4,
  ) +
  solid(
    oval(0, 0, 250, 56),
    STONE,
    seam(oval(0, 0, 222, 47), RED, 6) + seam(oval(0, 0, 120, 25), deep(STONE, 0.2), 2),
    4,
  );
const dummy = () =>
  shadow(40) +
  solid(box(-30, -12, 60, 14, 4), IRON) +
  rod('M0 -10 V-120 M-48 -96 H48', WOOD, 9) +
  both(solid('M30 -106 L52 -112 L48 -96 L54 -82 L30 -86Z', STRAW, '', 2)) +
  solid(
    'M-28 -110 Q-38 -74 -22 -50 L-32 -32 L-12 -38 L0 -28 L12 -38 L32 -32 L22 -50 Q38 -74 28 -110Z',
    STRAW,
    seam('M-18 -108 V-40 M18 -108 V-40 M0 -108 V-36', deep(STRAW, 0.25), 1.4),
    5,
  ) +
  rod('M-23 -52 H23', RED, 4) +
  bit(oval(0, -82, 18), PAPER, 2) +
  flat(oval(0, -82, 13), RED) +
  flat(oval(0, -82, 8), PAPER) +
  flat(oval(0, -82, 4), RED) +
  solid(oval(0, -134, 27, 26), PAPER, '', 5) +
  seam('M-16 -138 l9 9 m0 -9 l-9 9 M5 -138 l9 9 m0 -9 l-9 9 M-9 -119 h16', '#1b2333', 2.2) +
  solid('M-42 -144 L0 -176 L42 -144 Q0 -136 -42 -144Z', STRAW);

export const training = () =>
  themeAtlas('training', [
    sprite('martial_ring', 510, 136, at(255, 60, ring()), {scale: 2.2}),
    sprite('martial_dummy', 120, 192, at(60, 182, dummy()), {scale: 3.4}),
  ]);

export const yard = () => {
  const GROUND = -30,
    PINK = '#f7a8c4';
  const roof = (x, y, w, h) =>
    path(
      `M${x - w - 16} ${y - 16} Q${x - w * 0.7} ${y - 8} ${x - w * 0.6} ${y - h} ` +
        `H${x + w * 0.6} Q${x + w * 0.7} ${y - 8} ${x + w + 16} ${y - 16} Q${x + w} ${y + 4} ${x + w - 20} ${y + 4} ` +
        `H${x - w + 20} Q${x - w} ${y + 4} ${x - w - 16} ${y - 16}Z`,
      `fill="${JADE}"`,
    ) +
    path(
      times(13, i => `M${x + (i - 6) * w * 0.09} ${y - h} L${x + (i - 6) * w * 0.135} ${y + 2}`),
      `stroke="${dark(JADE, 0.25)}" stroke-width="3"`,
    ) +
    rect(x - w * 0.64, y - h - 6, w * 1.28, 10, 5, 'fill="#ffd36b"');
  const pillar = x => area(x - 10, GROUND - 190, 20, 190, ['#e0604a', '#a8352a'], 'right');
  const redLantern = (x, y) =>
    glow(x, y, 44, '#ff9a3c', 0.5) +
    rect(x - 7, y - 34, 14, 56, 2, 'fill="#ffd36b"') +
    path(oval(x, y, 17, 19), 'fill="#e8503f"');
  const hall =
    rect(-200, GROUND - 190, 400, 190, 0, 'fill="#f3e2bc"') +
    path(
      times(19, i => `M${-180 + i * 20} ${GROUND - 190} v190`) + times(4, i => `M-200 ${GROUND - 150 + i * 36} h400`),
      'stroke="#c9a06a" stroke-width="2.4"',
    ) +
    rect(-70, GROUND - 190, 140, 190, 0, 'fill="#4a2a26"') +
    glow(0, GROUND - 100, 100, '#ffe27a', 0.7) +
    circle(0, GROUND - 100, 46, 'fill="#e8b03c"') +
    circle(0, GROUND - 100, 28, 'fill="none" stroke="#b87a24" stroke-width="4"') +
    [-196, -80, 80, 196].map(pillar).join('') +
    rect(-120, GROUND - 310, 240, 70, 0, 'fill="#c8402f"') +
    roof(0, GROUND - 186, 260, 66) +
    rect(-52, GROUND - 302, 104, 44, 4, `fill="${NAVY}"`) +
    icon('crossed-sabres', 0, GROUND - 280, 36, GOLD) +
    roof(0, GROUND - 308, 170, 58) +
    [-236, 236].map(x => redLantern(x, GROUND - 146)).join('') +
    rect(-230, GROUND - 6, 460, 20, 3, `fill="${STONE}"`) +
    rect(-250, GROUND + 12, 500, 16, 3, 'fill="#c4b698"');
  const wall =
    area(-WIDE / 2, GROUND - 100, WIDE, 100, ['#e6d2a8', '#f3e2bc']) +
    rect(-WIDE / 2, GROUND - 22, WIDE, 24, 0, 'fill="#a89c84"') +
    rect(-WIDE / 2, GROUND - 122, WIDE, 28, 0, `fill="${JADE}"`) +
    path(
      times(86, i => `M${-WIDE / 2 + i * 20} ${GROUND - 120} v26`),
      `stroke="${dark(JADE, 0.25)}" stroke-width="3"`,
    );
  const joints =
    [30, 74, 134, 214, 318, 450, 620].map(y => `M${-WIDE / 2} ${GROUND + y} h${WIDE}`).join('') +
    times(21, i => `M${(i - 10) * 90} ${GROUND} L${(i - 10) * 260} 760`);
  return layered('yard', [
    layer(
      'sky',
      -760,
      760,
      area(-WIDE / 2, -760, WIDE, 760, ['#3f8fd0', '#8fcbea', '#ffe9c4']) +
        ridge(-WIDE / 2, WIDE / 2, -190, 150, 220, 0, '#9fb8d4', 4),
      {w: WIDE, scale: 0.6, fill: 'up'},
    ),
    layer(
      'clouds',
      -620,
      340,
      clouds([
        [-480, -360, 0.9],
        [-180, -500, 0.7],
        [260, -390, 0.8],
        [540, -520, 0.6],
      ]) + put(380, -330, gull()),
      {scale: 1, drift: [-6, 0]},
    ),
    layer(
      'yard',
      -420,
      1180,
      [
        [-760, 1.8],
        [-560, 1.7],
        [-380, 1.9],
        [390, 1.8],
        [580, 1.6],
        [770, 1.9],
      ]
        .map(([x, k]) => put(x, GROUND - 20, tree(PINK), k))
        .join('') +
        area(-WIDE / 2, GROUND, WIDE, 760 - GROUND, ['#c8bc9c', '#a09478', '#6f6858']) +
        path(joints, 'stroke="#5d5648" stroke-width="2.4" opacity=".35"') +
        wall +
        hall,
      {w: WIDE, scale: 1, fill: 'down'},
    ),
  ]);
};
