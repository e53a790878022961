import { isLastShopPlot } from '../../../../records/buildings.ts';
import type { CatalogItem, MeRecord } from '../../../../records/city.ts';
import { ownPlots } from '../../../map/plots/own-plots.ts';
import { cachedPerCity } from '../../../map/plots/signatures.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { onRoad, paysRent } from '../building-rules.ts';
import { emptyPlots } from './first-land.ts';

/**
 * Coins that are reserved for a first shop. Null once a shop pays rent, which the map shows before the player's record.
 */
export function reservedForShop({ first_shop }: MeRecord) {
  return hasShop() ? null : (first_shop ?? null);
}

const hasShop = cachedPerCity(() => ownPlots().some((tile) => paysRent(tile) && !tile.damaged_at));

/** What the player can spend on anything, without the coins reserved for a first shop. */
export function spendable(me: MeRecord) {
  return me.balance - (reservedForShop(me) ?? 0);
}

function cheapestShop() {
  return firstShop()?.cost ?? 5000;
}

/** The cheapest shop, which newcomers begin with. */
export function firstShop() {
  const shops = ZEZO.items.filter(({ kind, cost }) => kind === 'biz' && cost > 0);
  return shops.sort((one, other) => one.cost - other.cost)[0];
}

export function shopPrice(me: MeRecord) {
  return reservedForShop(me) ?? cheapestShop();
}

/** What a building costs this player. A first shop never costs more than they have. */
export function priceFor({ kind, cost }: CatalogItem, me: MeRecord | null) {
  const isFirstShop = kind === 'biz' && cost === cheapestShop();
  const reserved = me && reservedForShop(me);
  return isFirstShop ? (reserved ?? cost) : cost;
}

/** The balance that a building requires. Coins in the bank can also pay for a first shop. */
export function requiredBalance(item: CatalogItem, me: MeRecord) {
  const price = priceFor(item, me);
  return item.kind === 'biz' && price === reservedForShop(me) ? 0 : price;
}

/** Whether the coins or the last empty plot are reserved for a first shop. */
export function isReservedForShop({ kind, cost }: CatalogItem, site: Plot, me: MeRecord) {
  if (kind === 'biz' || reservedForShop(me) === null) return false;
  const isLastSite = isLastShopPlot(site, emptyPlots()) && onRoad(site.x, site.y);
  return isLastSite || (cost > Math.max(0, spendable(me)) && cost <= me.balance);
}
