import { build } from 'esbuild';

const outfile = '.build/economy.js';
await build({
  entryPoints: ['backend/city/simulation/main.ts'],
  outfile,
  bundle: true,
  format: 'esm',
  platform: 'node',
  logLevel: 'warning',
});
await import(`../${outfile}`);
