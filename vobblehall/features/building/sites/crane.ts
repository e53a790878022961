import type { PlotTile } from '../../../../records/city.ts';
import type { Box } from '../../../map/buildings/moving-layer.ts';
import { clockSeconds } from '../../../map/clock.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import { drawCached } from '../../../map/pictures/cached-sprites.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { line, type Point, type Surface, spot } from '../../../map/shapes/paint.ts';

/** The height of a crane above its building, and the length of its arm, in world pixels. */
export const CRANE = 46;
const ARM = 34;
const TAIL = 11;
/** The rotation is rounded to this step, in radians, so that all cranes share their pictures. */
const ROTATION_STEP = 0.025;
/** The distance between two braces of the mast, in world pixels. */
const BRACE = 5;

const arms = new Map<string, object>();

/** Returns the current rotation of the arm, and where its load hangs. */
function poseOf({ x, y }: PlotTile, size: number, height: number) {
  const seconds = clockSeconds() + hsh(x, y);
  const arm = ARM * Math.sqrt(size);
  return {
    seconds,
    arm,
    // Pauses at both ends.
    turn: Math.round((2.4 + 1.3 * Math.sin(1.5 * Math.sin(0.35 * seconds))) / ROTATION_STEP) * ROTATION_STEP,
    load: arm * (0.62 + 0.3 * Math.sin(0.23 * seconds)),
    rope: 12 + 0.35 * height * (0.5 + 0.5 * Math.sin(0.5 * seconds)),
  };
}

/** The current bounds of the arm and its load, around the middle of the site. */
export function reachOfArm(tile: PlotTile, size: number, height: number): Box {
  const { arm, turn, load, rope } = poseOf(tile, size, height);
  const [x, y] = [footOf(size, 0, 0)[0], topOf(0, height)];
  const [across, down] = [Math.cos(turn), 0.5 * Math.sin(turn)];
  return {
    left: x + Math.min(arm * across, -TAIL * across) - 5,
    top: y + Math.min(-8, arm * down) - 5,
    right: x + Math.max(arm * across, -TAIL * across) + 5,
    bottom: y + Math.max(arm * down, load * down + rope) + 5,
  };
}

/** Draws the mast. (x, y) is the middle of the site. */
export function drawMast(surface: Surface, size: number, x: number, y: number, height: number) {
  const [footX, footY] = footOf(size, x, y);
  const top = topOf(y, height);
  const { steel, dark } = colours();
  const braces: Point[] = [];
  for (let up = footY; up > top; up -= BRACE) braces.push([footX + (braces.length % 2 ? 1.3 : -1.3), up]);
  line(surface, dark, 0.7, ...braces);
  line(surface, steel, 0.9, [footX - 1.5, footY], [footX - 1.5, top]);
  line(surface, steel, 0.9, [footX + 1.5, footY], [footX + 1.5, top]);
}

export function drawArm(
  surface: Surface,
  tile: PlotTile,
  size: number,
  x: number,
  y: number,
  height: number,
) {
  const { seconds, arm, turn, load, rope } = poseOf(tile, size, height);
  const [footX] = footOf(size, x, y);
  const top = topOf(y, height);
  const [across, down] = [Math.cos(turn), 0.5 * Math.sin(turn)];
  const key = [size, turn].join();
  const picture = arms.get(key) ?? {};
  arms.set(key, picture);
  const left = Math.min(arm * across, -TAIL * across) - 4;
  const highest = Math.min(-8, arm * down, -TAIL * down) - 2;
  const width = Math.max(arm * across, -TAIL * across) + 4 - left;
  const box = { left, top: highest, width, height: Math.max(arm * down, -TAIL * down) + 6 - highest };
  drawCached(surface, picture, box, footX, top, (onto, px, py) => {
    const at = (length: number): Point => [px + length * across, py + length * down];
    paintArm(onto, at, [px, py], arm);
  });
  drawLoad(surface, [footX + load * across, top + load * down], rope, seconds);
  if (CUR.night > 0.2)
    drawLamps(surface, [footX, top - 8], [footX + arm * across, top + arm * down], seconds);
}

function paintArm(surface: Surface, at: (length: number) => Point, [x, y]: Point, arm: number) {
  const { light, steel, dark } = colours();
  const peak: Point = [x, y - 8];
  line(surface, dark, 0.6, at(-TAIL), peak, at(0.8 * arm));
  line(surface, steel, 1.8, at(-TAIL), at(arm));
  line(surface, steel, 1.6, [x, y], peak);
  const [weightX, weightY] = at(-TAIL);
  surface.fillStyle = tone(105, 105, 112, light);
  surface.fillRect(weightX - 2, weightY - 0.5, 4, 4.5);
}

function footOf(size: number, x: number, y: number): Point {
  return [x + 0.28 * TW * size, y - 0.14 * TH * size];
}

function topOf(y: number, height: number) {
  return y - height - CRANE + 8;
}

function colours() {
  const light = 1 - 0.5 * CUR.night;
  return { light, steel: tone(245, 180, 0, light), dark: tone(176, 118, 0, light) };
}

function tone(red: number, green: number, blue: number, light: number) {
  return `rgb(${[red, green, blue].map((channel) => Math.round(channel * light))})`;
}

function drawLoad(surface: Surface, [x, y]: Point, rope: number, seconds: number) {
  const { light } = colours();
  const swing = 0.8 * Math.sin(1.3 * seconds);
  surface.fillStyle = tone(60, 60, 66, light);
  surface.fillRect(x + swing / 2 - 0.25, y, 0.5, rope);
  surface.fillStyle = tone(150, 96, 56, light);
  surface.fillRect(x + swing - 3.5, y + rope, 7, 2.6);
}

function drawLamps(surface: Surface, peak: Point, tip: Point, seconds: number) {
  const strength = (0.35 + 0.65 * Math.max(0, Math.sin(2.2 * seconds))) * CUR.night;
  for (const [x, y] of [peak, tip]) {
    shine(surface, glowImg(255, 60, 40), strength, x, y, 14, 14);
    spot(surface, '#ff6a50', x, y, 0.9);
  }
}
