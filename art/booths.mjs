// What is played with at the booths of the harbour fair. Atlases theme/booths, theme/ships and theme/dice.
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {draw, png} from './lib/image.mjs';
import {INK, at, circle, clip, gradient, icon, line, mix, path, rect, starPath, text, times} from './lib/svg.mjs';
import {pile} from './money.mjs';
import {glow, random} from './scenery.mjs';
import {
  BLUE,
  COPPER,
  GOLD,
  GREEN,
  IRON,
  LEATHER,
  NAVY,
  PAPER,
  RED,
  SILVER,
  STRAW,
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
  oval,
  rod,
  seam,
  solid,
  spark,
  star,
} from './things/brush.mjs';
import {GOODS} from './things/goods.mjs';

const ZOOM = 1.5; // at which the brush's outline is as wide as that of the panels
// A sprite that is drawn around the middle of its lower edge.
const standing = (name, w, h, body) => sprite(name, w, h, at(w / 2, h - 3, body, ZOOM));
const centred = (name, w, h, body) => sprite(name, w, h, at(w / 2, h / 2, body, ZOOM));

// ---- roll-call and lighthouse ----
const stamp = () =>
  solid(box(-30, -12, 60, 11, 3), RED, '', 2) +
  solid(box(-33, -27, 66, 17, 5), GOLD) +
  solid('M-15 -27 Q-5 -38 -7 -54 H7 Q5 -38 15 -27Z', WOOD) +
  solid(oval(0, -68, 19, 18), WOOD) +
  gleam('M-11 -72 Q-9 -79 -3 -80');
const seal = () =>
  circle(0, 0, 29, 'fill="#fff6df" fill-opacity=".82" stroke="#c8402f" stroke-width="3.6"') +
  circle(0, 0, 23, 'fill="none" stroke="#c8402f" stroke-width="1.6" stroke-dasharray="3 2.6"') +
  icon('anchor', 0, 0, 33, '#c8402f');

const lighthouse = () => {
  const stripes = times(3, i => flat(`M-60 ${-92 - i * 78} L60 ${-112 - i * 78} v-38 L-60 ${-130 - i * 78}Z`, RED));
  const pane = y => bit(`M-7 ${y} v-13 q7 -11 14 0 v13Z`, '#ffe27a', 2);
  return (
    solid('M-44 -40 L-27 -306 H27 L44 -40Z', WHITE, stripes, 9) +
    [-126, -196, -262].map(pane).join('') +
    bit('M-12 -46 V-72 Q0 -90 12 -72 V-46Z', LEATHER, 2) +
    solid(box(-21, -354, 42, 44), '#ffe27a', glow(0, -334, 24, '#ffffff') + seam('M-8 -354 v44 M8 -354 v44', NAVY)) +
    rod('M-35 -310 v-14 H35 v14 M-18 -324 v14 M0 -324 v14 M18 -324 v14', NAVY, 1.6) +
    solid(box(-39, -312, 78, 10, 3), NAVY, '', 2) +
    solid('M-29 -353 Q-8 -364 0 -382 Q8 -364 29 -353Z', RED) +
    ball(0, -384, 4.6, GOLD) +
    solid(
      'M-66 -6 Q-70 -34 -48 -42 Q-30 -58 -4 -46 Q30 -58 50 -40 Q70 -34 66 -6Z',
      IRON,
      seam('M-30 -44 l8 18 l-8 14 M26 -46 l-4 20 l12 10', deep(IRON)),
      6,
    ) +
    flat(`M-76 -4 ${'q9.5 -15 19 -3 q9.5 -9 19 3 '.repeat(4)} Q0 6 -76 -4Z`, '#e6f8fb')
  );
};
const lightBeam = () => {
  const [def, fill] = gradient(
    [
      ['#fff8d0', 0, 0],
      ['#fff8d0', 0.5, 0.9],
      ['#fff8d0', 1, 0],
    ],
    'right',
  );
  return def + path('M0 0 L160 26 L320 0 V60 L160 34 L0 60Z', `fill="${fill}"`);
};

// ---- feast ----
export const jar = cloth =>
  solid('M-8 -16 Q-21 -8 -19 8 Q-17 22 -9 24 H9 Q17 22 19 8 Q21 -8 8 -16Z', COPPER) +
  bit('M0 -6 L10 4 L0 14 L-10 4Z', PAPER) +
  solid('M-11 -23 H11 L13 -12 Q0 -8 -13 -12Z', cloth, '', 2);
const keg = () =>
  rod('M-34 -4 L-22 -40 M34 -4 L22 -40 M-30 -16 H30', LEATHER, 7) +
  solid(oval(0, -82, 56), IRON, '', 4) +
  solid(
    oval(0, -82, 47),
    WOOD,
    seam(
      times(5, i => `M${-32 + i * 16} -130 v96 `),
      deep(WOOD),
    ),
    5,
  ) +
  icon('grapes', 0, -96, 40, deep(WOOD, 0.6)) +
  rod('M2 -62 H70 Q80 -62 80 -52', GOLD, 7) +
  rod('M62 -66 v-9 m-7 0 h14', GOLD, 3) +
  ball(0, -62, 8, GOLD);
const GLASS = 'M-30 -78 H30 L33 -8 Q33 -1 26 -1 H-26 Q-33 -1 -33 -8Z';
const mug = () =>
  rod('M32 -64 Q56 -66 54 -40 Q54 -18 34 -18', SILVER, 7) +
  flat(GLASS, '#dff4ff', 0.32) +
  path(GLASS, `fill="none" ${line(2.1)}`) +
  gleam('M-21 -62 L-23 -22', 5) +
  gleam('M-11 -62 v12', 3) +
  solid(box(-35, -11, 70, 10, 4), SILVER, '', 2) +
  solid(box(-33, -81, 66, 7, 3), SILVER, '', 1.6);
const wine = () => {
  const [def, fill] = gradient(['#ffc443', '#e0701e']);
  return (
    def +
    path('M-29 -70 H29 L32 0 H-32Z', `fill="${fill}"`) +
    dots(
      [
        [12, -20],
        [-4, -34],
        [18, -48],
        [2, -56],
        [-10, -14],
      ],
      2.2,
      '#ffeab0',
    )
  );
};
const foam = () =>
  solid(
    'M-32 -6 Q-42 -20 -27 -23 Q-22 -36 -8 -29 Q4 -39 15 -28 Q32 -33 32 -20 Q42 -10 30 -6 ' +
      'Q16 0 6 -6 Q-8 2 -18 -6 Q-26 -1 -32 -6Z',
    '#fffdf4',
  );
const paperLantern = () =>
  rod('M0 -48 V48', LEATHER, 1.4) +
  solid('M-5 34 H5 L8 50 H-8Z', GOLD, '', 1.4) +
  solid(box(-17, -36, 34, 70, 3), GOLD, '', 2) +
  solid(
    oval(0, -1, 45, 30),
    RED,
    glow(0, -1, 40, '#ffd36b', 0.6) + seam(`${oval(0, -1, 32, 30)} ${oval(0, -1, 14, 30)}`, deep(RED, 0.2), 1),
  );

// ---- black market ----
export const riceSack = () =>
  solid('M-15 -8 Q-12 -22 0 -23 Q12 -22 15 -8Z', WHITE, '', 2) +
  solid('M-17 -8 Q-26 12 -19 23 H19 Q26 12 17 -8Z', STRAW, flat(oval(0, 9, 9), RED) + star(0, 9, 6, PAPER)) +
  solid(box(-20, -12, 40, 8, 4), PAPER, '', 1.6);
export const balance = () =>
  rod('M0 -20 V20 M-17 -14 H17', GOLD, 3) +
  solid(box(-11, 18, 22, 6), LEATHER, '', 1.4) +
  both(seam('M17 -13 L10 5 M17 -13 L24 5', INK) + solid('M8 5 H26 Q24 13 17 13 Q10 13 8 5Z', SILVER, '', 1.6)) +
  ball(0, -16, 4.6, RED);
const scalesStand = () =>
  solid('M-5 -122 H5 L8 -40 Q20 -28 10 -18 H-10 Q-20 -28 -8 -40Z', GOLD) +
  solid('M-34 -1 Q-32 -20 0 -21 Q32 -20 34 -1Z', LEATHER);
const scalesBeam = () =>
  solid('M-100 -2 Q-50 -12 0 -7 Q50 -12 100 -2 V4 Q50 -2 0 7 Q-50 -2 -100 4Z', GOLD, '', 2) +
  bit('M-4 -6 L0 -22 L4 -6Z', GOLD) +
  both(ball(100, 1, 6, GOLD)) +
  ball(0, 0, 9, RED);
const scalesPan = () =>
  rod('M-40 -16 L0 -82 L40 -16', IRON, 1.2) + solid('M-45 -17 H45 Q38 -1 0 -1 Q-38 -1 -45 -17Z', COPPER);

// ---- tavern ----
const plate = () => solid(oval(0, -13, 52, 12), WHITE, seam(oval(0, -13, 44, 8), BLUE), 2);
const cloche = () =>
  ball(0, -59, 6, GOLD) +
  solid('M-43 -8 Q-43 -54 0 -54 Q43 -54 43 -8Z', SILVER, gleam('M-32 -22 Q-28 -42 -10 -46', 4), 6) +
  solid(box(-47, -10, 94, 8, 4), GOLD, '', 2);

export const booths = () =>
  themeAtlas('booths', [
    standing('rollcall_stamp', 108, 138, stamp()),
    centred('rollcall_seal', 96, 96, seal()),
    standing('lighthouse', 234, 594, lighthouse()),
    sprite('lighthouse_beam', 320, 60, lightBeam(), {scale: 1}),
    standing('feast_keg', 264, 216, keg()),
    standing('feast_mug', 184, 130, mug()),
    standing('feast_wine', 98, 108, wine()),
    standing('feast_foam', 120, 58, foam()),
    centred('feast_lantern', 144, 158, paperLantern()),
    ...[
      ['bronze', COPPER, GREEN],
      ['silver', SILVER, BLUE],
      ['gold', GOLD, RED],
    ].map(([name, ...colors]) => centred(`key_${name}`, 84, 84, GOODS.key(...colors))),
    standing('scales_stand', 110, 190, scalesStand()),
    centred('scales_beam', 326, 72, scalesBeam()),
    standing('scales_pan', 144, 132, scalesPan()),
    centred('market_rice', 84, 84, riceSack()),
    centred('market_silver', 84, 84, at(-28, -30, pile('silver', [3, 5, 4]))),
    standing('tavern_plate', 164, 44, plate()),
    standing('tavern_cloche', 148, 106, cloche()),
  ]);

// ---- ships: they look to the right ----
const warship = ({hull, cloth, trim, mark}, isWreck) => {
  const holes = isWreck ? flat(`${starPath(-14, 16, 8, 0.5, 6)} ${starPath(16, 38, 7, 0.5, 5)}`, INK) : '';
  const hem = isWreck ? 'L24 44 L17 58 L6 42 L-4 56 L-14 40 L-22 55 L-30 48' : 'L34 56 Q2 46 -30 56';
  const sail = (x, y, k, emblem = '') =>
    at(
      x,
      y,
      solid(
        `M-30 0 H30 Q44 26 35 50 ${hem} Q-20 28 -30 0Z`,
        cloth,
        seam('M-10 0 Q0 28 -9 56 M12 0 Q23 28 14 56', deep(cloth, 0.14), 1) + emblem + holes,
        5,
      ) + rod('M-34 0 H34', LEATHER, 2.6),
      k,
    );
  const main =
    rod('M0 -30 V-178', LEATHER, 4) +
    sail(0, -122, 1.15, icon(mark, 4, 26, 38, trim)) +
    (isWreck
      ? bit('M2 -178 h12 l-4 6 l5 7 h-13Z', WHITE)
      : sail(0, -158, 0.56) + bit('M2 -180 q10 -4 18 0 t16 0 l-5 7 l5 7 q-8 4 -16 0 t-18 0Z', trim));
  const fore = isWreck
    ? rod('M52 -30 V-66 L84 -84', LEATHER, 3.4)
    : rod('M52 -30 V-124', LEATHER, 3.4) + sail(52, -108, 0.72);
  const port = x => bit(box(x - 7, -29, 14, 13), INK) + rod(`M${x} -22 l7 -3`, IRON, 5) + dots([[x + 8, -25]], 2, INK);
  return (
    seam('M0 -170 L-76 -66', INK, 1) +
    rod('M-54 -50 V-128', LEATHER, 3.4) +
    sail(-54, -116, 0.66) +
    fore +
    main +
    rod('M72 -44 L98 -62', LEATHER, 3.4) +
    solid(
      'M-88 -68 H-48 L-44 -42 Q20 -36 56 -44 L60 -52 L88 -56 Q80 -12 56 -1 H-62 Q-86 -20 -88 -68Z',
      hull,
      seam('M-90 -11 Q0 -4 80 -14 M-90 -24 Q0 -18 84 -28', deep(hull), 1.2) +
        seam('M-90 -62 H-50 M-90 -38 Q10 -28 90 -48', trim, 4.4),
      5,
    ) +
    [-76, -62].map(x => bit(box(x - 4, -56, 8, 10), isWreck ? INK : '#ffe27a')).join('') +
    [-42, -14, 14, 42].map(port).join('') +
    (isWreck ? bit(`${starPath(28, -30, 15, 0.55, 7)} ${starPath(-60, -26, 11, 0.55, 6)}`, '#1a1218') : '')
  );
};
const SIDES = {
  blade: {hull: '#c98a4a', cloth: '#fffaf0', trim: RED, mark: 'machete'},
  sword: {hull: '#4a4660', cloth: '#3c4466', trim: GOLD, mark: 'broadsword'},
};

// A ball of fire that swells, and is eaten by its own smoke.
const explosion = part => {
  const next = random(5),
    reach = 12 + 26 * Math.sqrt(part);
  const puffs = Array.from({length: 9}, (_, i) => [i * 0.7 + next() * 0.4, 0.7 + next() * 0.3]);
  const ring = (k, color, more = '') =>
    puffs
      .map(([angle, size]) =>
        circle(
          Math.cos(angle) * reach * k,
          Math.sin(angle) * reach * k,
          size * k * (9 + 44 * part * (1 - part)),
          `fill="${color}" ${more}`,
        ),
      )
      .join('');
  const heart =
    part < 0.6
      ? circle(0, 0, reach, 'fill="#ff8a2e"') +
        ring(0.7 - part / 2, '#ffc443') +
        flat(starPath(0, 0, 44 * (0.7 - part), 0.5, 8), '#fff8d8')
      : '';
  return ring(1, INK, line(4)) + ring(1, mix('#ff6a2e', '#8d8a99', Math.min(1, part * part * 2))) + heart;
};
// The water before a hull, which fades into the sea on all sides.
const wash = () => {
  const [def, fill] = gradient([
    ['#3aa5c4', 0, 1],
    ['#2786ab', 0.6, 1],
    ['#2786ab', 1, 0],
  ]);
  const crest = `M10 22 ${'q20 14 40 0 '.repeat(8)}`;
  return (
    def +
    clip(path(oval(170, 26, 164, 62), ''), path(`${crest} V90 H10Z`, `fill="${fill}"`) + seam(crest, '#e6f8fb', 6))
  );
};

export const ships = () =>
  themeAtlas('ships', [
    ...Object.entries(SIDES).flatMap(([name, side]) => [
      standing(`ship_${name}`, 310, 284, warship(side, false)),
      standing(`ship_${name}_wreck`, 310, 284, warship(side, true)),
    ]),
    ...Array.from({length: 8}, (_, i) => sprite(`explosion${i}`, 120, 120, at(60, 60, explosion((i + 0.5) / 8)))),
    centred('cannonball', 30, 30, ball(0, 0, 8, '#4a5068')),
    sprite('ship_wash', 340, 90, wash(), {scale: 1.5}),
  ]);

// ---- dice ----
const CORNERS = [
  [-1, -1],
  [1, 1],
  [1, -1],
  [-1, 1],
];
const pipsOf = n => [
  ...(n % 2 ? [[0, 0]] : []),
  ...CORNERS.slice(0, n - (n % 2)),
  ...(n === 6
    ? [
        [-1, 0],
        [1, 0],
      ]
    : []),
];

// A cube with `value` towards the eye, turned about the vertical and then tipped; `half` is half of its edge.
export const die = (value, half, turn = -0.36, tip = -0.36) => {
  const seen = ([x, y, z]) => {
    const far = z * Math.cos(turn) - x * Math.sin(turn);
    return [
      x * Math.cos(turn) + z * Math.sin(turn),
      y * Math.cos(tip) - far * Math.sin(tip),
      y * Math.sin(tip) + far * Math.cos(tip),
    ];
  };
  const axes = [
    [0, 0, 1],
    [1, 0, 0],
    [0, 1, 0],
  ].map(seen);
  const values = [value, ...[1, 2, 3].filter(n => n !== value && n !== 7 - value)];
  const faces = axes.flatMap((axis, i) =>
    [1, -1]
      .filter(side => side * axis[2] > 0.02)
      .map(side => {
        const [u, v] = [axes[(i + 1) % 3], axes[(i + 2) % 3]],
          n = side > 0 ? values[i] : 7 - values[i];
        const plane = [u[0], u[1], v[0], v[1], side * axis[0], side * axis[1]].map(k => k * half);
        const corners = [
          [-1, -1],
          [1, -1],
          [1, 1],
          [-1, 1],
        ].map(([a, b]) => `${a * plane[0] + b * plane[2] + plane[4]} ${a * plane[1] + b * plane[3] + plane[5]}`);
        const lit = Math.min(1, Math.max(0, side * (axis[2] - 0.6 * axis[1] - 0.3 * axis[0])));
        const pips = pipsOf(n).map(([a, b]) =>
          circle(a * 0.5, b * 0.5, n === 1 ? 0.34 : 0.19, `fill="${n === 1 || n === 4 ? RED : INK}"`),
        );
        return {
          edge: `M${corners.join(' L')}Z`,
          paint:
            `<g transform="matrix(${plane.join(' ')})">` +
            `${rect(-0.97, -0.97, 1.94, 1.94, 0.26, `fill="${mix('#d2b88e', '#fffdf4', lit)}"`)}${pips.join('')}</g>`,
        };
      }),
  );
  const body = (color, width) => faces.map(({edge}) => path(edge, `fill="${color}" ${line(width, color)}`)).join('');
  return body(INK, half * 0.16 + 4.2) + body('#c9a878', half * 0.16) + faces.map(({paint}) => paint).join('');
};

const felt = () =>
  rect(2, 2, 92, 92, 22, `fill="#1f7a66" ${line()}`) +
  rect(10, 10, 76, 76, 15, 'fill="none" stroke="#ffd36b" stroke-width="2" opacity=".6"');
const rose = () =>
  `<g opacity=".2">${seam(`${oval(150, 150, 118)} ${oval(150, 150, 104)}`, PAPER, 3)}` +
  `${flat(starPath(150, 150, 104, 0.25, 4, -45), PAPER, 0.6)}${flat(starPath(150, 150, 148, 0.2, 4), PAPER)}</g>`;
const word = (words, x, y, size) => text(words, x, y, size, {fill: '#fff3a0', weight: 800, inkWidth: 4.4});
const FIELDS = {
  'data/g/begin.png':
    solid(
      'M-12 -23 Q-2 -27 6 -22 T22 -22 V-2 Q14 2 6 -2 T-12 -3Z',
      WHITE,
      flat('M-12 -28 h11 v15 h-11Z M10 -28 h12 v16 h-12Z M-1 -13 h11 v16 h-11Z', RED),
      2,
    ) +
    rod('M-13 -23 V12', WOOD, 2.6) +
    word('BẮT ĐẦU', 0, 22, 12.4),
  'data/g/x3thuong.png': solid(starPath(0, 0, 25, 0.74, 10), RED) + word('x3', 0, 9, 27) + spark(19, -19, 6),
  'resources/themluot.png': at(-4, -4, die(5, 13)) + word('+1', 11, 23, 24),
};

export const dice = () => ({
  ...themeAtlas('dice', [
    ...Array.from({length: 12}, (_, i) =>
      centred(
        `Dice${String(i).padStart(2, '0')}`,
        140,
        140,
        die(1, 24, ((i + 0.4) * Math.PI) / 6, 0.6 - (i * Math.PI) / 6),
      ),
    ),
    ...[1, 2, 3, 4, 5, 6].map(value => centred(`face${value}_large`, 140, 140, die(value, 28, -0.2, -0.2))),
    sprite('dice_felt', 96, 96, felt(), {border: [30, 30, 30, 30]}),
    sprite('dice_rose', 300, 300, rose(), {scale: 1.5}),
  ]),
  ...Object.fromEntries(Object.entries(FIELDS).map(([file, body]) => [file, png(draw(at(28, 28, body), 56, 56, 3))])),
});
