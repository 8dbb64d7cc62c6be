// Features are neighbours, not rooms of one flat: one uses another only through its doors, and never in a circle.
// A door is the header of a store (NameService.h, NameManager.h) or of the data with which a screen opens (NameData.h).
import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import {fileURLToPath} from 'node:url';

const DOOR = /(Service|Manager|Data)\.h$/;
// What a feature makes for the screens of others.
const FURTHER_DOORS = [
  'chat/ChatWorldUI.h', // a chat room inside another screen
  'events/shop/KyCuocDoiThuongScene.h', // the shop for other features' points
  'guild/GuildScreen.h', // the base of every screen that only members may stay on
];
const isOfTests = file => /(_test|_bench)\.cpp$|Test\.h$/.test(file);

const filesIn = folder =>
  readdirSync(folder, {withFileTypes: true}).flatMap(entry =>
    entry.isDirectory() ? filesIn(join(folder, entry.name)) : [join(folder, entry.name)],
  );

const root = fileURLToPath(new URL('../features/', import.meta.url));
const problems = [];
const uses = new Map();
for (const path of filesIn(root).filter(file => /\.(h|cpp)$/.test(file) && !isOfTests(file))) {
  const file = path.slice(root.length);
  const own = file.split('/')[0];
  for (const [, header, other] of readFileSync(path, 'utf8').matchAll(/^#include "features\/((\w+)\/[^"]+)"/gm)) {
    if (other === own) continue;
    uses.set(own, (uses.get(own) ?? new Set()).add(other));
    if (!DOOR.test(header) && !FURTHER_DOORS.includes(header))
      problems.push(`${file} includes ${header}, which is no door`);
  }
}

// Each circle is named once, from the first of its features in the alphabet.
function findCircles(way) {
  for (const next of uses.get(way.at(-1)) ?? []) {
    if (next === way[0]) problems.push(`a circle: ${[...way, next].join(' uses ')}`);
    else if (next > way[0] && !way.includes(next)) findCircles([...way, next]);
  }
}
for (const feature of uses.keys()) findCircles([feature]);

for (const problem of problems) console.error(problem);
process.exit(problems.length ? 1 : 0);
