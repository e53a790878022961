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

/** A picture on a square that hides whatever is less deep. */
export interface Standing extends Laid {
  depth: number;
}

/** Draws something on a square, and keeps in mind what it hides. */
export type Follow = (depth: number, draw: () => void) => void;

/** Draws a part of the world. What takes long pauses, and goes on in another moment. */
export type Paint = (surface: Surface, part: Part, follow: Follow) => Iterable<void> | void;

/** What a square is painted for. */
interface Look {
  /** Device pixels for each world pixel. */
  scale: number;
  /** The same with the turn. */
  view: string;
  light: string;
}

export interface Square extends Look {
  /** Where its corner lies, in device pixels from the world's origin. */
  left: number;
  top: number;
  surface: Surface;
  /** From back to front. */
  standing: readonly Standing[];
  paintedAt: number;
  /** Something else stands there now, which the player may have built. */
  hasChanged?: boolean;
  isAwaited?: boolean;
}

export interface Options {
  /** Tells apart what all squares depend on beside the zoom and the turn. */
  light?: () => string;
  /** Goes on until then with what a part is painted from, and tells whether all of that is there. */
  prepare?: (part: Part, until: number) => boolean;
  /** Draws what a square shows at first where a pan comes faster than it can be painted. */
  sketch?: (surface: Surface) => void;
  /** Nothing shines through them, which makes them faster to lay. */
  isOpaque?: boolean;
  /** Nothing else can be seen in their place, not even for a moment. */
  isAlone?: boolean;
  /** How many are kept beyond those around the screen, for a player who pans to and fro. */
  spare?: number;
}

/** So many that show something new can be painted in one frame. */
const FEW = 6;
const SPARE = TOUCH ? 10 : 40;

/** All that hold pictures of the world on screen. */
const filled = new Set<Map<number, Square>>();
/** How often something was outdated: what has been half painted by then begins anew. */
let outdated = 0;

/** The player has left for another world, which paints its own. */
export function forgetSquares() {
  for (const squares of filled) squares.clear();
  filled.clear();
  outdated++;
}

/** Has those painted again that show one of these pictures. */
export function outdatePictures(pictures: ReadonlySet<object>) {
  for (const squares of filled)
    for (const square of squares.values()) if (showsAny(square.standing, pictures)) square.light = '';
  outdated++;
}

/**
 * Keeps what stands still in a world as squares of the screen, pixel on pixel. They are painted when they are first seen or
 * soon will be, and again when their light changes, a picture on them, or what `outdate` names: what is missing at once, for
 * some time, and the rest between the frames.
 */
export function keptSquares(
  paint: Paint,
  { light = groundKey, prepare, sketch, isOpaque, isAlone = false, spare = SPARE }: Options,
) {
  /** The longest unseen come first. */
  const kept = new Map<number, Square>();
  /** Those from before the zoom, until all are there again. */
  const former = new Map<number, Square>();
  /** How and where they were last seen, and whether none was missing. */
  let last = { view: '', e: 0, f: 0, isWhole: false };
  /** The square that is half painted. */
  let next: { name: string; drawing: Drawing } | undefined;

  const at = (place: Place) => kept.get(numberOf(place));

  /** Those on a surface on which the world lies in its place, and where one is missing after so many milliseconds. */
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
    // A pan brings what is beyond the edge before what moves there has been drawn anew.
    const needed = (isMoving() ? around : seen).filter((place) => !isMissing(place));
    return { squares: needed.map((place) => at(place) as Square), missing, former };
  }

  /** What can't wait for the next moment. */
  function paintNow(seen: readonly Place[], missing: readonly Place[], look: Look, milliseconds: number) {
    if (sketch && isMoving()) {
      for (const place of missing) paintOne(place, { ...look, light: '' }, sketch);
      return;
    }
    const changed = seen.filter(hasChanged);
    const wanted = changed.length > FEW ? changed.filter((place) => at(place)?.isAwaited) : changed;
    // A few at the edge take less time than the whole screen without them.
    const areFew = last.isWhole && last.view === look.view && missing.length < seen.length / 3;
    const until = performance.now() + sliceOf(milliseconds);
    paintAll([...missing, ...wanted], look, isAlone && areFew ? Number.POSITIVE_INFINITY : until);
    if (isHurried()) paintAll(seen, look, until);
  }

  /** Paints those of them that are missing or outdated until then, and tells whether it got through. */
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
    // Without a size, it leaves the memory at once.
    if (square) square.surface.canvas.width = 0;
    const paintedAt = performance.now();
    const painted = { ...look, left, top, surface, standing, paintedAt, hasChanged: false, isAwaited: false };
    // Whoever lays it in the next frame lays the new one.
    kept.set(numberOf(place), Object.assign(square ?? {}, painted));
  }

  function hasChanged(place: Place) {
    return at(place)?.hasChanged;
  }

  /** Where pictures come one after the other, each square has its turn. */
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

  /** Something else stands on a part of the world. It's painted first, and in the next frame if that is little or `isAwaited`. */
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

/** How the world is seen with so many device pixels for each world pixel. */
export function viewAt(scale: number) {
  return `${scale} ${mRot()}`;
}

/** Lays them pixel on pixel on a surface on which the world lies in its place. */
export function layDown(surface: Surface, squares: readonly Square[]) {
  const { e, f } = surface.getTransform();
  surface.save();
  surface.resetTransform();
  for (const { surface: square, left, top } of squares) surface.drawImage(square.canvas, left + e, top + f);
  surface.restore();
}
