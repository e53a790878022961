import { ISLAND } from '../../../../records/plots.ts';
import { ISLAND_MIDDLE, isIslandLand, shoreRadius } from '../../../../records/worlds/island.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';

const POINTS = 240;
/** A spit of sand for the volleyball court, on the side that faces the viewer. */
const SPIT = { angle: Math.PI / 4, width: 0.21, length: 2.1 };
/** Farther out, the spit doesn't change the depth of the sea. In plots. */
const SPIT_ENDS = 7;

/** Where the dry and the wet sand end, in plots beyond the last land. */
export const DRY = 0.42;
export const WET = 0.66;

/** The middle of the volleyball court. */
export const COURT = placeOnShore(SPIT.angle, 0.75);

/** From back to front. */
export const islandPlots = Array.from({ length: 1024 }, (_, index) => [
  ISLAND + (index % 32),
  ISLAND + Math.floor(index / 32),
])
  .flatMap(([x = 0, y = 0]) => (isIslandLand(x, y) ? [{ x, y, sx: rotatedX(x, y), sy: rotatedY(x, y) }] : []))
  .sort((one, other) => one.sy - other.sy || one.sx - other.sx);

export function rotatedX(x: number, y: number) {
  return ((x - y) * TW) / 2;
}

export function rotatedY(x: number, y: number) {
  return ((x + y) * TH) / 2;
}

/** Returns the point `beyond` plots from the last land in a direction. */
export function placeOnShore(angle: number, beyond: number) {
  const radius = shoreRadius(angle) + beyond;
  return { x: ISLAND_MIDDLE + radius * Math.cos(angle), y: ISLAND_MIDDLE + radius * Math.sin(angle) };
}

/** Like `placeOnShore`, but follows the waterline around the spit. */
export function pointAtShore(angle: number, beyond: number) {
  return placeOnShore(angle, beyond + spit(angle, beyond) + 0.07 * Math.sin(23 * angle));
}

function spit(angle: number, beyond: number) {
  const offset = Math.atan2(Math.sin(angle - SPIT.angle), Math.cos(angle - SPIT.angle));
  const left = Math.min(1, Math.max(0, (SPIT_ENDS - beyond) / SPIT_ENDS));
  return beyond < 0 ? 0 : SPIT.length * left * Math.exp(-((offset / SPIT.width) ** 2));
}

/** Makes a line around the island the current path, `beyond` plots from the shore. */
export function traceShore(surface: Surface, beyond: number) {
  surface.beginPath();
  for (let point = 0; point < POINTS; point++) {
    const { x, y } = pointAtShore((2 * Math.PI * point) / POINTS, beyond);
    surface.lineTo(rotatedX(x, y), rotatedY(x, y));
  }
  surface.closePath();
}
