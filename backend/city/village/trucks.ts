import { boostRules } from '../../../records/worlds/village/boosts.ts';
import { truckRules } from '../../../records/worlds/village/farm.ts';
import { drawOrder } from '../../content/village/orders.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { reward } from '../economy/rewards.ts';
import { empireOf } from '../empire.ts';
import { type Dice, diceOf } from '../founding/dice.ts';
import { palaceBoost } from '../palace.ts';
import { isBoosted } from './boosts.ts';

/** The number of the player's animals and machines, by kind. */
export async function stockOf(call: Reading, { id }: Player) {
  const stock = await call.all<{ code: string; owned: number }>`select code, owned from farm_stock
    where player = ${id} order by code`;
  return Object.fromEntries(stock.map(({ code, owned }) => [code, owned]));
}

/** The truck orders what the farm can make by then, and pays by its owner's level. */
export async function sendTruck(call: Call, player: Player, place: number, comes_at: Date, dice: Dice) {
  const { level } = await empireOf(call, player);
  const coins = reward('farm', level, 1 / truckRules.aDay);
  const need = drawOrder(new Set(Object.keys(await stockOf(call, player))), coins, dice);
  await call.insert('truck_orders', [{ player: player.id, place, need, reward: coins, comes_at }]);
}

/** Trucks that can wait at once, and trucks that can leave in a day. */
export async function truckLimits(call: Reading, player: Player) {
  const more = (await isBoosted(call, player, 'order_slots')) ? boostRules.trucks : 0;
  return { places: truckRules.places + more, aDay: truckRules.aDay + more };
}

/** Returns a function for a truck's price with all bonuses. */
export async function truckPay(call: Reading, player: Player) {
  const times = (await isBoosted(call, player, 'farm_orders')) ? boostRules.pay : 1;
  const palace = await palaceBoost(call, player);
  return (coins: number) => Math.round(times * palace * coins);
}

/** Fills the empty places of a yard. */
export async function fillYard(call: Call, player: Player) {
  const dice = diceOf(call);
  const waiting = await call.all<{ place: number }>`select place from truck_orders
    where player = ${player.id} and filled_at is null`;
  const { places } = await truckLimits(call, player);
  for (let place = 1; place <= places; place++)
    if (!waiting.some((truck) => truck.place === place)) await sendTruck(call, player, place, call.now, dice);
}
