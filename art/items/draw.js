/** Draws the sheet of item pictures that the game loads: node art/items/draw.js */
import fs from 'node:fs';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';
import { chromium as findChromium } from '../../tools/chromium.js';

/**
 * The bundle stays in memory, and `globalName` is what lets the page call `art.drawSheet()`. Paths
 * are relative, so run this from the project root.
 */
const { outputFiles } = await build({
  entryPoints: ['art/items/sheet.ts'],
  bundle: true,
  write: false,
  format: 'iife',
  globalName: 'art',
});
const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
const page = await browser.newPage();
await page.addScriptTag({ content: outputFiles[0]?.text ?? '' });
/** @type {string} */
const address = await page.evaluate('art.drawSheet()');
await browser.close();
/**
 * Strips everything through the comma of the data URL, since only the part after it is base64.
 */
const bytes = Buffer.from(address.replace(/^.*,/, ''), 'base64');
fs.writeFileSync('public/vobblehall/zezo/items.webp', bytes);
