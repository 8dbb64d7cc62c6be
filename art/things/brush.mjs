// What icons are painted with. An icon lies around 0,0 and reaches 26 units to each side; light falls from the upper
// left.
import {at, circle, clip, gradient, light, line, mix, path, starPath} from '../lib/svg.mjs';

export const GOLD = '#ffc443',
  SILVER = '#d5deea',
  COPPER = '#e08a4a',
  IRON = '#7f8ea8',
  WOOD = '#b9793f',
  LEATHER = '#86502c',
  PAPER = '#fbeecb',
  WHITE = '#f8f8f4',
  RED = '#e8503f',
  BLUE = '#459fe8',
  NAVY = '#35508c',
  GREEN = '#55c06e',
  TEAL = '#3fc8bb',
  PURPLE = '#a56ae8',
  PINK = '#ff8fa8',
  STRAW = '#ecc66e',
  SKIN = '#ffcf9e';
const SHADE = '#3a1850';
export const deep = (color, t = 0.35) => mix(color, SHADE, t);

// Outlines, as paths.
export const oval = (x, y, rx, ry = rx) =>
  `M${x - rx} ${y} a${rx} ${ry} 0 1 0 ${2 * rx} 0 a${rx} ${ry} 0 1 0 ${-2 * rx} 0Z`;
export const box = (x, y, w, h, r = 2) =>
  `M${x + r} ${y} h${w - 2 * r} q${r} 0 ${r} ${r} v${h - 2 * r} q0 ${r} ${-r} ${r} h${2 * r - w} ` +
  `q${-r} 0 ${-r} ${-r} v${2 * r - h} q0 ${-r} ${r} ${-r}Z`;

export const flat = (d, color, opacity = 1) => path(d, `fill="${color}" fill-opacity="${opacity}"`);
export const seam = (d, color, width = 1.4) => path(d, `fill="none" ${line(width, color)}`);
export const gleam = (d, width = 2) => path(d, `fill="none" ${line(width, '#ffffff')} stroke-opacity=".75"`);
export const dots = (list, r, color) => list.map(([x, y]) => circle(x, y, r, `fill="${color}"`)).join('');
export const spark = (x, y, r = 5) => flat(starPath(x, y, r, 0.25, 4), '#ffffff');
// A small part: outlined, but too small for light and shade.
export const bit = (d, color, width = 1.5) => path(d, `fill="${color}" fill-rule="evenodd" ${line(width)}`);

// Which numbers of a path's commands are an x or a y.
const AXES = {M: 'xy', L: 'xy', Q: 'xy', C: 'xy', H: 'x', V: 'y', A: '-----xy'};
const moved = (d, x, y) =>
  d.replace(/([MLQCHVA])([^a-z]+)/gi, (whole, command, numbers) => {
    const axes = AXES[command];
    return axes
      ? `${command}${numbers
          .trim()
          .split(/\s+/)
          .map((n, i) => Number(n) + ({x, y}[axes[i % axes.length]] ?? 0))
          .join(' ')} `
      : whole;
  });

// A body with a lit and a shaded edge. `pattern` is painted on it and ends at its outline; `depth` is the width of the
// shade.
export const solid = (d, color, pattern = '', depth = 3.4) => {
  const [def, fill] = gradient([light(color, 0.22), color]),
    shape = path(d, 'clip-rule="evenodd"');
  const rim = (by, paint) => path(`${d} ${moved(d, by * 0.75, by)}`, `fill-rule="evenodd" ${paint}`);
  return (
    def +
    path(d, `fill="${fill}" fill-rule="evenodd"`) +
    clip(
      shape,
      pattern +
        rim(-depth, `fill="${SHADE}" fill-opacity=".27"`) +
        rim(1 + depth * 0.4, 'fill="#fff" fill-opacity=".42"'),
    ) +
    path(d, `fill="none" ${line(2.1)}`)
  );
};
// A rope, a handle, a branch.
export const rod = (d, color, width = 3) =>
  path(d, `fill="none" ${line(width + 3.8)}`) +
  seam(d, deep(color, 0.25), width) +
  at(-width * 0.12, -width * 0.16, seam(d, light(color, 0.1), width * 0.58));
export const ball = (x, y, r, color) =>
  bit(oval(x, y, r), deep(color, 0.25)) +
  flat(oval(x - r * 0.12, y - r * 0.16, r * 0.72), color) +
  flat(oval(x - r * 0.3, y - r * 0.35, r * 0.28), '#ffffff');
export const jewel = (x, y, r, color) =>
  at(
    x,
    y,
    bit('M-10 -3 L-5 -9 H5 L10 -3 L0 10Z', color, 16 / r) +
      flat('M-8.6 -3 L-4.6 -8 H4.6 L8.6 -3Z', light(color, 0.5)) +
      flat('M3 -3 H8.8 L0 8.6Z', deep(color)) +
      flat('M-4.6 -8 H0 L-3.6 -3 H-8.6Z', '#ffffff', 0.7),
    r / 10,
  );
export const star = (x, y, r, color = GOLD) => bit(starPath(x, y, r), color, 1.3);
export const eye = (x, y, r = 2.4) =>
  bit(oval(x, y, r), '#ffffff', 0.9) + dots([[x + r * 0.2, y]], r * 0.55, '#1b2333');

export const turned = (angle, body, scale = 1) => at(0, 0, body, scale, angle);
// The right half of something, and its mirror image.
export const both = body => `<g transform="scale(-1 1)">${body}</g>${body}`;
export const around = (count, body) => Array.from({length: count}, (_, i) => turned((i * 360) / count, body)).join('');
export const scales = (color, size = 7) =>
  seam(
    Array.from(
      {length: Math.ceil(56 / size / 0.7)},
      (_, row) =>
        `M${-28 - ((row % 2) * size) / 2} ${-26 + row * size * 0.7}` +
        ` q${size / 2} ${size * 0.9} ${size} 0`.repeat(60 / size + 1),
    ).join(' '),
    color,
    1.1,
  );
export const skull = (x, y, scale = 1, color = WHITE) =>
  at(
    x,
    y,
    flat('M-6 0 Q-7 -7 0 -7 Q7 -7 6 0 L3.4 2.4 V6 H-3.4 V2.4Z', color) +
      dots(
        [
          [-2.6, -1],
          [2.6, -1],
        ],
        1.7,
        '#1b2333',
      ) +
      seam('M-1.1 4 V6 M1.1 4 V6', '#1b2333', 0.7),
    scale,
  );
export const flame = (x, y, scale = 1) =>
  at(
    x,
    y,
    bit(
      'M0 10 Q-11 9 -10 -1 Q-9 -6 -6 -9 L-4 -4 Q-4 -13 3 -17 Q2 -9 7 -6 Q11 -2 10 2 Q9 10 0 10Z',
      '#ff6a2e',
      1.8 / scale,
    ) +
      flat('M0 8.6 Q-7 7 -5 0 L-2.6 2 Q-2 -5 1 -7 Q2 -2 5 0 Q8 7 0 8.6Z', '#ffc443') +
      flat('M0 8.4 Q-4 6 0 1 Q4 6 0 8.4Z', '#fff8d8'),
    scale,
  );
