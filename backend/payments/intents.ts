import { randomBytes } from 'node:crypto';
import { encodeFunctionData, formatEther, type Hex, parseEther } from 'viem';
import { CityPayAbi } from '../../contracts/abi.ts';
import { DAY } from '../../records/time.ts';
import { BURN, type PayIntent, type PayQuote } from '../../records/wallet/payments.ts';
import { type Price, priceOf } from '../city/coin-prices.ts';
import { playerOf } from '../city/coins/debts.ts';
import { endPromise, inPlayMoney, promise } from '../city/coins/favours.ts';
import { hold, letGo, PRICE_HOLDS, payableSince, payableUntil } from '../city/coins/holds.ts';
import { mayPayFor, needOneOrder, openOrders } from '../city/coins/orders.ts';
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

/** What a player may ask the price of in two hours without buying it. */
const MOST_OPEN = 60;

export const saleOf = new Map(Object.entries(sales));

/** What a payment keeps the promise of: something that is sold once, or its own part of a stock. */
export function promisedFor(ref: string, scarce: Scarce | undefined) {
  return scarce && !scarce.isStock ? scarce.thing : ref;
}

export async function payeeOf(call: Call, { seller }: Offer) {
  if (!seller) return BURN;
  const wallet = await call.one<{ address: string }>`select address from wallets where player = ${seller}`;
  need(wallet, 'seller_no_wallet');
  return wallet.address;
}

/** What somebody wants, whom they pay for it, and what they see of it: a row of `payments` without its price. */
interface Wanted extends Order {
  player: string;
  kind: string;
  payee: string;
  seen: string | null;
}

/**
 * What was asked for and not paid yet. Whoever begins again pays the same with the same reference, which the contract
 * takes once from a wallet: nobody pays twice for a slow answer. A price that has fallen since is a reason for a new one,
 * unless its player has agreed to it.
 */
function begun(
  call: Call,
  wanted: Wanted,
  { korl }: Price,
  { since: oldest, agreed, chain }: { since: Date | null | undefined; agreed: string | null; chain: number },
) {
  const { player, kind, code, listing, x, y, payee, seen } = wanted;
  const since = new Date(Math.max(call.now.getTime() - PRICE_HOLDS / 2, oldest?.getTime() ?? 0));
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

/** Tells a player what to pay for something, and to whom. Right before they pay, the page asks again and names their order. */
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
    const asked = { code, listing, x, y };
    const offer = await sale.offer(call, me, asked);
    const order = { ...asked, listing: listing ?? offer.listing ?? null };
    const payee = await payeeOf(call, offer);
    const scarce = await sale.scarce?.(call, order);
    if (scarce) {
      await needOneOrder(call, me, scarce, { kind, ...order });
      await hold(call, me, scarce);
    }
    const price = await priceOf(call, settings, me, offer);
    const wanted = { player: me.id, kind, ...order, payee, seen: offer.seen ?? null };
    const chain = settings.chainId;
    const known = await begun(call, wanted, price, { since: offer.since, agreed, chain });
    need(!agreed || known?.ref === agreed, 'price_old');
    if (known) return { amount: formatEther(BigInt(known.korl)), to: payee, ref: known.ref };
    const since = new Date(call.now.getTime() - 2 * PRICE_HOLDS);
    const open = await call.all`select ref from payments
      where player = ${me.id} and made_at > ${since} and outcome is null`;
    need(open.length < MOST_OPEN, 'too_many');
    const ref = randomBytes(16).toString('hex');
    const bought = { thing: promisedFor(ref, scarce), buyer: me, until: payableUntil(call) };
    if (offer.sides) await promise(call, bought, ...offer.sides).catch(inPlayMoney(call));
    const { korl, avax, dollars } = price;
    const due = { korl: String(parseEther(String(korl))), avax: avax && String(avax), dollars };
    const thing = scarce?.isStock ? null : scarce?.thing;
    await call.fill('payments', [{ ref, ...wanted, thing, ...due, made_at: call.now, chain }]);
    return { amount: String(korl), to: payee, ref };
  },
);

/**
 * Ends an order for which no wallet was asked: it no longer counts for what else its player may have, and what that costs.
 * Paid all the same, it came after its price had run out.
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
  // An earlier order may still pay for it.
  if (!ended || (await mayPayFor(call, me, { thing }))) return true;
  const held = ended.thing ?? (await stockOf(call, me, ended));
  if (held) await letGo(call, me, held);
  // A bid that was accepted stays a promise.
  if (ended.kind !== 'offer') await endPromise(call, thing, me.id);
  return true;
});

/** What an order was to take from, unless its player may still pay for more of the same. */
async function stockOf(call: Call, me: Player, { kind, ...order }: Order & { kind: string }) {
  const others = await openOrders(call, me, [kind]);
  if (others.some(({ listing }) => listing === order.listing)) return;
  const scarce = await saleOf.get(kind)?.scarce?.(call, order);
  return scarce?.thing;
}

/** Who may pay for an order now and gets the thing: a seller who is paid for nothing keeps the money. */
export async function payerOf(call: Reading, ref: string, payee: string, amount: string) {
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

/** What was never paid is kept for whoever pays late, and forgotten after three months. */
export const forgottenIntents = every(86_400, async (call) => {
  const longAgo = new Date(call.now.getTime() - 90 * DAY);
  await call.all`delete from payments where outcome is null and made_at < ${longAgo}`;
  await call.all`delete from promised_favours where until < ${call.now}`;
});

/** The transaction that pays for the same in AVAX. Other tokens are swapped into it. */
export const empire_pay_quote = reads(
  { p_ref: text },
  async (call, { p_ref }, settings): Promise<PayQuote> => {
    type Asked = { payee: string; avax: string | null; dollars: number; made_at: Date };
    const payment = await call.one<Asked>`select payee, avax::text, dollars, made_at from payments
    where ref = ${p_ref} and outcome is null and (chain is null or chain = ${settings.chainId})`;
    need(payment, 'bad_ref');
    need(payment.payee === BURN, 'korl_only');
    need(payment.avax, 'no_price');
    need(call.now.getTime() - payment.made_at.getTime() < PRICE_HOLDS, 'price_old');
    const wei = BigInt(payment.avax);
    const args = [`0x${p_ref}` as Hex] as const;
    const data = encodeFunctionData({ abi: CityPayAbi, functionName: 'payAvax', args });
    return { avax: formatEther(wei), usd: payment.dollars, wei: String(wei), to: settings.cityPay, data };
  },
);

/** What the page may ask for in place of its own settings. */
export const empire_cfg_get = reads({ p_key: text }, async (_, { p_key }, { cityPay }) =>
  p_key === 'citypay' && cityPay ? cityPay : null,
);
