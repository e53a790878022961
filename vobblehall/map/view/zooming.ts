import { ZEZO } from '../state.ts';

/** Milliseconds after which the map is no longer being zoomed. */
export const STILL = 150;

let zoom = 0;
let since = Number.NEGATIVE_INFINITY;

/** Whether the map is being zoomed: what is kept for another zoom is stretched meanwhile, and drawn anew afterwards. */
export function isZooming() {
  const now = performance.now();
  if (ZEZO.zoom !== zoom) {
    // The first frame of a visit has its zoom from nowhere.
    if (zoom) since = now;
    zoom = ZEZO.zoom;
  }
  return now - since < STILL;
}

let cam = { x: 0, y: 0 };
let movedAt = Number.NEGATIVE_INFINITY;

/** Whether the map is being moved or zoomed: what isn't seen yet can wait. */
export function isMoving() {
  const now = performance.now();
  const { x, y } = ZEZO.cam ?? cam;
  if (x !== cam.x || y !== cam.y) {
    cam = { x, y };
    movedAt = now;
  }
  return now - movedAt < STILL || isZooming();
}

/** Another map over the city is being zoomed. */
export function noteZoom() {
  since = performance.now();
}
