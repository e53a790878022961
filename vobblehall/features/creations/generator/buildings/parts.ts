/** Parts that buildings share. They are complete on all four sides, as players can turn the model. */
import type { VoxelDescription } from '../description.ts';
import type { VoxelKit } from '../kit.ts';
import { darker } from '../tones.ts';

/** Layers per floor of a glass building. */
const STOREY = 3;

export type Plan = readonly [x0: number, y0: number, x1: number, y1: number];

export const inset = ([x0, y0, x1, y1]: Plan, by: number): Plan => [x0 + by, y0 + by, x1 - by, y1 - by];

export function block({ box }: VoxelKit, [x0, y0, x1, y1]: Plan, z0: number, z1: number, pair: number) {
  box(x0, y0, z0, x1, y1, z1, pair);
}

/** Returns panes in the colour that the wish gives to windows, with a darker room behind them. */
export function glazing({ pi }: VoxelKit, { parts }: VoxelDescription) {
  const colour = parts.windows;
  return colour ? { pane: pi(colour, 'glass'), room: pi(darker(colour, 0.25)) } : {};
}

interface Windows {
  /** The distance from one window to the next, in cells. */
  every?: number;
  wide?: number;
  pane?: number;
  /** The colour behind the pane. */
  room?: number;
}

/** Returns where windows start along a wall, with the same space at both ends. */
function places(from: number, to: number, every: number, wide: number) {
  const count = Math.max(1, Math.floor((to - from - 2 + every - wide) / every));
  const start = from + Math.floor((to - from - (count * every - every + wide)) / 2);
  return Array.from({ length: count }, (_, index) => start + index * every);
}

export function windows(kit: VoxelKit, plan: Plan, z0: number, z1: number, options: Windows = {}) {
  const { every = 3, wide = 2, pane = kit.pi('#8fd0ff', 'glass'), room = kit.pi('#2c5d94') } = options;
  const [x0, y0, x1, y1] = plan;
  block(kit, inset(plan, 1), z0, z1, room);
  // An empty layer behind each pane. Without it, the smooth renderer would look through the whole building.
  const layers = [pane, 0];
  for (const [depth, pair] of layers.entries()) {
    for (const x of places(x0, x1, every, wide))
      for (const y of [y0 + depth, y1 - 1 - depth]) kit.box(x, y, z0, x + wide, y + 1, z1, pair);
    for (const y of places(y0, y1, every, wide))
      for (const x of [x0 + depth, x1 - 1 - depth]) kit.box(x, y, z0, x + 1, y + wide, z1, pair);
  }
}

/** Builds a pitched roof with eaves, and walls up to its ridge. Returns the layer above it. */
export function pitchedRoof(kit: VoxelKit, [x0, y0, x1, y1]: Plan, z0: number, roof: number, wall: number) {
  const isAlongX = x1 - x0 >= y1 - y0;
  const above = kit.gable(x0 - 1, y0 - 1, x1 + 1, y1 + 1, z0, roof, isAlongX);
  const half = ((isAlongX ? y1 - y0 : x1 - x0) + 2) / 2;
  /** Fills a cell's depth below the slopes at both ends. */
  const fillEnds = (ends: readonly [number, number], up: number, pair: number) => {
    for (const end of ends)
      if (isAlongX) kit.box(end, y0 + 1 + up, z0 + up, end + 1, y1 - 1 - up, z0 + up + 1, pair);
      else kit.box(x0 + 1 + up, end, z0 + up, x1 - 1 - up, end + 1, z0 + up + 1, pair);
  };
  const [from, to] = isAlongX ? [x0, x1] : [y0, y1];
  for (let up = 0; up + 2 < half; up++) {
    fillEnds([from - 1, to], up, 0);
    fillEnds([from, to - 1], up, wall);
  }
  return above;
}

export function parapet(kit: VoxelKit, [x0, y0, x1, y1]: Plan, z: number, pair: number, high = 1) {
  kit.shell(x0, y0, z, x1, y1, z + high, pair);
}

export function awning(
  { box }: VoxelKit,
  x0: number,
  x1: number,
  y: number,
  z: number,
  deep: number,
  cloths: [number, number],
) {
  for (let x = x0; x < x1; x++)
    for (let out = 0; out < deep; out++)
      box(
        x,
        y + out,
        z - Math.floor(out / 1.5),
        x + 1,
        y + out + 1,
        z - Math.floor(out / 1.5) + 1,
        cloths[Math.floor((x - x0) / 2) % 2] as number,
      );
}

interface GlassWalls {
  pane: number;
  frame: number;
  /** Cells between two posts. */
  posts: number;
  /** The colour behind the panes. */
  room?: number;
}

/** Builds glass walls with floors and posts, around a core that hides the sky behind the building. */
export function glassWalls(
  kit: VoxelKit,
  plan: Plan,
  z0: number,
  z1: number,
  { pane, frame, posts, room = kit.pi('#2f7fe0') }: GlassWalls,
) {
  const [x0, y0, x1, y1] = plan;
  block(kit, plan, z0, z1, pane);
  block(kit, inset(plan, 1), z0, z1, 0);
  block(kit, inset(plan, 2), z0, z1, room);
  for (let z = z0; z < z1; z += STOREY) block(kit, plan, z, z + 1, frame);
  const columns = (from: number, to: number) => {
    const count = Math.max(1, Math.round((to - from) / posts));
    return Array.from({ length: count + 1 }, (_, index) =>
      Math.round(from + (index * (to - from - 1)) / count),
    );
  };
  const [across, along] = [columns(x0, x1), columns(y0, y1)];
  const put = (xs: number[], ys: number[], depth: number, pair: number) => {
    for (const x of xs)
      for (const y of [y0 + depth, y1 - 1 - depth]) kit.box(x, y, z0, x + 1, y + 1, z1, pair);
    for (const y of ys)
      for (const x of [x0 + depth, x1 - 1 - depth]) kit.box(x, y, z0, x + 1, y + 1, z1, pair);
  };
  put(across, along, 0, frame);
  // A wall behind each post separates the rooms. Without it, a dark room would show the light of the next one.
  put(across.slice(1, -1), along.slice(1, -1), 1, room);
}
