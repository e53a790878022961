/** Players who own a part of another one's business. */
import { NOT_FOR_SALE } from '../buildings.ts';
import type { CatalogItem } from '../city.ts';

export function takesPartners({ kind, lvl }: CatalogItem) {
  return kind === 'biz' && lvl < NOT_FOR_SALE;
}

/** How much of the rent one of them may get, in per cent. */
export const PART = { least: 5, most: 49 };

const MOST_PARTNERS = 4;
/** What all of them get together, in per cent. */
const MOST_SHARED = 70;

/** The largest part that one more partner may get of a business, beside those that others have or are offered; 0 where it is full. */
export function partLeft(parts: readonly number[]) {
  const left = MOST_SHARED - parts.reduce((sum, each) => sum + each, 0);
  return parts.length < MOST_PARTNERS && left >= PART.least ? Math.min(PART.most, left) : 0;
}

export interface PartnerShare {
  id: number;
  status: 'invited' | 'active';
  /** The player owns the business, and the other one is the partner. */
  i_own: boolean;
  item: string;
  owner: string;
  partner: string;
  /** Of the rent, in per cent. */
  pct: number;
  /** What the partner pays once, and gets back from an owner who buys the part back. */
  price: number;
  /** The partner has bought it from another one for $KORL, which no coins replace: the owner can't buy it back. */
  is_kept: boolean;
  /** Coins that the partner has got so far. */
  earned: number;
  x: number;
  y: number;
  /** What keeps the player from accepting it, beside the coins, by its code. */
  refusal: string | null;
}

/** A partner as everybody may see one. */
export interface Shareholder {
  id: number;
  partner: string;
  pct: number;
  earned: number;
  /** The player is this partner. */
  mine: boolean;
}

declare module '../city.ts' {
  interface MeRecord {
    /** The latest invitation to become a partner that waits for an answer. */
    partner_offer: Pick<PartnerShare, 'owner' | 'item' | 'pct' | 'price'> | null;
    /** The player's businesses with partners: what they get of the rent, in per cent, and back before the city buys one. */
    shared: { x: number; y: number; pct: number; owed: number }[];
  }
}
