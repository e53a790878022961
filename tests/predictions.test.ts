import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openRound } from '../backend/features/trading/predictions/rounds.ts';
import { HOUR, WEEK } from '../records/time.ts';
import { dateOf, startOfWeek } from '../records/week.ts';
import { openGame } from './game.ts';
import { write } from './player.ts';

/** A guest was right last week. The next opening bell rings in an hour, whatever the day. */
const game = openGame({ VOBBLE_OFF: 'false' }, async (call) => {
  const hours = (count: number) => new Date(call.now.getTime() + count * HOUR);
  const { id: player } = await call.player('@Seer', 'phone');
  const week = dateOf(new Date(startOfWeek(call.now).getTime() - WEEK));
  const last = await call.one<{ id: number }>`insert into race_rounds (week, closed_at)
    values (${week}, ${call.now}) returning id`;
  const round = last?.id;
  const prediction = { round, symbol: 'KO' };
  const [opens_at, closes_at] = [hours(-99), hours(-3)];
  await call.insert('prediction_rounds', [
    { round, opens_at, closes_at, ends_at: closes_at, scored_at: call.now },
  ]);
  await call.insert('prediction_stocks', [
    {
      ...prediction,
      name: 'Coca-Cola',
      tv: 'NYSE:KO',
      open_price: 60,
      close_price: 63,
      week_high: 64,
      week_low: 59,
    },
  ]);
  const guess = { direction: 'long', leverage: 2, target: 63, top_pick: false, mult: 1 };
  await call.insert('predictions', [{ ...prediction, ...guess, player, at: opens_at, points: 400 }]);
  await openRound(call);
  await call.all`update prediction_rounds set opens_at = ${hours(1)}, closes_at = ${hours(48)}
    where scored_at is null`;
});

const phone = {
  viewport: { width: 360, height: 640 },
  hasTouch: true,
  isMobile: true,
  before: () => {
    if (location.host) Object.assign(localStorage, { 'korl-name': '"@Seer"', 'korl-device': '"phone"' });
  },
};

async function lockIn(page: Page) {
  await page.getByRole('button', { name: 'Lock in my predictions' }).tap();
}

test("a guest sees last week's result, and predicts again until the bell, once in two tabs", async () => {
  const page = await game.visit('/vobblehall/', phone);
  await page.getByText('Your predictions of last week: +400 points. The next round is open.').waitFor();
  await page.getByRole('button', { name: 'Predict', exact: true }).tap();
  await page.getByText('You: Long 2x').waitFor();

  const stocks = page.locator('#stocks article');
  await stocks.first().getByRole('button', { name: 'Long' }).tap();
  await write(stocks.first().getByLabel('Friday close'), '90');
  await game.withoutNetwork(page, async () => {
    await lockIn(page);
    await page.getByText("The Vobble market can't be reached right now.").waitFor();
  });
  for (const hash of ['#desk', '#play']) await page.goto(`/vobblehall/${hash}`);
  await lockIn(page);
  await page.getByText('1 prediction locked in as @Seer').waitFor();
  await stocks.first().getByText('Locked in: Long 1x').waitFor();

  const tabs = [page, await page.context().newPage()];
  await tabs[1]?.goto('/vobblehall/#play');
  for (const tab of tabs) {
    const second = tab.locator('#stocks article').nth(1);
    await second.getByRole('button', { name: 'Short' }).tap();
    await write(second.getByLabel('Friday close'), '80');
  }
  // Both tabs are read at the same time, as the message only stays for some seconds.
  const results = tabs.map(async (tab) => {
    await lockIn(tab);
    return tab.locator('#submsg', { hasText: /locked in|Not saved/ }).textContent();
  });
  expect((await Promise.all(results)).sort()).toEqual([
    expect.stringMatching(/^1 prediction locked in/),
    expect.stringMatching(/^Not saved: \w+ \(already picked\)$/),
  ]);

  await game.pass(3600, ...tabs);
  await page.getByText('Predictions for this week are closed.').waitFor();
  await expect.poll(() => stocks.getByRole('button', { name: 'Long', disabled: false }).count()).toBe(0);
});
