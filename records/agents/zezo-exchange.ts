/** The Zezo Exchange, where players trade shares of the city's companies for $KORL. */

export const exchangeRules = {
  /** The fee on each payment, and the part of it that is burned. The rest goes to the treasury. */
  fee: 0.05,
  burned: 0.01,
  /** Open orders per player, not counting those of an agent. */
  orders: 20,
  /** Shares in one order, and shares that an agent may hold. */
  shares: 1000,
  /** Rules per agent. */
  rules: 6,
  /** New shares of a company that a player can buy from the city in a day, and sell back in a day. */
  aDay: 50,
};

/** With fewer shares of a company, a player counts as a newcomer there. */
const NEWCOMER = 10;
const KEPT_FOR_NEWCOMERS = 0.1;

/** The number of new shares that a player who owns this many can buy from the city. Some are reserved for newcomers. */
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
  /** The price of the last trade, and of the last one more than 24 hours ago. */
  last: number | null;
  prev: number | null;
  /** The best prices on offer, including the city's. */
  bid: number;
  ask: number | null;
  shares: number;
  /** The city's price for a new share, how many are left, and what the city pays for one. */
  zezo_price: number;
  float: number;
  zezo_bid: number;
  /** $KORL and trades in the last 24 hours. */
  vol24h: number;
  trades24h: number;
  /** The prices of the last week by Unix time in seconds, oldest first. */
  hist: [at: number, price: number][];
  book: Record<'bids' | 'asks', [price: number, qty: number][]>;
}

export interface ExchangeMarket {
  companies: ExchangeCompany[];
  /** Empty while trading is closed. */
  contract: string;
}

export interface ExchangeOrder {
  id: number;
  side: 'buy' | 'sell';
  qty: number;
  code: string;
  price: number;
  filled: number;
  /** "open", or the outcome. */
  status: string;
  source: 'player' | 'agent';
  note: string | null;
  /** Skipped at the moment, as the wallet or its limits don't allow a single share at this price. */
  waits: boolean;
}

export interface ExchangeFill {
  side: 'buy' | 'sell';
  qty: number;
  code: string;
  /** The buyer's total price, or the seller's revenue after the fee. */
  amount: number;
  status: string;
  error: string | null;
  tx: string | null;
}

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
  /** Newest first, by Unix time in seconds. */
  log: { at: number; text: string }[];
}

export interface ExchangeMe {
  /** Empty until the player links one. */
  wallet: string;
  holdings: { code: string; n: number; locked: number }[];
  orders: ExchangeOrder[];
  fills: ExchangeFill[];
  agent: TradingAgent;
}
