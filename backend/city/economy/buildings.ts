/** What buildings cost beyond their price, and what the city gives for them. */
import type { CatalogItem } from '../../../records/city.ts';

export * from '../../../records/buildings.ts';

const upgradeShares = [0.5, 0.75, 1];
export const MOST_UPGRADES = upgradeShares.length;

export function upgradeCost(item: CatalogItem, upgrades: number) {
  return Math.round(item.cost * (upgradeShares[upgrades] ?? Number.POSITIVE_INFINITY));
}

/** What a building with so many upgrades adds to its owner's worth. */
export function buildingWorth(item: CatalogItem, upgrades: number) {
  return upgradeShares
    .slice(0, upgrades)
    .reduce((worth, _share, step) => worth + upgradeCost(item, step), item.cost);
}
