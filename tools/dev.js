import { fork } from 'node:child_process';
import fs from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { installPackages } from './install.js';

installPackages();
const { buildAll, hashSources } = await import('./build.js');

/** @type {import('node:child_process').ChildProcess | undefined} */
let server;
let running = '';
/** The hash of the last built sources. */
let made = '';

/** Rebuilds after changes and reloads open pages. Only restarts the server if its own code has changed. */
async function refresh() {
  try {
    const sources = hashSources();
    if (sources === made) return;
    made = sources;
    await buildAll({ isFresh: true });
  } catch (error) {
    // The last version keeps running. esbuild has already reported its own errors.
    if (!Object(error).errors) console.error(Object(error).message);
    return;
  }
  const program = ['.build/server.js', ...sql()].map((file) => fs.readFileSync(file, 'utf8')).join();
  if (program === running && server?.exitCode === null) {
    server.send('changed');
    return;
  }
  running = program;
  const old = server;
  if (old?.exitCode === null) await new Promise((ended) => old.once('exit', ended) && old.kill());
  server = fork('.build/server.js', ['dev'], { execArgv: ['--enable-source-maps'] });
}

function sql() {
  return ['backend/tables', 'backend/views', 'backend/signs'].flatMap((folder) =>
    fs.readdirSync(folder).map((file) => `${folder}/${file}`),
  );
}

// Polls, as `fs.watch` before Node.js 24 reports only the first save of editors that replace the file.
for (;;) {
  await refresh();
  await pause(500);
}
