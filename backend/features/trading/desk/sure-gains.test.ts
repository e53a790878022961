import { expect, test } from 'vitest';
import type { DeskAccount, DeskOrder } from '../../../../records/trading/desk.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf, runJobs, setPrice } from '../../../testing/desk.ts';
import { waitForMonday } from '../../../testing/week.ts';
import { movePoints } from './accounts.ts';
import { waitingOrders } from './waiting-orders.ts';
import { deskValues } from './week.ts';

const city = testCity();
city.settings.vobbleOff = false;

const AVAX = { p_symbol: 'AVAX', p_amount: 90_000 };

test("points from temporary gains don't enlarge a week's result", async () => {
  const [anna] = await city.players('@Anna');
  const move = (points: number) => city.atomic((call) => movePoints(call, [{ player: anna.id, points }]));
  await move(-99_000);
  await waitForMonday(city, 1);
  await anna.desk_trade({ ...AVAX, p_amount: 100, p_action: 'buy' });
  await anna.desk_trade({ ...AVAX, p_action: 'sell' });
  await move(99_000);
  const { price } = await anna.desk_trade({ ...AVAX, p_action: 'buy' });
  await setPrice(city, 'AVAX', 1.1 * price);
  await anna.desk_trade({ ...AVAX, p_action: 'sell' });
  await move(-99_000);
  await anna.desk_trade({ ...AVAX, p_amount: 100, p_action: 'buy' });
  await runJobs(city, deskValues);
  const [account] = await rowsOf<DeskAccount>(city, 'desk_leaders');
  expect(account?.week_pct).toBeGreaterThan(8);
  expect(account?.week_pct).toBeLessThan(10);
});

test('orders that have reached their price run, whatever the player does afterwards', async () => {
  const [anna] = await city.players('@Anna');
  const { price } = await anna.desk_trade({ ...AVAX, p_amount: 5000, p_action: 'buy' });
  await anna.desk_order({ ...AVAX, p_kind: 'limit_buy', p_trigger: 0.9 * price });
  await anna.desk_order({ ...AVAX, p_kind: 'take_profit', p_trigger: 2 * price });
  const statusOf = async (kind: string) =>
    (await rowsOf<DeskOrder>(city, 'desk_orders')).find((order) => order.kind === kind);
  await setPrice(city, 'AVAX', 0.9 * price);
  await setPrice(city, 'AVAX', 0.8 * price);
  const p_id = (await statusOf('limit_buy'))?.id ?? 0;
  await expect(anna.desk_cancel({ p_id })).rejects.toThrow('order_runs');
  await expect(anna.desk_trade({ ...AVAX, p_symbol: 'KO', p_action: 'buy' })).rejects.toThrow(
    'not_enough_cash',
  );
  await expect(
    city.atomic((call) => movePoints(call, [{ player: anna.id, points: -90_000 }])),
  ).rejects.toThrow('not_enough_cash');
  await runJobs(city, waitingOrders);
  expect(await statusOf('limit_buy')).toMatchObject({ status: 'done' });
  await setPrice(city, 'AVAX', 2 * price);
  await setPrice(city, 'AVAX', 3 * price);
  await expect(anna.desk_trade({ p_symbol: 'AVAX', p_action: 'sell' })).rejects.toThrow('no_position');
  await runJobs(city, waitingOrders);
  expect(await statusOf('take_profit')).toMatchObject({ status: 'done' });
});

test('a short position can be closed while orders are due for more than the cash', async () => {
  const [anna] = await city.players('@Anna');
  const { price } = await anna.desk_trade({ p_symbol: 'AVAX', p_amount: 100, p_action: 'buy' });
  await anna.desk_trade({ p_symbol: 'KO', p_amount: 5000, p_action: 'short' });
  for (const p_trigger of [0.9 * price, 0.8 * price])
    await anna.desk_order({ ...AVAX, p_kind: 'limit_buy', p_trigger });
  await setPrice(city, 'AVAX', 0.7 * price);
  expect(await anna.desk_trade({ p_symbol: 'KO', p_action: 'cover' })).toMatchObject({ amount: 5000 });
});

test("points and positions from after an order reached its price don't count for it", async () => {
  const [anna] = await city.players('@Anna');
  const { price } = await anna.desk_trade({ ...AVAX, p_amount: 100, p_action: 'buy' });
  const always = { ...AVAX, p_trigger: 2 * price };
  await anna.desk_order({ ...always, p_kind: 'limit_buy' });
  await anna.desk_trade({ ...AVAX, p_symbol: 'KO', p_action: 'buy' });
  await setPrice(city, 'AVAX', price);
  await setPrice(city, 'AVAX', 1.1 * price);
  await anna.desk_trade({ p_symbol: 'KO', p_action: 'sell' });

  const stop = { p_symbol: 'AVAX', p_kind: 'stop_loss', p_trigger: 1.05 * price } as const;
  await anna.desk_order(stop);
  await setPrice(city, 'AVAX', price);
  await setPrice(city, 'AVAX', 0.9 * price);
  await anna.desk_trade({ ...AVAX, p_action: 'buy' });
  await runJobs(city, waitingOrders);
  const orders = await rowsOf<DeskOrder>(city, 'desk_orders');
  expect(orders.map(({ kind, status }) => `${kind} ${status}`).sort()).toEqual([
    'limit_buy failed',
    'stop_loss done',
  ]);
  const [account] = await rowsOf<DeskAccount>(city, 'desk_leaders');
  expect(account?.total_pct).toBeLessThan(1);
});
