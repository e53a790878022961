import { networkRules, type RestockRule, type ShopRules } from '../../../../records/agents/network.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { furnitureRows } from '../../../city/furnishing/catalogue.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import { type Call, int, type Json, json, optional, proc, type Reading, text } from '../../../define.ts';
import { checkedText } from '../../players/chat/manners.ts';
import { cancelOrders } from '../zezo-exchange/following-rules.ts';
import { inHundredths, number } from '../zezo-exchange/orders.ts';
import { rulesIn } from '../zezo-exchange/trading-agent.ts';
import { type Agent, aboutBudget, aboutShop, need, ownAgent } from './agents.ts';
import { priceAgain } from './shop.ts';

const MAX_BUDGET = 1e9;

export const net_set = proc(
  {
    p_id: int,
    p_status: text,
    p_cfg: json,
    p_rules: json,
    p_budget: number,
    p_shop_x: optional(int),
    p_shop_y: optional(int),
    p_shop_name: optional(text),
  },
  async (call, args) => {
    const { p_id: id, p_status: status, p_shop_x: x, p_shop_y: y } = args;
    const agent = await ownAgent(call, id);
    need(status === 'live' || status === 'paused', 'bad_status');
    // The player has just seen the agent's state, so notices about it are no longer needed.
    for (const about of [aboutBudget(id), aboutShop(id)]) await withdrawNotices(call, about);
    if (status === 'paused') {
      // Ignores the other settings, so that an invalid one can't keep the agent running.
      await call.all`update agents set status = ${status} where id = ${id}`;
      await cancelOrders(call, { player: agent.owner, agent: id });
      return true;
    }
    need(await call.one`select from trading_wallets() where agent = ${id}`, 'wallet_first');
    const shop = shopIn(args.p_cfg);
    const rules = rulesIn(args.p_rules);
    const budget = inHundredths(args.p_budget);
    need(budget >= 0 && budget <= MAX_BUDGET, 'agent_budget');
    const name = checkedText(args.p_shop_name, { most: networkRules.letters.shop, refusal: 'shop_name' });
    if (x !== null && y !== null) await openShop(call, agent, x, y);
    const before = await call.one<{ shop: ShopRules }>`select shop from agents where id = ${id}`;
    await call.all`update agents set status = ${status}, shop = ${JSON.stringify(shop)}, rules = ${JSON.stringify(rules)},
      budget = ${budget}, shop_name = ${name}, looked_at = '-infinity' where id = ${id}`;
    if (before?.shop.markup !== shop.markup || before.shop.floor !== shop.floor)
      await priceAgain(call, id, shop);
    if (!rules.length) await cancelOrders(call, { player: agent.owner, agent: id });
    return true;
  },
);

/** Opens a shop on one of the player's plots. Each plot has room for one. */
async function openShop(call: Call, { id, owner, role }: Agent, x: number, y: number) {
  need(role !== 'trader', 'not_a_shop');
  const own =
    await call.one`select from plots where x = ${x} and y = ${y} and owner = ${owner} and x < ${ISLAND}`;
  need(own, 'not_your_plot');
  const other = await call.one`select from agents where shop_x = ${x} and shop_y = ${y} and id <> ${id}`;
  need(!other, 'plot_has_shop');
  await call.all`update agents set shop_x = ${x}, shop_y = ${y} where id = ${id}`;
}

/** Plots where a player can open a shop. A large building counts as one. */
export function placesOf(call: Reading, player: string) {
  return call.all<{ x: number; y: number; item: string | null }>`select x, y, item from plots
    where owner = ${player} and x < ${ISLAND} and item is distinct from 'big_part' order by x, y`;
}

function shopIn(input: Json): ShopRules {
  const { markup, floor, restock } = Object(input);
  const { least, leastMarkup, most } = networkRules.prices;
  const areNumbers = typeof markup === 'number' && typeof floor === 'number';
  need(areNumbers && markup >= leastMarkup && markup <= most, 'bad_prices');
  need(floor >= least && floor <= markup, 'bad_prices');
  need(Array.isArray(restock) && restock.length <= networkRules.restocks, 'bad_restock');
  return { markup, floor, restock: restock.map(restockIn) };
}

function restockIn(input: unknown): RestockRule {
  const { code, max_pct, keep } = Object(input);
  need(furnitureRows.has(code), 'unknown_item');
  const { least, mostPaid } = networkRules.prices;
  need(typeof max_pct === 'number' && max_pct >= least && max_pct <= mostPaid, 'bad_restock');
  need(Number.isInteger(keep) && keep >= 1 && keep <= networkRules.mostKept, 'bad_restock');
  return { code, max_pct, keep };
}
