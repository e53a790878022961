import { CUR, inLight, type Light } from '../light/light.ts';
import { ZEZO } from '../state.ts';
import { GR } from '../view/projection.ts';
import { mRot } from '../view/turns.ts';
import { isMoving } from '../view/zooming.ts';
import { tell } from './attempt.ts';
import { isHurried } from './painting-time.ts';

/** Works until a deadline, and returns whether it is done. */
type Work = (until: number) => boolean;

interface Wanted {
  work: Work;
  light: Light;
  up: boolean;
  /** Set for work that would delay the next frames if it weren't done by then. */
  isUrgent: boolean;
}

/** Milliseconds of work, and of pause after it. */
const SLICE = 6;
const PAUSE = 4;
/** Milliseconds after which waiting work gets longer slices, as slow machines would never finish it otherwise. */
const PATIENCE = 1000;
const LONG_SLICE = 24;
/** During a pan or zoom, one slice per frame. */
const FRAME = 16;
/** Delay before the first slice, so that the first view is shown before. */
const FIRST = 50;

/** By key. */
const wanted = new Map<unknown, Wanted>();
/** When each key was first requested. */
const since = new Map<unknown, number>();
let waiting: ReturnType<typeof setTimeout> | undefined;
let place = '';
let zoom = 0;
let hasBegun = false;

/**
 * Paints in the background what later frames need. Requests only last for one frame, and run with its light and zoom.
 * Urgent work gets all the time that it needs; the rest shares what is left.
 */
export function betweenFrames(what: unknown, work: Work, isUrgent = false) {
  place = placeNow();
  zoom = ZEZO.zoom;
  wanted.set(what, { work, light: CUR, up: GR.up, isUrgent });
  if (!since.has(what)) since.set(what, performance.now());
  waiting ??= setTimeout(goOn, hasBegun ? 0 : FIRST);
}

/** Starts a frame. Keeps the timer, as quick frames would otherwise postpone the next slice forever. */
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
  // The view has changed, so the next frame has other requests.
  if (place !== placeNow()) return;
  const end = performance.now() + sliceNow();
  const all = isHurried() ? [] : [...wanted].sort(([, one], [, other]) => +other.isUrgent - +one.isUrgent);
  for (const [index, [what, one]] of all.entries()) {
    const now = performance.now();
    // Leaves unused time to the others.
    const share = one.isUrgent ? 1 : all.length - index;
    if (goOnWith(one, now + (end - now) / share)) wanted.delete(what);
  }
  // The work may have made requests itself.
  clearTimeout(waiting);
  waiting = wanted.size ? setTimeout(goOn, isMoving() ? FRAME : PAUSE) : undefined;
}

/** Restores the light and zoom of the frame that made the request. Failed work isn't repeated before the next frame. */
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
