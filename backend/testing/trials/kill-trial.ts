import type pg from 'pg';
import type { Database } from '../../database/database.ts';
import { copyOfTheCity } from '../founded-city.ts';
import { type RunningServer, startServer } from '../running-server.ts';

/** A player who keeps buying and selling a plot. */
export interface Trader {
  handle: string;
  token: string;
  plot: { p_x: number; p_y: number };
  owns: boolean;
  /** The server was killed before it responded, so the last trade may or may not have happened. */
  isUnsure: boolean;
}

/** Trades until the server stops responding. Calls `answered` after each trade. */
async function trade(server: RunningServer, trader: Trader, answered: () => void) {
  for (;;) {
    const name = trader.owns ? 'empire_sell_land' : 'empire_buy_land';
    try {
      await server.ask(`/rest/v1/rpc/${name}`, trader.plot, trader.token);
    } catch {
      trader.isUnsure = true;
      return;
    }
    trader.owns = !trader.owns;
    answered();
  }
}

async function stateOf(pool: pg.Pool, { handle }: Trader) {
  const sql = `select balance = sum(delta) as adds_up,
      exists (select from plots where owner = players.id) as owns,
      count(*) filter (where kind = 'land') - count(*) filter (where kind = 'land sold') as bought
    from players join ledger on player = players.id where handle = $1 group by players.id`;
  return (await pool.query<{ adds_up: boolean; owns: boolean; bought: number }>(sql, [handle])).rows[0];
}

/**
 * Creates a city with traders who never run out of coins, although each trade costs half of the price. Their plots lie
 * along two streets. More than thirteen traders compete for the same ones.
 */
export async function cityOfTraders(count: number) {
  const city = await copyOfTheCity();
  const server = await startServer(city.settings);
  const traders = await Promise.all(
    Array.from({ length: count }, async (_, index): Promise<Trader> => {
      const handle = `@Trader${index}`;
      return traderOf(handle, (await server.join(handle)).access_token, index);
    }),
  );
  await server.end();
  const database = await city.open();
  await letTrade(database, traders);
  await database.close();
  return { city, traders };
}

export function traderOf(handle: string, token: string, index: number): Trader {
  const along = index % 13;
  const plot = { p_x: 40 + Math.min(along, 6), p_y: 48 + Math.max(along - 6, 0) };
  return { handle, token, plot, owns: false, isUnsure: false };
}

export async function letTrade({ pool }: Database, traders: Trader[]) {
  await pool.query('delete from plots where x between 40 and 46 and y between 48 and 54');
  const handles = traders.map(({ handle }) => handle);
  await pool.query(
    `with rich as (update players set balance = balance + 1e9 where handle = any($1) returning id)
      insert into ledger (player, kind, delta) select id, 'riches', 1e9 from rich`,
    [handles],
  );
}

/**
 * Repeatedly kills the server while players trade land. Returns the number of trades, and all lost or incomplete ones.
 */
export async function killWhileTrading(kills: number) {
  const { city, traders } = await cityOfTraders(4);
  const wrong: string[] = [];
  let answers = 0;

  for (let kill = 1; kill <= kills; kill++) {
    const server = await startServer(city.settings);
    const last = answers + 10 + Math.floor(Math.random() * 40);
    function answered() {
      if (++answers === last) server.end('SIGKILL');
    }
    await Promise.all(traders.map((trader) => trade(server, trader, answered)));
    await server.end('SIGKILL');
    const { pool, close } = await city.open();
    for (const trader of traders) {
      const state = await stateOf(pool, trader);
      const isWhole = state?.adds_up && state.owns === (state.bought === 1);
      const isKept = trader.isUnsure || state?.owns === trader.owns;
      if (!isWhole || !isKept) wrong.push(`${trader.handle} after kill ${kill}: ${JSON.stringify(state)}`);
      trader.owns = Boolean(state?.owns);
      trader.isUnsure = false;
    }
    await close();
  }
  await city.remove();
  return { answers, wrong };
}
