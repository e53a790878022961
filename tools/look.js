/**
 * Takes a picture of the city in any light and from any side, from the game that runs beside it:
 *
 *     node tools/look.js night.png --at=35,35 --zoom=1.4 --time=night --sky=rain --turn=1
 *
 * --game=http://localhost:4300 when it runs elsewhere, --page to see the whole page and not only the map.
 */
import { parseArgs } from 'node:util';
import { chromium as browser } from 'playwright-core';
import { chromium } from './chromium.js';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    game: { type: 'string', default: 'http://localhost:4280' },
    at: { type: 'string', default: '35,35' },
    zoom: { type: 'string', default: '1' },
    /** auto, day, sunset or night */
    time: { type: 'string', default: 'day' },
    /** live, clear, cloudy, rain, snow, fog or storm */
    sky: { type: 'string', default: 'clear' },
    turn: { type: 'string', default: '0' },
    size: { type: 'string', default: '1280x720' },
    sharpness: { type: 'string', default: '1' },
    page: { type: 'boolean', default: false },
  },
});
const [width = 0, height = 0] = values.size.split('x').map(Number);
const [x = 0, y = 0] = values.at.split(',').map(Number);
const turn = Number(values.turn);
const onlyMap = `
  body * { visibility: hidden !important }
  #ccv { visibility: visible !important; position: fixed; inset: 0; width: 100vw; height: 100vh; max-width: none; max-height: none }`;

const running = await browser.launch({ executablePath: chromium(), args: ['--no-sandbox'] });
const page = await running.newPage({
  viewport: { width, height },
  deviceScaleFactor: Number(values.sharpness),
});
page.on('pageerror', (error) => console.error(error));
const kept = {
  'korl-city-time': values.time,
  'korl-city-wx': values.sky,
  'korl-maprot': { 0: turn },
  'korl-city-guided': 1,
  'korl-city-intro2': 1,
};
await page.addInitScript((entries) => {
  for (const [key, value] of entries) localStorage.setItem(key, JSON.stringify(value));
}, Object.entries(kept));
await page.goto(values.game);
await page.waitForFunction(() => window.__zezoApi?.zezo().ready && window.__zezoApi.zezo().cam);
if (!values.page) await page.addStyleTag({ content: onlyMap });
// The map centres itself once more when its canvas has grown.
await page.waitForTimeout(500);
const last = 79;
const [across = 0, down = 0] = [
  [x, y],
  [last - y, x],
  [last - x, last - y],
  [y, last - x],
][turn] ?? [x, y];
await page.evaluate(
  ({ zoom, left, top }) => {
    const city = window.__zezoApi?.zezo();
    if (!city) return;
    city.zoom = zoom;
    city.cam = { x: innerWidth / 2 - left * zoom, y: innerHeight / 2 - top * zoom };
  },
  { zoom: Number(values.zoom), left: (across - down) * 32, top: (across + down) * 16 },
);
// The pictures arrive, and those of the ground and the city are drawn from them.
await page.waitForTimeout(5000);
await page.screenshot({ path: positionals[0] ?? 'look.png' });
await running.close();
