// Makes the data files of the game: node content/build.mjs OUT PASSWORD SALT
//   OUT/data/s/  as a player downloads them
//   OUT/s/       the copies built into the game
//   OUT/VI.csv   the texts that serve until the download is read
//   OUT/plain/   readable copies, for the practice server and for people
import {mkdirSync, readFileSync, writeFileSync} from 'node:fs';
import {dirname, join} from 'node:path';
import {cipher} from './cipher.mjs';
import {findProblems} from './problems.mjs';
import {makeWorld} from './world.mjs';

const [out, password, salt] = process.argv.slice(2);
if (!salt) {
  console.error('usage: build.mjs OUT PASSWORD SALT');
  process.exit(2);
}

const world = makeWorld();
const problems = findProblems(world);
if (problems.length) {
  console.error(`The world is not whole:\n  ${problems.join('\n  ')}`);
  process.exit(1);
}

let written = 0;
function write(path, data) {
  const file = join(out, path),
    bytes = Buffer.from(data);
  try {
    if (readFileSync(file).equals(bytes)) return;
  } catch {
    /* not there yet */
  }
  mkdirSync(dirname(file), {recursive: true});
  writeFileSync(file, bytes);
  written++;
}

const {encipher} = cipher(password, salt);
const BUILT_IN = ['7', '1', '2', '3', '4', '5', '6', '1001', '1002'];
for (const [name, table] of Object.entries(world.tables)) {
  const text = JSON.stringify(table),
    secret = encipher(text);
  write(`data/s/${name}`, secret);
  if (BUILT_IN.includes(name)) write(`s/${name}`, secret);
  write(`plain/${name}.json`, JSON.stringify(table, null, 1));
}
write('data/s/localization', encipher(world.textsFile));
write('VI.csv', world.textsFile);
for (const [name, value] of Object.entries(world.practice))
  write(`plain/practice/${name}.json`, JSON.stringify(value, null, 1));
console.log(`content: ${written} files changed`);
