import { chromium } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import type { InteriorView } from '../../records/furnishing/home.ts';
import { chromium as findChromium } from '../chromium.js';
import { openMap } from './map.ts';
import { framesOf, timeFrames } from './room-frames.ts';
import { signIn } from './signing-in.ts';
import { percentiles } from './times.ts';

const CODES = ['armchair', 'plant', 'lamp', 'coffeetbl', 'chair', 'bookshelf', 'fridge', 'bullgold'];

/** The fullest room, with a free path along its front. */
const PALACE: InteriorView = {
  ...{ mine: false, home: 0, item: 'palace', owner: '@neighbour', wall: '#efe6da', floor: 'marble' },
  ...{ art: [], objs: [], sells: false, saved: 0 },
  items: Array.from({ length: 40 }, (_, id) => {
    const code = CODES[id % CODES.length] ?? '';
    return { id, code, gx: (2 * id) % 10, gy: Math.floor(id / 5), r: id % 4 };
  }),
};

/** The frame time in a palace with 40 pieces while a player walks through it. It should be at most 5 ms. */
export async function furnishing() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const { access_token: at } = await server.join('@guest');
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
  await signIn(page, '@guest', at);
  await page.addInitScript(timeFrames);
  await page.route('**/rpc/empire_interior_view', (route) => route.fulfill({ json: PALACE }));
  await openMap(page, server.address);
  await page.evaluate(() => {
    const home = Object.values(__zezoApi?.zezo().map ?? {}).find(({ item }) => item === 'palace');
    if (home) __zezoApi?.select(home.x, home.y);
  });
  await page.getByRole('button', { name: 'Look inside' }).click();
  await page.waitForTimeout(4000);
  const stage = page.locator('.hstage');
  const { width = 0, height = 0 } = (await stage.boundingBox()) ?? {};
  await framesOf(page);
  for (const share of [0.4, 0.6, 0.4]) {
    await stage.click({ position: { x: share * width, y: 0.86 * height } });
    await page.waitForTimeout(2000);
  }
  console.log(`  a full palace: a frame ${percentiles(await framesOf(page))}`);
  await browser.close();
  await server.end();
  await city.remove();
}
