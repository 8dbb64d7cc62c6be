// Letters and the gull that brings them, bubbles of the chat, the board of notices. Atlas theme/post.
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {COLORS, INK, at, circle, clip, dark, gradient, icon, light, line, path, rect, starPath} from './lib/svg.mjs';

const sprites = [],
  LARGE = {scale: 4};
const add = (...args) => sprites.push(sprite(...args));
const shaded = (colors, shape) => {
  const [def, fill] = gradient(colors);
  return def + shape(`fill="${fill}"`);
};

// ---- envelopes, drawn for 96 by 84 and large enough to head a popup ----
const letter = (name, body) => add(name, 96, 84, body, LARGE);
const shadow = '<ellipse cx="48" cy="76" rx="38" ry="5" fill="#000" opacity=".18"/>';
const envelope = ([top, bottom]) =>
  shadow +
  shaded([top, bottom], fill => rect(7, 17, 82, 56, 7, `${fill} ${line()}`)) +
  path('M11 69 L38 44 M85 69 L58 44', line(2, dark(bottom, 0.25))) +
  path('M9 20 L44 49 Q48 52 52 49 L87 20 Q85 17 82 17 H14 Q11 17 9 20Z', `fill="${light(top, 0.35)}" ${line(2.6)}`);
const seal = (colors, mark) =>
  shaded(colors, fill => path(starPath(48, 49, 16, 0.86, 11), `${fill} ${line(2.4)}`)) +
  circle(48, 49, 10.5, `fill="none" stroke="${dark(colors[1], 0.2)}" stroke-width="1.4"`) +
  icon(mark, 48, 49, 17);

letter('letter_sealed', envelope(COLORS.cream) + seal(COLORS.red, 'anchor'));
letter('letter_guild', envelope(['#bfe0fb', '#7fb6e4']) + seal(COLORS.gold, 'flying-flag'));
letter('letter_robbery', envelope(['#6b6578', '#443e52']) + seal(COLORS.red, 'skull-crossed-bones'));
letter(
  'letter_gift',
  envelope(['#ffe9a8', '#f5bd4a']) +
    shaded(
      COLORS.red,
      fill =>
        rect(41, 17, 14, 56, 0, `${fill} ${line(2.4)}`) +
        path('M48 19 Q30 -2 23 10 Q20 24 48 19Z M48 19 Q66 -2 73 10 Q76 24 48 19Z', `${fill} ${line(2.6)}`) +
        circle(48, 19, 6, `${fill} ${line(2.4)}`),
    ) +
    path(starPath(84, 14, 9, 0.3, 4), `fill="#fff" ${line(1.4)}`) +
    path(starPath(12, 62, 7, 0.3, 4), `fill="#fff" ${line(1.4)}`),
);
letter(
  'letter_open',
  shadow +
    path('M9 36 L48 6 L87 36Z', `fill="#d9bf8c" ${line()}`) +
    rect(20, 14, 56, 46, 3, `fill="#fffdf4" ${line(2.4)}`) +
    path('M29 25 H67 M29 33 H67 M29 41 H55', line(2.4, '#c9b48a')) +
    shaded(COLORS.cream, fill => path('M9 36 L48 56 L87 36 V67 Q87 73 81 73 H15 Q9 73 9 67Z', `${fill} ${line()}`)),
);

// ---- the gull; its wing turns about 80,90 ----
const FEATHERS = ['#ffffff', '#d5e2ee'];
add(
  'gull_body',
  180,
  150,
  path('M78 116 L72 134 L62 138 M72 134 L76 143 M96 116 L93 134 L83 139 M93 134 L98 142', `fill="none" ${line(8)}`) +
    path(
      'M78 116 L72 134 L62 138 M72 134 L76 143 M96 116 L93 134 L83 139 M93 134 L98 142',
      `fill="none" ${line(3.4, '#f2a31b')}`,
    ) +
    shaded(FEATHERS, fill =>
      path(
        'M8 76 L44 82 Q66 70 88 68 Q84 28 116 26 Q148 28 146 62 Q146 122 88 122 Q56 122 40 102 L10 98 L20 88Z',
        `${fill} ${line()}`,
      ),
    ) +
    shaded(COLORS.gold, fill => path('M138 50 Q166 48 174 64 Q156 70 138 68 Q133 59 138 50Z', `${fill} ${line(2.6)}`)) +
    path('M139 61 L168 62', line(2)) +
    circle(123, 51, 8.5, `fill="#fff" ${line(2.2)}`) +
    circle(125.5, 52, 4.2, `fill="${INK}"`) +
    circle(127, 50.4, 1.4, 'fill="#fff"') +
    circle(119, 67, 6, 'fill="#ff9d8f" opacity=".55"') +
    path('M92 72 Q118 90 144 76 L141 88 Q116 100 90 82Z', `fill="#d94b3d" ${line(2.4)}`) +
    at(
      116,
      30,
      shaded(COLORS.blue, fill => path('M-26 4 L-30 -18 Q0 -30 28 -18 L25 4Z', `${fill} ${line()}`)) +
        path('M-27 4 H25 Q42 6 42 12 Q6 12 -27 10Z', `fill="#22314f" ${line(2.6)}`) +
        circle(6, -10, 6, `fill="#ffd36b" ${line(2)}`),
      1,
      -8,
    ),
  LARGE,
);
add(
  'gull_wing',
  100,
  100,
  shaded(FEATHERS, fill =>
    path(
      'M90 86 Q92 40 52 22 Q28 12 6 8 Q8 26 22 34 L14 38 Q22 52 36 56 L30 61 Q40 72 52 73 Q60 98 90 86Z',
      `${fill} ${line()}`,
    ),
  ) +
    path('M6 8 Q22 11 36 16 Q32 28 22 34 Q8 26 6 8Z', `fill="#4a5670" ${line(2.6)}`) +
    path('M36 56 L56 58 M22 34 L50 42', line(2, '#9fb2c6')),
  LARGE,
);

// What shows through the paper of letters and notices.
add('watermark', 190, 190, `<g opacity=".11">${icon('compass', 95, 95, 184, '#8a5a33')}</g>`);

// ---- the chat ----
// The pointed corner is the one beside the speaker.
const bubble = (name, colors, edge, mirrored) =>
  add(
    name,
    52,
    44,
    `<g${mirrored ? ' transform="matrix(-1 0 0 1 52 0)"' : ''}>` +
      rect(2, 6, 48, 37, 15, 'fill="#000" opacity=".14"') +
      path('M2 2 H35 Q50 2 50 17 V25 Q50 40 35 40 H19 Q4 40 4 25 V10Z', `fill="${colors}" ${line(2, edge)}`) +
      '</g>',
    {border: [20, 18, 20, 20]},
  );
bubble('bubble_other', '#fffdf6', '#b9945e', false);
bubble('bubble_own', '#cdf0c4', '#4f9f62', true);
add(
  'chat_face',
  54,
  54,
  shaded(['#ffffff', '#d8d8d8'], fill => circle(27, 27, 24.5, `${fill} ${line()}`)),
);
// The crests of those who speak, by number from 0, and the ring and pattern on the disc below them.
const CRESTS = [
  ...['octopus', 'crab', 'sea-turtle', 'dolphin', 'seahorse', 'penguin', 'frog', 'cat', 'fox-head', 'wolf-head'],
  ...[
    'panda',
    'monkey',
    'owl',
    'elephant-head',
    'rabbit-head',
    'jellyfish',
    'angler-fish',
    'eagle-head',
    'walrus-head',
  ],
  ...['swan', 'sperm-whale', 'tiger-head', 'seagull', 'manta-ray', 'raccoon-head', 'bear-face', 'flamingo', 'snail'],
  ...['gecko', 'hummingbird'],
];
CRESTS.forEach((animal, i) => add(`crest_${i}`, 44, 44, icon(animal, 22, 22, 38, INK, 2.6) + icon(animal, 22, 22, 38)));
const ring = circle(27, 27, 21, 'fill="none" stroke="#fff6df" stroke-width="2.2"');
const FIELDS = ['M-9 27 H63 V63 H-9Z', 'M-9 63 L63 -9 V63Z', 'M27 -9 H63 V27 H27Z M-9 27 H27 V63 H-9Z'];
FIELDS.forEach((field, i) => {
  const disc = `<circle cx="27" cy="27" r="19.5"/>`;
  add(`crest_field_${i}`, 54, 54, clip(disc, path(field, 'fill="#10142a" opacity=".3"')) + ring);
});

// ---- friends ----
add(
  'online_dot',
  24,
  24,
  circle(12, 12, 10, `fill="#fff" ${line(2.2)}`) + shaded(COLORS.green, fill => circle(12, 12, 7, fill)),
);
add('no_guild', 28, 28, path('M14 3 L24 6 V14 Q24 22 14 26 Q4 22 4 14 V6Z', `fill="#ddd0b2" ${line(2, '#a8926a')}`));
const post = x => rect(x - 9, 22, 18, 84, 0, `fill="#6b4526" ${line()}`);
// It continues in another one at either side, so its outlines run beyond its own ends.
add(
  'pier',
  640,
  116,
  rect(-20, 22, 680, 84, 0, `fill="#3d2817" ${line()}`) +
    [80, 240, 400, 560].map(post).join('') +
    shaded(COLORS.wood, fill => rect(-20, 4, 680, 28, 0, `${fill} ${line()}`)) +
    path(Array.from({length: 12}, (_, i) => `M${28 + i * 53.33} 6 l-3 24`).join(' '), line(2, '#6b4526')) +
    path(`M0 104 ${'q10 -10 20 0 '.repeat(32)}V112 H0Z`, 'fill="#cfd9f2"'),
);

// ---- the board ----
add(
  'board',
  96,
  96,
  shaded(COLORS.wood, fill => rect(2, 2, 92, 90, 14, `${fill} ${line()}`)) +
    rect(14, 14, 68, 66, 6, `fill="#74492a" ${line(2.4, '#4b2f1f')}`) +
    [
      [9, 9],
      [87, 9],
      [9, 85],
      [87, 85],
    ]
      .map(([x, y]) => circle(x, y, 3, `fill="#ffd36b" ${line(1.6)}`))
      .join(''),
  {border: [28, 28, 28, 28]},
);
add(
  'paper',
  72,
  72,
  rect(3, 6, 67, 65, 5, 'fill="#000" opacity=".2"') +
    path('M2 6 Q2 2 6 2 H65 Q69 2 69 6 V52 L54 67 H6 Q2 67 2 63Z', `fill="#fffaea" ${line(2, '#b9945e')}`) +
    path('M69 52 H58 Q54 52 54 56 V67Z', `fill="#e9d6ab" ${line(2, '#b9945e')}`),
  {border: [12, 12, 24, 24]},
);
add(
  'pin',
  26,
  28,
  circle(15, 17, 9, 'fill="#000" opacity=".2"') +
    shaded(COLORS.red, fill => circle(12, 12, 9, `${fill} ${line(2.4)}`)) +
    circle(9.5, 9, 2.6, 'fill="#fff" opacity=".8"'),
);

export const atlas = () => {
  return themeAtlas('post', sprites);
};
