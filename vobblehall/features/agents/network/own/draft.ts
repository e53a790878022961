import type { NetAgent, NetMe, RestockRule } from '../../../../../records/agents/network.ts';
import type { TradingRule } from '../../../../../records/agents/zezo-exchange.ts';
import { type Form, mergeForm } from '../../../../map/sync/forms.ts';

export interface Draft {
  status: NetAgent['status'];
  rules: TradingRule[];
  budget: string;
  /** Such as "12,30". Empty to keep the current plot. */
  plot: string;
  shop: string;
  markup: string;
  floor: string;
  restock: RestockRule[];
}

/** Unsaved settings by agent id, as rebuilding the panel clears its fields. */
const drafts = new Map<number, Form<Draft>>();

/** Returns the unsaved settings of an agent, merged with its current ones. */
export function draftOf(agent: NetAgent, me: NetMe) {
  const draft = mergeForm(drafts.get(agent.id), settingsOf(agent, me));
  drafts.set(agent.id, draft);
  return draft;
}

export function settingsOf(agent: NetAgent, me: NetMe): Draft {
  const { status, role, trading, cfg, shop_x, shop_name } = agent;
  return {
    status,
    rules: trading.rules,
    budget: trading.budget ? String(trading.budget) : '',
    plot: shop_x === null && role !== 'trader' ? firstPlace(placesFor(agent, me)) : '',
    shop: shop_name ?? '',
    markup: String(cfg.markup),
    floor: String(cfg.floor),
    restock: cfg.restock,
  };
}

/** The player's plots, without those where other agents have a shop. */
export function placesFor({ id }: NetAgent, { agents, plots }: NetMe) {
  const others = agents.filter((agent) => agent.id !== id);
  return plots.filter(([x, y]) => !others.some(({ shop_x, shop_y }) => shop_x === x && shop_y === y));
}

function firstPlace(plots: NetMe['plots']) {
  const [x, y] = plots.find(([, , item]) => item) ?? plots[0] ?? [];
  return x === undefined ? '' : `${x},${y}`;
}
