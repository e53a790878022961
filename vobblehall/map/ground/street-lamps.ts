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

/** A lamp on a sidewalk with its arm over the street: how far it stands from the middle of its plot, in plots. */
export interface Lamp {
  dx: number;
  dy: number;
  /** The way from its post to the street. */
  towards: readonly [dx: number, dy: number];
}

/** Where the pictures' arms point. */
const ARMS = ['0,-1', '-1,0', '0,1', '1,0'];
const ASIDE = 0.43;
/** How far the lantern reaches out, in plots, and how high it hangs, in world pixels. */
const REACH = 0.18;
const HEIGHT = 25;
/** Along y and along x two lamps a block, on alternate sidewalks, by their place in the block. */
const ALONG_Y = new Map<number, Lamp>([
  [1, { dx: -ASIDE, dy: 0, towards: [1, 0] }],
  [4, { dx: ASIDE, dy: 0, towards: [-1, 0] }],
]);
const ALONG_X = new Map<number, Lamp>([
  [1, { dx: 0, dy: -ASIDE, towards: [0, 1] }],
  [4, { dx: 0, dy: ASIDE, towards: [0, -1] }],
]);

/** The lamp on a plot of street. Features that lay something else there take it away. */
export const lampAt = slot((x: number, y: number): Lamp | undefined => {
  if (x >= LAND || !isRoad(x, y)) return;
  if (x % 8 === 7) return ALONG_Y.get(y % 8);
  return ALONG_X.get(x % 8);
});

/** Draws the lamp of a plot of street whose middle is seen at (sx, sy). */
export function drawStreetLamp(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const found = lampAt(x, y);
  if (!found) return;
  const [dx, dy] = RO(found.dx, found.dy);
  drawLamp(surface, { dx, dy, towards: RO(...found.towards) }, sx, sy);
}

/** Draws a lamp as it stands on the turned map, on the plot whose middle is seen there. */
export function drawLamp(surface: Surface, { dx, dy, towards: [armX, armY] }: Lamp, sx: number, sy: number) {
  const arm = ARMS.indexOf(`${armX},${armY}`);
  const [left, top] = onScreen(sx, sy, dx, dy);
  if (!spr(surface, `kl_${arm}`, left, top)) lamp(surface, left, top);
  if (!lamplight()) return;
  const [lightX, lightY] = onScreen(left, top - HEIGHT, armX * REACH, armY * REACH);
  shine(surface, glowImg(255, 190, 100), 0.42 * lamplight(), lightX, lightY, 42, 38);
  shine(surface, glowImg(255, 236, 190), 0.8 * lamplight(), lightX, lightY, 12, 9);
}

/** Lays the light of a plot's lamp on the ground around (sx, sy), which turns with the map. */
export function drawLampLight(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const found = lampAt(x, y);
  if (found) lightBelow(surface, found, sx, sy);
}

/** Lays a lamp's light on the ground around it. */
export function lightBelow(
  surface: Surface,
  { dx, dy, towards: [armX, armY] }: Lamp,
  sx: number,
  sy: number,
) {
  const middle = onScreen(sx, sy, dx + armX * REACH, dy + armY * REACH);
  shine(surface, glowImg(255, 186, 96), 0.5 * lamplight(), ...middle, 1.9 * TW, 1.9 * TH);
  // In the rain it is seen again in the street.
  if (isWet()) shine(surface, glowImg(255, 214, 150), 0.4 * lamplight(), ...middle, 0.6 * TW, 0.6 * TH);
}

function onScreen(x: number, y: number, dx: number, dy: number) {
  return [x + ((dx - dy) * TW) / 2, y + ((dx + dy) * TH) / 2] as const;
}
