import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { GameInfo } from '../records/contests/big-game.ts';
import { openGame } from './game.ts';
import { press, pressExactly, waitForText } from './player.ts';

/** Shares of the harbor paid a dividend yesterday. */
const game = openGame({}, async (call) => {
  await call.all`alter table players alter balance set default 60000`;
  await call.all`insert into company_days values (${call.now}::date - 1, 'PORT', 0.75)`;
});

/** The server's answer on a Monday morning, so that the test works on every day. */
const monday: GameInfo = {
  bull: 16_000,
  bear: 10_000,
  move: 0,
  players: 12,
  open: true,
  closes: '2026-12-28T14:30:00Z',
  ends: '2027-01-01T21:00:00Z',
  mine: null,
  most: 5_000,
  last: { winner: 'bear', move: -1.84, pool: 31_000, mine: { amount: 1_000, payout: 1_900 } },
};

async function open(as: string, options = {}) {
  const page = await game.visit('/', { as, ...options });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  return page;
}

function answer(page: Page, name: string) {
  return page.getByRole('dialog').getByRole('button', { name, exact: true }).click();
}

test('after a bet, the Big Game shows it and offers no second one', async () => {
  const page = await open('@better');
  let week = monday;
  await page.route('**/rpc/empire_game_info', (route) => route.fulfill({ json: week }));
  await page.route('**/rpc/empire_bet', (route) => {
    const { p_side: side, p_amount: amount } = route.request().postDataJSON();
    week = { ...monday, bull: 19_000, players: 13, mine: { side, amount } };
    return route.fulfill({ json: week });
  });
  await pressExactly(page, 'Menu');
  await press(page, /Earn coins/);
  await press(page, /The Big Game/);
  const field = page.getByRole('textbox', { name: 'Coins' });
  expect(await field.inputValue()).toBe('5000');
  await field.fill('3000');
  await press(page, /Bet Bulls/);
  await answer(page, 'Bet');
  await waitForText(page, 'Your bet');
  await waitForText(page, '19,000 ¢');
  expect(await page.getByRole('button', { name: /Bet Bears/ }).count()).toBe(0);
});

test('shares of a company are bought and sold again', async () => {
  const page = await open('@owner');
  await pressExactly(page, 'Menu');
  await press(page, /Money & business/);
  await press(page, /Zezo companies/);
  const harbor = page.locator('[data-company="PORT"]');
  await harbor.getByRole('textbox').fill('20');
  await harbor.getByRole('button', { name: 'Buy' }).click();
  await waitForText(page, 'Buy 20 shares of Korl Harbor for about 6,007 ¢?');
  await answer(page, 'Buy');
  await harbor.getByText('20 shares (2.0%)').waitFor();
  await harbor.getByText('@owner 20').waitFor();
  await harbor.getByRole('textbox').fill('50');
  await harbor.getByRole('button', { name: 'Sell' }).click();
  await waitForText(page, 'Sell 20 shares of Korl Harbor back to the city for about 5,405 ¢?');
  await answer(page, 'Sell');
  await harbor.getByText('0 / 1,000 · 0 holders').waitFor();

  // The proceeds of the sale pay for it.
  await page.waitForFunction(() => (__zezoApi?.zezo().me?.balance ?? 0) > 9000);
  // The best company is listed first, until its price has risen.
  const airport = page.locator('[data-company="AIR"]');
  await airport.getByRole('textbox').fill('150');
  await airport.getByRole('button', { name: 'Buy' }).click();
  await answer(page, 'Buy');
  await airport.getByText('150 shares (15.0%)').waitFor();
  await page.waitForFunction(() => {
    const { top = -1 } = document.querySelector('[data-company="AIR"]')?.getBoundingClientRect() ?? {};
    return top > 0 && top < innerHeight / 2;
  });
});
