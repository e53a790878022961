/** Neighbours who live on land that the city keeps for itself get the full price for it. */
import { keptLand } from '../../../records/kept-land.ts';
import { type Call, everyStart } from '../../define.ts';
import { type BuiltPlot, frontOf, itemOn, type Plot } from '../buildings.ts';
import { buildingWorth } from '../economy/buildings.ts';
import { takeOffMarket } from '../market/listings.ts';
import { takeDown } from '../take-down.ts';
import { neighboursOf } from './neighbours.ts';

/** Takes what stands on a plot, and tells what it was worth. */
async function takeBuilding(call: Call, at: BuiltPlot) {
  const building = await frontOf(call, at);
  if (!building) return 0;
  await takeDown(call, building);
  const item = itemOn(building);
  return item ? buildingWorth(item, building.upg) : 0;
}

export const landForTheCity = everyStart(async (call) => {
  const neighbours = await neighboursOf(call);
  for (const { x, y } of keptLand) {
    const plot = await call.one<Plot & { owner: string }>`select * from plots where x = ${x} and y = ${y}`;
    const owner = neighbours.find(({ id }) => id === plot?.owner);
    if (!plot || !owner) continue;
    if (plot.listing !== null) await takeOffMarket(call, plot.listing);
    const building = plot.item === null ? 0 : await takeBuilding(call, plot);
    await call.all`delete from plots where x = ${x} and y = ${y}`;
    await call.pay(owner.id, plot.paid + building, 'bought out');
  }
});
