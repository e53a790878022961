import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { tryAgain } from './player.ts';

const game = openGame();

test('a player burns $5 for the five gems of a crown, and wears it for all to see', async () => {
  const page = await game.visit('/', { as: '@queen' });
  // The price changes slightly before the burn starts.
  await page.route('**/vobble_prices*', async (route) => {
    const prices: { price: number }[] = await (await route.fetch()).json();
    return route.fulfill({ json: prices.map((each) => ({ ...each, price: 1.003 * each.price })) });
  });
  await page.reload();
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => {
    globalThis.testWallet?.misbehave({ approve: 'yes' });
    __zezoApi?.panel('style');
  });
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Get gems' }).click();
  await panel.getByRole('button', { name: /^\$5\b/ }).click();
  await panel.getByText(/≈ (5|10) gems/).waitFor();
  await panel.getByRole('button', { name: 'Burn & get gems' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Burn', exact: true }).click();
  await panel
    .getByRole('status')
    .filter({ hasText: /(5|10) gems/ })
    .waitFor();

  await page.evaluate(() => __zezoApi?.panel('style'));
  const crown = panel.getByRole('button', { name: 'Weekday crown' });
  await crown.click();
  await page.getByRole('dialog').getByRole('button', { name: 'Buy' }).click();
  await crown.filter({ hasText: 'Apply' }).click();
  await crown.filter({ hasText: 'Remove' }).waitFor();
  const answer = await fetch(`${game.address}/rest/v1/empire_avatars?select=*`);
  expect(await answer.json()).toContainEqual({ handle: '@queen', avatar: { hat: 'hat_crown' } });
});

test("styles that couldn't be loaded can be requested again", async () => {
  const page = await game.visit('/', { as: '@patient' });
  await page.route('**/empire_cosmetics*', (route) => route.fulfill({ status: 503, body: '' }));
  await page.reload();
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('style'));
  await page.getByText('The styles could not be loaded').waitFor();
  await page.unroute('**/empire_cosmetics*');
  await tryAgain(page);
  await page.getByRole('button', { name: 'Weekday crown' }).waitFor();
});
