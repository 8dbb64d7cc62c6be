// Pixels: SVG to pictures, pictures to PNG. A picture is {w, h, data}: RGBA, colours multiplied by alpha.
import {deflateSync} from 'node:zlib';
import {fileURLToPath} from 'node:url';
import resvg from '@resvg/resvg-js';
import {crc32} from './crc.mjs';

const FONTS = ['600SemiBold/Baloo2_600SemiBold', '700Bold/Baloo2_700Bold', '800ExtraBold/Baloo2_800ExtraBold'].map(f =>
  fileURLToPath(new URL(`../node_modules/@expo-google-fonts/baloo-2/${f}.ttf`, import.meta.url)),
);

// `opacity` makes a layer of its own for every shape: slow, and resvg stops at one that lies outside the picture.
const plain = body =>
  body.replace(/<(path|rect|circle|ellipse)([^>]*?) opacity="([^"]+)"/g, '<$1$2 fill-opacity="$3" stroke-opacity="$3"');

// Draws w by h design units; `origin` is the point at the picture's top left corner.
export const draw = (body, w, h, scale = 2, origin = [0, 0]) => {
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${w}" ` +
    `height="${h}" viewBox="${origin[0]} ${origin[1]} ${w} ${h}">${plain(body)}</svg>`;
  const font = svg.includes('<text')
    ? {fontFiles: FONTS, loadSystemFonts: false, defaultFontFamily: 'Baloo 2'}
    : {loadSystemFonts: false};
  const made = new resvg.Resvg(svg, {font, fitTo: {mode: 'zoom', value: scale}}).render(),
    pixels = made.pixels;
  return {
    w: made.width,
    h: made.height,
    data: pixels.byteOffset % 4 ? Buffer.from(new Uint8Array(pixels).buffer) : pixels,
  };
};

// Draws just where something is, within w by h units around `origin`: the picture and the pixel of its top left corner.
// Drawing an empty pixel costs as much as a full one, so this is several times quicker than `draw`.
export const drawTight = (body, w, h, scale, origin) => {
  const box = new resvg.Resvg(
    `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${w}" ` +
      `height="${h}">${body}</svg>`,
    {font: {loadSystemFonts: false}},
  ).getBBox();
  if (!box) return [blank(1, 1), 0, 0];
  const room = 6,
    left = Math.max(0, Math.floor(box.x - origin[0]) - room),
    top = Math.max(0, Math.floor(box.y - origin[1]) - room);
  const right = Math.min(w, Math.ceil(box.x - origin[0] + box.width) + room),
    bottom = Math.min(h, Math.ceil(box.y - origin[1] + box.height) + room);
  if (right <= left || bottom <= top) return [blank(1, 1), 0, 0];
  return [
    draw(body, right - left, bottom - top, scale, [origin[0] + left, origin[1] + top]),
    left * scale,
    top * scale,
  ];
};

export const blank = (w, h) => ({w, h, data: Buffer.from(new ArrayBuffer(w * h * 4))});

// Copies a picture; `extrude` repeats its outermost pixels that many times around it.
export const paste = (into, from, x, y, extrude = 0) => {
  for (let row = -extrude; row < from.h + extrude; row++) {
    const source = Math.min(Math.max(row, 0), from.h - 1) * from.w * 4,
      target = ((y + row) * into.w + x) * 4;
    from.data.copy(into.data, target, source, source + from.w * 4);
    for (let i = 1; i <= extrude; i++) {
      from.data.copy(into.data, target - i * 4, source, source + 4);
      from.data.copy(into.data, target + (from.w - 1 + i) * 4, source + (from.w - 1) * 4, source + from.w * 4);
    }
  }
};

// The part of a picture that isn't empty: [x, y, w, h].
export const bounds = ({w, h, data}) => {
  const pixels = new Uint32Array(data.buffer, data.byteOffset, w * h),
    empty = row => pixels.subarray(row * w, row * w + w).every(v => v === 0);
  let top = 0,
    bottom = h - 1,
    left = w,
    right = 0;
  while (top < h && empty(top)) top++;
  if (top === h) return [0, 0, 1, 1];
  while (empty(bottom)) bottom--;
  for (let y = top; y <= bottom; y++) {
    let i = 0;
    while (i < left && pixels[y * w + i] === 0) i++;
    left = i;
    i = w - 1;
    while (i > right && pixels[y * w + i] === 0) i--;
    right = Math.max(right, i);
  }
  return [left, top, right - left + 1, bottom - top + 1];
};
export const crop = (from, [x, y, w, h]) => {
  const out = blank(w, h);
  for (let row = 0; row < h; row++)
    from.data.copy(out.data, row * w * 4, ((y + row) * from.w + x) * 4, ((y + row) * from.w + x + w) * 4);
  return out;
};
// Half the size.
export const halved = ({w, h, data}) => {
  const half = blank(w >> 1, h >> 1),
    row = w * 4;
  for (let y = 0, to = 0; y < half.h; y++) {
    for (let x = 0, from = 2 * y * row; x < half.w; x++, from += 8) {
      for (let i = from; i < from + 4; i++)
        half.data[to++] = (data[i] + data[i + 4] + data[i + row] + data[i + row + 4] + 2) >> 2;
    }
  }
  return half;
};

export const png = ({w, h, data}) => {
  const stride = w * 4,
    rows = Buffer.alloc((stride + 1) * h),
    line = new Uint8Array(stride);
  let above = new Uint8Array(stride);
  for (let y = 0; y < h; y++) {
    const out = y * (stride + 1);
    for (let x = 0, i = y * stride; x < stride; x += 4, i += 4) {
      const a = data[i + 3];
      if (a === 255) {
        line[x] = data[i];
        line[x + 1] = data[i + 1];
        line[x + 2] = data[i + 2];
      } else if (a === 0) line[x] = line[x + 1] = line[x + 2] = 0;
      else for (let c = 0; c < 3; c++) line[x + c] = Math.min(255, (data[i + c] * 255 + (a >> 1)) / a);
      line[x + 3] = a;
    }
    rows[out] = 2; // every row holds the difference to the one above: flat colours become zeros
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
  head.writeUInt32BE(w);
  head.writeUInt32BE(h, 4);
  head[8] = 8;
  head[9] = 6;
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(rows, {level: 5})),
    chunk('IEND', Buffer.alloc(0)),
  ]);
};

// Lays one picture over another.
export const over = (into, from, x, y) => {
  for (let row = Math.max(0, -y); row < from.h && y + row < into.h; row++) {
    for (let col = Math.max(0, -x); col < from.w && x + col < into.w; col++) {
      const s = (row * from.w + col) * 4,
        a = from.data[s + 3];
      if (!a) continue;
      const t = ((y + row) * into.w + x + col) * 4,
        rest = 255 - a;
      for (let c = 0; c < 4; c++) into.data[t + c] = from.data[s + c] + Math.round((into.data[t + c] * rest) / 255);
    }
  }
  return into;
};

// The same picture with a line of `width` pixels around its silhouette. The picture needs that much room at its edges.
export const outlined = ({w, h, data}, width, ink = [0x1b, 0x23, 0x33]) => {
  const reach = Math.ceil(width),
    near = [];
  for (let y = -reach; y <= reach; y++)
    for (let x = -reach; x <= reach; x++) {
      const cover = Math.min(1, width + 0.5 - Math.hypot(x, y));
      if (cover > 0 && (x || y)) near.push([y * w + x, cover, x, y]);
    }
  const line = new Uint8Array(w * h);
  for (let y = 0; y < h; y++)
    for (let x = 0; x < w; x++) {
      const i = y * w + x,
        a = data[i * 4 + 3];
      // Only the edge of the silhouette can reach further than its own pixel.
      if (
        a < 8 ||
        (x &&
          y &&
          x < w - 1 &&
          y < h - 1 &&
          data[i * 4 - 1] === 255 &&
          data[i * 4 + 7] === 255 &&
          data[(i - w) * 4 + 3] === 255 &&
          data[(i + w) * 4 + 3] === 255)
      )
        continue;
      for (const [step, cover, dx, dy] of near) {
        if (x + dx < 0 || y + dy < 0 || x + dx >= w || y + dy >= h) continue;
        const v = a * cover;
        if (v > line[i + step]) line[i + step] = v;
      }
    }
  const out = blank(w, h);
  for (let i = 0; i < w * h; i++) {
    const a = data[i * 4 + 3],
      under = Math.round((line[i] * (255 - a)) / 255);
    for (let c = 0; c < 3; c++) out.data[i * 4 + c] = data[i * 4 + c] + Math.round((ink[c] * under) / 255);
    out.data[i * 4 + 3] = a + under;
  }
  return out;
};
