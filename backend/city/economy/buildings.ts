import { MAX_UPGRADES, upgradeCost } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';

export function buildingWorth(item: CatalogItem, upgrades: number) {
  return item.cost + upgradeCost(item, 0, Math.min(upgrades, MAX_UPGRADES));
}
