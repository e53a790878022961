/** The Village: 24 homes with large gardens, eight in each of three villages, along their lanes. */

/** The first cell in the coordinates of the main city, and the cells per side. */
export const VO = 200;
export const VN = 60;

export type HomeSize = 'S' | 'M' | 'L';
export type Cell = readonly [u: number, v: number];

export const VSZ: Record<HomeSize, string> = { S: 'Cottage', M: 'Farmhouse', L: 'Manor' };

/** Per player. */
export const MAX_HOMES = 2;

/** The three villages in the order of their numbers, with the centre of each lane. */
export const VILLAGES = [
  { name: 'Maple Hollow', u: 12, v: 9 },
  { name: 'Willow Brook', u: 34, v: 21 },
  { name: 'Oak Ridge', u: 13, v: 37 },
] as const;

/** Columns, and rows of garden. */
const SIZES: Record<HomeSize, readonly [w: number, h: number]> = { S: [3, 2], M: [3, 3], L: [4, 3] };
/** The homes north and south of the lane, the same in every village. */
const SIDES = [
  [-1, 'SMLS'],
  [1, 'MSSM'],
] as const;

export interface VillageLot {
  /** 1 to 24. */
  id: number;
  /** 1 to 3. */
  village: number;
  size: HomeSize;
  /** The first column, the number of columns, and the rows of garden. */
  u0: number;
  w: number;
  h: number;
  /** The cell of the house. */
  hu: number;
  hv: number;
  /** The first row of the garden. */
  gv0: number;
  /** The first and the last row of the lot. */
  v0: number;
  v1: number;
  /** The row of the lane, and the side on which the lot lies: -1 for north. */
  cv: number;
  dir: -1 | 1;
}

const LOTS: readonly VillageLot[] = VILLAGES.flatMap((village, index) =>
  SIDES.flatMap(([dir, sizes]) => {
    let next = village.u - 8;
    return Array.from(sizes, (letter) => {
      const size = letter as HomeSize;
      const u0 = next;
      next += SIZES[size][0] + 1;
      return lotOf(index + 1, size, u0, village.v, dir);
    });
  }),
).map((lot, index) => ({ id: index + 1, ...lot }));

/** Seen from the lane, a lot has a front row, the row of the house, and the garden. */
function lotOf(village: number, size: HomeSize, u0: number, cv: number, dir: -1 | 1): Omit<VillageLot, 'id'> {
  const [w, h] = SIZES[size];
  const isNorth = dir < 0;
  return {
    village,
    size,
    u0,
    w,
    h,
    hu: u0 + Math.floor(w / 2),
    hv: cv + 2 * dir,
    gv0: isNorth ? cv - 2 - h : cv + 3,
    v0: isNorth ? cv - 2 - h : cv + 1,
    v1: isNorth ? cv - 1 : cv + 2 + h,
    cv,
    dir,
  };
}

export function vLots() {
  return LOTS;
}

export function vLot(id: number) {
  return LOTS[id - 1];
}

export function homeAt(u: number, v: number) {
  return LOTS.find(({ u0, w, v0, v1 }) => u >= u0 && u < u0 + w && v >= v0 && v <= v1);
}

export function bedsOf({ w, h }: VillageLot) {
  return w * h;
}

/** The cell of a garden bed. Beds are numbered from 1, starting next to the house. */
export function vBed({ u0, w, cv, dir }: VillageLot, bed: number): Cell {
  return [u0 + ((bed - 1) % w), cv + dir * (3 + Math.floor((bed - 1) / w))];
}

/** The number of the bed in a cell of the lot. 0 outside of the garden. */
export function bedAt({ u0, w, h, cv, dir }: VillageLot, u: number, v: number) {
  const row = dir * (v - cv) - 3;
  return row >= 0 && row < h && u >= u0 && u < u0 + w ? row * w + (u - u0) + 1 : 0;
}

/** Cells for decorations, from spot 1: next to the house, and at both ends of the front row. */
export function vDecoSlots({ u0, w, hu, hv, cv, dir }: VillageLot): Cell[] {
  const others = Array.from({ length: w }, (_, column) => u0 + column).filter((u) => u !== hu);
  return [...others.map((u): Cell => [u, hv]), [u0, cv + dir], [u0 + w - 1, cv + dir]];
}
