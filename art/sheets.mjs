// node sheets.mjs ASSETS OUT: pictures to look at while drawing: every hero, and the frames of a puppet's animations.
//   node sheets.mjs ../build/assets ../build/sheets 24 29    only these puppets' frames
import {readFileSync, readdirSync, mkdirSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {draw, png} from './lib/image.mjs';
import {at, text} from './lib/svg.mjs';
import {unzip} from './lib/zip.mjs';

const [assets, out, ...wanted] = process.argv.slice(2);
const EASE = {undefined: t => t * t * (3 - 2 * t), linear: t => t, in: t => t * t, out: t => 1 - (1 - t) ** 2, step: t => (t < 1 ? 0 : 1)};
const value = (keys, time, none) => {
  if (!keys) return none;
  const next = keys.findIndex(([t]) => t > time);
  if (next === 0) return keys[0][1];
  if (next < 0) return keys.at(-1)[1];
  const [t0, v0] = keys[next - 1], [t1, v1, way] = keys[next];
  return v0 + (v1 - v0) * EASE[way]((time - t0) / (t1 - t0));
};
export const frame = (puppet, atlas, picture, animation, time) => {
  const {scale, sprites} = atlas, places = {'': ''}, drawn = [], tracks = puppet.animations[animation].tracks;
  for (const part of puppet.parts) {
    const track = tracks[part.name] ?? {}, v = (channel, none) => value(track[channel], time, none);
    places[part.name] = `${places[part.parent]} translate(${part.x + v('x', 0)} ${-part.y - v('y', 0)}) rotate(${-(part.angle ?? 0) - v('angle', 0)}) scale(${v('scaleX', 1)} ${v('scaleY', 1)})`;
    const alpha = track.alpha ? v('alpha', 1) : part.alpha ?? 1;
    if (!part.sprite || alpha <= 0) continue;
    const s = sprites[part.sprite], w = s.w / scale, h = s.h / scale;
    drawn.push([part.order, `<g transform="${places[part.name]}" opacity="${alpha}"><svg x="${-part.pivot[0]}" y="${part.pivot[1] - h}" width="${w}" height="${h}" viewBox="${s.x} ${s.y} ${s.w} ${s.h}">${picture}</svg></g>`]);
  }
  return drawn.sort((a, b) => a[0] - b[0]).map(d => d[1]).join('');
};

mkdirSync(out, {recursive: true});
const ids = wanted.length ? wanted : readdirSync(join(assets, 'data/h'));
for (const id of ids) {
  const files = unzip(readFileSync(join(assets, id.includes('/') ? id : `data/h/${id}`))), puppet = JSON.parse(files['puppet.json']),
      atlas = JSON.parse(files['atlas.json']), page = files['atlas.png'];
  const picture = `<image width="${page.readUInt32BE(16)}" height="${page.readUInt32BE(20)}" href="data:image/png;base64,${page.toString('base64')}"/>`;
  const names = Object.keys(puppet.animations), frames = 9;
  const body = names.map((name, row) => at(0, row * 150,
      text(`${name} ${puppet.animations[name].length}`, 6, 20, 14, {anchor: 'start', inkWidth: 3}) +
    Array.from({length: frames}, (_, i) => at(90 + i * 150, 138,
        frame(puppet, atlas, picture, name, puppet.animations[name].length * i / (frames - 1)), 0.68)).join(''))).join('');
  writeFileSync(join(out, `${id.replace(/\W/g, '_')}.png`),
      png(draw(`<rect width="3000" height="3000" fill="#7fa5b5"/>${body}`, 60 + frames * 150, names.length * 150 + 10, 1)));
}
