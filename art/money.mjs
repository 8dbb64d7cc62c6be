// Coins, rice and hearts: the same drawings on chips, in cells and in piles.
import {at, circle, dark, gradient, icon, light, line, path, starPath, text} from './lib/svg.mjs';
import {PURPLE, TEAL, both, dots, flame, flat, solid, spark} from './things/brush.mjs';

const GOLD = '#ffbd50';

const coin = (fill, edge, mark) => {
  const [def, ground] = gradient([light(fill, 0.4), fill, dark(fill, 0.15)]);
  return (
    def +
    circle(0, 1.6, 17, `fill="${dark(edge, 0.25)}" ${line()}`) +
    circle(0, -0.6, 16.2, `fill="${ground}"`) +
    circle(0, -0.6, 11.6, `fill="none" stroke="${edge}" stroke-width="2.4"`) +
    mark +
    path(
      'M-11 -8 A14 14 0 0 1 -2 -14',
      'fill="none" stroke="#fff" stroke-width="2.6" stroke-linecap="round" opacity=".85"',
    )
  );
};
// In a square of 44 units.
export const CURRENCY = {
  silver:
    at(15, 27, coin('#cfd8e3', '#8494aa', ''), 0.72) +
    at(27, 18, coin('#e4eaf1', '#8fa0b8', path(starPath(0, -0.4, 6.6), 'fill="#8fa0b8"')), 0.86),
  gold: at(22, 22, coin('#ffc94d', '#d78a17', icon('crown', 0, -1, 17, '#b86d0c')), 1.04),
  rice:
    path('M8 20 Q8 9 16 11 Q18 4 25 8 Q33 6 34 13 Q39 15 36 21 Z', `fill="#fffdf4" ${line()}`) +
    path('M5 20 H39 Q38 36 28 38 H16 Q6 36 5 20Z', `fill="#d94b3d" ${line()}`) +
    path('M8.5 25 Q22 30 35.5 25', `fill="none" stroke="${GOLD}" stroke-width="2.6"`) +
    path(
      'M15 13 l3 1 M22 11 l3 2 M28 14 l2 -1 M20 16.5 l3 0',
      'stroke="#d8c9a4" stroke-width="1.8" stroke-linecap="round"',
    ) +
    path('M27 9 L40 1 M30 12 L42 5', line(2.6, '#8a5a33')),
  heart:
    path('M22 39 C6 28 2 19 5 12 C8 4 18 4 22 12 C26 4 36 4 39 12 C42 19 38 28 22 39Z', `fill="#ff5d5d" ${line()}`) +
    path('M9 15 Q10 9 16 9', line(3.4, '#ffd0cc') + ' fill="none"'),
  force: at(22, 22, icon('crossed-swords', 0, 0, 38, '#ffd36b', 2.4)),
  mana:
    path('M22 4 Q38 22 35 30 Q31 40 21 39 Q8 37 9 27 Q12 16 22 4Z', `fill="#4fb0ff" ${line()}`) +
    path('M15 27 Q15 19 20 14', `fill="none" ${line(3.6, '#d9f2ff')}`) +
    path(starPath(25, 29, 6, 0.3, 4), 'fill="#fff"'),
  exp:
    path(starPath(22, 23, 19, 0.5, 5), `fill="#62c8ff" ${line(4)} paint-order="stroke"`) +
    text('XP', 22, 28, 13, {weight: 800, inkWidth: 3}),
  martial: flame(22, 26, 1.45) + at(22, 30, both(dots([[4.4, 0]], 2.2, '#7a1f1a'))),
  elite: at(
    22,
    22,
    both(solid('M3 18 L7 -1 L18 -7 L19 5 L9 18Z', TEAL, '', 2)) +
      solid('M0 -20 L10 -9 L6 19 H-6 L-10 -9Z', PURPLE, flat('M0 -20 L-2 -6 L-1 19 H-10 V-9Z', '#ffc4f0', 0.7)) +
      spark(11, -14, 6),
  ),
  reputation: at(22, 22, icon('laurels', 0, 0, 40, '#ffd36b', 2.4)),
  ticket: at(
    22,
    22,
    path('M-19 -9 H19 V-4 A4 4 0 0 0 19 4 V9 H-19 V4 A4 4 0 0 0 -19 -4Z', `fill="#ffbd50" ${line()}`) +
      path(starPath(0, 0.4, 6.4), 'fill="#c8402f"'),
    1,
    -18,
  ),
};

const METALS = {gold: ['#ffc94d', '#d78a17'], silver: ['#e4eaf1', '#8fa0b8']};

// Stacks of coins with one that leans against them, in a square of 56 units; `heights` counts the coins of each stack.
export const pile = (metal, heights) => {
  const [face, edge] = METALS[metal],
    wide = heights.length,
    k = Math.min(1, 3.4 / (wide + 1));
  const stack = (x, foot, coins) =>
    Array.from({length: coins}, (_, i) =>
      at(
        x + ((i % 3) - 1) * 0.7,
        foot - i * 5.4,
        path('M-12 0 V5 A12 5 0 0 0 12 5 V0Z', `fill="${edge}" ${line(2.2)}`) +
          path('M-8 5.6 l3 1.2', line(1.8, light(face, 0.4))) +
          `<ellipse rx="12" ry="5" fill="${face}" ${line(2.2)}/><ellipse rx="7" ry="2.4" fill="${light(face, 0.45)}"/>`,
      ),
    ).join('');
  const stacks = heights
    .map((coins, i) => [(i - (wide - 1) / 2) * 16, i % 2 ? -8 : -14, coins])
    .sort((a, b) => a[1] - b[1]);
  const mark = metal === 'gold' ? icon('crown', 0, -1, 17, '#b86d0c') : path(starPath(0, -0.4, 6.6), `fill="${edge}"`);
  return at(
    28,
    52,
    stacks.map(row => stack(...row)).join('') + at(wide > 2 ? 0 : 7, -13, coin(face, edge, mark), 0.76),
    k,
  );
};
