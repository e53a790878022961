import { setTimeout as pause } from 'node:timers/promises';
import { hashed } from '../../backend/call.ts';
import { openStore } from '../../backend/store.ts';
import { type CityCopy, copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { type RunningServer, startServer } from '../../backend/testing/running-server.ts';
import { DESK_COINS } from '../../records/trading/desk.ts';
import { milliseconds, percentiles } from './times.ts';

const TRADERS = 5_000;
const ORDERS = 50_000;
/** In seconds. Starts after the first minute, in which all jobs run for the first time. */
const START = 75;
const SECONDS = 90;
const MANAGER = { p_handle: '@Trader1', p_device: 'phone' };

/** The response time while new prices trigger many orders at the trading desk. */
export async function desk() {
  await waiting(0);
  await waiting(ORDERS);
}

async function waiting(orders: number) {
  const city = await copyOfTheCity();
  if (orders) await fill(city, orders);
  const server = await startServer({ ...city.settings, VOBBLE_OFF: 'false' });
  const { access_token: token } = await server.join('@Ada');
  await pause(START * 1000);
  console.log(`  an answer beside ${orders.toLocaleString('en-US')} orders: ${await answers(server, token)}`);
  const answer = await fetch(`${server.address}/rest/v1/desk_orders?select=id&status=neq.open`);
  const { length } = await answer.json();
  console.log(`  ${length} of them were carried out in ${START + SECONDS} seconds`);
  await server.end();
  await city.remove();
}

/** The response time for small requests, one after the other, until the other work is done. */
async function answers(server: RunningServer, token: string, isOver = () => Promise.resolve(false)) {
  const times: number[] = [];
  const end = performance.now() + SECONDS * 1000;
  while (performance.now() < end && !(times.length % 100 === 99 && (await isOver()))) {
    times.push(await milliseconds(() => server.ask('/rest/v1/rpc/empire_level_info', {}, token)));
    await pause(5);
  }
  return `${percentiles(times)}, at most ${Math.max(...times).toFixed()} ms`;
}

/** The response time for a fund's manager and for others while thousands of followers copy a trade. */
export async function copying() {
  const city = await copyOfTheCity();
  await fill(city, 0);
  await followFirst(city);
  const server = await startServer({ ...city.settings, VOBBLE_OFF: 'false' });
  const { access_token: token } = await server.join('@Ada');
  await pause(START * 1000);
  const buy = { ...MANAGER, p_symbol: 'AVAX', p_action: 'buy', p_amount: 5000 };
  const began = performance.now();
  const trade = await milliseconds(() => server.ask('/rest/v1/rpc/desk_trade', buy));
  const left = `${server.address}/rest/v1/desk_leaders?select=handle&fills=eq.0&limit=1`;
  const isOver = async () => !(await (await fetch(left)).json()).length;
  const others = await answers(server, token, isOver);
  const seconds = ((performance.now() - began) / 1000).toFixed();
  console.log(`  a manager's trade: ${trade.toFixed(1)} ms`);
  console.log(`  an answer while ${TRADERS.toLocaleString('en-US')} copy it, for ${seconds} s: ${others}`);
  await server.end();
  await city.remove();
}

/** All of them copy the first one, who is a guest. */
async function followFirst(city: CityCopy) {
  const database = await city.open();
  await openStore(database).atomic(async (call) => {
    const { p_handle: handle, p_device: device } = MANAGER;
    const manager = await call.one<{ id: string }>`update players set device = ${hashed(device)}
      where handle = ${handle} returning id`;
    await call.all`insert into funds values (${manager?.id}, 'All in one', true)`;
    await call.all`insert into fund_followers (follower, manager, scale, counts, since)
      select player, ${manager?.id}, 100, true, ${call.now} from desk_accounts where player <> ${manager?.id}`;
  });
  await database.close();
}

async function fill(city: CityCopy, orders: number) {
  const database = await city.open();
  await openStore(database).atomic(async (call) => {
    const people = await call.all<{ id: string }>`insert into players (handle, created_at)
      select '@Trader' || number, ${call.now} from generate_series(1, ${TRADERS}) number returning id`;
    await call.insert(
      'desk_accounts',
      people.map(({ id }) => ({ player: id, cash: 70_000 })),
    );
    await call.all`insert into desk_positions (player, symbol, side, qty, avg_price, opened_at)
      select player, symbol, 'long', 10000 / latest_price(symbol), latest_price(symbol), ${call.now}
      from desk_accounts, unnest(${DESK_COINS}::text[]) symbol`;
    // Half of the orders buy at up to 2 % below the price, and half sell at up to 2 % above it.
    await call.all`insert into desk_orders (player, kind, symbol, amount, trigger_price, created_at)
      select player, case number % 2 when 0 then 'limit_buy' else 'take_profit' end, symbol, 500,
        latest_price(symbol) * (1 + 0.02 * random() * case number % 2 when 0 then -1 else 1 end), ${call.now}
      from desk_accounts, generate_series(1, ${orders / TRADERS}) number,
        lateral (select (${DESK_COINS}::text[])[1 + number % 3] as symbol) its`;
  });
  await database.close();
}
