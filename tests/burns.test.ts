import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { WallStreet } from '../records/money/wall-street.ts';
import { openGame } from './game.ts';

const game = openGame();

type Switches = Parameters<NonNullable<typeof testWallet>['misbehave']>[0];

function misbehave(page: Page, errors: Switches) {
  return page.evaluate((switches) => globalThis.testWallet?.misbehave(switches), errors);
}

async function visitShop(as: string) {
  const page = await game.visit('/', { as });
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await page.evaluate(() => __zezoApi?.select(37, 35));
  await page.getByRole('button', { name: 'Open the AVAX Shop' }).click();
  return page;
}

async function burn(page: Page, amount: string) {
  await page.getByPlaceholder('Amount of $KORL').fill(amount);
  await page.getByRole('button', { name: 'Burn & get coins' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Burn', exact: true }).click();
}

const waitForStatus = (page: Page, text: string) =>
  page.locator('#cpanel').getByRole('status').filter({ hasText: text }).waitFor();

test('burning $KORL brings coins, despite errors of the wallet', async () => {
  const page = await visitShop('@burner');
  await page.getByRole('button', { name: 'Burn & get coins' }).click();
  await waitForStatus(page, 'Enter an amount of $KORL.');
  const refusals: [Switches, amount: string, text: string][] = [
    [{ approve: 'yes', switching: 'ignored' }, '1000', 'Your wallet is still on another network.'],
    [{ approve: 'no' }, '1000', 'You cancelled the burn.'],
    [{ approve: 'yes' }, '250,001', "You don't have that much $KORL in this wallet."],
  ];
  for (const [errors, amount, text] of refusals) {
    await misbehave(page, errors);
    await burn(page, amount);
    await waitForStatus(page, text);
  }

  await misbehave(page, { approve: 'yes', sending: 'lost' });
  await burn(page, '2000');
  await waitForStatus(page, 'Your burn is not counted yet.');
  // The burn may still succeed. The amount is cleared, so that another press doesn't repeat it.
  expect(await page.getByPlaceholder('Amount of $KORL').inputValue()).toBe('');
  await misbehave(page, { approve: 'yes' });
  await burn(page, '1000');
  await waitForStatus(page, 'Burned 1,000 $KORL');
  await page.getByText('@burner · just now').waitFor();
  // The first burn is still pending.
  await page.getByRole('button', { name: 'Finish my last burn' }).waitFor();
  await misbehave(page, { approve: 'yes', sending: 'unanswered' });
  await burn(page, '500.5');
  await waitForStatus(page, 'Burned 501 $KORL');
});

test('a burn counts even if the page was closed meanwhile', async () => {
  const page = await visitShop('@leaver');
  const burned = () =>
    game.ask<WallStreet>('/rest/v1/rpc/empire_wallstreet').then((answer) => answer.burned.korl);
  const before = await burned();
  await misbehave(page, { approve: 'yes', sending: 'unanswered' });
  await burn(page, '70000');
  await waitForStatus(page, 'Confirm the burn in your wallet…');
  await page.waitForTimeout(1000);
  await page.close();
  await expect.poll(burned).toBe(before + 70_000);
});
