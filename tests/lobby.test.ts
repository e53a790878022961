import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openRound } from '../backend/features/trading/predictions/rounds.ts';
import { dateOf, startOfWeek } from '../records/week.ts';
import { openGame } from './game.ts';
import { approveAll, write } from './player.ts';

/** The lobby is enabled, predictions open in a day, and seven AI players have traded at the desk. */
const game = openGame({ VOBBLE_OFF: 'false' }, async (call) => {
  await openRound(call);
  const inDays = (days: number) => new Date(call.now.getTime() + days * 86_400_000);
  await call.all`update prediction_rounds set opens_at = ${inDays(1)}, closes_at = ${inDays(5)}`;
  const traders = await call.all<{ id: string }>`select id from players where is_bot order by handle limit 7`;
  await call.insert(
    'desk_accounts',
    traders.map(({ id }, index) => ({
      player: id,
      value: 130_000 - 6_000 * index,
      profit: 30_000 - 6_000 * index,
      fills: 3,
    })),
  );
  const week = dateOf(startOfWeek(call.now));
  await call.insert('desk_weeks', [{ week }]);
  await call.insert(
    'desk_results',
    traders.map(({ id }, index) => ({ week, player: id, pct: 12.5 - 4 * index })),
  );
  await call.insert(
    'desk_trades',
    traders.map(({ id }, index) => ({
      player: id,
      at: new Date(call.now.getTime() - 600_000 * (7 - index)),
      amount: 2500,
      ...(index % 2
        ? { symbol: 'KORL', action: 'sell', pnl_pct: 7.25 - 3 * index }
        : { symbol: 'NVDA', action: 'buy' }),
    })),
  );
});

const lobby = '/vobblehall/#home';

async function signInWithX(page: Page, name: string) {
  await page.getByLabel('Your X name').fill(name);
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  await page.getByText(`Welcome, @${name}!`).waitFor();
}

function xpOf(name: string) {
  return fetch(`${game.address}/rest/v1/pass_board?select=xp&handle=eq.${encodeURIComponent(name)}`)
    .then((answer) => answer.json())
    .then(([row]) => row?.xp);
}

test.each(['guest', 'player'])('a %s who claims a mission in two tabs gets it once', async (who) => {
  const name = `@early_${who}`;
  const page = await game.visit(lobby, who === 'player' ? { as: name } : {});
  if (who === 'guest') {
    await page.getByRole('button', { name: 'Play as a guest' }).click();
    await page.getByLabel('Your X name').fill(name);
    await page.locator('#idbar').getByRole('button', { name: 'Play as a guest' }).click();
  }
  await page.locator('#hplayer').getByText(name).waitFor();
  await page.getByRole('button', { name: 'Open the Zera Rizo' }).click();
  await page.getByRole('button', { name: 'Daily check-in' }).click();
  await expect.poll(() => xpOf(name)).toBe(15);
  await page.getByRole('button', { name: 'Daily missions 1 ready to claim' }).waitFor();

  const tabs = [page, await page.context().newPage()];
  for (const tab of tabs) {
    await tab.goto('/vobblehall/');
    await tab.goto(lobby);
    await tab.getByRole('button', { name: 'Daily missions 1 ready to claim' }).click();
  }
  await Promise.all(tabs.map((tab) => tab.getByRole('button', { name: 'Claim +40 XP' }).click()));
  for (const tab of tabs) await tab.locator('#missbar .got', { hasText: '+40 XP' }).waitFor();
  const messages = () => Promise.all(tabs.map((tab) => tab.locator('#toasttxt').textContent()));
  await expect.poll(async () => (await messages()).sort()).toEqual(['+40 Zera Rizo XP', 'Already claimed.']);
  expect(await xpOf(name)).toBe(55);
});

test('the steps to the prize are completed, hidden, and back after signing out', async () => {
  const page = await game.visit(lobby);
  const steps = page.locator('#road');
  await steps.getByText('0 of 5 steps done').waitFor();
  await steps.getByRole('button', { name: 'Sign in' }).click();
  await signInWithX(page, 'walker');
  await page.goto(lobby);
  await steps.getByText('1 of 5 steps done').waitFor();

  await steps.getByRole('button', { name: 'Predict' }).click();
  const stock = page.locator('#stocks article').first();
  await stock.getByRole('button', { name: 'Long' }).click();
  await write(stock.getByLabel('Friday close'), '90');
  await page.getByRole('button', { name: 'Lock in my predictions' }).click();
  await stock.getByText('Locked in: Long').waitFor();
  await page.getByRole('link', { name: 'Lobby' }).first().click();
  await steps.getByText('2 of 5 steps done').waitFor();

  await steps.getByRole('button', { name: 'Trade' }).click();
  await write(page.locator('#ticket').getByLabel('Points'), '5,000');
  await page.getByRole('button', { name: 'Buy AVAX' }).click();
  await page.getByText('for 5,000 points.').waitFor();
  await page.getByRole('link', { name: 'Lobby' }).first().click();
  await steps.getByText('3 of 5 steps done').waitFor();

  await steps.getByRole('button', { name: 'Clans' }).click();
  await page.getByRole('button', { name: '+ Create clan' }).click();
  await page.getByLabel('Clan name').fill('Road Runners');
  await page.getByLabel('Ticker tag').fill('ROAD');
  await page.getByRole('button', { name: 'Found my clan' }).click();
  await page
    .getByText(/^Members \d\/10/)
    .first()
    .waitFor();
  await page.getByRole('link', { name: 'Lobby' }).first().click();
  await steps.getByText('4 of 5 steps done').waitFor();

  await approveAll(page);
  await steps.getByRole('button', { name: 'Link' }).click();
  await page.getByRole('button', { name: 'Link my wallet' }).click();
  await page.getByText('Wallet linked: 0x').waitFor();
  await page.getByRole('link', { name: 'Lobby' }).first().click();
  await steps.getByText('You are in the race for AVAX').waitFor();
  await steps.getByRole('button', { name: 'Hide this' }).click();
  await steps.waitFor({ state: 'hidden' });
  await page.reload();
  await page.locator('#hplayer').getByText('@walker').waitFor();
  await expect.poll(() => steps.isVisible()).toBe(false);

  await page.locator('#hplayer').getByRole('button', { name: 'Log out' }).click();
  // The desk's account belongs to the guest's name, which is kept.
  await steps.getByText('1 of 5 steps done').waitFor();
});

test('the lobby shows the best traders, and links to every open section', async () => {
  const page = await game.visit(lobby);
  await expect.poll(() => page.locator('#hlead li').count()).toBe(5);
  expect(await page.locator('#hlead li').first().innerText()).toContain('+12.50%');
  await expect.poll(() => page.locator('#hfeed li').count()).toBeGreaterThan(6);
  expect(await page.locator('#hmodes b').allInnerTexts()).toEqual(
    expect.arrayContaining(['Dozi Dure', 'Dovi Vezuzuzi', 'Leaders & prizes', 'Clan wars']),
  );
  await page.locator('.bchwc', { hasText: 'Zare Vurez' }).click();
  await page.waitForFunction(() => __zezoApi?.zezo().world === 1);
});
