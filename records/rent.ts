/** Bonuses on rents, from the surroundings of a business and from its owner's homes. Each has a limit. */
import { rentWithUpgrades } from './buildings.ts';
import type { CatalogItem } from './city.ts';
import type { Zone } from './plots.ts';
import type { Service, Surroundings } from './surroundings.ts';

/** The factor of the starter boost on all rents in a player's first week. */
export const FIRST_WEEK = 2;
/** The days after which uncollected rent stops growing. */
export const MAX_RENT_DAYS = 3;

/** Bonuses on a business's rent, as shares: by zone, and for what stands nearby. */
export const zoneRent = { downtown: 0.25, harbor: 0.15, harborHotel: 0.25, industrial: 0.2, island: 0.3 };
export const parkRent = { each: 0.04, most: 3 };
export const homeRent = { each: 0.02, most: 10 };
/** What each factory nearby takes away. */
export const SMOKE = 0.08;
/** The factor on the comfort of homes in the hills. */
export const HILLS_COMFORT = 1.5;

/** The factor on rents of small empires after the first week. */
export const SMALL_EMPIRE_RENT = 1.5;
/** The limit for the bonus of decorations next to a shop. */
const MAX_DECORATION_BONUS = 0.25;

export const serviceRent = {
  police: 0.05,
  fire: 0.05,
  hospital: 0.05,
  school: 0.05,
  transit: 0.06,
} satisfies Partial<Record<Service, number>>;

function zoneBonus(item: CatalogItem, place: Zone) {
  if (place === 'downtown') return zoneRent.downtown;
  if (place === 'harbor') return item.code === 'hotel' ? zoneRent.harborHotel : zoneRent.harbor;
  if (place === 'industrial') return item.svc === 'industry' ? zoneRent.industrial : 0;
  return place === 'island' ? zoneRent.island : 0;
}

function smoke({ place, cleaned }: Surroundings) {
  return SMOKE * (place === 'industrial' ? 0.5 : 1) * (cleaned ? 0.5 : 1);
}

/** The bonus of a business from its surroundings, as a share of its rent. */
export function placeBonus(item: CatalogItem, around: Surroundings) {
  let bonus = zoneBonus(item, around.place);
  for (const service of around.services)
    bonus += (serviceRent as Partial<Record<Service, number>>)[service] ?? 0;
  bonus += Math.min(parkRent.most, around.parks) * parkRent.each;
  bonus += Math.min(homeRent.most, around.homes) * homeRent.each;
  bonus += Math.min(MAX_DECORATION_BONUS, around.decorations / 10_000);
  bonus += Math.min(5, around.clanBuildings) * 0.02;
  if (item.svc !== 'industry') bonus -= Math.min(5, around.factories) * smoke(around);
  return bonus;
}

/** Coins a day, before the owner's bonuses. Smoke never takes more than 80 %. */
export function rentThere(item: CatalogItem, upgrades: number, around: Surroundings) {
  return rentWithUpgrades(item, upgrades) * Math.max(0.2, 1 + placeBonus(item, around));
}

/** The limit for the bonus of homes: 2 % per level, at least 15 %. */
function maxComfort(level: number) {
  return Math.max(0.15, level * 0.02);
}

/** The rent bonus of a player's homes, as a share. Perks are in hundredths of a per cent. */
export function comfort(homes: { perk: number; place: Zone }[], level: number) {
  const sum = homes.reduce(
    (total, { perk, place }) =>
      total + perk * (place === 'hills' ? HILLS_COMFORT : place === 'island' ? 2 : 1),
    0,
  );
  return Math.min(sum / 10_000, maxComfort(level));
}

/** Coins a day that one bonus accounts for. Bonuses are added up, not multiplied. */
export function coinsFromBonus(share: number, { rent, bonus }: { rent: number; bonus: number }) {
  return Math.round((share * rent) / (1 + bonus));
}
