/** Trucks come to the farm, and pay for their load. */
import { dayOf } from '../../../../records/day.ts';
import type { Foods } from '../../../../records/leisure/food.ts';
import { type TruckOrder, truckRules } from '../../../../records/worlds/village/farm.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import { diceOf } from '../../../city/founding/dice.ts';
import { palacePart } from '../../../city/palace.ts';
import { farmer } from '../../../city/village/homes.ts';
import { sendTruck, truckLimits, truckPay } from '../../../city/village/trucks.ts';
import { int, ledger, need, type Player, proc, type Reading } from '../../../define.ts';
import { moveFood, times } from '../../leisure/pantry.ts';

export const truckCoins = ledger({ 'truck order': { income: 'rent' } });

interface Order {
  place: number;
  need: Foods;
  reward: number;
}

/** The player's trucks, by their place in the yard. */
export async function trucksOf(call: Reading, player: Player): Promise<TruckOrder[]> {
  const { places } = await truckLimits(call, player);
  const orders = await call.all<Order & { slot: number; comes_at: Date }>`
    select id as slot, need, reward, comes_at from truck_orders
    where player = ${player.id} and filled_at is null and place <= ${places} order by place`;
  const paid = await truckPay(call, player);
  return orders.map(({ slot, need: foods, reward, comes_at }) => {
    const wait = Math.max(0, Math.ceil((comes_at.getTime() - call.now.getTime()) / 1000));
    return { slot, wait, need: foods, reward: paid(reward) };
  });
}

export async function filledToday(call: Reading, { id }: Player) {
  const filled = await call.one<{ count: number }>`select count(*) from truck_orders
    where player = ${id} and (filled_at at time zone 'Europe/Amsterdam')::date = ${dayOf(call.now)}::date`;
  return filled?.count ?? 0;
}

export const empire_order_fill = proc({ p_slot: int }, async (call, { p_slot }) => {
  const me = await farmer(call);
  const { places, aDay } = await truckLimits(call, me);
  need((await filledToday(call, me)) < aDay, 'order_cap');
  const order = await call.one<Order>`update truck_orders set filled_at = ${call.now}
    where id = ${p_slot} and player = ${me.id} and filled_at is null and comes_at <= ${call.now}
      and place <= ${places}
    returning place, need, reward`;
  need(order, 'truck_gone');
  await moveFood(call, me.id, times(order.need, -1));
  const reward = (await truckPay(call, me))(order.reward);
  const extra = await palacePart(call, me, reward);
  await call.pay(me.id, reward - extra, 'truck order');
  if (extra) await call.pay(me.id, extra, 'palace');
  await recordAction(call, me, 'fillOrder');
  await sendTruck(call, me, order.place, call.now, diceOf(call));
  return { reward };
});

export const empire_order_skip = proc({ p_slot: int }, async (call, { p_slot }) => {
  const me = await farmer(call);
  const order = await call.one<Order>`delete from truck_orders
    where id = ${p_slot} and player = ${me.id} and filled_at is null and comes_at <= ${call.now} returning place`;
  need(order, 'truck_gone');
  const comesAt = new Date(call.now.getTime() + truckRules.skipMinutes * 60_000);
  await sendTruck(call, me, order.place, comesAt, diceOf(call));
  return true;
});
