import type { VehicleKind } from './city.ts';

/** The capacity of a garage for each kind of vehicle. */
export const ROOM: Record<VehicleKind, number> = { car: 5, boat: 3, jet: 2, water: 4 };

/** The dealership owner's share of the price. */
export const COMMISSION = 0.05;

/** The share of the price for which the dealer buys vehicles back. */
export const VEHICLE_REFUND = 0.5;

export function carRefund(paid: number) {
  return Math.round(paid * VEHICLE_REFUND);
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
