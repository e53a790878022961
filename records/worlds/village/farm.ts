/** The farm behind a Village home: animals, machines and trucks. */
import type { Foods } from '../../leisure/food.ts';
import type { BoostCode } from './boosts.ts';

interface Working {
  code: string;
  icon: string;
  name: string;
  lvl: number;
  /** In coins, per piece. */
  cost: number;
  max_n: number;
}

/** All animals of a kind eat and produce together, one product each. */
export interface Animal extends Working {
  kind: 'animal';
  /** The food for one animal. */
  feed: Foods;
  product: string;
  minutes: number;
}

export interface Machine extends Working {
  kind: 'machine';
  /** The ingredients and the minutes for each product. */
  recipes: Record<string, { in: Foods; m: number }>;
}

/** Products that animals or a machine are making, or have finished. */
export interface FarmJob {
  ready_at: string;
  qty: number;
  product: string;
}

/** Trucks at the same time and in a day, and the minutes until a new one comes for one that was sent away. */
export const truckRules = { places: 3, aDay: 12, skipMinutes: 20 };

export interface TruckOrder {
  /** The number of the order. The next order in its place gets a new one. */
  slot: number;
  /** Seconds until the truck comes. 0 once it is there. */
  wait: number;
  need: Foods;
  /** In coins. */
  reward: number;
}

export interface FarmMe {
  has_home: boolean;
  /** Orders filled today, and the limit per day. */
  done_today: number;
  cap: number;
  orders: TruckOrder[];
  /** The number of each animal and machine that the player owns. */
  own: Record<string, number>;
  /** By the code of the animal or machine. */
  jobs: Record<string, FarmJob>;
  /** When each active boost ends, by its code. */
  boosts: Partial<Record<BoostCode, string>>;
  /** Whether the next job is finished at once. */
  instant: boolean;
  level: number;
  cat: (Animal | Machine)[];
}
