/** Players keep furniture in storage, trade it, and buy limited items in the Vault Shop. */

/** Pieces that a player can own. */
export const MAX_STORED = 200;

export function vaultPicture(code: string) {
  return `/vobblehall/zezo/vault/${code}.webp`;
}

export interface StoredItem {
  id: number;
  /** The kind of furniture. Its sprites are named `fu_CODE_TURN`. */
  code: string;
  name: string;
  home: boolean;
  /** Whether it can be traded: it is in no home and no auction, and not promised to another player. */
  free: boolean;
  vault: boolean;
}

export interface Storage {
  items: StoredItem[];
  max: number;
  /** The owner, if another player's storage was requested. Missing if there is no such player. */
  handle?: string;
  /** Set if players request their own storage by name. */
  mine?: boolean;
}

/** A limited item. */
export interface VaultRow {
  code: string;
  name: string;
  about: string;
  /** The numbers of existing and of sold items, and of those that the player owns. */
  supply: number;
  made: number;
  mine: number;
  usd: number;
  /** The price for this player in whole $KORL. Missing while $KORL has no price. */
  korl?: number;
}

export interface VaultShop {
  items: VaultRow[];
}
