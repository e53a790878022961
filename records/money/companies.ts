export interface CityCompany {
  code: string;
  icon: string;
  name: string;
  about: string;
  /** Coins a day in total, and per share. */
  profit: number;
  per_share: number;
  /** The price of the first share and of the next one, and what the city pays for one. */
  first: number;
  price: number;
  sell: number;
  sold: number;
  shares: number;
  holders: number;
  mine: number;
  /** Dividends to collect. */
  pending: number;
  top: { h: string; n: number }[];
}

/** Each company has `shares` shares for every `players` players, so that newcomers can still buy some. */
export const ISSUE = { shares: 1_000, players: 10 };
/** The city's price for buying back a share, relative to the share's price. */
export const REFUND_SHARE = 0.9;
/** The largest part of a company that one player can own. */
export const MAX_OWNED_SHARE = 0.2;

export function mostShares(shares: number) {
  return shares * MAX_OWNED_SHARE;
}

/** Returns an error code if the player can't buy this many shares. Doesn't check the price. */
export function whyNotBuyShares({ sold, shares, mine }: CityCompany, count: number) {
  if (sold >= shares) return 'sold_out';
  if (mine + count > mostShares(shares)) return 'max_shares';
  return sold + count > shares && 'few_shares';
}

/**
 * The price of the next share. It rises by a ninth until all are sold, and the city pays back 90 % of it. That is never
 * more than any share has cost, so players can't profit from later buyers.
 */
export function sharePrice(first: number, owned: number, shares: number) {
  return first * (1 + owned / shares / 9);
}

/** The total price of shares that are bought one by one. */
export function costOf(first: number, count: number, owned: number, shares: number) {
  return Math.ceil(count * sharePrice(first, owned + (count - 1) / 2, shares));
}

/** The refund for shares that the city buys back one by one. */
export function refundOf(first: number, count: number, owned: number, shares: number) {
  return Math.floor(REFUND_SHARE * count * sharePrice(first, owned - (count + 1) / 2, shares));
}
