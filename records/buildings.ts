import type { CatalogItem } from './city.ts';
import { ISLAND, zoneXY } from './plots.ts';

/** The level of trophies, deeds and the city's own buildings, which can't be bought. */
export const NOT_FOR_SALE = 99;

/** The $KORL that a player lacks to build or buy this. Without it, a building pays no rent. */
export function missingKorl({ hold_min }: Pick<CatalogItem, 'hold_min'>, hold = 0) {
  return Math.max(0, hold_min - hold);
}

/** Roads and footpaths are part of the ground, so they can't be rotated, moved or painted. */
export function isGround(code: string) {
  return code === 'road' || code === 'path';
}

const GREEN = ['suburbs', 'hills'];

export function suitsZone({ zone }: Pick<CatalogItem, 'zone'>, x: number, y: number) {
  const plotZone = zoneXY(x, y);
  return !zone || plotZone === zone || (zone === 'green' && GREEN.includes(plotZone));
}

/** Homes, shops and services need a street or a road next to them. */
export function needsRoad(item: CatalogItem) {
  return item.kind !== 'deco' || item.svc !== null;
}

/** Whether `site` is the last empty plot for the player's first shop, which can't stand on Zare Vurez. */
export function isLastShopPlot(site: { x: number }, empty: readonly { x: number }[]) {
  return site.x < ISLAND && empty.filter(({ x }) => x < ISLAND).length <= 1;
}

/** The share of its price that the city pays for a building. */
export const BUILDING_REFUND = 0.6;

/** The city's price for a building: without upgrades, and minus the `owed` part of a mortgage. */
export function buildingRefund({ cost }: Pick<CatalogItem, 'cost'>, owed = 0) {
  return Math.max(0, Math.round(cost * BUILDING_REFUND) - owed);
}

/** The price of each upgrade, as a share of the shop's price. */
const upgradeShares = [0.5, 0.75, 1];
export const MAX_UPGRADES = upgradeShares.length;

/** The price of upgrading a shop from `upgrades` to `target`, by default to the next one. */
export function upgradeCost(item: CatalogItem, upgrades: number, target = upgrades + 1) {
  if (target > MAX_UPGRADES) return Number.POSITIVE_INFINITY;
  const steps = upgradeShares.slice(upgrades, target).map((share) => Math.round(item.cost * share));
  return steps.reduce((sum, step) => sum + step, 0);
}

/** Added to a shop's own rent by each upgrade, as a share. */
export const UPGRADE_RENT = 0.25;

/** A shop's daily rent with its upgrades, before bonuses. */
export function rentWithUpgrades({ rent }: Pick<CatalogItem, 'rent'>, upgrades: number) {
  return rent * (1 + UPGRADE_RENT * upgrades);
}

export function canUpgrade({ kind, lvl }: CatalogItem) {
  return kind === 'biz' && lvl < NOT_FOR_SALE;
}
