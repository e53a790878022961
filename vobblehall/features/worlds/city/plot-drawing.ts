import { TH, TW } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { RO } from '../../../map/view/projection.ts';

/** Converts a point on a plot to world pixels. (dx, dy) is its distance from the middle (sx, sy), in plots. */
export function mLP(sx: number, sy: number, dx: number, dy: number): [x: number, y: number] {
  const [u, v] = RO(dx, dy);
  return [sx + ((u - v) * TW) / 2, sy + ((u + v) * TH) / 2];
}

/** A stripe on a plot, in plots from its middle: `u` along the street, `v` across. */
interface Stripe {
  isAlongX: boolean;
  u?: readonly [from: number, to: number];
  v: readonly [from: number, to: number];
}

/** From edge to edge, with an overlap that closes gaps between plots. */
const WHOLE_PLOT = [-0.502, 0.502] as const;

export function mBand(
  surface: Surface,
  sx: number,
  sy: number,
  colour: string | CanvasPattern | CanvasGradient,
  { isAlongX, u: [u1, u2] = WHOLE_PLOT, v: [v1, v2] }: Stripe,
) {
  surface.beginPath();
  for (const [u, v] of [
    [u1, v1],
    [u2, v1],
    [u2, v2],
    [u1, v2],
  ] as const)
    surface.lineTo(...mLP(sx, sy, ...(isAlongX ? ([u, v] as const) : ([v, u] as const))));
  surface.closePath();
  surface.fillStyle = colour;
  surface.fill();
}

/** Draws a line at `v`. Its width is in world pixels. */
export function mLine(
  surface: Surface,
  sx: number,
  sy: number,
  colour: string,
  width: number,
  { isAlongX, u: [u1, u2] = WHOLE_PLOT, v }: Omit<Stripe, 'v'> & { v: number },
) {
  surface.strokeStyle = colour;
  surface.lineWidth = width;
  surface.beginPath();
  for (const u of [u1, u2])
    surface.lineTo(...mLP(sx, sy, ...(isAlongX ? ([u, v] as const) : ([v, u] as const))));
  surface.stroke();
}
