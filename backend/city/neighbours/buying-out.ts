/** Buys back the land that the city keeps for itself, from AI players and from the owner of the hotel's plot. */
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { HOTEL, reservedLand } from '../../../records/reserved-land.ts';
import { type Call, everyStart, type Player } from '../../define.ts';
import { buildingWorth } from '../economy/buildings.ts';
import { takeOffMarket } from '../markets/listings.ts';
import { itemOn, type Plot } from '../plots/buildings.ts';
import { leaveLand } from '../plots/take-down.ts';
import { aiPlayersOf } from './neighbours.ts';

/** Undefined if the city owns the plot. */
function resident(call: Call, { owner }: { owner: string }) {
  return call.one<Player>`select * from players where id = ${owner} and handle <> ${CITY_ACCOUNT}`;
}

/** Pays the full price for a plot and its building. */
export async function buyOut(call: Call, owner: Player, plot: Plot) {
  if (plot.listing !== null) await takeOffMarket(call, plot.listing);
  const [building] = await leaveLand(call, [plot]);
  const item = building && itemOn(building);
  await call.pay(owner.id, plot.paid + (item ? buildingWorth(item, building.upg) : 0), 'bought out');
}

export const landForTheCity = everyStart(async (call) => {
  const aiPlayers = await aiPlayersOf(call);
  for (const { x, y } of reservedLand) {
    const plot = await call.one<Plot & { owner: string }>`select * from plots where x = ${x} and y = ${y}`;
    if (!plot || plot.deed) continue;
    const isHotel = x === HOTEL.x && y === HOTEL.y;
    const owner = isHotel ? await resident(call, plot) : aiPlayers.find(({ id }) => id === plot.owner);
    if (owner) await buyOut(call, owner, plot);
  }
});
