import { CN } from '../../../records/plots.ts';
import { clockSeconds } from '../clock.ts';
import { TH, TW } from '../plots/grid.ts';
import { type Plot, ZEZO } from '../state.ts';
import { GR, GT, RD } from './projection.ts';
import type { Screen } from './screen.ts';

/** What a frame shows. */
export interface View {
  /** Of the screen, in CSS pixels. */
  width: number;
  height: number;
  /** Screen pixels for each world pixel, and device pixels for each screen pixel. */
  zoom: number;
  sharpness: number;
  /** The part of the world on screen and a little around it, in world pixels as they are seen. */
  left: number;
  top: number;
  right: number;
  bottom: number;
  /** What everything that moves goes by. */
  seconds: number;
  /** The main city's plots there, from back to front. Those below the screen are among them whose towers reach in. */
  plots: readonly SeenPlot[];
}

/** A plot, where its middle lies on the ground, and where that is seen on the turned map, in world pixels. */
export type SeenPlot = readonly [x: number, y: number, sx: number, sy: number, seenX: number, seenY: number];

/** As high as the tallest towers, in world pixels. */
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

/** The main city's plots from back to front whose buildings may be seen at a point of the world, in world pixels. */
export function plotsNear(x: number, y: number) {
  return plotsWithin(x - TW, y - 4 * TH, x + TW, y + 2 * TH + TOWERS);
}

/** Whether a point that `GP` gives is on screen, or right beside it. */
export function isSeen({ left, top, right, bottom }: View, x: number, y: number) {
  return x >= left && x <= right && y >= top && y <= bottom;
}

let rows: readonly SeenPlot[][] = [];
let turn = -1;

/** The main city's plots in rows from back to front, each from left to right, as the map is turned. */
function plotRows() {
  if (turn === GR.r) return rows;
  const filled: SeenPlot[][] = Array.from({ length: 2 * CN - 1 }, () => []);
  for (let x = 0; x < CN; x++)
    for (let y = 0; y < CN; y++) {
      const sx = ((x - y) * TW) / 2;
      const sy = ((x + y) * TH) / 2;
      filled[RD(x, y)]?.push([x, y, sx, sy, ...GT(sx, sy)]);
    }
  for (const row of filled) row.sort(([, , , , one], [, , , , other]) => one - other);
  rows = filled;
  turn = GR.r;
  return rows;
}

let last = { key: '', plots: [] as SeenPlot[] };

function plotsWithin(left: number, top: number, right: number, bottom: number) {
  const key = [left, top, right, bottom, GR.r].join();
  if (key === last.key) return last.plots;
  const plots: SeenPlot[] = [];
  const seen = plotRows();
  const nearest = Math.min(seen.length - 1, Math.floor((2 * bottom) / TH));
  for (let depth = Math.max(0, Math.ceil((2 * top) / TH)); depth <= nearest; depth++)
    for (const plot of seen[depth] as SeenPlot[]) if (plot[4] >= left && plot[4] <= right) plots.push(plot);
  last = { key, plots };
  return plots;
}
