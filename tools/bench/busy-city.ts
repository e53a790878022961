import { chromium, type Page } from 'playwright-core';
import type { Call } from '../../backend/define.ts';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';
import { measure, openMap } from './map.ts';

/** From Downtown to its surroundings, at a close zoom. */
const PAN = { world: 0, from: [30, 36, 1], to: [50, 30, 1] } as const;

/** A pan with and without 100 building sites around Downtown. */
export async function busyCity() {
  for (const [name, fill] of Object.entries({ 'no building sites': undefined, '100 of them': openSites }))
    await withPage(fill, async (page) => {
      console.log(`  ${name}: ${(await page.evaluate(measure, PAN)).join(', ')}`);
    });
}

async function withPage(
  fill: ((call: Call) => Promise<unknown>) | undefined,
  use: (page: Page) => Promise<void>,
) {
  const city = await copyOfTheCity();
  const database = await city.open();
  if (fill) await openStore(database).atomic(fill);
  await database.close();
  const server = await startServer(city.settings);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
  await openMap(page, server.address);
  await use(page);
  await browser.close();
  await server.end();
  await city.remove();
}

/** Turns the buildings nearest to Downtown into building sites for an hour. */
function openSites({ all }: Call) {
  return all`update plots set works = 'build', works_from = now(), ready_at = now() + interval '1 hour'
    where (x, y) in (select x, y from plots where item is not null and item <> 'big_part'
      order by abs(x - 39) + abs(y - 33), x, y limit 100)`;
}
