import { chromium, type Page } from 'playwright-core';
import type { Call } from '../../backend/define.ts';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';
import { measure, openMap } from './map.ts';

/** From Downtown to what lies around it, close to the ground. */
const PAN = { world: 0, from: [30, 36, 1], to: [50, 30, 1] } as const;
const SIDE = 16;
/** Milliseconds in which all pictures of the models come. */
const ARRIVAL = 60_000;

/** A close pan without and with 100 building sites around Downtown, and what 200 models of players cost that arrive there. */
export async function busyCity() {
  for (const [name, fill] of Object.entries({ 'no building sites': undefined, '100 of them': openSites }))
    await withPage(fill, async (page) => {
      console.log(`  ${name}: ${(await page.evaluate(measure, PAN)).join(', ')}`);
    });
  await withPage(placeModels, async (page) => {
    const { long, busy } = await page.evaluate(watchArrival, ARRIVAL);
    console.log(`  200 models arrive: ${long} tasks over 50 ms, ${busy.toFixed()} ms of tasks in all`);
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

/** The nearest buildings to Downtown aren't ready for an hour. */
function openSites({ all }: Call) {
  return all`update plots set works = 'build', works_from = now(), ready_at = now() + interval '1 hour'
    where (x, y) in (select x, y from plots where item is not null and item <> 'big_part'
      order by abs(x - 39) + abs(y - 33), x, y limit 100)`;
}

/** Each on four plots of its own, and each another one. */
async function placeModels({ all }: Call) {
  const data = {
    cat: 'building',
    vox: { s: [SIDE, SIDE, 40], p: [['#e84142', 'matte']] },
    sm: 'soft',
    fp: 2,
  };
  await all`create temp table sites on commit drop as
    select 8 * (2 + place / 9 % 6) + 2 * (place % 3) as x, 8 * (1 + place / 54) + 2 * (place / 3 % 3) as y, place as number
    from generate_series(0, 199) place`;
  await all`delete from plots using sites where plots.x - sites.x in (0, 1) and plots.y - sites.y in (0, 1)`;
  await all`insert into creations (creator, kind, name, data, card, picture, made_at, token)
    select (select id from players order by id limit 1), 'nft', 'Model ' || number,
      jsonb_set(${data}::jsonb, '{vox,d}', to_jsonb('a' || (${SIDE * SIDE} * (10 + number % 30)))), '{}', '', now(), 10000 + number
    from sites`;
  await all`insert into plots (x, y, owner, land, paid, item, design)
    select sites.x + dx, sites.y + dy, creator, 9000, 2000,
      case when dx + dy = 2 then 'cr_house2' else 'big_part' end,
      case when dx + dy = 2 then jsonb_build_object('cr', creations.id) end
    from sites join creations on token = 10000 + number, generate_series(0, 1) dx, generate_series(0, 1) dy`;
}

/** Runs in the page, which looks at the models from near. */
async function watchArrival(milliseconds: number) {
  const canvas = document.getElementById('ccv') as HTMLCanvasElement;
  const cam = { x: canvas.clientWidth / 2 - (40 - 22) * 32, y: canvas.clientHeight / 2 - (40 + 22) * 16 };
  const tasks: number[] = [];
  const watch = new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) tasks.push(duration);
  });
  watch.observe({ entryTypes: ['longtask'] });
  Object.assign(__zezoApi?.zezo() ?? {}, { cam, zoom: 1 });
  await new Promise((done) => setTimeout(done, milliseconds));
  return { long: tasks.length, busy: tasks.reduce((sum, duration) => sum + duration, 0) };
}
