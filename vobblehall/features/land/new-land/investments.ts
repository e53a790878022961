import { canUpgrade } from '../../../../records/buildings.ts';
import type { CatalogItem, MeRecord, PlotTile } from '../../../../records/city.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { collectableCoins } from '../../../panel/best-move.ts';
import { isFixed, itemOf, onRoad, paysRent, refundFor, rentOf, rentShare } from '../building-rules.ts';
import { rentOn } from '../gains.ts';
import { bestUpgrade } from '../next-upgrade.ts';
import { siteFor } from './first-land.ts';
import { priceFor, shopPrice } from './first-shop.ts';
import { nextPlot, priceOfLand } from './next-plot.ts';

/** A price in coins, and the coins that it earns a day. */
interface Investment {
  cost: number;
  rent: number;
}

interface NewShop extends Investment {
  /** The land to buy for it. Undefined if the player has an empty plot. */
  plot?: Plot | undefined;
}

/** A better shop in place of an old one, with the difference in price and rent. */
export interface Exchange extends Investment {
  tile: PlotTile;
  item: CatalogItem;
}

function shopsFor({ level }: Pick<MeRecord, 'level'>) {
  return ZEZO.items.filter(
    ({ kind, cost, lvl, zone, hold_min, size }) =>
      kind === 'biz' && cost && lvl <= level && !zone && !hold_min && size === 1,
  );
}

/**
 * Returns the new shop that pays back soonest, with its land and the time to earn the coins. The first affordable one
 * could be a bad choice on expensive land. Newcomers build at once, as their land costs less than any shop.
 */
export function bestShop(me: MeRecord): NewShop | undefined {
  const offered = siteFor('biz') || me.tiles >= me.max_tiles ? undefined : nextPlot();
  const plot = offered && onRoad(offered.x, offered.y) ? offered : undefined;
  const site = plot ?? siteFor('biz');
  if (!site) return;
  const land = plot ? priceOfLand(plot) : 0;
  const offers = shopsFor(me).map((item) => ({
    cost: priceFor(item, me) + land,
    rent: rentOn(item, site),
    plot,
  }));
  const payable = plot && land < shopPrice(me) ? offers.filter((offer) => missingFor(offer, me) <= 0) : [];
  const days = (offer: NewShop) => daysUntilPaid(offer, me);
  return (payable.length ? payable : offers).sort((one, other) => days(one) - days(other))[0];
}

/**
 * For players who can't build or upgrade anything at their level: returns a better shop to replace the one that earns
 * least. They would never reach the next level otherwise.
 */
export function bestExchange(me: MeRecord): Exchange | undefined {
  if (bestShop(me) || bestUpgrade()) return;
  const own = Object.values(ZEZO.map).flatMap((tile) => {
    // Keeps shops with partners, who have paid for their share.
    if (!paysRent(tile) || tile.x >= ISLAND || isFixed(tile) || rentShare(tile) < 1) return [];
    const item = itemOf(tile.item ?? '');
    const rent = rentOf(tile);
    return rent && canUpgrade(item) && item.size === 1 ? [{ tile, rent }] : [];
  });
  const [worst] = own.sort((one, other) => one.rent - other.rent);
  if (!worst) return;
  const { tile, rent } = worst;
  // Selling the old shop may lower the player's level.
  return shopsFor({ level: me.level - 1 })
    .map((item) => ({ tile, item, cost: item.cost - refundFor(tile), rent: rentOn(item, tile) - rent }))
    .filter((exchange) => exchange.rent > 0)
    .sort((one, other) => one.cost / one.rent - other.cost / other.rent)[0];
}

/** Whether an upgrade pays back sooner than a new shop. Shops that take more than a day to afford don't count. */
export function upgradePaysMore(me: MeRecord) {
  const upgrade = bestUpgrade();
  const shop = bestShop(me);
  if (!upgrade?.rent) return false;
  const soon = me.rent + (me.story?.chapter.reward ?? 0);
  if (!shop || missingFor(shop, me) > soon) return true;
  return daysUntilPaid(upgrade, me) <= daysUntilPaid(shop, me);
}

/** Days until it has paid back, including those to earn missing coins. */
function daysUntilPaid(investment: Investment, me: MeRecord) {
  const missing = missingFor(investment, me);
  return investment.cost / investment.rent + (missing > 0 ? missing / me.rent : 0);
}

function missingFor({ cost }: Investment, me: MeRecord) {
  return cost - me.balance - collectableCoins(me);
}
