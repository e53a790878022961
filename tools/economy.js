import { installPackages } from './install.js';

installPackages();
const { build } = await import('esbuild');
const outfile = '.build/economy.js';
await build({
  entryPoints: ['tools/economy/main.ts'],
  outfile,
  bundle: true,
  format: 'esm',
  platform: 'node',
  logLevel: 'warning',
});
await import(`../${outfile}`);
