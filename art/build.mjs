// node build.mjs OUT: draws everything that is missing or out of date. With nothing to do it only hashes its inputs.
import {createHash} from 'node:crypto';
import {existsSync, mkdirSync, readFileSync, readdirSync, renameSync, rmSync, writeFileSync} from 'node:fs';
import {cpus} from 'node:os';
import {dirname, join, resolve} from 'node:path';
import {fileURLToPath} from 'node:url';
import {Worker, isMainThread, parentPort, workerData} from 'node:worker_threads';
import {jobs} from './jobs.mjs';

const here = dirname(fileURLToPath(import.meta.url));

// A job's function gives its files: {path: bytes or text}.
const run = async (out, job) => {
  const files = await (await import(`./${job.module}.mjs`))[job.make](...(job.args ?? []));
  for (const [path, bytes] of Object.entries(files)) {
    const file = join(out, path);
    mkdirSync(dirname(file), {recursive: true});
    // A running game never sees half a file.
    writeFileSync(file + '.new', bytes);
    renameSync(file + '.new', file);
  }
  return Object.keys(files);
};

const main = async out => {
  const started = Date.now(), record = join(out, '.made.json');
  const source = path => readFileSync(join(here, path));
  const shared = createHash('sha1').update(source('package-lock.json')).update(source('build.mjs'));
  for (const file of readdirSync(join(here, 'lib')).sort()) shared.update(source(`lib/${file}`));
  const digests = {};
  const stamp = job => {
    const hash = shared.copy().update(JSON.stringify([job.make, job.args ?? []]));
    for (const file of [`${job.module}.mjs`, ...(job.uses ?? [])]) hash.update(digests[file] ??= createHash('sha1').update(source(file)).digest());
    return hash.digest('hex');
  };

  let made = {};
  try { made = JSON.parse(readFileSync(record)); } catch { /* the first time, or a damaged record: make all */ }
  const wanted = jobs(here).map(job => ({...job, hash: stamp(job)}));
  const todo = wanted.filter(job => made[job.id]?.hash !== job.hash || !made[job.id].files.every(file => existsSync(join(out, file))));
  const now = {};
  for (const job of wanted) if (!todo.includes(job)) now[job.id] = made[job.id];
  if (!todo.length && Object.keys(made).length === wanted.length) return;

  mkdirSync(out, {recursive: true});
  let failed = 0;
  const queue = [...todo].sort((a, b) => (b.weight ?? 1) - (a.weight ?? 1));
  await Promise.all(Array.from({length: Math.min(queue.length, Math.max(2, cpus().length))}, () => new Promise(done => {
    const worker = new Worker(fileURLToPath(import.meta.url), {workerData: {out}});
    const next = () => (queue.length ? worker.postMessage(queue.shift()) : worker.terminate().then(done));
    worker.on('message', ({job, files, error}) => {
      if (error) { failed++; console.error(`art: ${job.id}: ${error}`); }
      else now[job.id] = {hash: job.hash, files};
      next();
    });
    worker.on('error', error => { failed++; console.error(`art: ${error.stack}`); done(); });
    next();
  })));

  const kept = new Set(Object.values(now).flatMap(({files}) => files));
  if (!failed) for (const file of Object.values(made).flatMap(({files}) => files)) if (!kept.has(file)) rmSync(join(out, file), {force: true});
  writeFileSync(record, JSON.stringify(now));
  console.log(`art: ${todo.length - failed} of ${todo.length} made in ${((Date.now() - started) / 1000).toFixed(1)} s`);
  if (failed) process.exit(1);
};

if (isMainThread) {
  if (!process.argv[2]) throw new Error('usage: node build.mjs OUT');
  await main(resolve(process.argv[2]));
} else {
  parentPort.on('message', async job => {
    try { parentPort.postMessage({job, files: await run(workerData.out, job)}); }
    catch (error) { parentPort.postMessage({job, error: error.stack}); }
  });
}
