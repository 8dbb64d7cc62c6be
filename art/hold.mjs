// Below deck: the hold where the bag and the treasures lie, the forge, and what stands in both. Atlas theme/hold.
import {W, layer, layered} from './backgrounds.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {INK, at, circle, clip, dark, ellipse, gradient, icon, light, line, path, rect} from './lib/svg.mjs';
import {area, band, barrel, crate, glow, lantern, planks, put, random} from './scenery.mjs';

const BRASS = '#ffbd50';
export const shaded = (d, stops, kind) => {
  const [def, fill] = gradient(stops, kind);
  return def + path(d, `fill="${fill}" ${line()}`);
};
const rivets = (places, r = 3.4) =>
  places.map(([x, y]) => circle(x, y, r, `fill="${light(BRASS, 0.4)}" ${line(1.8)}`)).join('');
export const shade = (top, bottom) =>
  area(-W / 2, top, W, bottom - top, [
    ['#0b1020', 0, 0.6],
    ['#0b1020', 0.35, 0.1],
    ['#0b1020', 1, 0.35],
  ]);

const porthole = () =>
  circle(0, 0, 50, `fill="${BRASS}" ${line()}`) +
  clip(circle(0, 0, 38, ''), area(-40, -40, 80, 80, ['#8fd0e6', '#ffe9b8']) + band(-40, 40, 8, 5, 40, 40, '#2f93b5')) +
  circle(0, 0, 38, `fill="none" ${line()}`) +
  path('M-24 -12 Q-18 -26 -4 -28', `fill="none" ${line(4, '#ffffff')} opacity=".7"`) +
  rivets(
    [0, 1, 2, 3, 4, 5, 6, 7].map(i => [44 * Math.cos((i * Math.PI) / 4), 44 * Math.sin((i * Math.PI) / 4)]),
    2.4,
  );
const rib = x =>
  area(x - 22, -760, 44, 1100, ['#3a2414', '#6b4326', '#3a2414'], 'right') +
  path(`M${x - 22} -760 v1100 M${x + 22} -760 v1100`, line());
export const hanging = (name, x, y, moves) =>
  layer(
    name,
    -760,
    760 + y + 110,
    path(`M0 -760 V${y - 60}`, `${line(4, '#2a2320')} stroke-dasharray="9 6"`) + put(0, y, lantern(), 2),
    {w: 200, x, scale: 1.5, ...moves},
  );

export const bricks = (top, bottom, color) => {
  const next = random(9);
  let out = rect(-W / 2, top, W, bottom - top, 0, `fill="${dark(color, 0.55)}"`);
  for (let y = top, row = 0; y < bottom; y += 55, row++) {
    for (let x = -W / 2 - (row % 2) * 55; x < W / 2; x += 110) {
      out +=
        rect(x + 3, y + 3, 104, 49, 8, `fill="${dark(color, next() * 0.3)}"`) +
        path(`M${x + 12} ${y + 8} h84`, `${line(3, '#ffffff')} opacity=".07"`);
    }
  }
  return out;
};

const STEEL = ['#c3cde0', '#7d89a3'];
const hammer = () =>
  shaded('M-6 0 h12 v84 h-12Z', ['#a9744a', '#6b4326'], 'right') +
  shaded('M-28 74 h56 q5 15 0 30 h-56 q-5 -15 0 -30Z', STEEL);
const tongs = () => {
  const arm = side => {
    const d = `M${side * 14} 4 Q${side * 12} 34 0 54 Q${side * -36} 78 ${side * -4} 108`;
    return path(d, `fill="none" ${line(14)}`) + path(d, `fill="none" ${line(8, '#9aa7bd')}`);
  };
  return arm(1) + arm(-1) + circle(0, 54, 7, `fill="${BRASS}" ${line()}`);
};
// Wider windows mirror the wall at its ends, where half a rail becomes a whole one.
const toolRail = () =>
  put(-76, 0, tongs()) + hammer() + put(76, 0, tongs()) + rect(-124, -10, 248, 20, 6, `fill="#6b4326" ${line()}`);

const rooms = {
  hold: () => [
    layer(
      'wall',
      -760,
      1520,
      planks(-W / 2, W / 2, -760, 340, 17, '#7a4f2e', 6) +
        [-495, -165, 165, 495].map(rib).join('') +
        shade(-760, 340) +
        [-330, 0, 330].map(x => glow(x, -270, 170, '#ffe9b8', 0.3) + put(x, -270, porthole())).join('') +
        planks(-W / 2, W / 2, 340, 760, 7, '#96633a', 2, 1.12) +
        rect(-W / 2 - 4, 326, W + 8, 20, 0, `fill="#4b2f1f" ${line()}`) +
        [-590, -480, -380, -262, 272, 400, 510, 610]
          .map(
            (x, i) =>
              ellipse(x, 392 + (i % 3) * 12, 58, 11, 'fill="#000" opacity=".25"') +
              put(x, 390 + (i % 3) * 12, i % 2 ? barrel() : crate(), 1.9),
          )
          .join(''),
      {scale: 1, fill: 'both'},
    ),
    hanging('lamp-left', -250, -300, {sway: [6, 0, 5]}),
    hanging('lamp-right', 250, -320, {sway: [6, 0, 6]}),
  ],
  forge: () => [
    layer(
      'wall',
      -760,
      1520,
      bricks(-760, 65, '#5a4a63') +
        shade(-760, 65) +
        area(-W / 2, 62, W, 700, ['#4a3640', '#1f1826']) +
        [110, 190, 310, 480].map(y => path(`M${-W / 2} ${y} H${W / 2}`, `${line(3)} opacity=".35"`)).join('') +
        path(`M${-W / 2} 62 H${W / 2}`, line(5)) +
        glow(0, -20, 460, '#ff8a3c', 0.5) +
        [-1, 1]
          .map(side => put(side * 400, 100, barrel('#7a4f2e'), 2) + put(side * 530, 110, crate('#7a4f2e'), 2.2))
          .join('') +
        put(-W / 2, -380, toolRail()) +
        put(W / 2, -380, toolRail()),
      {scale: 1, fill: 'both'},
    ),
  ],
};
export const room = name => layered(name, rooms[name]());

// An iron belly on brass feet. Its mouth is dark: the screen puts the fire in, and the grate before it.
const MOUTH = 'M102 296 V246 Q102 192 160 192 Q218 192 218 246 V296Z';
const furnace = () => {
  const iron = [
      ['#39425c', 0],
      ['#8593b3', 0.3],
      ['#566080', 0.62],
      ['#272d42', 1],
    ],
    brass = [dark(BRASS, 0.2), [light(BRASS, 0.5), 0.3], dark(BRASS, 0.35)];
  const belly = 'M92 104 Q22 140 26 226 Q30 300 84 326 H236 Q290 300 294 226 Q298 140 228 104Z';
  return (
    ellipse(160, 362, 140, 15, 'fill="#000" opacity=".35"') +
    [
      [1, 0],
      [-1, 320],
    ]
      .map(
        ([side, x]) =>
          `<g transform="translate(${x} 0) scale(${side} 1)">` +
          shaded('M78 306 Q52 330 44 364 H84 Q92 340 120 322Z', brass, 'right') +
          circle(26, 196, 20, `fill="none" ${line(12)}`) +
          circle(26, 196, 20, `fill="none" ${line(6, BRASS)}`) +
          '</g>',
      )
      .join('') +
    shaded('M124 30 H196 L204 96 H116Z', iron, 'right') +
    shaded('M112 14 H208 Q214 26 208 38 H112 Q106 26 112 14Z', brass, 'right') +
    ellipse(160, 14, 48, 9, `fill="#ff8a3c" ${line()}`) +
    shaded(belly, iron, 'right') +
    clip(
      path(belly, ''),
      shaded('M10 150 Q160 190 310 150 V170 Q160 210 10 170Z', brass, 'right') + glow(160, 290, 150, '#ff8a3c', 0.55),
    ) +
    path(belly, `fill="none" ${line()}`) +
    rivets([
      [52, 170],
      [86, 176],
      [234, 176],
      [268, 170],
    ]) +
    shaded('M86 88 H234 Q246 102 236 116 Q160 130 84 116 Q74 102 86 88Z', brass, 'right') +
    rivets([
      [104, 104],
      [141, 107],
      [179, 107],
      [216, 104],
    ]) +
    path('M62 150 Q74 130 96 124', `fill="none" ${line(6, '#ffffff')} opacity=".35"`) +
    path(MOUTH, `fill="none" ${line(22)}`) +
    path(MOUTH, `fill="none" ${line(15, BRASS)}`) +
    shaded(MOUTH, ['#2a0f14', '#8a2418', '#ff8a3c']) +
    circle(160, 158, 25, `fill="#c8402f" ${line()}`) +
    icon('anchor', 160, 158, 34, '#ffe9b0') +
    shaded('M72 312 H248 Q256 324 248 336 H72 Q64 324 72 312Z', brass, 'right')
  );
};
const grate = () => {
  const bars = 'M24 46 V12 M48 46 V6 M72 46 V6 M96 46 V12 M6 30 H114';
  return path(bars, line(9)) + path(bars, line(4, '#566080'));
};

// A velvet cushion with tassels.
const cushion = () =>
  ellipse(120, 82, 104, 11, 'fill="#000" opacity=".3"') +
  shaded('M40 14 Q120 2 200 14 Q208 36 226 54 Q218 74 120 80 Q22 74 14 54 Q32 36 40 14Z', [
    '#ef7566',
    '#c8402f',
    '#7a1f24',
  ]) +
  path('M16 54 Q120 72 224 54', `fill="none" ${line(4, BRASS)}`) +
  ellipse(120, 32, 58, 13, 'fill="#7a1f24" opacity=".45"') +
  [14, 226]
    .map(
      x =>
        path(`M${x} 56 l-8 26 h16Z`, `fill="${BRASS}" ${line(2.4)}`) + circle(x, 55, 6, `fill="${BRASS}" ${line(2.4)}`),
    )
    .join('');

const shelf = () =>
  shaded('M14 3 H146 L157 26 H3Z', ['#b9814a', '#dba468']) + shaded('M3 26 H157 V42 H3Z', ['#8a5a33', '#5d3a1e']);

// Two rings of a chain, drawn along the rising diagonal so that a quarter turn makes them lie or stand.
const link = () =>
  at(
    24,
    24,
    [-19, -3].map(x => rect(x, -7, 22, 14, 7, `fill="none" ${line(8.4, INK)}`)).join('') +
      [-19, -3].map(x => rect(x, -7, 22, 14, 7, `fill="none" ${line(4, '#ffffff')}`)).join(''),
    1,
    -45,
  );

export const furniture = () => {
  return themeAtlas('hold', [
    sprite('furnace', 320, 380, furnace()),
    sprite('furnace_grate', 120, 52, grate()),
    sprite('cushion', 240, 96, cushion()),
    sprite('shelf', 160, 45, shelf(), {border: [20, 0, 20, 0]}),
    sprite('bond_link', 48, 48, link()),
  ]);
};
