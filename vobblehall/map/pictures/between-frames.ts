import { CUR, inLight, type Light } from '../light/light.ts';
import { ZEZO } from '../state.ts';
import { GR } from '../view/projection.ts';
import { mRot } from '../view/turns.ts';
import { isMoving } from '../view/zooming.ts';
import { reportOnce } from './attempt.ts';
import { isHurried } from './painting-time.ts';

/** Works until a deadline, and returns whether it is done. */
type Work = (until: number) => boolean;

interface Task {
  work: Work;
  light: Light;
  up: boolean;
  /** Set for work that would delay the next frames if it weren't done by then. */
  isUrgent: boolean;
}

const SLICE_MS = 6;
const PAUSE_MS = 4;
/** Slow machines would never finish work that has waited for so long. */
const OVERDUE_MS = 1000;
const LONG_SLICE_MS = 24;
/** During a pan or zoom, one slice per frame. */
const FRAME_MS = 16;
/** The first view is shown before. */
const FIRST_DELAY_MS = 50;

/** By key. */
const tasks = new Map<unknown, Task>();
/** When each key was first requested. */
const requestedAt = new Map<unknown, number>();
let waiting: ReturnType<typeof setTimeout> | undefined;
let place = '';
let zoom = 0;
let hasBegun = false;

/**
 * Paints in the background what later frames need. Requests only last for one frame, and run with its light and zoom.
 * Urgent work gets all the time that it needs; the rest shares what is left.
 */
export function betweenFrames(key: unknown, work: Work, isUrgent = false) {
  place = currentView();
  zoom = ZEZO.zoom;
  tasks.set(key, { work, light: CUR, up: GR.up, isUrgent });
  if (!requestedAt.has(key)) requestedAt.set(key, performance.now());
  waiting ??= setTimeout(runSlice, hasBegun ? 0 : FIRST_DELAY_MS);
}

/** Starts a frame. Keeps the timer, as quick frames would otherwise postpone the next slice forever. */
export function startFrame() {
  for (const key of requestedAt.keys()) if (!tasks.has(key)) requestedAt.delete(key);
  tasks.clear();
}

function sliceNow() {
  const waited = performance.now() - Math.min(...requestedAt.values());
  return waited > OVERDUE_MS && !isMoving() ? LONG_SLICE_MS : SLICE_MS;
}

function currentView() {
  return [ZEZO.world, mRot()].join();
}

function runSlice() {
  waiting = undefined;
  hasBegun = true;
  // The view has changed, so the next frame has other requests.
  if (place !== currentView()) return;
  const end = performance.now() + sliceNow();
  const all = isHurried() ? [] : [...tasks].sort(([, one], [, other]) => +other.isUrgent - +one.isUrgent);
  for (const [index, [key, task]] of all.entries()) {
    const now = performance.now();
    // Leaves unused time to the others.
    const share = task.isUrgent ? 1 : all.length - index;
    if (runTask(task, now + (end - now) / share)) tasks.delete(key);
  }
  // The work may have made requests itself.
  clearTimeout(waiting);
  waiting = tasks.size ? setTimeout(runSlice, isMoving() ? FRAME_MS : PAUSE_MS) : undefined;
}

/** Restores the light and zoom of the frame that made the request. Failed work isn't repeated before the next frame. */
function runTask({ work, light, up }: Task, until: number) {
  const previous = { zoom: ZEZO.zoom, up: GR.up };
  ZEZO.zoom = zoom;
  GR.up = up;
  try {
    return inLight(light, () => work(until));
  } catch (error) {
    reportOnce('what coming frames will show', error);
    return true;
  } finally {
    ZEZO.zoom = previous.zoom;
    GR.up = previous.up;
  }
}
