import { chromium, type Page } from 'playwright-core';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import {
  type HouseDesign,
  type HouseLevel,
  type Item,
  type Opening,
  SIDE,
  type Wall,
} from '../../records/houses/house-design.ts';
import { PIECES } from '../../records/houses/pieces.ts';
import { chromium as findChromium } from '../chromium.js';
import { percentiles } from './times.ts';

const SCREENS = { 'a computer': { width: 1280, height: 720 }, 'a phone': { width: 390, height: 844 } };

/** The time until a neighbour's house appears in 3D, and the frame time while the largest one rotates. */
export async function housesIn3d() {
  const city = await copyOfTheCity();
  const database = await city.open();
  const largest = JSON.stringify(largestHouse());
  await openStore(database).atomic(({ all }) => all`update lake_lots set design = ${largest} where id = 5`);
  await database.close();
  const server = await startServer(city.settings);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  for (const [name, viewport] of Object.entries(SCREENS)) {
    const page = await browser.newPage({ viewport });
    await page.goto(server.address);
    await page.waitForFunction(() => __zezoApi?.zezo().ready);
    await page.evaluate(() => __zezoApi?.world(4));
    await page.evaluate(() => __zezoApi?.panel('lakes'));
    const first = await timeToPicture(page, 0);
    await page.evaluate(() => __zezoApi?.back());
    const secondTime = await timeToPicture(page, 0);
    await page.evaluate(() => __zezoApi?.back());
    await timeToPicture(page, 1);
    await page.waitForTimeout(6000);
    const frames = percentiles(await page.evaluate(turn));
    console.log(
      `  ${name}: ${first.toFixed()} ms, then ${secondTime.toFixed()} ms; the largest house: a frame ${frames}`,
    );
    await page.close();
  }
  await browser.close();
  await server.end();
  await city.remove();
}

/** The time from the click to the first picture of a house. */
async function timeToPicture(page: Page, house: number) {
  await page
    .locator('#cpanel')
    .getByRole('button', { name: 'Look inside' })
    .nth(house)
    .dispatchEvent('click');
  const button = page.locator('#ctile').getByRole('button', { name: '3D view' });
  await button.waitFor();
  return button.evaluate(async (pressed: HTMLElement) => {
    const began = performance.now();
    const frame = () => new Promise(requestAnimationFrame);
    pressed.click();
    while (!document.querySelector('.hvisit canvas')) await frame();
    await frame();
    await frame();
    return performance.now() - began;
  });
}

/** Runs in the page. Rotates the house and returns the time that the page worked for each frame. */
async function turn() {
  const times: number[] = [];
  const ask = window.requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (draw) =>
    ask((now) => {
      const began = performance.now();
      draw(now);
      times.push(performance.now() - began);
    });
  const button = document.querySelector<HTMLElement>('.hvisit [aria-label="Turn right"]');
  for (let quarter = 0; quarter < 4; quarter++) {
    button?.click();
    await new Promise((done) => setTimeout(done, 1500));
  }
  window.requestAnimationFrame = ask;
  return times;
}

/** Four storeys without any free space. */
function largestHouse(): HouseDesign {
  const items = PIECES.filter(({ kind }) => kind === 'garden' || kind === 'furn');
  const places = Array.from({ length: (SIDE + 1) ** 2 }, (_, place) => [
    place % (SIDE + 1),
    Math.floor(place / (SIDE + 1)),
  ]) as [number, number][];
  const cells = places.filter(([x, y]) => x < SIDE && y < SIDE);
  const walls = places.flatMap(([x, y]): Wall[] => [
    ...(x < SIDE ? [[x, y, 'h'] satisfies Wall] : []),
    ...(y < SIDE ? [[x, y, 'v'] satisfies Wall] : []),
  ]);
  const storey = (number: number): HouseLevel => ({
    w: walls,
    o: walls.map(
      ([x, y, direction]): Opening => [x, y, direction, ['window', 'door', 'glass'][(x + y) % 3] ?? ''],
    ),
    f: cells.map(([x, y]) => [x, y, 'f_wood']),
    g: cells.map(
      ([x, y], place): Item => [x, y, items[(place + 7 * number) % items.length]?.code ?? '', x % 4],
    ),
  });
  return { ...storey(0), l2: storey(1), l3: storey(2), l4: storey(3), roof: { s: 'hip' } };
}
