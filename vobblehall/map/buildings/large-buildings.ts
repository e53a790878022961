import type { PlotTile } from '../../../records/city.ts';
import { CN, plotKey } from '../../../records/plots.ts';
import { inColumns } from '../pictures/fitted-pictures.ts';
import { TH, TW } from '../plots/grid.ts';
import { untilItChanges } from '../plots/signatures.ts';
import type { Surface } from '../shapes/paint.ts';
import { type Plot, ZEZO } from '../state.ts';
import { GR, GT, RD } from '../view/projection.ts';

/**
 * The part of a large building that is seen above one of its plots: a strip from the ground to the roof. Each takes
 * its own turn from back to front, so that whoever passes the building, and every house beside it, is hidden or seen
 * as it should be.
 */
export interface Part {
  tile: PlotTile;
  /** The columns that it covers, in world pixels from the middle of its plot. */
  from: number;
  to: number;
  /** The way from there to the middle of the building's frontmost plot. */
  dx: number;
  dy: number;
}

/** How many plots a building covers, along x as along y. */
export function sizeOf({ item }: Pick<PlotTile, 'item'>) {
  return (item && ZEZO.byCode[item]?.size) || 1;
}

/** The record of the large building that covers a plot, and lies on its front corner. */
export function bigAnchor({ x, y }: Plot) {
  return covered().get(plotKey(x, y));
}

const covered = untilItChanges(() => {
  const all = new Map<string, PlotTile>();
  for (const tile of Object.values(ZEZO.map)) {
    const size = sizeOf(tile);
    if (size > 1) for (const { x, y } of plotsOf(tile, size)) all.set(plotKey(x, y), tile);
  }
  return all;
});

/** What a large building shows above a plot: null where other parts hide it, nothing where none stands. */
export function partAt(x: number, y: number): Part | null | undefined {
  const byTurn = parts();
  const known = byTurn.get(GR.r) ?? allParts();
  byTurn.set(GR.r, known);
  return known.get(x * CN + y);
}

const parts = untilItChanges(() => new Map<number, Map<number, Part | null>>());

function allParts() {
  const all = new Map<number, Part | null>();
  for (const tile of Object.values(ZEZO.map)) {
    const size = sizeOf(tile);
    if (size > 1 && tile.x < CN) for (const [plot, part] of partsOf(tile, size)) all.set(plot, part);
  }
  return all;
}

/** The record of a large building lies on its plot with the largest x and y. */
export function plotsOf({ x, y }: Plot, size: number): Plot[] {
  return Array.from({ length: size * size }, (_, index) => ({
    x: x - (index % size),
    y: y - Math.floor(index / size),
  }));
}

function partsOf(tile: PlotTile, size: number) {
  const plots = plotsOf(tile, size).map(({ x, y }) => {
    const [seenX, seenY] = GT(((x - y) * TW) / 2, ((x + y) * TH) / 2);
    return { key: x * CN + y, depth: RD(x, y), seenX, seenY };
  });
  const front = plots.reduce((one, other) => (other.depth > one.depth ? other : one));
  return plots.map(({ key, depth, seenX, seenY }): [number, Part | null] => {
    const dx = front.seenX - seenX;
    const aside = (-2 * dx) / TW;
    if (front.depth - depth !== Math.abs(aside)) return [key, null];
    const isLast = Math.abs(aside) === size - 1;
    const outer = isLast ? Number.POSITIVE_INFINITY : TW / 2;
    const from = aside > 0 ? 0 : -outer;
    const to = aside < 0 ? 0 : outer;
    return [key, { tile, from, to, dx, dy: front.seenY - seenY }];
  });
}

/** Draws within these columns only, on whole pixels: on others a seam would show between two parts. */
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
