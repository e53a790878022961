import { ZEZO } from '../state.ts';
import { TOUCH } from '../view/touch.ts';

declare module '../state.ts' {
  interface City {
    /** Whether the phone's menu covers the map. */
    _sheet?: boolean;
  }
}

const NEVER = Number.NEGATIVE_INFINITY;
/** The side panel, and windows above the map. */
const BESIDE_THE_MAP = '#cpanel, .agov, .v3ov, .csheet';
/** Milliseconds without input, after which the frame rate of quiet rooms drops. */
const IDLE_AFTER_MS = 4000;
/** Milliseconds between their frames then. */
export const MIN_IDLE_FRAME_MS = 98;

let scrolledAt = NEVER;
let busyAt = NEVER;
let touchedAt = NEVER;
let zoomedAt = NEVER;
let lastZoom = 0;

export function watchPlayer() {
  const watched = { capture: true, passive: true };
  window.addEventListener('scroll', () => (scrolledAt = performance.now()), watched);
  for (const kind of ['pointerdown', 'pointermove', 'wheel', 'touchstart', 'keydown'])
    window.addEventListener(
      kind,
      ({ target }) => {
        touchedAt = performance.now();
        if (target instanceof Element && target.closest(BESIDE_THE_MAP)) busyAt = touchedAt;
      },
      watched,
    );
}

/** Detects whether the player has zoomed. */
export function detectMovement(now: number) {
  if (ZEZO.zoom !== lastZoom) zoomedAt = now;
  lastZoom = ZEZO.zoom;
}

export function isScrolling(now: number) {
  return now - scrolledAt < 140;
}

/** Milliseconds between frames while the player is busy elsewhere, or too far away to see much movement. */
export function busyFrameTime(now: number) {
  if (ZEZO._sheet && TOUCH) return 66;
  if (ZEZO._sheet || now - busyAt < 1200) return 50;
  return !TOUCH && ZEZO.zoom < 0.5 && now - zoomedAt > 600 ? 48 : 0;
}

export function isIdle(now: number) {
  return now - touchedAt >= IDLE_AFTER_MS;
}
