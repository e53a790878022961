import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { tryAgain } from './player.ts';

const game = openGame();

test('a player burns $KORL for gems, buys a crown and wears it for all to see', async () => {
  const page = await game.visit('/', { as: '@queen' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => {
    globalThis.testWallet?.misbehave({ approve: 'yes' });
    __zezoApi?.panel('style');
  });
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Get gems' }).click();
  await page.getByPlaceholder('Amount of $KORL').fill('240000');
  await panel.getByText(/≈ \d+ gems/).waitFor();
  await panel.getByRole('button', { name: 'Burn & get gems' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Burn', exact: true }).click();
  await panel.getByRole('status').filter({ hasText: 'gems' }).waitFor();

  await page.evaluate(() => __zezoApi?.panel('style'));
  const crown = panel.getByRole('button', { name: 'Weekday crown' });
  await crown.click();
  await page.getByRole('dialog').getByRole('button', { name: 'Buy' }).click();
  await crown.filter({ hasText: 'Apply' }).click();
  await crown.filter({ hasText: 'Remove' }).waitFor();
  const seen = await fetch(`${game.address}/rest/v1/empire_avatars?select=*`);
  expect(await seen.json()).toContainEqual({ handle: '@queen', avatar: { hat: 'hat_crown' } });
});

test('styles that could not be read can be asked for again', async () => {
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
