import { css, type Rgb } from '../../../../map/light/colours.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { mLP } from '../plot-drawing.ts';
import { DRY_GRASS } from './airfield.ts';

/** Tints the grass of the hills. */
export const WOODS: Rgb = [20, 60, 10];
/** Tints the grass of the industrial zone. */
export const DUST: Rgb = [138, 126, 104];
/** The last column and row of the hills, and the edge of the city. */
const [EAST, SOUTH] = [15.5, 55.5];
const EDGE = -0.5;
/** The edge of the highway. */
const HIGHWAY_EDGE = -1.2;
const RUNS_OUT = 9;

/** Continues the districts' ground beyond the city: west to the highway, and north into the meadows. */
export function drawFoothills(surface: Surface) {
  fill(surface, css(DUST, 0.42), HIGHWAY_EDGE, 71.5, EDGE, 79.5);
  fill(surface, DRY_GRASS, HIGHWAY_EDGE, SOUTH, EDGE, 71.5);
  fill(surface, `rgba(${WOODS},.16)`, HIGHWAY_EDGE, EDGE, EDGE, SOUTH);
  const from = mLP(0, 0, 0, EDGE);
  // Perpendicular to the city's edge on the screen.
  const shade = surface.createLinearGradient(
    ...from,
    from[0] + 6.4 * RUNS_OUT * 2,
    from[1] - 12.8 * RUNS_OUT * 2,
  );
  shade.addColorStop(0, `rgba(${WOODS},.16)`);
  shade.addColorStop(1, `rgba(${WOODS},0)`);
  fill(surface, shade, HIGHWAY_EDGE, EDGE - 2 * RUNS_OUT, EAST, EDGE);
}

function fill(
  surface: Surface,
  colour: string | CanvasGradient,
  left: number,
  top: number,
  right: number,
  bottom: number,
) {
  surface.beginPath();
  for (const [x, y] of [
    [left, top],
    [right, top],
    [right, bottom],
    [left, bottom],
  ] as const)
    surface.lineTo(...mLP(0, 0, x, y));
  surface.fillStyle = colour;
  surface.fill();
}
