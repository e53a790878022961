import { build } from 'esbuild';
import type { Page } from 'playwright-core';

/** The game's script with its doors open. */
async function script() {
  const options = { bundle: true, format: 'iife', globalName: 'doors', target: 'es2022' } as const;
  const { outputFiles } = await build({ ...options, entryPoints: ['tests/doors.ts'], write: false });
  return `${outputFiles[0]?.text} globalThis.doors = doors;`;
}

let built: Promise<string> | undefined;

/** Opens the city for a journey that puts features into it: `doors` has what they call and extend. */
export async function openDoors(page: Page) {
  built ??= script();
  const body = await built;
  await page.route('**/vobblehall/game.js*', (route) =>
    route.fulfill({ contentType: 'text/javascript', body }),
  );
  await page.goto('/vobblehall/');
}
