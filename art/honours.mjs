// The podium of rankings, medals without a number, and the points that features pay in (atlas theme/honours).
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {at, circle, dark, gradient, icon, light, line, path, rect, starPath, text} from './lib/svg.mjs';

const METALS = {gold: ['#ffc94d', '#d98a1d'], silver: ['#dfe6ee', '#8fa0b8'], bronze: ['#e0a070', '#a8623a']};
const gloss = d => path(d, `fill="none" ${line(2.6, '#fff')} opacity=".8"`);

// 66 by 70 units.
const medal = ([face, edge]) => {
  const [def, fill] = gradient([light(face, 0.4), face, edge]);
  return (
    def +
    path('M13 3 H27 L38 24 H24Z', `fill="#2f7fbf" ${line(2.6)}`) +
    path('M53 3 H39 L28 24 H42Z', `fill="#e0503f" ${line(2.6)}`) +
    path(starPath(33, 41, 26.5, 0.86, 14), `fill="${edge}" ${line(2.8)}`) +
    circle(33, 41, 19.5, `fill="${fill}"`) +
    circle(33, 41, 19.5, `fill="none" stroke="${dark(edge, 0.2)}" stroke-width="1.6"`) +
    gloss('M18 36 A16 16 0 0 1 28 26')
  );
};
const plainMedal = () =>
  circle(33, 35, 24, `fill="#33476f" ${line()}`) +
  circle(33, 35, 19.5, 'fill="none" stroke="#6f86b8" stroke-width="1.8"');

// 200 by 170 units: a drum of planks with a metal rim, a plate for the name, and a banner with the place.
const step = ([face, edge], cloth, place) => {
  const [woodDef, wood] = gradient(['#b9814a', '#6f4526']),
    [rimDef, rim] = gradient([light(face, 0.5), face]);
  const planks = [36, 68, 100, 132, 164].map(x => `M${x} 44 V${158 + (x === 100 ? 8 : x % 128 === 36 ? 3 : 7)}`);
  return (
    woodDef +
    rimDef +
    path('M8 26 V150 A92 17 0 0 0 192 150 V26Z', `fill="${wood}" ${line()}`) +
    path(planks.join(' '), 'stroke="#4b2f1f" stroke-width="2" opacity=".45"') +
    path('M8 132 A92 17 0 0 0 192 132 V143 A92 17 0 0 1 8 143Z', `fill="${edge}" ${line(2.4)}`) +
    path('M66 70 H134 V132 L100 150 L66 132Z', `fill="${cloth}" ${line()}`) +
    path('M72 76 V128 L100 143 L128 128 V76', `fill="none" stroke="${face}" stroke-width="2"`) +
    text(place, 100, 127, 46, {fill: light(face, 0.2), weight: 800, inkWidth: 6}) +
    path('M4 23 V35 A96 19 0 0 0 196 35 V23Z', `fill="${edge}" ${line()}`) +
    `<ellipse cx="100" cy="23" rx="96" ry="19" fill="${rim}" ${line()}/>` +
    `<ellipse cx="100" cy="23" rx="78" ry="13" fill="${light(face, 0.45)}" stroke="${edge}" stroke-width="2"/>` +
    rect(11, 51, 178, 28, 10, `fill="#22314f" ${line(2.6)}`) +
    rect(14.5, 54.5, 171, 21, 7, `fill="none" stroke="${face}" stroke-width="1.4" opacity=".8"`)
  );
};

// 620 by 170 units: what the podium floats on, where a wide window shows its foot.
const raft = () => {
  const [def, wood] = gradient(['#c8965a', '#a06e3c']),
    half = y => 304 * Math.sqrt(1 - ((y - 60) / 56) ** 2);
  const seams = [16, 30, 46, 63, 81, 99].map(y => `M${310 - half(y)} ${y} h${2 * half(y)}`).join(' ');
  return (
    def +
    '<ellipse cx="310" cy="108" rx="308" ry="58" fill="#dff4ff" opacity=".35"/>' +
    path('M6 60 V92 A304 56 0 0 0 614 92 V60Z', `fill="#6f4526" ${line()}`) +
    path('M6 74 A304 56 0 0 0 614 74', `fill="none" ${line(5, '#d9b27a')} stroke-dasharray="12 7"`) +
    `<ellipse cx="310" cy="60" rx="304" ry="56" fill="${wood}" ${line()}/>` +
    path(seams, 'stroke="#4b2f1f" stroke-width="2" opacity=".35"')
  );
};

// In a square of 44 units. Each has a shape and a colour of its own, so that it is known at 26.
const token = (shape, color, mark) => {
  const [def, fill] = gradient([light(color, 0.35), color, dark(color, 0.25)]);
  return (
    def +
    path(shape, `fill="${fill}" ${line(2.8)}`) +
    at(22, 22, at(-22, -22, path(shape, 'fill="none" stroke="#fff" stroke-width="1.8" opacity=".5"')), 0.8) +
    mark
  );
};
const mark = (name, y = 22, size = 22) => icon(name, 22, y, size, '#fff8e6', 1.6);
const POINTS = {
  fame: token(starPath(22, 22, 20.5, 0.82, 10), '#f08a24', mark('laurel-crown', 22, 24)),
  arena: token('M22 2 L39.5 12 V32 L22 42 L4.5 32 V12Z', '#8a55d6', mark('crossed-swords')),
  boss: token('M22 1.8 L42.2 22 L22 42.2 L1.8 22Z', '#d9402f', mark('horned-skull', 22, 21)),
  guild: token('M5 5 Q14 7 22 2 Q30 7 39 5 V22 Q39 35 22 42 Q5 35 5 22Z', '#2f7fbf', mark('anchor', 21)),
  event: token('M22 3 A19 19 0 1 0 22.01 3Z', '#22a58e', path(starPath(22, 22.6, 11.5), `fill="#ffe04a" ${line(2)}`)),
};

const noEmblem = () =>
  path(
    'M10 9 Q22 12 32 5 Q42 12 54 9 V32 Q54 50 32 60 Q10 50 10 32Z',
    `fill="#cdb98f" fill-opacity=".55" ${line(3.4, '#8a5a33')} stroke-dasharray="7 7"`,
  );

// White, to be tinted: the light on the first rows of a ranking.
const shine = () =>
  '<linearGradient id="shine"><stop stop-color="#fff"/>' +
  '<stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>' +
  rect(0, 0, 340, 80, 10, 'fill="url(#shine)"');

export const honours = () => {
  const cloths = ['#c8402f', '#2f7fbf', '#2f9a58'];
  return themeAtlas('honours', [
    ...Object.entries(METALS).flatMap(([name, metal], i) => [
      sprite(`medal_${name}`, 66, 70, medal(metal)),
      sprite(`podium_${name}`, 200, 170, step(metal, cloths[i], i + 1)),
    ]),
    sprite('podium_raft', 620, 170, raft()),
    sprite('medal_plain', 66, 70, plainMedal()),
    sprite('emblem_none', 64, 64, noEmblem()),
    sprite('rank_shine', 340, 80, shine()),
    ...Object.entries(POINTS).flatMap(([name, body]) => [
      sprite(`cur_${name}`, 44, 44, body),
      sprite(`cur_${name}_large`, 100, 100, at(0, 0, body, 100 / 44)),
    ]),
  ]);
};
