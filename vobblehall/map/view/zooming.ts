import { ZEZO } from '../state.ts';

/** Milliseconds after which the map is no longer being zoomed. */
export const STILL = 150;

let zoom = 0;
let since = Number.NEGATIVE_INFINITY;

/** Whether the map is being zoomed: what is kept for another zoom is stretched meanwhile, and drawn anew afterwards. */
export function isZooming() {
  const now = performance.now();
  if (ZEZO.zoom !== zoom) {
    zoom = ZEZO.zoom;
    since = now;
  }
  return now - since < STILL;
}

/** Another map over the city is being zoomed. */
export function noteZoom() {
  since = performance.now();
}
