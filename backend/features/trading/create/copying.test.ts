import { expect, test } from 'vitest';
import type { DeskNews, Fund } from '../../../../records/trading/create.ts';
import type { DeskAccount, DeskPosition, DeskTrade } from '../../../../records/trading/desk.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf, runJobs, setPrice } from '../../../testing/desk.ts';
import { waitForBell } from '../../../testing/stock-exchange.ts';
import { waitingOrders } from '../desk/waiting-orders.ts';
import { copiedTrades } from './copying.ts';

const city = testCity();
city.settings.vobbleOff = false;

type OwnedRow<Row> = Row & { handle_key: string };

async function heldBy(key: string) {
  const positions = await rowsOf<OwnedRow<DeskPosition>>(city, 'desk_portfolio');
  const own = positions.filter(({ handle_key }) => handle_key === key);
  return Object.fromEntries(
    own.map(({ symbol, side, qty, avg_price }) => [`${symbol} ${side}`, qty * avg_price]),
  );
}

test('followers copy trades in proportion, even stop-losses at night, and keep their own', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await anna.fund_open({ p_name: 'Anna & sons', p_open: true });
  await ben.fund_follow({ p_manager: '@Anna', p_scale: 50 });
  await waitForBell(city, 8);
  const { price } = await ben.desk_trade({ p_symbol: 'NVDA', p_action: 'buy', p_amount: 1000 });
  expect(await anna.desk_trade({ p_symbol: 'NVDA', p_action: 'buy', p_amount: 20_000 })).toMatchObject({
    copied: 1,
  });
  await anna.desk_trade({ p_symbol: 'KO', p_action: 'short', p_amount: 10_000 });
  await runJobs(city, copiedTrades);
  expect(await heldBy('@ben')).toEqual({
    'NVDA long': expect.closeTo(11_000),
    'KO short': expect.closeTo(5000, -1),
  });

  await anna.desk_order({ p_symbol: 'NVDA', p_kind: 'stop_loss', p_trigger: price / 2 });
  await setPrice(city, 'NVDA', price / 2);
  await runJobs(city, waitingOrders, copiedTrades);
  expect(await heldBy('@anna')).toEqual({ 'KO short': expect.closeTo(10_000) });
  expect(await heldBy('@ben')).toEqual({
    'NVDA long': expect.closeTo(1000),
    'KO short': expect.closeTo(5000, -1),
  });
  const [news] = await rowsOf<DeskNews>(city, 'desk_news');
  expect(news).toMatchObject({ kind: 'copy', about: 'NVDA', points: expect.closeTo(-5000) });
  // The manager's trades appear in the feed, but not the copies.
  const feed = await rowsOf<OwnedRow<DeskTrade>>(city, 'desk_feed');
  expect(feed.filter(({ handle_key }) => handle_key === '@ben')).toHaveLength(1);
});

test("mutual copying stops after one trade, and sold positions aren't copied again", async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  for (const player of [anna, ben]) await player.fund_open({ p_name: 'Mirror', p_open: true });
  await anna.fund_follow({ p_manager: '@Ben', p_scale: 100 });
  await ben.fund_follow({ p_manager: '@Anna', p_scale: 100 });
  const AVAX = { p_symbol: 'AVAX', p_amount: 10_000 };
  await anna.desk_trade({ ...AVAX, p_action: 'buy' });
  await runJobs(city, copiedTrades, copiedTrades);
  expect(await rowsOf<DeskAccount>(city, 'desk_leaders')).toEqual([
    expect.objectContaining({ fills: 1 }),
    expect.objectContaining({ fills: 1 }),
  ]);
  await ben.desk_trade({ ...AVAX, p_action: 'sell' });
  await ben.desk_trade({ ...AVAX, p_action: 'buy' });
  await anna.desk_trade({ ...AVAX, p_action: 'sell' });
  await runJobs(city, copiedTrades);
  expect(await heldBy('@ben')).toEqual({ 'AVAX long': expect.closeTo(10_000) });
});

test('closing a fund releases its followers, and players can copy up to three', async () => {
  const [anna, ben, ...others] = await city.players('@Anna', '@Ben', '@Cem', '@Dan', '@Eva');
  for (const manager of [anna, ...others]) await manager.fund_open({ p_name: 'A fund', p_open: true });
  await expect(anna.fund_follow({ p_manager: '@anna', p_scale: 25 })).rejects.toThrow('self_follow');
  await expect(anna.fund_follow({ p_manager: '@ben', p_scale: 25 })).rejects.toThrow('no_fund');
  for (const p_manager of ['@Anna', '@Cem', '@Dan']) await ben.fund_follow({ p_manager, p_scale: 100 });
  await ben.fund_follow({ p_manager: '@Dan', p_scale: 25 });
  await expect(ben.fund_follow({ p_manager: '@Eva', p_scale: 25 })).rejects.toThrow('too_many');
  await anna.fund_open({ p_name: '', p_open: false });
  await ben.fund_follow({ p_manager: '@Eva', p_scale: 25 });
  await ben.fund_follow({ p_manager: '@Dan', p_scale: 0 });
  const funds = (await rowsOf<Fund>(city, 'fund_board')).filter(({ name }) => name === 'A fund');
  expect(Object.fromEntries(funds.map(({ handle, followers }) => [handle, followers]))).toEqual({
    '@Cem': 1,
    '@Dan': 0,
    '@Eva': 1,
  });
  expect(await rowsOf<DeskNews>(city, 'desk_news')).toEqual([
    expect.objectContaining({ kind: 'fund', about: '@Anna' }),
  ]);
  expect(await rowsOf<DeskAccount>(city, 'desk_leaders')).toHaveLength(1);
});

test("a guest who sells a tiny amount doesn't stop copying for others", async () => {
  const guest = { p_handle: '@Guest', p_device: 'phone' };
  await city.guest.fund_open({ ...guest, p_name: 'Crumbs', p_open: true });
  await city.guest.fund_follow({ p_handle: '@Other', p_device: 'tablet', p_manager: '@Guest', p_scale: 25 });
  await setPrice(city, 'NVDA', 1000);
  const NVDA = { ...guest, p_symbol: 'NVDA' };
  await city.guest.desk_trade({ ...NVDA, p_action: 'buy', p_amount: 500 });
  await runJobs(city, copiedTrades);
  const sale = await city.guest.desk_trade({ ...NVDA, p_action: 'sell', p_qty: 5e-324 }).catch(String);
  await runJobs(city, copiedTrades);
  expect(sale).toContain('bad_qty');
});

test('repeatedly selling nearly everything leaves no tiny remainder', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await anna.fund_open({ p_name: 'Anna & sons', p_open: true });
  await ben.fund_follow({ p_manager: '@Anna', p_scale: 100 });
  let { qty } = await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'buy', p_amount: 10_000 });
  await runJobs(city, copiedTrades);
  for (let sale = 0; sale < 3; sale++) {
    await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'sell', p_qty: qty * (1 - 1e-5) });
    await runJobs(city, copiedTrades);
    qty *= 1e-5;
  }
  expect(await rowsOf(city, 'desk_portfolio')).toEqual([]);
});
