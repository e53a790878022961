import type { CatalogItem, MeRecord } from '../../../../records/city.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { whyNotPay } from '../../../panel/closed.ts';
import { onRoad } from '../building-rules.ts';
import { emptyPlots } from './first-land.ts';

/** What the player can spend on anything: until a shop stands, the coins for it are kept. */
export function spendable({ balance, first_shop }: MeRecord) {
  return balance - (first_shop ?? 0);
}

function cheapestShop() {
  const costs = ZEZO.items.flatMap(({ kind, cost }) => (kind === 'biz' && cost > 0 ? cost : []));
  return costs.length ? Math.min(...costs) : 5000;
}

/** What the next shop costs the player. */
export function shopPrice({ first_shop }: MeRecord) {
  return first_shop ?? cheapestShop();
}

/** What keeps the player from paying so much for land, by the code of its refusal. */
export function whyNotPayLand(me: MeRecord, price: number) {
  return whyNotPay(me, price) || (price > spendable(me) && 'first_shop');
}

/** What a building costs the player: a first shop never more than there is. */
export function priceFor({ kind, cost }: CatalogItem, me: MeRecord | null) {
  const isFirstShop = kind === 'biz' && cost === cheapestShop();
  return isFirstShop ? (me?.first_shop ?? cost) : cost;
}

/** Whether coins or the last empty plot are kept from a building until there is a shop. */
export function waitsForShop({ kind, cost }: CatalogItem, { x, y }: Plot, me: MeRecord) {
  if (kind === 'biz' || (me.first_shop ?? null) === null) return false;
  const isLastSite = emptyPlots().length < 2 && onRoad(x, y);
  return isLastSite || (cost > spendable(me) && cost <= me.balance);
}
