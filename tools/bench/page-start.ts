/*
 * Measures a first visit to the city on each device: what is downloaded, and how long it takes
 * until the map is really drawn. Each visit gets a fresh browser context, so nothing is cached or
 * stored from the one before. firstVisit sets up the slowdown and the counters through the
 * devtools protocol before it navigates, cityIsSeen then supplies the time by watching the canvas,
 * and pageStart prints the median visit.
 */
import { type Browser, chromium, type Page } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';

interface Device {
  viewport: { width: number; height: number };
  isMobile?: boolean;
  hasTouch?: boolean;
  /** The factor by which the device is slower than this machine. */
  slowness: number;
  /** Bytes per second, and latency in milliseconds. If missing, the network isn't limited. */
  network?: { speed: number; latency: number };
}

const phone = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };
/**
 * The slow phone's 1,250,000 bytes per second are 10 Mbit/s.
 */
const devices: Record<string, Device> = {
  'a computer': { viewport: { width: 1280, height: 720 }, slowness: 1 },
  'a slow phone': { ...phone, slowness: 4, network: { speed: 1_250_000, latency: 60 } },
};

/** The downloads of a first visit, and the time until the city appears. */
export async function pageStart() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  for (const [name, device] of Object.entries(devices)) {
    const visits = [];
    for (let visit = 0; visit < 5; visit++) visits.push(await firstVisit(browser, server.address, device));
    // Sorts by time and drops the two fastest of five, so the first one left is the median: 900,
    // 950, 1000, 1200 and 3000 give 1000. Bytes and requests are those of this same visit, not
    // medians of their own.
    const [median] = visits.sort((one, other) => one.time - other.time).slice(2);
    if (!median) continue;
    const { time, bytes, requests } = median;
    const total = kilobytes(sum(Object.values(bytes)));
    const kinds = `${kilobytes(bytes.Script)} of them scripts, ${kilobytes(bytes.Stylesheet)} styles`;
    console.log(`  ${name}: the city after ${time.toFixed()} ms, ${requests} requests, ${total}, ${kinds}`);
  }
  await browser.close();
  await server.end();
  await city.remove();
}

function sum(numbers: number[]) {
  return numbers.reduce((total, number) => total + number, 0);
}

/**
 * The default covers a visit that loaded nothing of a type, which has no entry in bytes.
 */
function kilobytes(bytes = 0) {
  return `${(bytes / 1000).toFixed()} kB`;
}

async function firstVisit(browser: Browser, address: string, { slowness, network, ...screen }: Device) {
  const context = await browser.newContext(screen);
  // Always shows the city by day, as drawing takes longer at dusk.
  await context.addInitScript(() => {
    // The script also runs in blank documents, which have no host and where reading localStorage
    // would throw.
    if (location.host) localStorage['korl-city-time'] = '"day"';
  });
  const page = await context.newPage();
  const devTools = await context.newCDPSession(page);
  await devTools.send('Network.enable');
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowness });
  if (network) {
    const { speed, latency } = network;
    const conditions = { offline: false, latency, downloadThroughput: speed, uploadThroughput: speed };
    await devTools.send('Network.emulateNetworkConditions', conditions);
  }
  const kinds = new Map<string, string>();
  /** By type of resource. */
  const bytes: Record<string, number> = {};
  // The event for a finished download doesn't tell the type, so it is remembered by request id. A
  // redirect keeps its id and counts as one request. Downloads still running when the city appears
  // are in the number of requests but not in the bytes.
  devTools.on('Network.requestWillBeSent', ({ requestId, type = '' }) => kinds.set(requestId, type));
  devTools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    const kind = kinds.get(requestId) ?? '';
    bytes[kind] = (bytes[kind] ?? 0) + encodedDataLength;
  });
  // Returns as soon as the navigation is committed, so that cityIsSeen can watch while the page
  // loads.
  await page.goto(address, { waitUntil: 'commit' });
  const time = await cityIsSeen(page);
  await context.close();
  return { time, bytes, requests: kinds.size };
}

/** Milliseconds from the click on a link until the map shows its pictures. Placeholders have fewer colours. */
async function cityIsSeen(page: Page) {
  // Runs again until it returns something other than 0. The map is shrunk to 64 by 64, and each
  // pixel is read as one 32-bit number, so there can be at most 4096 colours, of which more than
  // 2700 are required.
  const firstView = await page.waitForFunction(() => {
    const map = document.getElementById('ccv') as HTMLCanvasElement | null;
    if (!map?.width || !window.__zezoApi?.zezo().ready) return 0;
    const small = new OffscreenCanvas(64, 64).getContext('2d');
    small?.drawImage(map, 0, 0, 64, 64);
    const pixels = new Uint32Array(small?.getImageData(0, 0, 64, 64).data.buffer ?? new ArrayBuffer(0));
    return new Set(pixels).size > 2700 ? performance.now() : 0;
  });
  return firstView.jsonValue();
}
