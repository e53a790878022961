import { slot } from '../../../core/slot.ts';

/** A bid whose $KORL waits in a contract, until its owner accepts or the player takes it back. */
export interface ChainBid {
  what: string;
  /** The address of its picture, or its code in the catalogue. */
  pic: string;
  korl: number;
  to: string;
  takeBack(button: HTMLButtonElement): unknown;
}

/** The player's own ones, from all markets on the chain. */
export const bidsOnChain = slot(async (): Promise<ChainBid[]> => []);
