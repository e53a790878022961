/** Buildings that belong to whoever holds their token, as the page hears of them. */

export interface DeedKind {
  id: number;
  name: string;
  icon: string;
  about: string;
  /** 0 is the Diamond District, 1 Zare Vurez, 2 the Village. */
  world: number;
  /** The building's code. */
  item: string;
  sold: number;
  supply: number;
  /** What it costs in $KORL, about. */
  price: number;
}

export type DeedRow = [
  token: number,
  kind: number,
  world: number,
  /** In the Village, the number of the home, and 0. */
  x: number,
  y: number,
  minted: boolean,
  /** The holder's wallet, and the player who has linked it. */
  owner: string,
  handle: string,
  /** What the holder asks for it; empty when it isn't for sale. */
  list_wei: string,
];

export interface Deeds {
  /** Empty where the city sells none. */
  contract: string;
  /** The player's wallet. */
  me: string;
  kinds: DeedKind[];
  lots: DeedRow[];
}

export interface DeedOffer {
  handle: string;
  bidder: string;
  /** In $KORL, and the same exactly. */
  amount: number;
  wei: string;
}

/** Whether a building's code is of one with a deed, which nobody moves or sells to the city. */
export function hasDeed(code: string) {
  return code.startsWith('dd_');
}

/** So many palaces exist, and this much more a player earns while theirs stands. */
export const PALACES = 10;
export const PALACE_BONUS = 0.1;
/** The code of what then stands on 3 × 3 cells of a park; those in the city stand on 2 × 2 plots. */
export const PALACE = 'bullpalace';

export interface Palaces {
  contract: string;
  sale_open: boolean;
  minted: number;
  /** Amounts in wei; "0" closes that way of paying. */
  price_avax: string;
  price_korl: string;
  /** How many the player's wallet holds, where one stands in the city or whether it is in the park, and what it has brought. */
  own: number;
  placed: { x: number; y: number } | null;
  in_park: boolean;
  boost: boolean;
  earned: number;
  wallet: string;
  tokens: { id: number; owner: string; handle: string; list_wei: string; mine: boolean }[];
}
