// The maps of the voyage: islands along a dotted course. A map is a puppet of one part, whose config has its points.
import {pack} from './lib/atlas.mjs';
import {draw, png} from './lib/image.mjs';
import {INK, circle, clip, dark, gradient, icon, light, path, rect, text} from './lib/svg.mjs';
import {zip} from './lib/zip.mjs';
import {area, bones, bush, cloud, coral, crystal, flag, glints, glow, house, lantern, palm, put, random, rock, ship, stars, torch,
    tree} from './scenery.mjs';

const W = 1280, H = 1440;
const tower = (wall, roof) => path('M-18 0 L-15 -70 H15 L18 0Z', `fill="${wall}"`) + path('M4 0 L3 -70 H15 L18 0Z', `fill="${dark(wall, 0.18)}"`) +
    path('M-21 -70 H21 V-80 H-21Z', `fill="${light(wall, 0.2)}"`) + path('M-19 -80 L0 -108 L19 -80Z', `fill="${roof}"`) +
    path('M-5 -44 Q0 -52 5 -44 V-32 H-5Z', 'fill="#2a2320"');
const volcano = () => path('M-70 0 Q-34 -40 -20 -84 H18 Q36 -36 72 0Z', 'fill="#6b3a3a"') +
    path('M-20 -84 Q-12 -60 -18 -40 Q-6 -30 -4 -10 L6 -10 Q0 -34 12 -44 Q6 -66 18 -84 Q0 -92 -20 -84Z', 'fill="#ff8a3a"') +
    cloud(6, -118, 0.5, '#8a6a70', '#6b4a56', 0.85);

// water from top to bottom, shore, land, what stands on the islands, what swims between them
const MAPS = [
  {sea: ['#5fc6dc', '#2a86b0'], sand: '#fbe3a8', land: '#8fce6a',
      things: [palm(), house('#f0dcb8', '#d9583f', 76, 50), palm(), rock('#b8a890'), tower('#fff6e6', '#d94b3d'), flag('#d94b3d')]},
  {sea: ['#6fd6d0', '#2f8fa8'], sand: '#ffe9c9', land: '#b8dc7a',
      things: [coral('#ff8fb0'), palm('#3fa860'), house('#ffe0ea', '#b0459e', 80, 50), bush('#e58fd0'), tree('#5fb86c'),
      tower('#f6e0f6', '#8a3a8f')]},
  {sea: ['#d98a6a', '#6b3a5a'], sand: '#8a6a62', land: '#5b4048',
      things: [torch(), house('#c9a088', '#7a2f2a', 80, 50), rock('#5a3a40', 80, 50), torch(), rock('#4a2f38', 90, 60), volcano()], night: true},
  {sea: ['#7fb0cc', '#35607f'], sand: '#d9cdb8', land: '#a8a090',
      things: [rock('#8f8a80'), tower('#b5aa98', '#5a6a8a'), tower('#c2b8a4', '#c8a03a'), house('#b5aa98', '#6b5a4a', 90, 54), flag('#c8a03a'),
      tower('#a89c8a', '#7a4a2a')]},
  {sea: ['#7fb88f', '#2f6a5a'], sand: '#b5a878', land: '#5f9a58',
      things: [tree('#3f8a58'), house('#b58a5a', '#5d7a3a', 76, 46), tree('#2f7a4c'), lantern('#c8f08a'), tree('#4a9a5c'), tree('#27693d')]},
  {sea: ['#3a4fa0', '#141b4f'], sand: '#b5b0e0', land: '#7a78c0',
      things: [crystal('#9fdcff'), palm('#4a6fb0', '#4a4580'), crystal('#c98bff'), lantern(), rock('#8f8ad0'), tower('#d0ccff', '#5f8fe0')],
      night: true, sky: true},
  {sea: ['#e8dcc0', '#b59a78'], sand: '#fff8ea', land: '#f2e4c8',
      things: [rock('#d9c9a8'), palm('#8aa05a'), put(0, 0, bones(), 2), tower('#f0dcb5', '#c9955a'), rock('#e0cfae', 80, 50),
      tower('#ffffff', '#8fc6dd')]},
  {sea: ['#3f3560', '#120e22'], sand: '#4f4570', land: '#2f2848',
      things: [torch(), put(0, 0, ship({hull: '#2a2238', sail: '#4a4060', trim: '#7d5fb0', mark: '#c75fff', flag: '#1a1426'}), 0.42),
      coral('#8a3fb0'), rock('#3a3058', 80, 50), torch(), tower('#3a3058', '#9a5fd0')], night: true},
];

const blob = (next, rx, ry) => {
  const points = Array.from({length: 10},
      (_, i) => { const a = i / 10 * 2 * Math.PI, k = 0.84 + next() * 0.3; return [Math.cos(a) * rx * k, Math.sin(a) * ry * k]; });
  const middle = (p, q) => [(p[0] + q[0]) / 2, (p[1] + q[1]) / 2], at = p => p.map(v => v.toFixed(1)).join(' ');
  return `M${at(middle(points[9], points[0]))}` + points.map((p, i) => ` Q${at(p)} ${at(middle(p, points[(i + 1) % 10]))}`).join('') + 'Z';
};

export const map = number => {
  const {sea, sand, land, things, night, sky} = MAPS[number - 1], next = random(number * 97);
  // From the bottom up, from side to side: [x, y] with y upwards.
  const points = Array.from({length: 6},
      (_, i) => [Math.round((i % 2 ? 1 : -1) * (105 + next() * 65) * (i === 5 ? 0.2 : 1)), Math.round(-292 + i * 118 + next() * 20)]);
  const flat = points.map(([x, y]) => [x, -y]);
  const course = flat.slice(1).map(([x, y],
      i) => `M${flat[i][0]} ${flat[i][1]} Q${(flat[i][0] + x) / 2 + (i % 2 ? -70 : 70)} ${(flat[i][1] + y) / 2 + 20} ${x} ${y}`).join(' ');
  const extra = Array.from({length: 9}, (_, i) => [(i % 2 ? 1 : -1) * (400 + next() * 170), -620 + i * 150 + next() * 60]);
  const islands = [...extra.map(at => [at, null, 0.8 + next() * 0.5]), ...flat.map((at, i) => [at, things[i], 1])].map(([[x, y], thing, k]) => {
    const shape = blob(next, 82 * k, 46 * k),
        beach = (grow, fill, opacity = 1) => path(shape, `fill="${fill}" fill-opacity="${opacity}" transform="translate(${x} ${y}) scale(${grow})"`);
    const on = thing ? put(x + (x < 0 ? -38 : 38), y - 8, thing, 0.8) : put(x, y, next() > 0.5 ? rock(dark(land, 0.2)) : bush(dark(land, 0.12)), 0.9);
    return [beach(1.42, light(sea[0], 0.25), 0.35) + beach(1.22, light(sea[0], 0.45), 0.5),
        path(shape, `fill="${dark(sand, 0.3)}" transform="translate(${x} ${y + 7})"`) + beach(1, sand) + beach(0.76, land) + on];
  });
  const body = area(-W / 2, -H / 2, W, H, sea) + (sky ? stars(-W / 2, W / 2, -H / 2, H / 2, 150, 5) : '') + islands.map(i => i[0]).join('') +
      glints(-W / 2, W / 2, -H / 2, H / 2, 60, '#ffffff', number, 1, night ? 0.16 : 0.34) +
    path(course, 'fill="none" stroke="#000000" stroke-width="8" stroke-linecap="round" stroke-dasharray="1 19" opacity=".25" transform="translate(0 3)"') +
        path(course, 'fill="none" stroke="#ffffff" stroke-width="7" stroke-linecap="round" stroke-dasharray="1 19"') +
        islands.map(i => i[1]).join('') +
    put(225, 322, ship(), 0.42) + `<g opacity=".5">${icon('compass', -225, 372, 96, light(sea[0], 0.5))}</g>` +
        (night ? flat.filter((_, i) => i % 2 === 0).map(([x, y]) => glow(x, y, 120, '#ffd08a', 0.16)).join('') : '') +
    [[-600, -380], [610, -160], [-620, 60], [600, 330], [-590, 520],
        [560, -560]].map(([x, y]) => cloud(x, y, 1.5, night ? '#6a6490' : '#ffffff', night ? '#544e7a' : '#e3f0f7', 0.8)).join('');
  const atlas = pack([{name: 'map', picture: draw(body, W, H, 1, [-W / 2, -H / 2])}], 1);
  const puppet = {parts: [{name: 'map', parent: '', x: 0, y: 0, sprite: 'map', pivot: [W / 2, H / 2]}],
      animations: {Stand: {length: 1, loop: true, tracks: {}}}, config: {points}};
  return {[`data/m/map${number}`]: zip({'puppet.json': JSON.stringify(puppet), 'atlas.png': atlas.png, 'atlas.json': atlas.json})};
};

// Banners of the daily challenges, with their names.
const BANNERS = {
  1: () => area(0, 0, 580, 136, ['#7fd0ea', '#2f93b5']) + glints(0, 580, 60, 130, 20, '#d9f6fb', 3) +
      put(450, 104, house('#f0dcb8', '#c8553a', 90, 44), 0.9) + put(530, 108, palm(), 0.7) + put(352, 112, ship(), 0.36),
  2: () => area(0, 0, 580, 136, ['#3a2a5a', '#7a4a9a']) + glow(440, 70, 130, '#ffd36b', 0.8) + put(360, 136, crystal('#6fd0ff'), 1.1) +
      put(520, 136, crystal('#c98bff'), 1.4) + icon('open-treasure-chest', 440, 72, 96, '#ffc94d', 3),
  3: () => area(0, 0, 580, 136, ['#9fc0dc', '#e6eef6']) + path('M250 136 L330 40 L380 90 L440 20 L520 84 L580 50 V136Z', 'fill="#8fa3bd"') +
      path('M440 20 L410 58 L436 52 L452 64 L470 46Z', 'fill="#ffffff"') + icon('coins-pile', 440, 88, 92, '#e6edf5', 3),
  4: () => area(0, 0, 580, 136, ['#1f7a9e', '#0f3f6a']) + put(310, 136, coral('#ff7a8a'), 0.9) + put(540, 136, coral('#ffb04a'), 1) +
      [[360, 40, 9], [380, 20, 6], [500, 34, 8],
      [520, 16, 5]].map(([x, y, r]) => circle(x, y, r, 'fill="none" stroke="#ffffff" stroke-width="2.4" opacity=".6"')).join('') +
      icon('bookshelf', 430, 76, 96, '#e0b878', 3),
  5: () => area(0, 0, 580, 136, ['#ffe3a0', '#5fae6a']) + put(330, 136, tree('#5fb86c'), 1) + put(540, 136, palm(), 0.9) +
      glow(436, 72, 90, '#fff6c8', 0.9) + icon('nest-eggs', 436, 74, 100, '#fff0d0', 3),
  6: () => area(0, 0, 580, 136, ['#2f9fb0', '#134a66']) + `<g transform="translate(430 138) rotate(-16) scale(.52)">${ship()}</g>` +
      put(330, 136, rock('#5f7f90'), 0.9) + glow(530, 110, 54, '#ffd36b', 0.9) + put(530, 136, coral('#ffb04a'), 0.8),
  7: () => area(0, 0, 580, 136, ['#142a3a', '#1f6a62']) + glow(440, 90, 140, '#7dffd0', 0.7) + put(340, 136, crystal('#ff6f8a'), 1) +
      put(440, 136, crystal('#5fe8a8'), 1.7) + put(530, 136, crystal('#ffc94d'), 1.1) + stars(280, 580, 0, 70, 16, 4),
  22: () => area(0, 0, 580, 136, ['#1b2a5e', '#e0826b']) + stars(200, 580, 0, 70, 40, 8) +
      path('M452 34 L580 -10 V60Z M428 34 L-200 -60 V130Z', 'fill="#ffe9a8" opacity=".5"') + put(440, 136, tower('#fff6e6', '#d94b3d'), 1.2),
  23: () => area(0, 0, 580, 136, ['#e0906b', '#3f5a9a']) + put(340, 112, ship(), 0.44) +
      `<g transform="translate(500 112) scale(-.44 .44)">${ship({hull: '#3a2a3a', sail: '#4a4050', flag: '#1f1a28', mark: '#e0402f', trim: '#8a7a9a'})}</g>` +
      glints(240, 580, 108, 132, 12, '#ffe3c0', 5) + glow(424, 76, 44, '#ffb04a', 0.9),
};
export const banners = async () => {
  const {makeWorld} = await import('../content/world.mjs'), files = {};
  for (const {activity_id: id, name} of makeWorld().practice.activities.collection_activity) {
    if (!BANNERS[id]) continue;
    const shade = gradient([['#10182c', 0, 0.85], ['#10182c', 0.45, 0.55], ['#10182c', 0.8, 0]], 'right'), size = Math.min(34, 560 / name.length);
    files[`data/d/${id}.png`] = png(draw(clip(rect(4, 4, 572, 128, 16, ''), BANNERS[id]() + shade[0] +
        rect(0, 0, 580, 136, 0, `fill="${shade[1]}"`)) + rect(4, 4, 572, 128, 16, `fill="none" stroke="${INK}" stroke-width="7"`) +
      rect(4, 4, 572, 128, 16, 'fill="none" stroke="#ffbd50" stroke-width="3.4"') +
          text(name, 26, 78, size, {anchor: 'start', weight: 800, inkWidth: 6}), 580, 136, 2));
  }
  return files;
};
