/*
 * Finds the place for a roof's chimney and draws it as three stacked blocks that follow the height
 * of the roof.
 */
import type { HouseLevel } from '../../../../records/houses/house-design.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { PITCH, type RoofPlan } from './roof-shape.ts';
import { allCells } from './rooms.ts';
import { block } from './solid.ts';

const BRICK: Rgb = [168, 84, 62];
const STONE: Rgb = [214, 206, 196];
const POT: Rgb = [120, 66, 50];

type Cell = readonly [x: number, y: number];

export function fireplacesIn(storeys: readonly HouseLevel[]) {
  const all = storeys.flatMap(({ g = [] }) => g);
  // Keeps the order of the storeys, so `chimneyOn` prefers a fireplace in an earlier one.
  return all.filter(([, , code]) => code === 'fireplace').map(([x, y]): Cell => [x, y]);
}

/**
 * Returns the cell of a roof's chimney: above a fireplace, or else beside the ridge of the main roof, if that is
 * pitched.
 */
export function chimneyOn(
  { covers, riseOf, style }: Pick<RoofPlan, 'covers' | 'riseOf' | 'style'>,
  fireplaces: readonly Cell[],
  isMain: boolean,
): Cell | undefined {
  const fireplace = fireplaces.find(([x, y]) => covers(x, y));
  if (fireplace || style === 'flat' || !isMain) return fireplace;
  const high = ([x, y]: Cell) => riseOf(x + 0.5, y + 0.5);
  const cells = allCells().filter(([x, y]) => covers(x, y));
  const top = Math.max(...cells.map(high));
  // Cells within 0.5 of the highest count as ridge. Of 8 such cells, the one at index 2 is taken,
  // nearer to one end than to the middle. If the roof covers no cell, the list is empty and the
  // result is undefined.
  const ridge = cells.filter((cell) => high(cell) >= top - 0.5);
  return ridge[Math.floor(ridge.length / 4)];
}

export function drawChimney(surface: Surface, [x, y]: Cell, { riseOf }: RoofPlan, base: number) {
  // Starts 4 pixels below the lower of two opposite corners, so that no gap shows on a slope.
  const foot = base + PITCH * Math.min(riseOf(x + 0.3, y + 0.3), riseOf(x + 0.7, y + 0.7)) - 4;
  const top = base + PITCH * riseOf(x + 0.5, y + 0.5) + 30;
  block(surface, BRICK, [x + 0.3, y + 0.3, x + 0.7, y + 0.66], [foot, top]);
  block(surface, STONE, [x + 0.25, y + 0.25, x + 0.75, y + 0.71], [top, top + 4]);
  block(surface, POT, [x + 0.4, y + 0.38, x + 0.6, y + 0.56], [top + 4, top + 11]);
}
