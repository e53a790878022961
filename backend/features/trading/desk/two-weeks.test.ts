import { expect, test } from 'vitest';
import type { DeskAccount, DeskOrder, DeskPosition, DeskTrade } from '../../../../records/trading/desk.ts';
import { seededDice } from '../../../city/founding/dice.ts';
import { drawPrices } from '../../../city/stock-exchange/prices.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf, runJobs } from '../../../testing/desk.ts';
import { deskHistory } from './history.ts';
import { waitingOrders } from './waiting-orders.ts';
import { deskValues } from './week.ts';

const city = testCity();
city.settings.vobbleOff = false;

const symbols = ['AVAX', 'KORL', 'PEAK', 'NVDA', 'TSLA', 'KO'];

/** A trade with data that isn't public. */
interface PrivateTrade extends DeskTrade {
  player: string;
  price: number;
  pnl: number | null;
  bonus: number;
}

/** Records all prices, as the exchange only keeps the last one of every ten minutes. */
function keepAllPrices() {
  return city.atomic(async (call) => {
    await call.all`create table drawn as select symbol, at, price from asset_prices limit 0`;
    await call.all`create function keep_drawn() returns trigger language plpgsql as
      'begin insert into drawn values (new.symbol, new.at, new.price); return null; end'`;
    await call.all`create trigger keep_drawn after insert or update on asset_prices
      for each row execute function keep_drawn()`;
  });
}

test('two weeks of trading in every way add up, and each order runs once at the price it has waited for', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const guest = { p_handle: '@Gast', p_device: 'phone' };
  const traders = [
    { door: anna, who: {} },
    { door: ben, who: {} },
    { door: city.guest, who: guest },
  ];
  const dice = seededDice(7);
  const pick = <T>(choices: readonly T[]) => choices[Math.floor(dice() * choices.length)] as T;
  await keepAllPrices();
  const refusals = new Set<string>();
  const tried = async (answer: Promise<unknown>) =>
    answer.catch((error: Error) => void refusals.add(error.message));

  // The charts show prices of full hours.
  city.wait(await city.atomic(async ({ now }) => (60.1 - now.getUTCMinutes()) / 60));
  for (let hours = 0; hours < 14 * 24; hours += 3) {
    // The server is down on the fourth night.
    const isDown = hours > 90 && hours < 102;
    city.wait(3);
    if (isDown) continue;
    for (const { door, who } of traders) {
      const [p_symbol, p_amount] = [pick(symbols), 100 + Math.round(dice() * 20_000)];
      const p_action = pick(['buy', 'sell', 'short', 'cover'] as const);
      const p_kind = pick(['limit_buy', 'stop_loss', 'take_profit'] as const);
      await tried(
        door.desk_trade({ ...who, p_symbol, p_action, ...(/buy|short/.test(p_action) && { p_amount }) }),
      );
      const now = (await rowsOf<{ symbol: string; price: number }>(city, 'desk_prices')).find(
        ({ symbol }) => symbol === p_symbol,
      );
      const p_trigger =
        (now?.price ?? 0) * (p_kind === 'take_profit' ? 1 + 0.02 * dice() : 1 - 0.02 * dice());
      await tried(
        door.desk_order({ ...who, p_symbol, p_kind, p_trigger, ...(p_kind === 'limit_buy' && { p_amount }) }),
      );
    }
    await city.atomic(drawPrices);
    await runJobs(city, waitingOrders, deskValues, deskHistory);
  }
  const usual = ['no_position', 'not_enough_cash', 'order_runs', 'too_many_orders'];
  expect(usual).toEqual(expect.arrayContaining([...refusals]));

  const trades = await city.atomic((call) => call.all<PrivateTrade>`select * from desk_trades order by id`);
  const orders = await city.atomic(
    (call) => call.all<DeskOrder & { trade: number; player: string }>`select * from desk_orders order by id`,
  );
  const done = orders.filter(({ status }) => status === 'done');
  expect(done.length).toBeGreaterThan(10);
  expect(new Set(done.map(({ trade }) => trade)).size).toBe(done.length);
  expect(trades.filter(({ via }) => via)).toHaveLength(done.length);
  const wrong = await city.atomic(
    (call) => call.all`select desk_orders.*, price from desk_orders join desk_trades on desk_trades.id = trade
      where case kind when 'take_profit' then price < trigger_price else price > trigger_price end
        or not exists (select from drawn where drawn.symbol = desk_orders.symbol and drawn.price = desk_trades.price
          and drawn.at between created_at and closed_at)`,
  );
  expect(wrong).toEqual([]);

  const accounts = await rowsOf<DeskAccount>(city, 'desk_leaders');
  const positions = await rowsOf<DeskPosition & { handle_key: string }>(city, 'desk_portfolio');
  expect(accounts).toHaveLength(3);
  for (const { handle_key, cash, value, total_pct, fills } of accounts) {
    const own = positions.filter((position) => position.handle_key === handle_key);
    const put = own.reduce((sum, { qty, avg_price }) => sum + qty * avg_price, 0);
    const id = handle_key === '@anna' ? anna.id : handle_key === '@ben' ? ben.id : undefined;
    const others = [anna.id, ben.id];
    const ownTrades = trades.filter(({ player }) => (id ? player === id : !others.includes(player)));
    const brought = ownTrades.reduce((sum, { pnl, bonus }) => sum + (pnl ?? 0) + bonus, 0);
    expect(ownTrades).toHaveLength(fills);
    expect(cash).toBeCloseTo(100_000 + brought - put, 4);
    expect(cash).toBeGreaterThanOrEqual(0);
    expect(value).toBeCloseTo(cash + own.reduce((sum, each) => sum + each.value, 0), 4);
    const bonuses = ownTrades.reduce((sum, { bonus }) => sum + bonus, 0);
    expect(total_pct).toBeCloseTo((value - bonuses - 100_000) / 1000, 4);
  }
  // One point per hour for a week, and one per day before that.
  const history = await rowsOf<{ handle_key: string; at: Date }>(city, 'desk_history');
  const line = history.filter(({ handle_key }) => handle_key === '@anna');
  expect(line.length).toBeGreaterThan(20);
  expect(line.length).toBeLessThan(75);
  expect(history.some(({ handle_key }) => handle_key === '$spy')).toBe(true);
});
