/** Finds places for agents' stalls: around Market Square, or on their owners' land. */
import { dayOf } from '../../../../records/day.ts';
import { LAND } from '../../../../records/plots.ts';
import { STALLS } from '../../../../records/reserved-land.ts';
import { DAY } from '../../../../records/time.ts';
import type { Point } from '../../../city/plots/ground.ts';
import type { Call, Reading } from '../../../define.ts';
import type { Worker } from './worker.ts';

/** Places that AI players leave free for others. */
const FREE_PLACES = 2;

const MONTH = 30 * DAY;

export const stalls = JSON.stringify(STALLS.map(([x, y], place) => ({ x, y, place })));
const keys = new Set(STALLS.map(([x, y]) => `${x},${y}`));

export function isOnSquare({ x, y }: Pick<Worker, 'x' | 'y'>) {
  return keys.has(`${x},${y}`);
}

interface Stall extends Point {
  agent: number | null;
  isNeighbours: boolean;
  /** Has neither money nor goods, or an owner who was away for a month, unlike the one who needs the place. */
  isIdle: boolean;
}

/** All places on the square, nearest first. Skips plots that players already owned when the square was built. */
function placesOnSquare(call: Reading, seeker = '') {
  const since = dayOf(new Date(call.now.getTime() - MONTH));
  return call.all<Stall>`select stall.x, stall.y, agent, due_at is not distinct from 'infinity' or (
        exists (select from doings where player = ${seeker} and day > ${since}::date)
        and not exists (select from doings where player = owner and day > ${since}::date)
      ) as "isIdle",
      agent is not null and is_neighbour as "isNeighbours"
    from json_to_recordset(${stalls}) as stall (x int, y int, place int)
    left join agent_jobs on agent_jobs.x = stall.x and agent_jobs.y = stall.y
    left join agents on agents.id = agent left join players on players.id = owner
    where not exists (select from plots where plots.x = stall.x and plots.y = stall.y)
    order by place`;
}

/** A place for another AI player's agent, if enough others stay free. */
export async function placeForNeighbour(call: Reading) {
  const free = (await placesOnSquare(call)).filter(({ agent }) => !agent);
  return free.length > FREE_PLACES ? free[0] : undefined;
}

/** Gives an agent a place if it has none. Agents can also work without one. */
export async function findPlace(call: Call, worker: Worker) {
  if (worker.job === 'collector' || (await hasPlace(call, worker))) return;
  const place = (await placeOnSquare(call, worker)) ?? (await ownLand(call, worker)) ?? { x: null, y: null };
  if (place.x === worker.x && place.y === worker.y) return;
  await call.all`update agent_jobs set x = ${place.x}, y = ${place.y} where agent = ${worker.agent}`;
}

/** When space runs short, sends home the AI player's agent that came last. On a full square, replaces an idle agent. */
async function placeOnSquare(call: Call, { owner }: Worker): Promise<Point | undefined> {
  const places = await placesOnSquare(call, owner);
  const free = places.filter(({ agent }) => !agent);
  if (free.length > FREE_PLACES) return free[0];
  const neighbours = places.filter(({ isNeighbours }) => isNeighbours);
  const last = neighbours.sort((one, other) => Number(other.agent) - Number(one.agent))[0];
  const leaving = last ?? (free.length ? undefined : places.find(({ isIdle }) => isIdle));
  if (leaving)
    await call.all`update agent_jobs set active = active and ${!last}, x = null, y = null
      where agent = ${leaving.agent}`;
  return free[0] ?? leaving;
}

/** Owners may have built on their plot or sold it. */
async function hasPlace(call: Reading, worker: Worker) {
  const { x, y, owner } = worker;
  if (x === null || isOnSquare(worker)) return x !== null;
  return Boolean(
    await call.one`select from plots where x = ${x} and y = ${y} and owner = ${owner} and item is null`,
  );
}

/** The owner's empty plot that is nearest to the square. */
function ownLand(call: Reading, { owner }: Worker) {
  const [[x, y] = [0, 0]] = STALLS;
  return call.one<Point>`select x, y from plots
    where owner = ${owner} and item is null and listing is null and x < ${LAND}
      and not exists (select from agent_jobs where agent_jobs.x = plots.x and agent_jobs.y = plots.y)
    order by abs(x - ${x}) + abs(y - ${y}), x, y limit 1`;
}
