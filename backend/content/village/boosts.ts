/** Boosts for farmers, sold for $KORL. Their prices grow with the farmer's level. */
import type { Boost, BoostCode } from '../../../records/worlds/village/boosts.ts';

interface BoostForSale extends Boost {
  aWeek: number;
}

function boost(aWeek: number, code: BoostCode, icon: string, name: string, blurb: string): BoostForSale {
  return { code, icon, name, blurb, aWeek };
}

export const farmBoosts = [
  boost(7, 'farm_speed', '⚡', 'Turbo farm', 'Animals and machines take half the time for a day.'),
  boost(7, 'farm_orders', '🚕', 'Golden trucks', 'Truck orders pay half more for a day.'),
  boost(1, 'order_slots', '📦', 'A bigger yard', 'Two more trucks a day, for a week.'),
  boost(7, 'farm_instant', '⏱️', 'Ready already', 'Whatever your animals and machines make is done now.'),
];
