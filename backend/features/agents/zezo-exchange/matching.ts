/** Matches orders in small batches, so that other requests don't have to wait. */
import { randomBytes } from 'node:crypto';
import { dayOf } from '../../../../records/day.ts';
import type { Call, ServerContext } from '../../../define.ts';
import { judgeOf } from './agreeing.ts';
import { exchangeWallet } from './city-wallets.ts';
import { fundsOf, markPayable } from './funds.ts';
import { close } from './orders.ts';
import { buyAll, type Client, type Deal, giveBackAll, type Market, type Order } from './pairing.ts';
import { type Counter, counterOf } from './shares.ts';

const BATCH_SIZE = 20;
/** Offers per player in a batch. Some are too cheap for others to accept, and could fill the whole batch. */
const MAX_PER_PLAYER = 4;
const MAX_PRICE = 1e9;

type Cursor = Pick<Order, 'id' | 'price'>;

/** Matches the bids that reach an offer, highest first. */
export function matchBids(context: ServerContext, { code, asks, left }: Counter) {
  const found = ({ id, price }: Cursor) =>
    context.atomic(
      (call) => call.all<Order>`select id, wallet, price from share_orders
        where company = ${code} and side = 'buy' and remaining > 0 and can_pay is not false
          and (price < ${price} or price = ${price} and id > ${id})
          and price >= least(${left > 0 ? asks : null}::numeric, (
            select min(price) from share_orders where company = ${code} and side = 'sell' and remaining > 0))
        order by price desc, id limit ${BATCH_SIZE}`,
    );
  return forEachBatch({ id: 0, price: MAX_PRICE }, found, async (bids) => {
    const cityWallet = await exchangeWallet(context);
    const wallets = bids.map(({ wallet }) => wallet);
    const funds = await fundsOf(context, wallets);
    await context.atomic(async (call) => {
      await markPayable(call, funds);
      await buy(call, code, bids, { cityWallet, funds });
    });
  });
}

/** The city buys what no player wants, for less than it has ever asked. */
export function matchAsks(context: ServerContext, { code, gives }: Counter) {
  const found = ({ id, price }: Cursor) =>
    context.atomic(
      (call) => call.all<Order>`select id, price from share_orders
        where company = ${code} and side = 'sell' and remaining > 0 and price <= ${gives}
          and (price > ${price} or price = ${price} and id > ${id})
        order by price, id limit ${BATCH_SIZE}`,
    );
  return forEachBatch({ id: 0, price: 0 }, found, async (asks) => {
    const cityWallet = await exchangeWallet(context);
    const funds = await fundsOf(context, [cityWallet]);
    await context.atomic(async (call) => {
      const open = await stillOpen(call, asks);
      const floor = await floorFor(call, code, open, funds);
      await saveTrades(call, code, giveBackAll(open, cityWallet, floor), cityWallet);
    });
  });
}

async function forEachBatch(
  first: Cursor,
  find: (after: Cursor) => Promise<Order[]>,
  match: (orders: Order[]) => Promise<void>,
) {
  let last: Cursor | undefined = first;
  while (last) {
    const orders: Order[] = await find(last);
    if (orders.length) await match(orders);
    last = orders.at(-1);
  }
}

async function buy(
  call: Call,
  company: string,
  found: Order[],
  { cityWallet, funds }: { cityWallet: string; funds: Map<string, number> },
) {
  const bids = await stillOpen(call, found);
  const offers = await call.all<Order>`select id from (
      select id, price, row_number() over (partition by player order by price, id) as place from share_orders
      where company = ${company} and side = 'sell' and remaining > 0 and price <= ${bids[0]?.price ?? 0}
    ) offers where place <= ${MAX_PER_PLAYER} order by price, id limit ${BATCH_SIZE}`;
  const asks = await stillOpen(call, offers);
  const floor = await floorFor(call, company, [...bids, ...asks], funds);
  await saveTrades(call, company, await buyAll(bids, asks, floor), cityWallet);
}

/** Buys new shares from the city for an agent, even if players offer some for less. */
export async function buyNew(context: ServerContext, order: NewShares) {
  const cityWallet = await exchangeWallet(context);
  const funds = await fundsOf(context, [order.wallet]);
  await context.atomic(async (call) => {
    const { company, qty } = order;
    const { asks: price } = await counterOf(call, company);
    const bid =
      await call.one<Order>`insert into share_orders (player, agent, wallet, company, side, price, qty, remaining,
        by_agent, at)
      values (${order.player}, ${order.agent}, ${order.wallet}, ${company}, 'buy', ${price}, ${qty}, ${qty}, true, ${call.now})
      returning id, player, wallet, price, remaining`;
    if (!bid) return;
    const deals = await buyAll([bid], [], await floorFor(call, company, [bid], funds));
    await saveTrades(call, company, deals, cityWallet);
    if (bid.remaining) await close(call, [bid.id], 'cancelled');
  });
}

interface NewShares {
  player: string;
  agent: number;
  wallet: string;
  company: string;
  qty: number;
}

/** Reads the current state of these orders, best price first. Cancels those whose wallet is no longer linked. */
async function stillOpen(call: Call, orders: Pick<Order, 'id'>[]) {
  const ids = orders.map(({ id }) => id);
  await call.all`update share_orders
    set remaining = 0, status = 'cancelled', note = 'You have linked another wallet since.'
    where id = any(${ids}) and remaining > 0
      and not exists (select from wallets where player = share_orders.player and address = wallet)
      and not exists (select from trading_wallets() own where own.agent = share_orders.agent and address = wallet)`;
  return call.all<Order>`select id, player, wallet, price, remaining from share_orders
    where id = any(${ids}) and remaining > 0
    order by case side when 'buy' then -price else price end, id`;
}

async function floorFor(
  call: Call,
  company: string,
  orders: Order[],
  found: Map<string, number>,
): Promise<Market> {
  const players = [...new Set(orders.map(({ player }) => player))];
  const today = dayOf(call.now);
  const clients = await call.all<Client & { player: string }>`select id as player,
      coalesce((select traded from company_shares where player = id and company = ${company}), 0)
        + coalesce(sum(qty) filter (where buyer = id and outcome is null), 0) as owned,
      coalesce(sum(qty) filter (where buyer = id and seller is null and is_today), 0) as bought,
      coalesce(sum(qty) filter (where seller = id and buyer is null and is_today), 0) as returned
    from players left join lateral (
      select buyer, seller, qty, outcome, at >= ${today}::date::timestamp at time zone 'Europe/Amsterdam' as is_today
      from share_trades where (buyer = id or seller = id) and company = ${company}
        and outcome is distinct from 'unpaid' and at > ${call.now}::timestamptz - interval '2 days'
    ) trades on true
    where id = any(${players}) group by id`;
  // Matched trades that aren't paid yet are still part of the wallets' balances.
  const promised = await call.all<{ payer: string; korl: number }>`select payer, sum(price * qty) as korl
    from share_trades where outcome is null and payer = any(${[...found.keys()]}) group by payer`;
  const funds = new Map(found);
  for (const { payer, korl } of promised) funds.set(payer, (funds.get(payer) ?? 0) - korl);
  const counter = await counterOf(call, company);
  const judge = judgeOf(call, counter);
  return {
    counter,
    agreed: ({ bid, ask, ...deal }) => judge({ ...deal, buyer: bid.player, seller: ask.player }),
    clients: new Map(clients.map(({ player, ...client }) => [player, client])),
    funds,
  };
}

/** Saves the trades, which locks the shares until the chain reports the outcome. The city trades with `cityWallet`. */
async function saveTrades(call: Call, company: string, deals: Deal[], cityWallet: string) {
  const trades = deals.map(({ price, qty, bid, ask }) => ({
    ref: randomBytes(16).toString('hex'),
    company,
    price,
    qty,
    buyer: bid?.player ?? null,
    seller: ask?.player ?? null,
    bid: bid?.id ?? null,
    ask: ask?.id ?? null,
    payer: bid?.wallet ?? cityWallet,
    payee: ask?.wallet ?? cityWallet,
    at: call.now,
  }));
  await call.insert('share_trades', trades);
  const reserved = trades.flatMap(({ bid, ask, qty }) => [bid, ask].flatMap((id) => (id ? { id, qty } : [])));
  await call.all`update share_orders set remaining = remaining - taken.qty
    from (select id, sum(qty) as qty from json_to_recordset(${JSON.stringify(reserved)}) as taken (id int, qty int)
      group by id) taken
    where share_orders.id = taken.id`;
}
