// Pixels: SVG to pictures, pictures to PNG. A picture is {w, h, data}: RGBA, colours multiplied by alpha.
import {readFileSync, writeFileSync, mkdirSync} from 'node:fs';
import {dirname} from 'node:path';
import {deflateSync} from 'node:zlib';
import resvg from '@resvg/resvg-js';

const FONTS = ['600SemiBold/Baloo2_600SemiBold', '700Bold/Baloo2_700Bold', '800ExtraBold/Baloo2_800ExtraBold']
  .map(f => new URL(`../node_modules/@expo-google-fonts/baloo-2/${f}.ttf`, import.meta.url).pathname);

// Draws w by h design units; `origin` is the point at the picture's top left corner.
export const draw = (body, w, h, scale = 2, origin = [0, 0]) => {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${w}" height="${h}" viewBox="${origin[0]} ${origin[1]} ${w} ${h}">${body}</svg>`;
  const font = svg.includes('<text') ? {fontFiles: FONTS, loadSystemFonts: false, defaultFontFamily: 'Baloo 2'} : {loadSystemFonts: false};
  const made = new resvg.Resvg(svg, {font, fitTo: {mode: 'zoom', value: scale}}).render();
  return {w: made.width, h: made.height, data: made.pixels};
};

export const blank = (w, h) => ({w, h, data: Buffer.alloc(w * h * 4)});

// Copies a picture; `extrude` repeats its outermost pixels that many times around it.
export const paste = (into, from, x, y, extrude = 0) => {
  for (let row = -extrude; row < from.h + extrude; row++) {
    const source = Math.min(Math.max(row, 0), from.h - 1) * from.w * 4, target = ((y + row) * into.w + x) * 4;
    from.data.copy(into.data, target, source, source + from.w * 4);
    for (let i = 1; i <= extrude; i++) {
      from.data.copy(into.data, target - i * 4, source, source + 4);
      from.data.copy(into.data, target + (from.w - 1 + i) * 4, source + (from.w - 1) * 4, source + from.w * 4);
    }
  }
};

// The part of a picture that isn't empty: [x, y, w, h].
export const bounds = ({w, h, data}) => {
  let [left, top, right, bottom] = [w, h, -1, -1];
  for (let y = 0; y < h; y++) for (let x = 0; x < w; x++) {
    if (data[(y * w + x) * 4 + 3] < 3) continue;
    if (x < left) left = x;
    if (x > right) right = x;
    if (y < top) top = y;
    bottom = y;
  }
  return right < 0 ? [0, 0, 1, 1] : [left, top, right - left + 1, bottom - top + 1];
};
export const crop = (from, [x, y, w, h]) => {
  const out = blank(w, h);
  for (let row = 0; row < h; row++) from.data.copy(out.data, row * w * 4, ((y + row) * from.w + x) * 4, ((y + row) * from.w + x + w) * 4);
  return out;
};

const CRC = new Int32Array(256).map((_, n) => {
  for (let k = 0; k < 8; k++) n = n & 1 ? 0xedb88320 ^ (n >>> 1) : n >>> 1;
  return n;
});
export const crc32 = bytes => {
  let c = -1;
  for (let i = 0; i < bytes.length; i++) c = CRC[(c ^ bytes[i]) & 255] ^ (c >>> 8);
  return (c ^ -1) >>> 0;
};

export const png = ({w, h, data}) => {
  const stride = w * 4, rows = Buffer.alloc((stride + 1) * h), line = new Uint8Array(stride);
  let above = new Uint8Array(stride);
  for (let y = 0; y < h; y++) {
    const out = y * (stride + 1);
    for (let x = 0, i = y * stride; x < stride; x += 4, i += 4) {
      const a = data[i + 3];
      if (a === 255) { line[x] = data[i]; line[x + 1] = data[i + 1]; line[x + 2] = data[i + 2]; }
      else if (a === 0) line[x] = line[x + 1] = line[x + 2] = 0;
      else for (let c = 0; c < 3; c++) line[x + c] = Math.min(255, (data[i + c] * 255 + (a >> 1)) / a);
      line[x + 3] = a;
    }
    rows[out] = 2;  // every row holds the difference to the one above: flat colours become zeros
    for (let x = 0; x < stride; x++) rows[out + 1 + x] = line[x] - above[x];
    above.set(line);
  }
  const chunk = (type, body) => {
    const out = Buffer.alloc(body.length + 12);
    out.writeUInt32BE(body.length);
    out.write(type, 4, 'latin1');
    body.copy(out, 8);
    out.writeUInt32BE(crc32(out.subarray(4, body.length + 8)), body.length + 8);
    return out;
  };
  const head = Buffer.alloc(13);
  head.writeUInt32BE(w); head.writeUInt32BE(h, 4);
  head[8] = 8; head[9] = 6;
  return Buffer.concat([Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'), chunk('IHDR', head), chunk('IDAT', deflateSync(rows, {level: 5})), chunk('IEND', Buffer.alloc(0))]);
};

export const save = (file, bytes) => {
  mkdirSync(dirname(file), {recursive: true});
  writeFileSync(file, bytes);
};
export const load = file => readFileSync(file);
