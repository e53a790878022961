import { expect, test } from 'vitest';
import type { DeskFill, DeskOrder } from '../../../../records/trading/desk.ts';
import { copyOfTheCity } from '../../../testing/founded-city.ts';
import { type RunningServer, startServer } from '../../../testing/running-server.ts';

const HOUR = 3600;
const buy = { p_symbol: 'AVAX', p_action: 'buy', p_amount: 300 };

async function rowsOf<Row>({ address }: RunningServer, view: string): Promise<Row[]> {
  return (await fetch(`${address}/rest/v1/${view}`)).json();
}

test('one sale in two tabs sells once; a killed server loses no trade, and orders that waited run once after the night', async () => {
  const city = await copyOfTheCity();
  const settings = { ...city.settings, VOBBLE_OFF: 'false' };
  let server = await startServer(settings);
  const tokens = await Promise.all(
    ['@Ada', '@Bea', '@Cem'].map(async (handle) => (await server.join(handle)).access_token),
  );
  const guest = { p_handle: '@Gast', p_device: 'phone' };
  const callers = [...tokens.map((token) => ({ token, who: {} })), { token: '', who: guest }];

  await server.ask('/rest/v1/rpc/desk_trade', { ...guest, ...buy });
  const sale = { ...guest, p_symbol: 'AVAX', p_action: 'sell' };
  const tabs = await Promise.allSettled(
    [1, 2].map(() => server.ask<DeskFill>('/rest/v1/rpc/desk_trade', sale)),
  );
  expect(tabs.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);

  // The next price reaches all of them. They are carried out some seconds later, when the server may be gone.
  for (const { token, who } of callers)
    for (let order = 0; order < 10; order++) {
      const args = { ...who, p_symbol: 'AVAX', p_kind: 'limit_buy', p_trigger: 1e6, p_amount: 100 + order };
      await server.ask('/rest/v1/rpc/desk_order', args, token);
    }
  // Each client can only cause 20 requests to the market per minute.
  const enough = 30;
  let answered = 2;
  async function trade({ token, who }: (typeof callers)[number]) {
    for (;;) {
      try {
        await server.ask('/rest/v1/rpc/desk_trade', { ...who, ...buy, p_symbol: 'KORL' }, token);
        if (++answered === enough) void server.end('SIGKILL');
      } catch (error) {
        // Tries again after trading too often, but stops when the server is gone.
        if (!/slow_down/.test(String(error))) return;
      }
    }
  }
  await Promise.all(callers.map(trade));
  await server.end('SIGKILL');

  server = await startServer(settings);
  await server.advance(9 * HOUR, 'city');
  const statuses = async () => (await rowsOf<DeskOrder>(server, 'desk_orders')).map(({ status }) => status);
  await expect.poll(async () => new Set(await statuses())).toEqual(new Set(['done']));
  expect(await statuses()).toHaveLength(40);
  await server.end();

  const { pool, close } = await city.open();
  const { rows } = await pool.query(`select player from desk_accounts
    join (select player, count(*) as trades, sum(coalesce(pnl, 0) + bonus) as brought from desk_trades group by player) its
      using (player)
    join (select player, sum(qty * avg_price) as put from desk_positions group by player) held using (player)
    where fills <> trades or abs(cash - (100000 + brought - put)) > 0.001`);
  const trades = await pool.query('select count(*)::int as trades from desk_trades where via is null');
  await close();
  await city.remove();
  expect(rows).toEqual([]);
  expect(trades.rows[0].trades).toBeGreaterThanOrEqual(enough);
  expect(trades.rows[0].trades).toBeLessThanOrEqual(enough + callers.length);
});
