/** What buildings cost beyond their price, and what the city gives for them. */
import { MOST_UPGRADES, upgradeCost } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';

/** What a building with so many upgrades adds to its owner's worth. */
export function buildingWorth(item: CatalogItem, upgrades: number) {
  const steps = Array.from({ length: Math.min(upgrades, MOST_UPGRADES) }, (_, step) =>
    upgradeCost(item, step),
  );
  return steps.reduce((worth, cost) => worth + cost, item.cost);
}
