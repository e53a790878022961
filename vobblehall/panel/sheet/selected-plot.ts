import { zezoDraw } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { cv, onCanvas } from '../../map/view/camera.ts';

const PAN = 260;
let seen = '';

/** For a plot that is shown once more: the map may have moved meanwhile. */
export function forgetSeen() {
  seen = '';
}

/** Moves the map until the plot that the player has just selected is seen beside the open sheet. */
export async function keepSelVisible(panel: HTMLElement, isOpen: boolean) {
  const { sel } = ZEZO;
  const key = sel ? `${sel.x},${sel.y}` : '';
  const isKnown = key === seen;
  seen = key;
  if (isKnown || !sel || !isOpen) return;
  // Its size counts once it has come up.
  await Promise.allSettled(panel.getAnimations().map(({ finished }) => finished));
  const at = onCanvas(sel.x, sel.y);
  const middle = middleOfFreeMap(panel);
  if (!at || !middle) return;
  const way = { x: middle.x - at.x, y: middle.y - at.y };
  if (Math.max(Math.abs(way.x), Math.abs(way.y)) > 8) pan(way);
}

/** In the middle of what the open sheet leaves of the map. */
export function middleOfFreeMap(panel: HTMLElement) {
  const map = cv()?.getBoundingClientRect();
  if (!map) return;
  const { left, top, width } = panel.getBoundingClientRect();
  return width < innerWidth
    ? { x: Math.max(80, (left - map.left) / 2), y: map.height / 2 }
    : { x: map.width / 2, y: Math.max(70, (top - map.top) / 2 + 12) };
}

let moves = 0;

/** In steps from where the map is, so that a finger may move it meanwhile. A plot that is tapped twice moves it once. */
function pan(way: { x: number; y: number }) {
  const move = ++moves;
  const began = performance.now();
  let done = 0;
  requestAnimationFrame(function step(now) {
    const time = Math.min(1, Math.max(0, now - began) / PAN);
    const part = 1 - (1 - time) ** 3;
    const { cam } = ZEZO;
    if (!cam || move !== moves) return;
    ZEZO.cam = { x: cam.x + way.x * (part - done), y: cam.y + way.y * (part - done) };
    done = part;
    zezoDraw();
    if (time < 1) requestAnimationFrame(step);
  });
}
