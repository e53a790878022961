/*
 * Measures how much memory the page holds after long use, on a computer and on a phone at the same
 * time. Each walk signs in, opens the map and repeats lookAtAll, which goes through the panel's
 * screens and the worlds, until its time is over. It prints usedMemory at the start and after each
 * of two equal spells, so growth in the second one shows what isn't released.
 */
import fs from 'node:fs';
import { type BrowserContextOptions, type CDPSession, chromium, type Page } from 'playwright-core';
import { chromium as findChromium } from '../chromium.js';
import { flyTo, inFullWorlds, openMap } from './map.ts';
import { signIn } from './signing-in.ts';

const MINUTES = 5;
const devices: Record<string, BrowserContextOptions> = {
  'a computer': { viewport: { width: 1280, height: 720 } },
  'a phone': { viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, isMobile: true, hasTouch: true },
};
/** Ends in the city again. */
const WORLDS = [4, 2, 3, 5, 6, 7, 1, 0];

/** The page's memory after five minutes in which a player opens everything, and after five more. */
export function memory() {
  return inFullWorlds(async (server, mayor) => {
    const { access_token: at } = await server.join('@walker');
    await Promise.all(Object.keys(devices).map((device) => walk(device, server.address, at, mayor)));
  });
}

async function walk(device: string, address: string, at: string, mayor: string) {
  // Each device needs its own browser, because usedMemory takes the largest renderer process it
  // finds, which in a shared browser could be the other device's.
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const page = await browser.newPage(devices[device]);
  // Process information belongs to the browser as a whole, while the heap figures need a session
  // attached to the page.
  const devTools = await browser.newBrowserCDPSession();
  const heap = await page.context().newCDPSession(page);
  const print = async (label: string) =>
    console.log(`  ${device} ${label}: ${await usedMemory(devTools, heap)}`);
  await signIn(page, '@walker', at);
  await openMap(page, address);
  await print('at the start');
  // Both spells last MINUTES. The loop's values, 5 and 10, only label the total.
  for (const minutes of [MINUTES, 2 * MINUTES]) {
    const end = Date.now() + MINUTES * 60_000;
    // The clock is read between rounds, so a round that has begun is finished and a spell can last
    // longer.
    while (Date.now() < end) await lookAtAll(page, mayor);
    await print(`after ${minutes} minutes`);
  }
  await browser.close();
}

/** Opens every screen of the panel, then visits all worlds. */
async function lookAtAll(page: Page, mayor: string) {
  for (const key of screens()) {
    await page.evaluate((screen) => __zezoApi?.panel(screen), key);
    await page.waitForTimeout(200);
  }
  // Some screens open a dialog over the whole page.
  await page.evaluate(() => {
    for (const window of document.querySelectorAll('dialog')) window.close();
  });
  for (const world of WORLDS) {
    await flyTo(page, world, mayor);
    await lookAround(page);
  }
}

/**
 * Finds the keys of the screens in the source text: an assignment to V3P.shop yields shop. The
 * path is relative, so the bench has to start in the directory that contains vobblehall.
 */
function screens() {
  const files = fs.readdirSync('vobblehall', { recursive: true, encoding: 'utf8' });
  const scripts = files.filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'));
  return scripts.flatMap((file) =>
    [...fs.readFileSync(`vobblehall/${file}`, 'utf8').matchAll(/V3P\.(\w+) = /g)].map(([, key]) => key),
  );
}

function lookAround(page: Page) {
  return page.evaluate(async () => {
    const api = __zezoApi;
    // The factors multiply to 1 and the shifts of 300 cancel out, so the view is asked back to
    // where it began: from zoom 1 it goes to 1.5, 2.25, 1.5 and 1.
    for (const [step, larger] of [1.5, 1.5, 1 / 1.5, 1 / 1.5].entries()) {
      const { cam, zoom } = api?.zezo() ?? {};
      if (cam) Object.assign(cam, { x: cam.x + (step % 2 ? -300 : 300) });
      if (zoom) api?.zoomAt(200, 300, zoom * larger);
      await new Promise((done) => setTimeout(done, 500));
    }
  });
}

async function usedMemory(devTools: CDPSession, heap: CDPSession) {
  // Freed objects may release others.
  for (let times = 0; times < 3; times++) await heap.send('HeapProfiler.collectGarbage');
  const { usedSize } = await heap.send('Runtime.getHeapUsage');
  const { nodes } = await heap.send('Memory.getDOMCounters');
  const { processInfo } = await devTools.send('SystemInfo.getProcessInfo');
  // The 0 below covers an empty list, for which Math.max would return -Infinity.
  const sizes = processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => residentBytes(id));
  const pictures = `${megabytes(Math.max(0, ...sizes))} with pictures`;
  return `${megabytes(usedSize)} of objects, ${nodes} nodes, ${pictures}`;
}

/** Only available on Linux, else 0. */
function residentBytes(process: number) {
  const file = `/proc/${process}/status`;
  if (!fs.existsSync(file)) return 0;
  // The kernel gives kibibytes: 204800 become 209715200 bytes, printed as 210 MB.
  return Number(/VmRSS:\s+(\d+)/.exec(fs.readFileSync(file, 'utf8'))?.[1]) * 1024;
}

function megabytes(bytes: number) {
  return `${(bytes / 1e6).toFixed()} MB`;
}
