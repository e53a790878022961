import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { approveAll, press, waitForMessage, waitForText } from './player.ts';

const game = openGame();

async function fly(page: Page, world: number, name: string) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('airport'));
  await press(page, `Visit ${name}`);
  await page.waitForFunction((number) => __zezoApi?.zezo().world === number, world);
  await page.locator('.ctabs').getByRole('button', { name }).click();
}

async function buy(page: Page, thing: string, payment: string) {
  await approveAll(page);
  await press(page, 'Show me a free lot');
  const card = page.locator('#ctile');
  await card.locator('section', { hasText: thing }).getByRole('button').click();
  await press(page, payment);
}

/** Waits for a text on the card of the first lot. */
async function reading(page: Page, text: string) {
  await page.evaluate(() => __zezoApi?.select(507, 515));
  await page.locator('#ctile').getByText(text).waitFor();
}

test("two players build on the far maps, see each other's buildings, and earn from guests", async () => {
  const anna = await game.visit('/', { as: '@Anna' });
  const ben = await game.visit('/', { as: '@Ben', viewport: { width: 360, height: 640 }, hasTouch: true });
  await fly(anna, 5, 'Vude Dadu');
  await buy(anna, 'Ski chalet', 'Pay with $KORL');
  await waitForMessage(anna, 'Ski chalet is yours!');
  await reading(anna, 'Yours');

  await fly(ben, 6, 'Vuvu Rud');
  await buy(ben, 'Night club', 'Pay with AVAX');
  await press(ben, 'Continue');
  await waitForMessage(ben, 'Night club is yours!');
  await waitForText(ben, 'Yours · lot 1');

  await fly(ben, 5, 'Vude Dadu');
  await reading(ben, 'Owned by @Anna');
  await ben.getByText('adds +0.2% to their empire bonus').waitFor();
  await fly(anna, 6, 'Vuvu Rud');
  await reading(anna, 'Owned by @Ben');

  await anna.evaluate(() => __zezoApi?.panel('earn'));
  await press(anna, 'Collect 501 ¢');
  await waitForMessage(anna, 'Your maps paid +501 coins');
});

test('guests see the prices on the far maps, and how to get $KORL', async () => {
  const page = await game.visit('/');
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.evaluate(() => __zezoApi?.go('neon'));
  await page.waitForFunction(() => __zezoApi?.zezo().world === 6);
  await press(page, 'Show me a free lot');
  const card = page.locator('#ctile');
  await card.getByRole('button', { name: '12,500 $KORL' }).click();
  await waitForMessage(page, 'Sign in');
  await card.getByText('What is $KORL, and how do I get it?').click();
  await card.getByRole('button', { name: 'Link my wallet' }).waitFor();
  expect(await card.locator('img').count()).toBe(3);
});
