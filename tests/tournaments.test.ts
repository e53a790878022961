import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { TourneyList } from '../records/contests/tournaments.ts';
import { WEEK } from '../records/time.ts';
import { dateOf, startOfWeek } from '../records/week.ts';
import { openGame } from './game.ts';
import { press, waitForText } from './player.ts';

/** Next week's tournament is already open, whatever the day. */
const game = openGame({}, async (call) => {
  // Newcomers aren't sent there before their first rent.
  await call.all`alter table players alter column earned set default 1000`;
  const week = dateOf(new Date(startOfWeek(call.now).getTime() + WEEK));
  return call.insert('tournaments', [{ week, kind: 'growth', fee_usd: 2 }]);
});
type Switches = Parameters<NonNullable<typeof testWallet>['misbehave']>[0];

function misbehave(page: Page, errors: Switches = {}) {
  return page.evaluate((switches) => testWallet?.misbehave({ approve: 'yes', ...switches }), errors);
}

async function open(page: Page) {
  await page.waitForFunction(() => __zezoApi?.zezo().ready);
  const panel = page.locator('#cpanel');
  await panel.getByRole('button', { name: 'Menu', exact: true }).click();
  await panel.getByRole('button', { name: 'Compete' }).click();
  await panel.getByRole('button', { name: 'Tournaments' }).click();
}

async function enter(page: Page) {
  await press(page, /^Enter · [\d,]+ \$KORL/);
  await press(page, 'Continue');
}

async function entries() {
  const { list } = await game.ask<TourneyList>('/rest/v1/rpc/tourney_list');
  return list[0]?.entries ?? 0;
}

function storedPayments(page: Page) {
  return page.evaluate(() => localStorage.getItem('korl-city-pays'));
}

test('a player refuses the payment, then enters, and pays once from two tabs', async () => {
  const page = await game.visit('/', { as: '@ada' });
  await open(page);
  await waitForText(page, 'Your first tournament?');
  await misbehave(page, { approve: 'no' });
  await enter(page);
  await waitForText(page, 'You cancelled.');
  expect(await storedPayments(page)).toBe(null);

  const other = await page.context().newPage();
  await other.goto('/');
  await open(other);
  await misbehave(page);
  await misbehave(other);
  await press(other, /^Enter ·/);
  await enter(page);
  await waitForText(page, 'You are in! Good luck.');
  await waitForText(page, 'You are in · +0.0%');
  await press(other, 'Continue');
  await waitForText(other, 'You are already in this tournament.');
  expect(await storedPayments(page)).toBe(null);
  await waitForText(page, /new achievement/);
});

test('an entry counts although the page was closed before the wallet answered', async () => {
  const page = await game.visit('/', { as: '@ben' });
  await open(page);
  await misbehave(page, { sending: 'unanswered' });
  const before = await entries();
  // The server's response is lost, too.
  await page.route('**/tourney-pay', (route) => route.abort());
  await enter(page);
  await expect.poll(entries).toBe(before + 1);
  expect(await storedPayments(page)).toContain('Tournament entry');
  await page.reload();
  await page.unroute('**/tourney-pay');
  await waitForText(page, 'You are in! Good luck.');
  await open(page);
  await waitForText(page, 'You are in · +0.0%');
  expect(await storedPayments(page)).toBe(null);
});

test('players who pay too late are told that they get a part back', async () => {
  const page = await game.visit('/', { as: '@cem' });
  await open(page);
  await misbehave(page);
  await game.advanceDays(page, 14);
  // On the server, it is still the same day.
  await page.reload();
  await misbehave(page);
  await open(page);
  await enter(page);
  await waitForText(page, 'Its part of the pot goes back to your wallet when the tournament is over.');
});

test('refunds are listed above the tournaments that can be entered', async () => {
  const page = await game.visit('/', { as: '@dora' });
  await page.route('**/rpc/tourney_list', async (route) => {
    const answer: TourneyList = await (await route.fetch()).json();
    const [open] = answer.list;
    const cancelled = { ...open, id: 0, status: 'cancelled', refund: `0x${'ab'.repeat(20)}` };
    await route.fulfill({ json: { ...answer, list: [open, cancelled] } });
  });
  await open(page);
  await page.getByRole('button', { name: 'Refund' }).waitFor();
  const buttons = await page.locator('#cpanel .cbody').getByRole('button').allInnerTexts();
  expect(buttons.findIndex((text) => text.includes('Refund'))).toBeLessThan(
    buttons.findIndex((text) => text.includes('Enter ·')),
  );
});
