// Where the divine beasts live: a moonlit cove between cliffs, and the nest that waits for the first of them.
import {W, layer, layered} from './backgrounds.mjs';
import {shade, spots} from './creatures.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {circle, path, times} from './lib/svg.mjs';
import {area, band, clouds, coral, crystal, glints, glow, palm, put, ridge, rock, stars, weed} from './scenery.mjs';
import {stroke} from './weapons.mjs';

const HORIZON = -170;

const cliff = way =>
  put(
    0,
    0,
    path(
      'M670 -470 Q560 -480 520 -400 Q440 -390 420 -300 Q330 -290 316 -210 Q270 -190 262 -130 Q400 -110 670 -120Z',
      'fill="#27476b"',
    ) +
      path('M670 -330 Q540 -340 510 -250 Q420 -240 400 -160 Q350 -150 340 -100 Q500 -70 670 -80Z', 'fill="#1b3556"') +
      put(478, -370, palm('#1f5a62', '#27476b'), 0.8) +
      put(372, -258, palm('#1f5a62', '#27476b'), 0.55, 'flip'),
    1,
    way,
  );
const reef = way =>
  put(
    0,
    0,
    put(560, 480, rock('#16304f', 330, 160)) +
      put(290, 520, rock('#1b3a5c', 190, 70)) +
      put(480, 370, weed('#1f7a78'), 1.3) +
      glow(590, 300, 130, '#c9a0ff', 0.4) +
      put(590, 350, crystal('#b99af0'), 1.4) +
      put(290, 490, coral('#e8788f'), 1.2),
    1,
    way,
  );

export const cove = () =>
  layered('cove', [
    layer(
      'sky',
      -760,
      1520,
      area(-W / 2, -760, W, 760 + HORIZON, ['#141f4d', ['#33448f', 0.55], ['#6f8fc8', 0.85], '#a8e0dc']) +
        stars(-W / 2, W / 2, -740, -260, 130, 7) +
        glow(-170, -340, 190, '#e6f6ff', 0.6) +
        circle(-170, -340, 34, 'fill="#f4fbff"') +
        ridge(-W / 2, W / 2, HORIZON, 36, 200, HORIZON + 6, '#5578ad', 4, true) +
        area(-W / 2, HORIZON, W, 760 - HORIZON, ['#6fd6d0', ['#2a93ad', 0.12], ['#17557f', 0.45], '#0f2747']),
      {scale: 0.8, fill: 'both'},
    ),
    layer(
      'clouds',
      -400,
      150,
      clouds(
        [
          [-480, -300, 0.7],
          [-60, -280, 0.5],
          [260, -320, 0.8],
        ],
        '#8fa6dc',
        '#7088c4',
        0.45,
      ),
      {scale: 0.8, drift: [-4, 0]},
    ),
    layer('glints', HORIZON, 420, glints(-W / 2, W / 2 - 80, HORIZON + 14, 230, 50, '#c8fff4', 9, 1, 0.4), {
      scale: 1,
      drift: [6, 0],
      sway: [0, 3, 5],
    }),
    layer('cliffs', -500, 440, cliff('') + cliff('flip')),
    layer('reef', 150, 620, reef('') + reef('flip') + band(-W / 2, W / 2, 470, 12, 220, 770, '#122c4d', 1), {
      scale: 1,
      fill: 'down',
    }),
  ]);

export const nest = () => {
  const twigs = times(16, i => {
    const x = 34 + (i % 4) * 56,
      y = 190 + Math.floor(i / 4) * 13 + (i % 3) * 5,
      bend = i % 2 ? 'q50 26 104 -8' : 'q50 12 104 8';
    return stroke(`M${x} ${y} ${bend}`, ['#d9a061', '#a66f3f', '#c08a4e'][i % 3], 7);
  });
  return themeAtlas('cove', [
    sprite(
      'beast_nest',
      340,
      280,
      shade('M40 190 Q170 140 300 190 Q290 266 170 268 Q50 266 40 190Z', ['#5d3a1e', '#8a5a33']) +
        shade('M170 20 Q226 26 240 136 Q240 212 170 214 Q100 212 100 136 Q114 26 170 20Z', ['#ffffff', '#bfe8f2']) +
        spots(
          [
            [140, 92, 13],
            [200, 128, 17],
            [186, 62, 8],
            [136, 156, 10],
          ],
          '#7fc4e8',
        ) +
        twigs,
    ),
  ]);
};
