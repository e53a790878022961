/** The agent that trades shares for a player who is away. */
import {
  exchangeRules,
  type TradingAgent,
  type TradingRule,
} from '../../../../records/agents/zezo-exchange.ts';
import { MINUTE } from '../../../../records/time.ts';
import { companies } from '../../../content/town/companies.ts';
import { tryAllOrEach } from '../../../database/batches.ts';
import { bool, type Call, type Json, json, need, proc, type ServerContext } from '../../../define.ts';
import { walletOf } from '../../markets/deeds/deeds.ts';
import { logDecision } from './agent-log.ts';
import { agentsPerRound, cancelOrders, followAll } from './following-rules.ts';
import { inHundredths, isPrice, number } from './orders.ts';
import type { Counter } from './shares.ts';

const MAX_BUDGET = 1e9;
/** Agents per transaction. */
const BATCH_SIZE = 20;

export const exchange_agent_set = proc(
  { p_active: bool, p_rules: json, p_budget: number },
  async (call, { p_active, p_rules, p_budget }, settings) => {
    const me = await call.me();
    if (!p_active) {
      // Ignores the other settings, so that an invalid one can't keep the agent running.
      await call.all`update trading_agents set active = false where player = ${me.id}`;
      await cancelOrders(call, { player: me.id, agent: null });
      return true;
    }
    need(settings.agentExchange, 'exchange_closed');
    const { wallet } = await walletOf(call);
    need(wallet, 'link_wallet');
    const rules = JSON.stringify(rulesIn(p_rules));
    const budget = inHundredths(p_budget);
    need(budget >= 0 && budget <= MAX_BUDGET, 'bad_rules');
    await call.all`insert into trading_agents (player, active, rules, budget)
      values (${me.id}, ${p_active}, ${rules}, ${budget})
      on conflict (player) do update set active = excluded.active, rules = excluded.rules, budget = excluded.budget,
        looked_at = '-infinity'`;
    return true;
  },
);

export function rulesIn(input: Json): TradingRule[] {
  need(Array.isArray(input) && input.length <= exchangeRules.rules, 'bad_rules');
  return input.map((each) => {
    const { code, buy_below, sell_above, max_shares } = Object(each);
    need(
      companies.some((company) => company.code === code),
      'unknown_company',
    );
    const [buy, sell] = [priceIn(buy_below), priceIn(sell_above)];
    need(buy === null || sell === null || sell > buy, 'bad_rules');
    const isCount = Number.isInteger(max_shares) && max_shares >= 0 && max_shares <= exchangeRules.shares;
    need(isCount, 'bad_rules');
    return { code, buy_below: buy, sell_above: sell, max_shares };
  });
}

function priceIn(value: unknown) {
  if (!value) return null;
  need(typeof value === 'number' && isPrice(inHundredths(value)), 'bad_rules');
  return inHundredths(value);
}

/** Each agent updates its orders once a minute. Every round processes a part of them. */
export async function updateAgents({ atomic }: ServerContext, counters: Counter[]) {
  const all = await atomic(
    (call) => call.one<{ count: number }>`select count(*) from trading_agents where active`,
  );
  for (let left = agentsPerRound(all?.count ?? 0, MINUTE); left > 0; left -= BATCH_SIZE)
    if ((await atomic((call) => updateDueAgents(call, counters))) < BATCH_SIZE) return;
}

type AgentRow = Pick<TradingAgent, 'rules' | 'budget' | 'spent'> & { player: string; wallet: string | null };

async function updateDueAgents(call: Call, counters: Counter[]) {
  const before = new Date(call.now.getTime() - MINUTE);
  const due = await call.all<AgentRow>`update trading_agents set looked_at = ${call.now}
    from (
      select trading_agents.player, address from trading_agents left join wallets using (player)
      where active and looked_at < ${before} order by looked_at limit ${BATCH_SIZE}
    ) due
    where trading_agents.player = due.player
    returning trading_agents.player, address as wallet, rules, budget, spent`;
  await tryAllOrEach(call, 'update an agent', due, (some) => updateOrders(call, some, counters));
  return due.length;
}

async function updateOrders(call: Call, agents: AgentRow[], counters: Counter[]) {
  const clients = agents.flatMap(({ wallet, ...client }) =>
    wallet ? { ...client, wallet, agent: null } : [],
  );
  for (const { player, wallet } of agents) if (!wallet) await cancelOrders(call, { player, agent: null });
  await followAll(call, clients, counters, async ({ player, budget }, { isSpent, dear }) => {
    if (isSpent) await logDecision(call, player, 'noBudget', { budget });
    if (dear) await logDecision(call, player, 'overLimit', { code: dear });
  });
}
