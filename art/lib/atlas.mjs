// Packs sprites into one picture and its table.
import {blank, draw, halved, paste, png} from './image.mjs';

const EXTRUDE = 2,
  GAP = 2 * EXTRUDE + 2,
  LIMIT = 2048;

// sprites: [{name, picture, ...members of the table}]. Rows of falling height, the width that gives the squarest page.
const place = (sprites, width) => {
  let x = EXTRUDE,
    y = EXTRUDE,
    row = 0,
    right = 0;
  for (const s of sprites) {
    if (x + s.picture.w + EXTRUDE > width) {
      x = EXTRUDE;
      y += row + GAP;
      row = 0;
    }
    s.x = x;
    s.y = y;
    x += s.picture.w + GAP;
    right = Math.max(right, x);
    row = Math.max(row, s.picture.h);
  }
  return [Math.min(right, width), y + row + EXTRUDE];
};

export const pack = (sprites, scale = 2) => {
  // A picture that several names share is packed once.
  const pictures = new Map(sprites.map(({picture}) => [picture, {picture}]));
  const sorted = [...pictures.values()].sort((a, b) => b.picture.h - a.picture.h || b.picture.w - a.picture.w);
  const area = sorted.reduce((sum, s) => sum + (s.picture.w + GAP) * (s.picture.h + GAP), 0);
  const widest = Math.max(...sorted.map(s => s.picture.w)) + 2 * EXTRUDE;
  let width = Math.max(widest, Math.ceil(Math.sqrt(area) * 1.02)),
    size = place(sorted, width);
  while (size[1] > size[0] * 1.1 && width < LIMIT)
    size = place(sorted, (width = Math.min(LIMIT, Math.ceil(width * 1.05))));
  if (size[0] > LIMIT || size[1] > LIMIT) throw new Error(`atlas page of ${size[0]}x${size[1]} pixels: split it`);
  // The game halves a page for small windows, and again for what it draws small.
  const page = blank(...size.map(side => Math.ceil(side / 4) * 4)),
    table = {};
  for (const {picture, x, y} of sorted) paste(page, picture, x, y, EXTRUDE);
  for (const {name, picture, drawAt, ...more} of sprites) {
    if (table[name]) throw new Error(`two sprites are called "${name}"`);
    const {x, y} = pictures.get(picture);
    table[name] = {x, y, w: picture.w, h: picture.h, ...more};
  }
  return {page, png: png(page), json: JSON.stringify({scale, sprites: table}).replace(/"[^"]+":\{"x"/g, '\n$&') + '\n'};
};

// The files of an atlas of the theme. A small window reads the half one, in a quarter of the time and memory.
export const themeAtlas = (name, sprites) => {
  const {page, png: whole, json} = pack(sprites);
  return {[`theme/${name}.png`]: whole, [`theme/${name}.half.png`]: png(halved(page)), [`theme/${name}.json`]: json};
};

// A drawn sprite in design units; `border` and `inset` are left, top, right, bottom, in design units too.
export const sprite = (name, w, h, body, {border, inset, scale = 2} = {}) => {
  const pixels = sides => sides.map(v => Math.round(v * scale));
  return {
    name,
    picture: draw(body, w, h, scale),
    drawAt: times => draw(body, w, h, scale * times),
    ...(border && {border: pixels(border)}),
    ...(inset && {inset: pixels(inset)}),
  };
};

// Some of these sprites once more as NAME_large, for layouts that would blur them: enlarged(sprites, {star_big: 1.8}).
export const enlarged = (sprites, times) =>
  sprites
    .filter(({name}) => times[name])
    .map(({name, drawAt}) => ({name: `${name}_large`, picture: drawAt(times[name])}));
