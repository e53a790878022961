import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { write } from './player.ts';

const game = openGame({ VOBBLE_OFF: 'false' });

/** A price alert that triggers as soon as the price is known. */
const withAlert = () => {
  if (location.host) localStorage['korl-alerts'] ??= '[{"s":"NVDA","p":0.01,"d":1}]';
};

async function buyAvax(page: Page) {
  await write(page.locator('#ticket').getByLabel('Points'), '5,000');
  await page.getByRole('button', { name: 'Buy AVAX' }).click();
}

test('a guest trades after entering a name, and the city shows executed orders', async () => {
  const page = await game.visit('/vobblehall/', { before: withAlert });
  await page.getByText('Price alert: NVDA above $0.01').waitFor();
  await page.locator('#side').getByRole('link', { name: 'Dozi Dure' }).click();
  await buyAvax(page);
  await page.getByText('Sign in at the top right first.').waitFor();
  await page.keyboard.type('@visitor');
  await page.locator('#idbar').getByRole('button', { name: 'Play as a guest' }).click();
  await page.getByRole('button', { name: 'Buy AVAX' }).click();
  await page.getByText('for 5,000 points.').waitFor();
  const positions = page.locator('#plist');
  await positions.getByText('AVAX LONG').click();

  const ticket = page.locator('#ticket');
  await ticket.getByRole('button', { name: 'Profit' }).click();
  await write(ticket.getByLabel('Sell at $'), '0,5');
  await ticket.getByText('when the price rises to $0.50').waitFor();
  await ticket.getByRole('button', { name: 'Set take profit' }).click();
  await ticket.getByText('The price is there already').waitFor();
  await ticket.getByRole('button', { name: 'Now' }).click();
  await write(ticket.getByLabel('Amount'), '1.500');
  await ticket.getByRole('button', { name: 'Sell AVAX' }).click();
  await ticket.getByText('Do you mean 1.5 or 1,500?').waitFor();
  await ticket.getByRole('button', { name: 'Buy', exact: true }).click();
  await ticket.getByText('Do you mean').waitFor({ state: 'detached' });
  await ticket.getByRole('button', { name: 'Limit' }).click();
  await write(ticket.getByLabel('Buy at $'), '900');
  await write(ticket.getByLabel('Points'), '1,000');
  await ticket.getByRole('button', { name: 'Place limit buy' }).click();
  await page.locator('#olist li', { hasText: 'Limit buy AVAX' }).getByText('at $900.00').waitFor();
  await game.pass(120, page);
  await page.goto('/vobblehall/#city');
  await page.reload();
  await page.getByText('Your limit buy of AVAX ran at').waitFor();
  await page.locator('#side').getByRole('link', { name: 'Dozi Dure' }).click();
  await page.locator('#olist').getByText('No open orders.').waitFor();

  // The guest's desk moves to the new account.
  await page.evaluate(() => window.korlAcct?.open('signup'));
  const account = page.getByRole('dialog');
  await write(account.getByLabel('Username'), 'maria');
  await write(account.getByLabel('Email'), 'maria@example.com');
  await write(account.getByLabel('Password'), 'long enough');
  await page.keyboard.press('Enter');
  await page.locator('#navauth').getByText('@maria').waitFor();
  await positions.getByText('AVAX LONG').waitFor();
});

test("orders wait until the player's desk has loaded", async () => {
  const page = await game.visit('/vobblehall/', { as: '@quick' });
  let answer = () => {};
  const later = new Promise<void>((done) => {
    answer = done;
  });
  await page.route('**/desk_leaders?*handle_key*', (route) => later.then(() => route.continue()));
  // The first trade doesn't wait for the list of the best traders.
  await page.route('**/desk_leaders?*fills*', () => {});
  await page.locator('#side').getByRole('link', { name: 'Dozi Dure' }).click();
  const buy = page.getByRole('button', { name: 'Buy AVAX' });
  await expect.poll(() => buy.isDisabled()).toBe(true);
  expect(await page.locator(':is(#plist, #olist) .cnone').count()).toBe(0);
  answer();
  await buyAvax(page);
  await page.getByText('for 5,000 points.').waitFor();
  await page.getByRole('button', { name: 'Max' }).click();
  await expect.poll(() => page.locator('#tamt').inputValue()).toBe('95,000');
  await page.reload();
  await page.locator('#dacct').getByText('95,000').waitFor();
});

test('a double press sells the entered amount only once', async () => {
  const page = await game.visit('/vobblehall/', { as: '@twice' });
  await page.locator('#side').getByRole('link', { name: 'Dozi Dure' }).click();
  await buyAvax(page);
  await page.locator('#plist').getByText('AVAX LONG').click();
  const ticket = page.locator('#ticket');
  await write(ticket.getByLabel('Amount'), '1');
  await ticket.getByRole('button', { name: 'Sell AVAX' }).click();
  const answer = ticket.getByText('Sold AVAX');
  await answer.waitFor();
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  expect(await answer.isVisible(), 'nothing else is being sent').toBe(true);
});
