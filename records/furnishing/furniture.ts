/** The category of furniture from the Vault Shop. */
export const VAULT_GROUP = 'vault';

/** A row of `empire_furniture`. */
export interface FurnitureRow {
  code: string;
  name: string;
  cat: 'living' | 'bedroom' | 'kitchen' | 'work' | 'fun' | typeof VAULT_GROUP;
  lvl: number;
  /** In coins. 0 for furniture from the Vault Shop. */
  cost: number;
  sort: number;
  /** The cells that it covers along x and y when it isn't rotated. */
  w: number;
  d: number;
}

/** By code. */
export type FurnitureCatalogue = ReadonlyMap<string, FurnitureRow>;

/** The cells along x and y after some quarter turns. */
export function fFoot(row: Pick<FurnitureRow, 'w' | 'd'> | undefined, turn: number): [w: number, d: number] {
  const { w, d } = row ?? { w: 1, d: 1 };
  return turn % 2 ? [d, w] : [w, d];
}
