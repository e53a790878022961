/**
 * Takes a screenshot of the city in a running game, for example at night in the rain:
 *
 *     node tools/look.js night.png --at=35,35 --zoom=1.4 --time=night --sky=rain --turn=1
 *
 * Add --game=http://localhost:4300 for a game at another address, --page for the whole page instead of the map, and
 * --phone for the page on a phone. Without a file name, it updates the pictures in the README and of links to the game.
 */
import { parseArgs } from 'node:util';
import { chromium as browser } from 'playwright-core';
import { chromium } from './chromium.js';

const PICTURES = [
  ['art/looks/day.jpg', '--size=1280x600'],
  ['art/looks/night.jpg', '--size=880x600', '--at=41,31', '--zoom=0.8', '--time=night'],
  ['art/looks/phone.jpg', '--size=360x600', '--at=44,36', '--phone'],
  ['public/vobblehall/pictures/preview.jpg', '--size=1200x630'],
];

/** @param {string[]} args */
function read(args) {
  return parseArgs({
    args,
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
      phone: { type: 'boolean', default: false },
    },
  });
}

const onlyMap = `
  body * { visibility: hidden !important }
  #ccv { visibility: visible !important; position: fixed; inset: 0; width: 100vw; height: 100vh; max-width: none; max-height: none }`;
/** The last column and row of the city. */
const last = 79;

/** @param {import('playwright-core').Browser} running @param {string[]} args */
async function takeScreenshot(running, args) {
  const { values, positionals } = read(args);
  const [width = 0, height = 0] = values.size.split('x').map(Number);
  const [x = 0, y = 0] = values.at.split(',').map(Number);
  const turn = Number(values.turn);
  const page = await running.newPage({
    viewport: { width, height },
    deviceScaleFactor: Number(values.sharpness),
    isMobile: values.phone,
    hasTouch: values.phone,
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
  await page.goto(values.game + (values.phone ? '?app=city' : ''));
  await page.waitForFunction(() => window.__zezoApi?.zezo().ready && window.__zezoApi.zezo().cam);
  if (!values.page && !values.phone) await page.addStyleTag({ content: onlyMap });
  // The map centres itself again when its canvas has grown.
  await page.waitForTimeout(500);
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
  // Waits until the pictures are loaded, and the map is redrawn with them.
  await page.waitForTimeout(5000);
  const path = positionals[0] ?? 'look.png';
  await page.screenshot({ path, ...(path.endsWith('.jpg') && { quality: 80 }) });
  await page.close();
}

const args = process.argv.slice(2);
const running = await browser.launch({ executablePath: chromium(), args: ['--no-sandbox'] });
const updatesAll = !read(args).positionals.length;
for (const shot of updatesAll ? PICTURES.map((picture) => [...picture, ...args]) : [args])
  await takeScreenshot(running, shot);
await running.close();
