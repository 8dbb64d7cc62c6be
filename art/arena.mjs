// Where captains fight each other: the arena by day and by night, the hall of its best, and the boats that get robbed.
import {W, WIDE, layer, layered} from './backgrounds.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {circle, clip, dark, ellipse, gradient, icon, light, line, path, rect, starPath, times} from './lib/svg.mjs';
import {area, clouds, flag, glow, gull, put, random, stars, torch} from './scenery.mjs';

const fill = (color, opacity = 1) => `fill="${color}" opacity="${opacity}"`;
const pen = (color, width, opacity = 1) => `fill="none" ${line(width, color)} opacity="${opacity}"`;

const HOURS = {
  day: {
    sky: ['#1d5fa0', '#58aede', '#d6f0f2'],
    stone: '#e2b780',
    sand: ['#f6d99a', '#e6b56c', '#b97f45'],
    cloths: ['#d94b3d', '#2f7fbf'],
    dusk: 0,
  },
  night: {
    sky: ['#0d1238', '#2c2a72', '#8a55a8'],
    stone: '#6a63a6',
    sand: ['#8f86c8', '#57549a', '#272a5c'],
    cloths: ['#f2a31b', '#22a6a0'],
    dusk: 0.3,
  },
};

// The ring is seen from inside: what is level bends down towards both sides, by BEND at its ends.
const BEND = 126,
  EAVES = -398,
  SEATS = -318,
  WALL = -226,
  FLOOR = -160;
const bent = (x, y) => y + BEND * (x / (WIDE / 2)) ** 2;
const arc = y => `M${-WIDE / 2} ${y + BEND} Q0 ${y - BEND} ${WIDE / 2} ${y + BEND}`;
const ring = (top, low, look) => path(`${arc(top)} V${low + BEND} Q0 ${low - BEND} ${-WIDE / 2} ${low + BEND}Z`, look);
const around = (step, y, make, from = 0) =>
  times(Math.ceil(WIDE / step) + 1, i => {
    const x = (i - Math.round(WIDE / step / 2) + from) * step;
    return put(x, bent(x, y), make(i));
  });
const arch = (w, h, look) => path(`M${-w / 2} 0 V${w / 2 - h} a${w / 2} ${w / 2} 0 0 1 ${w} 0 V0Z`, look);
const banner = (color, w, h, mark) =>
  path(`M${-w / 2} 0 H${w / 2} V${h} L0 ${h - w / 3} L${-w / 2} ${h}Z`, fill(color)) +
  rect(w / 4, 0, w / 4, h - w / 6, 0, fill('#000', 0.12)) +
  rect(-w / 2 - 4, -3, w + 8, 6, 3, fill('#ffd36b')) +
  icon(mark, 0, h * 0.4, w * 0.66, '#fff3d0');

const sky = ({sky: colors, dusk}) =>
  area(-WIDE / 2, -760, WIDE, 560, colors) +
  (dusk
    ? stars(-WIDE / 2, WIDE / 2, -750, -380, 120, 4) +
      glow(210, -540, 150, '#e6e0ff', 0.6) +
      circle(210, -540, 32, fill('#f6f2ff'))
    : glow(-190, -560, 260, '#fff3c4', 0.9) + circle(-190, -560, 40, fill('#fffbe6')));

const stands = ({stone, cloths, dusk}) =>
  around(220, EAVES + 4, i => put(0, 0, flag(cloths[i % 2]), 0.55), 0.5) +
  ring(EAVES, SEATS, fill(stone)) +
  around(
    66,
    SEATS - 6,
    () =>
      arch(46, 62, fill(light(stone, 0.25))) +
      arch(36, 57, fill(dark(stone, 0.55))) +
      (dusk ? glow(0, -20, 26, '#ffc46b', 0.75) : ''),
  ) +
  ring(EAVES - 6, EAVES + 6, fill(light(stone, 0.35))) +
  ring(EAVES + 6, EAVES + 10, fill('#000', 0.15)) +
  times(
    3,
    row =>
      ring(SEATS + row * 31, WALL + 6, fill(dark(stone, 0.34 - row * 0.05))) +
      ring(SEATS + row * 31, SEATS + row * 31 + 5, fill(light(stone, 0.12))),
  );

// Every other spectator, so that two layers can jump by turns.
const crowd = ({dusk}, half) => {
  const next = random(11 + half),
    any = list => dark(list[Math.floor(next() * list.length)], dusk + 0.08);
  const shirts = ['#d94b3d', '#2f7fbf', '#fff6df', '#3b9a5d', '#f2a31b', '#7a4bc0'];
  const spectator = () => {
    const skin = any(['#ffd9b3', '#e8b184', '#b97a4e']),
      shirt = any(shirts);
    return (
      (next() < 0.35 ? path('M-8 -9 L-13 -25 M8 -9 L13 -25', pen(skin, 4)) : '') +
      path('M-10 2 Q-11 -13 0 -13 Q11 -13 10 2Z', fill(shirt)) +
      circle(0, -18, 7, fill(skin)) +
      path('M-7.5 -19 a7.5 7.5 0 0 1 15 0Z', fill(any([...shirts, '#3a2a22', '#3a2a22'])))
    );
  };
  return times(3, row =>
    around(50, SEATS + 31 + row * 31, () => (next() < 0.08 ? '' : spectator()), half / 2 + row * 0.27),
  );
};

const gate = ({stone, cloths}) =>
  put(
    0,
    FLOOR + 2,
    rect(-78, -118, 156, 118, 0, fill(light(stone, 0.1))) +
      times(5, i => rect(-84 + i * 36, -136, 24, 20, 2, fill(light(stone, 0.3)))) +
      rect(-86, -122, 172, 12, 2, fill(light(stone, 0.35))) +
      arch(104, 96, fill(dark(stone, 0.2))) +
      arch(86, 87, fill('#1b1a2c')) +
      clip(
        arch(86, 87, ''),
        path(times(6, i => `M${-35 + i * 14} -90 V-22 `) + 'M-44 -60 H44 M-44 -36 H44', pen('#6c7590', 3.5)),
      ) +
      circle(0, -106, 22, fill('#ffd36b')) +
      circle(0, -106, 18, fill(cloths[0])) +
      icon('crossed-sabres', 0, -106, 26, '#fff3d0'),
  );

const ground = hour => {
  const {stone, sand, cloths, dusk} = hour,
    next = random(5),
    [def, paint] = gradient([sand[0], [sand[1], 0.4], sand[2]]);
  const rose =
    path(starPath(0, 0, 190, 0.3, 4, 45), fill(dark(sand[2], 0.4), 0.6)) +
    path(starPath(0, 0, 310, 0.2, 4), fill(dark(sand[2], 0.4)));
  return (
    def +
    path(`${arc(FLOOR - 4)} V760 H${-WIDE / 2}Z`, `fill="${paint}"`) +
    glow(0, 60, 430, dusk ? '#cfe6ff' : '#fff6d8', 0.4) +
    ellipse(0, 110, 540, 205, pen('#fff', 7, 0.22)) +
    ellipse(0, 110, 505, 184, pen('#fff', 2.5, 0.2)) +
    `<g transform="translate(0 110) scale(1 .4)" opacity=".13">${rose}</g>` +
    times(110, () =>
      ellipse(
        next() * WIDE - WIDE / 2,
        FLOOR + 90 + next() * 800,
        2 + next() * 7,
        1.5 + next() * 2,
        fill(next() < 0.5 ? '#fff' : dark(sand[2], 0.3), 0.16),
      ),
    ) +
    ring(FLOOR, FLOOR + 26, fill('#1b1030', 0.16)) +
    ring(WALL, FLOOR, fill(stone)) +
    path(arc(WALL + 26) + arc(WALL + 46), pen(dark(stone, 0.3), 2, 0.4)) +
    around(44, WALL, () => path('M0 8 v17 M22 27 v18 M0 47 v17', pen(dark(stone, 0.3), 2, 0.35))) +
    ring(WALL - 5, WALL + 7, fill(light(stone, 0.35))) +
    ring(FLOOR - 8, FLOOR, fill(dark(stone, 0.25))) +
    around(240, WALL + 6, i => banner(cloths[i % 2], 38, 56, i % 2 ? 'anchor' : 'pirate-skull'), 0.5) +
    around(240, FLOOR, () => put(0, 0, torch(), 0.85)) +
    gate(hour)
  );
};

const searchlight = () => {
  const [def, paint] = gradient([
    ['#cfe6ff', 0, 0],
    ['#cfe6ff', 1, 0.45],
  ]);
  return def + path('M-70 -760 H70 L8 -330 H-8Z', `fill="${paint}"`);
};

export const arena = (name, time) => {
  const hour = HOURS[time];
  const above = hour.dusk
    ? [-1, 1].map(side =>
        layer(`light${side + 1}`, -760, 860, searchlight(), {
          w: 150,
          x: side * 190,
          scale: 0.4,
          tilt: [side * 24, 9 + side],
        }),
      )
    : [
        layer(
          'clouds',
          -700,
          300,
          clouds([
            [-480, -520, 1],
            [-60, -600, 0.7],
            [200, -470, 0.9],
            [520, -590, 0.8],
          ]) + put(60, -530, gull()),
          {scale: 0.8, drift: [-7, 0]},
        ),
      ];
  return layered(name, [
    layer('sky', -760, 560, sky(hour), {w: WIDE, scale: 0.6, fill: 'up'}),
    ...above,
    layer('stands', -490, 410, stands(hour), {w: WIDE}),
    ...[0, 1].map(half =>
      layer(`crowd${half}`, -330, 250, crowd(hour, half), {w: WIDE, sway: [0, 2.2, 0.7 + half * 0.23]}),
    ),
    layer('ground', -310, 1070, ground(hour), {w: WIDE, scale: 1, fill: 'down'}),
  ]);
};

// A carpet between columns. Nothing in it runs across, because the ranking scrolls over it.
export const hall = () => {
  const strip = (x, w, stops) => area(x - w / 2, -760, w, 1520, stops, 'right');
  const column = x =>
    strip(x, 86, ['#2a2f55', ['#6a70a6', 0.35], '#20244a']) +
    times(4, i => rect(x - 29 + i * 18, -760, 3, 1520, 0, fill('#141833', 0.35)));
  const sides = make => make(-1) + make(1);
  return layered('arena_hall', [
    layer(
      'hall',
      -760,
      1520,
      strip(0, W, ['#11152f', '#2b3060', '#11152f']) +
        strip(0, 604, ['#a8701a', '#ffd36b', '#a8701a']) +
        strip(0, 584, ['#5e1622', '#b5342f', '#5e1622']) +
        sides(
          side =>
            rect(side * 272 - 2, -760, 4, 1520, 0, fill('#ffd36b', 0.45)) +
            column(side * 372) +
            column(side * 610) +
            put(side * 491, -400, banner('#b5342f', 104, 330, 'laurel-crown')) +
            [-120, 300].map(y => put(side * 372, y, torch(), 1.4)).join(''),
        ) +
        glow(0, -330, 480, '#ffe9b0', 0.4),
      {scale: 0.8, fill: 'both'},
    ),
  ]);
};

// The whole arena on a card of 580 by 330.
const card = time => {
  const hour = HOURS[time],
    edge = look => rect(5, 5, 570, 314, 24, look);
  const [def, shade] = gradient([
    ['#0e1628', 0, 0],
    ['#0e1628', 0.45, 0.8],
    ['#0e1628', 1, 0.92],
  ]);
  return (
    rect(5, 14, 570, 314, 24, fill('#000', 0.3)) +
    def +
    clip(
      edge(''),
      put(290, 290, sky(hour) + stands(hour) + crowd(hour, 0) + crowd(hour, 1) + ground(hour), 0.6) +
        rect(0, 200, 580, 130, 0, `fill="${shade}"`),
    ) +
    edge(`fill="none" ${line(9)}`) +
    edge(pen('#ffd36b', 4))
  );
};

// A boat of 250 by 200 in three parts, so that a captain can stand between its sail and its side.
const BOATS = [
  ['#fff6df', '#d94b3d', '#8a5a33'],
  ['#dff1ff', '#2f7fbf', '#6b4a3a'],
  ['#fff0b8', '#3b9a5d', '#a0522d'],
];
const sail = ([cloth, stripe]) => {
  const shape = 'M34 30 Q84 38 134 30 Q148 72 136 112 Q86 104 32 112 Q48 72 34 30Z';
  return (
    path('M84 14 L236 132 M84 14 L14 124', pen('#3a2a22', 2)) +
    rect(79, 6, 10, 150, 4, `fill="#8a5a33" ${line()}`) +
    path('M89 7 Q104 2 122 10 L112 15 L120 22 Q102 16 89 21Z', `fill="${stripe}" ${line(2.5)}`) +
    path(shape, fill(cloth)) +
    clip(
      path(shape, ''),
      path('M58 20 Q72 72 58 120 M110 20 Q124 72 110 120', pen(stripe, 20)) +
        rect(20, 94, 140, 30, 0, fill('#000', 0.1)),
    ) +
    path(shape, `fill="none" ${line()}`) +
    rect(28, 26, 112, 8, 4, `fill="#b9814a" ${line(2.5)}`)
  );
};
const hull = ([, stripe, wood]) => {
  const shape = 'M8 10 H44 L50 26 Q140 34 206 22 L244 6 Q232 54 196 70 H44 Q14 54 8 10Z';
  return (
    ellipse(124, 68, 120, 11, fill('#0f2747', 0.3)) +
    path(shape, fill(wood)) +
    clip(
      path(shape, ''),
      path('M0 30 Q140 50 250 18', pen(stripe, 9)) +
        path('M0 48 Q140 64 250 42', pen(dark(wood, 0.35), 2.5)) +
        path('M8 14 H42 L48 30 Q140 38 206 26 L244 10', pen(light(wood, 0.35), 6)),
    ) +
    path(shape, `fill="none" ${line()}`) +
    times(4, i => circle(70 + i * 36, [50, 52, 51, 48][i], 5, `fill="#1b2333" ${line(2, '#ffd36b')}`)) +
    path(`M20 68 q10 -10 21 -2${' q10 -8 21 0'.repeat(8)} q8 4 6 8 Q124 82 20 74Z`, fill('#e9fbff', 0.95))
  );
};
const cargo = () =>
  path('M8 62 Q0 34 18 24 L14 14 H36 L32 24 Q50 34 44 62Z', `fill="#f0dcb4" ${line(2.5)}`) +
  path('M17 24 H33', pen('#c8402f', 4)) +
  [
    [52, 30],
    [64, 24],
    [77, 29],
    [66, 33],
  ]
    .map(([x, y]) => circle(x, y, 8, `fill="#ffd84a" ${line(2)}`))
    .join('') +
  rect(38, 32, 54, 30, 4, `fill="#a0522d" ${line(2.5)}`) +
  path('M48 34 V60 M82 34 V60', pen('#ffd36b', 4)) +
  rect(60, 38, 10, 12, 2, `fill="#ffd36b" ${line(2)}`);

export const atlas = () =>
  themeAtlas('arena', [
    sprite('arena_card_day', 580, 330, card('day')),
    sprite('arena_card_night', 580, 330, card('night')),
  ]);

export const boats = () =>
  themeAtlas('boats', [
    sprite('boat_cargo', 96, 66, cargo()),
    ...BOATS.flatMap((boat, i) => [
      sprite(`boat_sail${i}`, 250, 160, sail(boat)),
      sprite(`boat_hull${i}`, 250, 82, hull(boat)),
    ]),
  ]);
