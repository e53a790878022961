/** Korl Lakes: a lake inside a ring road, with 38 large lots around it and on the hills next to it. */

/** The first cell in the coordinates of the main city, and the columns and rows. */
export const LO = 300;
export const LNU = 136;
export const LN = 64;
/** The side of a lot in cells. */
export const LS = 10;

/** The centre of the lake, and its radius in each direction. */
export const LAKE = { u: 32, v: 32, across: 9.5, down: 8.5 };
/** The Builder Centre in the park: its centre, and how far it extends each way. */
export const CENTRE = { u: 44, v: 18, reach: 2.5 };
/** The first and the last column of the ring road, which are also its rows. */
export const RING = [14, 49] as const;
/** The column where the road of Lakeside Hills turns. */
const BEND = 121;
/** The row of the stream, from the lake to the edge of the map. */
const STREAM = 31;

/** The side that faces the road. */
type Face = 's' | 'n' | 'e' | 'w';

export interface LakesLot {
  id: number;
  u0: number;
  v0: number;
  face: Face;
  /** The line of the road at the end of the driveway. If missing, it is the ring road. */
  road?: number;
  isOnHills: boolean;
}

type Row = [face: Face, corners: [u0: number, v0: number][], road?: number];
const along = (columns: number[], v0: number) => columns.map((u0): [number, number] => [u0, v0]);
const WEST = [3, 15, 27, 39, 51];
const HILLS = [64, 75, 86, 97, 108];
const ROWS: Row[] = [
  ['s', along(WEST, 2)],
  ['n', along(WEST, 52)],
  ['e', [2, 2].map((u0, index): [number, number] => [u0, index ? 33 : 18])],
  ['w', [52, 52].map((u0, index): [number, number] => [u0, index ? 33 : 18])],
  ['s', along(HILLS, 2), 14],
  ['n', along(HILLS, 17), 14],
  ['s', along(HILLS, 37), 49],
  ['n', along(HILLS, 52), 49],
  ['w', [3, 17, 36, 52].map((v0): [number, number] => [124, v0]), BEND],
];

/** Sorted by id, from 1. */
export const LOTS: readonly LakesLot[] = ROWS.flatMap(([face, corners, road]) =>
  corners.map(([u0, v0]) => ({
    u0,
    v0,
    face,
    ...(road !== undefined && { road }),
    isOnHills: road !== undefined,
  })),
).map((lot, index) => ({ id: index + 1, ...lot }));

export function lkLot(id: number) {
  return LOTS[id - 1];
}

export function lotAt(u: number, v: number) {
  return LOTS.find(({ u0, v0 }) => u >= u0 && u < u0 + LS && v >= v0 && v < v0 + LS);
}

export function isCentre(u: number, v: number) {
  return Math.max(Math.abs(u - CENTRE.u), Math.abs(v - CENTRE.v)) <= CENTRE.reach;
}

/** The driveway: the cells between a lot and its road. */
export function lkDrive({ u0, v0, face, road }: LakesLot) {
  const [first, last] = RING;
  const line = (from: number, to: number) =>
    Array.from({ length: Math.max(0, to - from + 1) }, (_, step) => from + step);
  if (face === 's') return line(v0 + LS, (road ?? first) - 1).map((v) => [u0 + 4, v] as const);
  if (face === 'n') return line((road ?? last) + 1, v0 - 1).map((v) => [u0 + 4, v] as const);
  const cells = face === 'e' ? line(u0 + LS, first - 1) : line((road ?? last) + 1, u0 - 1);
  return cells.map((u) => [u, v0 + 4] as const);
}

const drives = new Set(LOTS.flatMap((lot) => lkDrive(lot).map(([u, v]) => `${u},${v}`)));

function isOnRing(u: number, v: number) {
  const [first, last] = RING;
  const isWithin = (cell: number) => cell >= first && cell <= last;
  return ((u === first || u === last) && isWithin(v)) || ((v === first || v === last) && isWithin(u));
}

/** Roads of Lakeside Hills. */
export function lkExtRoad(u: number, v: number) {
  const [first, last] = RING;
  if ((v === first || v === last) && u > last && u <= BEND) return true;
  return u === BEND && v >= first && v <= last;
}

/** Water, shore, road, lot, driveway, airstrip, park and field. */
export type Ground = 'w' | 's' | 'r' | 'L' | 'd' | 'a' | 'p' | 'f';

export function lkGround(u: number, v: number): Ground {
  const away = ((u - LAKE.u) / LAKE.across) ** 2 + ((v - LAKE.v) / LAKE.down) ** 2;
  if (away < 1.32) return away < 1 ? 'w' : 's';
  if (isOnRing(u, v) || lkExtRoad(u, v)) return 'r';
  const [first, last] = RING;
  if (Math.abs(v - STREAM) <= 1 && u > last) return v === STREAM ? 'w' : 's';
  if (lotAt(u, v)) return 'L';
  if (drives.has(`${u},${v}`)) return 'd';
  if (v >= 45 && v <= 46 && u >= 2 && u <= 12) return 'a';
  return u > first && u < last && v > first && v < last ? 'p' : 'f';
}
