import { CUR, inLight, type Light } from '../light/light.ts';
import { ZEZO } from '../state.ts';
import { GR } from '../view/projection.ts';
import { mRot } from '../view/turns.ts';
import { isMoving } from '../view/zooming.ts';
import { tell } from './attempt.ts';
import { isHurried } from './painting-time.ts';

/** Goes on with something until then, and tells whether it's done. */
type Work = (until: number) => boolean;

interface Wanted {
  work: Work;
  light: Light;
  up: boolean;
  /** It would hold up the next frames if it weren't done by then. */
  isUrgent: boolean;
}

/** Milliseconds at a time, and those left to the page after it. */
const SLICE = 6;
const PAUSE = 4;
/** What has waited for so long gets longer slices, or a slow machine would never come to its end. */
const PATIENCE = 1000;
const LONG_SLICE = 24;
/** While the map moves, every frame has one slice. */
const FRAME = 16;
/** The first view of a visit is seen before anything else is painted. */
const FIRST = 50;

/** By whatever stands for it. */
const wanted = new Map<unknown, Wanted>();
/** Since when each has been wanted without being done. */
const since = new Map<unknown, number>();
let waiting: ReturnType<typeof setTimeout> | undefined;
let place = '';
let zoom = 0;
let hasBegun = false;

/**
 * Paints what coming frames will show, without holding up this one: in the moments after it, and in the same light. Each
 * frame says anew what it wants. What `isUrgent` gets all the time that it needs, and the rest share what is left.
 */
export function betweenFrames(what: unknown, work: Work, isUrgent = false) {
  place = placeNow();
  zoom = ZEZO.zoom;
  wanted.set(what, { work, light: CUR, up: GR.up, isUrgent });
  if (!since.has(what)) since.set(what, performance.now());
  waiting ??= setTimeout(goOn, hasBegun ? 0 : FIRST);
}

/** Another frame begins. The next slice stays due when it was, or frames that follow each other closely would put it off for good. */
export function wantNothing() {
  for (const what of since.keys()) if (!wanted.has(what)) since.delete(what);
  wanted.clear();
}

function sliceNow() {
  const waited = performance.now() - Math.min(...since.values());
  return waited > PATIENCE && !isMoving() ? LONG_SLICE : SLICE;
}

function placeNow() {
  return [ZEZO.world, mRot()].join();
}

function goOn() {
  waiting = undefined;
  hasBegun = true;
  // The next frame wants something else.
  if (place !== placeNow()) return;
  const end = performance.now() + sliceNow();
  const all = isHurried() ? [] : [...wanted].sort(([, one], [, other]) => +other.isUrgent - +one.isUrgent);
  for (const [index, [what, one]] of all.entries()) {
    const now = performance.now();
    // What is done at once leaves its time to the others.
    const share = one.isUrgent ? 1 : all.length - index;
    if (goOnWith(one, now + (end - now) / share)) wanted.delete(what);
  }
  // Some of it may have asked for more.
  clearTimeout(waiting);
  waiting = wanted.size ? setTimeout(goOn, isMoving() ? FRAME : PAUSE) : undefined;
}

/** Works as if in the frame that wanted it: the player may have zoomed on since. What fails is left out until the next frame. */
function goOnWith({ work, light, up }: Wanted, until: number) {
  const kept = { zoom: ZEZO.zoom, up: GR.up };
  ZEZO.zoom = zoom;
  GR.up = up;
  try {
    return inLight(light, () => work(until));
  } catch (error) {
    tell('what coming frames will show', error);
    return true;
  } finally {
    ZEZO.zoom = kept.zoom;
    GR.up = kept.up;
  }
}
