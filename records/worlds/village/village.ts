/** The homes of the Village, as the server tells of them. What stands where is in `layout.ts`. */
import type { Avatar } from '../../town.ts';
import type { HomeSize } from './layout.ts';

/** What the golden can leaves of the growing time, and fertilizer of what is left of it. */
export const faster = { can_gold: 0.8, fertilizer: 0.5 };

/** A bed in which something grows. */
export interface PlantedBed {
  /** Its number, from 1. */
  b: number;
  /** The crop's code. */
  c: string;
  /** When it was planted, and when it is ripe. */
  p: string;
  r: string;
}

/** An edition of the NFT Studio that stands in a garden. */
export interface GardenDecor {
  /** Its spot, from 1. */
  s: number;
  nft: number;
  name: string;
  serial: number;
  thumb: string;
}

/** One of the 24 homes in the answer of `empire_village`. */
export interface VillageHome {
  id: number;
  /** 1 to 3. */
  village: number;
  size: HomeSize;
  beds: number;
  /** None while the Village sells it. */
  owner: string | null;
  mine: boolean;
  /** What its owner calls it. */
  name: string | null;
  /** What its owner asks for it in $KORL; null when it isn't for sale. */
  ask: number | null;
  /** What the Village asks for a home without an owner, in $KORL. */
  price: number;
  /** It is sold by its deed alone: never for `price` or `ask`. */
  deed: boolean;
  /** The work that stands there in place of its own house, as plots of the city name theirs. */
  work: { cr: number; at: number } | null;
  /** What its owner wears. */
  look: Avatar | null;
  garden: PlantedBed[];
  deco: GardenDecor[];
}

/** The answer of `empire_harvest`: how many of each crop. */
export interface Harvest {
  got: Record<string, number>;
}
