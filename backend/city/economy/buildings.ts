/** What buildings cost beyond their price, and what the city gives for them. */
import { MOST_UPGRADES, upgradeCost } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';

/** What a building with so many upgrades adds to its owner's worth. */
export function buildingWorth(item: CatalogItem, upgrades: number) {
  return item.cost + upgradeCost(item, 0, Math.min(upgrades, MOST_UPGRADES));
}
