/** Shows all badges, rewards, emblems and medals at 200, 64 and 32 px, on dark and light: node art/badges.js */
import fs from 'node:fs';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';
import { chromium as findChromium } from '../tools/chromium.js';

/**
 * Runs in the browser, not in Node: this text is bundled and then injected into the page. It is
 * one template literal, so its own strings use plain quotes.
 */
const contents = `
  import { KORLB } from './badges.ts';
  import { B, R } from './catalogue.ts';
  const row = (draw, keys, size) => keys.map((key) => draw(key, size)).join(' ');
  const all = (size) => [
    row(KORLB.badge, Object.keys(B), size),
    row(KORLB.reward, Object.keys(R), size),
    row(KORLB.level, [1, 5, 10, 15, 20, 25, 30], size),
    row(KORLB.medal, [1, 2, 3, 4], size),
  ].join(' ');
  document.body.innerHTML = ['#302029', '#fffdf8']
    .map((ground) => '<p style="background:' + ground + '">' + [200, 64, 32].map(all).join('<br>'))
    .join('');`;
/**
 * Code from stdin has no folder, so `resolveDir` is what its relative imports start from. The
 * bundle stays in memory.
 */
const { outputFiles } = await build({
  stdin: { contents, resolveDir: 'vobblehall/core/badges', loader: 'ts' },
  bundle: true,
  write: false,
});
const font = fs.readFileSync('public/vobblehall/fonts/unbounded-latin-wght-normal.woff2', 'base64');
const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
const page = await browser.newPage({ viewport: { width: 1700, height: 1000 } });
await page.setContent(`<style>
  @font-face { font-family: Unbounded; font-weight: 200 900; src: url(data:font/woff2;base64,${font}) }
  body { margin: 0 } p { margin: 0; padding: 16px }
</style>`);
// Must follow `setContent`, which replaces the document and would wipe the badges that the script
// puts into the body.
await page.addScriptTag({ content: outputFiles[0]?.text ?? '' });
// The font starts loading once text uses it; an earlier screenshot could show a fallback font.
await page.evaluate(() => document.fonts.ready);
await page.screenshot({ path: '.build/badges.png', fullPage: true });
await browser.close();
console.log('Look at .build/badges.png');
