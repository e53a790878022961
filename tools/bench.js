/** Runs the benchmarks: all with `npm run bench`, or only some, such as `npm run bench server`. */
import { installPackages } from './install.js';
import { postgres } from './needs.js';
import { startPostgres } from './postgres.js';

installPackages();
const { build } = await import('esbuild');
const { buildAll } = await import('./build.js');
await buildAll({ isFresh: true });
await build({
  entryPoints: ['tools/bench/index.ts'],
  outfile: '.build/bench.js',
  bundle: true,
  platform: 'node',
  format: 'esm',
  packages: 'external',
});
const server = postgres() ? await startPostgres() : undefined;
if (server) process.env.TEST_DATABASE_SERVER = server.url;
try {
  await import(new URL('../.build/bench.js', import.meta.url).href);
} finally {
  await server?.stop();
}
