/** Homes and businesses can be insured against fire, leaks and storms. */
import { NOT_FOR_SALE } from '../buildings.ts';
import type { CatalogItem } from '../city.ts';

export function canInsure({ kind, lvl }: CatalogItem) {
  return kind !== 'deco' && lvl < NOT_FOR_SALE;
}

/** For how many weeks an owner can pay in advance. */
export const INSURANCE_WEEKS = [1, 4];

export interface InsuranceInfo {
  until: string | null;
  /** Coins per week. */
  price: number;
}

declare module '../city.ts' {
  interface MeRecord {
    /** The player's damaged buildings that the insurance repairs. */
    covered: { x: number; y: number }[];
  }
}
