/** What buildings cost beyond their price, and what the city gives for them. */
import type { CatalogItem } from '../../../records/city.ts';

/** Trophies, deeds and the city's own buildings carry this level: they are never for sale. */
export const NOT_FOR_SALE = 99;

export function needsRoad(item: CatalogItem) {
  return item.kind !== 'deco' || item.svc !== null;
}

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

/** Upgrades are lost in a sale. `owed` is the open mortgage: the bank is paid first. */
export function buildingRefund(item: CatalogItem, owed = 0) {
  return Math.max(0, Math.round(item.cost * 0.6) - owed);
}
