/** A deal by which a restaurant buys food from players every day. */
import type { Food } from './food.ts';

export interface SupplyDeal {
  id: number;
  /** The restaurant and its owner. */
  x: number;
  y: number;
  owner: string;
  mine: boolean;
  code: string;
  /** Coins per piece. */
  price: number;
  /** The pieces wanted per day, and how many are still wanted today. */
  daily: number;
  left: number;
}

/** The city's part of a payment, in per cent. */
export const SUPPLY_FEE = 3;

export function paidToSupplier(coins: number) {
  return Math.floor((coins * (100 - SUPPLY_FEE)) / 100);
}

/** Restaurants order only what players catch, grow or cook. */
export function canBeOrdered({ kind }: Pick<Food, 'kind'>) {
  return kind === 'fish' || kind === 'crop' || kind === 'dish';
}
