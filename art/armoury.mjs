// The armoury, where heroes are dressed, and the tools of its smith. Atlas theme/armoury.
import {W, layer, layered} from './backgrounds.mjs';
import {bricks, hanging, shade, shaded} from './hold.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {circle, ellipse, icon, line, path, rect} from './lib/svg.mjs';
import {area, glow, planks} from './scenery.mjs';

const FLOOR = -190,
  BRASS = '#ffbd50';
const IRON = ['#aab6d0', '#66728f', '#39425c'];

const banner = x =>
  shaded(`M${x - 46} -700 h92 v250 l-46 -34 l-46 34Z`, ['#7a1f24', '#c8402f']) + icon('anchor', x, -545, 58, '#ffe9b0');

export const room = () =>
  layered('armoury', [
    layer(
      'wall',
      -760,
      1520,
      bricks(-760, FLOOR + 10, '#47597d') +
        shade(-760, FLOOR) +
        [-470, -150, 150, 470].map(banner).join('') +
        planks(-W / 2, W / 2, FLOOR, 760, 13, '#7a4f2e', 4, 1.12) +
        area(-W / 2, FLOOR, W, 950, [
          ['#0b1020', 0, 0.2],
          ['#0b1020', 1, 0.6],
        ]) +
        rect(-W / 2 - 4, FLOOR - 12, W + 8, 18, 0, `fill="#4b2f1f" ${line()}`) +
        glow(0, FLOOR - 60, 420, '#ffcf8a', 0.28),
      {scale: 1, fill: 'both'},
    ),
    hanging('lamp-left', -290, -480, {sway: [5, 0, 5]}),
    hanging('lamp-right', 290, -490, {sway: [5, 0, 6]}),
  ]);

const anvil = () =>
  ellipse(110, 66, 76, 7, 'fill="#000" opacity=".2"') +
  shaded('M4 8 H200 Q214 8 214 18 V24 Q180 28 166 38 Q162 48 182 54 V66 H48 V54 Q68 48 64 36 Q22 32 4 8Z', IRON) +
  path('M28 14 H198', `${line(3, '#ffffff')} opacity=".55"`);

// The middle of the picture is where the hand holds it, so that it swings by turning.
const hammer = () =>
  shaded('M94 36 h12 v72 q-6 5 -12 0Z', ['#dba468', '#8a5a33'], 'right') +
  shaded('M70 8 h60 q5 16 0 32 h-60 q-5 -16 0 -32Z', IRON) +
  rect(92, 6, 16, 36, 3, `fill="${BRASS}" ${line(2.4)}`);

const socket = () =>
  [45, 135, 225, 315]
    .map(turn => `<g transform="rotate(${turn} 46 46)">${shaded('M37 12 L46 1 L55 12Z', ['#ffe9b0', BRASS])}</g>`)
    .join('') +
  circle(46, 46, 39, `fill="${BRASS}" ${line()}`) +
  path('M16 34 A32 32 0 0 1 50 12', `fill="none" ${line(3, '#ffffff')} opacity=".6"`) +
  shaded('M15 46 a31 31 0 1 0 62 0 a31 31 0 1 0 -62 0Z', ['#0e1628', '#2b3f66']);

const PLACES = ['pirate-hat', 'broadsword', 'pirate-coat', 'belt-buckles', 'leather-boot'];

export const tools = () => {
  return themeAtlas('armoury', [
    sprite('anvil', 220, 76, anvil()),
    sprite('smith_hammer', 200, 200, hammer()),
    sprite('gem_socket', 92, 92, socket()),
    sprite(
      'cell_aura',
      128,
      128,
      [0, 1, 2, 3, 4, 5, 6]
        .map(i => rect(2 + 2 * i, 2 + 2 * i, 124 - 4 * i, 124 - 4 * i, 30 - 2 * i, 'fill="#fff" opacity=".24"'))
        .join(''),
    ),
    sprite(
      'socket_halo',
      96,
      96,
      circle(48, 48, 47, 'fill="#7adf65" opacity=".5"') + circle(48, 48, 44, 'fill="#7adf65"'),
    ),
    sprite('arrow_better', 30, 32, shaded('M15 2 L28 17 H21 V29 H9 V17 H2Z', ['#a5f08c', '#2f9a58'])),
    ...PLACES.map((name, i) => sprite(`equip_place_${i}`, 110, 110, icon(name, 55, 55, 106, '#ffffff'))),
  ]);
};
