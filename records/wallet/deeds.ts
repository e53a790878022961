/** Buildings with a deed belong to the holder of their token. */

export interface DeedKind {
  id: number;
  name: string;
  icon: string;
  about: string;
  /** 0 is the Diamond District, 1 Zare Vurez, 2 the Village. */
  world: number;
  item: string;
  sold: number;
  supply: number;
  /** The approximate price in $KORL. */
  price: number;
}

export type DeedRow = [
  token: number,
  kind: number,
  world: number,
  /** In the Village, x is the id of the home and y is 0. */
  x: number,
  y: number,
  minted: boolean,
  /** The holder's wallet, and the player who has linked it. */
  owner: string,
  handle: string,
  /** The asking price. Empty if it isn't for sale. */
  list_wei: string,
];

export interface Deeds {
  /** Empty if the city sells no deeds. */
  contract: string;
  /** The player's wallet. */
  me: string;
  kinds: DeedKind[];
  lots: DeedRow[];
}

export interface DeedOffer {
  handle: string;
  bidder: string;
  /** In $KORL, and exactly in wei. */
  amount: number;
  wei: string;
}

/** Whether a building has a deed. Such buildings can't be moved, or sold to the city. */
export function hasDeed(code: string) {
  return code.startsWith('dd_');
}

/** The number of palaces, and the share that a player earns on top while theirs stands. */
export const PALACES = 10;
export const PALACE_BONUS = 0.1;
/** The treasury's part when a player sells one, in per cent. */
export const PALACE_FEE = 5;
/** The building's code in a park, where it covers 3 × 3 cells. In the city, it covers 2 × 2 plots. */
export const PALACE = 'bullpalace';

export interface Palaces {
  contract: string;
  sale_open: boolean;
  minted: number;
  /** In wei. "0" if this currency isn't accepted. */
  price_avax: string;
  price_korl: string;
  /** Palaces in the player's wallet, where one stands in the city or whether it is in the park, and its income. */
  own: number;
  placed: { x: number; y: number } | null;
  in_park: boolean;
  boost: boolean;
  earned: number;
  wallet: string;
  tokens: { id: number; owner: string; handle: string; list_wei: string; mine: boolean }[];
}
