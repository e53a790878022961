import { CUR, inLight, type Light } from '../light/light.ts';
import type { Surface } from '../shapes/paint.ts';
import { paintSquare, sliceOf } from './painting-time.ts';
import type { WorldPicture } from './world-picture.ts';

/** An empty picture of the world, and the surface to draw on it. */
type Sheet = { kept: WorldPicture; surface: Surface };

/** What a picture is drawn for: its light and its size, and all that it shows. */
interface Key {
  look: string;
  contents: string;
}

/** A picture of the world that is drawn again whenever its key changes. */
export interface KeptPicture {
  /** Without a key until it has been drawn. */
  shown: { key?: Key; kept: WorldPicture; light?: Light };
  /** It is drawn in one light, however long that takes. */
  next?: { key: Key; kept: WorldPicture; drawing: Drawing; light: Light; isDone?: boolean };
  /** Two take turns: making one of this size would halt the map each time. */
  sheets: Sheet[];
}

/** A long drawing that pauses at every `yield`, so that the map goes on moving meanwhile. */
export type Drawing = Iterator<void, void>;

/** When each unfinished picture was last gone on with. */
const unfinished = new Map<KeptPicture, number>();
/** Milliseconds after which nobody seems to look at such a picture any more. */
const FORGOTTEN = 1000;

/**
 * Goes on for so long with the drawing for this key. Until it is done, the last picture is shown. Where the city changes all
 * the time, each drawing is finished before the next one begins.
 */
export function renew(
  picture: KeptPicture,
  key: Key,
  milliseconds: number,
  makeSheet: () => Sheet,
  draw: (surface: Surface, kept: WorldPicture) => Drawing,
) {
  const last = picture.shown.key;
  if (last?.look === key.look && last.contents === key.contents) {
    // What has changed for a moment is as it was.
    unfinished.delete(picture);
    delete picture.next;
    return picture.shown.kept;
  }
  paintSquare(() => {
    if (picture.next?.key.look !== key.look) {
      const { kept, surface } = emptySheet(picture, makeSheet);
      picture.next = { key, kept, drawing: draw(surface, kept), light: CUR };
    }
    const { next } = picture;
    next.isDone ||= inLight(next.light, () => goOn(next.drawing, sliceOf(milliseconds)));
    if (next.isDone) unfinished.delete(picture);
    else unfinished.set(picture, performance.now());
    // Ground and buildings go into another light together.
    if (!next.isDone || (isNewLight(picture.shown.light, next.light) && isAnyAwaited())) return;
    picture.shown = next;
    delete picture.next;
  });
  return picture.shown.kept;
}

/** Frees all but what is shown, for as long as nobody draws it anew. */
export function forgetSpares(picture: KeptPicture) {
  unfinished.delete(picture);
  delete picture.next;
  const { picture: seen } = picture.shown.kept;
  // Without a size, it leaves the memory at once: browsers may let several of them gather there.
  for (const { kept } of picture.sheets) if (kept.picture !== seen) kept.picture.width = 0;
  picture.sheets = picture.sheets.filter(({ kept }) => kept.picture === seen);
}

function isNewLight(from: Light | undefined, to: Light) {
  return from !== undefined && (Math.abs(from.day - to.day) > 0.02 || from.w !== to.w);
}

function isAnyAwaited() {
  const since = performance.now() - FORGOTTEN;
  return [...unfinished.values()].some((time) => time > since);
}

function emptySheet({ sheets, shown }: KeptPicture, makeSheet: () => Sheet): Sheet {
  const free = sheets.find(({ kept }) => kept.picture !== shown.kept.picture);
  if (!free) {
    sheets.push(makeSheet());
    return sheets.at(-1) as Sheet;
  }
  const { x, y, w, h, picture } = free.kept;
  free.surface.clearRect(x, y, w, h);
  return { surface: free.surface, kept: { picture, x, y, w, h } };
}

/** Goes on with a drawing for so long, and tells whether it's done. */
export function goOn(drawing: Drawing, milliseconds: number) {
  const end = performance.now() + milliseconds;
  do {
    if (drawing.next().done) return true;
  } while (performance.now() < end);
  return false;
}
