/** Rules about buildings that the page shows and the server keeps. */
import type { CatalogItem } from './city.ts';
import { ISLAND, zoneXY } from './plots.ts';

/** Trophies, deeds and the city's own buildings carry this level: they are never for sale. */
export const NOT_FOR_SALE = 99;

/**
 * How much more $KORL somebody who holds so much needs for a building. Until then they can't build or buy it, and one that
 * they have pays no rent.
 */
export function missingKorl({ hold_min }: Pick<CatalogItem, 'hold_min'>, hold = 0) {
  return Math.max(0, hold_min - hold);
}

/** Roads and footpaths are part of the ground: nobody turns, moves or paints them. */
export function isGround(code: string) {
  return code === 'road' || code === 'path';
}

const GREEN = ['suburbs', 'hills'];

/** Whether a plot lies where a building may stand. */
export function suitsZone({ zone }: Pick<CatalogItem, 'zone'>, x: number, y: number) {
  const here = zoneXY(x, y);
  return !zone || here === zone || (zone === 'green' && GREEN.includes(here));
}

/** Homes, shops and services need a street or a road beside them. */
export function needsRoad(item: CatalogItem) {
  return item.kind !== 'deco' || item.svc !== null;
}

/** Whether something would take its owner's last plot for a first shop. On Zare Vurez, none can stand. */
export function isLastShopPlot(site: { x: number }, empty: readonly { x: number }[]) {
  return site.x < ISLAND && empty.filter(({ x }) => x < ISLAND).length <= 1;
}

/** What the city gives for a building. Upgrades are lost, and the bank is paid first what is `owed` on a mortgage. */
export function buildingRefund({ cost }: Pick<CatalogItem, 'cost'>, owed = 0) {
  return Math.max(0, Math.round(cost * 0.6) - owed);
}

/** What each upgrade of a shop costs, as a share of its price. */
const upgradeShares = [0.5, 0.75, 1];
export const MOST_UPGRADES = upgradeShares.length;

/** What a shop with so many upgrades costs until it has `wanted`: one more, unless said otherwise. */
export function upgradeCost(item: CatalogItem, upgrades: number, wanted = upgrades + 1) {
  if (wanted > MOST_UPGRADES) return Number.POSITIVE_INFINITY;
  const steps = upgradeShares.slice(upgrades, wanted).map((share) => Math.round(item.cost * share));
  return steps.reduce((sum, step) => sum + step, 0);
}

/** What each upgrade adds to a shop's own rent. */
export const UPGRADE_RENT = 0.25;

/** What a shop brings a day with its upgrades, before any bonus. */
export function rentWithUpgrades({ rent }: Pick<CatalogItem, 'rent'>, upgrades: number) {
  return rent * (1 + UPGRADE_RENT * upgrades);
}

export function canUpgrade({ kind, lvl }: CatalogItem) {
  return kind === 'biz' && lvl < NOT_FOR_SALE;
}
