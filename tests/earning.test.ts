import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { approveAll, tokenOf } from './player.ts';

const game = openGame();
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** Gives the player a shop and its first rent, which ends the guidance for newcomers. */
async function settle(page: Page) {
  const token = await tokenOf(page);
  const done = (name: string, body: object) =>
    game.ask(`/rest/v1/rpc/${name}`, body, token).then(
      () => true,
      () => false,
    );
  for (let place = 0; place < 6400; place++) {
    const plot = { p_x: place % 80, p_y: Math.floor(place / 80) };
    if (!(await done('empire_buy_land', plot))) continue;
    expect(await done('empire_build', { ...plot, p_item: 'lemonade' })).toBe(true);
    return expect.poll(() => done('empire_collect', {})).toBe(true);
  }
}

test('the daily reward opens once a day, after the intro', async () => {
  const page = await game.visit('/', {
    as: '@greeted',
    isNew: true,
    timezoneId: 'America/New_York',
    ...phone,
  });
  const greeting = page.getByRole('dialog', { name: 'Daily login reward' });
  await settle(page);
  await page.reload();
  // Players with a shop only see the intro on request. Here it opens while the greeting is loading.
  await page
    .getByRole('button', { name: 'Replay the intro' })
    .evaluate((button: HTMLElement) => button.click());
  await page.waitForTimeout(4500);
  expect(await greeting.count()).toBe(0);
  await page.getByRole('button', { name: 'Skip' }).click();
  await greeting.getByRole('button', { name: 'Claim 1,000 ¢' }).click();
  await page.getByText('+1,000 coins · day 1 streak').waitFor();
  await greeting.waitFor({ state: 'detached' });

  await page.evaluate(() => __zezoApi?.go('earn'));
  await page.getByText(/Come back (tomorrow )?from 1[89]:00 for day 2\./).waitFor();
  await page.getByRole('button', { name: 'Claim +500' }).first().click();
  await page.getByText('1 / 8 done').waitFor();
});

test('linking a wallet starts the week for its bonus', async () => {
  const page = await game.visit('/', { as: '@saver', ...phone });
  await approveAll(page);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.go('earn'));
  await page.getByRole('button', { name: 'Link my Tessel Wallet' }).click();
  await page.getByRole('button', { name: 'Start my 7 days' }).click();
  await page.getByText('Started: your wallet holds $').waitFor();
  await page.getByText('Holding: bonus in').waitFor();
});

test.each([
  ['cannot tell', 503],
  ['is slow', 200],
])('if the server %s, known data stays and is requested only once', async (_, status) => {
  const page = await game.visit('/', { as: `@patient${status}` });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.go('earn'));
  await page.getByText('0 / 12 today').waitFor();
  let requests = 0;
  await page.route('**/empire_earn', async (route) => {
    requests++;
    if (status !== 200) return route.fulfill({ status, body: '' });
    await new Promise((resolve) => setTimeout(resolve, 300));
    return route.continue();
  });
  const countRequests = async () => {
    requests = 0;
    await page.evaluate(async () => {
      const { now } = Date;
      Date.now = () => now() + 20_000;
      __zezoApi?.go('earn');
      await new Promise((resolve) => setTimeout(resolve, 100));
      __zezoApi?.go('earn');
    });
    await page.waitForTimeout(2000);
    return requests;
  };
  // An earlier request may still be running.
  await expect.poll(countRequests).toBe(1);
  await page.getByText('0 / 12 today').waitFor();
});
