import { fork } from 'node:child_process';
import fs from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { installPackages } from './install.js';

installPackages();
const { buildAll, sourcesNow } = await import('./build.js');

/** @type {import('node:child_process').ChildProcess | undefined} */
let server;
let running = '';
/** What the last version was made of. */
let made = '';

/** When something has changed, open pages load again. The server starts anew only where that is something of its own. */
async function refresh() {
  try {
    const sources = sourcesNow();
    if (sources === made) return;
    made = sources;
    await buildAll({ isFresh: true });
  } catch (error) {
    // The last version stays up. What is wrong in a script, esbuild has said itself.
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
  return ['backend/tables', 'backend/views', 'backend/signs'].flatMap((room) =>
    fs.readdirSync(room).map((file) => `${room}/${file}`),
  );
}

// Before version 24, Node.js tells only once of a file that an editor replaces with each save.
for (;;) {
  await refresh();
  await pause(500);
}
