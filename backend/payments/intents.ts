import { randomBytes } from 'node:crypto';
import { encodeFunctionData, formatEther, type Hex, parseEther } from 'viem';
import { CityPayAbi } from '../../contracts/abi.ts';
import { DAY } from '../../records/time.ts';
import { BURN, type PayIntent, type PayQuote } from '../../records/wallet/payments.ts';
import { type Price, priceOf } from '../city/coin-prices.ts';
import { playerOf } from '../city/coins/debts.ts';
import { endPromise, explainPlayMoney, promise } from '../city/coins/favours.ts';
import { hasOtherOpenOrder, needOneOrder, openOrders } from '../city/coins/orders.ts';
import {
  cancelReservation,
  PRICE_VALIDITY,
  payableSince,
  payableUntil,
  reserveItem,
} from '../city/coins/reservations.ts';
import {
  type Call,
  every,
  int,
  need,
  type Offer,
  type Order,
  optional,
  type Player,
  proc,
  type Reading,
  reads,
  type Scarce,
  text,
  unlessRefused,
} from '../define.ts';
import * as sales from '../sales.ts';

/** Unpaid orders that a player may make within two hours. */
const MAX_OPEN_ORDERS = 60;

export const saleOf = new Map(Object.entries(sales));

/**
 * The key under which an order reserves its favour: the thing itself, or the order's reference if there are several.
 */
export function promiseKey(ref: string, scarce: Scarce | undefined) {
  return scarce && !scarce.isStock ? scarce.thing : ref;
}

export async function payeeOf(call: Call, { seller }: Offer) {
  if (!seller) return BURN;
  const wallet = await call.one<{ address: string }>`select address from wallets where player = ${seller}`;
  need(wallet, 'seller_no_wallet');
  return wallet.address;
}

/** A row of `payments` without its price. */
interface Wanted extends Order {
  player: string;
  kind: string;
  payee: string;
  seen: string | null;
}

/**
 * Finds an unpaid order for the same thing, so that a player who starts over pays with the same reference. The contract
 * accepts each reference once per wallet, which prevents double payments. If the price has fallen since, a new order is
 * made, unless the player has agreed to the old price.
 */
function findOpenOrder(
  call: Call,
  wanted: Wanted,
  { korl }: Price,
  { since: oldest, agreed, chain }: { since: Date | null | undefined; agreed: string | null; chain: number },
) {
  const { player, kind, code, listing, x, y, payee, seen } = wanted;
  const since = new Date(Math.max(call.now.getTime() - PRICE_VALIDITY / 2, oldest?.getTime() ?? 0));
  return call.one<{ ref: string; korl: string }>`select ref, korl::text from payments
    where player = ${player} and made_at >= ${since} and outcome is null and (chain is null or chain = ${chain})
      and (kind, code, listing, x, y, payee, seen)
        is not distinct from (${kind}, ${code}, ${listing}, ${x}, ${y}, ${payee}, ${seen})
      and (ref = ${agreed} or ${agreed}::text is null and korl * 0.95 <= ${String(parseEther(String(korl)))}::numeric)
    order by made_at desc limit 1`;
}

const wish = {
  p_kind: text,
  p_code: optional(text),
  p_listing: optional(int),
  p_x: optional(int),
  p_y: optional(int),
  p_ref: optional(text),
};

/** Creates or finds an order. The page calls this again right before the payment, with the order's reference. */
export const empire_korl_intent = proc(
  wish,
  async (
    call,
    { p_kind: kind, p_code: code, p_listing: listing, p_x: x, p_y: y, p_ref: agreed },
    settings,
  ): Promise<PayIntent> => {
    const me = await call.me();
    const sale = saleOf.get(kind);
    need(sale, 'bad_kind');
    const choice = { code, listing, x, y };
    const offer = await sale.offer(call, me, choice);
    const order = { ...choice, listing: listing ?? offer.listing ?? null };
    const payee = await payeeOf(call, offer);
    const scarce = await sale.scarce?.(call, order);
    if (scarce) {
      await needOneOrder(call, me, scarce, { kind, ...order });
      await reserveItem(call, me, scarce);
    }
    const price = await priceOf(call, settings, me, offer);
    const request = { player: me.id, kind, ...order, payee, seen: offer.seen ?? null };
    const chain = settings.chainId;
    const openOrder = await findOpenOrder(call, request, price, { since: offer.since, agreed, chain });
    need(!agreed || openOrder?.ref === agreed, 'price_old');
    if (openOrder) return { amount: formatEther(BigInt(openOrder.korl)), to: payee, ref: openOrder.ref };
    const since = new Date(call.now.getTime() - 2 * PRICE_VALIDITY);
    const open = await call.all`select ref from payments
      where player = ${me.id} and made_at > ${since} and outcome is null`;
    need(open.length < MAX_OPEN_ORDERS, 'too_many');
    const ref = randomBytes(16).toString('hex');
    const bought = { thing: promiseKey(ref, scarce), buyer: me, until: payableUntil(call) };
    if (offer.sides) await promise(call, bought, ...offer.sides).catch(explainPlayMoney(call));
    const { korl, avax, dollars } = price;
    const due = { korl: String(parseEther(String(korl))), avax: avax && String(avax), dollars };
    const thing = scarce?.isStock ? null : scarce?.thing;
    await call.insert('payments', [{ ref, ...request, thing, ...due, made_at: call.now, chain }]);
    return { amount: String(korl), to: payee, ref };
  },
);

/**
 * Cancels an order that no wallet was asked to pay, and its reservation. If it is paid after all, it counts as late.
 */
export const empire_korl_drop = proc({ p_ref: text }, async (call, { p_ref }) => {
  const me = await call.me();
  const since = payableSince(call);
  const ended = await call.one<
    Order & { kind: string; thing: string | null }
  >`update payments set made_at = ${since}
    where ref = ${p_ref} and player = ${me.id} and outcome is null and made_at > ${since}
    returning kind, thing, code, listing, x, y`;
  const thing = ended?.thing ?? p_ref;
  // An earlier order for the same thing may still be paid.
  if (!ended || (await hasOtherOpenOrder(call, me, { thing }))) return true;
  const reservation = ended.thing ?? (await stockOf(call, me, ended));
  if (reservation) await cancelReservation(call, me, reservation);
  // An accepted bid keeps its reservation.
  if (ended.kind !== 'offer') await endPromise(call, thing, me.id);
  return true;
});

/** Returns the stock that an order has reserved, unless the player has other open orders for it. */
async function stockOf(call: Call, me: Player, { kind, ...order }: Order & { kind: string }) {
  const others = await openOrders(call, me, [kind]);
  if (others.some(({ listing }) => listing === order.listing)) return;
  const scarce = await saleOf.get(kind)?.scarce?.(call, order);
  return scarce?.thing;
}

/**
 * Returns the order if it can be delivered now. Otherwise the payment must be refused, since sellers keep the money.
 */
export async function payableOrder(call: Reading, ref: string, payee: string, amount: string) {
  const order = await call.one<
    Order & { player: string; kind: string }
  >`select player, kind, code, listing, x, y
    from payments where ref = ${ref} and payee = ${payee} and korl >= ${amount}::numeric
      and outcome is null and made_at > ${payableSince(call)}`;
  const sale = saleOf.get(order?.kind ?? '');
  if (!order || !sale) return;
  const offer = await unlessRefused(sale.offer(call, await playerOf(call, order.player), order));
  return offer && order;
}

/** Deletes unpaid orders after 90 days. Until then, late payments can be matched. */
export const forgottenIntents = every(86_400, async (call) => {
  const longAgo = new Date(call.now.getTime() - 90 * DAY);
  await call.all`delete from payments where outcome is null and made_at < ${longAgo}`;
  await call.all`delete from promised_favours where until < ${call.now}`;
});

/** Returns the transaction that pays for an order in AVAX. Payments in other tokens are swapped into it. */
export const empire_pay_quote = reads(
  { p_ref: text },
  async (call, { p_ref }, settings): Promise<PayQuote> => {
    type OpenPayment = { payee: string; avax: string | null; dollars: number; made_at: Date };
    const payment = await call.one<OpenPayment>`select payee, avax::text, dollars, made_at from payments
    where ref = ${p_ref} and outcome is null and (chain is null or chain = ${settings.chainId})`;
    need(payment, 'bad_ref');
    need(payment.payee === BURN, 'korl_only');
    need(payment.avax, 'no_price');
    need(call.now.getTime() - payment.made_at.getTime() < PRICE_VALIDITY, 'price_old');
    const wei = BigInt(payment.avax);
    const args = [`0x${p_ref}` as Hex] as const;
    const data = encodeFunctionData({ abi: CityPayAbi, functionName: 'payAvax', args });
    return { avax: formatEther(wei), usd: payment.dollars, wei: String(wei), to: settings.cityPay, data };
  },
);

/** Overrides the page's own setting. */
export const empire_cfg_get = reads({ p_key: text }, async (_, { p_key }, { cityPay }) =>
  p_key === 'citypay' && cityPay ? cityPay : null,
);
