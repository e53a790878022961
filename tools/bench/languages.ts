import { type Browser, chromium, type Page } from 'playwright-core';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { chromium as findChromium } from '../chromium.js';

const TIMES = 15;

/** The cost of Spanish: at the start of the page, and for a panel with 500 rows. */
export async function languages() {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });
  const english = await visitor(browser, server.address, 'en');
  const spanish = await visitor(browser, server.address, 'es');
  const print = (label: string, one: number[], other: number[]) => {
    const added = (median(other) - median(one)).toFixed(1);
    console.log(`  ${label}: ${median(one).toFixed(1)} ms in English, Spanish adds ${added} ms`);
  };
  const started = { waitUntil: 'domcontentloaded' } as const;
  const starts: [number[], number[]] = [[], []];
  // In turns, as the load of the machine changes.
  for (let visit = 0; visit < TIMES; visit++) {
    starts[0].push(await workOf(english, () => english.reload(started)));
    starts[1].push(await workOf(spanish, () => spanish.reload(started)));
  }
  print('the start of the page', ...starts);
  const rows: [number[], number[]] = [[], []];
  for (let time = 0; time < TIMES; time++) {
    rows[0].push(await workOf(english, () => english.evaluate(fillPanel, time)));
    rows[1].push(await workOf(spanish, () => spanish.evaluate(fillPanel, time)));
  }
  print('a panel of 500 rows', ...rows);
  await browser.close();
  await server.end();
  await city.remove();
}

async function visitor(browser: Browser, address: string, lang: string) {
  const context = await browser.newContext();
  const choice = JSON.stringify(JSON.stringify({ lang }));
  await context.addInitScript(`if (location.host) localStorage['korl-city-set'] = ${choice}`);
  const page = await context.newPage();
  // The first visit downloads the texts.
  await page.goto(address, { waitUntil: 'load' });
  await page.waitForFunction((to) => document.documentElement.lang === to, lang);
  return page;
}

/** The time that the page worked, in milliseconds, without the load of other programs. */
async function workOf(page: Page, step: () => Promise<unknown>) {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const worked = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0);
  };
  const before = await worked();
  await step();
  const after = await worked();
  await devTools.detach();
  return after - before;
}

/** Fills the panel, with different numbers each time. */
function fillPanel(time: number) {
  const panel = document.getElementById('cpanel') as HTMLElement;
  const rows = Array.from({ length: 500 }, (_, row) => {
    const button = document.createElement('button');
    button.title = 'Buy this plot';
    for (const text of ['🏪 Lemonade Stand', `Level ${row} · ${row * 1000 + time} ¢`, `@player${row}`])
      button.append(Object.assign(document.createElement('span'), { textContent: text }));
    return button;
  });
  panel.replaceChildren(...rows);
  return new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)));
}

function median(numbers: number[]) {
  return numbers.toSorted((one, other) => one - other)[Math.floor(numbers.length / 2)] ?? 0;
}
