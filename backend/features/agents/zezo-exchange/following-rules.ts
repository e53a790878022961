/** Keeps agents' orders in line with their rules, budget and shares. They are matched like players' orders. */
import { exchangeRules, type TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { type Call, together } from '../../../define.ts';
import { close } from './orders.ts';
import { asRows, type Counter, type Hand, roomFor, type Stake, stakesIn } from './shares.ts';

export interface Client extends Hand {
  wallet: string;
  rules: TradingRule[];
  /** In $KORL. `spent` is part of the budget. */
  budget: number;
  spent: number;
}

interface WantedOrder {
  company: string;
  side: 'buy' | 'sell';
  price: number;
  qty: number;
}

/** Seconds between two rounds of trading. */
export const TRADING_INTERVAL_SECONDS = 10;

/** How many agents a round has to process, so that each has its turn within `time` milliseconds. */
export function agentsPerRound(agents: number, time: number) {
  return Math.ceil((agents * TRADING_INTERVAL_SECONDS * 1000) / time);
}

interface OpenOrder extends WantedOrder {
  id: number;
  wallet: string;
  can_pay: boolean | null;
}

/** What an agent's next orders depend on. */
interface AgentState {
  /** In $KORL: matched, but not paid yet. */
  promised: number;
  stakes: Stake[];
  open: OpenOrder[];
}

async function statesOf(call: Call, hands: Hand[]): Promise<AgentState[]> {
  const rows = asRows(hands);
  const [promises, stakes, orders] = await together([
    call.all<{ place: number; korl: number }>`select place, sum(share_trades.price * share_trades.qty) as korl
      from json_to_recordset(${rows}) as hands (place int, player text, agent int)
        join share_trades on buyer = hands.player and outcome is null
        join share_orders on share_orders.id = bid and by_agent and share_orders.agent is not distinct from hands.agent
      group by place`,
    stakesIn(call, hands),
    call.all<OpenOrder & { place: number }>`
      select place, share_orders.id, wallet, company, side, price, remaining as qty, can_pay
      from json_to_recordset(${rows}) as hands (place int, player text, agent int)
        join share_orders on share_orders.player = hands.player and share_orders.agent is not distinct from hands.agent
      where by_agent and remaining > 0 order by share_orders.id`,
  ]);
  return hands.map((_, place) => ({
    promised: promises.find((each) => each.place === place)?.korl ?? 0,
    stakes: stakes[place] ?? [],
    open: orders.filter((each) => each.place === place),
  }));
}

/** Updates the orders of many agents, and calls `onResult` with each result. */
export async function followAll<Known extends Client>(
  call: Call,
  clients: Known[],
  counters: Counter[],
  onResult: (client: Known, outcome: Awaited<ReturnType<typeof followRules>>) => Promise<unknown>,
) {
  const standings = await statesOf(call, clients);
  const added: object[] = [];
  const order = () => call.insert('share_orders', added.splice(0));
  for (const [place, client] of clients.entries()) {
    const isFirst = clients.findIndex(({ player }) => player === client.player) === place;
    // An agent's orders count for the next one of the same player.
    if (!isFirst) await order();
    const [standing] = isFirst ? standings.slice(place) : await statesOf(call, [client]);
    if (!standing) continue;
    const outcome = await followRules(call, client, standing, counters);
    added.push(...outcome.added);
    await onResult(client, outcome);
  }
  await order();
}

/** Updates an agent's orders. Returns new ones, whether the budget is spent, and a company that costs too much. */
async function followRules(
  call: Call,
  { player, agent, wallet, rules, budget, spent }: Client,
  { promised, stakes, open }: AgentState,
  counters: Counter[],
) {
  const left = budget - spent - promised;
  const wanted = ordersBy(rules, left, stakes, counters);
  const unchanged = new Set<WantedOrder>();
  for (const order of open) {
    const match = wanted.find((each) => !unchanged.has(each) && isSame(each, order));
    if (!match || order.wallet !== wallet) {
      await close(call, [order.id], 'cancelled');
      continue;
    }
    unchanged.add(match);
    if (match.qty !== order.qty)
      await call.all`update share_orders set remaining = ${match.qty}, qty = qty - remaining + ${match.qty}
        where id = ${order.id}`;
  }
  const common = { player, agent, wallet, by_agent: true, status: 'open', filled: 0, at: call.now };
  const prices = rules.flatMap(({ buy_below }) => buy_below ?? []);
  return {
    added: wanted
      .filter((each) => !unchanged.has(each))
      .map((each) => ({ ...each, ...common, remaining: each.qty })),
    isSpent: prices.length > 0 && left < Math.min(...prices),
    dear: open.find(({ side, can_pay }) => side === 'buy' && can_pay === false)?.company,
  };
}

function isSame(one: WantedOrder, other: WantedOrder) {
  return one.company === other.company && one.side === other.side && one.price === other.price;
}

/** The orders that the rules ask for. All purchases share one budget, in the order of the rules. */
function ordersBy(rules: TradingRule[], budget: number, stakes: Stake[], counters: Counter[]) {
  const wanted: WantedOrder[] = [];
  let left = budget;
  for (const { code: company, buy_below, sell_above, max_shares } of rules) {
    const stake = stakes.find((each) => each.company === company);
    const counter = counters.find(({ code }) => code === company);
    if (!stake || !counter) continue;
    const free = Math.min(exchangeRules.shares, stake.owned - stake.offered - stake.leaving);
    if (sell_above && free > 0) {
      wanted.push({ company, side: 'sell', price: sell_above, qty: free });
      stake.offered += free;
    }
    if (!buy_below) continue;
    const room = Math.min(max_shares - stake.owned - stake.coming, roomFor(stake, counter) - stake.wanted);
    const qty = Math.min(room, Math.floor(left / buy_below));
    if (qty < 1) continue;
    wanted.push({ company, side: 'buy', price: buy_below, qty });
    stake.coming += qty;
    left -= qty * buy_below;
  }
  return wanted;
}

/** Cancels an agent's orders. Matched trades will still be paid. */
export async function cancelOrders(call: Call, { player, agent }: Hand) {
  const open = await call.all<{ id: number }>`select id from share_orders
    where player = ${player} and by_agent and agent is not distinct from ${agent} and remaining > 0`;
  await close(
    call,
    open.map(({ id }) => id),
    'cancelled',
  );
}
