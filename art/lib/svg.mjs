// Shapes that all drawings share. Everything is SVG text in design units, y downwards.
import {readFileSync} from 'node:fs';

export const INK = '#1b2333';
export const COLORS = {
  gold: ['#ffd36b', '#f2a31b'],
  green: ['#6fd08c', '#2f9a58'],
  red: ['#ef7566', '#c8402f'],
  grey: ['#c9c4b8', '#99938a'],
  blue: ['#6fb4ea', '#2f7fbf'],
  night: ['#4a628f', '#2b3f66'],
  purple: ['#a97be6', '#7a4bc0'],
  wood: ['#b9814a', '#8a5a33'],
  bar: ['#2b3f66', '#16213a'],
  cream: ['#fff6df', '#f0dcb4'],
};
// Qualities of items and heroes, lowest first, as the game's tables give them.
export const QUALITY = ['#ffffff', '#7adf65', '#329bff', '#cf66ff', '#ffe04a', '#ffbd50', '#ff6135'];

const channels = hex => [1, 3, 5].map(i => parseInt(hex.slice(i, i + 2), 16));
export const mix = (a, b, t) => {
  const [x, y] = [channels(a), channels(b)];
  return (
    '#' +
    x
      .map((v, i) =>
        Math.round(v + (y[i] - v) * t)
          .toString(16)
          .padStart(2, '0'),
      )
      .join('')
  );
};
export const light = (hex, t = 0.25) => mix(hex, '#ffffff', t);
export const dark = (hex, t = 0.25) => mix(hex, '#0b1020', t);

let ids = 0;
// A gradient from top to bottom (or 'radial'), written beside the shape that uses it: [definition, fill].
export const gradient = (stops, kind = 'down') => {
  const id = 'g' + ids++;
  const inner = stops
    .map((s, i) => {
      const [color, offset = i / (stops.length - 1), opacity = 1] = Array.isArray(s) ? s : [s];
      return `<stop offset="${offset}" stop-color="${color}" stop-opacity="${opacity}"/>`;
    })
    .join('');
  const def =
    kind === 'radial'
      ? `<radialGradient id="${id}">${inner}</radialGradient>`
      : `<linearGradient id="${id}" x1="0" y1="0" x2="${kind === 'right' ? 1 : 0}" ` +
        `y2="${kind === 'right' ? 0 : 1}">${inner}</linearGradient>`;
  return [`<defs>${def}</defs>`, `url(#${id})`];
};
export const rect = (x, y, w, h, r, attributes) =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" ${attributes}/>`;
export const circle = (x, y, r, attributes) => `<circle cx="${x}" cy="${y}" r="${r}" ${attributes}/>`;
export const ellipse = (x, y, rx, ry, attributes) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" ${attributes}/>`;
export const path = (d, attributes) => `<path d="${d}" ${attributes}/>`;
export const line = (width = 3, color = INK) =>
  `stroke="${color}" stroke-width="${width}" stroke-linejoin="round" stroke-linecap="round"`;
export const at = (x, y, body, scale = 1, angle = 0) => {
  const turn = angle ? ` rotate(${angle})` : '',
    zoom = scale === 1 ? '' : ` scale(${scale})`;
  return `<g transform="translate(${x} ${y})${turn}${zoom}">${body}</g>`;
};
export const times = (count, make) => Array.from({length: count}, (_, i) => make(i)).join('');
export const clip = (shape, body) => {
  const id = 'c' + ids++;
  return `<clipPath id="${id}">${shape}</clipPath><g clip-path="url(#${id})">${body}</g>`;
};
// A line behind a shape, of which only the outer half shows.
const outlineOf = (color, width) =>
  `stroke="${color}" stroke-width="${width}" stroke-linejoin="round" paint-order="stroke"`;
export const text = (s, x, y, size, {fill = '#fff', weight = 700, anchor = 'middle', ink = INK, inkWidth = 4} = {}) => {
  const outline = ink ? outlineOf(ink, inkWidth) : '',
    letters = String(s).replace(/&/g, '&amp;').replace(/</g, '&lt;');
  return (
    `<text x="${x}" y="${y}" text-anchor="${anchor}" ` +
    `font-family="Baloo 2" font-weight="${weight}" font-size="${size}" ${outline} fill="${fill}">${letters}</text>`
  );
};

let gameIcons;
// A picture of game-icons.net, centred. `outline` is in design units and lies outside the shape.
export const icon = (name, x, y, size, fill = '#fff8e6', outline = 0, ink = INK) => {
  gameIcons ??= JSON.parse(
    readFileSync(new URL('../node_modules/@iconify-json/game-icons/icons.json', import.meta.url)),
  ).icons;
  if (!gameIcons[name]) throw new Error(`game-icons has no "${name}"`);
  const k = size / 512;
  const pen = outline ? outlineOf(ink, (2 * outline) / k) : '',
    body = gameIcons[name].body.replace(/currentColor/g, fill);
  return at(x - size / 2, y - size / 2, `<g ${pen}>${body}</g>`, k);
};
export const starPath = (cx, cy, r, inner = 0.55, points = 5, turn = -90) => {
  const p = [];
  for (let i = 0; i < points * 2; i++) {
    const a = ((turn + (i * 180) / points) * Math.PI) / 180,
      q = i % 2 ? r * inner : r;
    p.push(`${(cx + q * Math.cos(a)).toFixed(2)} ${(cy + q * Math.sin(a)).toFixed(2)}`);
  }
  return `M${p.join(' L')}Z`;
};
