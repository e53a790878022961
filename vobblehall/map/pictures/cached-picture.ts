import { CUR, inLight, type Light } from '../light/light.ts';
import type { Surface } from '../shapes/paint.ts';
import { paintBudget, paintChunk } from './painting-time.ts';
import type { WorldPicture } from './world-picture.ts';

/** A reusable canvas. */
type WorldCanvas = { world: WorldPicture; surface: Surface };

/** Identifies the light and size of a picture, and what it shows. */
interface Key {
  look: string;
  contents: string;
}

/** A cached picture of the world, repainted in the background when its key changes. */
export interface CachedPicture {
  /** No key until the first picture is complete. */
  shown: { key?: Key; world: WorldPicture; light?: Light };
  /** The picture in progress. It keeps its light until it is complete. */
  next?: { key: Key; world: WorldPicture; drawing: Drawing; light: Light; isDone?: boolean };
  /** Two canvases, used in turns: allocating one of this size would block the map. */
  canvases: WorldCanvas[];
}

/** A drawing that can be paused at every `yield`, so that it doesn't block the map. */
export type Drawing = Iterator<void, void>;

/** When each incomplete picture was last worked on. */
const pending = new Map<CachedPicture, number>();
const ABANDONED_MS = 1000;

/**
 * Returns the last complete picture, and spends some milliseconds on a new one if the key has changed. A picture in
 * progress is completed even if its contents change again: in a busy city, none would ever be finished otherwise.
 */
export function refresh(
  picture: CachedPicture,
  key: Key,
  milliseconds: number,
  makeCanvas: () => WorldCanvas,
  draw: (surface: Surface, target: WorldPicture) => Drawing,
) {
  const last = picture.shown.key;
  if (last?.look === key.look && last.contents === key.contents) {
    // The change was undone.
    pending.delete(picture);
    delete picture.next;
    return picture.shown.world;
  }
  paintChunk(() => {
    if (picture.next?.key.look !== key.look) {
      const { world, surface } = emptyCanvas(picture, makeCanvas);
      picture.next = { key, world, drawing: draw(surface, world), light: CUR };
    }
    const { next } = picture;
    next.isDone ||= inLight(next.light, () => runFor(next.drawing, paintBudget(milliseconds)));
    if (next.isDone) pending.delete(picture);
    else pending.set(picture, performance.now());
    // Ground and buildings switch to a new light together.
    if (!next.isDone || (isNewLight(picture.shown.light, next.light) && isAnyPending())) return;
    picture.shown = next;
    delete picture.next;
  });
  return picture.shown.world;
}

/** Frees all canvases but the shown one. */
export function freeSpares(picture: CachedPicture) {
  pending.delete(picture);
  delete picture.next;
  const { picture: visible } = picture.shown.world;
  // Frees the memory at once, for which browsers may take long otherwise.
  for (const { world } of picture.canvases) if (world.picture !== visible) world.picture.width = 0;
  picture.canvases = picture.canvases.filter(({ world }) => world.picture === visible);
}

function isNewLight(from: Light | undefined, to: Light) {
  return from !== undefined && (Math.abs(from.day - to.day) > 0.02 || from.w !== to.w);
}

function isAnyPending() {
  const since = performance.now() - ABANDONED_MS;
  return [...pending.values()].some((time) => time > since);
}

function emptyCanvas({ canvases, shown }: CachedPicture, makeCanvas: () => WorldCanvas): WorldCanvas {
  const free = canvases.find(({ world }) => world.picture !== shown.world.picture);
  if (!free) {
    canvases.push(makeCanvas());
    return canvases.at(-1) as WorldCanvas;
  }
  const { x, y, w, h, picture } = free.world;
  free.surface.clearRect(x, y, w, h);
  return { surface: free.surface, world: { picture, x, y, w, h } };
}

/** Continues a drawing for some milliseconds, and returns whether it is complete. */
export function runFor(drawing: Drawing, milliseconds: number) {
  const end = performance.now() + milliseconds;
  do {
    if (drawing.next().done) return true;
  } while (performance.now() < end);
  return false;
}
