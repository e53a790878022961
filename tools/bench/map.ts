import { chromium, type Page } from 'playwright-core';
import type { Call } from '../../backend/define.ts';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { type RunningServer, startServer } from '../../backend/testing/running-server.ts';
import { dayOf } from '../../records/day.ts';
import { chromium as findChromium } from '../chromium.js';
import { fillSmallCity } from './full-city.ts';
import { fillFarMaps } from './full-far-maps.ts';
import { FULL_PARK, fillPark } from './full-park.ts';
import { signIn } from './signing-in.ts';

/** Camera rides by world. `from` and `to` are a plot and the zoom. */
export const rides = {
  'whole city': { world: 0, from: [39.5, 39.5, 0.25], to: [39.5, 39.5, 0.25] },
  'close pan': { world: 0, from: [30, 36, 1], to: [50, 30, 1] },
  'zoom sweep': { world: 0, from: [36, 36, 0.25], to: [36, 36, 2] },
  'Korl Lakes': { world: 4, from: [332, 325, 0.4], to: [380, 325, 0.4] },
  'houses there': { world: 4, from: [332, 307, 1.3], to: [356, 307, 1.3] },
  'The Village': { world: 2, from: [220, 220, 0.72], to: [236, 230, 0.72] },
  'homes there': { world: 2, from: [208, 209, 1.4], to: [222, 209, 1.4] },
  'Zire Vivi': { world: 3, from: [318, 330, 0.8], to: [332, 322, 0.8] },
  'all rides there': { world: 3, from: [324, 322, 0.4], to: [324, 326, 0.4] },
  'Vude Dadu': { world: 5, from: [515, 512, 0.62], to: [521, 520, 0.62] },
  'Vuvu Rud': { world: 6, from: [515, 514, 0.62], to: [525, 520, 0.62] },
  'My Zezo': { world: 7, from: [612, 622, 0.8], to: [624, 618, 0.8] },
  'all of a city': { world: 7, from: [619.5, 619.5, 0.4], to: [619.5, 619.5, 0.4] },
  'Zare Vurez': { world: 1, from: [113, 113, 0.9], to: [118, 118, 0.9] },
} satisfies Record<string, Ride>;

const PARKS = 3;
const SMALL_CITIES = 7;

interface Ride {
  world: number;
  from: readonly [x: number, y: number, zoom: number];
  to: readonly [x: number, y: number, zoom: number];
}

/** The time to draw the map, and the frame rate, by day on a screen of 1280 × 720. */
export function map() {
  return withFullWorlds(async (page, server, mayor) => {
    const print = async (name: string, ride: Ride) => {
      await flyTo(page, ride.world, mayor);
      const figures = await page.evaluate(measure, ride);
      console.log(`  ${name}: ${figures.join(', ')}`);
    };
    for (const [name, ride] of Object.entries(rides)) await print(name, ride);
    await showTasks(page, server);
    await print('whole city with six tasks', rides['whole city']);
  });
}

/** Opens a page with full worlds on a computer. */
export function withFullWorlds(use: (page: Page, server: RunningServer, mayor: string) => Promise<void>) {
  return inFullWorlds(async (server, mayor) => {
    const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
    const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
    await openMap(page, server.address);
    await use(page, server, mayor);
    await browser.close();
  });
}

/** Fills every world with everything that can stand there. The mayor owns a small city to visit. */
export async function inFullWorlds(use: (server: RunningServer, mayor: string) => Promise<void>) {
  const city = await copyOfTheCity();
  const database = await city.open();
  const store = openStore(database);
  await store.atomic(fillLakes);
  await store.atomic(fillPark);
  await store.atomic(fillFarMaps);
  await store.atomic(fillTown);
  const mayor = await store.atomic(fillSmallCity);
  await database.close();
  const server = await startServer(city.settings);
  await use(server, mayor);
  await server.end();
  await city.remove();
}

/** The data of another world is loaded by the first flight there. */
export async function flyTo(page: Page, world: number, mayor: string) {
  if (await page.evaluate((expected) => __zezoApi?.zezo().world === expected, world)) return;
  if (world === PARKS) {
    await page.evaluate(() => __zezoApi?.panel('parks'));
    // On a phone, the panel may be hidden.
    await page.locator('button', { hasText: FULL_PARK }).dispatchEvent('click');
  } else if (world === SMALL_CITIES) await page.evaluate((owner) => __mcOpen?.(owner), mayor);
  else await page.evaluate((expected) => __zezoApi?.world(expected), world);
  await page.locator('.v5fly').waitFor();
  await page.locator('.v5fly').waitFor({ state: 'detached' });
}

function fillLakes({ all }: Call) {
  return all`insert into lake_lots (id, owner, land, design, changed_at)
    select lot, owner, land, design, changed_at from generate_series(1, 38) lot
    join (select *, row_number() over (order by id) - 1 as place from lake_lots) known on lot % 10 = place
    on conflict do nothing`;
}

/** Adds 300 houses that players have drawn. They replace everything else in every second neighbourhood. */
async function fillTown({ all }: Call) {
  await all`create temp table sites on commit drop as
    select 8 * (place % 8) + dx as x, 8 * (place / 8) + dy as y, row_number() over () as number
    from generate_series(0, 66, 2) place, generate_series(0, 4, 2) dx, generate_series(0, 4, 2) dy limit 300`;
  await all`delete from plots using sites where plots.x - sites.x in (0, 1) and plots.y - sites.y in (0, 1)`;
  await all`with houses as (
      select *, row_number() over (order by x, y) - 1 as place, count(*) over () as count from plots
      where item = 'house3d'
    )
    insert into plots (x, y, owner, land, paid, item, design, custom_cost)
    select sites.x + dx, sites.y + dy, owner, land, paid, case when dx + dy = 2 then 'house3d' else 'big_part' end,
      case when dx + dy = 2 then jsonb_set(design, '{wc}', to_jsonb('#' || lpad(to_hex(9000000 + 20000 * number), 6, '0'))) end,
      case when dx + dy = 2 then custom_cost end
    from sites join houses on number % count = place, generate_series(0, 1) dx, generate_series(0, 1) dy`;
}

export async function openMap(page: Page, address: string, time = 'day') {
  await page.addInitScript((hour) => {
    if (location.host) localStorage['korl-city-time'] = JSON.stringify(hour);
  }, time);
  await page.addInitScript((today) => {
    if (!location.host) return;
    localStorage['korl-city-wx'] = '"clear"';
    localStorage['korl-city-intro2'] = '1';
    localStorage['korl-city-dpop'] = JSON.stringify(today);
  }, dayOf(new Date()));
  await page.goto(address);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.getByRole('button', { name: 'Play full screen' }).click();
  // The first touch loads all atlas pages, and the map's chunks are painted between frames.
  await page.locator('#ccv').dispatchEvent('pointermove');
  await page.waitForTimeout(5000);
}

/** Signs in a player who owns land, and therefore sees the tasks around town. */
async function showTasks(page: Page, { address, ask, join }: RunningServer) {
  const handle = '@bench';
  const { access_token: at } = await join(handle);
  const buy = (place: number) =>
    ask('/rest/v1/rpc/empire_buy_land', { p_x: place % 80, p_y: Math.floor(place / 80) }, at).then(
      () => true,
      () => false,
    );
  for (let place = 0; place < 6400 && !(await buy(place)); place++);
  await signIn(page, handle, at);
  await openMap(page, address);
  await page.evaluate(() => __zezoApi?.panel('earn'));
}

/** Runs in the page. */
export async function measure({ world, from, to }: Ride) {
  const canvas = document.getElementById('ccv') as HTMLCanvasElement;
  const surface = canvas.getContext('2d');
  const api = __zezoApi;
  const pause = (time: number) => new Promise((done) => setTimeout(done, time));

  function moveCamera(share: number) {
    const [x, y] = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
    const zoom = from[2] * (to[2] / from[2]) ** share;
    const cam = {
      x: canvas.clientWidth / 2 - (x - y) * 32 * zoom,
      y: canvas.clientHeight / 2 - (x + y) * 16 * zoom,
    };
    Object.assign(api?.zezo() ?? {}, { cam, zoom, world });
  }

  function atShare(values: number[], share: number) {
    return values.sort((one, other) => one - other)[Math.floor(values.length * share)]?.toFixed(1);
  }

  moveCamera(0);
  // Lets the game paint the area around the screen first, as players look around before they move.
  await pause(2000);
  const draws: number[] = [];
  for (let frame = 0; frame < 60; frame++) {
    moveCamera(frame / 60);
    const began = performance.now();
    api?.draw();
    // Reading a pixel makes the browser finish the drawing.
    surface?.getImageData(0, 0, 1, 1);
    draws.push(performance.now() - began);
  }

  // Moving the mouse over the map looks up the target of a tap.
  const taps: number[] = [];
  const { left, top, width, height } = canvas.getBoundingClientRect();
  for (let tap = 0; tap < 400; tap++) {
    const [clientX, clientY] = [left + (width * (tap % 20)) / 20, top + (height * Math.floor(tap / 20)) / 20];
    const began = performance.now();
    canvas.dispatchEvent(new PointerEvent('pointermove', { clientX, clientY }));
    taps.push(performance.now() - began);
  }

  await pause(500);
  const long: number[] = [];
  const watch = new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) long.push(duration);
  });
  watch.observe({ entryTypes: ['longtask'] });
  const gaps: number[] = [];
  const began = performance.now();
  for (let last = began; last - began < 3000; ) {
    moveCamera(0.5 - 0.5 * Math.cos(((last - began) / 3000) * 2 * Math.PI));
    const now = await new Promise<number>(requestAnimationFrame);
    gaps.push(now - last);
    last = now;
  }
  await pause(100);
  watch.disconnect();
  return [
    `a draw ${atShare(draws, 0.5)} ms (95th percentile ${atShare(draws, 0.95)} ms)`,
    `a tap ${atShare(taps, 0.5)} ms (95th percentile ${atShare(taps, 0.95)} ms, slowest ${atShare(taps, 0.999)} ms)`,
    `${(gaps.length / 3).toFixed()} frames a second`,
    `longest gap ${Math.max(...gaps).toFixed()} ms`,
    `${long.length} tasks over 50 ms`,
  ];
}
