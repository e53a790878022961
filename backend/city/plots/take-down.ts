/** Removes buildings for good: sold to the city, cleared as ruins, replaced or put into storage. */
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

/** Returns land to the city. Removes whole buildings, even if they cover other plots, too, and returns them. */
export async function leaveLand(call: Call, plots: Plot[]) {
  const buildings = new Map<string, BuiltPlot>();
  for (const plot of plots) {
    const front = plot.item === null ? undefined : await frontOf(call, plot);
    if (front) buildings.set(keyOf(front), front);
  }
  for (const building of buildings.values()) await takeDown(call, building);
  const emptied = JSON.stringify(plots.map(({ x, y }) => ({ x, y })));
  await call.all`delete from plots where (x, y) in (select x, y from json_to_recordset(${emptied}) as plot (x int, y int))`;
  return [...buildings.values()];
}

/**
 * Returns what is left for the owner. Others get their part first, even if the price is too low for it.
 * If the bailiff sells the building, they only get what the price covers.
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

/** Updates everything tied to a building before it changes hands. */
export async function changeOwner(call: Call, building: Building, owner: Player) {
  await settle(call, building);
  for (const { handOver } of Object.values(call.rules.endings)) await handOver?.(call, building, owner);
}
