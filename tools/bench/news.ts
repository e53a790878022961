import { chromium, type Page } from 'playwright-core';
import { startServer } from '../../backend/testing/running-server.ts';
import { cityOfTraders, type Trader } from '../../backend/testing/trials/kill-trial.ts';
import { chromium as findChromium } from '../chromium.js';
import { openMap } from './map.ts';
import { signIn } from './signing-in.ts';
import { milliseconds } from './times.ts';

interface Point {
  x: number;
  y: number;
}

const MINUTES = 2;
/** Free plots between the streets of the traders' city. */
const PLOTS = [48, 49, 50, 51].map((y) => ({ x: 40, y }));

/** The requests of an idle page, the requests after a purchase of land, and the time until another page shows it. */
export async function news() {
  const { city, traders } = await cityOfTraders(2);
  const server = await startServer(city.settings);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  async function open({ handle, token }: Trader) {
    const context = await browser.newContext({ viewport: { width: 1280, height: 720 } });
    const page = await context.newPage();
    await signIn(page, handle, token);
    await openMap(page, server.address);
    return page;
  }
  const [buyer, watcher] = (await Promise.all(traders.map(open))) as [Page, Page];
  // Data that was loaded before the stream opened is requested again once.
  await watcher.waitForTimeout(45_000);
  const rest = requestsOf(watcher);
  await watcher.waitForTimeout(MINUTES * 60_000);
  console.log(`  a resting page asks ${rest()} in ${MINUTES} minutes`);

  for (const plot of PLOTS) {
    const [own, other] = [requestsOf(buyer), requestsOf(watcher)];
    await buyer.evaluate(({ x, y }) => __zezoApi?.select(x, y), plot);
    await buyer.getByRole('button', { name: 'Buy this plot' }).click();
    const delay = await milliseconds(() => seesOwner(watcher, plot));
    await buyer.waitForTimeout(Math.max(0, 4000 - delay));
    console.log(`  a purchase of land: another player sees it after ${delay.toFixed()} ms`);
    console.log(`    the buyer's page asked ${own()}`);
    console.log(`    the other one asked ${other()}`);
    await buyer.waitForTimeout(5000 + Math.random() * 10_000);
  }
  await browser.close();
  await server.end();
  await city.remove();
}

function seesOwner(page: Page, { x, y }: Point) {
  return page.waitForFunction((plot) => __zezoApi?.zezo().map[plot], `${x},${y}`, { timeout: 60_000 });
}

/** Counts a page's requests from now on. The returned function lists them, most frequent first. */
function requestsOf(page: Page) {
  const counts = new Map<string, number>();
  page.on('request', (request) => {
    const name = new URL(request.url()).pathname.split('/').slice(-2).join('/');
    counts.set(name, (counts.get(name) ?? 0) + 1);
  });
  return () => {
    const sorted = [...counts].sort(([, one], [, other]) => other - one);
    const sum = sorted.reduce((total, [, count]) => total + count, 0);
    return `${sum} times (${sorted.map(([name, count]) => `${name} ${count}`).join(', ')})`;
  };
}
