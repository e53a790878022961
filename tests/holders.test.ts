import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { waitForText } from './player.ts';

const game = openGame();
/** Selector of the contract call that reads a player's locks. */
const LOCKS_OF_OWNER = '0x29ff3ac7';
type Switches = Parameters<NonNullable<typeof testWallet>['misbehave']>[0];

function misbehave(page: Page, errors: Switches = {}) {
  return page.evaluate((switches) => testWallet?.misbehave({ approve: 'yes', ...switches }), errors);
}

function press(page: Page, name: string | RegExp) {
  return page.locator('#cpanel').getByRole('button', { name }).first().click();
}

function rent(page: Page) {
  return page.evaluate(() => __zezoApi?.zezo().me?.rent ?? 0);
}

async function lock(page: Page, amount: string, days: number) {
  await press(page, `${days} days`);
  await page.getByPlaceholder('Amount of $KORL').fill(amount);
  await press(page, /^Lock$/);
}

/** Locks $KORL in the city's previous contract. */
function lockAsBefore(page: Page) {
  return page.evaluate(async () => {
    const ask = (method: string, ...params: unknown[]) => ethereum?.request({ method, params });
    const from = ((await ask('eth_accounts')) as string[] | undefined)?.[0];
    const word = (value: string | number) => BigInt(value).toString(16).padStart(64, '0');
    const { korlToken, oldCityLock } = SETTINGS;
    const allow = `0x095ea7b3${word(oldCityLock)}${word(7e18)}`;
    await ask('eth_sendTransaction', { from, to: korlToken, data: allow });
    await ask('eth_sendTransaction', { from, to: oldCityLock, data: `0x1338736f${word(7e18)}${word(30)}` });
  });
}

test('locked $KORL raises the rent until it is withdrawn, despite errors of the wallet', async () => {
  const page = await game.visit('/', { as: '@locker' });
  await misbehave(page);
  await press(page, 'Show me');
  await press(page, 'Buy this plot');
  await press(page, /^Lemonade Stand/);
  await page.getByRole('dialog').getByRole('button', { name: 'Build', exact: true }).click();
  await expect.poll(() => rent(page)).toBeGreaterThan(0);
  await press(page, 'Menu');
  await press(page, /\$KORL & crypto/);
  await press(page, /Holder perks/);
  await page.getByRole('button', { name: /^Lock$/, disabled: true }).click({ force: true });
  await waitForText(page, 'Link your wallet first');
  let answer = () => {};
  const later = new Promise<void>((done) => {
    answer = done;
  });
  const holdBack = (route: Route) => later.then(() => route.continue());
  await page.route('**/rpc/empire_me', holdBack);
  await page.route('**/outside/chain', (route, request) =>
    request.postData()?.includes(LOCKS_OF_OWNER) ? holdBack(route) : route.continue(),
  );
  await press(page, 'Link my wallet');
  await waitForText(page, 'Wallet linked.');

  const refusals: [Switches, amount: string, text: string][] = [
    [{}, 'all', 'Write a number, like 1,500.'],
    [{ switching: 'ignored' }, '100,000', 'Your wallet is still on another network.'],
    [{ approve: 'no' }, '100,000', 'You cancelled.'],
    [{}, '250,001', 'Not enough $KORL in this wallet.'],
  ];
  for (const [errors, amount, text] of refusals) {
    await misbehave(page, errors);
    await lock(page, amount, 30);
    await waitForText(page, text);
  }
  // The perks follow the linked wallet, even before the city and the locks are read again.
  answer();
  const before = await rent(page);
  await misbehave(page, { sending: 'unanswered' });
  await lock(page, '100,000', 30);
  await waitForText(page, 'Locked for 30 days.');
  await expect.poll(() => rent(page)).toBeGreaterThan(1.2 * before);

  await misbehave(page);
  await lockAsBefore(page);
  await page.evaluate(() =>
    ethereum?.request({ method: 'wallet_switchEthereumChain', params: [{ chainId: '0x4b4f5245' }] }),
  );
  await page.reload();
  await press(page, 'Holder perks');
  await waitForText(page, 'Your locks (old $KORL)');
  await page.getByText('unlocks').nth(1).waitFor();
  expect(await page.getByRole('button', { name: 'Withdraw' }).count()).toBe(0);

  await game.advanceDays(page, 31);
  await press(page, 'Refresh now');
  // Compares the multiplier, as the rent itself changes with the Nasdaq.
  await expect.poll(() => page.evaluate(() => __zezoApi?.zezo().me?.perks?.lockmult)).toBe(1);
  for (const amount of ['100,000 $KORL', '7 $KORL']) {
    await press(page, 'Withdraw');
    await waitForText(page, 'Withdrawn. Your $KORL is back.');
    await page.getByText(amount, { exact: true }).waitFor({ state: 'detached' });
  }
  expect(await page.evaluate(() => __zezoApi?.zezo().me?.perks)).toMatchObject({ hold: 250_000, tier: 1 });
});
