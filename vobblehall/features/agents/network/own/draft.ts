import type { NetAgent, NetMe, RestockRule } from '../../../../../records/agents/network.ts';
import type { TradingRule } from '../../../../../records/agents/zezo-exchange.ts';

/** An agent's settings as the player is writing them. */
export interface Draft {
  rules: TradingRule[];
  budget: string;
  /** The plot of the shop, "12,30"; empty while it stays where it is. */
  plot: string;
  shop: string;
  markup: string;
  floor: string;
  restock: RestockRule[];
}

/** The panel is built again all the time, so nothing that is being written may live in its fields alone. */
const drafts = new Map<number, { draft: Draft; from: string }>();

/** It begins with what the agent has, and anew once that is changed. */
export function draftOf(agent: NetAgent, me: NetMe) {
  const { id, role, trading, cfg, shop_x, shop_y, shop_name } = agent;
  const from = JSON.stringify([trading.rules, trading.budget, cfg, shop_x, shop_y, shop_name]);
  const known = drafts.get(id);
  if (known?.from === from) return known.draft;
  const draft: Draft = {
    rules: trading.rules.map((rule) => ({ ...rule })),
    budget: trading.budget ? String(trading.budget) : '',
    plot: shop_x === null && role !== 'trader' ? firstPlace(placesFor(agent, me)) : '',
    shop: shop_name ?? '',
    markup: String(cfg.markup),
    floor: String(cfg.floor),
    restock: cfg.restock.map((rule) => ({ ...rule })),
  };
  drafts.set(id, { draft, from });
  return draft;
}

/** The player's plots that have no shop, and the agent's own. */
export function placesFor({ id }: NetAgent, { agents, plots }: NetMe) {
  const others = agents.filter((agent) => agent.id !== id);
  return plots.filter(([x, y]) => !others.some(({ shop_x, shop_y }) => shop_x === x && shop_y === y));
}

/** A shop looks best in a house. */
function firstPlace(plots: NetMe['plots']) {
  const [x, y] = plots.find(([, , item]) => item) ?? plots[0] ?? [];
  return x === undefined ? '' : `${x},${y}`;
}
