/** The homes of the Village. Their positions are in `layout.ts`. */
import type { Avatar } from '../../town.ts';
import type { HomeSize } from './layout.ts';

/** Factors on growing time: for the golden watering can, and on the remaining time for fertilizer. */
export const faster = { can_gold: 0.8, fertilizer: 0.5 };

export interface PlantedBed {
  /** The bed's number, from 1. */
  b: number;
  c: string;
  /** When it was planted, and when it is ripe. */
  p: string;
  r: string;
}

export interface GardenDecor {
  /** The position, from 1. */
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
  /** Null while the Village sells it. */
  owner: string | null;
  mine: boolean;
  name: string | null;
  /** The owner's asking price in $KORL. Null if it isn't for sale. */
  ask: number | null;
  /** The price of a home without an owner, in $KORL. */
  price: number;
  /** Whether the home has a deed. It is then only sold with it, never for `price` or `ask`. */
  deed: boolean;
  /** The work that replaces the house, in the same form as on plots of the city. */
  work: { cr: number; at: number } | null;
  look: Avatar | null;
  garden: PlantedBed[];
  deco: GardenDecor[];
}

/** The answer of `empire_harvest`: the quantity of each crop. */
export interface Harvest {
  got: Record<string, number>;
}
