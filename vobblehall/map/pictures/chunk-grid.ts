import type { Surface } from '../shapes/paint.ts';
import { TOUCH } from '../view/touch.ts';

/** Bounds in world pixels. */
export interface Bounds {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export type ChunkPosition = readonly [i: number, j: number];

export type Box = readonly [x: number, y: number, width: number, height: number];

/** Device pixels. Larger chunks would take too long for one frame. */
export const CHUNK_SIZE = 256;
/** Device pixels beyond the screen in which chunks are painted in advance. */
const PRELOAD_MARGIN = TOUCH ? 200 : 384;

/** A number is faster than a string as a key. */
export function chunkKey([i, j]: ChunkPosition) {
  return i * 100_000 + j;
}

/** The chunks in an area, in device pixels. */
export function chunksWithin(left: number, top: number, width: number, height: number) {
  const places: ChunkPosition[] = [];
  for (let j = Math.floor(top / CHUNK_SIZE); j * CHUNK_SIZE < top + height; j++)
    for (let i = Math.floor(left / CHUNK_SIZE); i * CHUNK_SIZE < left + width; i++) places.push([i, j]);
  return places;
}

/** The chunks on and around the screen; during a pan, only those ahead. */
export function chunksAround(
  { e, f }: { e: number; f: number },
  last: { e: number; f: number },
  width: number,
  height: number,
) {
  const isStill = e === last.e && f === last.f;
  const marginFor = (movement: number) => (isStill || movement > 0 ? PRELOAD_MARGIN : 0);
  const [left, top] = [marginFor(e - last.e), marginFor(f - last.f)];
  const [right, bottom] = [marginFor(last.e - e), marginFor(last.f - f)];
  return chunksWithin(-e - left, -f - top, width + left + right, height + top + bottom);
}

/** The area that these chunks cover. */
export function boundsOf(places: readonly ChunkPosition[], scale: number): Bounds {
  const side = CHUNK_SIZE / scale;
  const across = places.map(([i]) => i);
  const down = places.map(([, j]) => j);
  return {
    left: side * Math.min(...across),
    top: side * Math.min(...down),
    right: side * (Math.max(...across) + 1),
    bottom: side * (Math.max(...down) + 1),
  };
}

/** Clips to these chunks, or not at all if there are none. */
export function drawWithin(surface: Surface, places: readonly ChunkPosition[], draw: () => void) {
  const transform = surface.getTransform();
  surface.save();
  surface.resetTransform();
  surface.beginPath();
  for (const [i, j] of places)
    surface.rect(i * CHUNK_SIZE + transform.e, j * CHUNK_SIZE + transform.f, CHUNK_SIZE, CHUNK_SIZE);
  if (places.length) surface.clip();
  surface.setTransform(transform);
  draw();
  surface.restore();
}

/** Clips to the area outside of these boxes. */
export function drawOutside(surface: Surface, boxes: readonly Box[], draw: () => void) {
  const transform = surface.getTransform();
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
  surface.setTransform(transform);
  if (free) draw();
  surface.restore();
}
