import { spawn, spawnSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import pg from 'pg';
import { postgres } from './needs.js';

/** PostgreSQL refuses to run as root, so root uses the user that the package has created. */
function owner() {
  if (process.getuid?.() !== 0) return {};
  const id = (/** @type {string} */ flag) => Number(spawnSync('id', [flag, 'postgres']).stdout);
  return { uid: id('-u'), gid: id('-g') };
}

/**
 * Moves the clock of all databases on the server to `TEST_TIME`: SQL finds this `now()` before the built-in one.
 * @param {string} url
 */
async function moveClock(url) {
  const { TEST_TIME, TESTS_BEGAN } = process.env;
  if (!TEST_TIME) return;
  const client = new pg.Client(url.replace('/postgres', '/template1'));
  await client.connect();
  const ahead = Date.parse(TEST_TIME) - Number(TESTS_BEGAN);
  await client.query(`create schema moved;
    create function moved.now() returns timestamptz language sql stable
      return pg_catalog.now() + interval '${ahead} milliseconds';
    alter role city set search_path = public, moved, pg_catalog`);
  await client.end();
}

/** Starts a PostgreSQL server for one test run, reachable through a socket in its folder. */
export async function startPostgres() {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'postgres-'));
  const user = owner();
  if (user.uid) fs.chownSync(folder, user.uid, user.gid);
  const program = (/** @type {string} */ name) => path.join(postgres() ?? '', name);
  const data = `${folder}/data`;
  const made = spawnSync(
    program('initdb'),
    ['-D', data, '-U', 'city', '-A', 'trust', '-E', 'UTF8', '--locale=C', '--no-sync'],
    { ...user, cwd: folder, encoding: 'utf8' },
  );
  if (made.status !== 0) throw new Error(`PostgreSQL could not start: ${made.stderr}`);
  const server = spawn(
    program('postgres'),
    ['-D', data, '-k', folder, '-c', 'listen_addresses=', '-c', 'fsync=off', '-c', 'max_connections=300'],
    { ...user, cwd: folder, stdio: ['ignore', 'ignore', 'pipe'] },
  );
  let output = '';
  await new Promise((ready, failed) => {
    server.once('exit', () => failed(new Error(`PostgreSQL could not start: ${output}`)));
    server.stderr.on('data', (text) => {
      output += text;
      if (output.includes('ready to accept')) ready(undefined);
    });
  });
  const url = `postgres:///postgres?host=${folder}&user=city`;
  await moveClock(url);
  return {
    url,
    async stop() {
      const ended = new Promise((done) => server.once('exit', done));
      server.kill('SIGINT');
      await ended;
      fs.rmSync(folder, { recursive: true });
    },
  };
}
