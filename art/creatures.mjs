// Bosses: larger puppets on the skeleton of the heroes, and what they share with the beasts. Who they are stands in content/creatures.json.
import {bounds, halved, png} from './lib/image.mjs';
import {INK, circle, clip, dark, gradient, light, path, rect} from './lib/svg.mjs';
import {motions} from './motions.mjs';
import {backdrop, bundle, rounded, still} from './puppets.mjs';
import {HATS} from './wardrobe.mjs';
import {WEAPONS, mark, shape, stroke} from './weapons.mjs';

export const shade = (d, colors, more = '') => { const [def, fill] = gradient(colors); return def + shape(d, fill, more); };
// Eyes in four moods: [x, y, radius] each, looking to the right. `scowls`: in every mood.
export const eyes = (list, {iris = INK, white = '#ffffff', lid = '#3a4766', scowls = false} = {}) => mood => list.map(([x, y, r]) => {
  if (mood === 'faceBlink') return mark(`M${x - r} ${y} Q${x} ${y + r * 0.7} ${x + r} ${y}`, INK, 3);
  if (mood === 'faceHurt') return mark(`M${x - r * 0.7} ${y - r * 0.7} L${x + r * 0.6} ${y} L${x - r * 0.7} ${y + r * 0.7}`, INK, 3.2);
  const eye = circle(x, y, r, `fill="${white}" stroke="${INK}" stroke-width="2.2"`) + circle(x + r * 0.28, y + r * 0.06, r * 0.5, `fill="${iris}"`) +
      circle(x + r * 0.46, y - r * 0.18, r * 0.18, 'fill="#fff"');
  return eye + (mood === 'faceShout' || scowls ? path(`M${x - r * 1.3} ${y - r * 1.35} L${x + r * 1.3} ${y - r * 0.5} L${x + r * 1.1} ${y - r * 1.2} L${x - r * 1.2} ${y - r * 1.9}Z`,
      `fill="${lid}" stroke="${INK}" stroke-width="2" stroke-linejoin="round"`) : '');
}).join('');
export const spots = (list, color) => list.map(([x, y, r]) => circle(x, y, r, `fill="${color}"`)).join('');
export const teeth = (x, y, count, w, h, way = 1) => path(Array.from({length: count},
    (_, i) => `M${x + i * w} ${y} l${w / 2} ${h * way} l${w / 2} ${-h * way}Z`).join(' '),
    `fill="#fffaf0" stroke="${INK}" stroke-width="1.6" stroke-linejoin="round"`);
const tentacle = (color, bend = 1, length = 1) => shape(`M-12 0 Q${-18 * bend} ${36 * length} ${8 * bend} ${58 * length} Q${34 * bend} ${78 * length} ${44 * bend} ${52 * length} Q${46 * bend} ${42 * length} ${36 * bend} ${44 * length} Q${30 * bend} ${56 * length} ${20 * bend} ${44 * length} Q${8 * bend} ${28 * length} 13 0Z`,
    color) +
  spots([[4 * bend, 18 * length, 3.4], [6 * bend, 32 * length, 3], [14 * bend, 46 * length, 2.6]], light(color, 0.45));

const glare = (list, colors) => eyes(list, {...colors, scowls: true});
const barnacles = list => list.map(([x, y, r]) => circle(x, y, r, `fill="#e9e2cf" stroke="${INK}" stroke-width="1.2"`) + circle(x, y, r * 0.4, 'fill="#6b5a4a"')).join('');
const harpoon = (x, y, angle) => `<g transform="translate(${x} ${y}) rotate(${angle})">${stroke('M0 0 V-40', '#a8703c', 3) +
    shape('M0 -40 L-15 -37 L-9 -32 L-15 -27 L0 -29Z', '#c8402f')}</g>`;
const crabLeg = (x, way, far, colors) => shade(`M${x} -8 L${x + way * far} -26 L${x + way * (far + 12)} -10 L${x + way * (far + 10)} 18 L${x + way * (far - 3)} -8 L${x} 5Z`, colors);
const WHALE = 'M-92 -14 Q-76 -50 -30 -68 Q30 -88 72 -72 Q96 -60 94 -20 L90 -10 Q58 -4 24 -10 Q40 14 88 8 Q84 26 40 28 H-30 Q-74 22 -92 -14Z';
const SHELL = 'M-56 10 L-68 -12 L-58 -34 L-38 -54 L-8 -62 L24 -56 L50 -40 L64 -14 L54 12 Q0 28 -56 10Z';

// place: [x, y] of the body; the other parts by their place on it.
const CREATURES = {
  boss501: {zoom: 1.5, body: [0, 30, harpoon(-52, -52, -34) + harpoon(-34, -60, -14) +
      stroke('M8 -84 L14 -134', '#5d3a1e', 4) + shade('M-8 -128 L36 -124 Q44 -110 34 -98 L26 -104 L18 -96 L8 -103 L-6 -98 Q2 -112 -8 -128Z', ['#f3e6cc', '#bfa984']) +
      shade('M-24 -96 L-12 -88 H30 L46 -98 Q42 -74 26 -68 H-10 Q-22 -76 -24 -96Z', ['#8a5a33', '#4f301a']) + spots([[-4, -81, 2.4], [10, -82, 2.4], [24, -82, 2.4]], '#ffd36b') +
      shape('M22 -12 L88 -14 L84 12 Q40 18 22 -12Z', '#5a1622') + teeth(38, -9, 6, 8.4, 11) + teeth(42, 11, 5, 8.6, 9, -1) + shade(WHALE, ['#7fa3c8', '#3f5f86', '#2a4060']) +
      clip(path(WHALE, ''), path('M-96 -8 Q-40 16 20 6 Q50 18 92 9 V40 H-96Z', 'fill="#cfdbe6"') + mark('M-56 12 Q0 22 70 17 M-40 20 Q10 27 56 23', '#8fa3b8', 1.8) +
      mark('M-70 -30 Q-52 -52 -22 -61', '#ffffff', 4, 0.3)) + path(WHALE, `fill="none" stroke="${INK}" stroke-width="3" stroke-linejoin="round"`) +
      mark('M-58 -20 L-34 -36 M-53 -31 l6 8 M-44 -37 l6 8', '#d9e6f2', 2.4) + barnacles([[-70, -12, 3.6], [-63, -7, 2.8], [-20, -14, 3], [-14, -20, 2.4]]) +
      shade('M-22 -72 L6 -79 L10 -42 L-14 -38Z', ['#d08a52', '#8a4a28']) + shade('M92 -52 L122 -50 L94 -32Z', ['#f2f6fb', '#8f9db3']) +
      shade('M4 -80 Q44 -88 74 -74 Q98 -62 97 -24 L72 -22 Q72 -50 50 -52 L10 -48Z', ['#c9d3e0', '#66748c']) + mark('M18 -74 Q48 -78 70 -68', '#ffffff', 3, 0.6) +
      spots([[-16, -66, 2], [-10, -45, 2], [14, -56, 2], [34, -58, 2], [56, -58, 2], [74, -48, 2], [80, -30, 2], [91, -30, 2]], INK)],
    parts: [['cape', -84, 40, 2, shade('M10 -10 Q-8 -14 -12 -34 Q4 -44 4 -64 Q-16 -60 -24 -46 Q-36 -54 -54 -46 Q-44 -28 -28 -28 Q-24 6 12 14Z', ['#7fa3c8', '#34506f'])],
        ['armMain', -4, 26, 8, shade('M-14 -6 Q6 -14 12 2 Q6 22 -30 26 Q-18 12 -14 -6Z', ['#6f93b8', '#34506f'])]],
        face: glare([[46, -29, 9]], {white: '#ffe98a', iris: '#c8201a', lid: '#2a4060'}), faceAt: [0, 30]},
  boss502: {zoom: 1.5, lift: 26, body: [0, 50,
      shade('M-34 14 Q-46 -30 -20 -56 L-44 -60 Q-18 -104 2 -108 Q24 -104 48 -60 L24 -56 Q46 -30 36 14 Q0 26 -34 14Z', ['#4a4466', '#1d1a30']) +
      spots([[-12, -66, 5], [10, -74, 4], [-2, -48, 4]], '#5f5788') + shape('M2 8 Q12 0 24 6 L14 18Z', '#d9a04a')],
    parts: [['cape', -24, 28, 3, tentacle('#2a2542', -1.2, 0.62)], ['legBack', 20, 28, 3.5, tentacle('#2a2542', 1, 0.6)],
        ['legFront', -8, 24, 7, tentacle('#3a3458', -0.5, 0.6)], ['bootFront', 10, 24, 7.2, tentacle('#3a3458', 0.5, 0.6), 'hips'],
        ['armMain', 30, 40, 8, tentacle('#443d66', 1.2, 0.85) + `<g transform="translate(50 44) rotate(160) scale(.62)">${WEAPONS.anchor()}</g>`],
        ['armOff', -30, 40, 8, tentacle('#443d66', -1.2, 0.85) + `<g transform="translate(-50 44) rotate(200) scale(.56)">${WEAPONS.anchor()}</g>`]],
        face: glare([[-2, -14, 11], [24, -16, 10]], {iris: '#120e20', white: '#ff4a3a', lid: '#1d1a30'}), faceAt: [0, 50]},
  boss511: {zoom: 1.45, body: [0, 28, ['M-62 -26 L-76 -58 L-44 -46Z', 'M-48 -42 L-50 -86 L-20 -56Z', 'M-24 -54 L-10 -102 L10 -56Z', 'M6 -56 L30 -82 L36 -46Z']
      .map(d => shade(d, ['#d9dee6', '#6f7684'])).join('') + shade(SHELL, ['#a9b0bc', '#6f7684', '#454b5a']) +
      path('M-38 -52 L-8 -60 L22 -54 L4 -36 L-30 -32Z', 'fill="#ffffff" opacity=".2"') +
      [[INK, 5], ['#ff9a3c', 2.4]].map(([color, width]) => mark('M-40 -50 L-32 -30 L-50 -14 L-46 6 M-32 -30 L-16 -22 M-64 -14 H-50', color, width)).join('') +
      shape('M-56 -36 Q-46 -58 -30 -56 Q-16 -68 0 -60 Q-4 -50 -12 -52 Q-16 -42 -24 -48 Q-34 -36 -40 -44 Q-48 -32 -56 -36Z', '#5fae5a') +
      barnacles([[-30, 4, 3.6], [-23, 9, 2.6], [40, -32, 3], [47, -26, 2.4]]) +
      shape('M-10 -4 Q16 -10 42 -5 Q36 14 16 14 Q-4 14 -10 -4Z', '#4a1420') + teeth(-5, -5, 6, 7, 8) + teeth(2, 12, 4, 7, 6, -1)],
    parts: [['cape', -40, 18, 2, crabLeg(0, -1, 32, ['#7a818d', '#3f4452']) + crabLeg(14, -1, 24, ['#8d949f', '#4a515e'])],
        ['legBack', 36, 18, 2.5, crabLeg(0, 1, 30, ['#7a818d', '#3f4452']) + crabLeg(-14, 1, 22, ['#8d949f', '#4a515e'])],
        ['armMain', 52, 34, 8, stroke('M0 0 L16 -14', '#6f7684', 13) + shade('M36 -44 Q62 -40 78 -74 Q86 -36 56 -22 L34 -20Z', ['#ffd08a', '#d9702a']) +
        shade('M4 -50 L-8 -66 L10 -66Z', ['#d9dee6', '#6f7684']) + shade('M10 -72 L6 -94 L26 -84Z', ['#d9dee6', '#6f7684']) +
        shade('M10 -16 Q-6 -52 14 -80 Q34 -106 66 -104 Q54 -94 50 -84 L55 -79 L46 -74 L51 -67 L42 -63 L47 -56 Q54 -30 40 -14 Q24 -4 10 -16Z', ['#c3c9d4', '#5f6672']) +
        mark('M14 -52 Q16 -74 34 -88', '#ffffff', 3.4, 0.6) + mark('M20 -20 L28 -32 L22 -42 M28 -32 L38 -36', '#ff9a3c', 2.4)],
        ['armOff', -48, 24, 8, stroke('M0 0 L-6 6', '#6f7684', 9) + shade('M2 10 L26 16 Q16 24 -2 20Z', ['#ffd08a', '#d9702a']) +
        shade('M-16 8 Q-12 -10 8 -8 Q24 -6 30 6 L16 4 L8 10 Q4 24 -8 20 Q-18 18 -16 8Z', ['#c3c9d4', '#5f6672'])]],
        face: glare([[2, -26, 9.4], [27, -26, 8.4]], {white: '#ffe98a', iris: '#c8401a', lid: '#454b5a'}), faceAt: [0, 28]},
  boss512: {zoom: 1.4, body: [0, 34, shade('M-34 10 Q-46 -40 -18 -58 H24 Q44 -38 36 10 Q0 24 -34 10Z', ['#7fa0b8', '#46657f']) +
      path('M-10 -54 H24 Q38 -34 30 10 Q12 17 -4 14 Q-14 -24 -10 -54Z', 'fill="#e6eef4"') +
      mark('M2 -30 L14 -20 M10 -34 L4 -18 M14 -6 L24 2', '#c2566a', 2.8) + stroke('M-34 2 Q0 16 36 2', '#6b3f22', 6) +
      rect(6, 2, 12, 11, 2, `fill="#ffbd50" stroke="${INK}" stroke-width="2"`)],
    parts: [['cape', -28, 52, 2, shape('M8 -14 Q-26 -28 -38 -6 Q-20 0 -12 18 L8 12Z', '#557a96')],
        ['legFront', -16, 28, 4, shape('M-13 -8 H13 L12 20 Q22 22 24 32 H-14Z', '#56758f')],
        ['legBack', 18, 28, 3, shape('M-12 -8 H12 L11 20 Q21 22 23 32 H-12Z', '#46657f')],
        ['armMain', 32, 74, 8, shape('M-10 -6 Q14 -10 18 14 Q22 40 8 50 L2 40 L-4 46 Q-14 20 -10 -6Z', '#6a8ba5')],
        ['armOff', -30, 74, 8, shape('M-10 -6 Q10 -10 12 14 Q12 38 -2 48 L-6 38 L-12 42 Q-16 18 -10 -6Z', '#6a8ba5')]],
    head: [4, 84, 9, shape('M-14 -44 Q-20 -76 -44 -80 Q-38 -50 -30 -36Z', '#557a96') +
        shade('M-36 14 Q-42 -46 4 -52 Q48 -44 66 -12 Q60 -2 44 2 Q20 26 -36 14Z', ['#8fb0c8', '#54748f']) +
        path('M-8 12 Q24 14 44 2 Q52 0 62 -8 Q40 -10 10 -4 Q-6 2 -8 12Z', `fill="#8a2430" stroke="${INK}" stroke-width="2.4"`) +
        teeth(8, -3, 6, 8, 7) + teeth(2, 11, 5, 7.4, 6, -1) + mark('M-28 -10 Q-24 0 -28 8 M-20 -10 Q-16 0 -20 8', '#3a566e', 2.8)],
        face: glare([[6, -22, 8], [28, -22, 7.4], [18, -36, 6.6]], {iris: '#d9301e', white: '#fff3c9', lid: '#46657f'})},
  boss513: {zoom: 1.4, lift: 14, body: [0, 44,
      shade('M-36 -40 Q0 -56 36 -40 Q46 0 38 40 L26 28 L16 44 L4 30 L-8 46 L-18 30 L-32 42 Q-46 0 -36 -40Z',
      [['#c9fff0', 0, 0.95], ['#5fc9b5', 0.7, 0.85], ['#2f8f8a', 1, 0.5]]) + mark('M-34 -14 Q0 4 36 -14 M-36 8 Q0 24 38 6', '#55617a', 6.5) +
      mark('M-34 -14 Q0 4 36 -14 M-36 8 Q0 24 38 6', '#a3b3c9', 3)],
    parts: [['armMain', 34, 76, 8, shape('M-8 -6 Q12 -12 16 10 Q16 30 2 34 Q-12 24 -8 -6Z', '#8feadb')],
        ['weapon', 4, -26, 7.5, `<g transform="rotate(-14) scale(1.12)">${WEAPONS.anchor()}</g>` + circle(0, -56, 8, 'fill="#7dffe0" opacity=".8"'),
        'armMain', -50], ['armOff', -32, 76, 8, shape('M-8 -6 Q8 -12 10 10 Q8 30 -6 32 Q-14 20 -8 -6Z', '#8feadb')]],
    head: [2, 86, 9, shade('M-34 14 Q-42 -44 0 -48 Q42 -44 36 12 Q20 30 0 22 Q-20 30 -34 14Z', ['#e6fff8', '#7fdcca']) +
        path('M2 8 Q14 2 26 8 Q24 22 14 22 Q4 20 2 8Z', `fill="#1f5a5a" stroke="${INK}" stroke-width="2"`) +
        `<g transform="scale(.98)">${HATS.bandana('#3a566e')}</g>`],
        face: glare([[0, -6, 8.4], [24, -7, 7.6]], {white: '#1f3f4a', iris: '#7dffe0', lid: '#3a9a90'})},
  boss521: {zoom: 1.5, body: [0, 36, shade('M-50 24 Q-74 -20 -30 -40 Q0 -52 14 -74 L40 -58 Q36 -20 6 -6 Q-16 6 2 14 Q32 22 52 8 Q48 36 6 40 Q-32 42 -50 24Z',
      ['#ff8f7a', '#c83f4a']) + path('M28 -56 Q24 -24 0 -12 Q-20 0 -8 16 Q-30 8 -20 -10 Q12 -26 20 -62Z', 'fill="#ffe6dc"') +
      shape('M-46 -22 L-66 -40 L-40 -34 L-44 -58 L-24 -42 L-16 -64 L-4 -48Z', '#fff3ee')],
    parts: [['cape', 46, 22, 2, shape('M-8 4 Q18 4 30 -16 L34 -4 L46 -14 L42 2 L58 2 Q36 22 -6 16Z', '#ff8f7a')],
        ['armMain', 28, 60, 8, shape('M-9 -6 Q12 -10 18 10 L32 16 L22 20 L24 30 L12 24 L4 32 Q-6 14 -9 -6Z', '#f0705f')]],
    head: [24, 108, 9, path('M-14 -24 Q-24 -40 -20 -60 M-20 -42 Q-34 -46 -38 -58 M-20 -52 Q-10 -60 -8 -70 M12 -26 Q10 -44 20 -58 M13 -42 Q26 -46 32 -56',
        `stroke="${INK}" stroke-width="12" fill="none" stroke-linecap="round"`) +
        path('M-14 -24 Q-24 -40 -20 -60 M-20 -42 Q-34 -46 -38 -58 M-20 -52 Q-10 -60 -8 -70 M12 -26 Q10 -44 20 -58 M13 -42 Q26 -46 32 -56',
        'stroke="#fff3ee" stroke-width="7.4" fill="none" stroke-linecap="round"') + shape('M-24 4 L-48 -2 L-34 10 L-46 24 L-22 20Z', '#ffc2b5') +
        shade('M-30 18 Q-36 -28 4 -32 Q30 -30 36 -10 Q66 -8 66 8 Q62 16 34 14 Q34 28 54 28 Q30 40 0 32 Q-20 30 -30 18Z', ['#ff9f8a', '#d94b55']) +
        teeth(36, 13, 4, 7, 7) + spots([[58, -1, 2], [51, -2, 2]], INK)],
        face: glare([[6, -10, 9.4], [27, -13, 7.4]], {white: '#fff3a0', iris: '#8a1f2a', lid: '#a82f3f'})},
  boss522: {zoom: 1.5, body: [0, 14, stroke('M-30 -40 V-130 M22 -44 V-118', '#4a4238', 5) +
      shape('M-58 -72 Q-20 -82 2 -70 Q10 -100 -4 -124 Q-30 -132 -54 -122 Q-44 -98 -58 -72Z M2 -74 Q28 -82 48 -72 Q54 -94 44 -112 Q22 -118 4 -110 Q12 -92 2 -74Z',
      '#6f8f8a') + mark('M-40 -104 L-34 -86 M-18 -110 L-20 -90 M22 -100 L26 -84', '#3f5f5c', 3.4) +
      shape('M-30 -130 Q-10 -142 8 -130 Q-2 -122 6 -114 Q-12 -120 -30 -114Z', '#2a2f3f') +
      shade('M-84 -58 L-66 -34 H46 L84 -52 Q82 2 44 14 H-44 Q-78 -4 -84 -58Z', ['#6b5a4a', '#33281f']) +
      mark('M-74 -26 Q-10 -20 40 -22 M-66 -8 Q-10 0 20 -2', '#1f1812', 2.8) +
      path('M14 -10 Q44 -26 78 -32 Q74 0 44 8 Q22 10 14 -10Z', `fill="#2f0f16" stroke="${INK}" stroke-width="2.6"`) + teeth(24, -15, 6, 8, 9) +
      teeth(24, 6, 4, 8, 8, -1) + mark('M-66 -34 H46 L84 -52', '#7dffb0', 3.4)],
    parts: [['cape', -70, 18, 2, shape('M6 -8 Q-18 -16 -26 2 Q-14 14 6 10Z', '#7ad6b0')],
        ['aura2', 0, 0, 8.5, path('M-92 6 q15 -12 30 0 t30 0 t30 0 t30 0 t30 0 t30 0 V22 H-92Z',
        `fill="#5fc9a8" stroke="${INK}" stroke-width="2.2" stroke-linejoin="round"`)]],
        face: glare([[38, -42, 9], [58, -46, 8]], {white: '#a8ffb8', iris: '#0f5a2a', lid: '#33281f'}), faceAt: [0, 14]},
};

export const MOODS = ['face', 'faceBlink', 'faceShout', 'faceHurt'];

// Its shadow, and the light that a skill throws on the ground.
export const groundParts = color => {
  const glow = gradient([[color, 0, 0], [color, 0.45, 0.15], [color, 0.8, 0.75], [light(color, 0.5), 0.9, 0.95], [color, 1, 0]], 'radial');
  return [
    {name: 'shadow', parent: '', x: 0, y: 1, order: 0, flat: true, body: '<ellipse rx="66" ry="12" fill="#000" opacity=".28"/>'},
    {name: 'aura', parent: '', x: 0, y: 2, order: 1, alpha: 0, flat: true, body: glow[0] + `<ellipse rx="84" ry="23" fill="${glow[1]}"/>`},
  ];
};

const figure = (row, color) => {
  const [x, y, body] = row.body;
  const onBody = new Set(['armMain', 'armOff', 'cape']);  // what moves with the body; legs stay below it
  const at = row.head ? [0, 0] : [row.faceAt[0] - x, row.faceAt[1] - y];
  return [
    ...groundParts(color),
    {name: 'hips', parent: '', x: 0, y: row.lift ?? 0},
    {name: 'body', parent: 'hips', x, y, order: 6, body},
    ...row.parts.map(([name, px, py, order, drawing, parent = onBody.has(name) ? 'body' : 'hips', angle = 0]) => ({name, parent,
        x: parent === 'body' ? px - x : px, y: parent === 'body' ? py - y : py, order, angle, body: drawing})),
    {name: 'head', parent: 'body', x: row.head ? row.head[0] - x : 0, y: row.head ? row.head[1] - y : 0,
        ...(row.head && {order: row.head[2], body: row.head[3]})},
    ...MOODS.map((name, i) => ({name, parent: 'head', x: at[0], y: at[1], order: 10, alpha: i ? 0 : 1, flat: true, body: row.face(name)})),
  ];
};

const COLORS = {boss501: '#8fb6e0', boss502: '#8a6fd0', boss511: '#c9b98a', boss512: '#5fb0e0', boss513: '#7dffe0', boss521: '#ff8f8a', boss522: '#7dffb0'};
const EFFECTS = {boss501: 'fx_water', boss502: 'fx_water', boss511: 'fx_earth', boss512: 'fx_metal', boss513: 'fx_metal', boss521: 'fx_fire', boss522: 'fx_wood'};

// Creatures differ in shape, so each picture is fitted to what is drawn.
const fitting = parts => {
  const [left, top, w, h] = bounds(still(parts.filter(p => p.name !== 'shadow'), 480, 480, 1, [0, 100])),
      middle = [left + w / 2 - 240, 340 - top - h / 2];
  return (width, height, ground) => still(parts, width, height, Math.min(width / (w + 14), height / (h + 14)), middle, ground);
};

// `sizes`: further pictures of the whole, by their names.
export const creaturePictures = (folder, parts, portrait, sizes = {}) => {
  const fitted = fitting(parts), whole = fitted(520, 560);
  const pictures = {1: whole, 3: halved(portrait), 4: halved(whole), 5: rounded(halved(portrait), 64)};
  for (const [name, size] of Object.entries(sizes)) pictures[name] = fitted(...size);
  return Object.fromEntries(Object.entries(pictures).map(([name, picture]) => [`${folder}/${name}.png`, png(picture)]));
};

export const boss = id => {
  const key = `boss${id}`, row = CREATURES[key];
  if (!row) return {};
  const color = COLORS[key], parts = figure(row, color), effects = {attack: '', skill: EFFECTS[key]};
  // Its skills strike the whole team, so its effects go to every place. Its plain blow strikes one, and so has none.
  const reach = {effectTarget: 'All', MoveTime: 0.3}, config = {...reach, EffectList: [effects.skill], skill: Array(3).fill(reach)};
  const portrait = fitting(parts)(256, 256, backdrop(256, dark(color, 0.12)));
  return {...creaturePictures(`data/a/B${id}`, parts, portrait), [`data/b/ba/${id}.png`]: png(portrait),
    [`data/b/b/${id}`]: bundle(parts, motions('slam', effects, {skill: 2}), config, row.zoom)};
};
