/** Buy and sell orders at a price that the player sets. */
import { exchangeRules } from '../../../../records/agents/zezo-exchange.ts';
import { countForRace } from '../../../city/contests/race.ts';
import { type Call, int, type Kind, need, oneOf, proc, text } from '../../../define.ts';
import { walletOf } from '../../markets/deeds/deeds.ts';
import { countersOf, roomFor, stakesOf } from './shares.ts';

const MAX_KORL = 1e6;

export const number: Kind<number> = (value): value is number => typeof value === 'number';

/** The smallest amount at the exchange is 0.01 $KORL. */
export function inHundredths(korl: number) {
  return Math.round(100 * korl) / 100;
}

export function isPrice(korl: number) {
  return korl >= 0.01 && korl <= MAX_KORL;
}

export const exchange_order_place = proc(
  { p_code: text, p_side: oneOf('buy', 'sell'), p_price: number, p_qty: number },
  async (call, { p_code: company, p_side: side, p_price, p_qty: qty }, settings) => {
    const me = await call.me();
    need(settings.agentExchange, 'exchange_closed');
    const counter = (await countersOf(call)).find(({ code }) => code === company);
    const stake = (await stakesOf(call, me.id)).find((each) => each.company === company);
    need(counter && stake, 'unknown_company');
    const price = inHundredths(p_price);
    need(isPrice(price) && Number.isInteger(qty) && qty >= 1 && qty <= exchangeRules.shares, 'bad_order');
    const { wallet } = await walletOf(call);
    need(wallet, 'link_wallet');
    const open = await call.one<{ count: number }>`select count(*) as count from share_orders
      where player = ${me.id} and remaining > 0 and not by_agent`;
    need((open?.count ?? 0) < exchangeRules.orders, 'too_many_orders');
    const { owned, offered, agent_offers, leaving, wanted, agent_wants } = stake;
    if (side === 'sell') need(qty <= owned - offered - agent_offers - leaving, 'not_enough_shares');
    else need(qty <= roomFor(stake, counter) - wanted - agent_wants, 'max_shares');
    await countForRace(call, me.id, { isHere: true });
    return call.one<{
      id: number;
    }>`insert into share_orders (player, wallet, company, side, price, qty, remaining, at)
      values (${me.id}, ${wallet}, ${company}, ${side}, ${price}, ${qty}, ${qty}, ${call.now}) returning id`;
  },
);

export const exchange_order_cancel = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const open = await call.one`select id from share_orders
    where id = ${p_id} and player = ${me.id} and remaining > 0 and not by_agent`;
  need(open, 'order_gone');
  await close(call, [p_id], 'cancelled');
  return true;
});

/** Closes orders. Matched trades will still be paid. */
export async function close(call: Call, orders: number[], status: string, note: string | null = null) {
  if (!orders.length) return;
  await call.all`update share_orders set remaining = 0, status = ${status}, note = ${note}
    where id = any(${orders})`;
}
