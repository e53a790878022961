import { buildingRefund, missingKorl, NOT_FOR_SALE, suitsZone } from '../../../records/buildings.ts';
import type { CatalogItem, PlotTile } from '../../../records/city.ts';
import { repairCost } from '../../../records/damage.ts';
import { asDesigned } from '../../../records/houses/painted-houses.ts';
import { ISLAND } from '../../../records/plots.ts';
import { suitsIsland } from '../../../records/worlds/island.ts';
import { bigAnchor } from '../../map/buildings/large-buildings.ts';
import { roadLink } from '../../map/ground/streets.ts';
import { bqAt } from '../../map/plots/building-jobs.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { v3Mine, v3Perks } from '../../map/plots/identity.ts';
import { ownPlots } from '../../map/plots/own-plots.ts';
import { type Plot, ZEZO } from '../../map/state.ts';

/** Returns the catalogue's entry for a code. Unknown codes are buildings that were never for sale. */
export function itemOf(code: string): CatalogItem {
  return ZEZO.byCode[code] ?? { ...placeholder, code, name: code };
}

/** The same for a plot, as designed houses have their own price. */
export function itemAt(tile: PlotTile) {
  return asDesigned(itemOf(tile.item ?? ''), tile);
}

/** What the player pays for a repair. 0 if the insurance covers it. */
export function repairPrice(tile: PlotTile) {
  const isCovered = ZEZO.me?.covered.some(({ x, y }) => x === tile.x && y === tile.y);
  return isCovered ? 0 : repairCost(itemAt(tile), tile.damage_kind);
}

const placeholder = {
  kind: 'deco',
  svc: null,
  radius: 0,
  lvl: NOT_FOR_SALE,
  cost: 0,
  rent: 0,
  perk: 0,
  hold_min: 0,
  size: 1,
  zone: null,
  sort: 0,
  blurb: '',
} as const;

/** The selected plot if it is the player's own. Null until their record is loaded, as that has their debts. */
export function selMine() {
  const tile = ZEZO.me && ZEZO.sel && tileAt(ZEZO.sel.x, ZEZO.sel.y);
  return v3Mine(tile) ? tile : null;
}

/** The same if something can be built there. */
export function selSite() {
  const tile = selMine();
  return tile && !tile.item && !isFixed(tile) ? tile : null;
}

export function ownsBusiness() {
  return ownPlots().some(({ item }) => item && itemOf(item).kind === 'biz');
}

/** Whether a plot has a business that pays rent to the player. */
export function paysRent(tile: PlotTile | null | undefined) {
  if (!tile?.item || !v3Mine(tile)) return false;
  const item = itemOf(tile.item);
  return item.kind === 'biz' && !v3HoldLock(item);
}

export function ownsEmptyPlot() {
  return ownPlots().some((tile) => !tile.item && !isFixed(tile));
}

/** Whether there is a street beside a plot. Only needed in the main city. */
export function onRoad(x: number, y: number) {
  return x >= ISLAND || roadLink(x + 1, y) || roadLink(x - 1, y) || roadLink(x, y + 1) || roadLink(x, y - 1);
}

/** Whether an item can be built in this world, and on the selected plot. */
export function v5Fits(item: CatalogItem) {
  const { code, zone } = item;
  const { world, sel } = ZEZO;
  if (world === 1) return suitsIsland(item);
  if (code === 'road' && world) return false;
  if (zone === null || zone === 'island') return zone === null;
  return !sel || suitsZone(item, sel.x, sel.y);
}

export type BuildingGroup = 'home' | 'biz' | 'svc' | 'ind' | 'deco';

/** The catalogue's group of an item. Services are grouped by their effect on other plots. */
export function v3Grp({ kind, svc }: CatalogItem): BuildingGroup {
  if (svc === 'industry') return 'ind';
  return svc ? 'svc' : kind;
}

/** Whether the player holds too little $KORL for it. */
export function v3HoldLock(item: CatalogItem) {
  return missingKorl(item, v3Perks().hold) > 0;
}

/** The rest of the mortgage on the player's home. */
export function owedOn({ x, y }: Plot) {
  return ZEZO.me?.mortgages?.find((home) => home.x === x && home.y === y)?.owed ?? 0;
}

/** What partners get back before the city buys the player's business. */
export function owedToPartners(tile: Plot) {
  return sharedAt(tile)?.owed ?? 0;
}

/** The player's share of a business's rent, without that of partners. */
export function rentShare(tile: Plot) {
  return 1 - (sharedAt(tile)?.pct ?? 0) / 100;
}

function sharedAt({ x, y }: Plot) {
  return ZEZO.me?.shared.find((business) => business.x === x && business.y === y);
}

/** The uncollected rent of the player's shop. It is paid out before anything changes there. */
export function uncollectedRent(shop: Plot) {
  return tillOf(shop)?.coins ?? 0;
}

/** The rent of the player's shop on a normal day. 0 while it is closed, or the owner in debt. */
export function rentOf(shop: Plot) {
  return tillOf(shop)?.rent ?? 0;
}

function tillOf({ x, y }: Plot) {
  return ZEZO.me?.tills?.find((shop) => shop.x === x && shop.y === y);
}

/** What the player has saved on the price of a building. */
export function discountOn({ x, y }: Plot) {
  return ZEZO.me?.spared?.find((shop) => shop.x === x && shop.y === y)?.coins ?? 0;
}

export function refundFor(tile: PlotTile) {
  const cost = itemAt(tile).cost - discountOn(tile);
  return buildingRefund({ cost }, owedOn(tile)) - owedToPartners(tile);
}

/** What the player still owes the partners when they sell a business to another player. */
export function dueToPartners(tile: PlotTile) {
  return Math.max(0, -refundFor(tile));
}

/** Players in debt can't build anything. */
export function isInDebt() {
  return (ZEZO.me?.balance ?? 0) < 0;
}

/** Whether the player's plot can't change now: it is for sale, or under construction. */
export function isFixed({ x, y }: Plot) {
  const isForSale = ZEZO.me?.perks?.listings?.some((listing) => listing.x === x && listing.y === y) ?? false;
  return isForSale || Boolean(bqAt(bigAnchor({ x, y }) ?? tileAt(x, y)));
}
