/** Trades of agents, and the reputation that they bring. */

import type { TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { dayOf } from '../../../../records/day.ts';
import type { Call } from '../../../define.ts';
import { EXCHANGE_AGENT } from '../zezo-exchange/city-wallets.ts';
import type { Outcome, Trade } from '../zezo-exchange/settling.ts';
import { logDecision } from './decisions.ts';

export interface AgentTrade {
  ref: string;
  kind: 'share' | 'item';
  code: string;
  qty: number;
  amount: number;
  buyer: string;
  buying_agent: number | null;
  seller: string;
  selling_agent: number | null;
}

/** Counts a paid trade. Reputation only grows once a day per partner, so that two friends can't reach the top alone. */
export async function addToStats(call: Call, trade: AgentTrade) {
  const { ref, amount, buyer, buying_agent, seller, selling_agent } = trade;
  for (const [agent, partner] of [
    [buying_agent, seller],
    [selling_agent, buyer],
  ]) {
    if (!agent) continue;
    const earlier = await call.one`select from agent_trades
      where outcome = 'paid' and ref <> ${ref}
        and at >= ${dayOf(call.now)}::date::timestamp at time zone 'Europe/Amsterdam'
        and (buying_agent = ${agent} and seller = ${partner} or selling_agent = ${agent} and buyer = ${partner})`;
    await call.all`update agents set trades = trades + 1, volume = volume + ${amount}, rep = rep + ${earlier ? 0 : 1}, looked_at = '-infinity'
      where id = ${agent}`;
  }
}

interface OrderingAgent {
  agent: number;
  owner: string;
  limit: number;
  rules: TradingRule[];
}

/** Records a paid trade of shares if an agent took part. The city is represented by its own agent. */
export async function recordShares(call: Call, shares: Trade, { tx }: Outcome) {
  const { ref, company: code, qty, price, bid, ask } = shares;
  const city = await call.one<{
    id: number;
    owner: string;
  }>`select id, owner from agents where key = ${EXCHANGE_AGENT}`;
  const buyer = await agentOfOrder(call, bid);
  const seller = await agentOfOrder(call, ask);
  const trade: AgentTrade = {
    ...{ ref, code, qty, kind: 'share', amount: price * qty },
    buyer: shares.buyer ?? city?.owner ?? '',
    buying_agent: shares.buyer ? (buyer?.agent ?? null) : (city?.id ?? null),
    seller: shares.seller ?? city?.owner ?? '',
    selling_agent: shares.seller ? (seller?.agent ?? null) : (city?.id ?? null),
  };
  if (!trade.buying_agent && !trade.selling_agent) return;
  const sold =
    seller && (await logDecision(call, seller.agent, 'sellShares', { code, price, limit: seller.limit }));
  const bought = buyer && (await buy(call, buyer, shares));
  const cityAgent = !buyer && !seller && city;
  const served =
    cityAgent &&
    (await logDecision(call, city.id, shares.buyer ? 'newShares' : 'sharesBack', { code, price }));
  const decision = bought ?? sold ?? served;
  await call.insert('agent_trades', [{ ...trade, at: call.now, outcome: 'paid', tx, decision }]);
  await addToStats(call, trade);
}

function agentOfOrder(call: Call, order: number | null) {
  return call.one<OrderingAgent>`select agent, owner, price as limit, agents.rules
    from share_orders join agents on agents.id = agent where share_orders.id = ${order}`;
}

async function buy(call: Call, { agent, limit, rules }: OrderingAgent, { company: code, price, qty }: Trade) {
  await call.all`update agents set spent = spent + ${price * qty} where id = ${agent}`;
  const stake = await call.one<{ held: number }>`select count as held from agent_shares
    where agent = ${agent} and company = ${code}`;
  const most = rules.find((rule) => rule.code === code)?.max_shares ?? 0;
  return logDecision(call, agent, 'buyShares', { code, price, limit, held: stake?.held ?? 0, most });
}
