// The evening of the league: its stands under fireworks, the servers' banners, the cup (atlas theme/league).
import {W, layer, layered} from './backgrounds.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {draw, png} from './lib/image.mjs';
import {INK, at, circle, dark, gradient, icon, light, line, path, rect, starPath, text, times} from './lib/svg.mjs';
import {area, glow, lantern, planks, put, random, stars} from './scenery.mjs';

const FLOOR = 150,
  GOLD = '#ffc94d',
  BRASS = '#d98a1d';
const FESTIVE = ['#ef7566', '#ffd36b', '#6fd08c', '#6fb4ea', '#c58af0'];

const firework = (x, y, r, color) =>
  glow(x, y, r * 1.3, color, 0.3) +
  times(16, i =>
    at(
      x,
      y,
      path(`M0 ${-r * 0.35} V${-r * (i % 2 ? 0.7 : 0.9)}`, `${line(2.6, color)} opacity=".7"`) +
        circle(0, -r * (i % 2 ? 0.8 : 1), 3, 'fill="#fff6df"'),
      1,
      i * 22.5,
    ),
  );

// Rows of onlookers behind their rails; the nearer, the larger and the lighter.
const stands = () => {
  const next = random(11);
  return times(5, row => {
    const y = -110 + row * 52,
      k = 0.8 + row * 0.1,
      night = 0.66 - row * 0.06;
    const onlooker = i => {
      const x = -W / 2 + (i + 0.2 + next() * 0.6) * 36 * k,
        coat = dark(FESTIVE[Math.floor(next() * 5)], night);
      const pennant =
        path('M10 -14 L17 -52', line(2.4, dark('#e3c997', night))) + path('M17 -52 l20 9 l-22 6Z', `fill="${coat}"`);
      return at(
        x,
        y + next() * 6,
        (next() < 0.16 ? pennant : '') +
          path('M-14 6 Q-14 -18 0 -18 Q14 -18 14 6Z', `fill="${coat}"`) +
          circle(0, -25, 9, `fill="${dark(next() < 0.5 ? '#f0c090' : '#b9814a', night)}"`),
        k,
      );
    };
    return (
      rect(-W / 2, y - 30, W, 60, 0, `fill="${dark('#3b3470', 0.5 - row * 0.05)}" opacity="${row ? 1 : 0}"`) +
      times(Math.ceil(W / 36 / k), onlooker) +
      rect(-W / 2, y + 2, W, 22, 0, `fill="${dark('#8a5a33', night)}"`) +
      rect(-W / 2, y + 2, W, 4, 0, `fill="${dark('#d9a066', night)}"`)
    );
  });
};

// A rope that sags between poles 330 units apart, with a pennant at each of its steps.
const bunting = (y, sag) =>
  times(W / 330, span => {
    const left = -W / 2 + span * 330,
      low = t => y + 4 * sag * t * (1 - t);
    return (
      path(`M${left} ${y} q165 ${2 * sag} 330 0`, `fill="none" ${line(2.4, '#1b1838')}`) +
      times(9, i => {
        const t = (i + 0.5) / 9;
        return at(
          left + 330 * t,
          low(t),
          path('M-14 0 H14 L0 32Z', `fill="${dark(FESTIVE[(i + span) % 5], 0.18)}"`),
          1,
          (0.5 - t) * sag * 1.1,
        );
      }) +
      put(left, y + 36, lantern(), 1.1) +
      put(left + 330, y + 36, lantern(), 1.1)
    );
  });

export const evening = () =>
  layered('league', [
    layer(
      'sky',
      -760,
      680,
      area(-W / 2, -760, W, 680, ['#0b0f2e', ['#2a2166', 0.6], '#8a4a8c']) +
        stars(-W / 2, W / 2, -750, -200, 150, 5) +
        firework(-230, -330, 70, FESTIVE[1]) +
        firework(250, -350, 56, FESTIVE[0]) +
        firework(-540, -380, 84, FESTIVE[3]) +
        firework(520, -560, 76, FESTIVE[2]) +
        firework(-120, -600, 60, FESTIVE[4]),
      {scale: 0.8, fill: 'up'},
    ),
    layer(
      'stands',
      -180,
      940,
      stands() +
        planks(-W / 2, W / 2, FLOOR, 760, 11, '#6b4a3a', 4, 1.14) +
        area(-W / 2, FLOOR, W, 610, [
          ['#14102e', 0, 0.3],
          ['#14102e', 1, 0.75],
        ]) +
        rect(-W / 2, FLOOR - 32, W, 38, 0, 'fill="#5a1f33"') +
        rect(-W / 2, FLOOR - 34, W, 5, 0, `fill="${dark(GOLD, 0.3)}"`) +
        times(12, i => icon('anchor', -W / 2 + 55 + i * 110, FLOOR - 12, 22, dark(GOLD, 0.35))),
      {scale: 1, fill: 'down'},
    ),
    layer('bunting', -270, 130, bunting(-250, 46), {scale: 1, sway: [0, 3, 4]}),
  ]);

// 130 by 170 units, with room for the server's number below its sign.
const flag = (color, sign) => {
  const [def, cloth] = gradient([light(color, 0.15), dark(color, 0.25)]),
    shape = 'M14 10 H116 V164 L65 142 L14 164Z';
  return (
    def +
    path(shape, 'fill="#000" opacity=".25" transform="translate(0 4)"') +
    path(shape, `fill="${cloth}" ${line()}`) +
    path('M36 12 V152 M94 12 V152', 'stroke="#000" stroke-width="9" opacity=".07"') +
    path('M22 20 V152 L65 133 L108 152 V20', `fill="none" ${line(2.6, '#ffe9b0')}`) +
    icon(sign, 65, 57, 60, '#fff8e6', 2.6) +
    rect(7, 4, 116, 11, 5, `fill="#b9814a" ${line(2.6)}`) +
    [8, 122].map(x => circle(x, 9.5, 6.4, `fill="${GOLD}" ${line(2.6)}`)).join('')
  );
};
const FLAGS = {
  gold: ['#e89a1c', 'sun'],
  blue: ['#2f7fbf', 'seagull'],
  red: ['#c8402f', 'kraken-tentacle'],
  green: ['#2f9a58', 'sea-turtle'],
  purple: ['#7a4bc0', 'trident'],
};

// 270 by 300 units.
const cup = () => {
  const [goldDef, gold] = gradient([BRASS, [light(GOLD, 0.55), 0.3], [GOLD, 0.55], dark(BRASS, 0.15)], 'right');
  const [woodDef, wood] = gradient(['#8a5a33', '#4b2f1f']),
    pen = line(4);
  const handle = 'M68 52 Q12 34 16 84 Q22 132 88 146';
  const handles = ['', 'transform="translate(270 0) scale(-1 1)"']
    .map(
      turn => path(handle, `fill="none" ${line(21)} ${turn}`) + path(handle, `fill="none" ${line(13, GOLD)} ${turn}`),
    )
    .join('');
  return (
    goldDef +
    woodDef +
    '<ellipse cx="135" cy="286" rx="104" ry="11" fill="#000" opacity=".3"/>' +
    handles +
    path('M120 170 H150 Q146 208 176 222 V234 H94 V222 Q124 208 120 170Z', `fill="${gold}" ${pen}`) +
    path('M58 26 H212 Q216 158 135 178 Q54 158 58 26Z', `fill="${gold}" ${pen}`) +
    rect(110, 178, 50, 14, 7, `fill="${gold}" ${pen}`) +
    rect(48, 12, 174, 22, 11, `fill="${gold}" ${pen}`) +
    path('M76 48 Q76 108 96 136', `fill="none" ${line(7, '#fff')} opacity=".7"`) +
    circle(137, 94, 38, `fill="#c8402f" ${pen}`) +
    circle(137, 94, 31, `fill="none" ${line(2, '#ffe9b0')}`) +
    icon('anchor', 137, 94, 44, '#fff8e6', 2) +
    rect(66, 232, 138, 42, 7, `fill="${wood}" ${pen}`) +
    rect(52, 270, 166, 16, 6, `fill="${wood}" ${pen}`) +
    rect(92, 241, 86, 22, 5, `fill="${gold}" ${line(2.4)}`) +
    [-24, 0, 24].map(x => path(starPath(135 + x, 252.6, 7.5), 'fill="#8a5a33"')).join('') +
    [
      [214, 20, 18],
      [44, 148, 12],
    ]
      .map(([x, y, r]) => path(starPath(x, y, r, 0.25, 4), 'fill="#fff"'))
      .join('')
  );
};

const crown = () => {
  const [def, fill] = gradient([light(GOLD, 0.45), GOLD, BRASS]);
  return (
    def +
    path('M10 44 L5 14 L21 26 L32 7 L43 26 L59 14 L54 44Z', `fill="${fill}" ${line()}`) +
    rect(9, 40, 46, 9, 4, `fill="${BRASS}" ${line(2.6)}`) +
    circle(32, 31, 4.6, `fill="#e0503f" ${line(2)}`) +
    [
      [5.5, 13],
      [32, 6],
      [58.5, 13],
    ]
      .map(([x, y]) => circle(x, y, 3.8, `fill="#fff6df" ${line(2)}`))
      .join('')
  );
};

const versus = () => {
  const [def, fill] = gradient(['#ff9a4a', '#c8402f']);
  return (
    def +
    path(starPath(52, 52, 49, 0.74, 12), `fill="${fill}" ${line()}`) +
    circle(52, 52, 31, `fill="${INK}" opacity=".25"`) +
    text('VS', 52, 67, 46, {fill: '#ffe9b0', weight: 800, inkWidth: 7})
  );
};

const card = (rim, glowing) => {
  const [def, fill] = gradient([glowing ? '#5a2a5e' : '#2b3f66', '#16213a']);
  return (
    def +
    rect(3, 7, 90, 87, 20, 'fill="#000" opacity=".3"') +
    rect(3, 3, 90, 86, 20, `fill="${fill}" ${line()}`) +
    rect(7, 7, 82, 78, 16, `fill="none" stroke="${rim}" stroke-width="${glowing ? 4 : 2.4}"`)
  );
};

const sprites = () =>
  themeAtlas('league', [
    ...Object.entries(FLAGS).map(([name, [color, sign]]) => sprite(`league_flag_${name}`, 130, 170, flag(color, sign))),
    sprite('league_cup', 126, 140, at(0, 0, cup(), 126 / 270)),
    sprite('league_cup_large', 378, 420, at(0, 0, cup(), 1.4)),
    sprite('league_crown', 64, 52, crown()),
    sprite('league_versus', 104, 104, versus()),
    sprite('league_card', 96, 96, card('#6f86b8', false), {border: [26, 26, 26, 30]}),
    sprite('league_card_live', 96, 96, card(GOLD, true), {border: [26, 26, 26, 30]}),
  ]);

export const atlas = () => ({...sprites(), 'resources/league_cup.png': png(draw(at(15, 0, cup()), 300, 300, 0.5))});
