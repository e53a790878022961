import { canUpgrade, MAX_UPGRADES, UPGRADE_RENT, upgradeCost } from '../../../records/buildings.ts';
import type { CatalogItem, MeRecord, PlotTile } from '../../../records/city.ts';
import { ownPlots } from '../../map/plots/own-plots.ts';
import { ZEZO } from '../../map/state.ts';
import { isFixed, isInDebt, itemAt, paysRent, rentOf, rentShare, uncollectedRent } from './building-rules.ts';
import { rentMultiplierAfter } from './gains.ts';

export interface Upgrade {
  tile: PlotTile;
  item: CatalogItem;
  cost: number;
  /** Additional coins a day. */
  rent: number;
}

/** Returns the next upgrade of the player's business, unless nothing can change there now. */
export function nextUpgrade(tile: PlotTile): Upgrade | undefined {
  const item: CatalogItem | undefined = ZEZO.byCode[tile.item ?? ''];
  const upgrades = tile.upg ?? 0;
  if (!item || !canUpgrade(item) || upgrades >= MAX_UPGRADES) return;
  if (!paysRent(tile) || tile.damaged_at || isFixed(tile) || isInDebt()) return;
  return { tile, item, cost: upgradeCost(item, upgrades), rent: gainOfUpgrade(tile, upgrades + 1) };
}

/** Coins that the player still needs. Uncollected rent in the shop counts, too. */
export function missingForUpgrade({ tile, cost }: Upgrade, { balance }: MeRecord) {
  const missing = cost - balance;
  return missing > uncollectedRent(tile) ? missing : 0;
}

function allUpgrades() {
  return ownPlots().flatMap((tile) => nextUpgrade(tile) ?? []);
}

/** The upgrade that pays back soonest. */
export function bestUpgrade(): Upgrade | undefined {
  return allUpgrades().sort((one, other) => one.cost / one.rent - other.cost / other.rent)[0];
}

/** Returns the next shop that can be upgraded. Repeated calls go through all of them. */
export function upgradeAfter({ x, y }: PlotTile) {
  const others = allUpgrades()
    .map(({ tile }) => tile)
    .filter((tile) => tile.x !== x || tile.y !== y)
    .sort((one, other) => one.x - other.x || one.y - other.y);
  return others.find((tile) => tile.x > x || (tile.x === x && tile.y > y)) ?? others[0];
}

/** Additional coins a day from upgrades, with all bonuses. */
export function gainOfUpgrade(tile: PlotTile, level: number) {
  const upgrades = tile.upg ?? 0;
  const item = itemAt(tile);
  const costs = Array.from({ length: level - upgrades }, (_, more) => upgradeCost(item, upgrades + more));
  // A new level may raise all rents. Bonuses that end with it stay for existing shops.
  const lifted = Math.max(
    1,
    rentMultiplierAfter(costs.reduce((sum, cost) => sum + cost, 0)) / rentMultiplierAfter(0),
  );
  const raised = (1 + UPGRADE_RENT * level) / (1 + UPGRADE_RENT * upgrades);
  return Math.round(rentOf(tile) * rentShare(tile) * (raised * lifted - 1));
}
