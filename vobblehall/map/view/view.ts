import { CN } from '../../../records/plots.ts';
import { clockSeconds } from '../clock.ts';
import { TH, TW } from '../plots/grid.ts';
import { type Plot, ZEZO } from '../state.ts';
import { GR, GT, RD } from './projection.ts';
import type { Screen } from './screen.ts';

export interface View {
  /** The size of the screen in CSS pixels. */
  width: number;
  height: number;
  /** CSS pixels for each world pixel, and device pixels for each CSS pixel. */
  zoom: number;
  sharpness: number;
  /** The visible part with a small margin, in world pixels after rotation. */
  left: number;
  top: number;
  right: number;
  bottom: number;
  /** The time for animations. */
  seconds: number;
  /** The main city's plots from back to front, including those below the screen whose towers reach into it. */
  plots: readonly RotatedPlot[];
}

/** A plot, with its middle in world pixels before and after rotation. */
export type RotatedPlot = readonly [
  x: number,
  y: number,
  sx: number,
  sy: number,
  rotatedX: number,
  rotatedY: number,
];

/** The height of the tallest towers, in world pixels. */
const TOWERS = 300;

export function viewOf({ width, height }: Screen, { x, y }: Plot, sharpness: number): View {
  const { zoom } = ZEZO;
  const left = -x / zoom - TW;
  const top = -y / zoom - 4 * TH;
  const right = (width - x) / zoom + TW;
  const bottom = (height - y) / zoom + 2 * TH;
  const plots = plotsWithin(left, top, right, bottom + TOWERS);
  return { width, height, zoom, sharpness, left, top, right, bottom, seconds: clockSeconds(), plots };
}

/** The main city's plots whose buildings may be visible at a point in world pixels, from back to front. */
export function plotsNear(x: number, y: number) {
  return plotsWithin(x - TW, y - 4 * TH, x + TW, y + 2 * TH + TOWERS);
}

/** Whether a point from `GP` is on screen, or near it. */
export function isVisible({ left, top, right, bottom }: View, x: number, y: number) {
  return x >= left && x <= right && y >= top && y <= bottom;
}

let rows: readonly RotatedPlot[][] = [];
let rowsTurn = -1;

/** The main city's plots after rotation, in rows from back to front, each from left to right. */
function plotRows() {
  if (rowsTurn === GR.r) return rows;
  const filled: RotatedPlot[][] = Array.from({ length: 2 * CN - 1 }, () => []);
  for (let x = 0; x < CN; x++)
    for (let y = 0; y < CN; y++) {
      const sx = ((x - y) * TW) / 2;
      const sy = ((x + y) * TH) / 2;
      filled[RD(x, y)]?.push([x, y, sx, sy, ...GT(sx, sy)]);
    }
  for (const row of filled) row.sort(([, , , , one], [, , , , other]) => one - other);
  rows = filled;
  rowsTurn = GR.r;
  return rows;
}

let last = { key: '', plots: [] as RotatedPlot[] };

function plotsWithin(left: number, top: number, right: number, bottom: number) {
  const key = [left, top, right, bottom, GR.r].join();
  if (key === last.key) return last.plots;
  const plots: RotatedPlot[] = [];
  const allRows = plotRows();
  const nearest = Math.min(allRows.length - 1, Math.floor((2 * bottom) / TH));
  for (let depth = Math.max(0, Math.ceil((2 * top) / TH)); depth <= nearest; depth++)
    for (const plot of allRows[depth] as RotatedPlot[])
      if (plot[4] >= left && plot[4] <= right) plots.push(plot);
  last = { key, plots };
  return plots;
}
