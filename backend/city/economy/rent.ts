/** What a business earns, from what stands around it and from who owns it. */
import type { CatalogItem } from '../../../records/city.ts';
import { shiftRules } from '../../../records/leisure/jobs.ts';
import { FIRST_WEEK, rentThere } from '../../../records/rent.ts';
import type { Surroundings } from '../../../records/surroundings.ts';
import { PALACE_BONUS } from '../../../records/wallet/deeds.ts';
import { DAY } from './amounts.ts';

export interface Owner {
  /** Everything that says "+ … % rent": comfort, tier, clan, war blocks, mood, food, pet, stays, boosters. */
  bonuses: number[];
  /** Everything that says "× …": starter boost, locked $KORL, the day's market, hunger, the palace. */
  factors: number[];
}

/** What all rents of a player are multiplied by. Bonuses are added up first, so no feature can make the others explode. */
export function timesFor({ bonuses, factors }: Owner) {
  const bonus = bonuses.reduce((sum, share) => sum + share, 1);
  return factors.reduce((times, factor) => times * factor, bonus);
}

/** Only a shift counts on top of the bonuses around the shop: its owner pays a part of the whole rent for it. */
export function dailyRent(item: CatalogItem, upgrades: number, around: Surroundings, owner: Owner) {
  const shift = around.worked ? 1 + shiftRules.rent : 1;
  return Math.round(rentThere(item, upgrades, around) * shift * timesFor(owner));
}

/** Rent stops growing after 3 days. */
export function waitingRent(rentADay: number, minutes: number) {
  return (rentADay * Math.max(0, Math.min(minutes, 3 * DAY))) / DAY;
}

/** What a palace multiplies its owner's rent and map income by. */
export function palaceFactor(stands: boolean) {
  return stands ? 1 + PALACE_BONUS : 1;
}

export const STARTER_DAYS = 7;
export const SMALL_EMPIRE = 75_000;

/** Doubles rent and task rewards in the first week, then adds half for small empires. */
export function starterBoost(daysSinceJoining: number, worth: number) {
  if (daysSinceJoining < STARTER_DAYS) return FIRST_WEEK;
  return worth < SMALL_EMPIRE ? 1.5 : 1;
}
