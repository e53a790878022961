/*
 * Runs the notifier with a replaced `fetch` and checks that two finished orders lead to one toast.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test('players are told that an order failed for lack of points', async () => {
  const { toasts } = await openCity({ player: '@anna' });
  const order = { kind: 'limit_buy', symbol: 'NVDA', closed_at: new Date().toISOString() };
  // The last row counts as the newest, so the toast describes the failed order and only counts the
  // other.
  const orders = [
    { ...order, status: 'done', price: 100, pnl_pct: null },
    { ...order, status: 'failed', price: null, pnl_pct: null },
  ];
  // Answers with the orders whose status appears in the address, so requests that name neither
  // status get an empty list.
  vi.stubGlobal('fetch', async (address: string) =>
    Response.json(orders.filter(({ status }) => address.includes(status))),
  );
  const { install } = await import('./ran-meanwhile.ts');
  const { refreshDesk } = await import('../../../core/page/page-calls.ts');
  install();
  refreshDesk();
  await vi.waitFor(() =>
    expect(toasts).toEqual(['🔔 Your limit buy of NVDA failed: you had too few points left · and 1 more']),
  );
});
