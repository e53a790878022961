import { chromium, type Page } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';
import { spread } from './times.ts';

/** How much slower than this machine a phone is. */
const SLOWNESS = 6;

/** What the page works for each move of a finger that draws with the widest soft brush on a slow phone. */
export async function painting() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const { access_token: at } = await server.join('@painter');
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const page = await browser.newPage({
    viewport: { width: 360, height: 640 },
    hasTouch: true,
    isMobile: true,
  });
  const record = { at, rt: '', exp: Date.now() + 3_600_000, handle: '@painter', kind: 'email', avatar: null };
  await page.addInitScript((kept) => {
    if (!location.host) return;
    localStorage['korl-auth'] = kept;
    localStorage['korl-city-guided'] = localStorage['korl-city-intro2'] = '1';
  }, JSON.stringify(record));
  await page.goto(server.address);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('builder'));
  await page.getByRole('button', { name: 'Draw art' }).click();
  const window = page.locator('.painting');
  await window.getByRole('button', { name: 'Brush' }).click();
  await window.getByRole('slider', { name: 'Size' }).fill('60');
  for (const way of ['on one side', 'on both sides']) {
    if (way === 'on both sides') await window.getByRole('button', { name: 'Mirror' }).click();
    console.log(`  the widest soft brush ${way}: a move ${spread(await timesOfMoves(page))}`);
  }
  await browser.close();
  await server.end();
  await city.remove();
}

async function timesOfMoves(page: Page) {
  const device = await page.context().newCDPSession(page);
  const canvas = page.locator('.painting > section > canvas');
  await device.send('Emulation.setCPUThrottlingRate', { rate: SLOWNESS });
  await canvas.evaluate(timeMoves);
  const touch = (type: 'touchStart' | 'touchMove', turn: number) => {
    const radius = 40 + 60 * turn;
    const place = { x: 180 + radius * Math.cos(20 * turn), y: 240 + radius * Math.sin(20 * turn) };
    return device.send('Input.dispatchTouchEvent', { type, touchPoints: [place] });
  };
  await touch('touchStart', 0);
  for (let move = 1; move <= 200; move++) await touch('touchMove', move / 200);
  await device.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await device.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return canvas.evaluate(() => window.moveTimes ?? []);
}

declare global {
  interface Window {
    moveTimes?: number[];
  }
}

/** Runs in the page. */
function timeMoves(canvas: HTMLElement) {
  const times: number[] = [];
  window.moveTimes = times;
  let began = 0;
  canvas.addEventListener('pointermove', () => {
    times.push(performance.now() - began);
  });
  canvas.parentElement?.addEventListener(
    'pointermove',
    () => {
      began = performance.now();
    },
    { capture: true },
  );
}
