import { homeRent, parkRent } from '../../../records/rent.ts';
import { surroundingsOf } from '../../../records/surroundings.ts';
import { bqAt } from '../../map/plots/building-jobs.ts';
import { buildings, mayorsOrder } from '../land/gains.ts';

const SERVICES = ['police', 'fire', 'hospital', 'school', 'transit'] as const;

export type Factor = (typeof SERVICES)[number] | 'park' | 'homes' | 'pollution';

/** The number of a player's businesses, and how well they are covered by each factor, 0 to 1. */
export interface AdvisorResult {
  n: number;
  F: Record<Factor, number>;
}

/** Rates the surroundings of a player's businesses, by the same rules as the rent. */
export function advCalc(owner: string): AdvisorResult {
  // Damaged and unfinished buildings have no effect.
  const working = buildings().filter(({ tile }) => !tile.damaged_at && !bqAt(tile));
  const ownShops = buildings().filter(
    (each) => each.item.kind === 'biz' && each.owner === owner.toLowerCase(),
  );
  const F = { police: 0, fire: 0, hospital: 0, school: 0, park: 0, transit: 0, homes: 0, pollution: 0 };
  for (const shop of ownShops) {
    const around = surroundingsOf(shop, working, mayorsOrder());
    for (const service of SERVICES) if (around.services.has(service)) F[service]++;
    F.park += Math.min(parkRent.most, around.parks) / parkRent.most;
    F.homes += Math.min(homeRent.most, around.homes) / homeRent.most;
    if (shop.item.svc !== 'industry' && around.factories) F.pollution++;
  }
  for (const factor of Object.keys(F) as Factor[]) F[factor] /= ownShops.length || 1;
  return { n: ownShops.length, F };
}
