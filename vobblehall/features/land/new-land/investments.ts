import type { MeRecord } from '../../../../records/city.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { waitingCoins } from '../../../panel/best-move.ts';
import { onRoad } from '../building-rules.ts';
import { bestUpgrade } from '../next-upgrade.ts';
import { siteFor } from './first-land.ts';
import { priceFor } from './first-shop.ts';
import { nextPlot, priceOfLand } from './next-plot.ts';

/** What coins can go into, and what it brings a day, before any bonus. */
interface Investment {
  cost: number;
  rent: number;
}

export interface NewShop extends Investment {
  /** The land that is bought for it; none where an empty plot waits for a shop. */
  plot?: Plot | undefined;
}

/**
 * The new shop that pays back soonest of those that the player can have now, with the land that it needs. Until there are
 * coins for any, it is the one to save for.
 */
export function bestShop(me: MeRecord): NewShop | undefined {
  const offered = siteFor('biz') || me.tiles >= me.max_tiles ? undefined : nextPlot();
  const plot = offered && onRoad(offered.x, offered.y) ? offered : undefined;
  if (!plot && !siteFor('biz')) return;
  const land = plot ? priceOfLand(plot) : 0;
  const shops = ZEZO.items.filter(
    ({ kind, cost, lvl, zone, hold_min, size }) =>
      kind === 'biz' && cost && lvl <= me.level && !zone && !hold_min && size === 1,
  );
  const offers = shops.map((item) => ({ cost: priceFor(item, me) + land, rent: item.rent, plot }));
  const payable = offers.filter((offer) => missingFor(offer, me) <= 0);
  const days = (offer: NewShop) => daysUntilPaid(offer, me);
  return (payable.length ? payable : offers).sort((one, other) => days(one) - days(other))[0];
}

/**
 * Whether a better shop pays back sooner than a new one. Nobody waits for that longer than until tomorrow's rent, or the end
 * of a chapter, brings the coins.
 */
export function upgradePaysMore(me: MeRecord) {
  const upgrade = bestUpgrade();
  const shop = bestShop(me);
  if (!upgrade) return false;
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
