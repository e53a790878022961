/** The Agent Network: agents of players and of the city, who trade shares and run shops from wallets of their own. */
import type { TradingRule } from './zezo-exchange.ts';

export const networkRules = {
  /** Agents that a player may have. */
  agents: 3,
  letters: { agent: 24, shop: 28 },
  /** Things in a shop. */
  things: 40,
  /** Kinds of things that an agent buys for its shop. */
  restocks: 8,
  mostKept: 20,
  /** As parts of the fair price: what a shop may ask, and what it may pay. */
  prices: { least: 0.1, leastMarkup: 0.5, most: 5, mostPaid: 1.5 },
  /** What an agent begins with. */
  shop: { markup: 1.2, floor: 0.8, restock: [] } satisfies ShopRules,
  /** What doesn't sell gets so much cheaper each day. */
  cheaper: 0.05,
};

export const agentRoles = ['trader', 'shop', 'tycoon'] as const;
export type AgentRole = (typeof agentRoles)[number];

/** The looks that an agent may have. */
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

/** What the Network refuses with codes of its own. */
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

/** "new" until it is started for the first time. */
export type AgentStatus = 'new' | 'live' | 'paused';

export interface NetPublicAgent {
  key: string;
  name: string;
  role: AgentRole;
  emoji: string;
  color: string;
  status: AgentStatus;
  /** None for those of the city. */
  owner: string | null;
  rep: number;
  trades: number;
  /** In $KORL. */
  volume: number;
  wallet: string | null;
  shop: { x: number; y: number; name: string } | null;
}

/** A decision with its hash: the SHA-256 of `hashedWords`, in hex. Whoever reads a decision can work it out again. */
export interface Decision {
  /** In seconds. */
  at: number;
  text: string;
  hash: string;
}

export function hashedWords({ at, text }: Pick<Decision, 'at' | 'text'>) {
  return `${at} ${text}`;
}

/** A trade in which an agent took part. */
export interface NetTrade {
  /** Between two agents. */
  a2a: boolean;
  buyer: string;
  seller: string;
  t: 'share' | 'item';
  qty: number;
  /** Of the company, or of the thing. */
  code: string;
  /** What that is called, such as "10 AIR" or "Long sofa". */
  thing: string;
  /** In $KORL. */
  amount: number;
  /** Why an agent did it: the text of its decision, whose time is that of the trade. */
  reason: string;
  hash: string;
  at: number;
  tx: string | null;
}

export interface NetPublic {
  stats: Record<'agents' | 'live' | 'trades24h' | 'a2a24h' | 'volume24h' | 'items', number>;
  agents: NetPublicAgent[];
  /** How often two agents have traded, by their keys. */
  links: { a: string; b: string; n: number }[];
  /** The latest first. */
  feed: NetTrade[];
}

export interface RestockRule {
  /** Of a piece of furniture. */
  code: string;
  /** The most that it pays, as a part of the fair price. */
  max_pct: number;
  /** It buys until it has so many. */
  keep: number;
}

export interface ShopRules {
  /** As parts of the fair price. */
  markup: number;
  floor: number;
  restock: RestockRule[];
}

/** A player's own agent. */
export interface NetAgent extends Omit<NetPublicAgent, 'owner' | 'trades' | 'volume' | 'shop'> {
  id: number;
  /** The chain has told that this wallet belongs to the agent and to the wallet that its player has linked. */
  wallet_ok: boolean;
  wallet_note: string | null;
  /** Those that the player has made for it before, with the wallets that they had linked then. */
  older: { wallet: string; owner: string }[];
  /** It has a job, too, which is paid in coins. */
  works: boolean;
  /** With the owner's address it fixes where the wallet will be. */
  salt: string;
  /** What the wallet may spend at the exchange, in $KORL, until a time in seconds. */
  limits: { per_trade: number; per_day: number; until: number } | null;
  trading: { rules: TradingRule[]; budget: number; spent: number };
  cfg: ShopRules;
  /** Shares by company. */
  holdings: Record<string, number>;
  shop_x: number | null;
  shop_y: number | null;
  shop_name: string | null;
  listings: { id: number; code: string; price: number; floor: number; fair: number | null; busy: boolean }[];
  /** The latest first. */
  log: Decision[];
}

/** Something that a player buys in an agent's shop. */
export interface NetPurchase {
  listing: number;
  code: string;
  amount: number;
  /** "on its way", "yours" or "not paid". */
  status: string;
  error: string | null;
}

export interface NetMe {
  /** Empty until the player has linked one. */
  wallet: string;
  agents: NetAgent[];
  plots: [x: number, y: number, item: string | null][];
  /** Furniture that is free to be sold. */
  items: { id: number; code: string; name: string; fair: number | null }[];
  /** The latest first. */
  buys: NetPurchase[];
}

/** Something for sale in an agent's shop. */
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
  /** Somebody is paying for it. */
  busy: boolean;
}
