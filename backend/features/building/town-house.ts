import { readHouse } from '../../../records/houses/house-design.ts';
import { housePrice } from '../../../records/houses/painted-houses.ts';
import {
  asTownHouse,
  isTooSmallForTown,
  TOWN_HOUSE,
  townHouseCost,
  townHouseOn,
} from '../../../records/houses/town-houses.ts';
import { shortenInsurance } from '../../city/coins/agreements/insurance.ts';
import { needHouse, needSeen } from '../../city/creations/drawn-houses.ts';
import { emptySquare, itemOn, ownBuilding, ownPlot } from '../../city/plots/buildings.ts';
import { int, json, need, optional, proc } from '../../define.ts';
import { build } from './ordering.ts';

const house = { p_x: int, p_y: int, p_design: json, p_seen: optional(json) };

/** Builds or changes a house that is designed wall by wall. The point is its corner with the smallest x and y. */
export const empire_build_house3d = proc(house, async (call, args) => {
  const at = { x: args.p_x, y: args.p_y };
  const me = await call.me();
  const isEmpty = (await ownPlot(call, me, at)).item === null;
  const building = isEmpty ? null : await ownBuilding(call, me, at, 'tile_built');
  need(!building || building.item === TOWN_HOUSE, 'tile_built');
  const current = building && townHouseOn(building);
  needSeen(args.p_seen, current, readHouse);
  const drawn = await needHouse(call, me, args.p_design, current);
  need(!isTooSmallForTown(drawn), 'too_small_house');
  const design = asTownHouse(drawn);
  const custom_cost = townHouseCost(drawn);
  const item = itemOn({ item: TOWN_HOUSE, design, custom_cost });
  need(item, 'bad_item');
  const cost = housePrice(custom_cost, { custom_cost: building?.custom_cost ?? null });
  if (building) {
    need(!building.damaged_at, 'damaged');
    need(me.balance >= 0, 'in_debt');
    await call.pay(me.id, -cost, 'house redesigned');
    await call.all`update plots set design = ${design}, custom_cost = ${custom_cost}
      where x = ${building.x} and y = ${building.y}`;
    await shortenInsurance(call, building, building.custom_cost ?? 0, custom_cost);
  } else await build(call, me, item, await emptySquare(call, me, at, item.size), { design, custom_cost });
  return { cost, comfort: item.perk };
});
