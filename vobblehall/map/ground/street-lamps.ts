import { isRoad, LAND } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { lamplight } from '../light/evening.ts';
import { glowImg, shine } from '../light/glow.ts';
import { isWet } from '../light/light.ts';
import { spr } from '../pictures/sprite-drawing.ts';
import { TH, TW } from '../plots/grid.ts';
import { lamp } from '../shapes/lamp.ts';
import type { Surface } from '../shapes/paint.ts';
import { RO } from '../view/projection.ts';

/** A lamp on a sidewalk, with an arm over the street. `dx` and `dy` are plots from the middle of its plot. */
export interface Lamp {
  dx: number;
  dy: number;
  /** The direction of its arm. */
  towards: readonly [dx: number, dy: number];
}

/** The directions of the arms in the sprites. */
const ARMS = ['0,-1', '-1,0', '0,1', '1,0'];
const LAMP_OFFSET = 0.43;
/** The length of the arm in plots, and the height of the lantern in world pixels. */
const ARM_LENGTH = 0.18;
const HEIGHT = 25;
/** Two lamps for each block and direction, on alternate sidewalks, by their position in the block. */
const ALONG_Y = new Map<number, Lamp>([
  [1, { dx: -LAMP_OFFSET, dy: 0, towards: [1, 0] }],
  [4, { dx: LAMP_OFFSET, dy: 0, towards: [-1, 0] }],
]);
const ALONG_X = new Map<number, Lamp>([
  [1, { dx: 0, dy: -LAMP_OFFSET, towards: [0, 1] }],
  [4, { dx: 0, dy: LAMP_OFFSET, towards: [0, -1] }],
]);

/** The lamp on a plot of street. Features that build something else there remove it. */
export const lampAt = slot((x: number, y: number): Lamp | undefined => {
  if (x >= LAND || !isRoad(x, y)) return;
  if (x % 8 === 7) return ALONG_Y.get(y % 8);
  return ALONG_X.get(x % 8);
});

export function drawStreetLamp(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const found = lampAt(x, y);
  if (!found) return;
  const [dx, dy] = RO(found.dx, found.dy);
  drawLamp(surface, { dx, dy, towards: RO(...found.towards) }, sx, sy);
}

/** Draws a lamp whose offsets are already rotated with the map. */
export function drawLamp(surface: Surface, { dx, dy, towards: [armX, armY] }: Lamp, sx: number, sy: number) {
  const arm = ARMS.indexOf(`${armX},${armY}`);
  const [left, top] = toScreen(sx, sy, dx, dy);
  if (!spr(surface, `kl_${arm}`, left, top)) lamp(surface, left, top);
  if (!lamplight()) return;
  const [lightX, lightY] = toScreen(left, top - HEIGHT, armX * ARM_LENGTH, armY * ARM_LENGTH);
  shine(surface, glowImg(255, 190, 100), 0.42 * lamplight(), lightX, lightY, 42, 38);
  shine(surface, glowImg(255, 236, 190), 0.8 * lamplight(), lightX, lightY, 12, 9);
}

export function drawLampLight(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const found = lampAt(x, y);
  if (found) lightBelow(surface, found, sx, sy);
}

export function lightBelow(
  surface: Surface,
  { dx, dy, towards: [armX, armY] }: Lamp,
  sx: number,
  sy: number,
) {
  const middle = toScreen(sx, sy, dx + armX * ARM_LENGTH, dy + armY * ARM_LENGTH);
  shine(surface, glowImg(255, 186, 96), 0.5 * lamplight(), ...middle, 1.9 * TW, 1.9 * TH);
  // Wet streets reflect the lamp.
  if (isWet()) shine(surface, glowImg(255, 214, 150), 0.4 * lamplight(), ...middle, 0.6 * TW, 0.6 * TH);
}

function toScreen(x: number, y: number, dx: number, dy: number) {
  return [x + ((dx - dy) * TW) / 2, y + ((dx + dy) * TH) / 2] as const;
}
