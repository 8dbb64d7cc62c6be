// Banners of the daily challenges, with their names.
import {thing} from './icons.mjs';
import {tower} from './landmarks.mjs';
import {draw, png} from './lib/image.mjs';
import {INK, circle, clip, gradient, path, rect, text} from './lib/svg.mjs';
import {area, coral, crystal, glints, glow, house, palm, put, rock, ship, stars, tree} from './scenery.mjs';

// One of the game's own things, large, with its middle at that point.
const prop = (x, y, name, ...args) => put(x - 53, y - 53, thing(`drawn:${name}`, ...args), 1.9);

const BANNERS = {
  1: () =>
    area(0, 0, 580, 136, ['#7fd0ea', '#2f93b5']) +
    glints(0, 580, 60, 130, 20, '#d9f6fb', 3) +
    put(450, 104, house('#f0dcb8', '#c8553a', 90, 44), 0.9) +
    put(530, 108, palm(), 0.7) +
    put(366, 112, ship(), 0.36),
  2: () =>
    area(0, 0, 580, 136, ['#3a2a5a', '#7a4a9a']) +
    glow(440, 70, 130, '#ffd36b', 0.8) +
    put(360, 136, crystal('#6fd0ff'), 1.1) +
    put(520, 136, crystal('#c98bff'), 1.4) +
    prop(440, 72, 'treasureChest'),
  3: () =>
    area(0, 0, 580, 136, ['#9fc0dc', '#e6eef6']) +
    path('M250 136 L330 40 L380 90 L440 20 L520 84 L580 50 V136Z', 'fill="#8fa3bd"') +
    path('M440 20 L410 58 L436 52 L452 64 L470 46Z', 'fill="#ffffff"') +
    prop(440, 80, 'moneyBox', '#4468b0', 'silver'),
  4: () =>
    area(0, 0, 580, 136, ['#1f7a9e', '#0f3f6a']) +
    put(310, 136, coral('#ff7a8a'), 0.9) +
    put(540, 136, coral('#ffb04a'), 1) +
    [
      [360, 40, 9],
      [380, 20, 6],
      [500, 34, 8],
      [520, 16, 5],
    ]
      .map(([x, y, r]) => circle(x, y, r, 'fill="none" stroke="#ffffff" stroke-width="2.4" opacity=".6"'))
      .join('') +
    prop(396, 84, 'book', '#45b062', 1) +
    prop(456, 74, 'book', '#a56ae8', 3),
  5: () =>
    area(0, 0, 580, 136, ['#ffe3a0', '#5fae6a']) +
    put(330, 136, tree('#5fb86c'), 1) +
    put(540, 136, palm(), 0.9) +
    glow(436, 72, 90, '#fff6c8', 0.9) +
    prop(436, 72, 'seaDragon'),
  6: () =>
    area(0, 0, 580, 136, ['#2f9fb0', '#134a66']) +
    `<g transform="translate(430 138) rotate(-16) scale(.52)">${ship()}</g>` +
    put(330, 136, rock('#5f7f90'), 0.9) +
    glow(530, 110, 54, '#ffd36b', 0.9) +
    put(530, 136, coral('#ffb04a'), 0.8),
  7: () =>
    area(0, 0, 580, 136, ['#142a3a', '#1f6a62']) +
    glow(440, 90, 140, '#7dffd0', 0.7) +
    put(340, 136, crystal('#ff6f8a'), 1) +
    put(440, 136, crystal('#5fe8a8'), 1.7) +
    put(530, 136, crystal('#ffc94d'), 1.1) +
    stars(280, 580, 0, 70, 16, 4),
  22: () =>
    area(0, 0, 580, 136, ['#1b2a5e', '#e0826b']) +
    stars(200, 580, 0, 70, 40, 8) +
    path('M452 34 L580 -10 V60Z M428 34 L-200 -60 V130Z', 'fill="#ffe9a8" opacity=".5"') +
    put(440, 136, tower('#fff6e6', '#d94b3d'), 1.2),
  23: () =>
    area(0, 0, 580, 136, ['#e0906b', '#3f5a9a']) +
    put(340, 112, ship(), 0.44) +
    put(
      500,
      112,
      ship({hull: '#3a2a3a', sail: '#4a4050', flag: '#1f1a28', mark: '#e0402f', trim: '#8a7a9a'}),
      0.44,
      'flip',
    ) +
    glints(240, 580, 108, 132, 12, '#ffe3c0', 5) +
    glow(424, 76, 44, '#ffb04a', 0.9),
};
export const banners = async () => {
  const {makeWorld} = await import('../content/world.mjs'),
    files = {};
  for (const {activity_id: id, name} of makeWorld().practice.activities.collection_activity) {
    if (!BANNERS[id]) continue;
    const shade = gradient(
        [
          ['#10182c', 0, 0.85],
          ['#10182c', 0.45, 0.55],
          ['#10182c', 0.8, 0],
        ],
        'right',
      ),
      size = Math.min(34, 560 / name.length);
    files[`data/d/${id}.png`] = png(
      draw(
        clip(rect(4, 4, 572, 128, 16, ''), BANNERS[id]() + shade[0] + rect(0, 0, 580, 136, 0, `fill="${shade[1]}"`)) +
          rect(4, 4, 572, 128, 16, `fill="none" stroke="${INK}" stroke-width="7"`) +
          rect(4, 4, 572, 128, 16, 'fill="none" stroke="#ffbd50" stroke-width="3.4"') +
          text(name, 26, 78, size, {anchor: 'start', weight: 800, inkWidth: 6}),
        580,
        136,
        2,
      ),
    );
  }
  return files;
};
