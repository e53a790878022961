/** Where agents have their stalls: around Market Square, and beyond that on land of their owners. */
import { STALLS } from '../../../../records/kept-land.ts';
import { LAND } from '../../../../records/plots.ts';
import type { Point } from '../../../city/ground.ts';
import type { Call, Reading } from '../../../define.ts';
import type { Worker } from './worker.ts';

/** Neighbours leave so many places free, for whoever thinks about a stall. */
const LEFT_FREE = 2;

const stalls = JSON.stringify(STALLS.map(([x, y], place) => ({ x, y, place })));
const keys = new Set(STALLS.map(([x, y]) => `${x},${y}`));

export function isOnSquare({ x, y }: Pick<Worker, 'x' | 'y'>) {
  return keys.has(`${x},${y}`);
}

/** The places on the square where nobody stands, the nearest first. A few plots there belong to players from before. */
export function freeStalls(call: Reading) {
  return call.all<Point>`select x, y from json_to_recordset(${stalls}) as stall (x int, y int, place int)
    where not exists (select from plots where plots.x = stall.x and plots.y = stall.y)
      and not exists (select from agent_jobs where agent_jobs.x = stall.x and agent_jobs.y = stall.y)
    order by place`;
}

/** Another neighbour's agent may open its stall only where enough stays free. */
export async function placeForNeighbour(call: Reading) {
  const free = await freeStalls(call);
  return free.length > LEFT_FREE ? free[0] : undefined;
}

/** Gives an agent a place if it has none. Who finds none works all the same. */
export async function findPlace(call: Call, worker: Worker) {
  if (worker.job === 'collector' || (await hasPlace(call, worker))) return;
  const free = await freeStalls(call);
  const left = free.length <= LEFT_FREE ? await sendHome(call) : undefined;
  const place = free[0] ?? left ?? (await placeOfIdler(call)) ?? (await ownLand(call, worker));
  await call.all`update agent_jobs set x = ${place?.x ?? null}, y = ${place?.y ?? null} where agent = ${worker.agent}`;
}

/** Its owner may have built where it stood. */
async function hasPlace(call: Reading, worker: Worker) {
  const { x, y, owner } = worker;
  if (x === null || isOnSquare(worker)) return x !== null;
  return Boolean(
    await call.one`select from plots where x = ${x} and y = ${y} and owner = ${owner} and item is null`,
  );
}

/** The neighbours' agent that came last makes room. */
function sendHome(call: Call) {
  return call.one<Point>`with last as (
      select agent, x, y from agent_jobs join agents on agents.id = agent join players on players.id = owner
      where x is not null and account is null and device is null order by agent desc limit 1
    )
    update agent_jobs set active = false, x = null, y = null from last
    where agent_jobs.agent = last.agent returning last.x, last.y`;
}

/** Whoever has neither money nor goods leaves the square to others. */
function placeOfIdler(call: Call) {
  return call.one<Point>`with idler as (
      select agent, agent_jobs.x, agent_jobs.y from agent_jobs
      join json_to_recordset(${stalls}) as stall (x int, y int) on stall.x = agent_jobs.x and stall.y = agent_jobs.y
      where due_at = 'infinity' order by since limit 1
    )
    update agent_jobs set x = null, y = null from idler
    where agent_jobs.agent = idler.agent returning idler.x, idler.y`;
}

/** An empty plot, as near to the square as possible. */
function ownLand(call: Reading, { owner }: Worker) {
  const [[x, y] = [0, 0]] = STALLS;
  return call.one<Point>`select x, y from plots
    where owner = ${owner} and item is null and listing is null and x < ${LAND}
      and not exists (select from agent_jobs where agent_jobs.x = plots.x and agent_jobs.y = plots.y)
    order by abs(x - ${x}) + abs(y - ${y}), x, y limit 1`;
}
