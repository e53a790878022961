import { CN } from '../../../records/plots.ts';
import { TH, TW } from '../plots/grid.ts';
import { ZEZO } from '../state.ts';
import { mRot } from './turns.ts';

/** As in `setTransform`: (x, y) becomes (a·x + c·y + e, b·x + d·y + f). */
type Matrix = readonly [a: number, b: number, c: number, d: number, e: number, f: number];
type Point = readonly [x: number, y: number];

interface ViewTurn {
  /** Quarter turns of the map that is being drawn. */
  r: number;
  /** Upright objects move with the rotated map, but stay upright. Everything else is rotated with the ground. */
  up: boolean;
}

export const GR: ViewTurn = { r: 0, up: false };

const last = CN - 1;
const slope = TH / TW;
const half = (last * TW) / 2;
const TURNS: readonly [Matrix, Matrix, Matrix, Matrix] = [
  [1, 0, 0, 1, 0, 0],
  [0, slope, -1 / slope, 0, half, half * slope],
  [-1, 0, 0, -1, 0, last * TH],
  [0, -slope, 1 / slope, 0, -half, half * slope],
];
const FACINGS = ['px', 'pz', 'nx', 'nz'];

/** Quarter turns of the current world. Only the main city is rotated as a whole. */
export function grR() {
  return ZEZO.world ? 0 : mRot(0);
}

/** The matrix that rotates the whole ground. */
export function grM(quarters: number) {
  return TURNS[quarters as 0 | 1 | 2 | 3];
}

/** Draws on the rotated ground, in world pixels of the unrotated one. */
export function onTheGround(surface: CanvasRenderingContext2D, draw: () => void) {
  surface.save();
  surface.transform(...grM(GR.r));
  lyingDown(draw);
  surface.restore();
}

/** Draws upright objects while the ground is being drawn, at world pixels from `GP`. */
export function standingUp(surface: CanvasRenderingContext2D, draw: () => void) {
  const back = new DOMMatrix([...grM(GR.r)]).inverse();
  const { a, d, e, f } = surface.getTransform().multiply(back);
  const { up } = GR;
  surface.save();
  surface.setTransform(a, 0, 0, d, e, f);
  GR.up = true;
  try {
    draw();
  } finally {
    GR.up = up;
    surface.restore();
  }
}

/** Paints on the unrotated ground. */
export function lyingDown<T>(paint: () => T): T {
  const { up } = GR;
  GR.up = false;
  try {
    return paint();
  } finally {
    GR.up = up;
  }
}

/** Rotates a point in world pixels. */
export function GT(x: number, y: number): Point {
  const [a, b, c, d, e, f] = grM(GR.r);
  return [a * x + c * y + e, b * x + d * y + f];
}

/** Reverses `GT`. */
export function GTi(x: number, y: number): Point {
  const [a, b, c, d, e, f] = grM(GR.r);
  return [d * (x - e) - c * (y - f), a * (y - f) - b * (x - e)];
}

/** Rotates a direction in world pixels, for upright objects. */
export function GV(dx: number, dy: number): Point {
  if (!GR.up) return [dx, dy];
  const [a, b, c, d] = grM(GR.r);
  return [a * dx + c * dy, b * dx + d * dy];
}

/** Converts plot coordinates, which may be fractions, to world pixels. */
export function GP(x: number, y: number): Point {
  return [GPx(x, y), GPy(x, y)];
}

export function GPx(x: number, y: number) {
  return (across(x, y) * TW) / 2;
}

export function GPy(x: number, y: number) {
  return ((GR.up ? RD(x, y) : x + y) * TH) / 2;
}

/** Half plots to the right of the first one. */
function across(x: number, y: number) {
  if (!GR.up || !GR.r) return x - y;
  if (GR.r === 1) return last - y - x;
  return GR.r === 2 ? y - x : x + y - last;
}

/** The depth of a plot. Greater ones are in front. */
export function RD(x: number, y: number) {
  if (GR.r === 1) return last - y + x;
  if (GR.r === 2) return 2 * last - x - y;
  if (GR.r === 3) return y + last - x;
  return x + y;
}

/** Rotates an offset in plots, for upright objects. */
export function RO(dx: number, dy: number): Point {
  if (!GR.up || !GR.r) return [dx, dy];
  if (GR.r === 1) return [-dy, dx];
  return GR.r === 2 ? [-dx, -dy] : [dy, -dx];
}

/** Rotates a direction on the grid: "px", "pz", "nx" or "nz". */
export function grDir(facing: string) {
  const index = FACINGS.indexOf(facing);
  if (!GR.up || index < 0) return facing;
  return FACINGS[(index + GR.r) % 4] as string;
}
