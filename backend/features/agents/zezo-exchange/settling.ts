/** Pays for trades on the chain, which decides their outcome. */
import { encodeFunctionData, type Hex } from 'viem';
import { ExchangeAbi } from '../../../../contracts/abi.ts';
import { exchangeRules } from '../../../../records/agents/zezo-exchange.ts';
import { recordSideEffect } from '../../../city/earning/doings.ts';
import { inform } from '../../../city/players/notices.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import type { Call, Player, Reading, ServerContext } from '../../../define.ts';
import { logTrade } from './agent-log.ts';
import { withdrawTrade } from './agreeing.ts';
import { close } from './orders.ts';
import { counterOf } from './shares.ts';

/** Payments per transaction. The city's own chain blocks all other requests during each. */
const BATCH_SIZE = 5;
const HUNDREDTH = 10n ** 16n;

/** A payment on the chain, which knows it by `ref`. */
export interface Payment {
  ref: string;
  payer: Hex;
  payee: Hex;
  korl: number;
}

export interface Trade {
  ref: string;
  company: string;
  price: number;
  qty: number;
  buyer: string | null;
  seller: string | null;
  bid: number | null;
  ask: number | null;
}

export function sharesDue(call: Reading, most: number) {
  return call.all<Payment>`select ref, payer, payee, price * qty as korl from share_trades
    where outcome is null order by at, ref limit ${most}`;
}

/** Sends all due payments. Can be repeated after a crash, as the contract pays each reference only once. */
export async function settle(
  context: ServerContext,
  dueIn: (call: Reading, most: number) => Promise<Payment[]>,
) {
  const exchange = context.chain.exchange?.(context.settings.agentExchange as Hex);
  let before = '';
  for (;;) {
    const due = await context.atomic((call) => dueIn(call, BATCH_SIZE));
    const refs = due.map(({ ref }) => ref).join();
    if (!exchange || !due.length || refs === before) return;
    before = refs;
    const trades = due.map(({ ref, payer, payee, korl }) => ({
      ref: `0x${ref}` as const,
      buyer: payer,
      seller: payee,
      amount: BigInt(Math.round(100 * korl)) * HUNDREDTH,
    }));
    const data = encodeFunctionData({ abi: ExchangeAbi, functionName: 'settle', args: [trades] });
    await context.chain.processTransaction(await exchange.send(data));
  }
}

export interface Outcome {
  ref: Hex;
  /** Null if the buyer couldn't pay, so that nothing was sent. */
  tx: Hex | null;
}

export async function sharesPaid(call: Call, outcome: Outcome) {
  const trade = await end(call, outcome, 'paid');
  if (!trade) return undefined;
  const { company, qty, buyer, seller, bid, ask } = trade;
  if (seller)
    await call.all`update company_shares set traded = traded - ${qty}, traded_counted = least(traded_counted, traded - ${qty})
      where player = ${seller} and company = ${company}`;
  if (buyer)
    await call.all`insert into company_shares (player, company, count, traded) values (${buyer}, ${company}, 0, ${qty})
      on conflict (player, company) do update set traded = company_shares.traded + excluded.traded`;
  await call.all`update agent_shares set count = agent_shares.count - ${qty} from share_orders
    where share_orders.id = ${ask} and agent_shares.agent = share_orders.agent and agent_shares.company = ${company}`;
  await call.all`insert into agent_shares (agent, company, count)
    select agent, company, ${qty}::int from share_orders where id = ${bid} and agent is not null
    on conflict (agent, company) do update set count = agent_shares.count + excluded.count`;
  await call.all`update share_orders set filled = filled + ${qty},
      status = case when filled + ${qty} = qty then 'filled' else status end
    where id in (${bid}, ${ask})`;
  await notifyTraders(call, trade);
  return trade;
}

/** The buyer has emptied the wallet or changed its limits. The seller's order stays open. */
export async function sharesUnpaid(call: Call, outcome: Outcome) {
  const trade = await end(call, outcome, 'unpaid');
  if (!trade) return undefined;
  const { company, qty, buyer, seller, bid, ask } = trade;
  if (buyer && seller) await withdrawTrade(call, await counterOf(call, company), { ...trade, buyer, seller });
  await call.all`update share_orders set remaining = remaining + ${qty} where id = ${ask} and status = 'open'`;
  if (!buyer || !bid) return trade;
  await close(call, [bid], 'unpaid', 'Your wallet or its limits did not allow it any more.');
  const isAgents = await call.one`select from share_orders where id = ${bid} and agent is not null`;
  if (isAgents) return trade;
  const text = `⚠️ Your wallet could not pay for ${qty} ${company}. Look at your limits.`;
  await inform(call, [buyer], { about: `share order ${bid}`, text, screen: 'exchange' });
  return trade;
}

function end(call: Call, { ref, tx }: Outcome, outcome: 'paid' | 'unpaid') {
  return call.one<Trade>`update share_trades set outcome = ${outcome}, tx = ${tx}, over_at = ${call.now}
    where ref = ${ref.slice(2).toLowerCase()} and outcome is null returning *`;
}

interface Order {
  id: number;
  side: 'buy' | 'sell';
  by_agent: boolean;
  price: number;
  player: Player;
}

/** Updates the notice about an order, which may be filled in many steps. Agents of the Network log their own trades. */
async function notifyTraders(call: Call, trade: Trade) {
  const { company, bid, ask } = trade;
  const orders =
    await call.all<Order>`select share_orders.id, side, by_agent, price, to_json(players) as player
    from share_orders join players on players.id = player
    where share_orders.id in (${bid}, ${ask}) and agent is null`;
  for (const { id, side, by_agent, price: limit, player } of orders) {
    const all = await call.one<{ qty: number; korl: number }>`select sum(qty) as qty, sum(price * qty) as korl
      from share_trades where (bid = ${id} or ask = ${id}) and outcome = 'paid'`;
    const share = side === 'buy' ? 1 : 1 - exchangeRules.fee;
    const korl = (share * (all?.korl ?? 0)).toLocaleString('en-US', { maximumFractionDigits: 2 });
    const action = `${by_agent ? 'Your agent has' : 'You have'} ${side === 'buy' ? 'bought' : 'sold'}`;
    const text = `📊 ${action} ${all?.qty} ${company} for ${korl} $KORL`;
    const about = `share order ${id}`;
    await withdrawNotices(call, about, player.id);
    await inform(call, [player.id], { about, text, screen: 'exchange' });
    if (side === 'buy') await recordSideEffect(call, player, 'buyShares');
    if (by_agent) await logTrade(call, player.id, { ...trade, side, limit });
  }
}
