/** Homes and businesses can be insured against fire, leaks and storms. */
import { NOT_FOR_SALE } from '../buildings.ts';
import type { CatalogItem } from '../city.ts';

export function canInsure({ kind, lvl }: CatalogItem) {
  return kind !== 'deco' && lvl < NOT_FOR_SALE;
}

/** For how many weeks an owner can pay at once. */
export const INSURANCE_WEEKS = [1, 4];

export interface InsuranceInfo {
  until: string | null;
  /** Coins for a week. */
  price: number;
}

declare module '../city.ts' {
  interface MeRecord {
    /** The player's damaged buildings whose repair the insurance pays. */
    covered: { x: number; y: number }[];
  }
}
