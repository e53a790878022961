/** The lots at Korl Lakes, and the sale of free ones. */

import { worksIn } from '../../../../records/houses/house-design.ts';
import { MINUTE } from '../../../../records/time.ts';
import { type LakesData, LOT_DOLLARS, mostLots } from '../../../../records/worlds/lakes/lakes.ts';
import { lkLot } from '../../../../records/worlds/lakes/layout.ts';
import { coinPrices, priceOf } from '../../../city/coin-prices.ts';
import { needBelowLimit, openOrders } from '../../../city/coins/orders.ts';
import { picturesShown } from '../../../city/creations/standing.ts';
import { giveLot, lotsOf, ownedLots, reservationKey } from '../../../city/lakes/lots.ts';
import { vipUntil } from '../../../city/vips.ts';
import {
  need,
  type Order,
  optional,
  type Player,
  type Reading,
  reads,
  sale,
  text,
  unlessRefused,
} from '../../../define.ts';

const PRICE = { price: { dollars: LOT_DOLLARS } };

/** All lots with an owner. Sends designs since `p_since`, minus a minute, as another server's clock may be behind. */
export const empire_hl_all = reads(
  { p_since: optional(text) },
  async (call, { p_since }, settings): Promise<LakesData> => {
    const me = await call.signedInPlayer();
    const lots = await ownedLots(call);
    const since = Math.min(Date.parse(p_since ?? '') || 0, call.now.getTime() - MINUTE);
    // Houses are also shown while $KORL has no price.
    const usd = (await unlessRefused(coinPrices(call, settings)))?.korl ?? null;
    const price =
      usd && (me ? (await priceOf(call, settings, me, PRICE)).korl : Math.ceil(LOT_DOLLARS / usd));
    const newest = Math.max(0, ...lots.map(({ changed_at }) => changed_at.getTime()));
    return {
      lots: lots.map(({ id, owner, spent, placed, changed, design, changed_at }) => ({
        id,
        owner,
        spent,
        placed,
        changed,
        mine: owner === me?.handle,
        ...(changed_at.getTime() > since && { design }),
      })),
      works: await picturesShown(
        call,
        lots.map(({ owner, design }) => ({ owner, works: worksIn(design ?? {}) })),
      ),
      price,
      usd,
      at: new Date(newest).toISOString(),
    };
  },
);

function lotOf({ listing }: Order) {
  const lot = lkLot(listing ?? 0);
  need(lot, 'bad_lot');
  return lot.id;
}

async function needFree(call: Reading, id: number) {
  need(!(await call.one`select id from lake_lots where id = ${id}`), 'listing_gone');
}

/** VIP members can have one more lot, and get their own message at that limit. */
async function needRoom(call: Reading, buyer: Player, order: Order) {
  const isVip = (await vipUntil(call, buyer)) !== null;
  const most = isVip ? mostLots.vip : mostLots.player;
  const open = await openOrders(call, buyer, ['hlot'], order);
  needBelowLimit(await lotsOf(call, buyer), open, most, isVip ? 'max_vip_homes' : 'max_homes');
}

export const hlot = sale({
  async offer(call, buyer, order) {
    await needFree(call, lotOf(order));
    await needRoom(call, buyer, order);
    return PRICE;
  },
  async scarce(_call, order) {
    return { thing: reservationKey(lotOf(order)), left: 1 };
  },
  async handOver(call, buyer, order) {
    need(await giveLot(call, buyer.id, lotOf(order), { design: null, spent: 0 }), 'listing_gone');
  },
});
