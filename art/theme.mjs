// The parts of which every screen is built: atlas theme/ui. Sizes are the natural ones in design units;
// sprites with a border stretch to any size. `inset` is the room that a shadow or lip takes inside the picture.
import {enlarged, sprite, themeAtlas} from './lib/atlas.mjs';
import {
  INK,
  COLORS,
  QUALITY,
  at,
  circle,
  dark,
  gradient,
  icon,
  light,
  line,
  mix,
  path,
  rect,
  starPath,
  text,
} from './lib/svg.mjs';
import {CURRENCY} from './money.mjs';

const PARCHMENT = '#f6e7c6',
  GOLD = '#ffbd50',
  ENAMEL = {
    red: '#d94b3d',
    gold: '#f2a31b',
    blue: '#2f7fbf',
    green: '#3b9a5d',
    purple: '#7a4bc0',
    wood: '#8a5a33',
    night: '#22314f',
    teal: '#1f8a8a',
  };
const sprites = [];
const add = (...args) => sprites.push(sprite(...args));
const alias = (name, ...others) => {
  const known = sprites.find(s => s.name === name);
  for (const other of others) sprites.push({...known, name: other});
};

// A line inside a box that fades downwards: light on what stands out, shade in what is sunk.
const rim = (at, size, r, color, power, width, height = size) => {
  const [def, fade] = gradient([
    [color, 0, power],
    [color, 0.34, 0],
  ]);
  return def + rect(at, at, size - 2 * at, height - 2 * at, r, `fill="none" stroke="${fade}" stroke-width="${width}"`);
};

// The four states of everything that can be pressed: [suffix, how its colours change, how deep it is pushed].
const STATES = [
  ['', c => c, 0],
  ['_hover', c => light(c, 0.18), 0],
  ['_pressed', c => dark(c, 0.14), 3],
  ['_disabled', (c, i) => COLORS.grey[i], 0],
];

// ---- buttons ----
const LIP = 5;
const button = (w, h, r, [top, bottom], pushed, disabled) => {
  const [def, fill] = gradient([top, bottom]),
    face = h - 6 - LIP,
    y = 3 + pushed;
  const [shineDef, shine] = gradient([
    ['#ffffff', 0, 0.75],
    ['#ffffff', 0.6, 0.12],
    ['#ffffff', 1, 0],
  ]);
  return (
    def +
    shineDef +
    rect(1.5, 1.5 + pushed, w - 3, h - 3 - pushed, r, `fill="${dark(bottom, 0.42)}" ${line()}`) +
    rect(3, y, w - 6, face, r - 1.5, `fill="${fill}"`) +
    rect(4.2, y + 1.2, w - 8.4, face - 2.4, r - 2.7, `fill="none" stroke="${shine}" stroke-width="2"`) +
    rect(8, y + 4, w - 16, face * 0.34, Math.min(face * 0.17, r - 5), `fill="#fff" opacity="${disabled ? 0.16 : 0.26}"`)
  );
};
for (const name of ['gold', 'green', 'red', 'grey', 'blue', 'night', 'purple']) {
  for (const [state, change, pushed] of STATES) {
    const colors = COLORS[name].map(change);
    add(`btn_${name}${state}`, 64, 58, button(64, 58, 18, colors, pushed, state === '_disabled'), {
      border: [22, 20, 22, 24],
      inset: [3, 3 + pushed, 3, 3 + LIP - pushed],
    });
    add(`btn_small_${name}${state}`, 44, 38, button(44, 38, 12, colors, pushed, state === '_disabled'), {
      border: [15, 14, 15, 17],
      inset: [3, 3 + pushed, 3, 3 + LIP - pushed],
    });
  }
}
const roundButton = (size, [top, bottom], pushed, inside) => {
  const [def, fill] = gradient([top, bottom]),
    c = size / 2,
    r = c - 4,
    y = c - 2 + pushed;
  return (
    def +
    circle(c, c + 1 + pushed / 2, r + 0.5, `fill="${dark(bottom, 0.42)}" ${line()}`) +
    circle(c, y, r - 1.5, `fill="${fill}"`) +
    path(
      `M${c - r + 5} ${y - 3} A${r - 4} ${r - 4} 0 0 1 ${c + r - 5} ${y - 3}`,
      `fill="none" stroke="#fff" stroke-width="2.4" stroke-linecap="round" opacity=".45"`,
    ) +
    at(c, y, inside)
  );
};
const cross =
  path('M-6.5 -6.5 L6.5 6.5 M6.5 -6.5 L-6.5 6.5', `${line(9)}`) +
  path('M-6.5 -6.5 L6.5 6.5 M6.5 -6.5 L-6.5 6.5', line(5, '#fff'));
const chevron = path('M5 -10 L-6 0 L5 10', `fill="none" ${line(6.5)}`);
const plus = path('M0 -6 V6 M-6 0 H6', line(7)) + path('M0 -6 V6 M-6 0 H6', line(3.6, '#fff'));
const minus = path('M-6 0 H6', line(7)) + path('M-6 0 H6', line(3.6, '#fff'));
for (const [state, change, pushed] of STATES) {
  const p = pushed * 0.6;
  add('btn_close' + state, 44, 44, roundButton(44, COLORS.red.map(change), p, cross));
  add('btn_back' + state, 50, 50, roundButton(50, COLORS.gold.map(change), p, chevron));
  add('btn_plus' + state, 30, 30, roundButton(30, COLORS.green.map(change), p, at(0, 0, plus, 0.95)));
  add('btn_minus' + state, 30, 30, roundButton(30, COLORS.red.map(change), p, at(0, 0, minus, 0.95)));
  add('btn_info' + state, 36, 36, roundButton(36, COLORS.blue.map(change), p, text('i', 0, 8, 24, {weight: 800})));
  add('btn_help' + state, 36, 36, roundButton(36, COLORS.blue.map(change), p, text('?', 0, 8, 24, {weight: 800})));
  for (const [way, angle] of [
    ['left', 0],
    ['up', 90],
    ['right', 180],
    ['down', 270],
  ]) {
    add(
      `btn_arrow_${way}${state}`,
      44,
      44,
      roundButton(
        44,
        COLORS.gold.map(change),
        p,
        at(way === 'left' ? -1 : way === 'right' ? 1 : 0, 0, chevron, 0.85, angle),
      ),
    );
  }
}

// Round medallions for icons: an enamel ground with a gold ring.
const medallion = (color, size = 72) => {
  const c = size / 2,
    r = c - 4,
    [def, fill] = gradient([light(color, 0.16), dark(color, 0.1)]);
  const [ringDef, ring] = gradient(['#ffe08f', GOLD, '#d98a1d']);
  return (
    def +
    ringDef +
    circle(c, c + 2.5, r, 'fill="#000" opacity=".3"') +
    circle(c, c - 1, r - 0.5, `fill="${fill}" ${line()}`) +
    circle(c, c - 1, r - 4.5, `fill="none" stroke="${ring}" stroke-width="3.4"`) +
    circle(c, c - 1, r - 6.8, `fill="none" stroke="${dark(color, 0.35)}" stroke-width="1.4" opacity=".7"`)
  );
};
for (const [name, color] of Object.entries(ENAMEL)) {
  for (const [state, change] of STATES.slice(0, 3)) add(`round_${name}${state}`, 72, 72, medallion(change(color)));
}
add('round_disabled', 72, 72, medallion('#8d8a86'));

// ---- bars ----
// Top and bottom bars reach beyond the window's sides: only the start of their round corners shows.
const bar = bottom => {
  const [def, fill] = gradient(COLORS.bar),
    [trimDef, trim] = gradient(['#ffdf8c', GOLD, '#e0962a']);
  const y = bottom ? 6 : -24,
    w = 64,
    h = 90;
  return (
    def +
    trimDef +
    rect(-7, y + (bottom ? -3.5 : 3.5), w + 14, h, 16, 'fill="#000" opacity=".28"') +
    rect(-7, y, w + 14, h, 16, `fill="${fill}" stroke="${INK}" stroke-width="7"`) +
    rect(-7, y, w + 14, h, 16, `fill="none" stroke="${trim}" stroke-width="3.4"`) +
    path(bottom ? `M6 ${y + 5} H58` : `M6 ${y + h - 5} H58`, 'stroke="#fff" stroke-width="1.4" opacity="0"')
  );
};
add('bar_top', 64, 76, bar(false), {border: [20, 8, 20, 26], inset: [0, 0, 0, 10]});
add('bar_bottom', 64, 76, bar(true), {border: [20, 26, 20, 8], inset: [0, 10, 0, 0]});
const ticker = gradient([
  ['#0e1628', 0, 0.82],
  ['#0e1628', 1, 0.66],
]);
add('bar_ticker', 16, 28, ticker[0] + rect(0, 0, 16, 28, 0, `fill="${ticker[1]}"`), {border: [4, 4, 4, 4]});

// ---- panels ----
const framed = (size, r, {edge = COLORS.wood, fill = PARCHMENT, band = 7, gold = false} = {}) => {
  const w = size,
    h = size - 5,
    [def, wood] = gradient([light(edge[0], 0.1), edge[1], dark(edge[1], 0.12)]),
    inner = r - band + 1.5;
  const [goldDef, trim] = gradient(['#ffe08f', '#d98a1d']),
    x = 1.5 + band;
  const [paperDef, paper] = gradient([
    [light(fill, fill === PARCHMENT ? 0.4 : 0.06), 0.3],
    [mix(fill, '#b9814a', fill === PARCHMENT ? 0.13 : 0), 0.7],
  ]);
  return (
    def +
    goldDef +
    paperDef +
    rect(2, 5.5, w - 4, h - 2, r, 'fill="#000" opacity=".26"') +
    rect(1.5, 1.5, w - 3, h - 3, r, `fill="${wood}" ${line()}`) +
    rect(3.6, 3.6, w - 7.2, h - 7.2, r - 2, 'fill="none" stroke="#fff" stroke-width="1.3" opacity=".28"') +
    rect(
      x,
      x,
      w - 2 * x,
      h - 2 * x,
      inner,
      `fill="${paper}" stroke="${gold ? trim : dark(edge[1], 0.45)}" stroke-width="${gold ? 2.6 : 2.2}"`,
    ) +
    rim(x + 1.9, w, inner - 1.6, dark(edge[1], 0.3), 0.34, 2.4, h)
  );
};
const studs = (size, x = 11) =>
  [
    [x, x],
    [size - x, x],
    [x, size - 5 - x],
    [size - x, size - 5 - x],
  ]
    .map(
      ([a, b]) =>
        circle(a, b, 3.1, `fill="${GOLD}" stroke="${INK}" stroke-width="1.3"`) +
        circle(a - 0.8, b - 0.9, 0.9, 'fill="#fff" opacity=".8"'),
    )
    .join('');
add('panel', 72, 72, framed(72, 17), {border: [26, 26, 26, 30], inset: [10, 10, 10, 15]});
add('panel_dark', 72, 72, framed(72, 17, {fill: '#1c2a47'}), {border: [26, 26, 26, 30], inset: [10, 10, 10, 15]});
add('popup', 88, 88, framed(88, 22, {band: 9, gold: true}) + studs(88), {
  border: [32, 32, 32, 36],
  inset: [12, 12, 12, 17],
});
add('card', 72, 72, framed(72, 18), {border: [26, 26, 26, 30], inset: [10, 10, 10, 15]});
add('card_gold', 72, 72, framed(72, 18, {edge: ['#ffd36b', '#e0962a'], fill: '#22314f'}), {
  border: [26, 26, 26, 30],
  inset: [10, 10, 10, 15],
});
add('card_wood', 72, 72, framed(72, 18, {fill: '#22314f'}), {border: [26, 26, 26, 30], inset: [10, 10, 10, 15]});
alias('card_wood', 'card_dark');
add(
  'well',
  40,
  40,
  rect(1, 1, 38, 38, 11, 'fill="#0e1628"') +
    rect(1.8, 1.8, 36.4, 36.4, 10.2, 'fill="none" stroke="#3d5587" stroke-width="1.6" opacity=".9"') +
    rim(3.6, 40, 8.6, '#000000', 0.45, 2.6),
  {border: [14, 14, 14, 14]},
);
add(
  'well_light',
  40,
  40,
  rect(1, 1, 38, 38, 11, 'fill="#e8d2a4"') +
    rect(1.8, 1.8, 36.4, 36.4, 10.2, 'fill="none" stroke="#b58b55" stroke-width="1.6"') +
    rim(3.4, 40, 8.8, '#8a5a33', 0.35, 2.2),
  {border: [14, 14, 14, 14]},
);
add(
  'tooltip',
  40,
  40,
  rect(1.5, 1.5, 37, 37, 11, `fill="#16213a" ${line()}`) +
    rect(4, 4, 32, 32, 8.5, `fill="none" stroke="${GOLD}" stroke-width="1.8"`),
  {border: [14, 14, 14, 14], inset: [5, 5, 5, 5]},
);
const speech = (fill, edge) =>
  rect(1.5, 1.5, 45, 41, 15, `fill="${fill}" ${line()}`) +
  rect(4.2, 4.2, 39.6, 35.6, 12.4, `fill="none" stroke="${edge}" stroke-width="1.8"`);
add('speech', 48, 44, speech('#fff8e6', '#e3c997'), {border: [18, 18, 18, 18], inset: [6, 6, 6, 6]});
add(
  'speech_tail',
  24,
  20,
  path('M2 0 L22 0 L8 18 Z', `fill="#fff8e6" ${line()}`) + rect(0, -3, 24, 5, 0, 'fill="#fff8e6"'),
);

// The ribbon's middle stretches, its folded ends don't.
const ribbon = ([top, bottom]) => {
  const [def, fill] = gradient([top, bottom]),
    tail = dark(bottom, 0.22);
  return (
    def +
    path('M34 12 H3 L13 31 L3 50 H40 Z', `fill="${tail}" ${line()}`) +
    path('M126 12 H157 L147 31 L157 50 H120 Z', `fill="${tail}" ${line()}`) +
    path('M24 44 H40 V50 Z M136 44 H120 V50 Z', `fill="${dark(bottom, 0.6)}" ${line(2)}`) +
    path('M28 2 H132 Q136 2 136 6 V44 H24 V6 Q24 2 28 2Z', `fill="${fill}" ${line()}`) +
    path('M29 7 H131', 'stroke="#fff" stroke-width="2.6" stroke-linecap="round" opacity=".42"') +
    path('M29 39.5 H131', `stroke="${GOLD}" stroke-width="2" stroke-linecap="round" opacity=".85"`)
  );
};
for (const name of ['red', 'gold', 'green', 'blue', 'purple', 'night'])
  add('ribbon_' + name, 160, 54, ribbon(COLORS[name]), {border: [46, 0, 46, 0], inset: [28, 2, 28, 10]});

// ---- tabs ----
const tab = (fill, w = 60, h = 48) => {
  const [def, ground] = gradient(fill);
  return (
    def +
    path(
      `M1.5 ${h + 3} V15 Q1.5 1.5 15 1.5 H${w - 15} Q${w - 1.5} 1.5 ${w - 1.5} 15 V${h + 3}Z`,
      `fill="${ground}" ${line()}`,
    ) +
    path(
      `M5 ${h} V15.5 Q5 5 15.5 5 H${w - 15.5} Q${w - 5} 5 ${w - 5} 15.5 V${h}`,
      'fill="none" stroke="#fff" stroke-width="1.8" opacity=".45"',
    )
  );
};
const TAB = {border: [19, 19, 19, 8], inset: [4, 4, 4, 0]};
add('tab_on', 60, 48, tab(['#fff3d6', PARCHMENT]), TAB);
add('tab_off', 60, 48, tab(['#c79257', '#a06c3c']), TAB);
add('tab_off_hover', 60, 48, tab(['#d5a469', '#b07c4a']), TAB);
add('tab_off_pressed', 60, 48, tab(['#a87643', '#8a5a33']), TAB);
add('tab_disabled', 60, 48, tab(COLORS.grey), TAB);

// ---- rows and cells ----
const row = (fill, edge, glow) => {
  const [def, lit] = gradient([
    [light(fill, glow * 0.5), 0.3],
    [mix(fill, edge, 0.05), 0.7],
  ]);
  return (
    def +
    rect(1, 4, 46, 44, 13, `fill="${dark(edge, 0.3)}" opacity=".35"`) +
    rect(1.5, 1.5, 45, 43, 12, `fill="${lit}" stroke="${edge}" stroke-width="2.4"`) +
    rim(3.8, 48, 9.8, '#ffffff', glow, 2, 46)
  );
};
const ROW = {border: [16, 16, 16, 16], inset: [3, 3, 3, 3]};
add('row', 48, 48, row('#fff6df', '#8a5a33', 0.9), ROW);
add('row_hover', 48, 48, row('#fffbee', '#e0962a', 0.9), ROW);
add('row_read', 48, 48, row('#e3c997', '#b08a5a', 0.25), ROW);
add('row_selected', 48, 48, row('#ffe9a8', '#e0962a', 0.9), ROW);
add('row_dark', 48, 48, row('#22314f', '#3d5587', 0.08), ROW);
add('row_dark_selected', 48, 48, row('#2f4672', GOLD, 0.12), ROW);

const cellFrame = (color, size, hollow) => {
  const [def, edge] = gradient([light(color, 0.45), color, dark(color, 0.2)]),
    [inDef, inside] = gradient([mix('#22314f', color, 0.06), mix('#1c2947', color, 0.24)]);
  const r = 13,
    band = 6.4,
    x = 1.5 + band,
    inner = size - 2 * x;
  return (
    def +
    inDef +
    (hollow
      ? `<rect x="${1.5 + band / 2}" y="${1.5 + band / 2}" width="${size - 3 - band}" ` +
        `height="${size - 3 - band}" rx="${r - band / 2}" fill="none" stroke="${edge}" ` +
        `stroke-width="${band}"/>` +
        rect(1.5, 1.5, size - 3, size - 3, r, `fill="none" ${line()}`)
      : rect(1.5, 1.5, size - 3, size - 3, r, `fill="${edge}" ${line()}`)) +
    rect(
      x,
      x,
      inner,
      inner,
      r - band + 1,
      `fill="${hollow ? 'none' : inside}" stroke="${dark(color, 0.55)}" stroke-width="1.6"`,
    ) +
    rect(3.6, 3.6, size - 7.2, size - 7.2, r - 2, 'fill="none" stroke="#fff" stroke-width="1.2" opacity=".4"')
  );
};
const CELL = {border: [16, 16, 16, 16], inset: [8, 8, 8, 8]};
QUALITY.forEach((color, i) => {
  const tone = i === 0 ? '#e9edf2' : color;
  add(`cell_${i}`, 56, 56, cellFrame(tone, 56), CELL);
  add(`cell_frame_${i}`, 56, 56, cellFrame(tone, 56, true), CELL);
});
['bg_xam', 'bg_luc', 'bg_lam', 'bg_tim', 'bg_vang', 'bg_cam', 'bg_legend'].forEach((name, i) =>
  alias(`cell_${i}`, name),
);
add(
  'cell_empty',
  80,
  80,
  rect(1.5, 1.5, 77, 77, 13, `fill="#1c2947" fill-opacity=".85" ${line()}`) +
    rect(7, 7, 66, 66, 8, 'fill="none" stroke="#4a5f8f" stroke-width="2.2" stroke-dasharray="7 6"'),
  CELL,
);
add(
  'cell_empty_light',
  80,
  80,
  rect(1.5, 1.5, 77, 77, 13, `fill="#e8d2a4" stroke="#a87b48" stroke-width="2.6"`) +
    rect(7, 7, 66, 66, 8, 'fill="none" stroke="#c19a63" stroke-width="2.2" stroke-dasharray="7 6"'),
  CELL,
);
// Frames to tint in any quality's colour: the ground below the picture, a breath of colour on it, the edge above.
const [pale, paleEdge] = gradient(['#ffffff', '#f4f4f4', '#c9ccd6']),
  [cellDef, cellInside] = gradient(['#27365a', '#18233f']);
add('cell_ground', 56, 56, cellDef + rect(2.5, 2.5, 51, 51, 12, `fill="${cellInside}"`), CELL);
const [tintDef, tint] = gradient([
  ['#ffffff', 0, 0.1],
  ['#ffffff', 1, 0.42],
]);
add('cell_tint', 56, 56, tintDef + rect(5, 5, 46, 46, 10, `fill="${tint}"`), CELL);
add(
  'cell_edge',
  56,
  56,
  pale +
    rect(4.7, 4.7, 46.6, 46.6, 9.8, `fill="none" stroke="${paleEdge}" stroke-width="6.4"`) +
    rect(1.5, 1.5, 53, 53, 13, `fill="none" ${line()}`) +
    rect(7.9, 7.9, 40.2, 40.2, 7.6, 'fill="none" stroke="#2a3040" stroke-width="1.6"'),
  CELL,
);
add('piece_mark', 30, 30, icon('jigsaw-piece', 15, 15, 23, '#ffffff', 2.6));
const lock =
  path('M-9 -4 V-11 A9 9 0 0 1 9 -11 V-4', `fill="none" ${line(8)}`) +
  path('M-9 -4 V-11 A9 9 0 0 1 9 -11 V-4', `fill="none" ${line(3.6, '#dfe6ee')}`) +
  rect(-14, -5, 28, 22, 5, `fill="${GOLD}" ${line()}`) +
  circle(0, 4, 3, `fill="${INK}"`) +
  path('M0 5 V11', line(3));
add('cell_locked', 80, 80, cellFrame('#8d94a3', 80) + at(40, 38, lock, 1.1), CELL);
add('lock', 36, 42, at(18, 23, lock));
const selectedRing =
  rect(3.5, 3.5, 77, 77, 14, `fill="none" stroke="${INK}" stroke-width="7"`) +
  rect(3.5, 3.5, 77, 77, 14, 'fill="none" stroke="#fff3a0" stroke-width="4"');
add('cell_selected', 84, 84, selectedRing, {border: [20, 20, 20, 20]});

// ---- stars ----
const star = (fill, size = 26, pen = 2.4) => {
  const c = size / 2,
    r = c - pen,
    [def, ground] = gradient([light(fill, 0.45), fill, dark(fill, 0.12)]);
  return (
    def +
    path(starPath(c, c + 0.8, r), `fill="${ground}" ${line(pen * 2)} paint-order="stroke"`) +
    path(starPath(c - r * 0.1, c - r * 0.14, r * 0.36), 'fill="#fff" opacity=".55"')
  );
};
add('star_on', 26, 26, star('#ffc638'));
add('star_off', 26, 26, path(starPath(13, 13.8, 10.6), `fill="#3a4766" ${line(4.8)} paint-order="stroke"`));
add('star_big', 76, 76, star('#ffc638', 76, 3.4));
add('star_big_off', 76, 76, path(starPath(38, 38.8, 34.6), `fill="#2a3858" ${line(6.8)} paint-order="stroke"`));
add('com_star_1', 26, 26, star('#ff6a5c'));
add('com_star_2', 26, 26, star('#62c8ff'));
alias('star_on', 'com_star_0');

// ---- progress, sliders, scroll bars ----
const PROGRESS = {border: [8, 7, 8, 7], inset: [2, 2, 2, 2]};
add(
  'progress_back',
  28,
  18,
  rect(0.9, 0.9, 26.2, 16.2, 8.1, `fill="#0e1628" stroke="${INK}" stroke-width="1.8"`) +
    path('M7 4.4 H21', 'stroke="#000" stroke-width="2" opacity=".4" stroke-linecap="round"'),
  PROGRESS,
);
for (const [name, color] of Object.entries({
  green: '#6fdc5a',
  gold: '#ffbd3b',
  red: '#ff5a3c',
  blue: '#4fc3ff',
  purple: '#b975ff',
  orange: '#ff8d3a',
  white: '#f4f6fa',
})) {
  const [def, fill] = gradient([light(color, 0.35), color, dark(color, 0.2)]);
  add(
    'progress_' + name,
    24,
    14,
    def + rect(0, 0, 24, 14, 7, `fill="${fill}"`) + rect(4, 2.2, 16, 3, 1.5, 'fill="#fff" opacity=".5"'),
    {border: [7, 6, 7, 6]},
  );
}
const knobFill = gradient(['#fffaf0', '#e6d2a8']);
add(
  'slider_knob',
  38,
  38,
  circle(19, 21, 15.5, 'fill="#000" opacity=".3"') +
    knobFill[0] +
    circle(19, 18.5, 15.5, `fill="${knobFill[1]}" ${line()}`) +
    circle(19, 18.5, 8, `fill="${GOLD}" stroke="#d98a1d" stroke-width="2"`),
);
add(
  'scroll_bar',
  12,
  28,
  rect(1.2, 1, 9.6, 26, 4.8, `fill="${GOLD}" stroke="${INK}" stroke-width="1.8"`) +
    path('M4 6 V22', 'stroke="#fff" stroke-width="1.8" opacity=".6" stroke-linecap="round"'),
  {border: [0, 9, 0, 9]},
);

// ---- small things ----
add(
  'chip',
  40,
  36,
  rect(1.2, 1.2, 37.6, 33.6, 16.8, 'fill="#0e1628" stroke="#3d5587" stroke-width="2.2"') +
    path('M14 5.4 H26', 'stroke="#000" stroke-width="2.4" opacity=".5" stroke-linecap="round"'),
  {border: [18, 16, 18, 16], inset: [3, 3, 3, 3]},
);
add('chip_light', 40, 36, rect(1.2, 1.2, 37.6, 33.6, 16.8, 'fill="#e3c997" stroke="#a87b48" stroke-width="2.2"'), {
  border: [18, 16, 18, 16],
  inset: [3, 3, 3, 3],
});
const badgeFill = gradient(['#ff6a5a', '#ff3b30', '#d9261c']);
add(
  'badge',
  28,
  28,
  circle(14, 15.5, 12, 'fill="#000" opacity=".3"') +
    badgeFill[0] +
    circle(14, 13.5, 11.2, `fill="${badgeFill[1]}" stroke="#fff" stroke-width="2.4"`),
  {border: [13, 13, 13, 13], inset: [3, 3, 3, 4]},
);
add('badge_dot', 18, 18, circle(9, 9, 6.8, `fill="#ff3b30" stroke="#fff" stroke-width="2.2"`));
add('badge_level', 38, 38, medallion('#d94b3d', 38));
const tick =
  path('M-10 1 L-3 9 L11 -9', `fill="none" ${line(10)}`) +
  path('M-10 1 L-3 9 L11 -9', `fill="none" ${line(5.5, '#3fae6a')}`);
const box = fill => rect(1.5, 1.5, 35, 35, 9, `fill="${fill}" ${line()}`) + rim(4.2, 38, 6.6, '#a8905f', 0.55, 2.2);
add('checkbox_off', 38, 38, box('#ffffff'));
add('checkbox_on', 38, 38, box('#ffffff') + at(19.5, 18.5, tick));
add('checkbox_disabled', 38, 38, box('#c9c4b8'));
add('tick', 34, 32, at(17, 16, tick, 1.05));
add(
  'cross',
  32,
  32,
  at(16, 16, path('M-8 -8 L8 8 M8 -8 L-8 8', line(11)) + path('M-8 -8 L8 8 M8 -8 L-8 8', line(6, '#ef5b4c'))),
);
const knob = (x, fill) =>
  circle(x, 17, 12, `fill="${fill}" ${line(2.6)}`) +
  path(
    `M${x - 6} 13 A8 8 0 0 1 ${x + 6} 13`,
    'fill="none" stroke="#fff" stroke-width="2" opacity=".8" stroke-linecap="round"',
  );
add(
  'switch_on',
  70,
  36,
  rect(1.5, 1.5, 67, 31, 15.5, `fill="#3fae6a" ${line()}`) +
    path('M18 8 H38', 'stroke="#fff" stroke-width="2.4" opacity=".35" stroke-linecap="round"') +
    knob(53, '#fff6df'),
);
add(
  'switch_off',
  70,
  36,
  rect(1.5, 1.5, 67, 31, 15.5, `fill="#7f8aa3" ${line()}`) +
    path('M32 8 H54', 'stroke="#fff" stroke-width="2.4" opacity=".25" stroke-linecap="round"') +
    knob(17, '#e8e4da'),
);
const field = (edge, width) =>
  rect(1.5, 1.5, 45, 45, 12, `fill="#fffdf6" stroke="${edge}" stroke-width="${width}"`) +
  rim(4.2, 48, 9.4, '#b08a5a', 0.5, 2.4);
add('field', 48, 48, field(INK, 3), {border: [16, 16, 16, 16], inset: [10, 4, 10, 4]});
add(
  'field_focus',
  48,
  48,
  field('#e0962a', 3) + rect(4, 4, 40, 40, 9.6, 'fill="none" stroke="#ffd36b" stroke-width="2.4"'),
  {border: [16, 16, 16, 16], inset: [10, 4, 10, 4]},
);
const fade = gradient(
  [
    ['#0e1628', 0, 0],
    ['#0e1628', 0.2, 0.88],
    ['#0e1628', 0.8, 0.88],
    ['#0e1628', 1, 0],
  ],
  'right',
);
const fadeGold = gradient(
  [
    [GOLD, 0, 0],
    [GOLD, 0.25, 1],
    [GOLD, 0.75, 1],
    [GOLD, 1, 0],
  ],
  'right',
);
add(
  'notice',
  240,
  56,
  fade[0] +
    fadeGold[0] +
    rect(0, 0, 240, 56, 0, `fill="${fade[1]}"`) +
    rect(0, 1, 240, 2.4, 0, `fill="${fadeGold[1]}"`) +
    rect(0, 52.6, 240, 2.4, 0, `fill="${fadeGold[1]}"`),
  {border: [80, 8, 80, 8]},
);
const pill = fill =>
  rect(1.2, 1.2, 41.6, 25.6, 12.8, `fill="${fill}" stroke="${INK}" stroke-width="2.4"`) +
  path('M13 5 H31', 'stroke="#fff" stroke-width="2" opacity=".45" stroke-linecap="round"');
for (const [name, color] of Object.entries({
  purple: '#7a4bc0',
  red: '#d94b3d',
  green: '#3fae6a',
  gold: '#f2a31b',
  blue: '#2f7fbf',
  night: '#33476f',
}))
  add('pill_' + name, 44, 28, pill(color), {border: [15, 13, 15, 13], inset: [3, 3, 3, 3]});
alias('pill_purple', 'vip_pill');
for (const [way, angle] of [
  ['left', 0],
  ['up', 90],
  ['right', 180],
  ['down', 270],
]) {
  const c =
    path('M6 -11 L-7 0 L6 11', `fill="none" ${line(12)}`) + path('M6 -11 L-7 0 L6 11', `fill="none" ${line(6, GOLD)}`);
  add('arrow_' + way, 38, 38, at(19, 19, c, 1, angle));
}
alias('arrow_down', 'down_icon');
alias('arrow_up', 'up_icon');
add(
  'page_on',
  20,
  20,
  circle(10, 10, 7.6, `fill="${GOLD}" stroke="${INK}" stroke-width="2.4"`) +
    circle(8, 7.6, 2, 'fill="#fff" opacity=".8"'),
);
add('page_off', 20, 20, circle(10, 10, 6, `fill="#4a5f8f" stroke="${INK}" stroke-width="2.4"`));
const divider = gradient(
  [
    ['#8a5a33', 0, 0],
    ['#8a5a33', 0.3, 0.8],
    ['#8a5a33', 0.7, 0.8],
    ['#8a5a33', 1, 0],
  ],
  'right',
);
add('divider', 120, 4, divider[0] + rect(0, 1, 120, 2.4, 1.2, `fill="${divider[1]}"`), {border: [40, 0, 40, 0]});

// Waiting is a ship's wheel that turns.
const wheel = size => {
  const c = size / 2,
    k = size / 96,
    spokes = [];
  for (let i = 0; i < 8; i++) {
    spokes.push(
      at(
        0,
        0,
        path('M0 -12 V-40', line(9)) +
          path('M0 -12 V-40', line(4.5, '#b9814a')) +
          path('M0 -36 V-43', line(11)) +
          path('M0 -36 V-43', line(6.5, GOLD)),
        1,
        i * 45,
      ),
    );
  }
  return at(
    c,
    c,
    spokes.join('') +
      circle(0, 0, 26, `fill="none" ${line(13)}`) +
      circle(0, 0, 26, 'fill="none" stroke="#8a5a33" stroke-width="7.5"') +
      circle(0, 0, 27.6, 'fill="none" stroke="#d9a061" stroke-width="2"') +
      circle(0, 0, 10, `fill="${GOLD}" ${line()}`) +
      circle(-2.6, -3, 2.6, 'fill="#fff" opacity=".75"'),
    k,
  );
};
add('spinner', 96, 96, wheel(96));

// ---- shapes to tint, shadows, light ----
add('white', 4, 4, rect(0, 0, 4, 4, 0, 'fill="#fff"'));
add('shape_round', 28, 28, rect(0, 0, 28, 28, 11, 'fill="#fff"'), {border: [12, 12, 12, 12]});
add('shape_pill', 36, 36, rect(0, 0, 36, 36, 18, 'fill="#fff"'), {border: [17, 17, 17, 17]});
add('shape_outline', 28, 28, rect(1.5, 1.5, 25, 25, 10, 'fill="none" stroke="#fff" stroke-width="3"'), {
  border: [12, 12, 12, 12],
});
add('shape_circle', 64, 64, circle(32, 32, 32, 'fill="#fff"'));
const soft = color =>
  gradient(
    [
      [color, 0, 1],
      [color, 0.35, 0.72],
      [color, 0.7, 0.22],
      [color, 1, 0],
    ],
    'radial',
  );
const dim = soft('#000000'),
  glow = soft('#ffffff');
add('shadow_round', 96, 32, dim[0] + `<ellipse cx="48" cy="16" rx="48" ry="16" fill="${dim[1]}" opacity=".6"/>`);
add('glow', 96, 96, glow[0] + circle(48, 48, 48, `fill="${glow[1]}"`));
add(
  'shadow',
  64,
  64,
  '<filter id="s" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="6"/></filter>' +
    rect(16, 16, 32, 32, 10, 'fill="#000" fill-opacity=".55" filter="url(#s)"'),
  {border: [30, 30, 30, 30], inset: [16, 16, 16, 16]},
);
// Flecks and fibres, strewn over the sprite of that name.
add(
  'panel_grain',
  56,
  56,
  [
    [8, 10, 9, 2],
    [34, 6, 5, -2],
    [44, 30, 8, 3],
    [14, 40, 6, -3],
    [28, 24, 0.1, 0],
    [38, 50, 0.1, 0],
    [5, 27, 0.1, 0],
  ]
    .map(([x, y, dx, dy]) =>
      path(
        `M${x} ${y} q${dx / 2} ${-dy} ${dx} ${dy}`,
        `fill="none" opacity=".11" ${line(dx > 1 ? 1.2 : 2.2, '#8a5a33')}`,
      ),
    )
    .join(''),
);
alias('panel_grain', 'popup_grain', 'row_grain');
const down = gradient([
  ['#ffffff', 0, 1],
  ['#ffffff', 1, 0],
]);
add('fade_down', 4, 64, down[0] + rect(0, 0, 4, 64, 0, `fill="${down[1]}"`));

// ---- money ----
for (const [name, body] of Object.entries(CURRENCY)) add('cur_' + name, 44, 44, body);
alias('cur_martial', 'VoHon');
alias('cur_elite', 'TinhHoa');

// ---- elements and classes ----
const emblem = (color, name, pen) => {
  const [def, fill] = gradient([light(color, 0.3), color, dark(color, 0.2)]);
  return (
    def +
    circle(22, 23.4, 19, 'fill="#000" opacity=".3"') +
    circle(22, 21.6, 18.6, `fill="${fill}" ${line()}`) +
    circle(22, 21.6, 15.4, 'fill="none" stroke="#fff" stroke-width="1.6" opacity=".5"') +
    icon(name, 22, 21.6, 25, pen, 1.4, dark(color, 0.6))
  );
};
const ELEMENTS = {
  Kim: ['#b9c3d1', 'two-coins', '#ffffff'],
  Hoa: ['#ee4f32', 'flame', '#ffe9a8'],
  Thuy: ['#2d8fe0', 'drop', '#e6f6ff'],
  Tho: ['#b5813f', 'stone-pile', '#fff0cf'],
  Moc: ['#3fa855', 'three-leaves', '#eaffdc'],
};
for (const [name, row] of Object.entries(ELEMENTS)) add('NguHanh_' + name, 44, 44, emblem(...row));
const shield = (color, name) => {
  const [def, fill] = gradient([light(color, 0.25), dark(color, 0.12)]),
    d = 'M22 2 Q32 7 40 7 Q41 28 22 42 Q3 28 4 7 Q12 7 22 2Z';
  return (
    def +
    path(d, `fill="${GOLD}" ${line()}`) +
    at(
      22,
      21,
      path(
        'M0 -15.5 Q8 -11.5 14.5 -11.5 Q15 5 0 16.5 Q-15 5 -14.5 -11.5 Q-8 -11.5 0 -15.5Z',
        `fill="${fill}" stroke="${dark(color, 0.5)}" stroke-width="1.4"`,
      ),
    ) +
    icon(name, 22, 20.4, 22, '#fff8e6', 1.2, dark(color, 0.6))
  );
};
const CLASSES = {
  'cong-kich': ['#d94b3d', 'broadsword'],
  'ho-ve': ['#2f7fbf', 'checked-shield'],
  'ho-tro': ['#e0962a', 'rally-the-troops'],
  'tri-lieu': ['#3b9a5d', 'health-normal'],
  'ky-nang': ['#7a4bc0', 'magic-swirl'],
};
for (const [name, row] of Object.entries(CLASSES)) add('class_' + name, 44, 44, shield(...row));

// ---- avatar frames ----
const ring = (a, b, c) => {
  const [def, fill] = gradient([light(a, 0.5), a, b]);
  return (
    def +
    circle(48, 48, 42, `fill="none" stroke="${INK}" stroke-width="11"`) +
    circle(48, 48, 42, `fill="none" stroke="${fill}" stroke-width="6"`) +
    circle(48, 48, 38.4, `fill="none" stroke="${c}" stroke-width="1.4" opacity=".8"`) +
    path(
      'M14 34 A38 38 0 0 1 34 12',
      'fill="none" stroke="#fff" stroke-width="2.2" stroke-linecap="round" opacity=".75"',
    )
  );
};
add('avatar_frame_0', 96, 96, ring('#ffbd50', '#d98a1d', '#8a5a33'));
add('avatar_ground', 96, 96, circle(48, 48, 42, `fill="${PARCHMENT}"`));

export const theme = () => {
  const large = themeAtlas(
    'large',
    enlarged(sprites, {
      round_night: 3.25,
      round_red: 2,
      tick: 2.25,
      arrow_down: 1.5,
      star_big: 1.75,
      star_big_off: 1.5,
      avatar_ground: 1.25,
      avatar_frame_0: 1.25,
      btn_plus: 1.5,
    }),
  );
  return {...themeAtlas('ui', sprites), ...large};
};
