import { expect, test } from 'vitest';
import { openGame } from './game.ts';

const game = openGame();

test("shares from the Nasdaq Tower also appear on Wall Street, and can't be sold at once", async () => {
  const page = await game.visit('/', { as: '@trader' });
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('searchbox').fill('bitcoin');
  await page.getByRole('button', { name: 'Nasdaq Tower' }).click();
  await page.getByRole('button', { name: 'Crypto', exact: true }).click();
  await page.getByRole('button', { name: /^BTC/ }).click();
  const amount = page.getByRole('textbox', { name: 'Coins' });
  expect(await amount.inputValue()).toBe('1000');
  await amount.fill('99');
  await page.getByRole('button', { name: 'Buy BTC' }).click();
  await page.getByText('The least is 100.').waitFor();
  await amount.fill('2.000');
  await page.getByRole('button', { name: 'Buy BTC' }).click();
  await page.getByText('Do you mean 2 or 2,000?').waitFor();
  await amount.fill('2000');
  await page.getByRole('button', { name: 'Buy BTC' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Buy' }).click();
  await page.getByText(/You own 0\.\d{6} more BTC/).waitFor();
  await page.getByText(/you own 1,9\d\d ¢/).waitFor();

  await page.evaluate(() => __zezoApi?.panel('stocks'));
  await page.getByText(/^Bought BTC @ \$/).waitFor();
  await page.getByRole('button', { name: 'Sell all BTC' }).click();
  await page.getByText('Hold a fresh buy for at least 15 minutes before you sell.').waitFor();

  const guest = await game.visit('/');
  await guest.waitForFunction(() => __zezoApi?.zezo().ready);
  await guest.evaluate(() => __zezoApi?.panel('nasdaq'));
  await guest.getByRole('button', { name: /^NVDA/ }).waitFor();
  const prices = await guest.locator('#cpanel').getByText(/^\$/).allInnerTexts();
  expect(prices.length).toBeGreaterThan(20);
  expect(prices.filter((price) => !/\.\d\d/.test(price))).toEqual([]);
});
