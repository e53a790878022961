import type { ZezoTask } from '../../../../records/money/tasks.ts';
import { isCanal, isRail, isRoad, LANES } from '../../../../records/plots.ts';
import type { Plot } from '../../../map/state.ts';

/** Returns the corners of the shortest way along streets. */
export function earnPath({ ax, ay, bx = ax, by = ay }: ZezoTask): Plot[] {
  const [start, end] = [
    { x: ax, y: ay },
    { x: bx, y: by },
  ];
  const paths = LANES.flatMap((x) =>
    LANES.map((y) => [start, { x, y: ay }, { x, y }, { x: bx, y }, end]),
  ).filter(isDriven);
  const shortest = Math.min(...paths.map(lengthOf));
  return paths.find((path) => lengthOf(path) === shortest) ?? [start, end];
}

/** Returns the point at a fraction of the way, from 0 to 1. */
export function earnAlong(path: Plot[], share: number): Plot {
  let left = share * lengthOf(path);
  for (const [from, to] of legs(path)) {
    const length = distance(from, to);
    if (length && left <= length) {
      const part = left / length;
      return { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part };
    }
    left -= length;
  }
  return path[path.length - 1] as Plot;
}

function isDriven(path: Plot[]) {
  return legs(path).every(([from, to]) => {
    const length = distance(from, to);
    return Array.from({ length: length + 1 }, (_, step) => step / (length || 1)).every((part) =>
      isStreet(Math.round(from.x + (to.x - from.x) * part), Math.round(from.y + (to.y - from.y) * part)),
    );
  });
}

function isStreet(x: number, y: number) {
  return isRoad(x, y) && !isCanal(x, y) && !isRail(x, y);
}

function lengthOf(path: Plot[]) {
  return legs(path).reduce((sum, [from, to]) => sum + distance(from, to), 0);
}

function legs(path: Plot[]) {
  return path.slice(1).map((to, index) => [path[index] as Plot, to] as const);
}

/** Streets run along the axes, so there is no diagonal. */
function distance(from: Plot, to: Plot) {
  return Math.abs(to.x - from.x) + Math.abs(to.y - from.y);
}
