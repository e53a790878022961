import { spawnSync } from 'node:child_process';
import { installPackages } from './install.js';

const quick = process.argv.includes('quick');
installPackages();
const { buildAll } = await import('./build.js');
await buildAll();
const env = { ...process.env };
if (!quick) env.CHROMIUM = (await import('./chromium.js')).chromium();

for (const [command, ...args] of [
  ['tsc'],
  ['tsc', '-p', 'tsconfig.page.json'],
  ['biome', 'check', '--error-on-warnings'],
  ['vitest', 'run', ...(quick ? ['--project', 'unit'] : [])],
]) {
  const { status } = spawnSync(`node_modules/.bin/${command}`, args, { stdio: 'inherit', env });
  if (status !== 0) process.exit(status ?? 1);
}
