import { isLively } from '../buildings/standing-order.ts';
import { PB } from '../frame/drag-canvas.ts';
import { type Plot, ZEZO } from '../state.ts';
import { cv, middleOfView, onCanvas } from '../view/camera.ts';
import { worldNow } from '../worlds.ts';

/** Moves the camera automatically: after a fling, and back when the land is out of view. */

const MAX_SPEED = 4;
/** The share of its speed that the map keeps each millisecond. */
const FRICTION = 0.9935;
const MIN_SPEED = 0.02;
const RETURN_MS = 320;

let request = 0;
/** The last position that was set here, to detect other movements. */
let lastSet: Plot | null = null;

/** Returns to the world after the wheel or a key has moved it out of view, or if only water is visible. */
export function install() {
  setInterval(() => {
    const canvas = cv();
    if (!canvas || request || PB.act || document.hidden) return;
    const most = 0.6 * Math.min(canvas.clientWidth, canvas.clientHeight);
    const distance = offsetToWorld(isLively ? undefined : worldNow()?.land);
    if (distance && Math.hypot(distance.x, distance.y) > most) goBack(distance, () => {});
  }, 1500);
}

/** Stops an automatic movement, and returns whether there was one. */
export function stopGlide() {
  const moved = request !== 0;
  cancelAnimationFrame(request);
  request = 0;
  return moved;
}

/** Lets the map slide on at a speed in CSS pixels per millisecond. Calls `done` when it rests. */
export function glide(speed: Plot, done: () => void) {
  let x = Math.max(-MAX_SPEED, Math.min(MAX_SPEED, speed.x));
  let y = Math.max(-MAX_SPEED, Math.min(MAX_SPEED, speed.y));
  const step = (elapsed: number) => {
    move(x * elapsed, y * elapsed);
    const remaining = FRICTION ** elapsed * (offsetToWorld() ? 0.8 : 1);
    x *= remaining;
    y *= remaining;
    return Math.hypot(x, y) > MIN_SPEED;
  };
  animate(step, () => settle(done));
}

/** Moves the world back into the middle of the screen if it is out of view. */
export function settle(done: () => void) {
  const distance = offsetToWorld();
  if (distance) goBack(distance, done);
  else done();
}

function goBack(distance: Plot, done: () => void) {
  let time = 0;
  let moved = 0;
  const step = (elapsed: number) => {
    time += elapsed;
    const share = 1 - (1 - Math.min(1, time / RETURN_MS)) ** 3;
    move(distance.x * (share - moved), distance.y * (share - moved));
    moved = share;
    return share < 1;
  };
  animate(step, done);
}

/**
 * Calls `step` with the milliseconds since the last frame, until it returns false or something else moves the camera.
 */
function animate(step: (elapsed: number) => boolean, done: () => void) {
  lastSet = ZEZO.cam;
  let last = 0;
  const next = (now: number) => {
    const elapsed = last ? Math.min(34, now - last) : 16;
    last = now;
    const continues = ZEZO.cam === lastSet && step(elapsed);
    request = continues ? requestAnimationFrame(next) : 0;
    if (!continues) done();
  };
  request = requestAnimationFrame(next);
}

function move(x: number, y: number) {
  if (ZEZO.cam) lastSet = ZEZO.cam = { x: ZEZO.cam.x + x, y: ZEZO.cam.y + y };
}

/** How far the camera has to move until the middle of the screen shows the world. Null if it does already. */
function offsetToWorld(wide = worldNow()?.edges.across): Plot | null {
  const canvas = cv();
  const edges = worldNow()?.edges;
  const viewed = middleOfView();
  if (!edges || !wide || !viewed || !canvas) return null;
  const [across, down] = [wide / 2, edges.down / 2];
  const middle = { x: edges.x + across, y: edges.y + down };
  const outside = Math.max(Math.abs(viewed.x - middle.x) / across, Math.abs(viewed.y - middle.y) / down);
  const place = onCanvas(middle.x, middle.y);
  if (outside <= 1 || !place) return null;
  const back = 1 - 1 / outside;
  return { x: (canvas.clientWidth / 2 - place.x) * back, y: (canvas.clientHeight / 2 - place.y) * back };
}
