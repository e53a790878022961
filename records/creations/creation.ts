/** Works that players create: pictures, houses, tunes. A work is a private draft until it goes on chain. */

export type WorkKind = 'house' | 'art' | 'nft';

/** The number of each kind in the contract. */
export const KIND_ON_CHAIN: Record<WorkKind, number> = { house: 1, art: 2, nft: 3 };

/** The data of a work. The readers in `readers.ts` define its fields for each category. */
export interface CreationData {
  /** The category of a work of kind "nft". "photo" if missing. */
  cat?: string;
  [field: string]: unknown;
}

export interface CreationRecord {
  id: number;
  kind: WorkKind;
  name: string;
  about: string | null;
  /** In lists, only the fields that cards show. */
  data: CreationData;
  thumb: string;
  /** Names without the at sign. The owner is only known for works on chain. */
  creator: string;
  owner?: string | null;
  /** Whether the player's linked wallet holds it. */
  owned?: boolean;
  /** Counts how often a draft was saved. Only for drafts that are read in full. */
  version?: number | undefined;
  /** The token's id on chain. Null for drafts. */
  token?: number | null;
  /** Deleted with a draft: its entry in the build contest, and its listing on the meme market. */
  entered?: boolean;
  listed?: boolean;
  /** The price in $KORL, and exactly in wei, as the contract compares it. Null if it isn't for sale. */
  price?: number | null;
  wei?: string | null;
  /** The most $KORL that the player may pay for it at present, if that is limited. */
  most?: number;
  best_offer?: number | null;
  my_offer?: number | null;
  my_wei?: string | null;
  offers?: WorkOffer[];
  stands?: boolean;
  featured?: boolean;
  /** Not in the market yet, as its creator has put too many works on chain that week. */
  waits?: boolean;
}

export interface OwnWorks {
  wallet: string | null;
  contract: string | null;
  drafts: CreationRecord[];
  owned: CreationRecord[];
  /** Coins for putting a first work on chain, and for selling one. 0 once they are paid. */
  firstMint: number;
  firstSale: number;
}

/** The answer of `empire_cr_market`. */
export interface WorksMarket {
  contract: string | null;
  items: CreationRecord[];
  more: boolean;
}

export interface WorkOffer {
  amount: number;
  wei: string;
  /** The bidder's name, if known, and wallet. */
  who: string | null;
  bidder: string;
}

/** Works of the limited kinds that the player has put on chain this week, and the limits. Null means no limit. */
export interface CreationQuota {
  render: number;
  render_max: number | null;
  house: number;
  house_max: number | null;
  next: string;
}

/** The length of a name, and the longest data URL of a picture, in characters. */
export const NAME = { least: 2, most: 40 };
export const MAX_ABOUT_LENGTH = 280;
/** The maker's part of every resale, in per cent, as in the contract. */
export const MAKERS_PART = 2.5;
export const MAX_PICTURE_LENGTH = 88_000;
/** The longest `data` as JSON, in characters. */
export const MAX_DATA_LENGTH = 60_000;
