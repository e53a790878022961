/*
 * Measures how long the render studio takes to turn a prompt into blocks and then into a smooth
 * picture, and how long it blocks the main thread meanwhile. Each device gets a page of its own,
 * which is slowed down only once the studio is open, and renders the wishes there one after the
 * other. timesOf measures inside the page, so messages between bench and browser don't add to the
 * times.
 */
import { chromium, type Page } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';
import { openBuilderCentre, signIn } from './signing-in.ts';

const WISHES = {
  'a teddy bear': ['a pink teddy bear with a red bow', 'Object'],
  'a castle': ['a castle with blue roofs', 'Building'],
} as const;
/** The factor by which each device is slower than this machine. */
const DEVICES = { 'a computer': 1, 'a slow phone': 6 };

/** The time until a prompt becomes blocks and a smooth picture, and the longest block of the main thread. */
export async function rendering() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const { access_token: at } = await server.join('@maker');
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  for (const [device, rate] of Object.entries(DEVICES)) {
    const viewport = rate > 1 ? { width: 360, height: 640 } : { width: 1280, height: 720 };
    const page = await browser.newPage({ viewport });
    await signIn(page, '@maker', at);
    await openBuilderCentre(page, server.address);
    await page.getByRole('button', { name: '3D Render Studio' }).click();
    await (await page.context().newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate });
    for (const [name, [wish, kind]] of Object.entries(WISHES)) {
      await page.getByRole('button', { name: kind, exact: true }).click();
      await page.getByLabel('Describe your idea').fill(wish);
      // Keeps work that the typing may set off out of the measurement.
      await page.waitForTimeout(2000);
      const { blocks, smooth, busy } = await timesOf(page);
      const times = `blocks after ${blocks.toFixed()} ms, smooth after ${smooth.toFixed()} ms`;
      console.log(`  ${name} on ${device}: ${times}; busy for ${busy.toFixed()} ms at most`);
    }
    await page.close();
  }
  await browser.close();
  await server.end();
  await city.remove();
}

/** Clicks the button. The smooth picture is rendered after the blocks. */
function timesOf(page: Page) {
  return page.getByRole('button', { name: 'Render it' }).evaluate(async (button: HTMLElement) => {
    // The state is checked once per frame, so the times are no finer than a frame.
    const frame = () => new Promise(requestAnimationFrame);
    // Its hidden state marks both moments: it is shown with the blocks and hidden again for the
    // smooth picture.
    const waiting = document.querySelector<HTMLElement>('.strender');
    let busy = 0;
    const tasks = new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) busy = Math.max(busy, duration);
    });
    // Browsers report only tasks longer than 50 ms here, so a result of 0 means that none was.
    tasks.observe({ type: 'longtask' });
    const began = performance.now();
    button.click();
    while (waiting?.hidden) await frame();
    const blocks = performance.now() - began;
    while (!waiting?.hidden) await frame();
    const smooth = performance.now() - began;
    // Long tasks are reported some time after they end, so the last ones need a moment to arrive.
    await new Promise((done) => setTimeout(done, 500));
    return { blocks, smooth, busy };
  });
}
