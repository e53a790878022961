import { curTab } from '../../core/page/tabs.ts';
import { applySettings } from '../../core/settings.ts';
import { paintingTime } from '../pictures/painting-time.ts';
import { zezoDraw } from '../showing.ts';
import { cv, keepMiddle } from '../view/camera.ts';
import { busyFrameTime, detectMovement, isScrolling, watchPlayer } from './attention.ts';
import { PB } from './drag-canvas.ts';
import { followGraphics, frameDrawn, frameStarted, frameTime } from './pace.ts';

const NEVER = Number.NEGATIVE_INFINITY;
/** Milliseconds. After a frame that took longer, a resized map isn't redrawn immediately. */
const SLOW_FRAME_MS = 200;

let request = 0;
let drawnAt = NEVER;
/** Milliseconds spent on all cached pictures before the last frame. */
let painted = 0;
let failure = '';

/** What covers the map, with the function that leads the player back there. */
const covers = new Map<HTMLDialogElement, (() => void) | undefined>();

/** Draws the map repeatedly while it is on screen. */
export function zezoLoop() {
  drawnAt = NEVER;
  requestNext();
}

function requestNext() {
  cancelAnimationFrame(request);
  request = requestAnimationFrame(step);
}

/**
 * Opens a dialog that covers the whole page, and pauses the map. Returns a function that closes it. `closed` runs once,
 * however it was closed. `reopen` returns to the dialog after a message has led out of it.
 */
export function coverPage(cover: HTMLDialogElement, closed: () => void, reopen: () => void) {
  // The page's scrollbar would cover its buttons.
  const { classList } = document.documentElement;
  const close = () => {
    if (!covers.delete(cover)) return;
    classList.remove('covered');
    cover.close();
    cover.remove();
    closed();
    zezoLoop();
  };
  covers.set(cover, reopen);
  classList.add('covered');
  cover.onclose = close;
  document.body.append(cover);
  cover.showModal();
  return close;
}

/** Leads back to the place where the player is, unless that is the page itself. */
export function reopenCover() {
  return [...covers.values()].at(-1);
}

/** Pauses the map while a dialog covers nearly the whole page. */
export function pauseWhileOpen(cover: HTMLDialogElement) {
  covers.set(cover, undefined);
  const wake = () => covers.delete(cover) && zezoLoop();
  cover.addEventListener('close', wake, { once: true });
}

function step(now: number) {
  if (curTab !== 'zezo' || document.hidden || covers.size) return;
  detectMovement(now);
  requestNext();
  if (isScrolling(now)) {
    drawnAt = now;
    return;
  }
  if (PB.act) {
    drawnAt = now;
    draw();
    return;
  }
  const interval = Math.max(frameTime(), busyFrameTime(now));
  const waited = now - drawnAt;
  if (waited <= interval) return;
  frameStarted(now, drawnAt === NEVER ? interval : waited - (paintingTime - painted), interval);
  drawnAt = now;
  const began = performance.now();
  painted = paintingTime;
  draw();
  frameDrawn(performance.now() - began - (paintingTime - painted));
}

/** Logs a repeated error only once. The next frame retries. */
function draw() {
  try {
    zezoDraw();
  } catch (error) {
    if (String(error) !== failure) console.error('A frame could not be drawn', error);
    failure = String(error);
  }
}

export function install() {
  applySettings.after('graphics', followGraphics);
  watchPlayer();
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) zezoLoop();
  });
  const canvas = cv();
  if (canvas) new ResizeObserver(() => resize(canvas)).observe(canvas);
}

/** Redraws the map immediately, as its old picture would be visible stretched. */
function resize(canvas: HTMLCanvasElement) {
  if (!canvas.clientWidth || !canvas.clientHeight) return;
  keepMiddle(canvas);
  // On slow phones, drawing the first frame twice would delay it by a second. The next one follows immediately.
  const isLate = document.timeline?.currentTime === drawnAt && performance.now() - drawnAt > SLOW_FRAME_MS;
  if (!isLate) draw();
}
