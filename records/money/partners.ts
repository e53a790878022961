/** Players can own a part of another player's business. */
import { NOT_FOR_SALE } from '../buildings.ts';
import type { CatalogItem } from '../city.ts';

export function takesPartners({ kind, lvl }: CatalogItem) {
  return kind === 'biz' && lvl < NOT_FOR_SALE;
}

/** The limits for one partner's part of the rent, in per cent. */
export const SHARE_LIMITS = { least: 5, most: 49 };

export const MAX_BUSINESS_PARTNERS = 4;
/** The limit for all partners together, in per cent. */
export const MAX_SHARED_PERCENT = 70;

/** The largest part that another partner can get, given the parts taken or on offer. 0 if there is no room. */
export function partLeft(parts: readonly number[]) {
  const left = MAX_SHARED_PERCENT - parts.reduce((sum, each) => sum + each, 0);
  return parts.length < MAX_BUSINESS_PARTNERS && left >= SHARE_LIMITS.least
    ? Math.min(SHARE_LIMITS.most, left)
    : 0;
}

export interface PartnerShare {
  id: number;
  status: 'invited' | 'active';
  /** Whether the player owns the business. Otherwise, the player is the partner. */
  i_own: boolean;
  item: string;
  owner: string;
  partner: string;
  pct: number;
  /** The partner's one-time payment. The owner returns it to buy the part back. */
  price: number;
  /** Whether the partner paid another partner in $KORL. The owner can't buy back such a part with coins. */
  is_kept: boolean;
  earned: number;
  x: number;
  y: number;
  /** An error code if the player can't accept the offer. Doesn't consider the price. */
  refusal: string | null;
}

export interface Shareholder {
  id: number;
  partner: string;
  pct: number;
  earned: number;
  mine: boolean;
}

declare module '../city.ts' {
  interface MeRecord {
    /** The latest invitation to become a partner that the player hasn't answered. */
    partner_offer: Pick<PartnerShare, 'owner' | 'item' | 'pct' | 'price'> | null;
    /** Businesses with partners: the partners' share in per cent, and their refund if the city buys the business. */
    shared: { x: number; y: number; pct: number; owed: number }[];
  }
}
