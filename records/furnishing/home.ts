import type { Layout, PlacedPiece } from './layout.ts';

/** Cells per side, by the home's code. */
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

/** An edition from the NFT Studio, as homes show it. */
interface ShownEdition {
  /** The id of its work. */
  art: number;
  thumb: string;
  name: string;
  /** 0 for works in the homes of AI players, who made them or got them from their makers. */
  serial: number;
}

/** The answer of `empire_interior_view`. Null where no home stands. */
export interface InteriorView {
  mine: boolean;
  /** The home's id, which stays the same when it is moved. */
  home: number;
  item: string;
  owner: string;
  items: (PlacedPiece & { code: string })[];
  art: (Layout['art'][number] & ShownEdition)[];
  objs: (Layout['objs'][number] & ShownEdition)[];
  wall: string;
  floor: Floor;
  /** Whether players can bid for what stands here. AI players sell nothing. */
  sells: boolean;
  /** Changes with every save. The next layout has to include it. */
  saved: number;
}

/** A piece in the answer of `empire_furn_mine`. */
export interface FurniturePiece {
  id: number;
  code: string;
  used: { x: number; y: number } | null;
}
