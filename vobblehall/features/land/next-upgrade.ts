import { canUpgrade, MOST_UPGRADES, UPGRADE_RENT, upgradeCost } from '../../../records/buildings.ts';
import type { CatalogItem, MeRecord, PlotTile } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { bringsRent, isFixed, isInDebt, itemAt, ownPart, rentOf, waitingIn } from './building-rules.ts';
import { timesAfter } from './gains.ts';

export interface Upgrade {
  tile: PlotTile;
  item: CatalogItem;
  cost: number;
  /** Coins a day that it brings the player. */
  rent: number;
}

/** The next upgrade of a business of the player's, unless nothing can be changed there now. */
export function nextUpgrade(tile: PlotTile): Upgrade | undefined {
  const item: CatalogItem | undefined = ZEZO.byCode[tile.item ?? ''];
  const upgrades = tile.upg ?? 0;
  if (!item || !canUpgrade(item) || upgrades >= MOST_UPGRADES) return;
  if (!bringsRent(tile) || tile.damaged_at || isFixed(tile) || isInDebt()) return;
  return { tile, item, cost: upgradeCost(item, upgrades), rent: gainOfUpgrade(tile, upgrades + 1) };
}

/** The coins that its owner still needs: none where the rent that waits in the shop pays the rest. */
export function missingForUpgrade({ tile, cost }: Upgrade, { balance }: MeRecord) {
  const missing = cost - balance;
  return missing > waitingIn(tile) ? missing : 0;
}

function allUpgrades() {
  return Object.values(ZEZO.map).flatMap((tile) => nextUpgrade(tile) ?? []);
}

/** The one that pays back soonest. */
export function bestUpgrade(): Upgrade | undefined {
  return allUpgrades().sort((one, other) => one.cost / one.rent - other.cost / other.rent)[0];
}

/** The next shop that can be upgraded: from plot to plot it leads to all of them, and begins anew. */
export function upgradeAfter({ x, y }: PlotTile) {
  const others = allUpgrades()
    .map(({ tile }) => tile)
    .filter((tile) => tile.x !== x || tile.y !== y)
    .sort((one, other) => one.x - other.x || one.y - other.y);
  return others.find((tile) => tile.x > x || (tile.x === x && tile.y > y)) ?? others[0];
}

/** Coins a day that upgrades of a shop bring the player, with all bonuses. */
export function gainOfUpgrade(tile: PlotTile, wanted: number) {
  const upgrades = tile.upg ?? 0;
  const item = itemAt(tile);
  const costs = Array.from({ length: wanted - upgrades }, (_, more) => upgradeCost(item, upgrades + more));
  // A new level may lift all of the rent. What ends with it leaves shops that stand as they are.
  const lifted = Math.max(1, timesAfter(costs.reduce((sum, cost) => sum + cost, 0)) / timesAfter(0));
  const raised = (1 + UPGRADE_RENT * wanted) / (1 + UPGRADE_RENT * upgrades);
  return Math.round(rentOf(tile) * ownPart(tile) * (raised * lifted - 1));
}
