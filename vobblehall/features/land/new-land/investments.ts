import { canUpgrade } from '../../../../records/buildings.ts';
import type { CatalogItem, MeRecord, PlotTile } from '../../../../records/city.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { waitingCoins } from '../../../panel/best-move.ts';
import { bringsRent, isFixed, itemOf, onRoad, ownPart, refundFor, rentOf } from '../building-rules.ts';
import { rentOn } from '../gains.ts';
import { bestUpgrade } from '../next-upgrade.ts';
import { siteFor } from './first-land.ts';
import { priceFor, shopPrice } from './first-shop.ts';
import { nextPlot, priceOfLand } from './next-plot.ts';

/** What coins can go into, and what it brings a day. */
interface Investment {
  cost: number;
  rent: number;
}

export interface NewShop extends Investment {
  /** The land that is bought for it; none where an empty plot waits for a shop. */
  plot?: Plot | undefined;
}

/** A better shop in the place of one: what both cost and bring less the old one. */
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
 * The new shop that pays back soonest, with the land that it needs and the days until there are coins for it. The first one
 * that can be paid would be the worst on dear land, and sold again as soon as there is no room for a better one. Newcomers,
 * whose land costs less than any shop, build at once.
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
 * Who has built on all the land that their level allows, and can make no shop better, sells the one that earns least for a
 * better one. Else their coins would lie idle, and no further level would come.
 */
export function bestExchange(me: MeRecord): Exchange | undefined {
  if (bestShop(me) || bestUpgrade()) return;
  const own = Object.values(ZEZO.map).flatMap((tile) => {
    // Partners have paid for their part in it, and want to keep that.
    if (!bringsRent(tile) || tile.x >= ISLAND || isFixed(tile) || ownPart(tile) < 1) return [];
    const item = itemOf(tile.item ?? '');
    const rent = rentOf(tile);
    return rent && canUpgrade(item) && item.size === 1 ? [{ tile, rent }] : [];
  });
  const [least] = own.sort((one, other) => one.rent - other.rent);
  if (!least) return;
  const { tile, rent } = least;
  // Without the old shop, its owner may be a level lower.
  return shopsFor({ level: me.level - 1 })
    .map((item) => ({ tile, item, cost: item.cost - refundFor(tile), rent: rentOn(item, tile) - rent }))
    .filter((exchange) => exchange.rent > 0)
    .sort((one, other) => one.cost / one.rent - other.cost / other.rent)[0];
}

/**
 * Whether a better shop pays back sooner than a new one. Nobody waits for that longer than until tomorrow's rent, or the end
 * of a chapter, brings the coins.
 */
export function upgradePaysMore(me: MeRecord) {
  const upgrade = bestUpgrade();
  const shop = bestShop(me);
  if (!upgrade?.rent) return false;
  const soon = me.rent + (me.story?.chapter.reward ?? 0);
  if (!shop || missingFor(shop, me) > soon) return true;
  return daysUntilPaid(upgrade, me) <= daysUntilPaid(shop, me);
}

/** Coins that are still missing have to be earned first. */
function daysUntilPaid(investment: Investment, me: MeRecord) {
  const missing = missingFor(investment, me);
  return investment.cost / investment.rent + (missing > 0 ? missing / me.rent : 0);
}

function missingFor({ cost }: Investment, me: MeRecord) {
  return cost - me.balance - waitingCoins(me);
}
