export type ParkKind = 'path' | 'ride' | 'stall' | 'decor';

/** Guests' needs. `treat` is optional. Without any of the others, a park is less comfortable. */
export type Need = 'food' | 'drink' | 'toilet' | 'map' | 'cash' | 'plaster' | 'treat';

/** A row of `empire_park_cat`. */
export interface ParkCatalogItem {
  code: string;
  name: string;
  icon: string;
  kind: ParkKind;
  /** The footprint in cells, along u and along v. */
  w: number;
  h: number;
  coins: number;
  /** The price of rides that coins can't buy. */
  korl: number | null;
  about: string;
  /** Its appeal to guests: up to 42 for rides, up to 6 for scenery. Null for paths and stalls. */
  fun: number | null;
  /** The need that a stall serves. Null for everything else. */
  need: Need | null;
  sort: number;
}

/** Only members of Zera Rizo can build it. */
export const MEMBERS_RIDE = 'viplounge';

export const parkRules = {
  /** In coins. `first` applies until the owner sets another price. */
  fee: { most: 200, first: 10 },
  ridePrice: { most: 60 },
  stallPrice: { most: 40, first: 8 },
  /** Copies of a ride that coins can buy. Further ones cost $KORL. */
  copiesForCoins: 2,
  /** The share of the price that is refunded for removing an item. $KORL counts with its value in coins. */
  refund: 0.5,
  /** After this many days, the till is full. */
  mostDays: 3,
  noteLetters: 140,
};

/** The highest and the initial price for a ride or at a stall. Paths and scenery are free. */
export function pricesOf({ kind, fun }: Pick<ParkCatalogItem, 'kind' | 'fun'>) {
  if (kind === 'ride') return { ...parkRules.ridePrice, first: fun ?? 0 };
  if (kind === 'stall') return parkRules.stallPrice;
}

export function refundOf(paid: number) {
  return Math.floor(parkRules.refund * paid);
}

/** Only square items can be rotated, as others would then cover other cells. */
export function canTurn({ kind, w, h }: Pick<ParkCatalogItem, 'kind' | 'w' | 'h'>) {
  return w === h && kind !== 'path';
}
