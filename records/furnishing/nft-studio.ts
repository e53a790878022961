/** The NFT Studio, where players sell pictures in numbered editions. Prices are in whole $KORL. */
import type { Currency } from '../markets/offers.ts';

export const studioRules = {
  drafts: 10,
  savesADay: 20,
  fee: { base: 10_000, each: 1_000, most: 300_000 },
  editions: 100,
  /** After reports by this many players, a work is hidden until it is reviewed. */
  reports: 5,
  /** The longest description, in characters. */
  about: 200,
  /** The longer side of an uploaded picture in pixels, and its longest data URL in characters. */
  side: 320,
  picture: 150_000,
};

/** The gallery lists at most this many works, and as many that are for sale. */
export const GALLERY_LIMIT = 300;

/** Half of the fee is burned. */
export function mintFee(supply: number) {
  const { base, each, most } = studioRules.fee;
  return Math.min(most, base + each * supply);
}

/** Places for editions: walls, floors of homes, homes and gardens, or only gardens. */
export type NftUse = 'art' | 'furniture' | 'decor' | 'garden';

/** Splits a drawing into its 16 colours and the digits of its 32 × 32 pixels. Digit 0 is the background. */
export function nftPix(text: string) {
  const [colours = '', px = ''] = text.split(/;(.*)/s);
  return { pal: colours.split(','), px };
}

export function isDrawing(text: string) {
  return /^#[\da-f]{6}(,#[\da-f]{6}){15};[\da-f]{1024}$/.test(text) && /[^0]/.test(nftPix(text).px);
}

/** An entry of `empire_nft_gallery`. */
export interface NftCard {
  id: number;
  name: string;
  creator: string;
  supply: number;
  thumb: string;
  /** The lowest price of an edition. Null if none is for sale. */
  floor: number | null;
  seller: string | null;
  last: number | null;
}

interface NftListing {
  id: number;
  price: number;
}

export interface NftBid {
  id: number;
  from: string;
  price: number;
  currency: Currency;
  status: 'open' | 'accepted';
  mine: boolean;
  /** Won by the player, as in `Offers`. */
  led: boolean;
}

export interface NftEdition {
  id: number;
  serial: number;
  owner: string;
  listing: NftListing | null;
  last: number | null;
  /** Highest first. */
  bids: NftBid[];
}

export interface NftSale {
  kind: 'mint' | 'sale';
  seller: string;
  buyer: string;
  price: number;
  currency: Currency;
}

/** The answer of `empire_nft_view`. */
export interface NftArt {
  name: string;
  creator: string;
  supply: number;
  hidden: boolean;
  about: string | null;
  minted: boolean;
  kind: 'pixel' | 'image';
  /** A drawing as text, or the address of a picture. */
  data: string;
  use: NftUse;
  items: NftEdition[];
  sales: NftSale[];
  /** Editions of an AI player's work that the city still sells. */
  city: { left: number; price: number } | null;
}

export interface NftDraft {
  id: number;
  name: string;
  supply: number;
  fee: number;
  thumb: string;
}

export interface OwnedNft {
  id: number;
  /** The id of its work. */
  art: number;
  name: string;
  serial: number;
  thumb: string;
  listing: NftListing | null;
  /** Whether players have reported the work, so that only owners of editions can see it. */
  hidden: boolean;
  use: NftUse;
  used: { x: number; y: number } | null;
  /** The Village home whose garden it stands in. */
  garden: number | null;
}

/** The answer of `empire_nft_mine`. */
export interface NftHoldings {
  drafts: NftDraft[];
  owned: OwnedNft[];
  wallet: string | null;
}
