/** Food: what exists, what a player has of it, and who sells it. */

/** Numbers of things by their codes. */
export type Foods = Record<string, number>;

export type FoodKind = 'seed' | 'supply' | 'crop' | 'fish' | 'dish' | 'farm' | 'goods';

/** Seeds and supplies are for gardens. */
export function isEdible({ kind }: Pick<Food, 'kind'>) {
  return kind !== 'seed' && kind !== 'supply';
}

/** On all rent: what a cooked dish adds for a day, and what each week without food takes off, from the first one on. */
export const hungerRules = { dish: 0.05, dishHours: 24, daysFull: 7, aWeek: 0.1, most: 0.5 };

/** A row of `empire_foods`, in the order of `sort`. */
export interface Food {
  code: string;
  icon: string;
  name: string;
  kind: FoodKind;
  /** What the counter of the Market Hall asks; null: it doesn't sell this. */
  buy: number | null;
  /** What it pays; 0: it doesn't take this. */
  sell: number;
  /** What a dish is cooked from. */
  recipe: Foods | null;
  /** What a crop's seeds cost in coins; null: they come in packs for $KORL. */
  seed_coins: number | null;
  /** Hours until a bed of it is ripe, and what it then gives. */
  grow_h: number | null;
  yield: number | null;
}

/** A row of `empire_gear_cat`: what gardeners buy for $KORL. */
export interface Gear {
  code: string;
  icon: string;
  name: string;
  korl: number;
  about: string;
  /** What a pack puts into the pantry; null for tools, which everybody owns once. */
  gives: string | null;
}

/** Whether a player with these tools has one, or a better rod. */
export function hasTool(tools: string[], code: string) {
  return tools.includes(code) || (code === 'rod_carbon' && tools.includes('rod_gold'));
}

/** The answer of `empire_food_me`. */
export interface FoodMe {
  pantry: Foods;
  /** The tools that the player owns. */
  gear: string[];
  /** Minutes between two casts with the player's rod, and when the next one may be. */
  cooldown: number;
  next_cast: string | null;
  last_ate: string;
  /** Until when the last cooked dish adds to the rent. */
  fed_until: string | null;
  /** What hunger makes of the rent now: 1 for whoever has eaten within a week. */
  mult: number;
  /** May open a shop in the Market Hall. */
  has_shop: boolean;
  /** What a $KORL is worth in coins, for the price of food in $KORL; null while nobody knows. */
  korl_coins: number | null;
}

/** Shops in the Market Hall: the most offers of a player, pieces in one, and price of a piece in either coin. */
export const shopRules = { mostListings: 12, mostPieces: 500, mostPrice: 1_000_000 };

/** A row of the answer of `empire_shops`: food that a player or a neighbour sells. */
export interface ShopListing {
  id: number;
  code: string;
  qty: number;
  seller: string;
  /** For each piece. */
  price: number;
  currency: 'coins' | 'korl';
  mine: boolean;
}
