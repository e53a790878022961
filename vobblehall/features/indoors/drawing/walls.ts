/** Walls and windows, drawn inside `drawOnBackWall` or `drawOnLeftWall`. */
import { CUR } from '../../../map/light/light.ts';
import { area, bar, line, type Surface } from '../../../map/shapes/paint.ts';
import { at } from '../view.ts';
import { drawOutside } from './outside.ts';
import { STEP } from './surfaces.ts';
import { changeLightness } from './tint.ts';

/**
 * `from` is the left end. On the left wall, where x is negative, the part runs from there towards
 * the corner.
 */
interface WallPart {
  from: number;
  length: number;
  high: number;
}

/** Draws plaster that gets darker towards the ceiling, by the fraction `shade`. */
export function drawPlaster(
  surface: Surface,
  { from, length, high }: WallPart,
  colour: string,
  shade = 0.16,
) {
  const plaster = surface.createLinearGradient(0, -high, 0, 0);
  plaster.addColorStop(0, changeLightness(colour, -shade));
  plaster.addColorStop(0.55, colour);
  // The foot of the wall is darkened too, but less: a `shade` of 0.16 gives 0.05 here.
  plaster.addColorStop(1, changeLightness(colour, -shade / 3.2));
  surface.fillStyle = plaster;
  surface.fillRect(from, -high, length, high);
}

export function drawPanels(surface: Surface, { from, length, high }: WallPart, colour: string, trim: string) {
  bar(surface, changeLightness(colour, -0.2), from, -high, length, high);
  // One panel for each tile, with 4 units free on either side: a length of 56 gets panels from 4
  // to 24 and from 32 to 52.
  for (let x = from + 4; x < from + length; x += STEP) {
    bar(surface, changeLightness(colour, -0.3), x, -high + 7, STEP - 8, high - 17);
    // Leaves 1.2 units of the darker bar visible at the left and the top, as both bars share their
    // right edge and end 10 units above the floor. This makes the panel look sunken.
    bar(surface, changeLightness(colour, -0.14), x + 1.2, -high + 8.2, STEP - 9.2, high - 18.2);
  }
  bar(surface, trim, from, -high - 1, length, 3);
  bar(surface, changeLightness(trim, 0.25), from, -high - 2, length, 1);
}

export function drawMouldings(surface: Surface, { from, length, high }: WallPart, trim: string) {
  bar(surface, trim, from, -6, length, 6);
  bar(surface, trim, from, -high, length, 4);
  bar(surface, changeLightness(trim, 0.25), from, -high + 4, length, 1);
}

export interface Pane {
  x: number;
  width: number;
  top: number;
  bottom: number;
}

/**
 * The order matters: the frame is a full bar, of which the view leaves 3 units on each side, and
 * the glazing bars and the glare must go over the view. `top` and `bottom` are negative above the
 * floor, and `top` is the smaller one.
 */
export function drawWindow(surface: Surface, { x, width, top, bottom }: Pane, trim: string) {
  const height = bottom - top;
  bar(surface, changeLightness(trim, 0.1), x - 3, top - 3, width + 6, height + 6);
  drawOutside(surface, x, top, width, height);
  bar(surface, changeLightness(trim, 0.1), x + width / 2 - 1, top, 2, height);
  bar(surface, changeLightness(trim, 0.1), x, top + height * 0.34, width, 1.6);
  area(
    surface,
    `rgba(255,255,255,${0.1 + 0.16 * CUR.day})`,
    [x + 4, top],
    [x + 12, top],
    [x + 3, bottom],
    [x, bottom],
    [x, top + 14],
  );
  bar(surface, changeLightness(trim, 0.32), x - 5, bottom + 2, width + 10, 3.4);
}

/**
 * The points come from `at` and are projected already, so the transform of a wall would skew them
 * twice. `side` is in tiles.
 */
export function drawWallTops(surface: Surface, side: number, high: number, colour: string) {
  const depth = 7;
  const [left, corner, right] = [at(0, side, high), at(0, 0, high), at(side, 0, high)];
  const raised = ([x, y]: [number, number]): [number, number] => [x, y - depth];
  area(
    surface,
    changeLightness(colour, 0.22),
    left,
    corner,
    right,
    raised(right),
    raised(corner),
    raised(left),
  );
  line(surface, 'rgba(0,0,0,.22)', 1.2, at(0, 0), corner);
}
