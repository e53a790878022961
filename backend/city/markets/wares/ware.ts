import type { ItemLook, Price } from '../../../../records/markets/offers.ts';
import type { Call, Player, Reading } from '../../../define.ts';

/** Something that players can bid on. Offers and auctions know nothing else about it. */
export interface Thing {
  owner: Player;
  item: ItemLook;
  /** What the city would ask for it, in coins. */
  worth: number;
  /** Why it can't be sold now, or not to this player. */
  whyNot(buyer?: Player): Promise<string | null>;
  /** Why a player has no room for it. Whoever has won it, or had a bid accepted, gets it all the same. */
  whyNoRoom?(buyer: Player): Promise<string | null>;
  /** Gives it to a player who has paid that much, and refuses only what can't be theirs at all. */
  handOver(call: Call, buyer: Player, paid: Price): Promise<unknown>;
}

/** One of the things that a player has. */
export interface Owned {
  id: number;
  thing(): Promise<Thing>;
}

/** A kind of such things. When one goes another way, that way calls `endBids`. */
export interface Ware {
  /** Refuses when there is none. */
  find(call: Reading, id: number): Promise<Thing>;
  /** All that a player has. Where that may be many, they are read together, and `thing` asks nothing more. */
  of(call: Reading, player: Player): Promise<Owned[]>;
}
