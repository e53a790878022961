/** Limited buildings: numbered editions that players buy and rent for $KORL. */

/** One of the player's own. */
export interface Edition {
  id: number;
  code: string;
  serial: number;
  /** Where it stands; null in storage. */
  x: number | null;
  y: number | null;
  /** Somebody rents it now, and carries its title. */
  rented: boolean;
  listings: { id: number; kind: 'sale' | 'rent' }[];
}

declare module '../city.ts' {
  interface MeRecord {
    editions?: Edition[];
  }
}
