import { ZEZO } from '../state.ts';

/** Milliseconds without a change, after which a zoom or pan is over. */
export const STILL_AFTER_MS = 150;

let zoom = 0;
let since = Number.NEGATIVE_INFINITY;

/** Whether the player is zooming. Cached pictures are stretched until that is over. */
export function isZooming() {
  const now = performance.now();
  if (ZEZO.zoom !== zoom) {
    // The first frame sets the zoom.
    if (zoom) since = now;
    zoom = ZEZO.zoom;
  }
  return now - since < STILL_AFTER_MS;
}

let cam = { x: 0, y: 0 };
let movedAt = Number.NEGATIVE_INFINITY;

/** Whether the player is panning or zooming, so that painting in advance has to wait. */
export function isMoving() {
  const now = performance.now();
  const { x, y } = ZEZO.cam ?? cam;
  if (x !== cam.x || y !== cam.y) {
    cam = { x, y };
    movedAt = now;
  }
  return now - movedAt < STILL_AFTER_MS || isZooming();
}

/** Call this while another map is zoomed, which covers the city. */
export function recordZoom() {
  since = performance.now();
}
