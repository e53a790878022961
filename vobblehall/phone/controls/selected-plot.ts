import { $ } from '../../shared/elements.ts';
import { city } from '../city.ts';
import { isOpen } from './panel-sheet.ts';

const PAN = 260;
let seen = '';

/** Moves the map until the plot that the player has just selected is seen beside the open sheet. */
export function keepSelVisible() {
  const { sel, world } = city().zezo();
  const key = sel ? `${sel.x},${sel.y}` : '';
  const isKnown = key === seen;
  seen = key;
  if (isKnown || !sel || !isOpen() || world) return;
  const at = city().onCanvas(sel.x, sel.y);
  const middle = middleOfFreeMap();
  if (!at || !middle) return;
  const way = { x: middle.x - at.x, y: middle.y - at.y };
  if (Math.max(Math.abs(way.x), Math.abs(way.y)) > 8) pan(way);
}

function middleOfFreeMap() {
  const map = $('ccv');
  const panel = $('cpanel');
  if (!map || !panel) return;
  const { clientWidth: width, clientHeight: height } = map;
  return innerWidth > innerHeight
    ? { x: Math.max(80, (width - panel.offsetWidth) / 2), y: height / 2 }
    : { x: width / 2, y: Math.max(70, (height - panel.offsetHeight) / 2 + 12) };
}

/** In steps from where the map is, so that a finger may move it meanwhile. */
function pan(way: { x: number; y: number }) {
  const began = performance.now();
  let done = 0;
  requestAnimationFrame(function step(now) {
    const time = Math.min(1, Math.max(0, now - began) / PAN);
    const part = 1 - (1 - time) ** 3;
    const zezo = city().zezo();
    const { cam } = zezo;
    if (!cam) return;
    zezo.cam = { x: cam.x + way.x * (part - done), y: cam.y + way.y * (part - done) };
    done = part;
    city().draw();
    if (time < 1) requestAnimationFrame(step);
  });
}
