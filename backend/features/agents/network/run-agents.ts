/** Live agents check their rules and shops every few minutes, and sooner after a change. */
import { type Hex, parseEther } from 'viem';
import type { ShopRules } from '../../../../records/agents/network.ts';
import type { TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { furnitureLook } from '../../../city/furnishing/furniture.ts';
import { inform } from '../../../city/players/notices.ts';
import { tryAllOrEach, tryOrLog } from '../../../database/batches.ts';
import { type Call, type ServerContext, unlessRefused } from '../../../define.ts';
import { balanceOf } from '../zezo-exchange/city-wallets.ts';
import { agentsPerRound, cancelOrders, followAll } from '../zezo-exchange/following-rules.ts';
import { fundsOf } from '../zezo-exchange/funds.ts';
import type { Counter } from '../zezo-exchange/shares.ts';
import { type Agent, aboutBudget } from './agents.ts';
import { reserve } from './buying.ts';
import { logDecision } from './decisions.ts';
import { fairPrices } from './prices.ts';
import { lowerPrices, placesLeft } from './shop.ts';

const CHECK_INTERVAL_MS = 3 * 60_000;
const BATCH_SIZE = 20;
/** Offers to consider for each restocking rule, cheapest first. */
const MAX_OFFERS = 5;

interface Worker extends Agent {
  rules: TradingRule[];
  budget: number;
  spent: number;
  shop: ShopRules;
  wallet: string | null;
  has_shop: boolean;
  has_orders: boolean;
}

/** In $KORL. `free` is what the wallet can spend on one item now. */
interface Funds {
  free: number;
  balance: number;
}

export async function runNetworkAgents(context: ServerContext, counters: Counter[]) {
  const all = await context.atomic(
    (call) => call.one<{ count: number }>`select count(*) from agents where status = 'live'`,
  );
  for (let left = agentsPerRound(all?.count ?? 0, CHECK_INTERVAL_MS); left > 0; left -= BATCH_SIZE) {
    const { count, buyers } = await context.atomic((call) => updateDueAgents(call, counters));
    for (const [id, wallet] of buyers)
      await tryOrLog(`buy something for agent ${id}`, buyFor(context, id, wallet));
    if (count < BATCH_SIZE) return;
  }
}

/** Returns the wallets of agents that have found an item to buy for their shops. */
async function updateDueAgents(call: Call, counters: Counter[]) {
  const due = await dueNow(call);
  const agents = await workersBy(
    call,
    due.map(({ id }) => id),
  );
  const buyers = new Map<number, string>();
  await tryAllOrEach(call, 'update an agent', agents, async (some) => {
    await trade(call, some, counters);
    for (const agent of some)
      if (agent.wallet && (await lacksSomething(call, agent))) buyers.set(agent.id, agent.wallet);
  });
  return { count: due.length, buyers };
}

async function buyFor(context: ServerContext, id: number, wallet: string) {
  const funds = await fundsIn(context, wallet);
  await context.atomic((call) => restock(call, id, funds));
}

function dueNow(call: Call) {
  const before = new Date(call.now.getTime() - CHECK_INTERVAL_MS);
  return call.all<{ id: number }>`update agents set looked_at = ${call.now}
    from (
      select id from agents where status = 'live' and looked_at < ${before}
        and (json_array_length(rules) > 0 or json_array_length(shop -> 'restock') > 0
          or exists (select from agent_listings where agent = agents.id and price > floor))
      order by looked_at limit ${BATCH_SIZE}
    ) due
    where agents.id = due.id returning agents.id`;
}

async function fundsIn(context: ServerContext, wallet: string): Promise<Funds> {
  const free = (await fundsOf(context, [wallet])).get(wallet) ?? 0;
  const balance = await balanceOf(context, wallet as Hex);
  return { free, balance: Number((100n * balance) / parseEther('1')) / 100 };
}

function workersBy(call: Call, ids: number[]) {
  return call.all<Worker>`select agents.*, own.address as wallet, place.agent is not null as has_shop,
      exists (select from share_orders where player = agents.owner and agent = agents.id and remaining > 0) as has_orders
    from agents left join trading_wallets() own on own.agent = id left join open_shops() place on place.agent = id
    where id = any(${ids}) and status = 'live'`;
}

/** Lowers old prices in an agent's shop, and returns whether there is something to buy for it. */
async function lacksSomething(call: Call, agent: Worker) {
  if (!agent.has_shop) return false;
  await lowerPrices(call, agent.id);
  return (await offersFor(call, agent)).length > 0;
}

async function trade(call: Call, agents: Worker[], counters: Counter[]) {
  const clients = agents.flatMap(({ id, owner, wallet, ...worker }) =>
    wallet && worker.role !== 'shop' ? { ...worker, wallet, player: owner, agent: id } : [],
  );
  const trading = new Set(clients.map(({ agent }) => agent));
  for (const { id, owner, has_orders } of agents)
    if (has_orders && !trading.has(id)) await cancelOrders(call, { player: owner, agent: id });
  await followAll(call, clients, counters, async ({ agent, player, name, budget }, { isSpent, dear }) => {
    if (isSpent && (await logDecision(call, agent, 'noBudget', { budget }))) {
      const text = `💸 ${name} has spent its budget. It goes on selling, and buys again once you raise it.`;
      await inform(call, [player], { about: aboutBudget(agent), text, screen: 'network' });
    }
    if (dear) await logDecision(call, agent, 'overLimit', { code: dear });
  });
}

interface Offer {
  id: number;
  code: string;
  price: number;
}

/** Items that the agent's shop lacks and others sell, by rule, cheapest first. An agent buys one at a time. */
async function offersFor(call: Call, { id, owner, shop }: Worker) {
  const open =
    await call.one`select from agent_trades where buying_agent = ${id} and kind = 'item' and outcome is null`;
  if (open || !shop.restock.length || !(await placesLeft(call, id))) return [];
  const fair = await fairPrices(call);
  const stocked = await call.all<{ code: string; count: number }>`select code, count(*) from agent_listings
    where agent = ${id} group by code`;
  const offers: Offer[] = [];
  for (const { code, max_pct, keep } of shop.restock) {
    if ((stocked.find((each) => each.code === code)?.count ?? 0) >= keep) continue;
    const found = await call.all<Offer>`select agent_listings.id, code, price
      from agent_listings join agents on agents.id = agent
        cross join lateral (select from open_shops() place where place.agent = agents.id limit 1) place
      where code = ${code} and price <= ${max_pct * (fair(code) ?? 0)} and owner <> ${owner}
        and not exists (select from agent_trades where outcome is null and furniture = agent_listings.furniture)
      order by price, agent_listings.id limit ${MAX_OFFERS}`;
    offers.push(...found);
  }
  return offers;
}

async function restock(call: Call, id: number, { free, balance }: Funds) {
  const [agent] = await workersBy(call, [id]);
  if (!agent?.wallet) return;
  const buyer = { player: await playerOf(call, agent.owner), agent: id, wallet: agent.wallet };
  const offers = await offersFor(call, agent);
  for (const { id: listing, price } of offers)
    if (price <= free && (await unlessRefused(reserve(call, listing, buyer)))) return;
  const dear = offers.find(({ price }) => price > free);
  if (!dear) return;
  const blanks = { code: furnitureLook(dear.code).name, price: dear.price, balance };
  await logDecision(call, id, dear.price > balance ? 'emptyWallet' : 'overLimit', blanks);
}
