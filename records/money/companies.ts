/** Shares of the city's companies. */
export interface CityCompany {
  code: string;
  icon: string;
  name: string;
  about: string;
  /** Coins a day, and for each share. */
  profit: number;
  per_share: number;
  /** Of the very first share, of the next one, and what the city gives for one. */
  first: number;
  price: number;
  sell: number;
  sold: number;
  shares: number;
  holders: number;
  mine: number;
  /** Dividends that the player hasn't collected. */
  pending: number;
  top: { h: string; n: number }[];
}

/** What the city gives for a share, as a part of its price. */
const BACK = 0.9;
/** What a player can own of a company. */
const MOST_OWNED = 0.2;

export function mostShares(shares: number) {
  return shares * MOST_OWNED;
}

/** The code of what keeps a player from so many more shares, beside their price. */
export function whyNotBuyShares({ sold, shares, mine }: CityCompany, count: number) {
  if (sold >= shares) return 'sold_out';
  if (mine + count > mostShares(shares)) return 'max_shares';
  return sold + count > shares && 'few_shares';
}

/**
 * The price of the next share. It rises by a ninth until all are owned, so what the city gives back is never more than
 * any share has cost: nobody earns from those who buy later.
 */
export function sharePrice(first: number, owned: number, shares: number) {
  return first * (1 + owned / shares / 9);
}

/** What some shares cost together, one bought after the other. */
export function costOf(first: number, count: number, owned: number, shares: number) {
  return Math.ceil(count * sharePrice(first, owned + (count - 1) / 2, shares));
}

/** What the city gives for them, taking them back one by one. */
export function refundOf(first: number, count: number, owned: number, shares: number) {
  return Math.floor(BACK * count * sharePrice(first, owned - (count + 1) / 2, shares));
}
