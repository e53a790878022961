import type { FarMap } from './layout.ts';

interface OwnedPlace {
  code: string;
  /** A handle with its at sign. Null for what the city runs itself. */
  owner: string | null;
  mine: boolean;
}

/** A building on its lot, or a landmark on its site. */
export interface XPlacement extends OwnedPlace {
  map: FarMap;
  slot: number;
}

/** A vehicle that drives, sails or flies on the map of its kind. */
export type XRide = OwnedPlace;
