import { plotKey } from '../../../../records/plots.ts';
import type { Plot } from '../../../map/state.ts';
import { isFixed, onRoad } from '../../land/building-rules.ts';
import { coveredBy, hasRoad, ownLand, wantsRoad } from './own-land.ts';

export interface RoadPlanResult {
  /** Plots for new roads, in an order in which each is connected. */
  tiles: Plot[];
  /** How many buildings will get a road. */
  ok: number;
  /** Buildings that can't be reached over the player's own empty plots. */
  fail: Plot[];
  need: number;
}

const MAX_LENGTH = 6;

interface Step extends Plot {
  before?: Step;
  length: number;
}

function adjacentTo({ x, y }: Plot): Plot[] {
  return [
    { x: x + 1, y },
    { x: x - 1, y },
    { x, y: y + 1 },
    { x, y: y - 1 },
  ];
}

/** Finds the shortest road for each of the player's buildings without one. Only uses plots where roads can be built. */
export function roadPlan(): RoadPlanResult {
  const own = ownLand();
  const free = new Set(own.filter((tile) => !tile.item && !isFixed(tile)).map(({ x, y }) => plotKey(x, y)));
  const planned = new Map<string, Plot>();
  const touches = (plot: Plot) =>
    onRoad(plot.x, plot.y) || adjacentTo(plot).some(({ x, y }) => planned.has(plotKey(x, y)));
  const needing = own
    .filter((tile) => wantsRoad(tile) && !hasRoad(tile))
    .sort((one, other) => one.x - other.x || one.y - other.y);
  const fail: Plot[] = [];
  for (const building of needing) {
    const covered = coveredBy(building);
    if (covered.some(touches)) continue;
    const path = shortestPath(covered, free, touches);
    if (!path) fail.push({ x: building.x, y: building.y });
    for (const { x, y } of path ?? []) {
      planned.set(plotKey(x, y), { x, y });
      free.delete(plotKey(x, y));
    }
  }
  return { tiles: [...planned.values()], ok: needing.length - fail.length, fail, need: needing.length };
}

/** From the road to the building, so that each new plot is connected. */
function shortestPath(building: Plot[], free: Set<string>, touches: (plot: Plot) => boolean) {
  const visited = new Set<string>();
  const steps: Step[] = [];
  const visitFrom = (from: Plot, length: number, before?: Step) => {
    for (const { x, y } of adjacentTo(from)) {
      const key = plotKey(x, y);
      if (!free.has(key) || visited.has(key)) continue;
      visited.add(key);
      steps.push({ x, y, length, ...(before && { before }) });
    }
  };
  for (const plot of building) visitFrom(plot, 1);
  // The loop also visits steps that are added meanwhile.
  for (const step of steps) {
    if (touches(step)) return pathFrom(step);
    if (step.length < MAX_LENGTH) visitFrom(step, step.length + 1, step);
  }
}

function pathFrom(end: Step) {
  const path: Plot[] = [];
  for (let step: Step | undefined = end; step; step = step.before) path.push(step);
  return path;
}
