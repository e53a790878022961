import { chromium } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';
import { openMap } from './map.ts';

const views = {
  'wide, by day': { width: 1280, height: 720, time: 'day' },
  'wide, by night': { width: 1280, height: 720, time: 'night' },
  'phone, by night': { width: 360, height: 640, time: 'night' },
};

/** The time to draw the map of the districts for each move and each step of the zoom. It should be at most 16 ms. */
export async function clanWars() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  for (const [name, { time, ...viewport }] of Object.entries(views)) {
    const page = await browser.newPage({ viewport });
    await openMap(page, server.address, time);
    await page.evaluate(() => __warsOpen?.());
    await page.waitForTimeout(3000);
    await page.mouse.move(viewport.width / 2, viewport.height / 2);
    await page.mouse.down();
    const moving = await page.evaluate(measure, 'pointermove');
    await page.mouse.up();
    console.log(`  ${name}: moved ${moving}, zoomed ${await page.evaluate(measure, 'wheel')}`);
    await page.close();
  }
  await browser.close();
  await server.end();
  await city.remove();
}

/** Runs in the page. */
function measure(kind: string) {
  const canvas = document.querySelector<HTMLCanvasElement>('.cwar canvas');
  const surface = canvas?.getContext('2d');
  const draws = Array.from({ length: 40 }, (_, step) => {
    const moved = { pointerId: 1, clientX: 200 + 3 * step, clientY: 300 + step };
    const began = performance.now();
    canvas?.dispatchEvent(
      kind === 'wheel'
        ? new WheelEvent(kind, { deltaY: step % 8 < 4 ? -1 : 1, cancelable: true })
        : new PointerEvent(kind, moved),
    );
    // Reading a pixel makes the browser finish the drawing.
    surface?.getImageData(0, 0, 1, 1);
    return performance.now() - began;
  }).sort((one, other) => one - other);
  return `${draws[20]?.toFixed(1)} ms (95th percentile ${draws[38]?.toFixed(1)} ms)`;
}
