/** Players keep furniture in storage, trade it, and buy what exists only a few times in the Vault Shop. */

/** So many pieces a player may own. */
export const MOST_STORED = 200;

/** The picture of something from the Vault Shop. */
export function vaultPicture(code: string) {
  return `/vobblehall/zezo/vault/${code}.webp`;
}

export interface StoredItem {
  id: number;
  /** What it is: its pictures are called `fu_CODE_TURN`. */
  code: string;
  name: string;
  /** It stands in a home. */
  home: boolean;
  /** It neither stands there nor in an auction, and is promised to nobody. */
  free: boolean;
  /** It comes from the Vault Shop. */
  vault: boolean;
}

/** The answer of `empire_storage`. */
export interface Storage {
  items: StoredItem[];
  max: number;
  /** Whose it is, where another player's was asked for; none if there is no such player. */
  handle?: string;
  /** The caller's own was asked for by name. */
  mine?: boolean;
}

/** Something that exists only a few times. */
export interface VaultRow {
  code: string;
  name: string;
  about: string;
  /** How many there are, how many of them are sold, and how many the player owns. */
  supply: number;
  made: number;
  mine: number;
  usd: number;
  /** What it costs this player in whole $KORL, while that has a price. */
  korl?: number;
}

/** The answer of `empire_vault`. */
export interface VaultShop {
  items: VaultRow[];
}
