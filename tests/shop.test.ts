import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { approveAll } from './player.ts';

const game = openGame();

async function openShop(page: Page) {
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Shop', exact: true }).click();
  return panel;
}

async function buy(page: Page, item: string) {
  const dialog = page.getByRole('dialog', { name: `Buy ${item}` });
  await dialog.getByRole('button', { name: 'Pay with $KORL' }).click();
  await page.getByText(`${item} is yours!`).first().waitFor();
}

test('a player buys a booster and a rainbow name, which others see on the map', async () => {
  const page = await game.visit('/', { as: '@shopper' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await approveAll(page);
  const panel = await openShop(page);
  await panel.getByText('+0%').waitFor();
  const booster = panel.locator('section', { hasText: 'A very good accountant' });
  await booster.getByRole('button', { name: '50,000 $KORL' }).click();
  await buy(page, 'A very good accountant');
  await booster.getByText('Owned').waitFor();
  await panel.getByText('+1.25%').first().waitFor();

  await panel.getByRole('button', { name: 'Style' }).click();
  const rainbow = panel.getByRole('button', { name: 'Rainbow' });
  await rainbow.click();
  await buy(page, 'Rainbow');
  await rainbow.filter({ hasText: 'Wearing' }).waitFor();
  const readLooks = async () =>
    (await fetch(`${game.address}/rest/v1/empire_avatars?handle=eq.@shopper`)).json();
  expect(await readLooks()).toEqual([{ handle: '@shopper', avatar: { color: 'nc_rainbow' } }]);
  await rainbow.click();
  await rainbow.filter({ hasText: 'Wear' }).and(panel.locator(':not(.on)')).waitFor();
  expect(await readLooks()).toEqual([]);
});

test("guests see a preview of the styles, or an error if these can't be loaded", async () => {
  const page = await game.visit('/');
  const panel = await openShop(page);
  await panel.getByRole('button', { name: 'Style' }).click();
  await panel.getByText('Sign in to buy and wear style items.').waitFor();
  expect(await panel.getByText('@you').count()).toBeGreaterThan(10);
  await page.route('**/empire_x_all', (route) => route.fulfill({ status: 503, body: '' }));
  await page.reload();
  await openShop(page);
  await panel.getByText('Could not load. Try again in a moment.').waitFor();
});
