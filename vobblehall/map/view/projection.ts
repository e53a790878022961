import { CN } from '../../../records/plots.ts';
import { TH, TW } from '../plots/grid.ts';
import { ZEZO } from '../state.ts';
import { mRot } from './turns.ts';

/** A matrix as the drawing surface takes it, (x, y) becoming (a·x + c·y + e, b·x + d·y + f). */
type Matrix = readonly [a: number, b: number, c: number, d: number, e: number, f: number];
type Point = readonly [x: number, y: number];

export interface ViewTurn {
  /** Quarter turns of the map being drawn. */
  r: number;
  /** Upright things are being drawn: they stand at their turned place, themselves unturned. The ground turns whole. */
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

/** The quarter turns of the world on screen: only the main city turns as a whole. */
export function grR() {
  return ZEZO.world ? 0 : mRot(0);
}

/** Turns the whole ground by that many quarters. */
export function grM(quarters: number) {
  return TURNS[quarters as 0 | 1 | 2 | 3];
}

/** Draws what lies on the ground and turns with it, in the world pixels of the unturned one. */
export function onTheGround(surface: CanvasRenderingContext2D, draw: () => void) {
  surface.save();
  surface.transform(...grM(GR.r));
  lyingDown(draw);
  surface.restore();
}

/** Draws what stands upright while the ground is drawn, at the world pixels that `GP` gives. */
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

/** Paints something as it lies on the unturned ground. */
export function lyingDown<T>(paint: () => T): T {
  const { up } = GR;
  GR.up = false;
  try {
    return paint();
  } finally {
    GR.up = up;
  }
}

/** A world point after the turn. */
export function GT(x: number, y: number): Point {
  const [a, b, c, d, e, f] = grM(GR.r);
  return [a * x + c * y + e, b * x + d * y + f];
}

/** The world point that the turn brought here. */
export function GTi(x: number, y: number): Point {
  const [a, b, c, d, e, f] = grM(GR.r);
  return [d * (x - e) - c * (y - f), a * (y - f) - b * (x - e)];
}

/** A direction in world pixels, as it looks beside an upright thing. */
export function GV(dx: number, dy: number): Point {
  if (!GR.up) return [dx, dy];
  const [a, b, c, d] = grM(GR.r);
  return [a * dx + c * dy, b * dx + d * dy];
}

/** Where plot coordinates lie in world pixels; a fraction lies between the plots. */
export function GP(x: number, y: number): Point {
  return [GPx(x, y), GPy(x, y)];
}

export function GPx(x: number, y: number) {
  return (across(x, y) * TW) / 2;
}

export function GPy(x: number, y: number) {
  return ((GR.up ? RD(x, y) : x + y) * TH) / 2;
}

/** How many half plots to the right of the first one. */
function across(x: number, y: number) {
  if (!GR.up || !GR.r) return x - y;
  if (GR.r === 1) return last - y - x;
  return GR.r === 2 ? y - x : x + y - last;
}

/** The order from back to front. */
export function RD(x: number, y: number) {
  if (GR.r === 1) return last - y + x;
  if (GR.r === 2) return 2 * last - x - y;
  if (GR.r === 3) return y + last - x;
  return x + y;
}

/** An offset in plots, as it looks beside an upright thing. */
export function RO(dx: number, dy: number): Point {
  if (!GR.up || !GR.r) return [dx, dy];
  if (GR.r === 1) return [-dy, dx];
  return GR.r === 2 ? [-dx, -dy] : [dy, -dx];
}

/** Which way something that faces "px", "pz", "nx" or "nz" on the grid faces on the turned map. */
export function grDir(facing: string) {
  const index = FACINGS.indexOf(facing);
  if (!GR.up || index < 0) return facing;
  return FACINGS[(index + GR.r) % 4] as string;
}
