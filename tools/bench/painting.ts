/*
 * Measures how quickly a slowed-down phone page follows a finger in the drawing window and in the
 * photo editor. Both measurements end in timesOfMoves, which installs a timing function in the
 * page, sends a spiral of touches and then collects the times that the function has left in
 * window.moveTimes. The drawing window is closed before the photo editor is prepared with filters
 * and a sticker.
 */
import { chromium, type Page } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';
import { openBuilderCentre, signIn } from './signing-in.ts';
import { percentiles } from './times.ts';

/** The factor by which a phone is slower than this machine. */
const SLOWNESS = 6;

/** The time that the page works for each move of the widest soft brush on a slow phone. */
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
  await signIn(page, '@painter', at);
  await openBuilderCentre(page, server.address);
  await page.getByRole('button', { name: 'Draw art' }).click();
  const window = page.locator('.painting');
  await window.getByRole('button', { name: 'Brush' }).click();
  await window.getByRole('slider', { name: 'Size' }).fill('60');
  for (const mode of ['on one side', 'on both sides']) {
    // The window stays open between the rounds, so the brush and its size carry over and only the
    // mirror is switched on.
    if (mode === 'on both sides') await window.getByRole('button', { name: 'Mirror' }).click();
    console.log(`  the widest soft brush ${mode}: a move ${percentiles(await timesOfMoves(page))}`);
  }
  await window.getByRole('button', { name: 'Close' }).click();
  await page.getByRole('button', { name: 'Close', exact: true }).last().click();
  console.log(
    `  a sticker over a photo with all filters: a frame ${percentiles(await timesOfASticker(page))}`,
  );
  await browser.close();
  await server.end();
  await city.remove();
}

async function timesOfASticker(page: Page) {
  // The wait begins before the click, as the event would be missed if it came first.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Photo editor' }).click();
  await (await chooser).setFiles('public/vobblehall/gallery/villa-siesta.webp');
  const maker = page.locator('.picturing');
  await maker.getByRole('button', { name: 'Filters' }).click();
  for (const name of ['Light', 'Contrast', 'Colour', 'Warm', 'Grey'])
    await maker.getByRole('slider', { name }).fill('60');
  await maker.getByRole('button', { name: 'Stickers' }).click();
  await maker.getByRole('button', { name: '🚀' }).click();
  // Enlarges the sticker until it is under the finger in any case.
  for (let times = 0; times < 7; times++) await maker.getByRole('button', { name: 'Bigger' }).click();
  return timesOfMoves(page, '.picturing > section > canvas', timeFrames);
}

async function timesOfMoves(page: Page, selector = '.painting > section > canvas', time = timeMoves) {
  const device = await page.context().newCDPSession(page);
  const canvas = page.locator(selector);
  // Only the gesture runs slowly. The rate goes back to 1 afterwards, so the clicks that prepare
  // the next measurement aren't slowed down.
  await device.send('Emulation.setCPUThrottlingRate', { rate: SLOWNESS });
  await canvas.evaluate(time);
  const touch = (type: 'touchStart' | 'touchMove', turn: number) => {
    // As turn goes from 0 to 1, the finger follows a spiral around (180, 240) whose radius grows
    // from 40 to 100 over 20 radians, about three rounds. At 0.5 the radius is 70 and the angle
    // 10, which gives about (121, 202).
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
    /**
     * Each installed timer puts a new array here. Listeners of an earlier round stay on the canvas
     * but write to their own old array, so the rounds don't mix.
     */
    moveTimes?: number[];
  }
}

/** Runs in the page. */
function timeMoves(canvas: HTMLElement) {
  const times: number[] = [];
  window.moveTimes = times;
  let began = 0;
  // Listeners of one element run in the order in which they were added, so this one stops the
  // clock after those that the canvas already had.
  canvas.addEventListener('pointermove', () => {
    times.push(performance.now() - began);
  });
  // Capturing on the parent comes before the listeners of the canvas, so the clock starts ahead of
  // them.
  canvas.parentElement?.addEventListener(
    'pointermove',
    () => {
      began = performance.now();
    },
    { capture: true },
  );
}

/** Runs in the page. Measures the next frame, in which a move is drawn. */
function timeFrames(canvas: HTMLElement) {
  const times: number[] = [];
  window.moveTimes = times;
  const surface = (canvas as HTMLCanvasElement).getContext('2d');
  let began = 0;
  let isComing = false;
  // Frame callbacks run in the order of their requests. This one is requested before the canvas
  // handles the move and the one in end after it, so a drawing requested in between falls within
  // the measured time.
  const begin = () => {
    if (isComing) return;
    requestAnimationFrame(() => {
      began = performance.now();
    });
  };
  const end = () => {
    if (isComing) return;
    // Further moves before the frame are ignored: three moves in one frame give one time, not
    // three.
    isComing = true;
    requestAnimationFrame(() => {
      // Reading a pixel makes the browser finish the drawing.
      surface?.getImageData(0, 0, 1, 1);
      times.push(performance.now() - began);
      isComing = false;
    });
  };
  canvas.parentElement?.addEventListener('pointermove', begin, { capture: true });
  canvas.parentElement?.addEventListener('pointermove', end);
}
