import fs from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';
import { type RunningServer, startServer } from '../../backend/testing/running-server.ts';
import { cityOfTraders, type Trader } from '../../backend/testing/trials/kill-trial.ts';
import { listen } from './stream.ts';

const PLAYERS = 200;
/** Open pages per player. */
const DEVICES = 10;
const TRADES = 20;

/** The cost of keeping many open pages informed, and of reporting one purchase to all of them. */
export async function listeners() {
  const { city, traders } = await cityOfTraders(PLAYERS);
  const server = await startServer(city.settings);
  const [trader] = traders as [Trader];
  const print = async (label: string, counts?: Deliveries) =>
    console.log(`  a trade ${label}: ${(await tradesOf(server, trader, counts)).join(', ')}`);
  await print('while nobody listens');
  const before = megabytesOf(server);
  const counts = { maps: 0, pages: PLAYERS * DEVICES };
  const began = performance.now();
  const pages = Array.from({ length: DEVICES }, () => traders).flat();
  const onChange = (names: string[]) => {
    if (names.includes('empire_map')) counts.maps++;
  };
  const streams = await Promise.all(pages.map((page) => listen(server, page, onChange)));
  console.log(
    `  ${pages.length} pages come at once: all hear after ${(performance.now() - began).toFixed()} ms`,
  );
  await pause(5000);
  const kilobytes = (1000 * (megabytesOf(server) - before)) / pages.length;
  const idle = secondsOf(server);
  await pause(10_000);
  const share = 10 * (secondsOf(server) - idle);
  console.log(
    `  each takes ${kilobytes.toFixed()} kB, and all together ${share.toFixed(1)} % of a core at rest`,
  );
  await print('while they listen', counts);
  for (const stream of streams) stream.destroy();
  await server.end();
  await city.remove();
}

interface Deliveries {
  /** The number of pages that have received a change to the map. */
  maps: number;
  pages: number;
}

/** The server's work for each purchase or sale, and the time until the last page has received it. */
async function tradesOf(server: RunningServer, { plot, token }: Trader, counts?: Deliveries) {
  const start = secondsOf(server);
  const times: number[] = [];
  for (let trade = 0; trade < TRADES; trade++) {
    if (counts) counts.maps = 0;
    const began = performance.now();
    await server.ask(`/rest/v1/rpc/${trade % 2 ? 'empire_sell_land' : 'empire_buy_land'}`, plot, token);
    while (counts && counts.maps < counts.pages) await pause(5);
    times.push(performance.now() - began);
    await pause(1000);
  }
  const [median = 0] = times.sort((one, other) => one - other).slice(TRADES / 2);
  const cost = (1000 * (secondsOf(server) - start)) / TRADES;
  return [
    `${cost.toFixed()} ms of a core`,
    `${median.toFixed()} ms until ${counts ? 'all know' : 'it is done'}`,
  ];
}

/** Only available on Linux. Elsewhere, both figures are 0. */
function processFile({ process }: RunningServer, name: string) {
  const file = `/proc/${process}/${name}`;
  return fs.existsSync(file) ? fs.readFileSync(file, 'utf8') : '';
}

export function megabytesOf(server: RunningServer) {
  return Number(/VmRSS:\s+(\d+)/.exec(processFile(server, 'status'))?.[1] ?? 0) / 1000;
}

/** The processor time that the server has used. Linux counts in hundredths of a second. */
function secondsOf(server: RunningServer) {
  const [user, system] = processFile(server, 'stat').split(') ').at(-1)?.split(' ').slice(11, 13) ?? [];
  return (Number(user ?? 0) + Number(system ?? 0)) / 100;
}
