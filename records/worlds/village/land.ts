/** The land between the homes of the Village: roads, lanes, a lake, fields, farmyards and an airstrip. */
import { type Cell, VILLAGES } from './layout.ts';

export const LAKE = { u: 35.5, v: 37, across: 4.6, down: 4 };

/** Below 1 in the water. The shore is just above that. */
export function fromLake(u: number, v: number) {
  return ((u - LAKE.u) / LAKE.across) ** 2 + ((v - LAKE.v) / LAKE.down) ** 2;
}

export function isLake(u: number, v: number) {
  return fromLake(u, v) < 1;
}

/** The first cell, and the columns and rows. */
export const STRIP = [34, 45, 12, 2] as const;

export type Crop = 'wheat' | 'rows' | 'pumpkin' | 'corn' | 'tomato';
export const FIELDS: readonly (readonly [u: number, v: number, w: number, h: number, crop: Crop])[] = [
  [30, 2, 13, 8, 'wheat'],
  [7, 18, 10, 8, 'rows'],
  [30, 25, 7, 5, 'pumpkin'],
  [50, 2, 9, 6, 'wheat'],
  [50, 26, 7, 6, 'corn'],
  [4, 50, 9, 6, 'tomato'],
  [16, 53, 8, 5, 'rows'],
  [30, 52, 10, 5, 'wheat'],
  [50, 48, 7, 5, 'pumpkin'],
];

/** Control points of the dirt roads. */
const TURNS = [
  '46,21 49,20 53,18.5 57,19 59,20',
  '41,43.4 44,43.3 47,43.8 51,43.6 55,42 59,42',
  '25,37 23.5,42 21,47 16,50 10,48 4,47.5 0,48',
  '21,47 24,51 29,50 31.4,47.8 32.3,45.2 35.4,43.4 41,43.4',
  '24,9 27,9.6 28.6,13 25.5,16.8 21.2,18.8 22,21',
  '22,21 19.2,24 21,28 25.8,30.6 27.6,34 25,37',
  '1,37 3.2,32 1.2,27 4,22 2,16.5 3.2,12.5 0,9',
  '46,21 45.2,27 43,31 44.6,37.5 43.2,41.4 41,43.4',
];

function cellsOf(text: string) {
  return text.split(' ').map((cell) => cell.split(',').map(Number) as [u: number, v: number]);
}

/** A Catmull-Rom spline through the points, with `steps` points per segment. */
export function vCR(points: readonly Cell[], steps: number): Cell[] {
  const at = (index: number) => points[Math.min(points.length - 1, Math.max(0, index))] as Cell;
  const path = points.slice(1).flatMap((_, index) =>
    Array.from({ length: steps }, (_, step): Cell => {
      const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
      const t = step / steps;
      const between = (axis: 0 | 1) =>
        0.5 *
        (2 * from[axis] +
          (to[axis] - before[axis]) * t +
          (2 * before[axis] - 5 * from[axis] + 4 * to[axis] - after[axis]) * t ** 2 +
          (3 * from[axis] - before[axis] - 3 * to[axis] + after[axis]) * t ** 3);
      return [between(0), between(1)];
    }),
  );
  return [...path, at(points.length - 1)];
}

const ROADS = TURNS.map((turns) => vCR(cellsOf(turns), 10));
const LANES = VILLAGES.map(({ u, v }) =>
  vCR(
    [
      [u - 12, v],
      [u + 12, v],
    ],
    24,
  ),
);

/** The dirt roads between the villages. */
export function vPaths() {
  return ROADS;
}

export function villageLanes() {
  return LANES;
}

/** Permanent objects by the name of their sprite. Those after the stroke are mirrored. */
const FEATURES: Record<string, string> = {
  v_church: '1,7 23,23 2,35',
  v_well: '2,11 24,19 3,39',
  v_stall: '22,7 44,19 23,35 | 23,11 45,23 24,39',
  v_windmill: '28,4 5,28',
  v_barn: '18,16 53,12 | 12,57',
  v_dock: '30,37',
  v_cottage: '49,38',
  k_coop: '57,11 8,57',
  k_stable: '27,57 | 57,15',
  k_silo: '51,10 52,9 14,56',
  k_haystack: '55,15 10,58',
  k_hay: '54,16 | 52,15 30,58',
  k_windpump: '58,9 4,57',
  k_trough: '55,11',
  k_feed: '56,13',
  k_barrow: '51,13',
  k_milk: '54,10',
  k_gate: '50,17',
  k_fork: '53,16',
  k_wfence:
    '49,8 50,8 51,8 52,8 53,8 54,8 55,8 56,8 57,8 58,8 49,17 51,17 52,17 53,17 54,17 55,17 56,17 57,17 58,17',
  k_fountain: '55,38',
  k_bakery: '52,35',
  k_flowershop: '| 58,35',
  k_thatched: '58,40 36,58 | 52,40',
  k_shed: '50,41 | 39,58',
  k_lantern: '54,36 56,40 41,52',
  k_bench: '53,38 | 57,37',
  k_mailbox: '51,37',
  k_sign: '47,45 22,48',
  k_arbor: '55,34',
  k_birdhouse: '59,37',
  k_vegbed: '49,35',
  k_can: '50,35',
  k_logbench: '33,58',
};

export interface Feature {
  code: string;
  u: number;
  v: number;
  isMirrored: boolean;
}

const STANDING = Object.entries(FEATURES).flatMap(([code, places]) =>
  places
    .split('|')
    .flatMap((side, index) =>
      cellsOf(side.trim()).map(([u, v]): Feature => ({ code, u, v, isMirrored: index > 0 })),
    ),
);

export function villageFeatures() {
  return STANDING;
}

/** Objects with a small square around them: wells, churches, a fountain and market stalls. */
export const villageSquares = STANDING.filter(({ code }) =>
  ['v_well', 'v_stall', 'v_church', 'k_fountain'].includes(code),
);
