import { cityOfTraders, type Trader } from '../../backend/testing/kill-trial.ts';
import { type RunningServer, startServer } from '../../backend/testing/running-server.ts';
import { milliseconds, spread } from './times.ts';

const PLAYERS = 200;
const SECONDS = 30;

/** How long so many players wait for their answers while all of them play at once. */
export async function crowd() {
  const { city, traders } = await cityOfTraders(PLAYERS);
  const server = await startServer(city.settings);
  const times: Record<string, number[]> = {};
  const end = performance.now() + SECONDS * 1000;
  await Promise.all(traders.map((trader) => play(server, trader, end, times)));
  for (const [name, list] of Object.entries(times))
    console.log(`  ${name}: ${spread(list)}, ${(list.length / SECONDS).toFixed()} a second`);
  await server.end();
  await city.remove();
}

/** A player does something every ten seconds or so, and the page reads the city after it. */
async function play(server: RunningServer, trader: Trader, end: number, times: Record<string, number[]>) {
  async function timed(name: string, work: () => Promise<unknown>) {
    times[name] ??= [];
    times[name].push(await milliseconds(work));
  }
  const headers = { authorization: `Bearer ${trader.token}` };
  const pause = () => new Promise((done) => setTimeout(done, Math.random() * 20_000));
  await pause();
  while (performance.now() < end) {
    const trade = trader.owns ? 'empire_sell_land' : 'empire_buy_land';
    await timed('a plot bought, sold or refused', async () => {
      const isDone = server.ask(`/rest/v1/rpc/${trade}`, trader.plot, trader.token).then(
        () => true,
        () => false,
      );
      if (await isDone) trader.owns = !trader.owns;
    });
    await timed('the map', async () =>
      (await fetch(`${server.address}/rest/v1/empire_map?select=*`, { headers })).arrayBuffer(),
    );
    await timed('one’s empire', () => server.ask('/rest/v1/rpc/empire_me', {}, trader.token));
    await pause();
  }
}
