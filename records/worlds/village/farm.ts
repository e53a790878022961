/** The farm behind a Village home: its animals, machines and trucks. */
import type { Foods } from '../../leisure/food.ts';
import type { BoostCode } from './boosts.ts';

interface Working {
  code: string;
  icon: string;
  name: string;
  /** The level that a player needs. */
  lvl: number;
  /** In coins, each. */
  cost: number;
  max_n: number;
}

/** All animals of a kind eat and produce together, each one piece. */
export interface Animal extends Working {
  kind: 'animal';
  /** What one eats. */
  feed: Foods;
  product: string;
  minutes: number;
}

export interface Machine extends Working {
  kind: 'machine';
  /** By product: what goes in, and the minutes it takes. */
  recipes: Record<string, { in: Foods; m: number }>;
}

/** What animals or a machine are making, or have made. */
export interface FarmJob {
  ready_at: string;
  qty: number;
  product: string;
}

export interface TruckOrder {
  /** The number of the order: the next truck in its place has another one. */
  slot: number;
  /** Seconds until the truck comes; 0 once it waits. */
  wait: number;
  need: Foods;
  /** In coins. */
  reward: number;
}

/** The answer of `empire_farm_me`. */
export interface FarmMe {
  has_home: boolean;
  /** Orders filled today, and how many can be. */
  done_today: number;
  cap: number;
  orders: TruckOrder[];
  /** How many of each animal and machine the player owns. */
  own: Record<string, number>;
  /** By the code of the animal or machine. */
  jobs: Record<string, FarmJob>;
  /** Until when boosts run, by their codes. */
  boosts: Partial<Record<BoostCode, string>>;
  /** Whatever is begun next is done at once. */
  instant: boolean;
  level: number;
  cat: (Animal | Machine)[];
}
