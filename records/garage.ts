import type { VehicleKind } from './city.ts';

/** How many of a kind fit into a garage. */
export const ROOM: Record<VehicleKind, number> = { car: 5, boat: 3, jet: 2, water: 4 };

/** What the dealer's owner gets of the price, as a share. */
export const COMMISSION = 0.05;

/** What the dealer gives for a car that cost so much. */
export function carRefund(paid: number) {
  return Math.round(paid / 2);
}

/** A player's car, boat or jet. */
export interface Vehicle {
  id: number;
  /** The model's code. */
  model: string;
  /** In coins: none for what $KORL has paid. */
  paid: number;
  skin: string | null;
}

declare module './city.ts' {
  interface MeRecord {
    garage: Vehicle[];
  }
}
