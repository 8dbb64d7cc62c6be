// A large picture that is mostly clear costs as much memory as a full one: only its pieces are kept, packed closely.
import {pack} from './atlas.mjs';
import {blank, crop, paste} from './image.mjs';

const TILE = 8,
  MARGIN = 2,
  LEAST_PIXELS = 100_000,
  MOST_USED = 0.35;

// Groups of tiles that touch each other and hold something. A tile is [x, y, w, h].
const islands = ({w, h, data}) => {
  const pixels = new Uint32Array(data.buffer, data.byteOffset, w * h),
    used = new Set();
  const stride = Math.ceil(w / TILE) + 1; // with a column to spare, so that rows don't touch at their ends
  pixels.forEach((pixel, i) => pixel && used.add(Math.floor(i / w / TILE) * stride + Math.floor((i % w) / TILE)));
  const around = [-stride - 1, -stride, -stride + 1, -1, 1, stride - 1, stride, stride + 1],
    found = [];
  for (const first of used) {
    const island = [first];
    used.delete(first);
    for (const tile of island) island.push(...around.map(step => tile + step).filter(other => used.delete(other)));
    found.push(
      island
        .map(tile => [(tile % stride) * TILE, Math.floor(tile / stride) * TILE])
        .map(([x, y]) => [x, y, Math.min(TILE, w - x), Math.min(TILE, h - y)]),
    );
  }
  return found;
};

// With a clear margin, into which its edge is smoothed.
const boxOf = (tiles, {w, h}) => {
  const least = side => tiles.reduce((value, tile) => Math.min(value, side(tile)), Infinity);
  const left = Math.max(0, least(([x]) => x) - MARGIN),
    top = Math.max(0, least(([, y]) => y) - MARGIN);
  const right = Math.min(w, TILE + MARGIN - least(([x]) => -x));
  const bottom = Math.min(h, TILE + MARGIN - least(([, y]) => -y));
  return [left, top, right - left, bottom - top];
};

// The packed picture and its members of a background's table; nothing where that saves little.
export const packSparse = whole => {
  if (whole.w * whole.h < LEAST_PIXELS) return undefined;
  const pieces = islands(whole).map(tiles => ({tiles, box: boxOf(tiles, whole)}));
  const area = pieces.reduce((sum, {box: [, , w, h]}) => sum + w * h, 0);
  if (area === 0 || area > MOST_USED * whole.w * whole.h) return undefined;
  const {png, json} = pack(
    pieces.map(({tiles, box: [left, top, w, h]}, i) => {
      const picture = blank(w, h);
      for (const tile of tiles) paste(picture, crop(whole, tile), tile[0] - left, tile[1] - top);
      return {name: `piece${i}`, picture, left, top};
    }),
  );
  const places = Object.values(JSON.parse(json).sprites).map(({x, y, w, h, left, top}) => [x, y, w, h, left, top]);
  return {png, table: {pixels: [whole.w, whole.h], pieces: places}};
};
