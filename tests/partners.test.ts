import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { welcomeWithShop } from '../backend/testing/land.ts';
import { openGame } from './game.ts';
import { answer, press } from './player.ts';

/** Players who join own a bakery that has earned for a while. */
const game = openGame({}, async (call) => {
  await welcomeWithShop(call, 'bakery', { y: 48, hours: 3, earned: 20_000 });
});

async function openBakery(page: Page, owner: string) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate((handle) => {
    const bakery = Object.values(__zezoApi?.zezo().map ?? {}).find((tile) => tile.handle === handle);
    if (bakery) __zezoApi?.select(bakery.x, bakery.y);
  }, owner);
}

test('a player shares the rent of a bakery with a friend, who is bought out later', async () => {
  const anna = await game.visit('/', { as: '@anna' });
  const ben = await game.visit('/', { as: '@benny' });
  await openBakery(anna, '@anna');
  await press(anna, 'Take a partner');
  await answer(anna, '@benny', 'Next');
  await answer(anna, '60', 'Next');
  await anna.getByText('The most is 49.').waitFor();
  await answer(anna, '10', 'Next');
  expect(await anna.getByRole('dialog').getByRole('textbox').inputValue()).toBe('1,400');
  await answer(anna, '1,000', 'Send offer');
  await anna.getByText('Offer sent to @benny').waitFor();

  await ben.reload();
  await press(ben, 'See the offer');
  await ben.getByText("10% of @anna's Bakery").waitFor();
  await press(ben, 'Accept');
  const question = ben.getByRole('dialog', { name: "Buy 10% of @anna's Bakery for 1,000 ¢?" });
  await question.getByRole('button', { name: 'Buy' }).click();
  await ben.getByText('You are now a partner!').waitFor();
  await ben.getByText("You own 10% of @anna's Bakery").waitFor();
  await press(ben, 'Show on the map');
  await ben.locator('.ctile', { hasText: 'Shareholders' }).getByText('10% · earned 0 ¢').waitFor();

  await anna.reload();
  await openBakery(anna, '@anna');
  await anna.getByRole('button', { name: 'Sell building (+7,400 ¢)' }).waitFor();

  await press(anna, 'Menu');
  await press(anna, /Money & business/);
  await press(anna, /^🤝 ?Partners|Partners/);
  await press(anna, 'Buy back');
  await anna.getByRole('dialog').getByText('Buy back this share for 1,000 ¢?').waitFor();
  await anna.getByRole('dialog').getByRole('button', { name: 'Buy back' }).click();
  await anna.getByText('None yet.').waitFor();
});

test('an owner insures a bakery for a month', async () => {
  const cem = await game.visit('/', { as: '@cemal' });
  await openBakery(cem, '@cemal');
  await cem.getByText('Not insured.').waitFor();
  await press(cem, /Insure 4 weeks/);
  await cem
    .getByText(/Insured until \d+ \w+\. Fire, leaks and storm damage are repaired for free\./)
    .waitFor();
  await cem.getByRole('button', { name: /Extend 1 week/ }).waitFor();
});
