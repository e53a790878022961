import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { ExchangeMe } from '../records/agents/zezo-exchange.ts';
import { openGame } from './game.ts';
import { approveAll, press, pressExactly, tokenOf, waitForMessage, waitForText } from './player.ts';

// Newcomers aren't sent there before their first rent.
const game = openGame({}, (call) => call.all`alter table players alter column earned set default 1000`);

async function investor(as: string) {
  const page = await game.visit('/', { as });
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  await approveAll(page);
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Menu', exact: true }).click();
  await panel.getByRole('button', { name: 'Money & business' }).click();
  await panel.getByRole('button', { name: 'Zezo Exchange' }).click();
  await pressExactly(page, 'Link your wallet');
  // The text is there from the start, so this waits for the button.
  await page.getByRole('button', { name: 'Set your limits' }).waitFor();
  return page;
}

/** The player's data on the server. */
async function own(page: Page) {
  return game.ask<ExchangeMe>('/rest/v1/rpc/exchange_me', {}, await tokenOf(page));
}

test('a player without limits is led to them and back, buys a share, and sells it to another player', async () => {
  const ada = await investor('@ada');
  await pressExactly(ada, 'Trade');
  const [company, price] = [ada.getByLabel('Company'), ada.getByLabel('Price per share')];
  // A price that has to be corrected only applies to this company.
  await price.fill('1.500');
  await company.selectOption({ index: 1 });
  expect(await price.inputValue()).not.toBe('1.500');
  await company.selectOption({ index: 0 });
  await pressExactly(ada, 'Place order');
  await waitForText(ada, 'Your order waits');
  await ada.evaluate(() => testWallet?.misbehave({ approve: 'no' }));
  await pressExactly(ada, 'Save limits (30 days)');
  await expect.poll(() => ada.getByRole('button', { name: 'Save limits' }).isEnabled()).toBe(true);
  await approveAll(ada);
  await pressExactly(ada, 'Save limits (30 days)');
  await pressExactly(ada, 'Place order');
  await waitForText(ada, 'You own 1 AIR share.');

  await pressExactly(ada, 'Sell');
  await ada.getByLabel('Price per share').fill('49');
  await pressExactly(ada, 'Place order');
  await waitForMessage(ada, 'Sell order placed.');
  const ben = await investor('@ben');
  await pressExactly(ben, 'Set your limits');
  await ben.getByLabel('Max per trade').fill('100');
  await ben.getByLabel('Max per day').fill('5OO');
  await pressExactly(ben, 'Save limits (30 days)');
  await waitForText(ben, 'Write a number, like 1,500.');
  await ben.getByLabel('Max per day').fill('500');
  await pressExactly(ben, 'Save limits (30 days)');
  await waitForMessage(ben, 'Limits saved');
  await pressExactly(ben, 'Trade');
  await waitForText(ben, 'You pay up to 49.00 $KORL');
  await pressExactly(ben, 'Place order');
  await waitForText(ben, 'You own 1 AIR share.');
  await pressExactly(ada, 'My orders');
  await waitForText(ada, 'Sold 1 AIR for 46.55 $KORL');
});

test('unsaved rules survive the trades of others, and the agent follows them until it is stopped', async () => {
  const page = await investor('@cem');
  await pressExactly(page, 'Set your limits');
  await page.getByLabel('Max per trade').fill('500');
  await page.getByLabel('Max per day').fill('500');
  await pressExactly(page, 'Save limits (30 days)');
  await waitForMessage(page, 'Limits saved');
  await pressExactly(page, 'Trading agent');
  await pressExactly(page, 'Add a rule');
  await page.getByLabel('Buy at or below').fill('55');
  // An empty field means no limit.
  await page.getByLabel('Max shares').fill('');
  await page.getByLabel('Budget in $KORL').fill('300');
  // The panel is rebuilt, as after each trade.
  await pressExactly(page, 'Market');
  await pressExactly(page, 'Trading agent');
  expect(await page.getByLabel('Buy at or below').inputValue()).toBe('55');
  await pressExactly(page, 'Switch the agent on');
  await waitForMessage(page, 'Trading agent is on');
  await expect.poll(async () => (await own(page)).holdings).toMatchObject([{ code: 'AIR', n: 5 }]);
  await waitForText(page, 'What your agent did');

  // Earlier spending doesn't count towards the budget of new rules.
  await pressExactly(page, 'Ask the Zezo Trader agent for rules');
  await page.getByRole('dialog').getByLabel('Budget in $KORL').fill('300');
  await press(page, 'Pay $2 and hire');
  await pressExactly(page, 'Use these rules for my trading agent');
  await waitForText(page, 'Rules from your Zezo Trader are filled in below.');
  const { spent } = (await own(page)).agent;
  expect(Number(await page.getByLabel('Budget in $KORL').inputValue())).toBeGreaterThan(spent + 200);

  await pressExactly(page, 'Limits');
  await page.evaluate(() => testWallet?.misbehave({ approve: 'no' }));
  await pressExactly(page, 'Stop all trading now');
  await waitForMessage(page, 'Trading is still on');
  await approveAll(page);
  await pressExactly(page, 'Stop all trading now');
  await waitForText(page, 'No limits set');
});
