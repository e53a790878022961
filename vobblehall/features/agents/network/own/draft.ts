import type { NetAgent, NetMe, RestockRule } from '../../../../../records/agents/network.ts';
import type { TradingRule } from '../../../../../records/agents/zezo-exchange.ts';
import { catchUp, type Form } from '../../../../map/sync/forms.ts';

/** An agent's settings as the player writes them. */
export interface Draft {
  status: NetAgent['status'];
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
const drafts = new Map<number, Form<Draft>>();

/** What is being written about an agent, beside what it has by now. */
export function draftOf(agent: NetAgent, me: NetMe) {
  const draft = catchUp(drafts.get(agent.id), settingsOf(agent, me));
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
