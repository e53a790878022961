/** Limited buildings: numbered editions that players buy and rent for $KORL. */

export interface Edition {
  id: number;
  code: string;
  serial: number;
  /** The plot where it stands. Null in storage. */
  x: number | null;
  y: number | null;
  /** Whether it is rented out. The tenant then has its title. */
  rented: boolean;
  listings: { id: number; kind: 'sale' | 'rent' }[];
}

declare module '../city.ts' {
  interface MeRecord {
    editions?: Edition[];
  }
}
