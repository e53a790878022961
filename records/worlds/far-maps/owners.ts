/** What stands and drives on the far maps, as the server tells of it. */
import type { FarMap } from './layout.ts';

/** Whose something is. */
interface Owned {
  code: string;
  /** A name as players write it; null for what the city runs itself. */
  owner: string | null;
  mine: boolean;
}

/** A building on its lot, or a landmark on its spot. */
export interface XPlacement extends Owned {
  map: FarMap;
  slot: number;
}

/** A vehicle, which drives, sails or flies on the map of its kind. */
export type XRide = Owned;
