/** What can be built in a theme park. */

export type ParkKind = 'path' | 'ride' | 'stall' | 'decor';

/** What guests look for. `treat` is nice to have; a park without one of the others is uncomfortable. */
export type Need = 'food' | 'drink' | 'toilet' | 'map' | 'cash' | 'plaster' | 'treat';

/** A row of `empire_park_cat`. */
export interface ParkCatalogItem {
  code: string;
  name: string;
  icon: string;
  kind: ParkKind;
  /** Its footprint: cells along u and along v. */
  w: number;
  h: number;
  coins: number;
  /** The price in $KORL of a ride that coins don't buy. */
  korl: number | null;
  /** One sentence. */
  about: string;
  /** How much guests like it: rides up to 42, scenery up to 6; null for paths and stalls. */
  fun: number | null;
  /** What a stall is there for; null for everything else. */
  need: Need | null;
  /** Its place in the build panel. */
  sort: number;
}

/** Only members of Zera Rizo build it. */
export const MEMBERS_RIDE = 'viplounge';

export const parkRules = {
  /** In coins. `first` counts until the owner asks for something else. */
  fee: { most: 200, first: 10 },
  ridePrice: { most: 60 },
  stallPrice: { most: 40, first: 8 },
  /** Of one ride. Each further one is paid in $KORL. */
  copiesForCoins: 2,
  /** What taking something down gives back: of the coins paid, or of what the $KORL counted. */
  refund: 0.5,
  /** The till is full after so many days. */
  mostDays: 3,
  noteLetters: 140,
};

/** What an owner may ask a guest for a ride or at a stall, and what it is opened with; nothing for paths and scenery, which are free. */
export function pricesOf({ kind, fun }: Pick<ParkCatalogItem, 'kind' | 'fun'>) {
  if (kind === 'ride') return { ...parkRules.ridePrice, first: fun ?? 0 };
  if (kind === 'stall') return parkRules.stallPrice;
}

/** The coins for taking something down that has cost so many. */
export function refundOf(paid: number) {
  return Math.floor(parkRules.refund * paid);
}

/** Any other footprint would cover other cells. */
export function canTurn({ kind, w, h }: Pick<ParkCatalogItem, 'kind' | 'w' | 'h'>) {
  return w === h && kind !== 'path';
}
