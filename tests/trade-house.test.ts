import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { approveAll } from './player.ts';

const game = openGame();

async function tradeHouse(page: Page) {
  await approveAll(page);
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Menu', exact: true }).click();
  await panel.getByRole('button', { name: '$KORL & crypto' }).click();
  await panel.getByRole('button', { name: 'Trade House' }).click();
  return panel;
}

/** Selects ETH from the wallet's tokens, and requests a price. */
async function offer(page: Page, amount: string) {
  const panel = await tradeHouse(page);
  await panel.getByRole('button', { name: "AVAX on the city's own chain" }).click();
  await page.getByRole('dialog', { name: 'Pay with' }).getByRole('button', { name: /^ETH/ }).click();
  await panel.getByLabel('Amount').fill(amount);
  await panel.getByText(/You get ≈ \d/).waitFor();
  return panel;
}

test("ETH buys $KORL, and a late response doesn't change the price", async () => {
  const page = await game.visit('/', { as: '@ethan' });
  let release = () => {};
  const slow = new Promise<void>((done) => {
    release = done;
  });
  await page.route(/lifi\/quote.*fromAmount=1500000000000000000/, async (route) => {
    await slow;
    await route.continue();
  });
  const panel = await tradeHouse(page);
  const request = page.waitForRequest(/lifi\/quote/);
  await panel.getByLabel('Amount').fill('1,5');
  await request;
  await panel.getByLabel('Amount').fill('');
  await offer(page, '0,01');
  const price = await panel.getByText(/You get ≈/).textContent();
  const old = page.waitForResponse(/fromAmount=1500000000000000000/);
  release();
  await old;
  expect(await panel.getByText(/You get ≈/).textContent()).toBe(price);
  await panel.getByRole('button', { name: 'Buy $KORL' }).click();
  await panel.getByText("Done! Your $KORL is in your wallet on the city's own chain").waitFor();
});

test('an outdated price is requested again before a wallet pays it', async () => {
  const page = await game.visit('/', { as: '@patient' });
  await page.clock.install();
  const panel = await offer(page, '0.01');
  await page.clock.setSystemTime(Date.now() + 3_600_000);
  const request = page.waitForRequest(/lifi\/quote/);
  await panel.getByRole('button', { name: 'Buy $KORL' }).click();
  await request;
});

test('a purchase continues on the next visit if the page is closed', async () => {
  const page = await game.visit('/', { as: '@leaver' });
  await page.route(/lifi\/status/, (route) => route.fulfill({ json: { status: 'PENDING' } }));
  const panel = await offer(page, '0.01');
  await panel.getByRole('button', { name: 'Buy $KORL' }).click();
  await panel.getByText("Bridging to the city's own chain… (in progress)").waitFor();
  await page.reload();
  await page.unroute(/lifi\/status/);
  await tradeHouse(page);
  await panel.getByText("Done! Your $KORL is in your wallet on the city's own chain").waitFor();
});

test('a purchase with an unknown transaction only blocks the next one for some minutes', async () => {
  const page = await game.visit('/', { as: '@hurry' });
  await page.clock.install();
  await page.route(/lifi\/status/, (route) => route.fulfill({ json: { status: 'NOT_FOUND' } }));
  // Wallets may resend a transaction with another hash.
  await page.evaluate(() => {
    const left = { tx: `0x${'12'.repeat(32)}`, from: 1, at: Date.now() - 7_200_000 };
    localStorage.setItem('korl-trade-way', JSON.stringify(left));
  });
  const panel = await tradeHouse(page);
  const buy = panel.getByRole('button', { name: 'Buy $KORL' });
  expect(await buy.isEnabled()).toBe(false);
  await panel.getByLabel('Amount').fill('2');
  while (!(await panel.getByText('Still on its way').isVisible())) await page.clock.runFor(5000);
  await expect.poll(() => buy.isEnabled()).toBe(true);
  expect(await panel.getByLabel('Amount').inputValue()).toBe('2');
  expect(await page.evaluate(() => localStorage.getItem('korl-trade-way'))).toBeNull();
});
