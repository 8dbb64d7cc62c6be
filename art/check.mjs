// node check.mjs ASSETS: does everything that the world and the code name exist, and does every puppet hang together?
import {existsSync, readFileSync, readdirSync} from 'node:fs';
import {join, parse} from 'node:path';
import {fileURLToPath} from 'node:url';
import {makeWorld} from '../content/world.mjs';
import {unzip} from './lib/zip.mjs';

const assets = process.argv[2],
  faults = [],
  world = makeWorld(),
  content = file => JSON.parse(readFileSync(new URL(`../content/${file}`, import.meta.url)));
const {beasts, bosses} = content('creatures.json'),
  heroes = content('heroes.json');
const expect = (path, who) => {
  if (!existsSync(join(assets, 'data', path))) faults.push(`${who} has no ${path}`);
};

const things = [
  [4, 'collection_items', 'items_id', 'i/item'],
  [3, 'collection_equipment', 'equip_id', 'i/equipment'],
  [2, 'collection_accessories', 'acces_id', 'i/accessories'],
  [5, 'collection_amulets', 'amulets_id', 'i/amulet'],
  [6, 'collection_gems', 'gems_id', 'i/gem'],
];
for (const [number, list, key, folder] of things) {
  for (const thing of Object.values(world.tables[number])[0].flat())
    expect(`${folder}/${thing[key]}.png`, `"${thing.name}" (${list})`);
}
for (const {id, name} of heroes) for (const path of [`h/${id}`, `a/${id}/1.png`, `a/${id}/3.png`]) expect(path, name);
for (const {id, name} of beasts) for (const path of [`gp/h/${id}`, `gp/a/${id}/1.png`]) expect(path, name);
for (const id of Object.keys(world.practice.beasts.skills)) expect(`gp/s/${id}.png`, 'a skill of a beast');
for (const {godpet_equip_id, name} of world.practice.beasts.equipment) expect(`gp/e/${godpet_equip_id}.png`, name);
for (const {activity_id, name} of world.practice.activities.collection_activity) expect(`d/${activity_id}.png`, name);
for (const {id, name} of bosses) for (const path of [`b/b/${id}`, `a/B${id}/1.png`]) expect(path, name);
world.practice.story.collection_map.forEach((map, i) => {
  expect(`m/map${i + 1}`, map.name);
  const drawn = JSON.parse(unzip(readFileSync(join(assets, 'data/m', `map${i + 1}`)))['puppet.json']).config.places
    .Stand.length;
  if (drawn < map.collection_point.length)
    faults.push(`${map.name} shows ${drawn} of its ${map.collection_point.length} places`);
});

const puppets = [
  ['h', readdirSync(join(assets, 'data/h'))],
  ['gp/h', beasts.map(b => b.id)],
  ['b/b', bosses.map(b => b.id)],
  ['p', readdirSync(join(assets, 'data/p'))],
  ['m', readdirSync(join(assets, 'data/m')).filter(name => name !== 's')],
];
for (const [folder, names] of puppets)
  for (const name of names) {
    const files = unzip(readFileSync(join(assets, 'data', folder, String(name)))),
      {parts, animations, config} = JSON.parse(files['puppet.json']),
      {sprites} = JSON.parse(files['atlas.json']);
    const seen = new Set(['']),
      fault = text => faults.push(`${folder}/${name}: ${text}`);
    for (const part of parts) {
      if (!seen.has(part.parent)) fault(`${part.name} comes before its parent ${part.parent}`);
      if (part.sprite && !sprites[part.sprite]) fault(`no sprite ${part.sprite}`);
      seen.add(part.name);
    }
    for (const [title, {length, tracks, events = []}] of Object.entries(animations)) {
      for (const [part, channels] of Object.entries(tracks))
        for (const [channel, keys] of Object.entries(channels)) {
          if (!seen.has(part)) fault(`${title} moves ${part}, which isn't there`);
          if (keys.some(([t], i) => i && t < keys[i - 1][0]))
            fault(`${title}: keys of ${part}.${channel} go back in time`);
        }
      for (const [time, event] of events) if (time > length) fault(`${title} ends before its ${event}`);
    }
    for (const effect of config?.EffectList ?? []) expect(`h/${effect}`, `${folder}/${name}`);
  }

// A sprite that a layout shows much larger than it was drawn is blurred. Light, shadow and plain white lose nothing by
// that.
const MOST = 1.15,
  FLOORS = ['combat', 'core', 'entry', 'features', 'net', 'resources', 'ui'],
  SOFT = /^(white|fx_)|fade|glow|rays|beam|shadow|streak|band/,
  root = fileURLToPath(new URL('..', import.meta.url)),
  drawn = {};
for (const file of readdirSync(join(assets, 'theme')).filter(name => name.endsWith('.json'))) {
  const {scale, sprites} = JSON.parse(readFileSync(join(assets, 'theme', file)));
  for (const [name, {w, h, border}] of Object.entries(sprites))
    if (!border && !SOFT.test(name)) drawn[name] = [w / scale, h / scale];
}
for (const floor of FLOORS) {
  for (const file of readdirSync(join(root, floor), {recursive: true}).filter(name => name.endsWith('.xml'))) {
    readFileSync(join(root, floor, file), 'utf8')
      .split('\n')
      .forEach((line, i) => {
        for (const [element] of line.matchAll(/<(?:Image|Shield|Button) [^>]*>/g)) {
          const [name, size, scale = 1] = ['sprite', 'size', 'scale'].map(
            key => element.match(` ${key}="([^"]*)"`)?.[1],
          );
          if (!drawn[name] || !size) continue;
          const times = scale * Math.max(...size.split(',').map((side, axis) => side / drawn[name][axis]));
          if (times > MOST)
            faults.push(
              `${floor}/${file}:${i + 1}: ${name} is shown at ${times.toFixed(2)} times its picture: ` +
                'see "enlarged" in art/lib/atlas.mjs',
            );
        }
      });
  }
}
// A sound that isn't there stays silent, and nobody notices.
const sounds = new Set(readdirSync(join(assets, 'resources/Sounds/FX')).map(file => parse(file).name));
for (const floor of FLOORS) {
  for (const file of readdirSync(join(root, floor), {recursive: true}).filter(name => name.endsWith('.cpp'))) {
    for (const [, name] of readFileSync(join(root, floor, file), 'utf8').matchAll(/Audio::Play\w*\("(\w+)"/g))
      if (!sounds.has(name)) faults.push(`${floor}/${file}: there is no sound "${name}"`);
  }
}
for (const fault of faults) console.error(fault);
console.log(faults.length ? `${faults.length} faults` : 'all there');
process.exit(faults.length ? 1 : 0);
