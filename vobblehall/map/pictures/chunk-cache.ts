import { newSurface, type Surface } from '../shapes/paint.ts';
import { TOUCH } from '../view/touch.ts';
import { mRot } from '../view/turns.ts';
import { isMoving, isZooming } from '../view/zooming.ts';
import { betweenFrames } from './between-frames.ts';
import { type Drawing, runFor } from './cached-picture.ts';
import { type DrawnPicture, recordPictures, showsAny } from './cached-sprites.ts';
import {
  type Bounds,
  boundsOf,
  CHUNK_SIZE,
  type ChunkPosition,
  chunkKey,
  chunksAround,
  chunksWithin,
} from './chunk-grid.ts';
import { groundKey } from './ground-key.ts';
import { isHurried, paintBudget, paintChunk } from './painting-time.ts';

/** A picture in a chunk, which hides moving objects with a smaller depth. */
export interface Standing extends DrawnPicture {
  depth: number;
}

/** Records the pictures that `draw` draws, with their depth. */
export type Follow = (depth: number, draw: () => void) => void;

/** Draws a part of the world. Long drawings yield in between. */
export type Paint = (surface: Surface, part: Bounds, follow: Follow) => Iterable<void> | void;

/** What a chunk was painted for. */
interface Look {
  /** Device pixels per world pixel. */
  scale: number;
  /** The scale and the rotation. */
  view: string;
  light: string;
}

export interface Chunk extends Look {
  /** The position of its corner, in device pixels from the world's origin. */
  left: number;
  top: number;
  surface: Surface;
  /** From back to front. */
  standing: readonly Standing[];
  paintedAt: number;
  /** Set when something was built or removed here. */
  hasChanged?: boolean;
  isAwaited?: boolean;
}

export interface Options {
  /** The light and everything else that all chunks depend on, as a cache key. */
  light?: () => string;
  /** Paints what a part needs, such as sprites, until a deadline. Returns whether everything is there. */
  prepare?: (part: Bounds, until: number) => boolean;
  /** A placeholder for chunks that a fast pan reveals before they are painted. */
  sketch?: (surface: Surface) => void;
  /** Opaque chunks are faster to draw. */
  isOpaque?: boolean;
  /** Set if nothing else can be drawn in place of missing chunks. */
  isAlone?: boolean;
  /** Chunks to keep beyond those around the screen, for players who pan back and forth. */
  spare?: number;
}

const MAX_PER_FRAME = 6;
const SPARE_CHUNKS = TOUCH ? 10 : 40;

/** All caches that have chunks. */
const filledCaches = new Set<Map<number, Chunk>>();
/** Counts changes, to restart half-painted chunks. */
let changeCount = 0;

/** Call this when the player goes to another world. */
export function clearChunks() {
  for (const chunks of filledCaches) chunks.clear();
  filledCaches.clear();
  changeCount++;
}

/** Repaints the chunks that show one of these pictures. */
export function invalidatePictures(pictures: ReadonlySet<object>) {
  for (const chunks of filledCaches)
    for (const chunk of chunks.values()) if (showsAny(chunk.standing, pictures)) chunk.light = '';
  changeCount++;
}

/**
 * Caches the static parts of a world in square chunks, pixel by pixel as on the screen. Visible chunks that are missing
 * are painted at once, within a time limit. Stale ones and those around the screen follow in the background.
 */
export function chunkCache(
  paint: Paint,
  { light = groundKey, prepare, sketch, isOpaque, isAlone = false, spare = SPARE_CHUNKS }: Options,
) {
  /** The least recently used come first. */
  const chunks = new Map<number, Chunk>();
  /** Chunks from before the zoom, until all new ones are there. */
  const previous = new Map<number, Chunk>();
  /** The last frame's view, and whether it was complete. */
  let last = { view: '', e: 0, f: 0, isWhole: false };
  /** The half-painted chunk. */
  let next: { name: string; drawing: Drawing } | undefined;

  const at = (place: ChunkPosition) => chunks.get(chunkKey(place));

  /** Paints missing chunks for some milliseconds. Returns the visible chunks, and what is still missing. */
  function update(surface: Surface, milliseconds: number) {
    const { a: scale, e, f } = surface.getTransform();
    const { width, height } = surface.canvas;
    const look = { scale, view: viewAt(scale), light: light() };
    if (look.view !== last.view && last.isWhole && !isAlone) keepPrevious();
    const visible = chunksWithin(-e, -f, width, height);
    const around = chunksAround({ e, f }, last, width, height);
    const isMissing = (place: ChunkPosition) => at(place)?.view !== look.view;
    if (!isZooming()) {
      paintNow(visible, visible.filter(isMissing), look, milliseconds);
      const all = () => [...visible.filter(hasChanged), ...visible.toSorted(byPaintTime), ...around];
      betweenFrames(chunks, (until) => paintAll(all(), look, until), isAlone && isMoving());
    }
    const missing = visible.filter(isMissing);
    last = { view: look.view, e, f, isWhole: !missing.length };
    if (last.isWhole) previous.clear();
    filledCaches.add(chunks);
    visible.forEach(markUsed);
    evict(around.length + spare);
    // During a pan, chunks from beyond the edge may appear before the next update.
    const needed = (isMoving() ? around : visible).filter((place) => !isMissing(place));
    return { chunks: needed.map((place) => at(place) as Chunk), missing, previous };
  }

  /** Paints what this frame needs. */
  function paintNow(
    visible: readonly ChunkPosition[],
    missing: readonly ChunkPosition[],
    look: Look,
    milliseconds: number,
  ) {
    if (sketch && isMoving()) {
      for (const place of missing) paintOne(place, { ...look, light: '' }, sketch);
      return;
    }
    const changed = visible.filter(hasChanged);
    const urgent = changed.length > MAX_PER_FRAME ? changed.filter((place) => at(place)?.isAwaited) : changed;
    // Painting a few chunks at the edge is faster than drawing the whole screen without the cache.
    const areFew = last.isWhole && last.view === look.view && missing.length < visible.length / 3;
    const until = performance.now() + paintBudget(milliseconds);
    paintAll([...missing, ...urgent], look, isAlone && areFew ? Number.POSITIVE_INFINITY : until);
    if (isHurried()) paintAll(visible, look, until);
  }

  /** Paints missing and stale chunks until the deadline, and returns whether all are done. */
  function paintAll(places: readonly ChunkPosition[], look: Look, until: number) {
    for (const place of places) {
      const chunk = at(place);
      if (chunk?.view === look.view && chunk.light === look.light) continue;
      if (prepare?.(boundsOf([place], look.scale), until) === false) return false;
      if (!paintOne(place, look, paint, until) || performance.now() >= until) return false;
    }
    return true;
  }

  function paintOne(place: ChunkPosition, look: Look, draw: Paint, until = Number.POSITIVE_INFINITY) {
    const name = [place, look.view, look.light, changeCount].join();
    const drawing = next?.name === name ? next.drawing : paintInSteps(place, look, draw);
    next = undefined;
    const isDone = paintChunk(() => runFor(drawing, until - performance.now()));
    if (!isDone) next = { name, drawing };
    return isDone;
  }

  function* paintInSteps(place: ChunkPosition, look: Look, draw: Paint): Drawing {
    const [left, top] = [place[0] * CHUNK_SIZE, place[1] * CHUNK_SIZE];
    const surface = newSurface(CHUNK_SIZE, CHUNK_SIZE, isOpaque);
    surface.setTransform(look.scale, 0, 0, look.scale, -left, -top);
    const standing: Standing[] = [];
    const follow: Follow = (depth, show) =>
      recordPictures((drawn) => standing.push({ ...drawn, depth }), show);
    yield* draw(surface, boundsOf([place], look.scale), follow) ?? [];
    const existing = at(place);
    // Frees the memory at once.
    if (existing) existing.surface.canvas.width = 0;
    const paintedAt = performance.now();
    const painted = { ...look, left, top, surface, standing, paintedAt, hasChanged: false, isAwaited: false };
    // Changes the object in place, as the next frame may still refer to it.
    chunks.set(chunkKey(place), Object.assign(existing ?? {}, painted));
  }

  function hasChanged(place: ChunkPosition) {
    return at(place)?.hasChanged;
  }

  /** When new pictures keep arriving, every chunk gets its turn. */
  function byPaintTime(one: ChunkPosition, other: ChunkPosition) {
    return (at(one)?.paintedAt ?? 0) - (at(other)?.paintedAt ?? 0);
  }

  function markUsed(place: ChunkPosition) {
    const number = chunkKey(place);
    const chunk = chunks.get(number);
    if (!chunk) return;
    chunks.delete(number);
    chunks.set(number, chunk);
  }

  function evict(most: number) {
    for (const place of chunks.keys()) {
      if (chunks.size <= most) return;
      chunks.delete(place);
    }
  }

  function keepPrevious() {
    previous.clear();
    for (const [place, chunk] of chunks) if (chunk.view === last.view) previous.set(place, chunk);
    chunks.clear();
    filledCaches.add(previous);
  }

  /** Repaints a part of the world first; in the next frame, if few chunks are affected or with `isAwaited`. */
  function invalidate({ left, top, right, bottom }: Bounds, isAwaited = false) {
    changeCount++;
    for (const chunk of chunks.values()) {
      const { left: x, top: y, scale } = chunk;
      const isBeside = x >= right * scale || x + CHUNK_SIZE <= left * scale;
      if (isBeside || y >= bottom * scale || y + CHUNK_SIZE <= top * scale) continue;
      Object.assign(chunk, { light: '', hasChanged: true, isAwaited: isAwaited || chunk.isAwaited });
    }
  }

  return { update, invalidate };
}

export function viewAt(scale: number) {
  return `${scale} ${mRot()}`;
}

/** Draws chunks pixel by pixel. */
export function drawChunks(surface: Surface, chunks: readonly Chunk[]) {
  const { e, f } = surface.getTransform();
  surface.save();
  surface.resetTransform();
  for (const { surface: picture, left, top } of chunks) surface.drawImage(picture.canvas, left + e, top + f);
  surface.restore();
}
