import fs from 'node:fs';
import { type CDPSession, chromium, type Page } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';
import { openMap } from './map.ts';

const MINUTES = 10;

/** What the page holds on to after so many minutes of somebody who never rests. */
export async function memory() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
  const devTools = await browser.newBrowserCDPSession();
  const heap = await page.context().newCDPSession(page);
  await openMap(page, server.address);
  console.log(`  at the start: ${await held(devTools, heap)}`);
  const end = Date.now() + MINUTES * 60_000;
  while (Date.now() < end) await lookAround(page);
  console.log(`  after ${MINUTES} minutes: ${await held(devTools, heap)}`);
  await browser.close();
  await server.end();
  await city.remove();
}

/** Drags the map, looks closer or from afar, and taps a plot, as a player does in a few seconds. */
async function lookAround(page: Page) {
  const anywhere = () => [200 + Math.random() * 880, 150 + Math.random() * 420] as const;
  await page.mouse.move(...anywhere());
  await page.mouse.down();
  await page.mouse.move(...anywhere(), { steps: 20 });
  await page.mouse.up();
  await page.mouse.wheel(0, Math.random() < 0.5 ? -400 : 400);
  await page.waitForTimeout(500);
  await page.mouse.click(...anywhere());
  await page.waitForTimeout(500);
}

async function held(devTools: CDPSession, heap: CDPSession) {
  await heap.send('HeapProfiler.collectGarbage');
  const { usedSize } = await heap.send('Runtime.getHeapUsage');
  const { processInfo } = await devTools.send('SystemInfo.getProcessInfo');
  const sizes = processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => residentBytes(id));
  return `${megabytes(usedSize)} of objects, ${megabytes(Math.max(0, ...sizes))} with pictures`;
}

/** Only Linux tells it in a file; elsewhere it is 0. */
function residentBytes(process: number) {
  const file = `/proc/${process}/status`;
  if (!fs.existsSync(file)) return 0;
  return Number(/VmRSS:\s+(\d+)/.exec(fs.readFileSync(file, 'utf8'))?.[1]) * 1024;
}

function megabytes(bytes: number) {
  return `${(bytes / 1e6).toFixed()} MB`;
}
