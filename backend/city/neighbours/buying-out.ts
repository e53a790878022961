/** Neighbours who live on land that the city keeps for itself get the full price for it, and so does whoever lives where the hotel is to stand. */
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { HOTEL, keptLand } from '../../../records/kept-land.ts';
import { type Call, everyStart, type Player } from '../../define.ts';
import { buildingWorth } from '../economy/buildings.ts';
import { takeOffMarket } from '../markets/listings.ts';
import { type BuiltPlot, frontOf, itemOn, type Plot } from '../plots/buildings.ts';
import { takeDown } from '../plots/take-down.ts';
import { neighboursOf } from './neighbours.ts';

/** Takes what stands on a plot, and tells what it was worth. */
async function takeBuilding(call: Call, at: BuiltPlot) {
  const building = await frontOf(call, at);
  if (!building) return 0;
  await takeDown(call, building);
  const item = itemOn(building);
  return item ? buildingWorth(item, building.upg) : 0;
}

/** Whoever owns a plot, unless that is the city. */
function resident(call: Call, { owner }: { owner: string }) {
  return call.one<Player>`select * from players where id = ${owner} and handle <> ${CITY_ACCOUNT}`;
}

/** Pays the full price for a plot with what stands there, and takes it. */
export async function buyOut(call: Call, owner: Player, plot: Plot) {
  if (plot.listing !== null) await takeOffMarket(call, plot.listing);
  const building = plot.item === null ? 0 : await takeBuilding(call, plot);
  await call.all`delete from plots where x = ${plot.x} and y = ${plot.y}`;
  await call.pay(owner.id, plot.paid + building, 'bought out');
}

export const landForTheCity = everyStart(async (call) => {
  const neighbours = await neighboursOf(call);
  for (const { x, y } of keptLand) {
    const plot = await call.one<Plot & { owner: string }>`select * from plots where x = ${x} and y = ${y}`;
    if (!plot || plot.deed) continue;
    const isHotel = x === HOTEL.x && y === HOTEL.y;
    const owner = isHotel ? await resident(call, plot) : neighbours.find(({ id }) => id === plot.owner);
    if (owner) await buyOut(call, owner, plot);
  }
});
