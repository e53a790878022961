/** A bid whose $KORL stays in a contract until the owner accepts or the player cancels. */
export interface ChainBid {
  what: string;
  /** The address of a picture, or a code of the catalogue. */
  pic: string;
  korl: number;
  to: string;
  takeBack(button: HTMLButtonElement): unknown;
}

/** Functions that read the player's bids from the chain. Each market there adds its own. */
export const bidsOnChain: (() => Promise<ChainBid[]>)[] = [];
