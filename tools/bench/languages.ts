import { type Browser, chromium, type Page } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';

const TIMES = 9;

/** What reading in Spanish costs: until the page's texts are there, and for a panel with 500 rows. */
export async function languages() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const english = await inLanguage(browser, server.address, 'en');
  const spanish = await inLanguage(browser, server.address, 'es');
  const print = (what: string, one: number, other: number) =>
    console.log(`  ${what}: ${one.toFixed(1)} ms in English, Spanish adds ${(other - one).toFixed(1)} ms`);
  print('scripts of the page at its start', english.start, spanish.start);
  print('a panel of 500 rows', english.rows, spanish.rows);
  await browser.close();
  await server.end();
  await city.remove();
}

async function inLanguage(browser: Browser, address: string, lang: string) {
  const context = await browser.newContext();
  const choice = JSON.stringify(JSON.stringify({ lang }));
  await context.addInitScript(`if (location.host) localStorage['korl-city-set'] = ${choice}`);
  const page = await context.newPage();
  // The first visit brings the texts to the device.
  await page.goto(address, { waitUntil: 'networkidle' });
  const starts: number[] = [];
  for (let visit = 0; visit < TIMES; visit++) {
    await page.reload({ waitUntil: 'domcontentloaded' });
    starts.push(await scriptTime(page));
  }
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const rows = await page.evaluate(fillPanel, TIMES);
  await context.close();
  return { start: median(starts), rows: median(rows) };
}

/** Milliseconds from the page's last markup to the end of its scripts. */
function scriptTime(page: Page) {
  return page.evaluate(() => {
    const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    return visit ? visit.domContentLoadedEventStart - visit.responseEnd : 0;
  });
}

/** Fills the panel again and again, each time with other numbers, and tells how long each took. */
async function fillPanel(times: number) {
  const panel = document.getElementById('cpanel') as HTMLElement;
  const took: number[] = [];
  for (let time = 0; time < times; time++) {
    const rows = Array.from({ length: 500 }, (_, row) => {
      const made = document.createElement('button');
      made.title = 'Buy this plot';
      for (const text of ['🏪 Lemonade Stand', `Level ${row} · ${row * 1000 + time} ¢`, `@player${row}`])
        made.append(Object.assign(document.createElement('span'), { textContent: text }));
      return made;
    });
    const began = performance.now();
    panel.replaceChildren(...rows);
    await Promise.resolve();
    panel.getBoundingClientRect();
    took.push(performance.now() - began);
  }
  return took;
}

function median(numbers: number[]) {
  return numbers.toSorted((one, other) => one - other)[Math.floor(numbers.length / 2)] ?? 0;
}
