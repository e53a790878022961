/** Bonuses on rents, from the surroundings of a business and from its owner's homes. Each has a limit. */
import { rentWithUpgrades } from './buildings.ts';
import type { CatalogItem } from './city.ts';
import type { Zone } from './plots.ts';
import type { Service, Surroundings } from './surroundings.ts';

/** The factor of the starter boost on all rents in a player's first week. */
export const FIRST_WEEK = 2;
/** The limit for the bonus of decorations next to a shop. */
const MAX_DECORATION_BONUS = 0.25;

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

/** The bonus of a business from its surroundings, as a share of its rent. */
export function placeBonus(item: CatalogItem, around: Surroundings) {
  let bonus = zoneBonus(item, around.place);
  for (const service of around.services) bonus += serviceBonus[service] ?? 0;
  bonus += Math.min(3, around.parks) * 0.04;
  bonus += Math.min(10, around.homes) * 0.02;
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
    (total, { perk, place }) => total + perk * (place === 'hills' ? 1.5 : place === 'island' ? 2 : 1),
    0,
  );
  return Math.min(sum / 10_000, maxComfort(level));
}

/** Coins a day that one bonus accounts for. Bonuses are added up, not multiplied. */
export function coinsFromBonus(share: number, { rent, bonus }: { rent: number; bonus: number }) {
  return Math.round((share * rent) / (1 + bonus));
}
