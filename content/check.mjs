// The test of the world: it is whole. Run by ctest, or by hand: node content/check.mjs
import assert from 'node:assert/strict';
import {existsSync, readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import {fileURLToPath} from 'node:url';
import {findProblems} from './problems.mjs';
import {makeWorld} from './world.mjs';

const world = makeWorld();
assert.deepEqual(findProblems(world), []);

// The checks see what they are there for.
const broken = structuredClone(world);
broken.tables[7].config.STAR_REQUIRE_NEXT[0].conditions[1].id = 9999;
broken.tables[7].collection_leveluser.splice(4, 1);
broken.texts.push(['ui_thong_bao', 'again']);
assert.equal(findProblems(broken).filter(p => /9999|collection_leveluser|stands twice/.test(p)).length >= 3, true);

const matches = (w, activity) =>
  w.practice.activities.collection_activity.find(one => one.activity_id === activity).collection_match;
for (const [spoil, named] of [
  // The story brings only the first ten pieces.
  [w => matches(w, 5).splice(0, 1), /stars of beasts: no steady source of pieces of beast 5/],
  [w => matches(w, 5).splice(4, 1), /^beast 4 .*can't be had/],
  [w => matches(w, 22).splice(4), /legends: no steady source of item 21/],
  [
    w => {
      w.tables[3].collection_equipment[4][1].require_level = 5;
    },
    /equipment 506 .*can't be had/,
  ],
  [
    w => {
      w.practice.furnace.treasures.offers = [];
    },
    /^treasure 5 .*can't be had/,
  ],
  [
    w => {
      w.tables[1].collection_character[0].max_star = 5;
    },
    /hero 1: its skill ends/,
  ],
  [
    w => {
      w.practice.bosses.guild.points = 0;
    },
    /guild boss points: nobody earns any/,
  ],
  [
    w => {
      w.practice.season.offers.splice(0, 8);
    },
    /season points: .* buy nothing/,
  ],
  [
    w => {
      w.practice.games.exchange.lists[0].gifts[0].id = 45;
      w.practice.games.chess.points = 20;
    },
    /chess board: .* come back/,
  ],
]) {
  const spoilt = structuredClone(world);
  spoil(spoilt);
  assert.ok(
    findProblems(spoilt).some(problem => named.test(problem)),
    `nothing says ${named}`,
  );
}

// Every text that the code and the layouts ask for by its key. Keys that are put together at run time end in "_" or
// hold "{".
function keysIn(file, source) {
  const all = (text, pattern) => [...text.matchAll(pattern)].map(match => match[1]);
  if (file.endsWith('.xml'))
    return all(source.replace(/<!--.*?-->/gs, ''), /\s(?:text|title|hint|emptyText)="(?:\$\w+\|)?([^"$]+)"/g);
  const code = source.replace(/^\s*\/\/.*$/gm, '');
  // The first argument of Text, also either side of a choice; and the keys in tables, as far as their look tells.
  const asked = all(code, /(?<![\w.>:])Text\(((?:"[^"]*"|\([^()]*\)|[^,()"])*)/g).flatMap(first =>
    all(first, /(?:^|[?:])\s*"([^"]+)"\s*(?=$|:)/g),
  );
  // Where requests are made: the rows of refusal tables, and the text for all other refusals.
  const rows = /\bAsk\w*\(|\bAsking\b|\bRefusal\b/.test(code)
    ? all(code, /\{\s*(?:-?\d+|k[A-Z]\w*),\s*"([^"{\s]*_[^"{\s]*[^"{\s_])"\s*\}/g)
    : [];
  const refusals = [...rows, ...all(code, /\botherwise\s*=\s*"([^"]+)"/g)];
  return [...asked, ...refusals, ...all(code, /"((?:ui|msg|bc)_[^"{\s]*[^"{\s_])"/g)];
}
assert.deepEqual(keysIn('a.cpp', 'Text("a", n); Text(x["k"].Int() ? "b" : "c"); node.Text("d"); Text("e_" + id)'), [
  'a',
  'b',
  'c',
]);
assert.deepEqual(
  keysIn('a.cpp', 'Ask(this, r, {{"id", "x_y"}}, {.refusals = {{2, "a_b"}, {kFull, "c_d"}}, .otherwise = "e"})'),
  ['a_b', 'c_d', 'e'],
);

const texts = new Set(world.texts.map(([key]) => key));
const root = fileURLToPath(new URL('..', import.meta.url));
const silent = [];
for (const floor of ['app', 'combat', 'core', 'dev', 'entry', 'features', 'model', 'net', 'resources', 'ui'].filter(
  name => existsSync(join(root, name)),
)) {
  for (const file of readdirSync(join(root, floor), {recursive: true})) {
    if (!/\.(cpp|h|xml)$/.test(file) || /_test\.cpp$|^theme\.xml$/.test(file)) continue;
    for (const key of new Set(keysIn(file, readFileSync(join(root, floor, file), 'utf8')))) {
      if (!texts.has(key))
        silent.push(`${floor}/${file}: "${key}" has no text. Give it one in content/texts/<feature>.csv`);
    }
  }
}
assert.deepEqual(silent, []);
console.log(
  `world: ${world.tables[1].collection_character.length} heroes, ${world.texts.length - 1} texts, no problems`,
);
