/** The NFT Studio: pictures that players draw or upload, and sell in numbered editions. Prices are whole $KORL. */
import type { Currency } from '../markets/offers.ts';

export const studioRules = {
  drafts: 10,
  savesADay: 20,
  fee: { base: 10_000, each: 1_000, most: 300_000 },
  editions: 100,
  /** Different persons who hide a work until somebody has looked at it. */
  reports: 5,
  /** Characters of what its maker says about a work. */
  about: 200,
  /** The longer side of an uploaded picture, and the characters of its data address. */
  side: 320,
  picture: 150_000,
};

/** So many works the gallery tells of at once, and as many of those for sale. */
export const GALLERY = 300;

/** Half of it is burned. */
export function mintFee(supply: number) {
  const { base, each, most } = studioRules.fee;
  return Math.min(most, base + each * supply);
}

/** Where an edition can be shown: on a wall, on the floor of a home, there or in a garden, in a garden only. */
export type NftUse = 'art' | 'furniture' | 'decor' | 'garden';

/** A drawing as text: 16 colours, then a digit for each of 32 × 32 pixels. Digit 0 is the background. */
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
  /** The lowest price asked for one; none where none is for sale. */
  floor: number | null;
  /** Who asks that. */
  seller: string | null;
  last: number | null;
}

export interface NftListing {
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
  /** The highest first. */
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
  /** What the city still sells of a neighbour's work. */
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
  /** The work of which it is an edition. */
  art: number;
  name: string;
  serial: number;
  thumb: string;
  listing: NftListing | null;
  /** Others have reported the work: nobody but its owners sees it. */
  hidden: boolean;
  use: NftUse;
  /** The plot of the home in which it is shown. */
  used: { x: number; y: number } | null;
  /** The home in the Village in whose garden it stands. */
  garden: number | null;
}

/** The answer of `empire_nft_mine`. */
export interface NftHoldings {
  drafts: NftDraft[];
  owned: OwnedNft[];
  wallet: string | null;
}
