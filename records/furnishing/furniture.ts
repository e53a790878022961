/** What can stand in homes. */

/** The group of what the Vault Shop sells. */
export const VAULT_GROUP = 'vault';

/** A row of `empire_furniture`. */
export interface FurnitureRow {
  code: string;
  name: string;
  cat: 'living' | 'bedroom' | 'kitchen' | 'work' | 'fun' | typeof VAULT_GROUP;
  /** The level that it takes. */
  lvl: number;
  /** In coins; what the Vault Shop sells costs none. */
  cost: number;
  sort: number;
  /** The cells that it covers along x and y, unless it is turned. */
  w: number;
  d: number;
}

/** By code. */
export type FurnitureCatalogue = ReadonlyMap<string, FurnitureRow>;

/** Cells along x and y after so many quarter turns. */
export function fFoot(row: Pick<FurnitureRow, 'w' | 'd'> | undefined, turn: number): [w: number, d: number] {
  const { w, d } = row ?? { w: 1, d: 1 };
  return turn % 2 ? [d, w] : [w, d];
}
