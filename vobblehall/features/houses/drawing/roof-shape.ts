import type { HouseDesign, HouseLevel, RoofStyle } from '../../../../records/houses/house-design.ts';
import { allCells, lkRects, type Rooms } from './rooms.ts';

/** How far roofs reach beyond the walls, in cells. */
export const EAVES = 0.2;
/** Pixels that roofs rise for each cell. */
export const PITCH = 21;
/** The maximum rise of a roof beside a higher storey, in cells, to stay below its windows. */
const LOW_ROOF = 0.8;

export type Covers = (x: number, y: number) => boolean;

interface Storey extends HouseLevel {
  index: number;
  rooms: Rooms;
}

export interface RoofPlan<S extends Storey = Storey> {
  storey: S;
  covers: Covers;
  /** Like `covers`, but also true for cells with a higher storey, on whose wall the roof leans. */
  leansOn: Covers;
  style: RoofStyle;
  riseOf(u: number, v: number): number;
  /** The fraction of the usual rise that lower roofs have. */
  steep: number;
}

/** Returns a roof for the highest storey with walls, and lower ones for rooms with nothing above them. */
export function roofsOf<S extends Storey>({ roof }: HouseDesign, storeys: readonly S[]): RoofPlan<S>[] {
  const style = roof?.s ?? 'flat';
  if (style === 'none') return [];
  const top = highestBuilt(storeys);
  return storeys.flatMap((storey) => {
    if (!top || storey.index > top.index) return [];
    const above = storeys.find(({ index }) => index === storey.index + 1);
    const isBuiltOn: Covers = (x, y) =>
      storey !== top &&
      Boolean(above && (above.rooms.isRoom(x, y) || hasFloor(above, x, y) || hasStairs(storey, x, y)));
    const isBelow: Covers = (x, y) =>
      storey.w?.length ? storey.rooms.isRoom(x, y) : storey === top && hasFloor(storey, x, y);
    const covers: Covers = (x, y) => isBelow(x, y) && !isBuiltOn(x, y);
    if (!allCells().some(([x, y]) => covers(x, y))) return [];
    const leansOn: Covers = (x, y) => isBelow(x, y) || isBuiltOn(x, y);
    if (storey === top || style === 'flat')
      return { ...{ storey, covers, leansOn: covers, style, steep: 1 }, riseOf: riseOver(covers, style) };
    const rise = hip(leansOn);
    const highest = Math.max(
      ...allCells().map(([x, y]) => (covers(x, y) ? rise(x + 0.5, y + 0.5) + 0.5 : 0)),
    );
    const steep = Math.min(1, LOW_ROOF / highest);
    return { ...{ storey, covers, leansOn, style, steep }, riseOf: (u, v) => steep * rise(u, v) };
  });
}

/** Returns the highest storey with walls, or else the ground floor. */
export function highestBuilt<S extends HouseLevel>(storeys: readonly S[]): S | undefined {
  return storeys.findLast(({ w }) => w?.length) ?? storeys[0];
}

/** Whether the roof of a lower storey hides a cell of one that has no walls yet. */
export function isUnderRoof(
  roofs: readonly RoofPlan[],
  { index, w }: Pick<Storey, 'index' | 'w'>,
  x: number,
  y: number,
) {
  return !w?.length && roofs.some(({ storey, covers }) => storey.index < index && covers(x, y));
}

function hasFloor({ f }: HouseLevel, x: number, y: number) {
  return Boolean(f?.some(([u, v]) => u === x && v === y));
}

function hasStairs({ g }: HouseLevel, x: number, y: number) {
  return Boolean(g?.some(([u, v, code]) => u === x && v === y && code === 'stairs'));
}

/** Returns the rise of a pitched roof at any point of the grid, at one unit per cell. */
function riseOver(covers: Covers, style: RoofStyle) {
  return style === 'hip' ? hip(covers) : gable(covers);
}

/** Returns the direction that leads out from under the roof at a corner or an edge. Both are 0 for points below it. */
export function awayFrom(covers: Covers, u: number, v: number) {
  const missing = (dx: number, dy: number) => Number(!covers(Math.floor(u + dx), Math.floor(v + dy)));
  const [farLeft, farRight, nearLeft, nearRight] = [
    missing(-0.1, -0.1),
    missing(0.1, -0.1),
    missing(-0.1, 0.1),
    missing(0.1, 0.1),
  ];
  return [
    Math.sign(farRight + nearRight - farLeft - nearLeft),
    Math.sign(nearLeft + nearRight - farLeft - farRight),
  ] as const;
}

/** Rises evenly from every side. */
function hip(covers: Covers) {
  const open = allCells().filter(([x, y]) => !covers(x, y));
  return (u: number, v: number) => {
    const edge = Math.min(u, v, 10 - u, 10 - v);
    return open.reduce((nearest, [x, y]) => {
      const across = Math.max(x - u, u - x - 1, 0);
      return Math.min(nearest, Math.max(across, y - v, v - y - 1, 0));
    }, edge);
  };
}

/**
 * Rises from the long sides of each part of the house to a ridge, which continues into the roofs of adjoining parts.
 */
function gable(covers: Covers) {
  const parts = lkRects(covers).map(([left, top, right, bottom]) => {
    const isAlongX = right - left >= bottom - top;
    const [from, to, near, far] = isAlongX ? [left, right, top, bottom] : [top, bottom, left, right];
    const half = (far - near) / 2;
    const rows = Array.from({ length: far - near }, (_, row) => near + row);
    const goesOn = (along: number) =>
      rows.some((row) => (isAlongX ? covers(along, row) : covers(row, along)));
    return {
      isAlongX,
      near,
      far,
      from: from - (goesOn(from - 1) ? half : 0),
      to: to + (goesOn(to) ? half : 0),
    };
  });
  return (u: number, v: number) =>
    parts.reduce((highest, { isAlongX, near, far, from, to }) => {
      const [along, across] = isAlongX ? [u, v] : [v, u];
      const isBeyond = along < from || along > to;
      return isBeyond ? highest : Math.max(highest, Math.min(across - near, far - across));
    }, 0);
}
