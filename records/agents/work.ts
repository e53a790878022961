/** Working agents: their jobs, and what the city reports about them. Amounts are in coins, times in Unix seconds. */
import type { AgentRole, AgentStatus } from './network.ts';

/** In the order in which the page offers them. */
export const JOB_KEYS = [
  'collector',
  'trader',
  'fisher',
  'farmer',
  'florist',
  'baker',
  'chef',
  'grocer',
] as const;
export type JobKey = (typeof JOB_KEYS)[number];

export type GoodKey = 'fish' | 'veg' | 'fruit' | 'wheat' | 'flowers' | 'bread' | 'meal';
export const GOODS: Record<GoodKey, string> = {
  fish: '🐟',
  veg: '🥕',
  fruit: '🍎',
  wheat: '🌾',
  flowers: '💐',
  bread: '🥖',
  meal: '🍲',
};
export type Stock = Partial<Record<GoodKey, number>>;

export const workRules = {
  /** The rent collector's part of the rent. */
  wage: 0.02,
  /** Factors on the price: for goods from the Zezo Market, and for grocers who sell to the city. */
  wholesale: 1.3,
  grocer: 1.25,
  /** Minutes between the rounds of stock traders. */
  tradingMinutes: 15,
};

/** Prices that an agent can charge for its goods, relative to the market price. */
export const MARKUPS = [0.9, 1, 1.2] as const;

/** The most agents that a player can follow. For guests, the device stores them. */
export const MAX_FOLLOWED = 50;

export interface JobEvent {
  at: number;
  /** The agent that did it. For a trade, the seller. */
  agent: string;
  /** The buyer of a trade. */
  other?: string | null;
  kind: 'rent' | 'stock_buy' | 'stock_sell' | 'payout' | 'make' | 'wholesale' | 'zezo' | 'trade';
  /** A good, or the symbol of a stock. */
  good?: string | null;
  qty?: number | null;
  amount?: number | null;
  /** The profit from selling a stock. Negative for a loss. */
  note?: string | null;
  name?: string;
  emoji?: string;
  other_name?: string | null;
  /** For events that only one side of a trade receives: whether that side is `agent`. */
  mine?: boolean;
}

export interface WorkingAgent {
  key: string;
  name: string;
  emoji: string;
  color: string;
  job: JobKey;
  on: boolean;
  /** The owner's handle, with its at sign. */
  owner: string;
  /** When it started this job. */
  since: number;
  /** The plot of its stall. Null for agents that walk around, or if no plot is free. */
  x: number | null;
  y: number | null;
  stock: Stock;
  /** Coins earned this week. */
  week: number;
  followers: number;
}

export interface AgentZezoPublic {
  agents: WorkingAgent[];
  /** Newest first. */
  feed: JobEvent[];
  /** `prev` is the price of the previous hour. */
  prices: { emoji: string; name: string; price: number; prev: number }[];
  stats: { working: number; trades24h: number; sold24h: number; rent24h: number };
}

export interface TraderConfig {
  symbols: string[];
  per_trade: number;
  max_total: number;
  /** The agent sells at this profit or this loss, in per cent. */
  tp: number;
  sl: number;
  /** The agent buys at this many per cent below the highest price of the last 24 hours. */
  dip: number;
  /** Coins that the agent always leaves to its owner. */
  keep: number;
}

export const TRADER_LIMITS = { symbols: 5, per_trade: 100 };

export interface AgentJob {
  job: JobKey;
  active: boolean;
  markup: number;
  /** Its working capital, and how much of that it can use. */
  cash: number;
  uses: number;
  earned: number;
  sold: number;
  made: number;
  stock: Stock;
  /** In ISO 8601. */
  last_collect: string | null;
  /** Null until the player sets limits for a trader. */
  cfg: TraderConfig | null;
  /** When a trader may buy again, in ISO 8601. Null if it may buy now. */
  buys_from: string | null;
  trades: number;
}

export interface JobAgent {
  id: number;
  key: string;
  name: string;
  emoji: string;
  color: string;
  /** The status in the Agent Network. Agents that are `paused` there don't work, either. */
  status: AgentStatus;
  role: AgentRole | null;
  followers: number;
  job: AgentJob | null;
  positions: { s: string; qty: number; cost: number; value: number }[];
  events: JobEvent[];
}

export interface AgentJobsMe {
  agents: JobAgent[];
  /** The agents' results since the requested time, or of the last 24 hours. */
  report: { rent: number; payout: number; sold: number; trades: number };
  /** Keys of the agents that the player follows. */
  following: string[];
}
