import fs from 'node:fs';
import { build } from 'esbuild';
import { chromium as browser } from 'playwright-core';
import { chromium } from './chromium.js';

/**
 * Runs a module of the game in a browser, with the game's pictures but without its server. The module provides its
 * functions on `window`.
 * @param {string} module
 * @param {{ size?: [number, number], sharpness?: number, pictures?: string }} [options]
 */
export async function openStage(
  module,
  { size: [width, height] = [640, 360], sharpness = 1, pictures } = {},
) {
  const { outputFiles } = await build({
    entryPoints: [module],
    bundle: true,
    format: 'iife',
    target: 'es2022',
    loader: { '.css': 'empty' },
    write: false,
    logLevel: 'warning',
  });
  const running = await browser.launch({ executablePath: chromium(), args: ['--no-sandbox'] });
  const page = await running.newPage({ viewport: { width, height }, deviceScaleFactor: sharpness });
  page.on('console', (message) => console.log(message.text()));
  page.on('pageerror', (error) => console.error(error));
  await page.route('**', (route) => {
    const { pathname } = new URL(route.request().url());
    const style = 'body { margin: 0 } canvas { display: block; width: 100vw; height: 100vh }';
    const body = `<style>${style}</style><script>SETTINGS = {}</script><canvas id="ccv"></canvas>`;
    if (pathname === '/') return route.fulfill({ contentType: 'text/html', body });
    const path = pictures ? pathname.replace('/vobblehall/zezo', pictures) : `public${pathname}`;
    return fs.existsSync(path) ? route.fulfill({ path }) : route.abort();
  });
  await page.goto('http://city.test/');
  await page.addScriptTag({ content: outputFiles[0]?.text ?? '' });
  return { page, close: () => running.close() };
}
