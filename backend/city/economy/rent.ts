import type { CatalogItem } from '../../../records/city.ts';
import { shiftRules } from '../../../records/leisure/jobs.ts';
import { FIRST_WEEK, MAX_RENT_DAYS, rentThere, SMALL_EMPIRE_RENT } from '../../../records/rent.ts';
import type { Surroundings } from '../../../records/surroundings.ts';
import { PALACE_BONUS } from '../../../records/wallet/deeds.ts';
import { MINUTES_PER_DAY } from './amounts.ts';

export interface RentModifiers {
  /** Shown as "+ … % rent": comfort, tier, clan, war blocks, mood, food, pet, stays and boosters. */
  bonuses: number[];
  /** Shown as "× …": starter boost, locked $KORL, the day's market, hunger and the palace. */
  factors: number[];
}

/** Bonuses are summed first, so that they don't multiply each other. */
export function timesFor({ bonuses, factors }: RentModifiers) {
  const bonus = bonuses.reduce((sum, share) => sum + share, 1);
  return factors.reduce((times, factor) => times * factor, bonus);
}

/** A shift multiplies the rent instead of adding to the bonuses, as its wage is a share of the whole rent. */
export function dailyRent(item: CatalogItem, upgrades: number, around: Surroundings, owner: RentModifiers) {
  const shift = around.worked ? 1 + shiftRules.rent : 1;
  return Math.round(rentThere(item, upgrades, around) * shift * timesFor(owner));
}

export function waitingRent(rentADay: number, minutes: number) {
  return (rentADay * Math.max(0, Math.min(minutes, MAX_RENT_DAYS * MINUTES_PER_DAY))) / MINUTES_PER_DAY;
}

/** The palace's factor on rent and map income. */
export function palaceFactor(hasPalace: boolean) {
  return hasPalace ? 1 + PALACE_BONUS : 1;
}

export const STARTER_DAYS = 7;
export const SMALL_EMPIRE = 75_000;

/** The factor on rent and task rewards. */
export function starterBoost(daysSinceJoining: number, worth: number) {
  if (daysSinceJoining < STARTER_DAYS) return FIRST_WEEK;
  return worth < SMALL_EMPIRE ? SMALL_EMPIRE_RENT : 1;
}
