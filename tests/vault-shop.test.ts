import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { approveAll, press, tryAgain } from './player.ts';

/** Nine of ten diamonds are sold. */
const game = openGame({}, async (call) => {
  await call.all`insert into furniture (code, owner)
    select 'vx_diamond', (select id from players where is_bot limit 1) from generate_series(1, 9)`;
});

async function openVault(as: string) {
  const page = await game.visit('/', { as, viewport: { width: 1280, height: 800 } });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await approveAll(page);
  await press(page, 'Menu');
  await press(page, /\$KORL & crypto/);
  await press(page, /Storage & trades/);
  await page.getByText('Nothing here yet.').waitFor();
  await press(page, 'Vault Shop');
  const diamond = page.locator('article', { hasText: 'The big one' });
  await diamond.getByText('1 of 10 left').waitFor();
  return { page, diamond };
}

test('the last diamond goes to the first player who pays, and can be auctioned from storage', async () => {
  const anna = await openVault('@anna');
  const ben = await openVault('@benny');
  await anna.diamond.getByRole('button', { name: 'Buy' }).click();
  const payment = anna.page.getByRole('dialog', { name: 'Buy The big one' });
  await payment.waitFor();
  await ben.diamond.getByRole('button', { name: 'Buy' }).click();
  await ben.page.getByText('Someone is paying for this right now.').waitFor();
  await payment.getByRole('button', { name: 'Pay with $KORL' }).click();
  await anna.page.getByText('The big one is in your storage!').waitFor();
  await anna.diamond.getByText('You own 1').waitFor();
  await ben.diamond.getByText('Sold out').waitFor();
  expect(await ben.diamond.getByRole('button').count()).toBe(0);

  await press(anna.page, 'My storage');
  await anna.page.getByText('1 in storage, 1 / 200 owned').waitFor();
  await press(anna.page, 'Sell at the Auction House');
  await anna.page.locator('.cdeal', { hasText: 'The big one' }).waitFor();
});

test('a lost connection is explained, and can be retried', async () => {
  const page = await game.visit('/', { as: '@cemal' });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.route('**/empire_storage', (route) => route.abort());
  await press(page, 'Menu');
  await press(page, /\$KORL & crypto/);
  await press(page, /Storage & trades/);
  await page.getByRole('button', { name: 'Try again' }).waitFor();
  await page.unroute('**/empire_storage');
  await tryAgain(page);
  await page.getByText('Nothing here yet.').waitFor();
});
