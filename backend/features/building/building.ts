import { buildingRefund } from '../../../records/buildings.ts';
import { TOWN_HOUSE } from '../../../records/houses/town-houses.ts';
import { ISLAND } from '../../../records/plots.ts';
import { isPartBeingPaid } from '../../city/coins/agreements/parts.ts';
import { payOutRent } from '../../city/coins/rents.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import {
  clear,
  emptySquare,
  footprint,
  itemOn,
  needPlace,
  newBuilding,
  ownBuilding,
  ownPlot,
  placeBuilding,
  roomFor,
} from '../../city/plots/buildings.ts';
import { keyOf } from '../../city/plots/ground.ts';
import { sellToCity } from '../../city/plots/take-down.ts';
import { int, need, optional, proc, text } from '../../define.ts';
import { build, itemForSale } from './ordering.ts';

const plot = { p_x: int, p_y: int };

export const empire_build = proc({ ...plot, p_item: text }, async (call, { p_x: x, p_y: y, p_item }) => {
  const me = await call.me();
  const item = itemForSale(p_item);
  need((await ownPlot(call, me, { x, y })).item === null, 'tile_built');
  need(item.size === 1, 'need_parcel');
  return build(call, me, item, [{ x, y }]);
});

/** Builds on a square of plots, given by its corner with the smallest x and y. */
export const empire_build_big = proc({ ...plot, p_item: text }, async (call, { p_x: x, p_y: y, p_item }) => {
  const me = await call.me();
  const item = itemForSale(p_item);
  return build(call, me, item, await emptySquare(call, me, { x, y }, item.size));
});

/** Turns a building to one of its four sides. With null, it faces the street. */
export const empire_rotate = proc({ ...plot, p_rot: optional(int) }, async (call, { p_x, p_y, p_rot }) => {
  const me = await call.me();
  need(p_rot === null || (p_rot >= 0 && p_rot < 4), 'bad_rot');
  const { x, y } = await ownBuilding(call, me, { x: p_x, y: p_y }, 'nothing_here', true);
  await call.all`update plots set rot = ${p_rot} where x = ${x} and y = ${y}`;
  return true;
});

export const empire_move = proc({ ...plot, p_tx: int, p_ty: int }, async (call, { p_x, p_y, p_tx, p_ty }) => {
  const me = await call.me();
  const building = await ownBuilding(call, me, { x: p_x, y: p_y }, 'nothing_here');
  need(p_x < ISLAND, 'cant_move');
  const target = await ownPlot(call, me, { x: p_tx, y: p_ty });
  const item = itemByCode.get(building.item);
  const squares = await roomFor(call, me, item?.size ?? 1, target, footprint(building));
  need(squares.length || building.item !== TOWN_HOUSE, 'house_blocked');
  const square = item ? await needPlace(call, item, ...squares) : squares[0];
  need(square, 'move_blocked');
  // Clearing its place would remove the car from a driveway.
  if (square[0] && keyOf(square[0]) === keyOf(building)) return true;
  await payOutRent(call, me, building);
  await call.all`update vehicles set x = ${p_tx}, y = ${p_ty} where x = ${building.x} and y = ${building.y}`;
  await clear(call, building);
  await placeBuilding(call, square, { ...building, rent_from: building.rent_from && call.now });
  return true;
});

/** Sells a building to the city, or stores a trophy or limited building. `p_item` is what the player saw there. */
export const empire_sell_building = proc(
  { ...plot, p_item: optional(text) },
  async (call, { p_x, p_y, p_item }) => {
    const me = await call.me();
    const building = await ownBuilding(call, me, { x: p_x, y: p_y }, 'nothing_built');
    need([null, 'big_part', building.item].includes(p_item), 'building_changed');
    need(!(await isPartBeingPaid(call, building)), 'listing_busy');
    const item = itemOn(building);
    const refund = await sellToCity(call, building, item ? buildingRefund(item) : 0);
    if (refund >= 0) {
      if (refund) await call.pay(me.id, refund, 'building sold');
      return { back: refund };
    }
    // The partners get more than the building brings. The coins reserved for a first shop may pay for that.
    need((await call.charge(me.id, -refund, 'part bought back')) >= 0, 'no_coins');
    return { back: refund };
  },
);

/** Puts a trophy from the cabinet on an empty plot. It's free, and allowed in debt. */
export const empire_place_award = proc({ ...plot, p_id: int }, async (call, { p_x: x, p_y: y, p_id }) => {
  const me = await call.me();
  need((await ownPlot(call, me, { x, y })).item === null, 'tile_built');
  const award = await call.one<{
    item: string;
  }>`select item from awards where id = ${p_id} and player = ${me.id}
    and not exists (select from plots where award = awards.id)`;
  const item = itemByCode.get(award?.item ?? '');
  need(item, 'no_award');
  await placeBuilding(call, [{ x, y }], newBuilding(item, call.now, p_id));
  return true;
});
