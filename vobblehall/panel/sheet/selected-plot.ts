import { zezoDraw } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { cv, onCanvas } from '../../map/view/camera.ts';

const PAN = 260;
let seen = '';

/** For a plot that is shown once more: the map may have moved meanwhile. */
export function forgetSeen() {
  seen = '';
}

/** Moves the map until the plot that the player has just selected is in the middle of what is seen beside the open sheet. */
export function keepSelVisible(isOpen: boolean) {
  const { sel } = ZEZO;
  const key = sel ? `${sel.x},${sel.y}` : '';
  const isKnown = key === seen;
  seen = key;
  const canvas = cv();
  if (isKnown || !sel || !isOpen || !canvas) return;
  const at = onCanvas(sel.x, sel.y);
  if (!at) return;
  const way = { x: canvas.clientWidth / 2 - at.x, y: canvas.clientHeight / 2 - at.y };
  if (Math.max(Math.abs(way.x), Math.abs(way.y)) > 8) pan(way);
}

let moves = 0;

/**
 * In steps from where the map is, so that a finger may move it meanwhile, or bring it nearer. A plot that is tapped twice moves it
 * once.
 */
function pan(way: { x: number; y: number }) {
  const move = ++moves;
  const began = performance.now();
  const { zoom } = ZEZO;
  let done = 0;
  requestAnimationFrame(function step(now) {
    const time = Math.min(1, Math.max(0, now - began) / PAN);
    const part = 1 - (1 - time) ** 3;
    const { cam } = ZEZO;
    if (!cam || move !== moves) return;
    const share = ((part - done) * ZEZO.zoom) / zoom;
    ZEZO.cam = { x: cam.x + way.x * share, y: cam.y + way.y * share };
    done = part;
    zezoDraw();
    if (time < 1) requestAnimationFrame(step);
  });
}
