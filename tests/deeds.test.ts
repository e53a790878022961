import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { answer, approveAll, press, waitForMessage, waitForText } from './player.ts';

const game = openGame();

test('a spire is bought from the city, bid for and sold to another player, and both see its new owner', async () => {
  const anna = await player('@anna');
  await press(anna, 'Menu');
  await press(anna, /Build & property/);
  await press(anna, /Deeds/);
  const spire = anna.locator('.cbox', { hasText: 'Diamond District Spire' });
  await spire.getByRole('button', { name: 'Show' }).click();
  const card = (page: Page) => page.locator('#ctile');
  await card(anna).getByRole('button', { name: 'Buy deed for 4.1666 AVAX' }).click();
  await waitForText(anna, 'Bought!');
  await expect.poll(() => owner(anna)).toBe('@anna');
  await card(anna).getByText('/day with all bonuses').waitFor();

  const ben = await player('@benny');
  await select(ben);
  await card(ben).getByRole('button', { name: 'Make an offer' }).click();
  await answer(ben, '12.5', 'Offer');
  await waitForText(ben, 'Write a whole number');
  await answer(ben, '90,000', 'Offer');
  await waitForText(ben, 'The least is 250,000.');
  await answer(ben, '250,000', 'Offer');
  await card(ben).getByText('You bid 250,000 $KORL').waitFor();

  await select(anna);
  await card(anna).getByText('@benny bids 250,000 $KORL').waitFor();
  await card(anna).getByRole('button', { name: 'Sell deed' }).click();
  const price = anna.getByRole('dialog').getByRole('textbox');
  await expect.poll(() => price.inputValue()).toBe('250,000');
  await answer(anna, '375,000', 'Sell');
  await waitForText(anna, /The most is 25\d,\d{3}\./);
  await answer(anna, '250,000', 'Sell');
  await card(anna).getByText('For sale: 250,000 $KORL').waitFor();

  await ben.reload();
  await ben.waitForFunction(() => __zezoApi?.zezo().me);
  await select(ben);
  await card(ben).getByRole('button', { name: 'Cancel my offer' }).click();
  await card(ben).getByText('You bid').waitFor({ state: 'detached' });
  await card(ben).getByRole('button', { name: 'Buy for 250,000 $KORL' }).click();
  await expect.poll(() => owner(ben)).toBe('@benny');

  await anna.reload();
  await expect.poll(() => owner(anna)).toBe('@benny');
});

test("players are asked before they pay with another player's wallet", async () => {
  // Uses another wallet account, as the first one holds the play money of another player.
  const other = await player('@other', [0, 1]);
  const wallet = await other.evaluate(() => localStorage['test-wallet']);
  const page = await game.visit('/', { as: '@cemal' });
  await page.evaluate((playMoney) => {
    localStorage['test-wallet'] = playMoney;
    testWallet?.misbehave({ approve: 'yes' });
  }, wallet);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('deeds'));
  await press(page, 'Show');
  await press(page, /Buy deed/);
  await press(page, 'Continue');
  const question = page.getByRole('dialog', { name: 'This wallet is linked to another account.' });
  await question.getByText('the deed won’t be yours in the city').waitFor();
  await question.getByRole('button', { name: 'Cancel' }).click();
  await question.waitFor({ state: 'detached' });
});

test('a guest is asked to join before they pay for a deed', async () => {
  const guest = await game.visit('/');
  await guest.waitForFunction(() => __zezoApi?.zezo().ready);
  await guest.evaluate(() => __zezoApi?.panel('deeds'));
  await press(guest, 'Show');
  await press(guest, /Buy deed/);
  await waitForMessage(guest, 'Sign in');
});

async function player(name: string, accounts: (0 | 1)[] = []) {
  const page = await game.visit('/', { as: name });
  await approveAll(page);
  for (const account of accounts) await page.evaluate((number) => testWallet?.useAccount(number), account);
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.go('holder'));
  await press(page, /Link my wallet/);
  await waitForText(page, 'Wallet linked');
  return page;
}

function select(page: Page) {
  return page.evaluate(() => __zezoApi?.select(6, 13));
}

function owner(page: Page) {
  return page.evaluate(() => __zezoApi?.zezo().map['6,13']?.handle);
}
