import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { tap } from './on-the-map.ts';
import { press } from './player.ts';

const game = openGame({}, (call) => welcomeWithShop(call, 'ck_shop', { earned: 20_000 }));
const phone = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true };

test.each([
  [
    'the card of an own shop',
    (page: Page) => tap(page, { x: 40, y: 40 }),
    'Sell building',
    /rest|parts/,
    '#ctile:has-text("Hire workers") >> text=Not insured',
  ],
  [
    'Agents',
    (page: Page) => page.evaluate(() => __zezoApi?.panel('agents')),
    'Agent shops',
    /rest/,
    '.cahub .caline',
  ],
  ['Social', (page: Page) => page.evaluate(() => __zezoApi?.panel('soc')), 'Messages', /rest/, '.cheard li'],
])("late content on %s doesn't move the buttons", async (_, open, name, delayed, lateContent) => {
  const page = await game.visit('/', { as: '@thumb', ...phone });
  await press(page, 'Home');
  await page.getByText('Let an agent collect your rent').waitFor();
  let answer = () => {};
  const later = new Promise<void>((done) => {
    answer = done;
  });
  await page.route(delayed, (route) => later.then(() => route.continue()).catch(() => {}));
  await open(page);
  const panel = page.locator('#cpanel');
  const button = panel.getByRole('button', { name }).first();
  const place = () => button.evaluate((element) => element.getBoundingClientRect().top);
  await button.waitFor();
  // Waits until the sheet is open.
  await panel.evaluate((sheet) => Promise.all(sheet.getAnimations().map(({ finished }) => finished)));
  // While it is being replaced, the button has no position.
  const before = await vi.waitUntil(place, { timeout: 10_000 });
  answer();
  await page.locator(lateContent).first().waitFor();
  await expect.poll(place, { timeout: 2000 }).toBe(before);
});
