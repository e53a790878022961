import { CN } from '../../../records/plots.ts';
import { clockSeconds } from './clock.ts';
import { TH, TW } from './grid.ts';
import { GR, GT, RD } from './projection.ts';
import type { Screen } from './screen.ts';
import { type Plot, ZEZO } from './state.ts';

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
  /** The main city's plots there, from back to front. Those beyond the edge are among them whose buildings reach in. */
  plots: readonly SeenPlot[];
}

/** A plot, where its middle lies on the ground, and where that is seen on the turned map, in world pixels. */
export type SeenPlot = readonly [x: number, y: number, sx: number, sy: number, seenX: number, seenY: number];

/** How far buildings reach beyond their plots, in world pixels. */
const BESIDE = 230;
const ABOVE = 240;
const BELOW = 120;

export function viewOf({ width, height }: Screen, { x, y }: Plot, sharpness: number): View {
  const { zoom, world } = ZEZO;
  const left = -x / zoom - TW;
  const top = -y / zoom - 4 * TH;
  const right = (width - x) / zoom + TW;
  const bottom = (height - y) / zoom + 2 * TH;
  const plots = world ? [] : plotsWithin(left, top, right, bottom);
  return { width, height, zoom, sharpness, left, top, right, bottom, seconds: clockSeconds(), plots };
}

let ordered: { turn: number; plots: readonly SeenPlot[] } | undefined;

/** All plots of the main city from back to front, as the map is turned. */
export function allPlots() {
  if (ordered?.turn !== GR.r) ordered = { turn: GR.r, plots: fromBackToFront() };
  return ordered.plots;
}

function fromBackToFront() {
  const plots: SeenPlot[] = [];
  for (let x = 0; x < CN; x++)
    for (let y = 0; y < CN; y++) {
      const sx = ((x - y) * TW) / 2;
      const sy = ((x + y) * TH) / 2;
      plots.push([x, y, sx, sy, ...GT(sx, sy)]);
    }
  return plots.sort(([ax, ay], [bx, by]) => RD(ax, ay) - RD(bx, by));
}

function plotsWithin(left: number, top: number, right: number, bottom: number) {
  return allPlots().filter(
    ([, , , , x, y]) => x >= left - BESIDE && x <= right + BESIDE && y >= top - BELOW && y <= bottom + ABOVE,
  );
}
