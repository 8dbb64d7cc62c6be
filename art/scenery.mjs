// Shapes of which backgrounds are put together: flat, without outlines, so that figures stand out before them.
// Units of the design space with its middle at 0,0, y downwards.
import {circle, clip, dark, gradient, light, mix, path, rect} from './lib/svg.mjs';

export const random = seed => () => {
  seed = (seed + 0x6d2b79f5) | 0;
  let t = Math.imul(seed ^ (seed >>> 15), 1 | seed);
  t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
  return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
};
const n = v => v.toFixed(1);
export const put = (x, y, body, k = 1, more = '') =>
  `<g transform="translate(${n(x)} ${n(y)}) scale(${more === 'flip' ? -k : k} ${k})">${body}</g>`;
export const area = (x, y, w, h, stops, kind) => {
  const [def, fill] = gradient(stops, kind);
  return def + rect(x, y, w, h, 0, `fill="${fill}"`);
};
export const glow = (x, y, r, color, power = 1) => {
  const [def, fill] = gradient(
    [
      [color, 0, power],
      [color, 0.3, 0.55 * power],
      [color, 1, 0],
    ],
    'radial',
  );
  return def + circle(x, y, r, `fill="${fill}"`);
};
// A wavy band from left to right, down to `bottom`. It repeats after `period`, which must divide the width to tile.
export const band = (left, right, y, height, period, bottom, fill, opacity = 1) => {
  let d = `M${left} ${y}`;
  for (let x = left; x < right; x += period) d += ` q${period / 4} ${-height} ${period / 2} 0 t${period / 2} 0`;
  return path(`${d} V${bottom} H${left}Z`, `fill="${fill}" opacity="${opacity}"`);
};
export const ridge = (left, right, y, height, step, bottom, fill, seed, smooth = false) => {
  const next = random(seed);
  let d = `M${left} ${bottom} L${left} ${y}`,
    x = left;
  while (x < right) {
    const w = step * (0.6 + next() * 0.8),
      top = y - height * (0.35 + next() * 0.65),
      low = y - height * next() * 0.25;
    d += smooth
      ? ` Q${n(x + w / 2)} ${n(top * 2 - low - (y - low))} ${n(x + w)} ${n(low)}`
      : ` L${n(x + w * 0.5)} ${n(top)} L${n(x + w)} ${n(low)}`;
    x += w;
  }
  return path(`${d} L${right + step} ${bottom}Z`, `fill="${fill}"`);
};
const puffs =
  'M-70 14 Q-92 12 -88 -4 Q-84 -18 -64 -16 Q-62 -40 -36 -40 Q-24 -60 4 -56 Q30 -54 34 -34 Q58 -38 64 -18 ' +
  'Q90 -18 88 0 Q86 14 66 14Z';
export const cloud = (x, y, k, color = '#ffffff', shade = '#dcebf5', opacity = 0.95) => {
  const underside = path('M-96 2 Q-60 -12 -30 0 Q0 -16 34 -2 Q60 -10 96 2 V30 H-96Z', `fill="${shade}"`),
    body = path(puffs, `fill="${color}"`) + clip(path(puffs, ''), underside);
  return put(x, y, `<g opacity="${opacity}">${body}</g>`, k);
};
// Several at once, each as [x, y, size].
export const clouds = (places, color, shade, opacity) =>
  places.map(([x, y, k]) => cloud(x, y, k, color, shade, opacity)).join('');
export const glints = (left, right, top, bottom, count, color, seed, size = 1, opacity = 0.55) => {
  const next = random(seed);
  return Array.from({length: count}, () => {
    const depth = next(),
      y = top + (bottom - top) * depth * depth,
      w = (10 + 26 * depth) * size;
    return path(
      `M${n(left + next() * (right - left))} ${n(y)} q${n(w / 2)} ${n(-w * 0.24)} ${n(w)} 0 t${n(w)} 0`,
      `stroke="${color}" stroke-width="${n(1.6 + 2 * depth)}" stroke-linecap="round" fill="none" opacity="${opacity}"`,
    );
  }).join('');
};
export const stars = (left, right, top, bottom, count, seed) => {
  const next = random(seed);
  return Array.from({length: count}, () =>
    circle(
      n(left + next() * (right - left)),
      n(top + next() ** 1.5 * (bottom - top)),
      n(0.8 + next() * 1.8),
      `fill="#fff8dc" opacity="${n(0.4 + next() * 0.6)}"`,
    ),
  ).join('');
};

export const palm = (leaf = '#2f7d55', trunk = '#7a5230') =>
  path('M-7 0 Q-2 -60 16 -112 L24 -109 Q12 -60 9 0Z', `fill="${trunk}"`) +
  path(
    'M-4 -24 L9 -27 M-1 -48 L11 -51 M4 -72 L15 -76 M10 -94 L20 -97',
    `stroke="${dark(trunk, 0.3)}" stroke-width="2.4"`,
  ) +
  [
    [-100, -18, 1],
    [-78, 16, 0],
    [92, -6, 1],
    [80, 30, 0],
    [-34, -58, 1],
    [52, -50, 0],
  ]
    .map(([x, y, tone]) =>
      path(
        `M20 -112 Q${20 + x * 0.45} ${-112 + y - 34} ${20 + x} ${-112 + y + 12} ` +
          `Q${20 + x * 0.5} ${-112 + y * 0.4 - 4} 20 -106Z`,
        `fill="${tone ? leaf : light(leaf, 0.16)}"`,
      ),
    )
    .join('') +
  circle(14, -106, 5.4, `fill="${dark(trunk, 0.2)}"`) +
  circle(25, -104, 5.4, `fill="${dark(trunk, 0.32)}"`);
export const rock = (color, w = 60, h = 34) =>
  path(
    `M${-w / 2} 0 Q${-w * 0.48} ${-h * 0.6} ${-w * 0.2} ${-h * 0.8} ` +
      `Q${w * 0.02} ${-h * 1.15} ${w * 0.22} ${-h * 0.72} Q${w * 0.5} ${-h * 0.6} ${w / 2} 0Z`,
    `fill="${color}"`,
  ) +
  path(
    `M${-w * 0.34} ${-h * 0.42} Q${-w * 0.1} ${-h * 0.9} ${w * 0.1} ${-h * 0.66} ` +
      `Q${-w * 0.1} ${-h * 0.54} ${-w * 0.34} ${-h * 0.42}Z`,
    `fill="${light(color, 0.22)}"`,
  ) +
  path(
    `M${w * 0.1} 0 Q${w * 0.18} ${-h * 0.4} ${w * 0.4} ${-h * 0.42} Q${w * 0.5} ${-h * 0.2} ${w / 2} 0Z`,
    `fill="${dark(color, 0.2)}"`,
  );
export const bush = color =>
  path('M-44 0 Q-52 -20 -34 -26 Q-30 -46 -8 -40 Q6 -54 22 -38 Q44 -38 42 -18 Q52 -8 46 0Z', `fill="${color}"`) +
  path(
    'M-28 -18 Q-22 -34 -6 -30 M8 -30 Q20 -36 28 -24',
    `stroke="${light(color, 0.25)}" stroke-width="4" stroke-linecap="round" fill="none"`,
  );
export const barrel = (wood = '#a8703c') =>
  path('M-20 0 Q-27 -26 -20 -52 H20 Q27 -26 20 0 Q0 6 -20 0Z', `fill="${wood}"`) +
  path('M-20 -52 Q0 -60 20 -52 Q0 -44 -20 -52Z', `fill="${light(wood, 0.2)}"`) +
  path('M-7 -48 Q-11 -24 -7 2 M8 -48 Q12 -24 8 2', `stroke="${dark(wood, 0.3)}" stroke-width="2" fill="none"`) +
  path('M-24 -38 Q0 -30 24 -38 M-24 -14 Q0 -6 24 -14', 'stroke="#5f6b82" stroke-width="5" fill="none"');
export const crate = (wood = '#b9814a') =>
  rect(-26, -50, 52, 50, 3, `fill="${wood}"`) +
  path('M-26 -33 H26 M-26 -17 H26', `stroke="${dark(wood, 0.3)}" stroke-width="2"`) +
  rect(-23, -47, 46, 44, 2, `fill="none" stroke="${dark(wood, 0.22)}" stroke-width="6"`) +
  path('M-20 -6 L20 -44', `stroke="${dark(wood, 0.22)}" stroke-width="6"`);
export const lantern = (light_ = '#ffe27a') =>
  glow(0, -10, 46, light_, 0.5) +
  path('M0 -34 V-24', 'stroke="#2a2320" stroke-width="3"') +
  path('M-9 -24 H9 L11 2 H-11Z', `fill="${light_}"`) +
  path('M-12 -24 L0 -31 L12 -24Z M-13 2 H13 V6 H-13Z', 'fill="#39302a"') +
  path('M-3.6 -23 L-4.4 1 M3.6 -23 L4.4 1', 'stroke="#39302a" stroke-width="1.8"');
export const torch = () =>
  glow(0, -66, 64, '#ff9a3c', 0.55) +
  path('M-4 0 L-5 -52 H5 L4 0Z', 'fill="#5d3a1e"') +
  path('M-10 -50 H10 L7 -40 H-7Z', 'fill="#39302a"') +
  path('M-10 -50 Q-16 -68 -2 -84 Q0 -72 8 -78 Q16 -62 10 -50Z', 'fill="#ff7a2e"') +
  path('M-5 -50 Q-8 -62 0 -70 Q8 -62 5 -50Z', 'fill="#ffe27a"');
export const flag = (color, mark = '') =>
  path('M0 0 V-130', 'stroke="#5d3a1e" stroke-width="6" stroke-linecap="round"') +
  path('M3 -128 Q26 -138 46 -126 T86 -126 V-80 Q66 -72 46 -80 T3 -80Z', `fill="${color}"`) +
  path('M3 -96 Q26 -104 46 -94 T86 -94 V-80 Q66 -72 46 -80 T3 -80Z', `fill="${dark(color, 0.2)}"`) +
  mark;
export const bones = () =>
  path('M-16 -2 Q-18 -22 0 -22 Q18 -22 16 -2 L10 0 V7 H-10 V0Z', 'fill="#efe6cf"') +
  circle(-6, -9, 4, 'fill="#6b5a4a"') +
  circle(7, -9, 4, 'fill="#6b5a4a"') +
  path('M-4 7 V2 M1 7 V2 M6 7 V2', 'stroke="#6b5a4a" stroke-width="1.6"');
export const crystal = color =>
  path('M-16 0 L-22 -42 L-8 -62 L4 -40 L2 0Z', `fill="${color}"`) +
  path('M-8 -62 L-10 0 L2 0 L4 -40Z', `fill="${light(color, 0.35)}"`) +
  path('M4 0 L10 -30 L22 -40 L28 -20 L22 0Z', `fill="${dark(color, 0.15)}"`) +
  path('M22 -40 L18 0 H22 L28 -20Z', `fill="${light(color, 0.2)}"`);
export const coral = color =>
  path(
    'M0 0 Q-4 -30 -20 -46 M-3 -20 Q-20 -22 -30 -34 M0 -6 Q6 -40 4 -66 M3 -34 Q20 -42 24 -60 M2 -14 Q22 -18 34 -36',
    `stroke="${color}" stroke-width="10" stroke-linecap="round" fill="none"`,
  ) +
  path(
    'M-2 -6 Q-6 -30 -18 -42 M3 -12 Q7 -40 4 -60',
    `stroke="${light(color, 0.3)}" stroke-width="3" stroke-linecap="round" fill="none"`,
  );
export const weed = color =>
  path(
    'M-6 0 Q-20 -30 -8 -56 Q2 -80 -8 -104 M6 0 Q18 -26 8 -50 Q0 -70 12 -88',
    `stroke="${color}" stroke-width="8" stroke-linecap="round" fill="none"`,
  );
export const house = (wall, roof, w = 90, h = 80) =>
  rect(-w / 2, -h, w, h, 0, `fill="${wall}"`) +
  path(`M${-w / 2 - 12} ${-h} L${-w * 0.2} ${-h - 42} H${w * 0.2} L${w / 2 + 12} ${-h}Z`, `fill="${roof}"`) +
  path(
    `M${-w / 2 - 6} ${-h - 10} H${w / 2 + 6} M${-w / 2 + 6} ${-h - 24} H${w / 2 - 6}`,
    `stroke="${dark(roof, 0.2)}" stroke-width="3"`,
  ) +
  rect(-w * 0.34, -h * 0.72, w * 0.22, h * 0.3, 3, 'fill="#ffe9a8"') +
  rect(w * 0.12, -h * 0.72, w * 0.22, h * 0.3, 3, 'fill="#ffe9a8"') +
  path(`M${-w * 0.1} 0 V${-h * 0.36} Q0 ${-h * 0.46} ${w * 0.1} ${-h * 0.36} V0Z`, `fill="${dark(wall, 0.45)}"`);
export const tree = (leaf, trunk = '#5d4630') =>
  path('M-9 0 Q-4 -40 -8 -80 H10 Q4 -40 12 0Z', `fill="${trunk}"`) +
  path(
    'M-66 -70 Q-84 -100 -52 -116 Q-50 -150 -10 -146 Q20 -168 46 -138 Q80 -134 72 -100 Q82 -74 50 -66 Q0 -50 -66 -70Z',
    `fill="${leaf}"`,
  ) +
  path(
    'M-44 -100 Q-36 -128 -8 -126 M14 -132 Q38 -134 46 -112',
    `stroke="${light(leaf, 0.2)}" stroke-width="7" stroke-linecap="round" fill="none"`,
  );
export const pine = leaf =>
  path('M-5 0 V-20 H5 V0Z', 'fill="#5d4630"') +
  [0, 1, 2]
    .map(i =>
      path(
        `M${-40 + i * 9} ${-18 - i * 30} L0 ${-76 - i * 30} L${40 - i * 9} ${-18 - i * 30}Z`,
        `fill="${light(leaf, i * 0.08)}"`,
      ),
    )
    .join('') +
  path('M-14 -108 L0 -136 L14 -108 Q4 -114 0 -108 Q-6 -114 -14 -108Z', 'fill="#ffffff"');

const GULL = 'M-20 0 Q-14 -12 -2 -2 Q8 -14 20 -4 Q10 -6 0 4 Q-10 -5 -20 0Z';
// A merchant's ship seen from the side, its waterline at y 0.
export const ship = ({
  hull = '#7a4a2a',
  trim = '#ffbd50',
  sail = '#fff6df',
  mark = '#c8402f',
  flag: banner = '#c8402f',
} = {}) => {
  const sails = [
    [-58, 74, 1],
    [14, 92, 1.12],
    [84, 66, 0.9],
  ]
    .map(
      ([x, h, k]) =>
        path(`M${x} -24 V${-60 - h * 1.75}`, 'stroke="#5d3a1e" stroke-width="6" stroke-linecap="round"') +
        path(
          `M${x - 30 * k} ${-64} Q${x + 20 * k} ${-76} ${x + 34 * k} ${-62} ` +
            `Q${x + 46 * k} ${-62 - h * 0.5} ${x + 30 * k} ${-66 - h} ` +
            `Q${x} ${-60 - h} ${x - 28 * k} ${-66 - h} Q${x - 12 * k} ${-62 - h * 0.5} ${x - 30 * k} -64Z`,
          `fill="${sail}"`,
        ) +
        path(
          `M${x + 34 * k} -62 Q${x + 46 * k} ${-62 - h * 0.5} ${x + 30 * k} ${-66 - h} ` +
            `L${x + 18 * k} ${-63 - h} Q${x + 32 * k} ${-62 - h * 0.5} ${x + 20 * k} -68Z`,
          `fill="${mix(sail, '#8a6a4a', 0.25)}"`,
        ) +
        path(
          `M${x - 22 * k} ${-74 - h} Q${x + 8} ${-70 - h} ${x + 24 * k} ${-74 - h} ` +
            `Q${x + 32 * k} ${-74 - h * 1.3} ${x + 20 * k} ${-74 - h * 1.56} ` +
            `Q${x} ${-70 - h * 1.56} ${x - 20 * k} ${-74 - h * 1.56} ` +
            `Q${x - 10 * k} ${-74 - h * 1.3} ${x - 22 * k} ${-74 - h}Z`,
          `fill="${sail}"`,
        ),
    )
    .join('');
  const emblem = `<g transform="translate(21 -116) scale(1.3)">${path(GULL, `fill="${mark}"`)}</g>`;
  return (
    path('M160 -74 L92 -150 L104 -58Z', `fill="${mix(sail, '#8a6a4a', 0.14)}"`) +
    path('M14 -222 Q34 -232 50 -220 T82 -222 L76 -208 L84 -196 Q66 -192 50 -200 T14 -202Z', `fill="${banner}"`) +
    sails +
    emblem +
    path('M100 -42 L168 -78', 'stroke="#5d3a1e" stroke-width="6" stroke-linecap="round"') +
    path('M-124 -74 L-112 -34 Q10 -26 120 -52 L138 -58 Q118 -6 84 6 H-92 Q-118 -20 -124 -74Z', `fill="${hull}"`) +
    path('M-124 -74 L-120 -58 L-84 -52 L-80 -32 L-112 -34Z', `fill="${light(hull, 0.14)}"`) +
    path('M-114 -34 Q10 -26 134 -58', `stroke="${trim}" stroke-width="6" fill="none" stroke-linecap="round"`) +
    path('M-110 -16 Q0 -6 116 -28 M-100 -2 Q0 4 100 -10', `stroke="${dark(hull, 0.28)}" stroke-width="3" fill="none"`) +
    [-72, -36, 0, 36, 72]
      .map((x, i) =>
        circle(x, -18 + [2, 4, 4, 1, -5][i], 6.4, `fill="${dark(hull, 0.6)}" stroke="${trim}" stroke-width="2.4"`),
      )
      .join('')
  );
};
// Planks with nails, their ends set off from row to row.
export const planks = (left, right, top, bottom, rows, color, seed, grow = 1) => {
  const next = random(seed);
  let out = area(left, top, right - left, bottom - top, [light(color, 0.1), color, dark(color, 0.18)]),
    y = top,
    h = ((bottom - top) / rows) * (grow > 1 ? 0.45 : 1);
  const line = dark(color, 0.42);
  while (y < bottom) {
    if (next() > 0.4)
      out += rect(
        left,
        n(y),
        right - left,
        n(h),
        0,
        `fill="${next() > 0.5 ? light(color, 0.18) : dark(color, 0.2)}" opacity=".16"`,
      );
    out +=
      path(`M${left} ${n(y)} H${right}`, `stroke="${line}" stroke-width="3" opacity=".55"`) +
      path(`M${left} ${n(y + 3)} H${right}`, 'stroke="#fff" stroke-width="1.6" opacity=".14"');
    for (let x = left + next() * 300; x < right; x += 260 + next() * 200) {
      out +=
        path(`M${n(x)} ${n(y)} v${n(h)}`, `stroke="${line}" stroke-width="2.6" opacity=".5"`) +
        [-9, 9].map(d => circle(n(x + d), n(y + h / 2), 2.2, `fill="${line}" opacity=".6"`)).join('');
      out += path(
        `M${n(x + 40)} ${n(y + h * 0.4)} q30 -5 70 0 M${n(x + 70)} ${n(y + h * 0.66)} q34 4 60 0`,
        `stroke="${line}" stroke-width="1.6" opacity=".28" fill="none"`,
      );
    }
    y += h;
    h *= grow;
  }
  return out;
};
export const gull = () => path(GULL, 'fill="#ffffff"');
