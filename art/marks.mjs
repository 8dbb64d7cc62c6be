// Sprites whose names the game's rules fix: chests, gate frames, ranks, states of servers and so on. Atlas
// theme/marks.
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {COLORS, INK, circle, dark, gradient, icon, light, line, path, starPath, text} from './lib/svg.mjs';
import {chest} from './prizes.mjs';

const sprites = [],
  GOLD = '#ffbd50';
const add = (...args) => sprites.push(sprite(...args));

// ---- chests: closed, filled, emptied ----
const chests = (wood, metal, names) =>
  Object.entries(names).forEach(([state, name]) => add(name, 80, 70, chest(wood, metal, state)));
chests('#a8632f', GOLD, {closed: 'treasure_box_close', full: 'treasure_box_new', empty: 'treasure_box_open'});
chests('#7a4a9a', '#ffd36b', {closed: 'dhc_ruong1', empty: 'dhc_ruong1_open'});
chests('#2f6fb0', '#dfe6ee', {closed: 'ruong16_close', empty: 'ruong16_open'});
chests('#c98a2e', '#fff0b0', {closed: 'chest_gold', full: 'chest_gold_full', empty: 'chest_gold_open'});
chests('#7f8ea3', '#eef3f9', {closed: 'chest_silver', full: 'chest_silver_full', empty: 'chest_silver_open'});
chests('#a8623a', '#e0a070', {closed: 'chest_bronze', full: 'chest_bronze_full', empty: 'chest_bronze_open'});

// ---- gates on the map: a ground below the portrait, a ring above it ----
const gateRing = (a, b, top) => {
  const [def, fill] = gradient([light(a, 0.4), a, b]);
  return (
    def +
    circle(52, 58, 38, `fill="none" ${line(13)}`) +
    circle(52, 58, 38, `fill="none" stroke="${fill}" stroke-width="7.6"`) +
    circle(52, 58, 34.4, `fill="none" stroke="${dark(b, 0.35)}" stroke-width="1.6"`) +
    top
  );
};
add(
  'map_gate_nb',
  104,
  104,
  circle(52, 61, 40, 'fill="#000" opacity=".3"') +
    circle(52, 58, 38, 'fill="#8fc6dd"') +
    path('M15 66 q9 -5 18.5 0 t18.5 0 t18.5 0 t18.5 0 V76 A38 38 0 0 1 15 66Z', 'fill="#3f93b8"'),
);
add(
  'map_gate_n',
  104,
  104,
  gateRing(
    '#c48a52',
    '#8a5a33',
    [0, 90, 180, 270]
      .map(r => `<g transform="rotate(${r + 45} 52 58)">${circle(52, 20, 4.6, `fill="${GOLD}" ${line(2)}`)}</g>`)
      .join(''),
  ),
);
add(
  'map_gate_s',
  104,
  104,
  gateRing(
    '#dfe6ee',
    '#7f93b0',
    path('M18 36 Q2 26 6 6 Q14 20 30 22Z M86 36 Q102 26 98 6 Q90 20 74 22Z', `fill="#fff3dc" ${line()}`) +
      path(starPath(52, 19, 9), `fill="#62b4ff" ${line(2.4)}`),
  ),
);
add(
  'map_gate_g',
  104,
  104,
  gateRing(
    '#ffc94d',
    '#d9661f',
    path('M28 26 L22 4 L38 14 L52 0 L66 14 L82 4 L76 26 Q52 16 28 26Z', `fill="${GOLD}" ${line()}`) +
      circle(52, 13, 4.4, `fill="#e0402f" ${line(2)}`),
  ),
);

// ---- ranks ----
[
  ['#ffc94d', '#d98a1d', 'crown'],
  ['#dfe6ee', '#8fa0b8', 'crossed-swords'],
  ['#e0a070', '#a8623a', 'crossed-swords'],
  ['#6fb4ea', '#2f6fb0', 'broadsword'],
  ['#a9b3c4', '#66728a', 'broadsword'],
].forEach(([a, b, mark], i) => {
  const [def, fill] = gradient([light(a, 0.35), a, b]);
  add(
    `pk_rank${i + 1}`,
    84,
    72,
    def +
      path('M20 22 Q2 16 2 40 Q12 34 22 44 M64 22 Q82 16 82 40 Q72 34 62 44', `fill="${dark(a, 0.08)}" ${line()}`) +
      path('M18 8 H66 V40 Q66 58 42 68 Q18 58 18 40Z', `fill="${fill}" ${line()}`) +
      path('M23 13 H61 V39 Q61 54 42 62 Q23 54 23 39Z', 'fill="none" stroke="#fff" stroke-width="2" opacity=".55"') +
      icon(mark, 42, 34, 32, '#fff8e6', 2, dark(b, 0.5)),
  );
});

// ---- states ----
const tag = (words, colors) => {
  const [def, fill] = gradient(colors),
    w = 26 + words.length * 11;
  return [
    w,
    28,
    def +
      path(
        `M8 2 H${w - 8} Q${w - 2} 2 ${w - 2} 8 V20 Q${w - 2} 26 ${w - 8} 26 H8 Q2 26 2 20 V8 Q2 2 8 2Z`,
        `fill="${fill}" ${line(2.6)}`,
      ) +
      path(`M9 6 H${w - 9}`, 'stroke="#fff" stroke-width="2" opacity=".5" stroke-linecap="round"') +
      text(words, w / 2, 20, 16, {weight: 800, inkWidth: 3}),
  ];
};
add('ServerNew', ...tag('MỚI', COLORS.green));
add('ServerHot', ...tag('HOT', ['#ff9a4a', '#e0401f']));
add('ServerFull', ...tag('ĐẦY', COLORS.grey));
add(
  'icon_show',
  20,
  20,
  circle(10, 10, 7.6, `fill="${GOLD}" stroke="${INK}" stroke-width="2.4"`) +
    circle(8, 7.6, 2, 'fill="#fff" opacity=".8"'),
);
add('icon_hide', 20, 20, circle(10, 10, 6, `fill="#4a5f8f" stroke="${INK}" stroke-width="2.4"`));
const record = (label, mark) =>
  circle(36, 38, 32, 'fill="#000" opacity=".3"') +
  circle(36, 35, 32, `fill="#1f2638" ${line()}`) +
  [25, 20.5].map(r => circle(36, 35, r, 'fill="none" stroke="#55617f" stroke-width="1.8"')).join('') +
  path(
    'M14 24 A25 25 0 0 1 26 12 M58 46 A25 25 0 0 1 46 58',
    'stroke="#fff" stroke-width="3" opacity=".35" fill="none" stroke-linecap="round"',
  ) +
  circle(36, 35, 14, `fill="${label}" ${line(2.4)}`) +
  mark;
add('Minimusic_play', 72, 74, record('#8fa0b8', path('M31.5 27.5 L44 35 L31.5 42.5Z', `fill="#fff" ${line(1.6)}`)));
add('Minimusic_playing', 72, 74, record(GOLD, icon('musical-notes', 36, 35, 19, '#ffffff', 1.6)));

// ---- numbers of the VIP levels ----
for (let level = 0; level <= 20; level++) {
  const [def, fill] = gradient(['#fff3a0', '#ffb42e']),
    w = level < 10 ? 26 : 42;
  add(String(level), w, 36, def + text(level, w / 2, 28, 32, {fill, weight: 800, inkWidth: 6}));
}

// ---- the game's name ----
const logo = () => {
  const [def, fill] = gradient(['#fff6c9', '#ffd04a', '#f2921b']),
    word = more => text('Gullwake', 220, 120, 94, {weight: 800, ...more});
  const wave = 'M44 142 q22 -15 44 0 t44 0 t44 0 t44 0 t44 0 t44 0 t44 0 t44 0';
  const gull = 'M160 42 Q182 6 216 32 Q250 4 282 34 Q254 24 232 46 Q222 60 208 48 Q190 28 160 42Z';
  return (
    def +
    word({inkWidth: 26}) +
    path(wave, `fill="none" ${line(17)}`) +
    path(wave, `fill="none" ${line(8, '#5fc6f5')}`) +
    `<g transform="translate(0 5)">${word({fill: '#b8600f', ink: '#b8600f', inkWidth: 2})}</g>` +
    word({fill, ink: null}) +
    path(gull, `fill="#ffffff" stroke="${INK}" stroke-width="7" stroke-linejoin="round" paint-order="stroke"`)
  );
};
add('logo', 440, 170, logo());

// ---- changes that a fighter carries for some rounds ----
const effectGround = (a, b) => {
  const [def, fill] = gradient([a, b]);
  return (
    def +
    circle(24, 24, 20.6, `fill="${fill}" ${line()}`) +
    circle(24, 24, 16.6, 'fill="none" stroke="#fff" stroke-width="1.6" opacity=".5"')
  );
};
add('com_e_bg3', 48, 48, effectGround('#5fcf8a', '#1f7a48'));
add('com_e_bg5', 48, 48, effectGround('#e0705f', '#8a2418'));
for (const n of [1, 2, 3]) {
  add(
    `com_eup_c${n}`,
    24,
    24,
    circle(12, 12, 9.6, `fill="#3fae6a" ${line(2.4)}`) + text(n, 12, 17.4, 15, {weight: 800, inkWidth: 2.4}),
  );
  add(
    `com_edo_c${n}`,
    24,
    24,
    circle(12, 12, 9.6, `fill="#d94b3d" ${line(2.4)}`) + text(n, 12, 17.4, 15, {weight: 800, inkWidth: 2.4}),
  );
}

export const marks = () => {
  return themeAtlas('marks', sprites);
};
