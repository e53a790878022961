import { fork } from 'node:child_process';
import fs from 'node:fs';
import { installPackages } from './install.js';

installPackages();
const { buildAll, SOURCES } = await import('./build.js');

/** @type {import('node:child_process').ChildProcess | undefined} */
let server;
let running = '';

/** Open pages load again; the server starts anew only when something of its own has changed. */
async function refresh() {
  try {
    await buildAll({ isFresh: true });
  } catch {
    return; // The builder has said what is wrong; the last version stays up.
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
  return ['backend/tables', 'backend/views'].flatMap((room) =>
    fs.readdirSync(room).map((file) => `${room}/${file}`),
  );
}

let waiting = Promise.resolve();
/** @type {NodeJS.Timeout | undefined} */
let soon;
for (const room of SOURCES.filter((name) => fs.existsSync(name))) {
  fs.watch(room, { recursive: true }, () => {
    clearTimeout(soon);
    soon = setTimeout(() => {
      waiting = waiting.then(refresh);
    }, 50);
  });
}
await refresh();
