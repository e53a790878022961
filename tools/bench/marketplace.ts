/*
 * Measures in a real browser how long typing into the marketplace search keeps the page's main
 * thread working. A server runs on a copy of the city, and a route on the browser context replaces
 * the market list with a much longer one. The typing is recorded as a devtools trace, from which
 * tasksIn takes the work of the main thread, and the longest task is printed.
 */
import { type BrowserContext, chromium } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import type { PlotListing } from '../../records/town.ts';
import { chromium as findChromium } from '../chromium.js';

const OFFERS = 1000;

/** The time that typing a word blocks the page while this many things are for sale. */
export async function marketplace() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const context = await browser.newContext({ viewport: { width: 1280, height: 720 } });
  // The route has to exist before the page opens, or the first list would reach it unchanged.
  await fillMarket(context);
  const page = await context.newPage();
  await page.goto(`${server.address}/vobblehall/#market`);
  await page.locator('.mkcard').first().waitFor();
  // Waits for the pictures.
  await page.waitForTimeout(8000);
  await browser.startTracing(page, {
    categories: ['disabled-by-default-devtools.timeline', 'devtools.timeline'],
  });
  const search = page.getByLabel('Search the marketplace');
  for (const word of ['bakery', 'cabin', '@b', 'plot 1']) {
    await search.fill('');
    await search.pressSequentially(word, { delay: 250 });
    await page.waitForTimeout(400);
  }
  const tasks = tasksIn((await browser.stopTracing()).toString());
  console.log(
    `  ${OFFERS} offers: while four words are typed, no task works for more than ${Math.max(...tasks).toFixed()} ms`,
  );
  await browser.close();
  await server.end();
  await city.remove();
}

/** Repeats the offers of AI players. */
async function fillMarket(context: BrowserContext) {
  await context.route('**/rest/v1/empire_market_list?*', async (route) => {
    const answer = await route.fetch();
    const listings: PlotListing[] = await answer.json();
    // Real listings are repeated in turn: with 30 of them, id 31 copies listing 1. The new ids run
    // from 0 to 999, so no two copies share one.
    const json = Array.from({ length: OFFERS }, (_, id) => ({ ...listings[id % listings.length], id }));
    await route.fulfill({ json });
  });
}

/** The time that each task of the page has worked, in milliseconds, without the load of other programs. */
function tasksIn(trace: string) {
  type Event = { name: string; pid: number; tid: number; tdur?: number; args: { name?: string } };
  const events: Event[] = JSON.parse(trace).traceEvents;
  // Thread names come as events of their own, and a thread is identified by its process and thread
  // id together.
  const main = events
    .filter(({ args }) => args?.name === 'CrRendererMain')
    .map(({ pid, tid }) => `${pid} ${tid}`);
  // The trace counts in microseconds, so a tdur of 52000 becomes 52 ms.
  return events
    .filter(({ name, pid, tid }) => name === 'RunTask' && main.includes(`${pid} ${tid}`))
    .map(({ tdur = 0 }) => tdur / 1000);
}
