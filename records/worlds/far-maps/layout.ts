/** Vude Dadu and Vuvu Rud: twenty lots each between their streets, and sites for landmarks next to them. */

/** The first cell in the coordinates of the main city, and the cells per side, for both maps. */
export const XO = 500;
export const XN = 40;

/** Vude Dadu lies in the snow. Vuvu Rud lies at a bay where it is always night. */
export type FarMap = 'snow' | 'neon';

/** The maps' world numbers, in both directions. */
export const XWORLD = { snow: 5, neon: 6 } as const;
export const XMAP: Readonly<Record<number, FarMap>> = { 5: 'snow', 6: 'neon' };
export const XNAME: Readonly<Record<FarMap, string>> = { snow: 'Vude Dadu', neon: 'Vuvu Rud' };

export interface XSpot {
  /** Below 100 for lots. Players see the last two digits. */
  slot: number;
  code?: string;
  /** The first cell, and the size in cells. */
  u0: number;
  v0: number;
  du: number;
  dv: number;
}

/** The columns and rows of the streets. */
export const XCOLUMNS = [5, 10, 15, 20, 25, 30];
export const XROWS = [13, 18, 23, 28, 33];

/** The same for both maps. */
export const XLOTS: readonly XSpot[] = Array.from({ length: 20 }, (_, index) => ({
  slot: index + 1,
  u0: 6 + 5 * (index % 5),
  v0: 14 + 5 * Math.floor(index / 5),
  du: 4,
  dv: 4,
}));

function row(code: string, first: number, count: number, place: (index: number) => Omit<XSpot, 'slot'>) {
  return Array.from({ length: count }, (_, index): XSpot => ({ slot: first + index, code, ...place(index) }));
}

/** Ski lifts on the slope, marinas in the bay, and arenas on the plaza. */
export const XMARK: Readonly<Record<FarMap, readonly XSpot[]>> = {
  snow: row('skilift', 101, 10, (index) => ({ u0: 4 + 3 * index, v0: 3, du: 2, dv: 9 })),
  neon: [
    ...row('marina', 101, 10, (index) => ({ u0: 32, v0: 14 + 2 * index, du: 6, dv: 1 })),
    ...row('arena', 201, 5, (index) => ({ u0: 3 + 6 * index, v0: 3, du: 5, dv: 5 })),
  ],
};

export function xLot(map: FarMap, slot: number) {
  return (slot < 100 ? XLOTS : XMARK[map]).find((spot) => spot.slot === slot);
}

function covers({ u0, v0, du, dv }: XSpot, u: number, v: number) {
  return u >= u0 && u < u0 + du && v >= v0 && v < v0 + dv;
}

/** The lot or site that a cell belongs to. */
export function xLotAt(map: FarMap, u: number, v: number) {
  return [...XLOTS, ...XMARK[map]].find((spot) => covers(spot, u, v));
}

/** The same for both maps. */
export function isStreet(u: number, v: number) {
  const isWithin = u >= 5 && u <= 30 && v >= 13 && v <= 33;
  return isWithin && (XCOLUMNS.includes(u) || XROWS.includes(v));
}

/** Lot, street, ski slope, helipad, frozen lake, bay, plaza, and free land. */
export type XGround = 'L' | 'r' | 'slope' | 'heli' | 'ice' | 'sea' | 'plaza' | 'f';

export function xGround(map: FarMap, u: number, v: number): XGround {
  if (XLOTS.some((lot) => covers(lot, u, v))) return 'L';
  if (isStreet(u, v)) return 'r';
  if (map === 'neon') {
    if (u >= 32) return 'sea';
    return v <= 11 && u >= 2 ? 'plaza' : 'f';
  }
  if (v <= 12 && u >= 2 && u <= 34) return 'slope';
  if (u >= 33 && v >= 26 && v <= 31) return 'heli';
  const away = ((u - 36) / 3.6) ** 2 + ((v - 19) / 4.4) ** 2;
  return u >= 32 && away < 1 ? 'ice' : 'f';
}
