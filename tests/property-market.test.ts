import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { haveEarned } from './earned.ts';
import { openFirstShop } from './first-shop.ts';
import { openGame } from './game.ts';
import { type Point, select } from './on-the-map.ts';
import { answer, approveAll, press, pressExactly, tokenOf, waitForText } from './player.ts';

const game = openGame({}, haveEarned('@cemal'));

test('a shop is sold for coins, and then for $KORL', async () => {
  const anna = await player('@anna');
  const shop = await openShop(anna);
  await linkWallet(anna);
  await select(anna, shop);
  // The dialog loads on demand. A double press only opens it once.
  await anna.getByRole('button', { name: 'Sell on the market' }).dblclick();
  await answer(anna, '99', 'Next');
  // Prices below the shop's value could be hidden gifts.
  await waitForText(anna, /The least is [\d,]+\./);
  await answer(anna, '6,000', 'Next');
  await answer(anna, '2,000', 'Sell');
  await waitForText(anna, 'Listed for 6,000 ¢ or 2,000 $KORL');
  await anna.close();

  const ben = await player('@benny');
  await openMarket(ben);
  await ben.locator('.cdeal', { hasText: '@anna' }).getByRole('button', { name: 'Show on the map' }).click();
  await ben.locator('.ctile').getByRole('button', { name: 'Buy 6,000 ¢' }).click();
  await ben.getByRole('dialog').getByRole('button', { name: 'Buy' }).click();
  await waitForText(ben, "It's yours!");
  await expect.poll(() => owner(ben, shop)).toBe('@benny');

  await linkWallet(ben);
  await select(ben, shop);
  await pressExactly(ben, 'Sell on the market');
  await answer(ben, '', 'Next');
  await answer(ben, '2,000', 'Sell');
  await waitForText(ben, 'Listed for 2,000 $KORL');
  await ben.close();

  const cem = await player('@cemal');
  await openMarket(cem);
  const deal = cem.locator('.cdeal', { hasText: '@benny' });
  await deal.getByRole('button', { name: '2,000 $KORL' }).click();
  await pressExactly(cem, 'Continue');
  await waitForText(cem, 'Paid in $KORL');
  await expect.poll(() => owner(cem, shop)).toBe('@cemal');
  await deal.waitFor({ state: 'detached' });
});

async function player(name: string) {
  const page = await game.visit('/', { as: name });
  await approveAll(page);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  return page;
}

async function linkWallet(page: Page) {
  await pressExactly(page, 'Menu');
  await press(page, /\$KORL & crypto/);
  await press(page, /Holder perks/);
  await press(page, /Link my wallet/);
  await waitForText(page, 'Wallet linked');
}

async function openShop(page: Page) {
  const shop = await openFirstShop(game, await tokenOf(page));
  await page.reload();
  await page.waitForFunction(() => __zezoApi?.zezo().me?.tiles);
  return shop;
}

async function openMarket(page: Page) {
  await pressExactly(page, 'Menu');
  await press(page, /Build & property/);
  await press(page, /Property market/);
}

function owner(page: Page, { x, y }: Point) {
  return page.evaluate((key) => __zezoApi?.zezo().map[key]?.handle, `${x},${y}`);
}
