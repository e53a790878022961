/** Taking a building away for good: sold to the city, cleared as a ruin, replaced, put into storage. */
import type { Building, Call, Player } from '../../define.ts';
import { type BuiltPlot, clear, frontOf, type Plot } from './buildings.ts';
import { keyOf } from './ground.ts';

async function settle(call: Call, building: Building) {
  for (const ending of Object.values(call.rules.endings)) await ending.settle?.(call, building);
}

export async function takeDown(call: Call, building: BuiltPlot) {
  await settle(call, building);
  for (const { end } of Object.values(call.rules.endings)) await end(call, building);
  await clear(call, building);
}

/** Gives land back to the city, and tells what stood there. A large building may stand on other plots, too: it goes as a whole. */
export async function leaveLand(call: Call, plots: Plot[]) {
  const buildings = new Map<string, BuiltPlot>();
  for (const plot of plots) {
    const front = plot.item === null ? undefined : await frontOf(call, plot);
    if (front) buildings.set(keyOf(front), front);
  }
  for (const building of buildings.values()) await takeDown(call, building);
  const left = JSON.stringify(plots.map(({ x, y }) => ({ x, y })));
  await call.all`delete from plots where (x, y) in (select x, y from json_to_recordset(${left}) as plot (x int, y int))`;
  return [...buildings.values()];
}

/**
 * Takes a building down that the city pays for, and tells what that leaves its owner. Whoever sells one gives others what
 * is theirs, also where that is more than the price. When the bailiff does it, it makes no new debts.
 */
export async function sellToCity(call: Call, building: BuiltPlot, price: number, isForced = false) {
  const endings = Object.values(call.rules.endings);
  await settle(call, building);
  let left = price;
  for (const { owed } of endings) left = Math.max(0, left - ((await owed?.(call, building)) ?? 0));
  for (const { payOut } of endings)
    left -= (await payOut?.(call, building, isForced ? left : Number.POSITIVE_INFINITY)) ?? 0;
  await takeDown(call, building);
  return left;
}

/** Lets whatever is tied to a building know that it gets another owner. */
export async function changeOwner(call: Call, building: Building, owner: Player) {
  await settle(call, building);
  for (const { handOver } of Object.values(call.rules.endings)) await handOver?.(call, building, owner);
}
