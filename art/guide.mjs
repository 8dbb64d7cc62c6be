// What the guide points and talks with, and the storm of the intro. Atlas theme/guide.
import {layer, layered} from './backgrounds.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {COLORS, gradient, line, path, rect} from './lib/svg.mjs';
import {area, band, clouds, glints, glow, put, ship} from './scenery.mjs';

// The finger's tip is at 31,112.
const hand = () => {
  const [gloveDef, glove] = gradient(['#ffffff', '#dfe8f5']),
    [cuffDef, cuff] = gradient(COLORS.red);
  const shape =
    'M26 24 Q8 36 7 56 Q7 68 19 68 V99 Q19 111 31 111 Q43 111 43 99 V80 Q52 86 59 77 Q69 82 75 71 ' +
    'Q88 72 88 56 Q88 34 74 24Z';
  return (
    gloveDef +
    cuffDef +
    path(shape, 'fill="#000" opacity=".25" transform="translate(4 3)"') +
    path(shape, `fill="${glove}" ${line(4)}`) +
    path('M19 68 V54 M43 80 V62 M59 77 V61 M75 71 V58', `fill="none" ${line(3)}`) +
    rect(20, 4, 60, 24, 8, `fill="${cuff}" ${line(4)}`) +
    path('M24 21 H76', line(3, '#ffd36b'))
  );
};

const talk = () => {
  const [def, fill] = gradient(COLORS.cream);
  return (
    def +
    rect(5, 11, 86, 82, 26, 'fill="#000" opacity=".3"') +
    rect(3, 3, 90, 84, 26, `fill="#ffbd50" ${line()}`) +
    rect(9, 9, 78, 72, 21, `fill="${fill}" ${line(2, '#b9814a')}`)
  );
};

const chevrons = () =>
  Array.from({length: 9}, (_, i) =>
    path(`M${22 + i * 52} 7 l20 15 l-20 15`, `fill="none" ${line(8, '#ffe9b0')} opacity="${0.3 + i * 0.085}"`),
  ).join('');

const BOLT = 'M118 4 L58 142 L96 136 L34 270 L68 264 L30 396 L128 226 L90 232 L156 98 L116 104 L164 4Z';

export const atlas = () => {
  return themeAtlas('guide', [
    sprite('tuto_hand', 96, 116, hand()),
    sprite('tuto_talk', 96, 96, talk(), {border: [34, 34, 34, 40]}),
    // White around a hole with round corners: tinted, it joins the dark.
    sprite(
      'tuto_spot',
      48,
      48,
      path(
        'M-2 -2 H50 V50 H-2Z M21 4 H27 Q44 4 44 21 V27 Q44 44 27 44 H21 Q4 44 4 27 V21 Q4 4 21 4Z',
        'fill="#fff" fill-rule="evenodd"',
      ),
      {border: [22, 22, 22, 22]},
    ),
    sprite(
      'tuto_ring',
      48,
      48,
      rect(4, 4, 40, 40, 16, `fill="none" ${line(7, '#ffbd50')}`) +
        rect(4, 4, 40, 40, 16, `fill="none" ${line(2.6, '#fffbe6')}`),
      {border: [22, 22, 22, 22]},
    ),
    sprite('tuto_swipe', 480, 44, chevrons()),
    sprite('intro_bolt', 180, 400, path(BOLT, `fill="#ffffff" ${line(7, '#b9a4ff')}`)),
  ]);
};

const HALF = 660;
export const storm = () =>
  layered('storm', [
    layer(
      'sky',
      -760,
      860,
      area(-HALF, -760, 2 * HALF, 860, ['#0b0f24', '#241f4a', ['#4a3670', 0.75], ['#8a4a6a', 1]]) +
        glow(60, 20, 400, '#c8402f', 0.45),
      {scale: 0.5, fill: 'up'},
    ),
    layer(
      'clouds',
      -480,
      380,
      clouds(
        [
          [-470, -250, 2],
          [-270, -340, 1.8],
          [10, -230, 1.5],
          [270, -330, 2],
          [520, -200, 1.5],
        ],
        '#3a3460',
        '#221f42',
      ),
      {scale: 0.8, drift: [-34, 0]},
    ),
    layer(
      'sea',
      94,
      680,
      area(-HALF, 94, 2 * HALF, 680, [
        ['#4a3060', 0],
        ['#1a1c3e', 0.2],
        ['#070a1a', 1],
      ]),
      {scale: 0.5, fill: 'down'},
    ),
    layer('waves-far', 70, 320, band(-HALF, HALF, 116, 20, 165, 390, '#2b2654', 0.95), {
      drift: [30, 0],
      sway: [0, 7, 3],
    }),
    layer(
      'ship',
      -400,
      620,
      put(
        0,
        180,
        ship({hull: '#241c30', sail: '#3d3550', flag: '#c8402f', mark: '#3d3550', trim: '#a97be6'}),
        2,
        'flip',
      ),
      {w: 720, x: 20, scale: 1.5, sway: [8, 14, 3.6], tilt: [4.5, 4.4]},
    ),
    layer(
      'waves',
      120,
      650,
      band(-HALF, HALF, 176, 28, 220, 770, '#1a1a40', 1) +
        band(-HALF, HALF, 250, 30, 330, 770, '#0f1130', 1) +
        glints(-HALF + 30, HALF - 120, 200, 330, 24, '#b9a4ff', 18, 1.6, 0.45),
      {drift: [-48, 0], sway: [0, 12, 2.7], fill: 'down'},
    ),
  ]);
