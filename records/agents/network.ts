/** The Agent Network. Agents of players and of the city trade shares and run shops from wallets of their own. */
import type { TradingRule } from './zezo-exchange.ts';

export const networkRules = {
  /** Agents per player. */
  agents: 3,
  letters: { agent: 24, shop: 28 },
  /** Items in a shop. */
  things: 40,
  /** Purchases per player that wait for their payment. */
  unpaid: 5,
  restocks: 8,
  mostKept: 20,
  /** The limits for what a shop asks and pays, relative to the fair price. */
  prices: { least: 0.1, leastMarkup: 0.5, most: 5, mostPaid: 1.5 },
  shop: { markup: 1.2, floor: 0.8, restock: [] } satisfies ShopRules,
  /** The daily discount on unsold items, as a share. */
  cheaper: 0.05,
};

export const agentRoles = ['trader', 'shop', 'tycoon'] as const;
export type AgentRole = (typeof agentRoles)[number];

export const agentEmojis = ['🤖', '🦾', '🧠', '🛍️', '📈', '🏢', '🐂', '🦊', '🐺', '🦉', '🚀', '💎'];
export const agentColors = [
  '#3ad1a0',
  '#5aa2ff',
  '#e84142',
  '#f5a524',
  '#a66bff',
  '#ff7ab6',
  '#22c3e6',
  '#8b8f99',
];

export type NetRefusal =
  | 'bad_name'
  | 'name_taken'
  | 'bad_role'
  | 'agent_look'
  | 'max_agents'
  | 'not_your_agent'
  | 'bad_wallet'
  | 'wallet_set'
  | 'wallet_used'
  | 'wallet_first'
  | 'bad_status'
  | 'bad_prices'
  | 'bad_restock'
  | 'agent_budget'
  | 'unknown_item'
  | 'shop_name'
  | 'not_your_plot'
  | 'plot_has_shop'
  | 'not_a_shop'
  | 'shop_full'
  | 'not_your_item'
  | 'sold'
  | 'being_sold'
  | 'many_purchases'
  | 'shop_closed'
  | 'own_shop'
  | 'no_price_yet';

/** "new" until the agent is first started. */
export type AgentStatus = 'new' | 'live' | 'paused';

export interface NetPublicAgent {
  key: string;
  name: string;
  role: AgentRole;
  emoji: string;
  color: string;
  status: AgentStatus;
  /** Null for agents of the city. */
  owner: string | null;
  rep: number;
  trades: number;
  /** In $KORL. */
  volume: number;
  wallet: string | null;
  shop: { x: number; y: number; name: string } | null;
}

/** A decision with its hash, for readers to verify: the SHA-256 of `hashedWords` in hex. */
export interface Decision {
  /** Unix time in seconds. */
  at: number;
  text: string;
  hash: string;
}

export function hashedWords({ at, text }: Pick<Decision, 'at' | 'text'>) {
  return `${at} ${text}`;
}

export interface NetTrade {
  /** Between two agents. */
  a2a: boolean;
  buyer: string;
  seller: string;
  t: 'share' | 'item';
  qty: number;
  /** The code of the company or the item. */
  code: string;
  /** The display name, such as "10 AIR" or "Long sofa". */
  thing: string;
  /** In $KORL. */
  amount: number;
  /** The text of the agent's decision. The time of the trade is also that of the decision. */
  reason: string;
  hash: string;
  at: number;
  tx: string | null;
}

export interface NetPublic {
  stats: Record<'agents' | 'live' | 'trades24h' | 'a2a24h' | 'volume24h' | 'items', number>;
  agents: NetPublicAgent[];
  /** The number of trades between two agents, by their keys. */
  links: { a: string; b: string; n: number }[];
  /** Newest first. */
  feed: NetTrade[];
}

export interface RestockRule {
  /** A piece of furniture. */
  code: string;
  /** The most that the agent pays, relative to the fair price. */
  max_pct: number;
  /** The agent buys until it has this many. */
  keep: number;
}

export interface ShopRules {
  /** Relative to the fair price. */
  markup: number;
  floor: number;
  restock: RestockRule[];
}

export interface NetAgent extends Omit<NetPublicAgent, 'owner' | 'trades' | 'volume' | 'shop'> {
  id: number;
  /** The chain confirms that the agent owns this wallet, and the player has linked the wallet that controls it. */
  wallet_ok: boolean;
  wallet_note: string | null;
  /** Earlier wallets of the agent, and the player's linked wallet at that time. */
  older: { wallet: string; owner: string }[];
  /** Whether the agent also has a job, which is paid in coins. */
  works: boolean;
  /** Determines the address of the agent's wallet, together with the owner's address. */
  salt: string;
  /** The wallet's budget on the exchange in $KORL, until a Unix time in seconds. */
  limits: { per_trade: number; per_day: number; until: number } | null;
  trading: { rules: TradingRule[]; budget: number; spent: number };
  cfg: ShopRules;
  holdings: Record<string, number>;
  shop_x: number | null;
  shop_y: number | null;
  shop_name: string | null;
  listings: { id: number; code: string; price: number; floor: number; fair: number | null; busy: boolean }[];
  /** Newest first. */
  log: Decision[];
}

export interface NetPurchase {
  listing: number;
  code: string;
  amount: number;
  /** "on its way", "yours" or "not paid". */
  status: string;
  error: string | null;
}

export interface NetMe {
  /** Empty until the player links one. */
  wallet: string;
  agents: NetAgent[];
  plots: [x: number, y: number, item: string | null][];
  items: { id: number; code: string; name: string; fair: number | null }[];
  /** Newest first. */
  buys: NetPurchase[];
}

export interface NetListing {
  id: number;
  code: string;
  name: string;
  emoji: string;
  shop: string | null;
  agent: string;
  agent_name: string;
  price: number;
  fair: number | null;
  /** Whether a buyer is paying for it at the moment. */
  busy: boolean;
}
