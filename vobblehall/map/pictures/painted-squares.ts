import { newSurface, type Surface } from '../shapes/paint.ts';
import { TOUCH } from '../view/touch.ts';
import { mRot } from '../view/turns.ts';
import type { View } from '../view/view.ts';
import { isMoving, isZooming } from '../view/zooming.ts';
import { betweenFrames } from './between-frames.ts';
import { followPictures, type Laid, showsAny } from './fitted-pictures.ts';
import { groundKey } from './ground-key.ts';
import { paintSquare, sliceOf } from './painting-time.ts';

/** A part of the world, in world pixels. */
export interface Part {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** A picture on a square that hides whatever is less deep. */
export interface Standing extends Laid {
  depth: number;
}

/** Draws something on a square, and keeps in mind what it hides. */
export type Follow = (depth: number, draw: () => void) => void;

/** The column and the row of a square. */
export type Place = readonly [i: number, j: number];

/** What a square is painted for. */
interface Look {
  /** The zoom with the turn. */
  view: string;
  light: string;
  /** Device pixels for each world pixel. */
  scale: number;
}

interface Square extends Look {
  surface: Surface;
  /** From back to front. */
  standing: Standing[];
}

/** A square on screen: where its corner lies, in device pixels from the world's origin, and what stands there. */
export interface LaidSquare extends Pick<Square, 'standing'> {
  left: number;
  top: number;
  /** How many times its size it is seen at while the map is being zoomed. */
  larger?: number;
}

/** Device pixels a side: a larger square would hold up the frame in which it's painted. */
export const SIDE = 256;
/** So far beyond the edge of the screen, squares are painted before they are needed: during a pan, and while the map rests. */
const AHEAD = TOUCH ? 200 : 384;
/** Milliseconds a frame. */
const SLICE = 8;
/** Squares beyond those. */
const SPARE = TOUCH ? 10 : 40;

/** All that hold pictures of the world on screen. */
const filled = new Set<Map<string, Square>>();

/** The player has left for another world, which paints its own. */
export function forgetSquares() {
  for (const squares of filled) squares.clear();
  filled.clear();
}

/** Has those painted again that show one of these pictures. */
export function outdatePictures(pictures: ReadonlySet<object>) {
  for (const squares of filled)
    for (const square of squares.values()) if (showsAny(square.standing, pictures)) square.light = '';
}

interface Options {
  /** Goes on until then with what a part is painted from, and tells whether all of that is there. */
  prepare?: (part: Part, until: number) => boolean;
  /** Draws what a square shows at first where a pan comes faster than it can be painted. */
  sketch?: (surface: Surface) => void;
  /** Nothing shines through them, which makes them faster to lay. */
  isOpaque?: boolean;
  /** How many are kept beyond those around the screen, for a player who pans to and fro. */
  spare?: number;
}

/**
 * Keeps what stands still in a world as squares of the screen, pixel on pixel, which are painted when they are first seen.
 * The result lays them down and tells what is on them. After a zoom those of before are stretched until all are there, and
 * `meanwhile` draws where there were none. Where something has changed, `outdate` has them painted again.
 */
export function paintedSquares(
  paint: (surface: Surface, part: Part, follow: Follow) => void,
  meanwhile: (surface: Surface, view: View) => void = () => {},
  { prepare = () => true, sketch, isOpaque = false, spare = SPARE }: Options = {},
) {
  /** The longest unseen come first. */
  const kept = new Map<string, Square>();
  /** Those from before the zoom. */
  const former = new Map<string, Square>();
  /** How and where they were last laid, and whether none was missing. */
  let last = { view: '', e: 0, f: 0, isWhole: false };

  function lay(surface: Surface, view: View): LaidSquare[] {
    const { a: scale, e, f } = surface.getTransform();
    const { width, height } = surface.canvas;
    const look = { view: `${scale} ${mRot()}`, light: groundKey(), scale };
    if (look.view !== last.view && last.isWhole) keepFormer();
    const seen = placesWithin(-e, -f, width, height);
    const around = placesAround({ e, f }, last, width, height);
    const isMissing = (place: Place) => kept.get(String(place))?.view !== look.view;
    if (!isZooming()) {
      if (sketch && isMoving()) for (const place of seen.filter(isMissing)) keepSketch(place, look, sketch);
      else paintAll(seen, look, performance.now() + sliceOf(SLICE));
      betweenFrames(kept, (until) => paintAll([...seen, ...around], look, until));
    }
    const missing = seen.filter(isMissing);
    const ready = seen.filter((place) => !isMissing(place)).map(useAgain);
    last = { view: look.view, e, f, isWhole: !missing.length };
    filled.add(kept);
    const stretched = missing.length ? formerOn(surface) : [];
    if (missing.length)
      within(surface, ready.length ? missing : [], () => {
        beside(surface, stretched, () => meanwhile(surface, { ...view, ...partOf(missing, scale) }));
        layStretched(surface, stretched);
      });
    else former.clear();
    surface.save();
    surface.resetTransform();
    for (const { picture, left, top } of ready) surface.drawImage(picture, left + e, top + f);
    surface.restore();
    for (const place of kept.keys()) {
      if (kept.size <= around.length + spare) break;
      kept.delete(place);
    }
    return [...stretched, ...ready];
  }

  /** Paints those of them that are missing or outdated until then, and one at least. Tells whether it got through. */
  function paintAll(places: readonly Place[], look: Look, until: number) {
    for (const place of places) {
      const known = kept.get(String(place));
      if (known?.view === look.view && known.light === look.light) continue;
      if (!prepare(partOf([place], look.scale), until)) return false;
      const [left, top] = [place[0] * SIDE, place[1] * SIDE];
      const onto = known?.surface ?? newSurface(SIDE, SIDE, isOpaque);
      const square = paintSquare(() => fill(onto, paint, left, top, look.scale));
      kept.set(String(place), { ...square, ...look });
      if (performance.now() >= until) return false;
    }
    return true;
  }

  /** It is outdated from the beginning. */
  function keepSketch(place: Place, look: Look, sketch: (surface: Surface) => void) {
    const [left, top] = [place[0] * SIDE, place[1] * SIDE];
    const onto = newSurface(SIDE, SIDE, isOpaque);
    const square = paintSquare(() => fill(onto, sketch, left, top, look.scale));
    kept.set(String(place), { ...square, ...look, light: '' });
  }

  function useAgain(place: Place) {
    const name = String(place);
    const square = kept.get(name) as Square;
    kept.delete(name);
    kept.set(name, square);
    const { surface, standing } = square;
    return { picture: surface.canvas, left: place[0] * SIDE, top: place[1] * SIDE, standing };
  }

  function keepFormer() {
    former.clear();
    for (const [place, square] of kept) if (square.view === last.view) former.set(place, square);
    kept.clear();
    filled.add(former);
  }

  /** Where those from before the zoom are seen now, unless the map has been turned since. */
  function formerOn(surface: Surface) {
    const { a: scale, e, f } = surface.getTransform();
    const { width, height } = surface.canvas;
    const stretched: StretchedSquare[] = [];
    for (const [place, square] of former) {
      if (square.view !== `${square.scale} ${mRot()}`) continue;
      const larger = scale / square.scale;
      const [i = 0, j = 0] = place.split(',').map(Number);
      // On whole pixels, or seams would be seen.
      const edge = (index: number, origin: number) => Math.round(index * SIDE * larger + origin);
      const [x, y] = [edge(i, e), edge(j, f)];
      const box = [x, y, edge(i + 1, e) - x, edge(j + 1, f) - y] as const;
      if (x >= width || y >= height || x + box[2] <= 0 || y + box[3] <= 0) continue;
      const { standing, surface: from } = square;
      stretched.push({ picture: from.canvas, box, left: x - e, top: y - f, larger, standing });
    }
    return stretched;
  }

  function outdate({ left, top, right, bottom }: Part) {
    for (const [place, square] of kept) {
      const side = SIDE / square.scale;
      const [i = 0, j = 0] = place.split(',').map(Number);
      const isHit = i * side < right && (i + 1) * side > left && j * side < bottom && (j + 1) * side > top;
      if (isHit) square.light = '';
    }
  }

  return Object.assign(lay, { outdate });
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

/** What lies on these squares, in world pixels: at the edge of a pan that is little. */
function partOf(places: readonly Place[], scale: number): Part {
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

interface StretchedSquare extends LaidSquare {
  picture: HTMLCanvasElement;
  /** In pixels of the screen: its corner, its width and its height. */
  box: readonly [x: number, y: number, width: number, height: number];
}

function layStretched(surface: Surface, squares: readonly StretchedSquare[]) {
  surface.save();
  surface.resetTransform();
  for (const { picture, box } of squares) surface.drawImage(picture, ...box);
  surface.restore();
}

/** Draws where none of these squares lies. */
function beside(surface: Surface, squares: readonly StretchedSquare[], draw: () => void) {
  const lie = surface.getTransform();
  const { width, height } = surface.canvas;
  let free = width * height;
  surface.save();
  surface.resetTransform();
  surface.beginPath();
  surface.rect(0, 0, width, height);
  for (const { box } of squares) {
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

/** Draws on these squares alone, or everywhere if there are none. */
function within(surface: Surface, places: readonly Place[], draw: () => void) {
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

function fill(
  surface: Surface,
  paint: (surface: Surface, part: Part, follow: Follow) => void,
  left: number,
  top: number,
  scale: number,
) {
  surface.resetTransform();
  surface.clearRect(0, 0, SIDE, SIDE);
  surface.setTransform(scale, 0, 0, scale, -left, -top);
  surface.save();
  const standing: Standing[] = [];
  const part = {
    left: left / scale,
    top: top / scale,
    right: (left + SIDE) / scale,
    bottom: (top + SIDE) / scale,
  };
  paint(surface, part, (depth, draw) => followPictures((laid) => standing.push({ ...laid, depth }), draw));
  surface.restore();
  return { surface, standing };
}
