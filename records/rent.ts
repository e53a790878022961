/** What raises rents: all that stands around a business, and the comfort of its owner's homes. Of each, only so much counts. */
import { rentWithUpgrades } from './buildings.ts';
import type { CatalogItem } from './city.ts';
import type { Zone } from './plots.ts';
import type { Service, Surroundings } from './surroundings.ts';

/** What the starter boost multiplies all rents by in a player's first week. */
export const FIRST_WEEK = 2;
/** The most that decorations add to a shop beside them. */
const MOST_DECORATION = 0.25;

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

/** What lifts the rent of a business where it stands, as a share. */
export function placeBonus(item: CatalogItem, around: Surroundings) {
  let bonus = zoneBonus(item, around.place);
  for (const service of around.services) bonus += serviceBonus[service] ?? 0;
  bonus += Math.min(3, around.parks) * 0.04;
  bonus += Math.min(10, around.homes) * 0.02;
  bonus += Math.min(MOST_DECORATION, around.decorations / 10_000);
  bonus += Math.min(5, around.clanBuildings) * 0.02;
  if (item.svc !== 'industry') bonus -= Math.min(5, around.factories) * smoke(around);
  return bonus;
}

/** What a business brings a day where it stands, before what lifts all of its owner's. Smoke leaves a fifth. */
export function rentThere(item: CatalogItem, upgrades: number, around: Surroundings) {
  return rentWithUpgrades(item, upgrades) * Math.max(0.2, 1 + placeBonus(item, around));
}

/** The most that homes add to every rent, as a share: each level leaves room for 2 % more. */
function mostComfort(level: number) {
  return Math.max(0.15, level * 0.02);
}

/** What all homes of a player add to every rent; perks are hundredths of a per cent. */
export function comfort(homes: { perk: number; place: Zone }[], level: number) {
  const sum = homes.reduce(
    (total, { perk, place }) => total + perk * (place === 'hills' ? 1.5 : place === 'island' ? 2 : 1),
    0,
  );
  return Math.min(sum / 10_000, mostComfort(level));
}

/** The coins a day that one more bonus brings a player: all of them are added up first. */
export function broughtBy(share: number, { rent, bonus }: { rent: number; bonus: number }) {
  return Math.round((share * rent) / (1 + bonus));
}
