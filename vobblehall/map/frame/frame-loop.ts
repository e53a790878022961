import { curTab } from '../../core/page/tabs.ts';
import { applySettings } from '../../core/settings.ts';
import { chunksPainted, paintingTime } from '../pictures/painting-time.ts';
import { zezoDraw } from '../showing.ts';
import { cv, keepMiddle } from '../view/camera.ts';
import { isScrolling, lookAgain, patience, restingTime, watchPlayer } from './attention.ts';
import { PB } from './drag-sheet.ts';
import { followGraphics, frameCame, frameDrawn, frameTime } from './pace.ts';

const NEVER = Number.NEGATIVE_INFINITY;
/** A frame of the screen, in milliseconds. */
const REFRESH = 16;
/** A frame that took so long is shown as it is, even if the map has another size by then. */
const LATE = 200;

let asked = 0;
let waiting: ReturnType<typeof setTimeout> | undefined;
let drawnAt = NEVER;
/** What all pictures that are kept had taken before the last frame, in milliseconds. */
let painted = 0;
/** Some of what is seen may still be missing. */
let isPainting = false;
let failure = '';

/** What lies over the map, and how the player gets there again. */
const covers = new Map<HTMLDialogElement, (() => void) | undefined>();

/** Draws the map again and again for as long as it is on screen. */
export function zezoLoop() {
  drawnAt = NEVER;
  askIn(0);
}

/** Asks for the next frame. Each costs the page something, even if nothing is drawn in it. */
function askIn(milliseconds: number) {
  cancelAnimationFrame(asked);
  clearTimeout(waiting);
  waiting = undefined;
  if (milliseconds > 2 * REFRESH) waiting = setTimeout(askIn, milliseconds - REFRESH / 2, 0);
  else asked = requestAnimationFrame(step);
}

/**
 * Opens a place over the whole page, and gives the way to close it. The map rests meanwhile; `closed` is called once,
 * however the window was closed. `again` leads back to the place after a message has led out of it.
 */
export function coverPage(cover: HTMLDialogElement, closed: () => void, again: () => void) {
  // Its buttons would lie below the page's scrollbar.
  const { classList } = document.documentElement;
  const close = () => {
    if (!covers.delete(cover)) return;
    classList.remove('covered');
    cover.close();
    cover.remove();
    closed();
    zezoLoop();
  };
  covers.set(cover, again);
  classList.add('covered');
  cover.onclose = close;
  document.body.append(cover);
  cover.showModal();
  return close;
}

/** Leads back to the place where the player is, if it isn't the page itself. */
export function wayHere() {
  return [...covers.values()].at(-1);
}

/** Lets the map rest for as long as a window lies over it that takes nearly the whole page. */
export function restUnder(cover: HTMLDialogElement) {
  covers.set(cover, undefined);
  const wake = () => covers.delete(cover) && zezoLoop();
  cover.addEventListener('close', wake, { once: true });
}

function step(now: number) {
  if (curTab !== 'zezo' || document.hidden || covers.size) return;
  lookAgain(now);
  const rest = isPainting || PB.act || isScrolling(now) ? 0 : restingTime(now);
  const wanted = Math.max(frameTime(), patience(now), rest);
  // The browser may date a frame back by one that nobody has asked for.
  const waited = now - drawnAt + (rest && REFRESH);
  askIn(rest && (waited > wanted ? wanted : wanted - waited));
  if (isScrolling(now)) {
    drawnAt = now;
    return;
  }
  if (PB.act) {
    drawnAt = now;
    draw();
    return;
  }
  if (waited <= wanted) return;
  // How a resting map is drawn says nothing about the device.
  if (!rest) frameCame(now, drawnAt === NEVER ? wanted : waited - (paintingTime - painted), wanted);
  drawnAt = now;
  const began = performance.now();
  painted = paintingTime;
  const squares = chunksPainted;
  draw();
  isPainting = chunksPainted > squares;
  frameDrawn(performance.now() - began - (paintingTime - painted));
}

/** A frame that fails is told of once, and the next one tries again. */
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
  watchPlayer(() => waiting && zezoLoop());
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) zezoLoop();
  });
  const canvas = cv();
  if (canvas) new ResizeObserver(() => resize(canvas)).observe(canvas);
}

/** The map is drawn before its old picture is seen stretched. */
function resize(canvas: HTMLCanvasElement) {
  if (!canvas.clientWidth || !canvas.clientHeight) return;
  keepMiddle(canvas);
  // Drawn twice, the first frame of a visit would come a second later on a slow phone. The next one follows at once.
  const isLate = document.timeline?.currentTime === drawnAt && performance.now() - drawnAt > LATE;
  if (!isLate) draw();
}
