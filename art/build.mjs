// node build.mjs OUT: draws everything that is missing or out of date. With nothing to do it only hashes its inputs.
// Results are also kept in the user's cache folder under the hash of their inputs, for other checkouts and for going
// back.
import {createHash} from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readFileSync,
  readdirSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import {cpus, homedir} from 'node:os';
import {dirname, join, resolve} from 'node:path';
import {fileURLToPath} from 'node:url';
import {Worker, isMainThread, parentPort, workerData} from 'node:worker_threads';
import {jobs} from './jobs.mjs';
import {unzip, zip} from './lib/zip.mjs';

const here = dirname(fileURLToPath(import.meta.url));

const cache = join(process.env.XDG_CACHE_HOME || join(homedir(), '.cache'), 'gullwake-art'),
  KEPT_DAYS = 14;

// Nobody ever sees half a file: neither a running game nor another build.
const write = (file, bytes) => {
  mkdirSync(dirname(file), {recursive: true});
  writeFileSync(`${file}.${process.pid}`, bytes);
  renameSync(`${file}.${process.pid}`, file);
};
const writeAll = (out, files) => {
  for (const [path, bytes] of Object.entries(files)) write(join(out, path), bytes);
  return Object.keys(files);
};
const fromCache = (out, {hash}) => {
  const file = join(cache, hash);
  if (!existsSync(file)) return undefined;
  utimesSync(file, new Date(), new Date());
  return writeAll(out, unzip(readFileSync(file)));
};
const clearCache = () => {
  for (const name of existsSync(cache) ? readdirSync(cache) : []) {
    const file = join(cache, name);
    if (Date.now() - (statSync(file, {throwIfNoEntry: false})?.mtimeMs ?? Infinity) > KEPT_DAYS * 86400e3)
      rmSync(file, {force: true});
  }
};

// A job's function gives its files: {path: bytes or text}.
const run = async (out, job) => {
  const files = await (await import(`./${job.module}.mjs`))[job.make](...(job.args ?? []));
  write(join(cache, job.hash), zip(files));
  return writeAll(out, files);
};

// Gives each job the hash of all that its result depends on.
const stamped = list => {
  const sources = {},
    digests = {},
    source = path => (sources[path] ??= readFileSync(join(here, path)));
  // A module and everything that it imports.
  const parts = (path, found = new Set()) => {
    if (found.has(path)) return found;
    found.add(path);
    for (const [, other] of String(source(path)).matchAll(/ from '(\.[^']+)'/g))
      parts(join(dirname(path), other), found);
    return found;
  };
  const digest = module => {
    const hash = createHash('sha1').update(source('package-lock.json'));
    for (const path of parts(`${module}.mjs`)) hash.update(source(path));
    return hash.digest('hex');
  };
  return list.map(job => {
    const hash = createHash('sha1')
      .update((digests[job.module] ??= digest(job.module)))
      .update(JSON.stringify([job.make, job.args ?? []]));
    for (const file of job.uses ?? []) hash.update(source(file));
    return {...job, hash: hash.digest('hex')};
  });
};

// Runs jobs on all processors. Calls `done` with each job and its files; gives the number of failures.
const runAll = async (out, list, done) => {
  const queue = list.sort((a, b) => (b.weight ?? 1) - (a.weight ?? 1));
  let failed = 0;
  const work = () =>
    new Promise(finish => {
      const worker = new Worker(fileURLToPath(import.meta.url), {workerData: {out}});
      const next = () => (queue.length ? worker.postMessage(queue.shift()) : worker.terminate().then(finish));
      const fail = text => {
        failed++;
        console.error(`art: ${text}`);
      };
      worker.on('message', ({job, files, error}) => {
        if (error) fail(`${job.id}: ${error}`);
        else done(job, files);
        next();
      });
      worker.on('error', error => {
        fail(error.stack);
        finish();
      });
      next();
    });
  await Promise.all(Array.from({length: Math.min(queue.length, Math.max(2, cpus().length))}, work));
  return failed;
};

// Says beforehand what is made and about how long it takes, and then counts.
const progress = list => {
  const SECONDS = 0.07, // that one processor needs for a job of weight 1
    weightOf = job => job.weight ?? 1,
    whole = list.reduce((sum, job) => sum + weightOf(job), 0);
  let made = 0,
    told = 0;
  if (whole * SECONDS < 10) return () => {};
  const tens = 1 + Math.ceil((whole * SECONDS) / cpus().length / 10);
  console.log(`art: drawing the pictures and composing the music, about ${tens}0 s on a quiet computer`);
  return job => {
    made += weightOf(job);
    const tenths = Math.floor((10 * made) / whole);
    if (tenths > told && tenths < 10) console.log(`art: ${tenths}0 %`);
    told = tenths;
  };
};

const main = async out => {
  const started = Date.now(),
    record = join(out, '.made.json'),
    now = {};
  let made = {};
  try {
    made = JSON.parse(readFileSync(record));
  } catch {
    /* the first time, or a damaged record: make all */
  }

  const wanted = stamped(jobs(here)),
    isMade = ({id, hash}) => made[id]?.hash === hash && made[id].files.every(file => existsSync(join(out, file)));
  const todo = wanted.filter(job => !isMade(job));
  if (!todo.length && Object.keys(made).length === wanted.length) return;
  for (const {id} of wanted) if (made[id]) now[id] = made[id];
  const done = ({id, hash}, files) => {
    now[id] = {hash, files};
  };

  const missing = todo.filter(job => {
    const files = fromCache(out, job);
    if (files) done(job, files);
    return !files;
  });
  const tell = progress(missing);
  const failed = await runAll(out, missing, (job, files) => {
    done(job, files);
    tell(job);
  });

  const kept = new Set(Object.values(now).flatMap(({files}) => files));
  for (const file of Object.values(made).flatMap(({files}) => files))
    if (!kept.has(file)) rmSync(join(out, file), {force: true});
  write(record, JSON.stringify(now));
  clearCache();
  console.log(`art: ${todo.length - failed} of ${todo.length} made in ${((Date.now() - started) / 1000).toFixed(1)} s`);
  if (failed) process.exit(1);
};

if (isMainThread) {
  if (!process.argv[2]) throw new Error('usage: node build.mjs OUT');
  await main(resolve(process.argv[2]));
} else {
  parentPort.on('message', async job => {
    try {
      parentPort.postMessage({job, files: await run(workerData.out, job)});
    } catch (error) {
      parentPort.postMessage({job, error: error.stack});
    }
  });
}
