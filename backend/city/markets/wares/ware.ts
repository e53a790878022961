import type { ItemLook, Price } from '../../../../records/markets/offers.ts';
import type { Call, Player, Reading } from '../../../define.ts';

/** Something that players can bid on. Offers and auctions know nothing else about it. */
export interface Thing {
  owner: Player;
  item: ItemLook;
  /** The city's price in coins. */
  worth: number;
  /** Returns why it can't be sold now, or not to this player. */
  whyNot(buyer?: Player): Promise<string | null>;
  /** Only checked before a bid: the winner gets the thing anyway. */
  whyNoRoom?(buyer: Player): Promise<string | null>;
  /** Runs after the payment. Only refuse players who can't own the thing at all. */
  handOver(call: Call, buyer: Player, paid: Price): Promise<unknown>;
}

export interface OwnedThing {
  id: number;
  thing(): Promise<Thing>;
}

/** A kind of things that players can bid on. If one is sold or removed in any other way, call `endBids`. */
export interface Ware {
  /** Refuses if it doesn't exist. */
  find(call: Reading, id: number): Promise<Thing>;
  /** Read all things with one query, so that `thing` needs none. */
  of(call: Reading, player: Player): Promise<OwnedThing[]>;
}
