import type { PlotTile } from '../../../records/city.ts';
import { CN, plotKey } from '../../../records/plots.ts';
import { inColumns } from '../pictures/cached-sprites.ts';
import { TH, TW } from '../plots/grid.ts';
import { cachedPerCity } from '../plots/signatures.ts';
import type { Surface } from '../shapes/paint.ts';
import { type Plot, ZEZO } from '../state.ts';
import { GR, GT, RD } from '../view/projection.ts';

/**
 * The vertical strip of a large building above one of its plots. Each strip is sorted by its own depth, so that it
 * overlaps neighbouring buildings and passing cars correctly.
 */
export interface BuildingStrip {
  tile: PlotTile;
  /** Horizontal bounds, in world pixels from the middle of the plot. */
  from: number;
  to: number;
  /** Offset to the middle of the building's front plot. */
  dx: number;
  dy: number;
}

/** The plots that a building covers in each direction. */
export function sizeOf({ item }: Pick<PlotTile, 'item'>) {
  return (item && ZEZO.byCode[item]?.size) || 1;
}

/** The building that covers a plot. Its record belongs to the plot with the largest x and y. */
export function bigAnchor({ x, y }: Plot) {
  return covered().get(plotKey(x, y));
}

const covered = cachedPerCity(() => {
  const all = new Map<string, PlotTile>();
  for (const tile of Object.values(ZEZO.map)) {
    const size = sizeOf(tile);
    if (size > 1) for (const { x, y } of plotsOf(tile, size)) all.set(plotKey(x, y), tile);
  }
  return all;
});

/** The strip above a plot: null if other strips hide it, undefined if there is no large building. */
export function stripAt(x: number, y: number): BuildingStrip | null | undefined {
  const byTurn = strips();
  const cached = byTurn.get(GR.r) ?? allStrips();
  byTurn.set(GR.r, cached);
  return cached.get(x * CN + y);
}

const strips = cachedPerCity(() => new Map<number, Map<number, BuildingStrip | null>>());

function allStrips() {
  const all = new Map<number, BuildingStrip | null>();
  for (const tile of Object.values(ZEZO.map)) {
    const size = sizeOf(tile);
    if (size > 1 && tile.x < CN) for (const [plot, part] of stripsOf(tile, size)) all.set(plot, part);
  }
  return all;
}

export function plotsOf({ x, y }: Plot, size: number): Plot[] {
  return Array.from({ length: size * size }, (_, index) => ({
    x: x - (index % size),
    y: y - Math.floor(index / size),
  }));
}

function stripsOf(tile: PlotTile, size: number) {
  const plots = plotsOf(tile, size).map(({ x, y }) => {
    const [rotatedX, rotatedY] = GT(((x - y) * TW) / 2, ((x + y) * TH) / 2);
    return { key: x * CN + y, depth: RD(x, y), rotatedX, rotatedY };
  });
  const front = plots.reduce((one, other) => (other.depth > one.depth ? other : one));
  return plots.map(({ key, depth, rotatedX, rotatedY }): [number, BuildingStrip | null] => {
    const dx = front.rotatedX - rotatedX;
    const aside = (-2 * dx) / TW;
    if (front.depth - depth !== Math.abs(aside)) return [key, null];
    const isLast = Math.abs(aside) === size - 1;
    const outer = isLast ? Number.POSITIVE_INFINITY : TW / 2;
    const from = aside > 0 ? 0 : -outer;
    const to = aside < 0 ? 0 : outer;
    return [key, { tile, from, to, dx, dy: front.rotatedY - rotatedY }];
  });
}

/** Clips to columns of whole pixels, as a seam would show between two strips otherwise. */
export function withinColumns(surface: Surface, from: number, to: number, draw: () => void) {
  const { a, b, c, d, e, f } = surface.getTransform();
  const { width, height } = surface.canvas;
  const left = Math.round(Math.max(0, a * from + e));
  const right = Math.round(Math.min(width, a * to + e));
  if (right <= left) return;
  surface.save();
  surface.resetTransform();
  surface.beginPath();
  surface.rect(left, 0, right - left, height);
  surface.clip();
  surface.setTransform(a, b, c, d, e, f);
  inColumns(left, right, draw);
  surface.restore();
}
