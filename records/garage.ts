import type { VehicleKind } from './city.ts';

/** The capacity of a garage for each kind of vehicle. */
export const ROOM: Record<VehicleKind, number> = { car: 5, boat: 3, jet: 2, water: 4 };

/** The dealership owner's share of the price. */
export const COMMISSION = 0.05;

/** The dealer buys vehicles back at half the price. */
export function carRefund(paid: number) {
  return Math.round(paid / 2);
}

export interface Vehicle {
  id: number;
  model: string;
  /** In coins. 0 if it was bought with $KORL. */
  paid: number;
  skin: string | null;
}

declare module './city.ts' {
  interface MeRecord {
    garage: Vehicle[];
  }
}
