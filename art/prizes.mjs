// What rewards and growth are shown with, drawn as large as it is seen: rays, chests, the pedestal. Atlas theme/prizes.
import {enlarged, sprite, themeAtlas} from './lib/atlas.mjs';
import {INK, at, circle, dark, ellipse, gradient, light, line, path, rect, starPath} from './lib/svg.mjs';
import {pile} from './money.mjs';

const GOLD = '#ffbd50';

// 80 by 70 units; `state` is closed, full or empty.
export const chest = (wood, metal, state) => {
  const [def, front] = gradient([light(wood, 0.14), dark(wood, 0.16)]),
    [lidDef, lid] = gradient([light(wood, 0.26), wood]),
    band = x => path(`M${x - 4} 36 H${x + 4} V64 H${x - 4}Z`, `fill="${metal}" ${line(2.2)}`);
  const base =
    path('M8 36 H72 L69 64 Q40 68 11 64Z', `fill="${front}" ${line()}`) +
    path('M11 50 H69', `stroke="${dark(wood, 0.4)}" stroke-width="2.2"`) +
    band(20) +
    band(60);
  const clasp =
    rect(33, 32, 14, 15, 3.4, `fill="${metal}" ${line(2.6)}`) +
    circle(40, 38.4, 2.4, `fill="${INK}"`) +
    path('M40 39 V43', line(2.2));
  if (state === 'closed')
    return (
      def +
      lidDef +
      base +
      path('M8 37 Q6 12 24 10 H56 Q74 12 72 37Z', `fill="${lid}" ${line()}`) +
      path('M16 37 Q15 14 24 10 M64 37 Q65 14 56 10', line(9)) +
      path('M16 36 Q15 15 24 11 M64 36 Q65 15 56 11', line(5, metal)) +
      path('M26 15 H54', 'stroke="#fff" stroke-width="3" stroke-linecap="round" opacity=".4"') +
      clasp
    );
  const back =
    path('M9 36 Q4 8 20 4 H60 Q76 8 71 36Z', `fill="${dark(wood, 0.45)}" ${line()}`) +
    path('M14 30 Q12 12 22 10 H58 Q68 12 66 30', `fill="${dark(wood, 0.6)}"`);
  const loot =
    state === 'empty'
      ? path('M10 36 H70 V41 Q40 46 10 41Z', `fill="${dark(wood, 0.7)}"`)
      : [
          [20, 33],
          [31, 28],
          [43, 27],
          [55, 29],
          [62, 34],
          [37, 34],
          [49, 35],
          [27, 36],
        ]
          .map(
            ([x, y]) =>
              circle(x, y, 7, `fill="#ffd04a" ${line(2)}`) +
              circle(x, y, 3.6, 'fill="none" stroke="#d98a1d" stroke-width="1.6"'),
          )
          .join('') +
        path(starPath(30, 17, 8, 0.25, 4), 'fill="#fff"') +
        path(starPath(54, 13, 6, 0.25, 4), 'fill="#fff"');
  return def + lidDef + back + loot + base;
};

// Light behind a prize, fading outwards.
const rays = color => {
  const stops = [
    [0, 0.95],
    [0.55, 0.45],
    [1, 0],
  ].map(([offset, opacity]) => `<stop offset="${offset}" stop-color="${color}" stop-opacity="${opacity}"/>`);
  return (
    `<radialGradient id="rays" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="70">${stops.join('')}</radialGradient>` +
    at(
      70,
      70,
      `<g fill="url(#rays)">` +
        circle(0, 0, 70, 'opacity=".45"') +
        Array.from({length: 12}, (_, i) => at(0, 0, path('M0 0 L-9 -70 H9Z', ''), 1, i * 30)).join('') +
        '</g>',
    )
  );
};

// A capstan's drum to stand on; the middle of its top is at 110, 30.
const pedestal = () => {
  const [sideDef, side] = gradient(
    [
      ['#5c3a20', 0],
      ['#b9814a', 0.35],
      ['#8a5a33', 0.7],
      ['#4b2f1f', 1],
    ],
    'right',
  );
  const [topDef, top] = gradient(['#ffeab8', '#e0b070', '#b9814a'], 'radial');
  const studs = [-80, -48, -16, 16, 48, 80].map(x =>
    circle(110 + x, 42 + 26 * Math.sqrt(1 - (x / 100) ** 2), 3.4, `fill="${GOLD}" ${line(1.6)}`),
  );
  return (
    sideDef +
    topDef +
    ellipse(110, 60, 109, 27, 'fill="#000" opacity=".28"') +
    path('M10 30 V52 A100 26 0 0 0 210 52 V30Z', `fill="${side}" ${line()}`) +
    studs.join('') +
    ellipse(110, 30, 100, 26, `fill="${GOLD}" ${line()}`) +
    ellipse(110, 29.5, 92, 21.5, `fill="${top}" stroke="#a86a22" stroke-width="2"`) +
    at(110, 30, `<g transform="scale(1 .24)">${path(starPath(0, 0, 76, 0.3, 8), 'fill="#8a5a33" opacity=".25"')}</g>`)
  );
};

// A beam from above, to tint.
const beam = () => {
  const [def, fill] = gradient([
    ['#ffffff', 0, 0],
    ['#ffffff', 0.75, 0.55],
    ['#ffffff', 1, 0.1],
  ]);
  return (
    def +
    '<filter id="soft" x="-50%" width="200%"><feGaussianBlur stdDeviation="4"/></filter>' +
    path('M42 0 H78 L110 150 H10Z', `fill="${fill}" filter="url(#soft)"`)
  );
};

// Around a popup: the shadow that lifts it off what lies below.
const halo = () =>
  sprite(
    'halo',
    240,
    240,
    '<filter id="s" color-interpolation-filters="sRGB" x="-50%" y="-50%" width="200%" height="200%">' +
      '<feGaussianBlur stdDeviation="22"/></filter>' +
      rect(52, 52, 136, 136, 30, 'fill="#060b18" fill-opacity=".62" filter="url(#s)"'),
    {border: [116, 116, 116, 116]},
  );

// For a list with nothing in it: a gull asleep on a barrel adrift.
const adrift = () => {
  const [def, wood] = gradient(['#d9a061', '#a06c3c']),
    pen = line(3, '#6b4326');
  const wave = (y, fill) =>
    path(`M14 ${y} q14 -11 29 0 t29 0 t28 0 t28 0 t29 0 t29 0 Q176 166 100 166 Q24 166 14 ${y}Z`, `fill="${fill}"`);
  return (
    def +
    circle(100, 88, 78, 'fill="#b9814a" opacity=".14"') +
    wave(128, '#a9cfd2') +
    at(
      100,
      118,
      path('M-30 -32 Q-40 0 -30 32 H30 Q40 0 30 -32Z', `fill="${wood}" ${pen}`) +
        path('M-12 -32 Q-16 0 -12 32 M12 -32 Q16 0 12 32', `fill="none" ${line(2, '#8a5a33')}`) +
        path('M-34 -20 H34 L35 -12 H-35Z', `fill="#c9c4b8" ${pen}`),
      1,
      -5,
    ) +
    path('M92 76 V87 M104 76 V86', line(3.4, '#e0962a')) +
    path(
      'M60 50 L78 54 Q92 50 100 44 Q100 24 116 24 Q132 26 130 44 Q130 78 98 78 Q72 78 60 50Z',
      `fill="#fffdf6" ${pen}`,
    ) +
    path('M74 56 Q92 52 108 56 Q104 72 88 68 Q78 64 74 56Z', `fill="#c3ccd8" ${line(2.4, '#6b4326')}`) +
    path('M129 37 L146 43 L129 47Z', `fill="${GOLD}" ${line(2.4, '#6b4326')}`) +
    path('M114 38 q4 4 8 0', `fill="none" ${line(2.4, '#6b4326')}`) +
    path('M142 20 h8 l-8 9 h8 M156 5 h11 l-11 12 h11', `fill="none" ${line(2.6, '#8a5a33')}`) +
    wave(140, '#7fb8c4')
  );
};

export const prizes = () => {
  const chests = Object.entries({
    gold: ['#c98a2e', '#fff0b0'],
    silver: ['#7f8ea3', '#eef3f9'],
    bronze: ['#a8632f', GOLD],
  }).flatMap(([kind, colors]) =>
    ['closed', 'full', 'empty'].map(state =>
      sprite(`big_chest_${kind}_${state}`, 160, 140, at(0, 0, chest(...colors, state), 2)),
    ),
  );
  const piles = [[2], [4, 2], [4, 2, 5], [5, 3, 7, 4], [5, 5, 9, 5, 6], [5, 6, 11, 8, 9, 4]].map((heights, i) =>
    sprite(`gold_pile_${i}`, 98, 98, at(0, 0, pile('gold', heights), 1.75)),
  );
  return themeAtlas('prizes', [
    ...chests,
    ...enlarged(chests, {big_chest_gold_full: 1.4}),
    ...piles,
    halo(),
    sprite('rays', 280, 280, at(0, 0, rays('#ffd36b'), 2)),
    sprite('pedestal', 220, 88, pedestal()),
    sprite('beam', 60, 80, at(0, 0, beam(), 0.5)),
    sprite('empty_list', 200, 170, adrift()),
  ]);
};
