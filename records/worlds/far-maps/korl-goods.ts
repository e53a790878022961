/** What the city sells for $KORL to whole empires and to their owners' names. */
import type { FarMap } from './layout.ts';
import type { XPlacement, XRide } from './owners.ts';

/** A building, a landmark, a vehicle, more rent, or something for the player's name. */
export interface KorlItem {
  code: string;
  kind: 'bld' | 'mark' | 'ride' | 'boost' | 'look';
  /** The far map on which it stands or drives. */
  map: FarMap | null;
  icon: string;
  name: string;
  about: string;
  korl: number;
  /** In city coins. Buildings and landmarks earn a part of it every day. */
  value: number;
  /** Hundredths of a percent of rent. All of a player's items count up to `MOST_BONUS`. */
  bonus_bp: number;
  supply: number | null;
}

/** A tenth of the rent. */
export const MOST_BONUS = 1_000;

/** One that can be bought now, with its price in dollars where there is one, and how many have been sold. */
export interface XCatalogItem extends KorlItem {
  usd: number | null;
  sold: number;
}

/** The answer of `empire_x_all`. */
export interface XWorldsRecord {
  cat: XCatalogItem[];
  /** All that stands on the far maps, and all that drives there. */
  own: XPlacement[];
  rides: XRide[];
  me: {
    codes: string[];
    /** What all that the player owns adds to every rent, and what it would add without a limit. */
    bp: number;
    raw_bp: number;
  };
}
