import {
  houseComfort,
  houseCost,
  housePrice,
  isSimpleHouse,
  isTooSmall,
  readDesign,
} from '../../../records/houses/painted-houses.ts';
import { shortenInsurance } from '../../city/coins/agreements/insurance.ts';
import { needSeen } from '../../city/creations/drawn-houses.ts';
import { itemOn, ownPlot } from '../../city/plots/buildings.ts';
import { int, json, need, optional, proc } from '../../define.ts';
import { build } from './ordering.ts';

const house = { p_x: int, p_y: int, p_design: json, p_seen: optional(json) };

/** Builds a house that the player has designed, on an empty plot or in place of the one that stands there. */
export const empire_build_custom = proc(house, async (call, { p_x: x, p_y: y, p_design, p_seen }) => {
  const me = await call.me();
  const design = readDesign(p_design);
  need(design, 'bad_design');
  need(!isTooSmall(design), 'too_small_house');
  const plot = await ownPlot(call, me, { x, y });
  needSeen(p_seen, plot.item === null ? null : plot.design, readDesign);
  const custom_cost = houseCost(design);
  const comfort = houseComfort(design);
  if (plot.item === null) {
    const item = itemOn({ item: 'custom', design, custom_cost });
    need(item, 'bad_item');
    await build(call, me, item, [{ x, y }], { design, custom_cost, designer: me.id });
    return { comfort };
  }
  need(plot.item === 'custom' && isSimpleHouse(plot.design), 'tile_built');
  need(!plot.damaged_at, 'damaged');
  need(me.balance >= 0, 'in_debt');
  await call.pay(me.id, -housePrice(custom_cost, plot), 'house redesigned');
  await call.all`update plots set design = ${design}, custom_cost = ${custom_cost}, designer = ${me.id}
    where x = ${x} and y = ${y}`;
  await shortenInsurance(call, plot, plot.custom_cost ?? 0, custom_cost);
  return { comfort };
});
