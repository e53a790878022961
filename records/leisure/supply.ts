/** Restaurants that order food from players, day after day. */
import type { Food } from './food.ts';

export interface SupplyDeal {
  id: number;
  /** The restaurant, and who owns it. */
  x: number;
  y: number;
  owner: string;
  mine: boolean;
  code: string;
  /** Coins that the restaurant pays for each piece. */
  price: number;
  /** Pieces that are wanted on a day, and how many can still come today. */
  daily: number;
  left: number;
}

/** What a supplier gets of so many coins that a restaurant pays. The city keeps the rest. */
export function paidToSupplier(coins: number) {
  return Math.floor((coins * 970) / 1000);
}

/** Restaurants order what players catch, grow and cook. */
export function canBeOrdered({ kind }: Pick<Food, 'kind'>) {
  return kind === 'fish' || kind === 'crop' || kind === 'dish';
}
