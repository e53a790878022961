/** A bid whose $KORL waits in a contract, until its owner accepts or the player takes it back. */
export interface ChainBid {
  what: string;
  /** The address of its picture, or its code in the catalogue. */
  pic: string;
  korl: number;
  to: string;
  takeBack(button: HTMLButtonElement): unknown;
}

/** Each market on the chain reads the player's own ones there. */
export const bidsOnChain: (() => Promise<ChainBid[]>)[] = [];
