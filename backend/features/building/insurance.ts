import { canInsure, INSURANCE_WEEKS, type InsuranceInfo } from '../../../records/land/insurance.ts';
import { ISLAND } from '../../../records/plots.ts';
import { DAY } from '../../../records/time.ts';
import { insuredUntil } from '../../city/coins/agreements/insurance.ts';
import { insuranceWeek, SPARED_DAYS } from '../../city/economy/damage.ts';
import { itemOn, ownBuilding } from '../../city/plots/buildings.ts';
import type { Point } from '../../city/plots/ground.ts';
import {
  coins,
  int,
  need,
  needAgreed,
  optional,
  type Player,
  proc,
  type Reading,
  reads,
} from '../../define.ts';
import { servicesNear } from './mishaps.ts';

const plot = { p_x: int, p_y: int };

/** A building of the player that can be damaged, with the price per week. */
async function insurableBuilding(call: Reading, me: Player, point: Point) {
  const building = await ownBuilding(call, me, point, 'no_insurance');
  const item = itemOn(building);
  need(item && canInsure(item) && building.x < ISLAND, 'no_insurance');
  return { building, price: insuranceWeek(item, await servicesNear(call, building, me)) };
}

export const empire_insurance_of = reads(plot, async (call, { p_x: x, p_y: y }): Promise<InsuranceInfo> => {
  const { building, price } = await insurableBuilding(call, await call.me(), { x, y });
  return { until: (await insuredUntil(call, building))?.toISOString() ?? null, price };
});

const order = { ...plot, p_weeks: int, p_price: optional(coins) };

export const empire_insure = proc(order, async (call, { p_x: x, p_y: y, p_weeks, p_price }) => {
  const me = await call.me();
  need(INSURANCE_WEEKS.includes(p_weeks), 'bad_weeks');
  const { building, price } = await insurableBuilding(call, me, { x, y });
  need(!building.damaged_at, 'repair_first');
  needAgreed(p_weeks * price, p_price);
  // Starts after the first days, in which new players are spared from damage.
  const endOfPeace = me.created_at.getTime() + SPARED_DAYS * DAY;
  const from = Math.max(call.now.getTime(), endOfPeace, (await insuredUntil(call, building))?.getTime() ?? 0);
  await call.pay(me.id, -p_weeks * price, 'insurance');
  await call.all`insert into insurances values (${building.building}, ${new Date(from + 7 * p_weeks * DAY)})
    on conflict (building) do update set until = excluded.until`;
  return true;
});
