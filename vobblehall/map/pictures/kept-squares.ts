import { newSurface, type Surface } from '../shapes/paint.ts';
import { TOUCH } from '../view/touch.ts';
import { mRot } from '../view/turns.ts';
import { isMoving, isZooming } from '../view/zooming.ts';
import { betweenFrames } from './between-frames.ts';
import { followPictures, type Laid, showsAny } from './fitted-pictures.ts';
import { groundKey } from './ground-key.ts';
import { type Drawing, goOn } from './kept-picture.ts';
import { isHurried, paintSquare, sliceOf } from './painting-time.ts';
import {
  numberOf,
  type Part,
  type Place,
  partOf,
  placesAround,
  placesWithin,
  SIDE,
} from './square-places.ts';

/** A picture in a chunk, which hides moving objects with a smaller depth. */
export interface Standing extends Laid {
  depth: number;
}

/** Records the pictures that `draw` draws, with their depth. */
export type Follow = (depth: number, draw: () => void) => void;

/** Draws a part of the world. Long drawings yield in between. */
export type Paint = (surface: Surface, part: Part, follow: Follow) => Iterable<void> | void;

/** What a chunk was painted for. */
interface Look {
  /** Device pixels per world pixel. */
  scale: number;
  /** The scale and the rotation. */
  view: string;
  light: string;
}

export interface Square extends Look {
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
  prepare?: (part: Part, until: number) => boolean;
  /** A placeholder for chunks that a fast pan reveals before they are painted. */
  sketch?: (surface: Surface) => void;
  /** Opaque chunks are faster to draw. */
  isOpaque?: boolean;
  /** Set if nothing else can be drawn in place of missing chunks. */
  isAlone?: boolean;
  /** Chunks to keep beyond those around the screen, for players who pan back and forth. */
  spare?: number;
}

/** So many changed chunks can be repainted in one frame. */
const FEW = 6;
const SPARE = TOUCH ? 10 : 40;

/** All caches that have chunks. */
const filled = new Set<Map<number, Square>>();
/** Counts changes, to restart half-painted chunks. */
let outdated = 0;

/** Call this when the player goes to another world. */
export function forgetSquares() {
  for (const squares of filled) squares.clear();
  filled.clear();
  outdated++;
}

/** Repaints the chunks that show one of these pictures. */
export function outdatePictures(pictures: ReadonlySet<object>) {
  for (const squares of filled)
    for (const square of squares.values()) if (showsAny(square.standing, pictures)) square.light = '';
  outdated++;
}

/**
 * Caches the static parts of a world in square chunks, pixel by pixel as on the screen. Visible chunks that are missing
 * are painted at once, within a time limit. Outdated ones and those around the screen follow in the background.
 */
export function keptSquares(
  paint: Paint,
  { light = groundKey, prepare, sketch, isOpaque, isAlone = false, spare = SPARE }: Options,
) {
  /** The least recently used come first. */
  const kept = new Map<number, Square>();
  /** Chunks from before the zoom, until all new ones are there. */
  const former = new Map<number, Square>();
  /** The last frame's view, and whether it was complete. */
  let last = { view: '', e: 0, f: 0, isWhole: false };
  /** The half-painted chunk. */
  let next: { name: string; drawing: Drawing } | undefined;

  const at = (place: Place) => kept.get(numberOf(place));

  /** Paints missing chunks for some milliseconds. Returns the visible chunks, and what is still missing. */
  function onSurface(surface: Surface, milliseconds: number) {
    const { a: scale, e, f } = surface.getTransform();
    const { width, height } = surface.canvas;
    const look = { scale, view: viewAt(scale), light: light() };
    if (look.view !== last.view && last.isWhole && !isAlone) keepFormer();
    const seen = placesWithin(-e, -f, width, height);
    const around = placesAround({ e, f }, last, width, height);
    const isMissing = (place: Place) => at(place)?.view !== look.view;
    if (!isZooming()) {
      paintNow(seen, seen.filter(isMissing), look, milliseconds);
      const all = () => [...seen.filter(hasChanged), ...seen.toSorted(longestUnpainted), ...around];
      betweenFrames(kept, (until) => paintAll(all(), look, until), isAlone && isMoving());
    }
    const missing = seen.filter(isMissing);
    last = { view: look.view, e, f, isWhole: !missing.length };
    if (last.isWhole) former.clear();
    filled.add(kept);
    seen.forEach(useAgain);
    forget(around.length + spare);
    // During a pan, chunks from beyond the edge may appear before the next update.
    const needed = (isMoving() ? around : seen).filter((place) => !isMissing(place));
    return { squares: needed.map((place) => at(place) as Square), missing, former };
  }

  /** Paints what this frame needs. */
  function paintNow(seen: readonly Place[], missing: readonly Place[], look: Look, milliseconds: number) {
    if (sketch && isMoving()) {
      for (const place of missing) paintOne(place, { ...look, light: '' }, sketch);
      return;
    }
    const changed = seen.filter(hasChanged);
    const wanted = changed.length > FEW ? changed.filter((place) => at(place)?.isAwaited) : changed;
    // Painting a few chunks at the edge is faster than drawing the whole screen without the cache.
    const areFew = last.isWhole && last.view === look.view && missing.length < seen.length / 3;
    const until = performance.now() + sliceOf(milliseconds);
    paintAll([...missing, ...wanted], look, isAlone && areFew ? Number.POSITIVE_INFINITY : until);
    if (isHurried()) paintAll(seen, look, until);
  }

  /** Paints missing and outdated chunks until the deadline, and returns whether all are done. */
  function paintAll(places: readonly Place[], look: Look, until: number) {
    for (const place of places) {
      const known = at(place);
      if (known?.view === look.view && known.light === look.light) continue;
      if (prepare?.(partOf([place], look.scale), until) === false) return false;
      if (!paintOne(place, look, paint, until) || performance.now() >= until) return false;
    }
    return true;
  }

  function paintOne(place: Place, look: Look, draw: Paint, until = Number.POSITIVE_INFINITY) {
    const name = [place, look.view, look.light, outdated].join();
    const drawing = next?.name === name ? next.drawing : paintSlowly(place, look, draw);
    next = undefined;
    const isDone = paintSquare(() => goOn(drawing, until - performance.now()));
    if (!isDone) next = { name, drawing };
    return isDone;
  }

  function* paintSlowly(place: Place, look: Look, draw: Paint): Drawing {
    const [left, top] = [place[0] * SIDE, place[1] * SIDE];
    const surface = newSurface(SIDE, SIDE, isOpaque);
    surface.setTransform(look.scale, 0, 0, look.scale, -left, -top);
    const standing: Standing[] = [];
    const follow: Follow = (depth, show) => followPictures((laid) => standing.push({ ...laid, depth }), show);
    yield* draw(surface, partOf([place], look.scale), follow) ?? [];
    const square = at(place);
    // Frees the memory at once.
    if (square) square.surface.canvas.width = 0;
    const paintedAt = performance.now();
    const painted = { ...look, left, top, surface, standing, paintedAt, hasChanged: false, isAwaited: false };
    // Changes the object in place, as the next frame may still refer to it.
    kept.set(numberOf(place), Object.assign(square ?? {}, painted));
  }

  function hasChanged(place: Place) {
    return at(place)?.hasChanged;
  }

  /** When new pictures keep arriving, every chunk gets its turn. */
  function longestUnpainted(one: Place, other: Place) {
    return (at(one)?.paintedAt ?? 0) - (at(other)?.paintedAt ?? 0);
  }

  function useAgain(place: Place) {
    const number = numberOf(place);
    const square = kept.get(number);
    if (!square) return;
    kept.delete(number);
    kept.set(number, square);
  }

  function forget(most: number) {
    for (const place of kept.keys()) {
      if (kept.size <= most) return;
      kept.delete(place);
    }
  }

  function keepFormer() {
    former.clear();
    for (const [place, square] of kept) if (square.view === last.view) former.set(place, square);
    kept.clear();
    filled.add(former);
  }

  /** Repaints a part of the world first; in the next frame, if few chunks are affected or with `isAwaited`. */
  function outdate({ left, top, right, bottom }: Part, isAwaited = false) {
    outdated++;
    for (const square of kept.values()) {
      const { left: x, top: y, scale } = square;
      const isBeside = x >= right * scale || x + SIDE <= left * scale;
      if (isBeside || y >= bottom * scale || y + SIDE <= top * scale) continue;
      Object.assign(square, { light: '', hasChanged: true, isAwaited: isAwaited || square.isAwaited });
    }
  }

  return { onSurface, outdate };
}

export function viewAt(scale: number) {
  return `${scale} ${mRot()}`;
}

/** Draws chunks pixel by pixel. */
export function layDown(surface: Surface, squares: readonly Square[]) {
  const { e, f } = surface.getTransform();
  surface.save();
  surface.resetTransform();
  for (const { surface: square, left, top } of squares) surface.drawImage(square.canvas, left + e, top + f);
  surface.restore();
}
