import { zezoDraw } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { cv, onCanvas } from '../../map/view/camera.ts';

const PAN_MS = 260;
let lastShown = '';

/** Lets `keepSelVisible` show the same plot again, as the map may have moved. */
export function resetShownPlot() {
  lastShown = '';
}

/** Moves a newly selected plot to the middle of the part that the open panel leaves visible. */
export function keepSelVisible(isOpen: boolean) {
  const { sel } = ZEZO;
  const key = sel ? `${sel.x},${sel.y}` : '';
  const isSame = key === lastShown;
  lastShown = key;
  const canvas = cv();
  if (isSame || !sel || !isOpen || !canvas) return;
  const at = onCanvas(sel.x, sel.y);
  if (!at) return;
  const distance = { x: canvas.clientWidth / 2 - at.x, y: canvas.clientHeight / 2 - at.y };
  if (Math.max(Math.abs(distance.x), Math.abs(distance.y)) > 8) pan(distance);
}

let moves = 0;

/** Moves in steps, so that the player can move or zoom the map meanwhile. A newer call ends this one. */
function pan(distance: { x: number; y: number }) {
  const move = ++moves;
  const began = performance.now();
  const { zoom } = ZEZO;
  let done = 0;
  requestAnimationFrame(function step(now) {
    const time = Math.min(1, Math.max(0, now - began) / PAN_MS);
    const part = 1 - (1 - time) ** 3;
    const { cam } = ZEZO;
    if (!cam || move !== moves) return;
    const share = ((part - done) * ZEZO.zoom) / zoom;
    ZEZO.cam = { x: cam.x + distance.x * share, y: cam.y + distance.y * share };
    done = part;
    zezoDraw();
    if (time < 1) requestAnimationFrame(step);
  });
}
