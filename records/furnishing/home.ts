/** What players see inside a home, and what its owner may choose there. */
import type { Layout, PlacedPiece } from './layout.ts';

/** Cells a side, by the code of the home. */
const SIDES = new Map([
  ['tent', 4],
  ['cabin', 5],
  ['house', 6],
  ['custom', 6],
  ['villa', 7],
  ['beachvilla', 8],
  ['mansion', 8],
  ['whalevilla', 9],
  ['penthouse', 9],
  ['palace', 10],
]);

export function homeN(code: string | null | undefined) {
  return SIDES.get(code ?? '') ?? 6;
}

export const WALLS = [
  '#efe6da',
  '#ffffff',
  '#dfe9f3',
  '#e8f0e0',
  '#f6dede',
  '#3a3f4b',
  '#2b2118',
  '#f5e3b8',
] as const;

export const FLOORS = {
  wood: ['#b98b5e', '#a67a50'],
  dark: ['#5b4636', '#4c3a2d'],
  tile: ['#e8e6e1', '#d6d3cc'],
  marble: ['#f2f0ec', '#dcd8d0'],
  carpet: ['#8a95a8', '#7f8a9c'],
} as const;
export type Floor = keyof typeof FLOORS;

export function isFloor(key: string): key is Floor {
  return Object.hasOwn(FLOORS, key);
}

/** How an edition from the NFT Studio is shown. */
export interface ShownEdition {
  /** The work of which it is an edition. */
  art: number;
  thumb: string;
  name: string;
  /** 0 for what hangs at a neighbour's, who has made it or got it from its maker. */
  serial: number;
}

/** The answer of `empire_interior_view`; none where no home stands. */
export interface InteriorView {
  mine: boolean;
  /** The number of the home, which it keeps wherever it is moved. */
  home: number;
  /** The code of the home. */
  item: string;
  owner: string;
  items: (PlacedPiece & { code: string })[];
  art: (Layout['art'][number] & ShownEdition)[];
  objs: (Layout['objs'][number] & ShownEdition)[];
  wall: string;
  floor: Floor;
  /** What stands here can be bid for. Neighbours sell nothing. */
  sells: boolean;
  /** Changes whenever the owner saves; sent back with the next layout. */
  saved: number;
}

/** A piece in the answer of `empire_furn_mine`. */
export interface FurniturePiece {
  id: number;
  code: string;
  /** The plot of the home in which it stands. */
  used: { x: number; y: number } | null;
}
