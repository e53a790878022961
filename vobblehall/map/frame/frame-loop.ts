import { curTab } from '../../core/page/tabs.ts';
import { applySettings } from '../../core/settings.ts';
import { paintingTime } from '../pictures/painting-time.ts';
import { zezoDraw } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { cv, keepMiddle } from '../view/camera.ts';
import { TOUCH } from '../view/touch.ts';
import { PB } from './drag-sheet.ts';
import { followGraphics, frameCame, frameDrawn, frameTime } from './pace.ts';

declare module '../state.ts' {
  interface City {
    /** The phone's menu covers the map. */
    _sheet?: boolean;
  }
}

const NEVER = Number.NEGATIVE_INFINITY;
/** The side panel, and what opens over the map. */
const BESIDE_THE_MAP = '#cpanel, .agov, .v3ov, .csheet';

let asked = 0;
let drawnAt = NEVER;
/** What the last frame spent on pictures that are kept, in milliseconds. */
let painted = 0;
let scrolledAt = NEVER;
let busyAt = NEVER;
let zoom = 0;
let zoomedAt = NEVER;
let failure = '';

const covers = new Set<HTMLDialogElement>();

/** Draws the map again and again for as long as it is on screen. */
export function zezoLoop() {
  cancelAnimationFrame(asked);
  drawnAt = NEVER;
  asked = requestAnimationFrame(step);
}

/**
 * Opens a window over the whole page, and gives the way to close it. The map rests meanwhile; `closed` is called once,
 * however the window was closed.
 */
export function coverPage(cover: HTMLDialogElement, closed: () => void) {
  const close = () => {
    if (!covers.delete(cover)) return;
    cover.close();
    cover.remove();
    closed();
    zezoLoop();
  };
  covers.add(cover);
  cover.onclose = close;
  document.body.append(cover);
  cover.showModal();
  return close;
}

/** Lets the map rest for as long as a window lies over it that takes nearly the whole page. */
export function restUnder(cover: HTMLDialogElement) {
  covers.add(cover);
  const wake = () => covers.delete(cover) && zezoLoop();
  cover.addEventListener('close', wake, { once: true });
}

function step(now: number) {
  if (curTab !== 'zezo' || document.hidden || covers.size) return;
  asked = requestAnimationFrame(step);
  if (ZEZO.zoom !== zoom) {
    zoom = ZEZO.zoom;
    zoomedAt = now;
  }
  if (now - scrolledAt < 140) {
    drawnAt = now;
    return;
  }
  if (PB.act) {
    drawnAt = now;
    draw();
    return;
  }
  const wanted = Math.max(frameTime(), patience(now));
  const waited = now - drawnAt;
  if (waited <= wanted) return;
  frameCame(now, drawnAt === NEVER ? wanted : waited - painted, wanted);
  drawnAt = now;
  const began = performance.now();
  const before = paintingTime;
  draw();
  painted = paintingTime - before;
  frameDrawn(performance.now() - began - painted);
}

/** How long the map may wait because the player is busy elsewhere, or looks from so far that little is seen to move. */
function patience(now: number) {
  if (ZEZO._sheet && TOUCH) return 66;
  if (ZEZO._sheet || now - busyAt < 1200) return 50;
  return !TOUCH && ZEZO.zoom < 0.5 && now - zoomedAt > 600 ? 48 : 0;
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
  const watched = { capture: true, passive: true };
  window.addEventListener('scroll', () => (scrolledAt = performance.now()), watched);
  for (const kind of ['pointerdown', 'pointermove', 'wheel', 'touchstart', 'keydown'])
    window.addEventListener(
      kind,
      ({ target }) => {
        if (target instanceof Element && target.closest(BESIDE_THE_MAP)) busyAt = performance.now();
      },
      watched,
    );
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
  draw();
}
