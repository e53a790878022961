import { CUR, inLight, type Light } from '../light/light.ts';
import { ZEZO } from '../state.ts';
import { GR } from '../view/projection.ts';
import { mRot } from '../view/turns.ts';
import { isMoving } from '../view/zooming.ts';
import { isHurried } from './painting-time.ts';

/** Goes on with something until then, and tells whether it's done. */
type Work = (until: number) => boolean;

interface Wanted {
  work: Work;
  light: Light;
  up: boolean;
}

/** Milliseconds at a time, and those left to the page after it. */
const SLICE = 6;
const PAUSE = 4;
/** While the map moves, every frame has one slice. */
const FRAME = 16;

const wanted = new Map<string, Wanted>();
let waiting: ReturnType<typeof setTimeout> | undefined;
let view = '';

/**
 * Paints what coming frames will show, without holding up this one: in the moments after it, and in the same light. Each
 * frame says anew what it wants.
 */
export function betweenFrames(name: string, work: Work) {
  wanted.set(name, { work, light: CUR, up: GR.up });
  waiting ??= setTimeout(goOn);
}

/** Another frame begins. */
export function wantNothing() {
  wanted.clear();
  clearTimeout(waiting);
  waiting = undefined;
  view = viewNow();
}

function viewNow() {
  return [ZEZO.world, ZEZO.zoom, mRot()].join();
}

function goOn() {
  waiting = undefined;
  // The next frame wants something else.
  if (view !== viewNow()) return;
  const all = isHurried() ? [] : [...wanted];
  for (const [name, { work, light, up }] of all) {
    const kept = GR.up;
    GR.up = up;
    try {
      const isDone = inLight(light, () => work(performance.now() + SLICE / all.length));
      if (isDone) wanted.delete(name);
    } finally {
      GR.up = kept;
    }
  }
  if (wanted.size) waiting = setTimeout(goOn, isMoving() ? FRAME : PAUSE);
}
