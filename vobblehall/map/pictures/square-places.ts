import type { Surface } from '../shapes/paint.ts';
import { TOUCH } from '../view/touch.ts';

/** A part of the world, in world pixels. */
export interface Part {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The column and the row of a square. */
export type Place = readonly [i: number, j: number];

/** In pixels of the screen: its corner, its width and its height. */
export type Box = readonly [x: number, y: number, width: number, height: number];

/** Device pixels a side: a larger square would hold up the frame in which it's painted. */
export const SIDE = 256;
/** So far beyond the edge of the screen, squares are painted before they are needed: during a pan, and while the map rests. */
const AHEAD = TOUCH ? 200 : 384;

/** Each has its own, and it's found faster by that than by a text. */
export function numberOf([i, j]: Place) {
  return i * 100_000 + j;
}

/** The squares that a part of the world lies on, in device pixels. */
export function placesWithin(left: number, top: number, width: number, height: number) {
  const places: Place[] = [];
  for (let j = Math.floor(top / SIDE); j * SIDE < top + height; j++)
    for (let i = Math.floor(left / SIDE); i * SIDE < left + width; i++) places.push([i, j]);
  return places;
}

/** The squares on screen and beyond: on every side while the map rests, during a pan only where it leads. */
export function placesAround(
  { e, f }: { e: number; f: number },
  last: { e: number; f: number },
  width: number,
  height: number,
) {
  const isStill = e === last.e && f === last.f;
  const before = (way: number) => (isStill || way > 0 ? AHEAD : 0);
  const [left, top] = [before(e - last.e), before(f - last.f)];
  const [right, bottom] = [before(last.e - e), before(last.f - f)];
  return placesWithin(-e - left, -f - top, width + left + right, height + top + bottom);
}

/** What lies on these squares: at the edge of a pan that is little. */
export function partOf(places: readonly Place[], scale: number): Part {
  const side = SIDE / scale;
  const across = places.map(([i]) => i);
  const down = places.map(([, j]) => j);
  return {
    left: side * Math.min(...across),
    top: side * Math.min(...down),
    right: side * (Math.max(...across) + 1),
    bottom: side * (Math.max(...down) + 1),
  };
}

/** Draws on these squares alone, or everywhere if there are none. */
export function drawWithin(surface: Surface, places: readonly Place[], draw: () => void) {
  const lie = surface.getTransform();
  surface.save();
  surface.resetTransform();
  surface.beginPath();
  for (const [i, j] of places) surface.rect(i * SIDE + lie.e, j * SIDE + lie.f, SIDE, SIDE);
  if (places.length) surface.clip();
  surface.setTransform(lie);
  draw();
  surface.restore();
}

/** Draws where none of these boxes lies. */
export function drawBeside(surface: Surface, boxes: readonly Box[], draw: () => void) {
  const lie = surface.getTransform();
  const { width, height } = surface.canvas;
  let free = width * height;
  surface.save();
  surface.resetTransform();
  surface.beginPath();
  surface.rect(0, 0, width, height);
  for (const box of boxes) {
    const [left, top] = [Math.max(box[0], 0), Math.max(box[1], 0)];
    const [wide, tall] = [Math.min(box[0] + box[2], width) - left, Math.min(box[1] + box[3], height) - top];
    surface.rect(left, top, wide, tall);
    free -= wide * tall;
  }
  surface.clip('evenodd');
  surface.setTransform(lie);
  if (free) draw();
  surface.restore();
}
