/** Goods that the city sells for $KORL: buildings and vehicles for the far maps, rent boosts, and styles for names. */
import type { FarMap } from './layout.ts';
import type { XPlacement, XRide } from './owners.ts';

/** `kind` is a building, a landmark, a vehicle, a boost for rents, or a style for names. */
export interface KorlItem {
  code: string;
  kind: 'bld' | 'mark' | 'ride' | 'boost' | 'look';
  /** The far map where it stands or drives. */
  map: FarMap | null;
  icon: string;
  name: string;
  about: string;
  korl: number;
  /** In city coins. Buildings and landmarks earn a share of it every day. */
  value: number;
  /** Added to all rents, in hundredths of a per cent. `MAX_BONUS` limits the sum of all items. */
  bonus_bp: number;
  supply: number | null;
}

/** A tenth of the rent. */
export const MAX_BONUS = 1_000;

/** An item on sale, with its price in dollars, if $KORL has one, and the number sold. */
export interface XCatalogItem extends KorlItem {
  usd: number | null;
  sold: number;
}

/** The answer of `empire_x_all`. */
export interface XWorldsRecord {
  cat: XCatalogItem[];
  /** All buildings, landmarks and vehicles on the far maps. */
  own: XPlacement[];
  rides: XRide[];
  me: {
    codes: string[];
    /** The bonus of the player's items on every rent, with and without the limit. */
    bp: number;
    raw_bp: number;
  };
}
