/** Agents that are live look at their rules and at their shops once a minute. */
import { type Hex, parseEther } from 'viem';
import type { TradingRule } from '../../../../records/agents/exchange.ts';
import type { ShopRules } from '../../../../records/agents/network.ts';
import { playerOf } from '../../../city/debts.ts';
import { furnitureLook } from '../../../city/furniture.ts';
import { inform } from '../../../city/players/notices.ts';
import { type Call, type Errand, unlessRefused } from '../../../define.ts';
import { followRules, onItsWay, rest } from '../exchange/following-rules.ts';
import { fundsOf } from '../exchange/funds.ts';
import { balanceOf } from '../exchange/purse.ts';
import type { Agent } from './agents.ts';
import { reserve } from './buying.ts';
import { decide } from './decisions.ts';
import { fairPrices } from './prices.ts';
import { cheapen } from './shop.ts';

const MINUTE = 60_000;
const AT_ONCE = 10;
/** Of the things that an agent could buy, the cheapest. */
const LOOKED_AT = 5;

interface Worker extends Agent {
  rules: TradingRule[];
  budget: number;
  spent: number;
  shop: ShopRules;
  wallet: string | null;
  has_shop: boolean;
}

/** In $KORL: what a wallet may spend on one thing now, and what is in it. */
interface Purse {
  free: number;
  balance: number;
}

export async function lookAfterNetwork(errand: Errand) {
  let count = AT_ONCE;
  while (count === AT_ONCE) {
    const due = await errand.atomic(dueNow);
    for (const { id, wallet } of due) {
      const purse = wallet ? await purseIn(errand, wallet) : undefined;
      await errand.atomic((call) => lookAfter(call, id, purse));
    }
    count = due.length;
  }
}

/** Those that have something to do. A wallet is told only where its agent buys for a shop. */
function dueNow(call: Call) {
  const before = new Date(call.now.getTime() - MINUTE);
  return call.all<{ id: number; wallet: string | null }>`update agents set looked_at = ${call.now}
    from (
      select id, wallet from agents left join open_shops() on agent = id and json_array_length(shop -> 'restock') > 0
      where status = 'live' and looked_at < ${before} and (json_array_length(rules) > 0 or wallet is not null
        or exists (select from agent_listings where agent = agents.id and price > floor))
      order by looked_at limit ${AT_ONCE}
    ) due
    where agents.id = due.id returning agents.id, wallet`;
}

async function purseIn(errand: Errand, wallet: string): Promise<Purse> {
  const free = (await fundsOf(errand, [wallet])).get(wallet) ?? 0;
  const balance = await balanceOf(errand, wallet as Hex);
  return { free, balance: Number((100n * balance) / parseEther('1')) / 100 };
}

async function lookAfter(call: Call, id: number, purse: Purse | undefined) {
  const agent =
    await call.one<Worker>`select agents.*, own.address as wallet, place.agent is not null as has_shop
    from agents left join trading_wallets() own on own.agent = id left join open_shops() place on place.agent = id
    where id = ${id} and status = 'live'`;
  if (!agent) return;
  await trade(call, agent);
  if (!agent.has_shop) return;
  await cheapen(call, id);
  if (purse) await restock(call, agent, purse);
}

async function trade(call: Call, { id, owner, name, role, wallet, rules, budget, spent }: Worker) {
  const hand = { player: owner, agent: id };
  if (!wallet || role === 'shop') return rest(call, hand);
  const left = budget - spent - (await onItsWay(call, hand));
  const prices = rules.flatMap(({ buy_below }) => buy_below ?? []);
  if (prices.length && left < Math.min(...prices) && (await decide(call, id, 'noBudget', { budget }))) {
    const text = `💸 ${name} has spent its budget. It goes on selling, and buys again once you raise it.`;
    await inform(call, [owner], { about: `budget of agent ${id}`, text, screen: 'network' });
  }
  const dear = await followRules(call, { ...hand, wallet, rules, budget: left });
  if (dear) await decide(call, id, 'overLimit', { code: dear });
}

/** Buys one thing at a time, from shops of others. */
async function restock(call: Call, { id, owner, wallet, shop }: Worker, purse: Purse) {
  const open =
    await call.one`select from agent_trades where buying_agent = ${id} and kind = 'item' and outcome is null`;
  if (open || !wallet) return;
  const fair = await fairPrices(call);
  const player = await playerOf(call, owner);
  for (const { code, max_pct, keep } of shop.restock) {
    const held = await call.one<{ count: number }>`select count(*) from agent_listings
      join furniture on furniture.id = furniture where agent = ${id} and code = ${code}`;
    if ((held?.count ?? 0) >= keep) continue;
    const most = max_pct * (fair(code) ?? 0);
    const offers = await call.all<{
      id: number;
      price: number;
    }>`select agent_listings.id, price from agent_listings
      join furniture on furniture.id = furniture join open_shops() place on place.agent = agent_listings.agent
      where code = ${code} and price <= ${most} and place.owner <> ${owner}
        and not exists (select from agent_trades where outcome is null and furniture = furniture.id)
      order by price, agent_listings.id limit ${LOOKED_AT}`;
    for (const { id: listing, price } of offers) {
      if (price > purse.free) {
        const told = { code: furnitureLook(code).name, price, balance: purse.balance };
        await decide(call, id, price > purse.balance ? 'emptyWallet' : 'overLimit', told);
        return;
      }
      if (await unlessRefused(reserve(call, listing, { player, agent: id, wallet }))) return;
    }
  }
}
