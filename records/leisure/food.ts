/** Quantities by code. */
export type Foods = Record<string, number>;

export type FoodKind = 'seed' | 'supply' | 'crop' | 'fish' | 'dish' | 'farm' | 'goods';

/** Seeds and supplies are for gardens. */
export function isEdible({ kind }: Pick<Food, 'kind'>) {
  return kind !== 'seed' && kind !== 'supply';
}

/** Changes to all rents: the bonus for a cooked dish, and the loss for each week without food. */
export const hungerRules = { dish: 0.05, dishHours: 24, daysFull: 7, aWeek: 0.1, most: 0.5 };

/** A row of `empire_foods`. The rows are sorted by `sort`. */
export interface Food {
  code: string;
  icon: string;
  name: string;
  kind: FoodKind;
  /** The price at the counter of the Market Hall. Null if it isn't sold there. */
  buy: number | null;
  /** The price that the counter pays. 0 if it doesn't buy this. */
  sell: number;
  recipe: Foods | null;
  /** The price of a crop's seeds in coins. Null if they only come in packs for $KORL. */
  seed_coins: number | null;
  /** Hours until a bed is ripe, and the harvest. */
  grow_h: number | null;
  yield: number | null;
}

/** A row of `empire_gear_cat`: tools and packs for gardeners, sold for $KORL. */
export interface Gear {
  code: string;
  icon: string;
  name: string;
  korl: number;
  about: string;
  /** The contents of a pack. Null for tools, which a player buys once. */
  gives: string | null;
}

/** Whether the player has this tool, or a better rod in its place. */
export function hasTool(tools: string[], code: string) {
  return tools.includes(code) || (code === 'rod_carbon' && tools.includes('rod_gold'));
}

export interface FoodMe {
  pantry: Foods;
  /** Codes of the player's tools. */
  gear: string[];
  /** Minutes between two casts with the player's rod, and when the next cast is possible. */
  cooldown: number;
  next_cast: string | null;
  last_ate: string;
  /** When the rent bonus of the last cooked dish ends. */
  fed_until: string | null;
  /** The factor of hunger on rents. 1 for players who have eaten within a week. */
  mult: number;
  /** Whether the player may open a shop in the Market Hall. */
  has_shop: boolean;
  /** Coins per $KORL, for food prices in $KORL. Null if the exchange rate is unknown. */
  korl_coins: number | null;
}

/** Limits for shops in the Market Hall: offers per player, pieces per offer, and the price per piece. */
export const shopRules = { mostListings: 12, mostPieces: 500, mostPrice: 1_000_000 };

/** A row of the answer of `empire_shops`: food that a player or an AI player sells. */
export interface ShopListing {
  id: number;
  code: string;
  qty: number;
  seller: string;
  /** Per piece. */
  price: number;
  currency: 'coins' | 'korl';
  mine: boolean;
}
