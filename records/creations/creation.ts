/** What players make: pictures, houses, tunes. A work is its maker's own draft until it goes on chain. */

export type WorkKind = 'house' | 'art' | 'nft';

/** What the contract calls each kind. */
export const KIND_ON_CHAIN: Record<WorkKind, number> = { house: 1, art: 2, nft: 3 };

/** What a maker keeps of a work. Its reader in `readers.ts` tells what is in there. */
export interface CreationData {
  /** The category of a work of kind "nft"; "photo" without one. */
  cat?: string;
  [field: string]: unknown;
}

export interface CreationRecord {
  id: number;
  kind: WorkKind;
  name: string;
  about: string | null;
  /** Lists carry only what a card shows of it. */
  data: CreationData;
  /** The address of its picture. */
  thumb: string;
  /** Who made it, and who owns it since it is on chain: names without their at sign. */
  creator: string;
  owner?: string | null;
  /** The player's linked wallet holds it. */
  owned?: boolean;
  /** Of a draft that is read whole: how often it was saved. */
  version?: number | undefined;
  /** Its number on chain; none for a draft. */
  token?: number | null;
  /** What a draft takes along when it is deleted: its place in the build contest, and in the market of memes. */
  entered?: boolean;
  listed?: boolean;
  /** In $KORL, and to the last wei as the contract compares it; none while it isn't for sale. */
  price?: number | null;
  wei?: string | null;
  /** The most $KORL that the player may pay for it now, where that has a limit. */
  most?: number;
  best_offer?: number | null;
  my_offer?: number | null;
  my_wei?: string | null;
  /** What others offer its owner. */
  offers?: WorkOffer[];
  /** It stands on a map. */
  stands?: boolean;
  /** It stands in the Spotlight. */
  featured?: boolean;
  /** Its maker had put too many on chain that week: the market doesn't show it. */
  waits?: boolean;
}

/** What the player has made and owns. */
export interface OwnWorks {
  /** The linked wallet. */
  wallet: string | null;
  /** The contract of works on chain, where there is one. */
  contract: string | null;
  drafts: CreationRecord[];
  owned: CreationRecord[];
  /** Coins that still wait for the first work on chain, and the first one sold; 0 once they are paid. */
  firstMint: number;
  firstSale: number;
}

/** The answer of `empire_cr_market`. */
export interface WorksMarket {
  contract: string | null;
  items: CreationRecord[];
  /** There are others that match. */
  more: boolean;
}

export interface WorkOffer {
  amount: number;
  wei: string;
  /** The bidder's name, where it is known, and wallet. */
  who: string | null;
  bidder: string;
}

/** How many works of the scarce kinds a player has put on chain this week, and may; without a limit there is none. */
export interface CreationQuota {
  render: number;
  render_max: number | null;
  house: number;
  house_max: number | null;
  /** When the count starts again. */
  next: string;
}

/** Characters of a name, and of a picture's data address. */
export const NAME = { least: 2, most: 40 };
/** Characters of what a work says about itself. */
export const LONGEST_ABOUT = 280;
export const MOST_PICTURE = 88_000;
/** Characters of `data`, written as JSON. */
export const MOST_DATA = 60_000;
