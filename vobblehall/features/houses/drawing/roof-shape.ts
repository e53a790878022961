import type { HouseDesign, HouseLevel, RoofStyle } from '../../../../records/houses/house-design.ts';
import { allCells, lkRects, type Rooms } from './rooms.ts';

/** How far a roof reaches beyond the walls, in cells. */
export const EAVES = 0.2;
/** How far a roof rises over each cell, in pixels. */
export const PITCH = 21;
/** Roofs beside a higher storey rise by so many cells at most, below its windows. */
const LOW_ROOF = 0.8;

/** The cells that lie below a roof. */
export type Covers = (x: number, y: number) => boolean;

interface Storey extends HouseLevel {
  index: number;
  rooms: Rooms;
}

export interface RoofPlan<S extends Storey = Storey> {
  storey: S;
  covers: Covers;
  /** Also where the house goes on above it: there it leans on a wall. */
  leansOn: Covers;
  style: RoofStyle;
  riseOf(u: number, v: number): number;
  /** Of its rise, lower roofs keep that much. */
  steep: number;
}

/** A roof over the highest storey that has walls, and lower ones over all rooms that the storeys above leave open. */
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

/** Storeys that have no walls yet add nothing to a house. */
export function highestBuilt<S extends HouseLevel>(storeys: readonly S[]): S | undefined {
  return storeys.findLast(({ w }) => w?.length) ?? storeys[0];
}

/** Whether the roof of a storey below hides a cell of one in which nobody has drawn walls yet. */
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

/** How far a pitched roof has risen at a point of the grid, as if it rose by one for each cell. */
function riseOver(covers: Covers, style: RoofStyle) {
  return style === 'hip' ? hip(covers) : gable(covers);
}

/** Which way leads out from under the roof at a corner or an edge; 0 and 0 below it. */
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

/** Rises from the long sides of each part of the house to a ridge, which runs on into the roof of a part that touches it. */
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
