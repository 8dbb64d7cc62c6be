// node sheets.mjs ASSETS OUT: pictures to look at while drawing: every hero, and the frames of a puppet's animations.
//   node sheets.mjs ../build/assets ../build/sheets 24 29 data/gp/h/4    only these: heroes by number, others by path
import {readFileSync, readdirSync, mkdirSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {crop, draw, png} from './lib/image.mjs';
import {at, text} from './lib/svg.mjs';
import {unzip} from './lib/zip.mjs';

const [assets, out, ...wanted] = process.argv.slice(2);
const EASE = {
  undefined: t => t * t * (3 - 2 * t),
  linear: t => t,
  in: t => t * t,
  out: t => 1 - (1 - t) ** 2,
  step: t => (t < 1 ? 0 : 1),
};
const value = (keys, time, none) => {
  if (!keys) return none;
  const next = keys.findIndex(([t]) => t > time);
  if (next === 0) return keys[0][1];
  if (next < 0) return keys.at(-1)[1];
  const [t0, v0] = keys[next - 1],
    [t1, v1, way] = keys[next];
  return v0 + (v1 - v0) * EASE[way]((time - t0) / (t1 - t0));
};
const image = (file, w, h) =>
  `<image width="${w}" height="${h}" href="data:image/png;base64,${file.toString('base64')}"/>`;
const frame = (puppet, atlas, pictures, animation, time) => {
  const {scale, sprites} = atlas,
    places = {'': ''},
    drawn = [],
    tracks = puppet.animations[animation].tracks;
  for (const part of puppet.parts) {
    const track = tracks[part.name] ?? {},
      v = (channel, none) => value(track[channel], time, none);
    places[part.name] = [
      places[part.parent],
      `translate(${part.x + v('x', 0)} ${-part.y - v('y', 0)})`,
      `rotate(${-(part.angle ?? 0) - v('angle', 0)})`,
      `scale(${v('scaleX', 1)} ${v('scaleY', 1)})`,
    ].join(' ');
    const alpha = track.alpha ? v('alpha', 1) : (part.alpha ?? 1);
    if (!part.sprite || alpha <= 0) continue;
    const h = sprites[part.sprite].h / scale;
    drawn.push([
      part.order,
      `<g transform="${places[part.name]}" ` +
        `opacity="${alpha}">${at(-part.pivot[0], part.pivot[1] - h, pictures[part.sprite])}</g>`,
    ]);
  }
  return drawn
    .sort((a, b) => a[0] - b[0])
    .map(d => d[1])
    .join('');
};

mkdirSync(out, {recursive: true});
const ids = wanted.length ? wanted : readdirSync(join(assets, 'data/h'));
for (const id of ids) {
  const files = unzip(readFileSync(join(assets, id.includes('/') ? id : `data/h/${id}`))),
    puppet = JSON.parse(files['puppet.json']),
    atlas = JSON.parse(files['atlas.json']),
    page = files['atlas.png'];
  // Cut apart first: the whole atlas in every part of every frame is more than a string can hold.
  const size = [page.readUInt32BE(16), page.readUInt32BE(20)],
    pixels = draw(image(page, ...size), ...size, 1);
  const pictures = Object.fromEntries(
    Object.entries(atlas.sprites).map(([name, {x, y, w, h}]) => [
      name,
      image(png(crop(pixels, [x, y, w, h])), w / atlas.scale, h / atlas.scale),
    ]),
  );
  const zoom = id.includes('/') ? 0.42 : 0.68; // beasts and bosses are larger than heroes
  const names = Object.keys(puppet.animations),
    frames = 9;
  const body = names
    .map((name, row) =>
      at(
        0,
        row * 150,
        text(`${name} ${puppet.animations[name].length}`, 6, 20, 14, {anchor: 'start', inkWidth: 3}) +
          Array.from({length: frames}, (_, i) =>
            at(
              90 + i * 150,
              138,
              frame(puppet, atlas, pictures, name, (puppet.animations[name].length * i) / (frames - 1)),
              zoom,
            ),
          ).join(''),
      ),
    )
    .join('');
  writeFileSync(
    join(out, `${id.replace(/\W/g, '_')}.png`),
    png(
      draw(`<rect width="3000" height="3000" fill="#7fa5b5"/>${body}`, 60 + frames * 150, names.length * 150 + 10, 1),
    ),
  );
}
