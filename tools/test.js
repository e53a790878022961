import { spawn } from 'node:child_process';
import { chromium } from './chromium.js';
import { installPackages } from './install.js';
import { getNeeds } from './needs.js';

/** `quick`: without a browser and without a PostgreSQL server. */
const quick = process.argv.includes('quick');
process.env.TESTS_BEGAN = String(Date.now());
installPackages();
if (!quick) getNeeds();
const { startPostgres } = await import('./postgres.js');
const server = quick ? undefined : await startPostgres();
const env = { ...process.env, CHROMIUM: chromium(), TEST_DATABASE_SERVER: server?.url };

let status = 0;
for (const [command = '', ...args] of [
  ['tsc'],
  ['tsc', '-p', 'tsconfig.page.json'],
  ['biome', 'check', '--error-on-warnings'],
  ['vitest', 'run', ...(quick ? ['--project', '!journeys'] : [])],
]) {
  const child = spawn(`node_modules/.bin/${command}`, args, { stdio: 'inherit', env });
  status = await new Promise((done) => child.once('exit', (code) => done(code ?? 1)));
  if (status) break;
}
await server?.stop();
process.exit(status);
