/** What a business earns, from what stands around it and from who owns it. */
import { rentWithUpgrades } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { shiftRules } from '../../../records/leisure/jobs.ts';
import type { Zone } from '../../../records/plots.ts';
import type { Service, Surroundings } from '../../../records/surroundings.ts';
import { PALACE_BONUS } from '../../../records/wallet/deeds.ts';
import { DAY } from './amounts.ts';

const serviceBonus: Partial<Record<Service, number>> = {
  police: 0.05,
  fire: 0.05,
  hospital: 0.05,
  school: 0.05,
  transit: 0.06,
};

function zoneBonus(item: CatalogItem, place: Zone) {
  if (place === 'downtown') return 0.25;
  if (place === 'harbor') return item.code === 'hotel' ? 0.25 : 0.15;
  if (place === 'industrial') return item.svc === 'industry' ? 0.2 : 0;
  return place === 'island' ? 0.3 : 0;
}

function smoke({ place, cleaned }: Surroundings) {
  return 0.08 * (place === 'industrial' ? 0.5 : 1) * (cleaned ? 0.5 : 1);
}

function placeBonus(item: CatalogItem, around: Surroundings) {
  let bonus = zoneBonus(item, around.place);
  for (const service of around.services) bonus += serviceBonus[service] ?? 0;
  bonus += Math.min(3, around.parks) * 0.04;
  bonus += Math.min(10, around.homes) * 0.02;
  bonus += Math.min(0.25, around.decorations / 10_000);
  bonus += Math.min(5, around.clanBuildings) * 0.02;
  if (around.worked) bonus += shiftRules.rent;
  if (item.svc !== 'industry') bonus -= Math.min(5, around.factories) * smoke(around);
  return bonus;
}

/** Comfort of all homes; perks are hundredths of a per cent. Every level leaves room for 2 % more. */
export function comfort(homes: { perk: number; place: Zone }[], level: number) {
  const sum = homes.reduce(
    (total, { perk, place }) => total + perk * (place === 'hills' ? 1.5 : place === 'island' ? 2 : 1),
    0,
  );
  return Math.min(sum / 10_000, Math.max(0.15, level * 0.02));
}

export interface Owner {
  /** Everything that says "+ … % rent": comfort, tier, clan, war blocks, mood, food, pet, stays, boosters. */
  bonuses: number[];
  /** Everything that says "× …": starter boost, locked $KORL, the day's market, hunger, the palace. */
  factors: number[];
}

/** Bonuses of one kind are added up, never multiplied, so no feature can make the others explode. */
export function dailyRent(item: CatalogItem, upgrades: number, around: Surroundings, owner: Owner) {
  const building = rentWithUpgrades(item, upgrades) * Math.max(0.2, 1 + placeBonus(item, around));
  const bonus = owner.bonuses.reduce((sum, share) => sum + share, 1);
  return Math.round(owner.factors.reduce((rent, factor) => rent * factor, building * bonus));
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
  if (daysSinceJoining < STARTER_DAYS) return 2;
  return worth < SMALL_EMPIRE ? 1.5 : 1;
}
