import { installPackages } from './install.js';

installPackages();
const { build } = await import('esbuild');

await build({
  entryPoints: ['art/main.ts'],
  outdir: '.cache/baker',
  bundle: true,
  splitting: true,
  format: 'esm',
  platform: 'node',
  packages: 'external',
  logLevel: 'warning',
});
await import(new URL('../.cache/baker/main.js', import.meta.url).href);
