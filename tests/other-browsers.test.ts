import { afterAll, beforeAll, expect, test } from 'vitest';
import { type CityCopy, copyOfTheCity } from '../backend/testing/founded-city.ts';
import { type RunningServer, startServer } from '../backend/testing/running-server.ts';
import { openOther } from './other-browsers.ts';

let city: CityCopy;
let server: RunningServer;

beforeAll(async () => {
  city = await copyOfTheCity();
  server = await startServer(city.settings);
});
afterAll(async () => {
  await server.end();
  await city.remove();
});

/** Runs in the page. The areas of the map and the panel, in per cent of the window. */
function places() {
  // The prize strip appears whenever a new city pays the week's first prizes.
  document.querySelector('.prize')?.remove();
  return ['.cmapw', '#cpanel'].map((part) => {
    const { left, top, right, bottom } =
      document.querySelector(part)?.getBoundingClientRect() ?? new DOMRect();
    const share = (value: number, whole: number) => Math.round((100 * value) / whole);
    return [
      share(left, innerWidth),
      share(top, innerHeight),
      share(right, innerWidth),
      share(bottom, innerHeight),
    ];
  });
}

// On other systems, these browsers would need other drivers.
test.runIf(process.platform === 'linux').each(['WebKit', 'Firefox'] as const)(
  'in %s, a newcomer signs up, opens a shop, and finds the city again',
  async (name) => {
    const browser = await openOther(name, server.address, { width: 1280, height: 800 });
    try {
      await browser.press('Skip');
      await browser.press('Email account');
      await browser.press('Create account');
      for (const [field, text] of [
        ['Username', name.toLowerCase()],
        ['Email', `${name}@example.com`],
        ['Password', 'from another browser'],
      ] as const) {
        await browser.press(field);
        await browser.type(text);
      }
      await browser.type('\uE007');
      await browser.press('Show me');
      await browser.press('Buy this plot');
      await browser.press('Lemonade Stand');
      await browser.press('Build');
      await browser.until('a shop', () => document.body.textContent.includes('Collect your first rent'));
      const before = await browser.ask(places);
      await browser.reload();
      await browser.until(
        'the city',
        () => document.querySelector('#cpanel .cbox') && __zezoApi?.zezo().ready,
      );
      expect(await browser.ask(places)).toEqual(before);
    } finally {
      browser.close();
    }
  },
);
