/** Agents of AI players trade shares for play money, so that there is a market from the first day. */
import { encodeFunctionData, type Hex, parseEther } from 'viem';
import { KorlAbi } from '../../../../contracts/abi.ts';
import type { TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { CITY_ACCOUNT } from '../../../../records/city.ts';
import { WEEK } from '../../../../records/time.ts';
import { livelinessBy, neighboursPrices } from '../../../city/economy/markets/zezo-exchange.ts';
import { diceOf, pick } from '../../../city/founding/dice.ts';
import { firstPrices } from '../../../content/zezo-exchange/listings.ts';
import { type Call, everyWithContext, type ServerContext } from '../../../define.ts';
import { balanceOf, cityWallet } from '../zezo-exchange/city-wallets.ts';
import { buyNew } from '../zezo-exchange/matching.ts';
import { countersOf } from '../zezo-exchange/shares.ts';

/** In $KORL. An agent that has less than `least` gets `full`. */
const FUNDS = { least: 3000, full: 10_000 };
/** Shares of each company: the most per agent, and the least that all of them should have to trade with. */
const MAX_SHARES = 8;
const MIN_SHARES = 30;
/** New shares that an agent buys per week and company. It resells them at a loss. */
const WEEKLY_NEW_SHARES = 5;
const BUDGET = 1e6;

interface Agent {
  id: number;
  name: string;
  owner: string;
  wallet: string | null;
  rules: TradingRule[];
}

export const neighboursShares = everyWithContext(3600, async (context) => {
  if (await context.atomic(async ({ isPlayMoney }) => isPlayMoney)) await tradeShares(context);
});

/** All agents start together. After that, one agent an hour changes its prices for one company. */
export async function tradeShares(context: ServerContext) {
  const { settings, chain, atomic } = context;
  if (!settings.agentExchange || !chain.exchange) return;
  const agents = await atomic(neighboursAgents);
  if (!agents.length) return;
  const newcomers = agents.filter(({ rules }) => !rules.length);
  const dice = await atomic(async (call) => diceOf(call));
  for (const agent of newcomers.length ? newcomers : [pick(agents, dice)]) {
    const wallet = await walletFor(context, agent);
    for (const company of await atomic((call) => scarceFor(call, agent)))
      await buyNew(context, {
        player: agent.owner,
        agent: agent.id,
        wallet,
        company,
        qty: WEEKLY_NEW_SHARES,
      });
    await atomic((call) => updateRules(call, agent));
  }
}

function neighboursAgents(call: Call) {
  return call.all<Agent>`select agents.id, name, agents.owner, address as wallet, rules
    from agents join players on players.id = agents.owner left join agent_wallets on agent = agents.id
    where is_neighbour and handle <> ${CITY_ACCOUNT} order by agents.id`;
}

async function walletFor(context: ServerContext, { id, name, wallet: linkedWallet }: Agent) {
  const wallet = await cityWallet(context, name);
  const address = wallet.toLowerCase();
  const left = await balanceOf(context, wallet);
  if (left < parseEther(String(FUNDS.least))) {
    const args = [wallet, parseEther(String(FUNDS.full)) - left] as const;
    const data = encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args });
    await context.chain.exchange?.(context.settings.korlToken as Hex).send(data);
  }
  const limits = { per_trade: 0, per_day: 0, until: new Date(4e12) };
  if (!linkedWallet)
    await context.atomic((call) => call.insert('agent_wallets', [{ address, agent: id, ...limits }]));
  return address;
}

/** Companies of which AI players have too few shares. Skips those that this agent has bought within a week. */
async function scarceFor(call: Call, { owner }: Agent) {
  const since = new Date(call.now.getTime() - WEEK);
  const scarce = await call.all<{
    code: string;
  }>`select code from unnest(${Object.keys(firstPrices)}::text[]) code
    where not exists (select from share_trades
        where buyer = ${owner} and seller is null and company = code and at > ${since})
      and ${MIN_SHARES} > (select coalesce(sum(count), 0) from (
        select traded as count from company_shares join players on players.id = player
        where company = code and is_neighbour
        union all
        select qty from share_trades join players on players.id = buyer
        where company = code and outcome is null and is_neighbour
      ) theirs)`;
  return scarce.map(({ code }) => code);
}

/** Sets an agent's prices for one company, or at first for all. They depend on the company's business and on chance. */
async function updateRules(call: Call, { id, rules: before }: Agent) {
  const dice = diceOf(call);
  const counters = await countersOf(call);
  const { code: about } = pick(counters, dice);
  const rules = counters.map(({ code, asks }) => {
    const existing = before.find((rule) => rule.code === code);
    if (existing && code !== about) return existing;
    const first = firstPrices[code] ?? 0;
    const hope = (livelinessBy(first, asks) + dice()) / 2;
    return { code, ...neighboursPrices(first, hope), max_shares: MAX_SHARES };
  });
  await call.all`update agents set role = coalesce(role, 'trader'), rules = ${JSON.stringify(rules)}, budget = ${BUDGET},
      spent = 0, looked_at = '-infinity'
    where id = ${id}`;
}
