/** Agents at work: what their jobs are, and what the city tells about them. Amounts are coins, times unix seconds. */
import type { AgentRole, AgentStatus } from './network.ts';

/** In the order in which players are offered them. */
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

/** What an agent asks for its goods, as a part of the market price. */
export const MARKUPS = [0.9, 1, 1.2] as const;

/** Agents that a player, or a device, follows. */
export const MOST_FOLLOWED = 50;

export interface JobEvent {
  at: number;
  /** Who did it; of a trade, the seller. */
  agent: string;
  /** The buyer of a trade. */
  other?: string | null;
  kind: 'rent' | 'stock_buy' | 'stock_sell' | 'payout' | 'make' | 'wholesale' | 'zezo' | 'trade';
  /** A good, or the symbol of a stock. */
  good?: string | null;
  qty?: number | null;
  amount?: number | null;
  /** What the sale of a stock has brought or cost, with its sign. */
  note?: string | null;
  name?: string;
  emoji?: string;
  other_name?: string | null;
  /** Whether it is told from the side of `agent`, where it is told to one of the two. */
  mine?: boolean;
}

export interface WorkingAgent {
  key: string;
  name: string;
  emoji: string;
  color: string;
  job: JobKey;
  on: boolean;
  /** The owner's name, with its at sign. */
  owner: string;
  /** When it began; the oldest come first. */
  since: number;
  /** Where its stall stands; none for who walks, and where no place is left. */
  x: number | null;
  y: number | null;
  stock: Stock;
  /** What it has earned this week. */
  week: number;
  followers: number;
}

export interface AgentZezoPublic {
  agents: WorkingAgent[];
  /** The latest first. */
  feed: JobEvent[];
  /** `prev` is the price of the hour before. */
  prices: { emoji: string; name: string; price: number; prev: number }[];
  stats: { working: number; trades24h: number; sold24h: number; rent24h: number };
}

/** Within what limits a trader buys and sells stocks. */
export interface TraderConfig {
  symbols: string[];
  per_trade: number;
  max_total: number;
  /** Per cent of profit and of loss at which it sells. */
  tp: number;
  sl: number;
  /** It buys so many per cent below the highest price of the last 24 hours. */
  dip: number;
  /** Coins that always stay with the owner. */
  keep: number;
}

export const TRADER_LIMITS = { symbols: 5, per_trade: 100 };

export interface AgentJob {
  job: JobKey;
  active: boolean;
  markup: number;
  /** Its working money, and how much of that it can use. */
  cash: number;
  uses: number;
  earned: number;
  sold: number;
  made: number;
  stock: Stock;
  /** In the form of ISO 8601. */
  last_collect: string | null;
  /** None until a trader has been given limits. */
  cfg: TraderConfig | null;
  /** When a trader may next buy anything, in the form of ISO 8601; null if it may now. */
  buys_from: string | null;
  trades: number;
}

export interface JobAgent {
  id: number;
  key: string;
  name: string;
  emoji: string;
  color: string;
  /** As in the Agent Network; `paused` there rests here, too. */
  status: AgentStatus;
  /** In the Agent Network. */
  role: AgentRole | null;
  followers: number;
  job: AgentJob | null;
  positions: { s: string; qty: number; cost: number; value: number }[];
  events: JobEvent[];
}

export interface AgentJobsMe {
  agents: JobAgent[];
  /** What they did since the moment asked for, or in the last 24 hours. */
  report: { rent: number; payout: number; sold: number; trades: number };
  /** Keys of agents that the player follows. */
  following: string[];
}
