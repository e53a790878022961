import { setTimeout as pause } from 'node:timers/promises';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { investor, killWhileInvesting } from '../../backend/testing/trials/share-trial.ts';
import { milliseconds, percentiles } from './times.ts';

const KILLS = 20;
const ORDERS = 10_000;
const OWNERS = 500;
const SECONDS = 20;

/** Whether trades survive a killed server, and the response time while the exchange has many orders. */
export async function zezoExchange() {
  const { paid, faults } = await killWhileInvesting(KILLS);
  console.log(`  ${paid} trades during ${KILLS} kills, ${faults} faults`);
  await waiting('no orders', 0);
  await waiting(`${ORDERS.toLocaleString('en-US')} orders`, ORDERS);
}

async function waiting(label: string, orders: number) {
  const city = await copyOfTheCity();
  if (orders) {
    const database = await city.open();
    await openStore(database).atomic(async (call) => {
      const people = await call.all<{ id: string }>`insert into players (handle, created_at)
        select '@Owner' || number, ${call.now} from generate_series(1, ${OWNERS}) number returning id`;
      const wallets = people.map(({ id }, index) => ({
        player: id,
        address: `0x${String(index + 1).padStart(40, '0')}`,
        is_korl: false,
        dollars: 0,
      }));
      await call.insert('wallets', wallets);
      // None of these orders match: half can't pay for the city's shares, and half ask too much.
      const all = Array.from({ length: orders }, (_, index) => ({
        player: wallets[index % OWNERS]?.player,
        wallet: wallets[index % OWNERS]?.address,
        company: ['AIR', 'ARENA', 'PORT', 'METRO', 'CASINO'][index % 5],
        side: index % 2 ? 'buy' : 'sell',
        price: index % 2 ? 100 + (index % 50) : 200 + (index % 50),
        qty: 1,
        remaining: 1,
        filled: 0,
        status: 'open',
        by_agent: false,
        at: call.now,
      }));
      await call.insert('share_orders', all);
    });
    await database.close();
  }
  const server = await startServer(city.settings);
  const { token } = await investor(server, '@Ada');
  const times: number[] = [];
  const end = performance.now() + SECONDS * 1000;
  while (performance.now() < end) {
    times.push(await milliseconds(() => server.ask('/rest/v1/rpc/empire_level_info', {}, token)));
    await pause(5);
  }
  console.log(
    `  an answer beside ${label}: ${percentiles(times)}, at most ${Math.max(...times).toFixed()} ms`,
  );
  await server.end();
  await city.remove();
}
