import fs from 'node:fs';
import path from 'node:path';
import { build, type Plugin } from 'esbuild';
import type { Page } from 'playwright-core';
import { stylesOfParts } from '../tools/build.js';

/** Builds the game's script with its internals exposed as `internals`. */
async function script(plugins: Plugin[] = []) {
  const options = { bundle: true, format: 'iife', globalName: 'internals', target: 'es2022' } as const;
  const { outputFiles } = await build({
    ...options,
    entryPoints: ['tests/internals.ts'],
    plugins: [stylesOfParts(), ...plugins],
    write: false,
  });
  return `${outputFiles[0]?.text} globalThis.internals = internals;`;
}

/** Adds a feature to the game's list of features. */
function withFeature(file: string): Plugin {
  const line = `'made up': madeUp,`;
  return {
    name: 'made-up feature',
    setup({ onLoad }) {
      onLoad({ filter: /vobblehall.game\.ts$/ }, ({ path: game }) => {
        const list = fs.readFileSync(game, 'utf8').replace(/^const features.*\{$/m, `$& ${line}`);
        const contents = `import * as madeUp from ${JSON.stringify(path.resolve(file))};\n${list}`;
        return { contents, loader: 'ts' };
      });
    },
  };
}

let built: Promise<string> | undefined;

/** Opens the city with the game's internals in `internals`, so that a journey can add features. */
export async function openWithInternals(page: Page, feature?: string) {
  if (!feature) built ??= script();
  const body = await (feature ? script([withFeature(feature)]) : built);
  await page.route('**/vobblehall/game.js*', (route) =>
    route.fulfill({ contentType: 'text/javascript', body: body ?? '' }),
  );
  await page.goto('/vobblehall/');
}
