/*
 * Puts at most two lamps in each block of eight by eight plots.
 */
import { isRoad } from '../../../records/plots.ts';
import { TH, TW } from './grid.ts';
import { lamp } from './shapes/lamp.ts';

type Surface = CanvasRenderingContext2D;

/** Draws the lamps on a street's sidewalks. */
export function drawStreetLamps(surface: Surface, x: number, y: number, sx: number, sy: number) {
  // Plot (7, 3) gets its lamp on the side towards (6, 3), unless that is road too.
  if (x % 8 === 7 && y % 8 === 3 && !isRoad(x - 1, y)) lamp(surface, sx - 0.235 * TW, sy - 0.235 * TH);
  else if (y % 8 === 7 && x % 8 === 3 && !isRoad(x, y - 1)) lamp(surface, sx + 0.235 * TW, sy - 0.235 * TH);
}
