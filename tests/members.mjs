// Names each Ref member that its class uses and that nothing ever sets: mostly one that Bind has forgotten.
import assert from 'node:assert/strict';
import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import {fileURLToPath} from 'node:url';

const withoutWords = source => source.replace(/"(?:\\.|[^"\\\n])*"|\/\/.*$/gm, found => (found[0] === '"' ? '""' : ''));
const MEMBERS = /^ +Ref<[\w:]+>\s+(\w+(?:,\s*\w+)*);/gm;

const isHeir = (code, own) =>
  [...own.matchAll(/^class (\w+) [:{]/gm)].some(([, base]) => code.includes(`: public ${base} `));

// `own` is the class's header and source. Of the `others`, one may set a public member, and an heir any.
function forgotten(own, others) {
  const uses = own.replace(MEMBERS, '');
  return [...own.matchAll(MEMBERS)]
    .flatMap(match => match[1].split(/,\s*/))
    .filter(name => {
      const follows = new RegExp(`\\b${name}->|\\*${name}\\b`),
        maySet = new RegExp(`(?<!\\*)\\b${name}\\b(?!->)`);
      if (!follows.test(uses) || maySet.test(uses)) return false;
      return !others.some(
        code => new RegExp(`[.>]${name} = `).test(code) || (code !== own && isHeir(code, own) && maySet.test(code)),
      );
    });
}

assert.deepEqual(forgotten(withoutWords('  Ref<Label> a, c;\n b("a", a); a->Go(); c->Go();  // b("c", c)'), []), ['c']);

const root = fileURLToPath(new URL('..', import.meta.url));
const classes = new Map();
for (const floor of ['combat', 'core', 'dev', 'entry', 'features', 'net', 'resources', 'ui']) {
  for (const file of readdirSync(join(root, floor), {recursive: true}).filter(name =>
    /(?<!_test)\.(cpp|h)$/.test(name),
  )) {
    const stem = join(floor, file.replace(/\.\w+$/, ''));
    classes.set(stem, (classes.get(stem) ?? '') + withoutWords(readFileSync(join(root, floor, file), 'utf8')));
  }
}
const all = [...classes.values()];
const faults = [...classes].flatMap(([stem, code]) =>
  forgotten(code, all).map(name => `${stem}: nothing binds or sets '${name}'`),
);
assert.deepEqual(faults, []);
