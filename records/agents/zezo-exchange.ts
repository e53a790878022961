/** The Zezo Exchange, where players trade shares of the city's companies for $KORL. */

export const exchangeRules = {
  /** Of what a buyer pays: 4 % for the treasury, and 1 % that is burned for whoever holds $KORL. */
  fee: 0.05,
  /** Open orders that a player may have, beside those of an agent. */
  orders: 20,
  /** Shares in one order, or in the hands of an agent. */
  shares: 1000,
  /** Rules that an agent follows. */
  rules: 6,
  /** New shares that a player may buy from the city on a day, and as many may go back, for each company. */
  aDay: 50,
};

/** Whoever has fewer shares of a company than this is a newcomer there. */
const NEWCOMER = 10;
const KEPT_FOR_NEWCOMERS = 0.1;

/** How many of the new shares that the city still has are for somebody who owns so many. */
export function newSharesFor(owned: number, company: Pick<ExchangeCompany, 'float' | 'shares'>) {
  return company.float - (owned < NEWCOMER ? 0 : keptForNewcomers(company));
}

export function keptForNewcomers({ float, shares }: Pick<ExchangeCompany, 'float' | 'shares'>) {
  return Math.min(float, Math.floor(shares * KEPT_FOR_NEWCOMERS));
}

export interface ExchangeCompany {
  code: string;
  name: string;
  icon: string;
  about: string;
  holders: number;
  /** Of the last trade, and of the last one before the past 24 hours. */
  last: number | null;
  prev: number | null;
  /** The best prices that somebody gives or asks, the city among them. */
  bid: number;
  ask: number | null;
  /** All that there are. */
  shares: number;
  /** What a new share costs, how many are left, and what the city gives for one. */
  zezo_price: number;
  float: number;
  zezo_bid: number;
  /** $KORL and trades of the past 24 hours. */
  vol24h: number;
  trades24h: number;
  /** A week of prices by their times in seconds, the oldest first. */
  hist: [at: number, price: number][];
  book: Record<'bids' | 'asks', [price: number, qty: number][]>;
}

export interface ExchangeMarket {
  companies: ExchangeCompany[];
  /** Empty while nobody can trade. */
  contract: string;
}

export interface ExchangeOrder {
  id: number;
  side: 'buy' | 'sell';
  qty: number;
  code: string;
  price: number;
  filled: number;
  /** "open", or how it ended. */
  status: string;
  source: 'player' | 'agent';
  note: string | null;
  /** It is passed over, as its wallet or the limits of that don't allow a share at this price. */
  waits: boolean;
}

export interface ExchangeFill {
  side: 'buy' | 'sell';
  qty: number;
  code: string;
  /** What the buyer pays, or the seller gets. */
  amount: number;
  status: string;
  error: string | null;
  tx: string | null;
}

/** What an agent does about one company. */
export interface TradingRule {
  code: string;
  buy_below: number | null;
  sell_above: number | null;
  max_shares: number;
}

export interface TradingAgent {
  active: boolean;
  rules: TradingRule[];
  /** In $KORL. */
  budget: number;
  spent: number;
  /** By times in seconds, the latest first. */
  log: { at: number; text: string }[];
}

export interface ExchangeMe {
  /** Empty until the player has linked one. */
  wallet: string;
  holdings: { code: string; n: number; locked: number }[];
  orders: ExchangeOrder[];
  fills: ExchangeFill[];
  agent: TradingAgent;
}
