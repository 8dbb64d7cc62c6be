// The guild's harbour: a lagoon at the golden hour, an islet for each building, and the inside of the hall.
import {W, layer, layered} from './backgrounds.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {at, circle, dark, gradient, icon, light, path, rect, times} from './lib/svg.mjs';
import {
  area,
  barrel,
  bush,
  clouds,
  crate,
  crystal,
  glints,
  glow,
  gull,
  lantern,
  palm,
  planks,
  put,
  ridge,
  ship,
  torch,
} from './scenery.mjs';
import {
  GOLD,
  IRON,
  NAVY,
  PAPER,
  RED,
  TEAL,
  WOOD,
  ball,
  bit,
  both,
  box,
  deep,
  dots,
  flat,
  jewel,
  oval,
  rod,
  seam,
  solid,
  spark,
} from './things/brush.mjs';

const HORIZON = -270;
const STONE = '#d9cdb4',
  LIT = '#ffe27a',
  TIMBER = '#7a4a2a';

// ---- What buildings are made of. Each stands on 0,0, the middle of its islet. ----

const islet = (r, top = '#7cc85a', shore = '#f3d98e') => {
  const ry = r * 0.27;
  return (
    flat(oval(0, 16, r + 14, ry + 12), '#c8fff4', 0.35) +
    flat(oval(0, 15, r + 6, ry + 6), '#ffffff', 0.75) +
    solid(
      oval(0, 11, r, ry + 2),
      shore,
      dots(
        [
          [-r * 0.6, ry + 2],
          [r * 0.3, ry + 7],
          [r * 0.7, ry - 2],
        ],
        1.6,
        deep(shore),
      ),
      5,
    ) +
    solid(oval(0, -1, r * 0.88, ry * 0.84), top, '', 5)
  );
};
const shadow = (w, y = 4) => flat(oval(6, y, w, w * 0.16), '#1b2333', 0.22);
const bricks = (x, y, w, h, color, size = 12) =>
  seam(
    times(
      Math.ceil(h / size),
      row =>
        `M${x} ${y + row * size} h${w}` +
        times(Math.ceil(w / size / 2), i => `M${x + (i * 2 + (row % 2)) * size} ${y + row * size} v${size}`),
    ),
    deep(color, 0.22),
    1.1,
  );
const wall = (x, y, w, h, color) => solid(box(x, y, w, h), color, bricks(x, y, w, h, color), 5);
const tiles = (color, top, bottom) =>
  seam(
    times(
      Math.ceil((bottom - top) / 10),
      row => `M${-180 + (row % 2) * 7} ${top + row * 10}` + ' q7 9 14 0'.repeat(26),
    ),
    deep(color, 0.3),
    1.3,
  );
const arch = (x, y, w, h) => `M${x - w / 2} ${y} V${y - h + w / 2} a${w / 2} ${w / 2} 0 0 1 ${w} 0 V${y}Z`;
const litWindow = (x, y, w = 14, h = 22) =>
  glow(x, y - h / 2, h * 1.1, LIT, 0.5) +
  bit(arch(x, y, w, h), LIT, 2) +
  seam(`M${x} ${y} v${-h} M${x - w / 2} ${y - h * 0.45} h${w}`, TIMBER, 1.5);
const door = (w, h, y, color = TIMBER) =>
  solid(arch(0, y, w + 10, h + 5), STONE) +
  solid(
    arch(0, y, w, h),
    color,
    seam(`M0 ${y} v${-h} M${-w / 4} ${y} v${-h} M${w / 4} ${y} v${-h}`, deep(color, 0.5)),
  ) +
  both(ball(5, y - h * 0.4, 2.6, GOLD));
const steps = (w, y, count = 3) =>
  times(count, i => {
    const step = count - 1 - i;
    return solid(box(-w / 2 - step * 7, y + step * 7, w + step * 14, 9), STONE, '', 2);
  });
// A roof whose eaves turn up.
const roof = (w, y, h, color, ridgeWidth = w * 0.45) =>
  solid(
    `M${-w - 8} ${y - 12} Q${-w * 0.66} ${y - 8} ${-ridgeWidth} ${y - h} H${ridgeWidth} ` +
      `Q${w * 0.66} ${y - 8} ${w + 8} ${y - 12} Q${w} ${y + 3} ${w - 14} ${y + 3} H${14 - w} ` +
      `Q${-w} ${y + 3} ${-w - 8} ${y - 12}Z`,
    color,
    tiles(color, y - h, y),
    4,
  ) +
  rod(`M${-ridgeWidth - 3} ${y - h} H${ridgeWidth + 3}`, GOLD, 4) +
  both(ball(w + 8, y - 13, 3.4, GOLD));
const pennant = (x, y, h, color) =>
  rod(`M${x} ${y} v${-h}`, TIMBER, 2) + bit(`M${x + 2} ${y - h} q9 -3 15 2 t15 3 q-8 7 -16 6 t-14 5Z`, color, 1.8);
const bunting = (x, y, toX, toY) => {
  const point = t => [x + (toX - x) * t, y + (toY - y) * t + 44 * t * (1 - t)];
  return (
    seam(`M${x} ${y} Q${(x + toX) / 2} ${(y + toY) / 2 + 22} ${toX} ${toY}`, '#1b2333', 1.4) +
    times(5, i => at(...point((i + 1) / 6), bit('M-4.5 0 H4.5 L0 10Z', [RED, GOLD, TEAL][i % 3], 1.1)))
  );
};
const battlement = (x, y, w, color, count) => {
  const tooth = w / (count * 2 - 1),
    teeth = times(count - 1, () => ` h${tooth} v8 h${tooth} v-8`);
  return solid(`M${x} ${y} v-20${teeth} h${tooth} v20Z`, color);
};
const coin = (x, y) => bit(oval(x, y, 5, 2.8), GOLD, 1.2);

// ---- The buildings ----

// The layout hangs the guild's emblem on its banner.
const hall = () => {
  const tower =
    wall(96, -128, 46, 126, STONE) +
    litWindow(119, -84) +
    litWindow(119, -34) +
    solid(box(91, -136, 56, 11), WOOD) +
    solid('M86 -135 Q110 -156 119 -198 Q128 -156 152 -135Z', RED, tiles(RED, -198, -135)) +
    pennant(119, -196, 26, GOLD);
  const beams = seam('M-100 -52 H100 M-66 -96 V0 M66 -96 V0 M-34 -96 V0 M34 -96 V0', TIMBER, 4);
  return (
    islet(184) +
    put(-146, 6, palm(), 0.46, 'flip') +
    put(146, 8, palm(), 0.42) +
    shadow(146) +
    flat('M-30 10 H30 L44 44 Q0 50 -44 44Z', '#f3d98e') +
    both(tower) +
    solid(box(-100, -96, 200, 100), PAPER, beams + flat(box(-100, -16, 200, 20), '#b8a88c'), 6) +
    both(litWindow(50, -22, 16, 24) + litWindow(83, -22, 14, 24)) +
    roof(106, -84, 44, RED, 74) +
    solid('M-52 -84 V-178 L0 -214 L52 -178 V-84Z', PAPER, seam('M-46 -84 V-180 M46 -84 V-180', TIMBER, 5), 6) +
    solid('M-70 -168 L0 -232 L70 -168 L58 -158 L0 -210 L-58 -158Z', RED, tiles(RED, -232, -158)) +
    pennant(0, -230, 30, TEAL) +
    ball(0, -231, 5, GOLD) +
    both(bunting(62, -172, 112, -172)) +
    solid('M-38 -172 H38 V-80 L0 -66 L-38 -80Z', NAVY, seam('M-32 -172 V-84 L0 -73 L32 -84 V-172', GOLD, 2)) +
    rod('M-44 -172 H44', GOLD, 4) +
    door(40, 54, 4) +
    steps(56, 3) +
    both(put(50, 24, torch(), 0.5)) +
    put(-122, 22, bush('#3f9a55'), 0.5) +
    put(92, 26, barrel(), 0.42) +
    put(116, 22, crate(), 0.44)
  );
};

const forbiddenGround = () => {
  const ROCK = '#5d5480',
    BONE = '#e6dcc4',
    FIRE = '#7dff9a';
  const cracks = seam('M-60 -70 l12 16 l-6 18 M58 -84 l-8 20 l10 14 M-14 -150 l8 16', deep(ROCK, 0.6), 2);
  return (
    islet(114, '#6a6488', '#8f88a8') +
    glow(0, -80, 112, '#b070ff', 0.55) +
    solid(
      'M-98 2 L-88 -62 L-72 -48 L-58 -118 L-38 -102 L-10 -168 L16 -132 L34 -146 L56 -92 L72 -106 L98 2 ' +
        'Q0 20 -98 2Z',
      ROCK,
      cracks,
      9,
    ) +
    both(solid('M34 -98 Q62 -100 66 -136 Q84 -96 48 -76Z', BONE)) +
    bit('M-32 10 V-44 H32 V10 Q0 14 -32 10Z', '#1a1030', 2) +
    glow(0, -6, 36, FIRE, 0.8) +
    solid(
      'M-50 -66 Q-54 -120 0 -120 Q54 -120 50 -66 Q50 -50 36 -46 L32 -22 L23 -36 L16 -26 L8 -36 L0 -26 L-8 -36 ' +
        'L-16 -26 L-23 -36 L-32 -22 L-36 -46 Q-50 -50 -50 -66Z',
      BONE,
      seam('M8 -120 l-5 12 l7 7', deep(BONE, 0.6), 1.6),
      6,
    ) +
    both(
      bit('M8 -72 L36 -88 Q42 -62 22 -61 Q11 -62 8 -72Z', '#1a1030', 2) +
        glow(23, -71, 20, FIRE, 0.9) +
        dots([[23, -71]], 4.4, '#eaffd8') +
        solid('M20 12 L27 -12 L35 11Z', BONE, '', 2),
    ) +
    bit('M0 -62 L6 -48 H-6Z', '#1a1030') +
    put(-74, 18, crystal('#b98af0'), 0.62) +
    put(76, 18, crystal('#b98af0'), 0.5, 'flip') +
    both(put(52, 22, torch(), 0.44))
  );
};

// Still in its scaffolding.
const fort = () => {
  const GREY = '#aab4c4';
  const cannon = at(
    -44,
    -74,
    solid('M-30 -6 L8 -9 Q18 0 8 9 L-30 6Z', '#48526a') + bit(box(-34, -8, 6, 16), IRON),
    1,
    16,
  );
  return (
    islet(112, '#8fbf6a') +
    shadow(86) +
    cannon +
    ball(-42, -66, 7, WOOD) +
    wall(-82, -48, 164, 54, GREY) +
    battlement(-86, -44, 172, GREY, 7) +
    wall(-6, -122, 62, 76, GREY) +
    battlement(-13, -118, 76, GREY, 4) +
    bit(arch(25, -76, 12, 26), '#2a3350', 2) +
    pennant(25, -132, 34, RED) +
    door(32, 40, 6, '#48526a') +
    at(-52, -18, icon('crossed-swords', 0, 0, 30, PAPER, 1.6)) +
    rod('M60 12 V-112 M92 8 V-112 M60 -20 L92 -60 M92 -60 L60 -100', WOOD, 3) +
    [-20, -60, -100].map(y => solid(box(52, y - 3, 48, 7), '#d9a061', '', 2)).join('') +
    rod('M-22 -22 L22 -4 M-22 -4 L22 -22', '#d9a061', 5) +
    put(44, 24, crate(), 0.4) +
    ball(-70, 16, 6, '#48526a') +
    ball(-58, 18, 6, '#48526a') +
    ball(-64, 8, 6, '#48526a')
  );
};

const martialHall = () => {
  const JADE = '#2fa890',
    pillar = x => solid(box(x - 5, -62, 10, 60), RED, '', 3);
  const dummy =
    rod('M0 0 V-34 M-12 -24 H12', WOOD, 4) + solid(oval(0, -21, 8, 11), '#ecc66e') + ball(0, -38, 6, '#ecc66e');
  return (
    islet(118) +
    put(-82, -2, palm(), 0.45, 'flip') +
    shadow(88) +
    solid(
      box(-62, -62, 124, 60),
      PAPER,
      seam(times(12, i => `M${-62 + i * 11} -62 V0`) + 'M-62 -44 H62 M-62 -24 H62', '#c9a06a', 1.2),
    ) +
    bit(box(-24, -54, 48, 52), '#4a2a26', 2) +
    glow(0, -28, 30, LIT, 0.7) +
    solid(oval(0, -28, 15), GOLD, seam(oval(0, -28, 9), deep(GOLD), 1.4)) +
    ball(0, -28, 4, GOLD) +
    both(pillar(29) + pillar(62)) +
    solid(box(-76, -4, 152, 13), STONE, bricks(-76, -4, 152, 13, STONE, 13)) +
    steps(40, 3, 2) +
    roof(84, -62, 32, JADE, 46) +
    solid(box(-38, -126, 76, 30), RED) +
    solid(box(-20, -121, 40, 23), NAVY, '', 2) +
    icon('crossed-sabres', 0, -110, 19, GOLD) +
    roof(56, -126, 32, JADE, 20) +
    solid('M-5 -160 L0 -180 L5 -160Z', GOLD, '', 2) +
    both(seam('M80 -60 v8', '#1b2333') + glow(80, -44, 20, '#ff9a3c', 0.6) + solid(oval(80, -44, 7, 9), RED, '', 2)) +
    at(-72, 24, dummy) +
    at(
      74,
      24,
      rod('M-6 0 L0 -20 L6 0', WOOD, 2.4) +
        bit(oval(0, -22, 13), PAPER, 2) +
        flat(oval(0, -22, 9), RED) +
        flat(oval(0, -22, 5.4), PAPER) +
        flat(oval(0, -22, 2.4), RED),
    )
  );
};

const treasury = () => {
  const MARBLE = '#f4ead8',
    BLUE = '#4a78c8';
  const ribs = seam('M0 -166 V-92 M0 -166 Q-32 -130 -22 -92 M0 -166 Q32 -130 22 -92', deep(GOLD, 0.3), 1.6);
  const wing =
    wall(50, -52, 36, 56, MARBLE) +
    litWindow(69, -16, 13, 22) +
    solid('M47 -52 Q46 -72 68 -84 Q90 -72 89 -52Z', BLUE) +
    ball(68, -86, 3.6, GOLD);
  const heap =
    solid('M-24 0 Q-14 -12 0 -22 Q14 -12 24 0 Q0 7 -24 0Z', GOLD) +
    coin(-8, -5) +
    coin(7, -9) +
    coin(12, -1) +
    coin(-28, 4) +
    spark(4, -22, 6);
  const chest =
    solid(box(-17, -18, 34, 19), WOOD) +
    solid('M-17 -18 Q-17 -31 0 -31 Q17 -31 17 -18Z', WOOD) +
    seam('M-10 -29 V0 M10 -29 V0', GOLD, 3) +
    bit(box(-3.4, -21, 7, 9, 1), GOLD);
  return (
    islet(118) +
    put(-84, -6, palm(), 0.44, 'flip') +
    shadow(92) +
    both(wing) +
    glow(0, -126, 64, LIT, 0.55) +
    solid('M-42 -92 Q-62 -126 -22 -146 Q-4 -154 0 -168 Q4 -154 22 -146 Q62 -126 42 -92Z', GOLD, ribs, 7) +
    jewel(0, -174, 9, RED) +
    solid(box(-52, -84, 104, 90), MARBLE, '', 6) +
    solid(
      box(-58, -96, 116, 15),
      BLUE,
      dots(
        [-44, -22, 0, 22, 44].map(x => [x, -88.6]),
        2.8,
        GOLD,
      ),
    ) +
    both(solid(box(35, -80, 11, 84), '#ffffff', seam('M40.5 -80 V4', '#d5c8b0'), 3)) +
    door(42, 62, 6, BLUE) +
    solid(oval(0, -34, 11), GOLD, '', 2) +
    flat('M-2 -33 a3.4 3.4 0 1 1 4 0 l1.4 6 h-6.8Z', '#1b2333') +
    steps(54, 5, 2) +
    at(-66, 24, heap) +
    at(68, 24, chest) +
    spark(-26, -128, 8) +
    spark(34, -146, 5)
  );
};

const grove = () => {
  const BLOOM = '#ff9fc0',
    EGG = '#e6f8ff';
  const blossoms = dots(
    [
      [-52, -122],
      [-20, -146],
      [22, -134],
      [56, -116],
      [-4, -112],
      [-70, -98],
      [40, -98],
    ],
    3.4,
    '#fff',
  );
  const stone =
    solid('M-10 0 L-12 -34 L-2 -46 L10 -36 L11 0 Q0 4 -10 0Z', '#9fb0c0') +
    seam('M-4 -30 h7 l-7 9 h7 M0 -15 v7', '#8ffff0', 2);
  return (
    islet(112, '#6fd0a0') +
    shadow(60) +
    solid(
      'M-44 4 Q-18 -16 -22 -52 L-48 -92 L-30 -96 L-4 -72 L22 -100 L40 -92 L20 -52 Q18 -16 46 4Z',
      '#9a6a48',
      seam('M-10 -60 Q-6 -30 -18 -4 M10 -56 Q8 -30 20 -4', deep('#9a6a48'), 1.6),
      5,
    ) +
    solid(
      'M-70 -74 Q-102 -82 -88 -110 Q-88 -140 -54 -138 Q-44 -168 -8 -160 Q22 -174 44 -146 Q82 -148 82 -116 ' +
        'Q104 -88 70 -76 Q50 -60 26 -76 Q0 -64 -24 -76 Q-48 -60 -70 -74Z',
      BLOOM,
      blossoms + seam('M-62 -106 q10 12 26 4 M6 -128 q12 10 26 0 M30 -104 q12 12 28 2', deep(BLOOM, 0.25), 2),
      9,
    ) +
    glow(0, -20, 54, '#b0fff4', 0.9) +
    solid(
      'M0 -50 Q18 -46 21 -12 Q21 10 0 10 Q-21 10 -21 -12 Q-18 -46 0 -50Z',
      EGG,
      dots(
        [
          [-8, -28],
          [9, -14],
          [-7, -6],
        ],
        4.4,
        '#7fc4e8',
      ),
      5,
    ) +
    solid(
      'M-34 0 Q0 12 34 0 Q32 22 0 22 Q-32 22 -34 0Z',
      '#d9a061',
      seam('M-30 6 q20 12 44 6 M-14 17 q24 2 44 -10', TIMBER, 1.6),
    ) +
    both(at(68, 14, stone)) +
    spark(-30, -44, 5) +
    spark(32, -30, 4) +
    dots(
      [
        [-84, -52],
        [78, -56],
        [54, -44],
        [-46, 22],
        [48, 24],
      ],
      2.6,
      BLOOM,
    )
  );
};

const jetty = () =>
  times(4, i =>
    at(-132 + i * 88, 0, flat(oval(0, 56, 18, 6), '#ffffff', 0.6) + solid(box(-8, -30, 16, 86, 5), TIMBER)),
  ) +
  solid(
    'M-152 -16 H152 L164 20 H-164Z',
    '#cf9558',
    seam(
      times(13, i => `M${-144 + i * 24} -16 L${-156 + i * 26} 20`),
      TIMBER,
      1.4,
    ),
  ) +
  solid(box(-166, 18, 332, 13, 3), WOOD) +
  put(-132, -30, lantern(), 0.8);

// A cloth for the guild's emblem.
const standard = () =>
  solid(
    'M-76 -100 H76 V72 L0 106 L-76 72Z',
    NAVY,
    flat('M0 -100 H76 V72 L0 106Z', '#10142a', 0.16) + seam('M-66 -100 V65 L0 95 L66 65 V-100', GOLD, 3),
    7,
  ) +
  rod('M-88 -100 H88', WOOD, 8) +
  both(ball(90, -100, 8, GOLD) + rod('M82 -94 V-44', GOLD, 1.6) + solid('M82 -48 L88 -26 H76Z', RED, '', 2));

// Finer than other sprites: a wide window shows them larger.
export const buildings = () => {
  const small = (name, body) => sprite(name, 270, 250, at(135, 188, body), {scale: 2.2});
  return themeAtlas('harbour', [
    sprite('guild_hall', 400, 350, at(200, 268, hall()), {scale: 2.5}),
    small('guild_forbidden', forbiddenGround()),
    small('guild_fort', fort()),
    small('guild_martial', martialHall()),
    small('guild_treasury', treasury()),
    small('guild_grove', grove()),
  ]);
};

export const fittings = () =>
  themeAtlas('guild', [
    sprite('guild_jetty', 340, 136, at(170, 70, jetty()), {scale: 2.4}),
    sprite('guild_standard', 204, 224, at(102, 112, standard()), {scale: 3.2}),
  ]);

// ---- Backgrounds ----

export const lagoon = () =>
  layered('lagoon', [
    layer(
      'water',
      -760,
      1520,
      area(-W / 2, -760, W, 760 + HORIZON, ['#2a5aa8', ['#6fa8d8', 0.55], ['#ffd9b0', 0.88], '#ffe9b8']) +
        glow(0, HORIZON - 20, 300, '#fff3c4', 0.95) +
        circle(0, HORIZON - 24, 46, 'fill="#fffbe6"') +
        ridge(-W / 2, -110, HORIZON, 70, 170, HORIZON + 4, '#b0a8c8', 12, true) +
        ridge(150, W / 2, HORIZON, 62, 190, HORIZON + 4, '#b0a8c8', 5, true) +
        area(-W / 2, HORIZON, W, 760 - HORIZON, [
          '#c8f0dc',
          ['#5fd0d4', 0.07],
          ['#2fa8c4', 0.3],
          ['#1f7aa8', 0.65],
          '#14507f',
        ]) +
        glow(0, HORIZON + 30, 260, '#fff3c4', 0.45),
      {scale: 0.7, fill: 'both'},
    ),
    layer(
      'clouds',
      -560,
      260,
      clouds(
        [
          [-520, -350, 0.8],
          [-250, -420, 0.6],
          [90, -365, 0.55],
          [330, -450, 0.9],
          [560, -340, 0.6],
        ],
        '#fff6e6',
        '#f7cdb8',
        0.9,
      ),
      {scale: 1, drift: [-6, 0]},
    ),
    layer('glints', HORIZON, 800, glints(-W / 2, W / 2 - 80, HORIZON + 12, 510, 110, '#e6fffa', 9, 0.9, 0.4), {
      scale: 1,
      drift: [6, 0],
      sway: [0, 3, 5],
    }),
    ...[-1, 1].map(side =>
      layer(
        `ship${side + 1}`,
        HORIZON - 60,
        120,
        put(0, HORIZON + 44, ship({mark: side < 0 ? '#c8402f' : '#2f7fbf'}), 0.36, side < 0 ? '' : 'flip'),
        {w: 140, x: side * 680, scale: 2, sway: [24, 2, 17 + side * 3], tilt: [2, 6 + side]},
      ),
    ),
    layer(
      'gulls',
      -420,
      130,
      put(-90, -350, gull(), 0.9) + put(-40, -378, gull(), 0.6) + put(420, -330, gull(), 0.75),
      {drift: [15, 0], sway: [0, 7, 7]},
    ),
  ]);

export const hallInside = () => {
  const FLOOR = 250,
    [beamDef, beam] = gradient([
      [LIT, 0, 0.22],
      [LIT, 1, 0],
    ]);
  const window = x =>
    path(arch(x, -60, 110, 270), `fill="${dark(TIMBER, 0.4)}"`) +
    put(
      x,
      0,
      area(-45, -275, 90, 205, ['#8fc4e6', '#ffe0b0', ['#5fc4d0', 0.74], '#2f93b5']) +
        path('M-45 -274 a45 45 0 0 1 90 0Z', 'fill="#8fc4e6"') +
        path('M0 -320 V-70 M-45 -250 H45 M-45 -160 H45', `stroke="${dark(TIMBER, 0.4)}" stroke-width="6"`) +
        path('M-45 -70 H45 L120 250 H-120Z', `fill="${beam}"`),
    );
  const post = x =>
    area(x - 20, -760, 40, 760 + FLOOR + 14, [light(TIMBER, 0.12), dark(TIMBER, 0.35)], 'right') +
    rect(x - 25, FLOOR - 24, 50, 42, 4, 'fill="#8f8672"') +
    put(x, -170, lantern(), 1.4);
  return layered('guild_hall', [
    layer(
      'room',
      -760,
      1520,
      beamDef +
        area(-W / 2, -760, W, 760 + FLOOR, ['#2a1a1c', '#6b4430', '#54342a']) +
        path(
          times(30, i => `M${-W / 2 + i * 44} -760 V${FLOOR}`),
          'stroke="#1e1214" stroke-width="2" opacity=".3"',
        ) +
        planks(-W / 2, W / 2, FLOOR, 760, 9, '#9a6a3e', 6, 1.08) +
        rect(-W / 2, FLOOR - 16, W, 20, 0, `fill="${dark(TIMBER, 0.45)}"`) +
        [-495, -165, 165, 495].map(window).join('') +
        area(-W / 2, -400, W, 34, [light(TIMBER, 0.08), dark(TIMBER, 0.4)]) +
        [-660, -330, 0, 330, 660].map(post).join('') +
        times(4, i => put(-660 + i * 330, -366, bunting(10, 0, 155, 0), 2)) +
        area(-W / 2, -760, W, 1520, [
          ['#10142a', 0, 0.5],
          ['#10142a', 0.45, 0.18],
          ['#10142a', 1, 0.5],
        ]),
      {scale: 1, fill: 'both'},
    ),
  ]);
};
