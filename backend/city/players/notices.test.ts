import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { aboutBid } from '../coins/agreements/bids.ts';
import { playerOf } from '../coins/debts.ts';
import { offerTrade } from '../markets/trades/trade.ts';
import { withdrawNotices } from '../withdraw-notices.ts';
import { inform } from './notices.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

function notify(text: string, more: Partial<Parameters<typeof inform>[2]> = {}) {
  return city.atomic((call) =>
    inform(call, [anna.id, ben.id], { about: text, text, screen: 'clash', sender: ben.id, ...more }),
  );
}

async function noticesOf(player = anna) {
  return (await player.empire_inbox()).notices.map(({ text }) => text);
}

function inHours(hours: number) {
  return new Date(Date.now() + hours * 3_600_000);
}

test('each player gets a notice once, and can read it again', async () => {
  await notify('first');
  await notify('second');
  city.wait(24);
  expect(await noticesOf()).toEqual(['second', 'first']);
  expect(await noticesOf()).toEqual([]);
  expect((await anna.empire_notices()).map(({ text }) => text)).toEqual(['second', 'first']);
  expect(await noticesOf(ben)).toEqual(['second', 'first']);
});

test('delivers all of many notices, and keeps them', async () => {
  for (let visit = 0; visit < 30; visit++) await notify(`visit ${visit}`);
  expect(await noticesOf()).toHaveLength(30);
  expect(await anna.empire_notices()).toHaveLength(30);
});

test('lists delivered notices that are over, so that Home can remove them', async () => {
  await notify('a bid');
  await notify('a visit');
  const { notices } = await anna.empire_inbox();
  await city.atomic((call) => withdrawNotices(call, 'a bid'));
  const { settled } = await anna.empire_inbox();
  expect(settled).toEqual(notices.filter(({ text }) => text === 'a bid').map(({ id }) => id));
  await notify('an offer for an hour', { until: inHours(1) });
  const [offer] = (await anna.empire_inbox()).notices;
  city.wait(2);
  expect((await anna.empire_inbox()).settled).toContain(offer?.id);
  expect(await anna.empire_notices()).toHaveLength(3);
});

test("doesn't deliver notices that are early, expired, withdrawn or from blocked players", async () => {
  await notify('begins later', { at: inHours(2) });
  await notify('ends soon', { until: inHours(1) });
  await notify('answered');
  await city.atomic((call) => withdrawNotices(call, 'answered'));
  city.wait(1.5);
  expect(await noticesOf()).toEqual([]);
  city.wait(1);
  expect(await noticesOf()).toEqual(['begins later']);
  await notify('from Ben');
  await anna.empire_block({ p_handle: '@Ben', p_on: true });
  expect(await noticesOf()).toEqual([]);
  expect(await anna.empire_notices()).toEqual([]);
});

test('blocked players get no notices of earlier offers', async () => {
  const bid = { kind: 'pet', thing: 1, bidder: ben.id };
  await city.atomic(async (call) => {
    const side = { plots: [], coins: 0 };
    const trade = { kind: 'plots', receiver: anna.id, gives: side, gets: side } as const;
    await offerTrade(call, await playerOf(call, ben.id), trade);
    const price = { price: 5, currency: 'coins', made_at: call.now };
    await call.insert('offers', [{ ...bid, ...price, item: {}, owner: anna.id, status: 'open' }]);
  });
  await notify('a bid', { about: aboutBid(bid) });
  await notify('a visit');
  await ben.empire_block({ p_handle: '@Anna', p_on: true });
  expect(await noticesOf()).toEqual(['a visit']);
});
