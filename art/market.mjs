// The shop's own pictures: its awning (atlas theme/market), and the icons of packs.
import {thing} from './icons.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {draw, png} from './lib/image.mjs';
import {gradient, line, path, rect} from './lib/svg.mjs';

// 636 by 76 units: stripes that widen towards their scalloped edge.
const awning = () => {
  const STRIPES = 11,
    top = i => 20 + (i * 596) / STRIPES,
    low = i => 4 + (i * 628) / STRIPES;
  const cloths = [gradient(['#c8402f', '#ef7566']), gradient(['#e3c997', '#fff6df'])];
  const stripe = i =>
    `M${top(i)} 8 L${low(i)} 42 Q${low(i)} 66 ${low(i + 0.5)} 66 Q${low(i + 1)} 66 ${low(i + 1)} 42 L${top(i + 1)} 8Z`;
  const all = Array.from({length: STRIPES}, (_, i) => i);
  return (
    cloths.map(([def]) => def).join('') +
    all.map(i => path(stripe(i), 'fill="#000" opacity=".3" transform="translate(0 8)"')).join('') +
    all.map(i => path(stripe(i), `fill="${cloths[i % 2][1]}" ${line()}`)).join('') +
    path('M5 42 H631', 'stroke="#000" stroke-width="2" opacity=".16"') +
    rect(12, 2, 612, 12, 6, `fill="#b9814a" ${line()}`)
  );
};

// By the VIP level that a pack needs: from a plain present to the captain's chest.
const PACKS = [
  ['present', '#e8503f'],
  ['present', '#55c06e'],
  ['present', '#459fe8'],
  ['present', '#b070f0'],
  ['moneyBox', '#2f9a7a', 'silver'],
  ['moneyBox', '#c23a34', 'gold'],
  ['sailorChest'],
  ['shardChest', '#459fe8'],
  ['gemChest'],
  ['amuletChest'],
  ['shardChest', '#ff8d3a'],
  ['treasureChest'],
  ['captainChest'],
];

export const market = () => ({
  ...themeAtlas('market', [sprite('awning', 636, 76, awning())]),
  ...Object.fromEntries(
    PACKS.map(([name, ...args], vip) => [
      `resources/gift_icon_${vip}.png`,
      png(draw(thing(`drawn:${name}`, ...args), 56, 56, 4)),
    ]),
  ),
});
