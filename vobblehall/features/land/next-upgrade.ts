import { canUpgrade, MOST_UPGRADES, UPGRADE_RENT, upgradeCost } from '../../../records/buildings.ts';
import type { CatalogItem, PlotTile } from '../../../records/city.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { isFixed, isInDebt } from './building-rules.ts';

interface Upgrade {
  tile: PlotTile;
  cost: number;
  /** Coins a day, before any bonus. */
  rent: number;
}

/** The next upgrade of a business of the player's, unless nothing can be changed there now. */
export function nextUpgrade(tile: PlotTile): Upgrade | undefined {
  const item: CatalogItem | undefined = ZEZO.byCode[tile.item ?? ''];
  const upgrades = tile.upg ?? 0;
  if (!item || !canUpgrade(item) || upgrades >= MOST_UPGRADES) return;
  if (!v3Mine(tile) || tile.damaged_at || isFixed(tile) || isInDebt()) return;
  return { tile, cost: upgradeCost(item, upgrades), rent: item.rent * UPGRADE_RENT };
}

/** The one that pays back soonest. */
export function bestUpgrade(): Upgrade | undefined {
  const found = Object.values(ZEZO.map).flatMap((tile) => nextUpgrade(tile) ?? []);
  return found.sort((one, other) => one.cost / one.rent - other.cost / other.rent)[0];
}

/** What the next upgrade adds to a rent that has all bonuses in it. */
export function gainOfUpgrade(rent: number, upgrades: number) {
  return Math.round((rent * UPGRADE_RENT) / (1 + UPGRADE_RENT * upgrades));
}
