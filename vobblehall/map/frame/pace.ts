import { settings } from '../../shared/settings.ts';
import { ZEZO } from '../state.ts';
import { DPRMAX, TOUCH } from '../view/touch.ts';

declare module '../state.ts' {
  interface City {
    /** Keeps low graphics on until the player changes the graphics setting. */
    lqLock?: boolean;
  }
}

/** Milliseconds between frames. */
const NORMAL_FRAME_MS = 33;
const FAST = 15;
const LIGHT = 45;
/** Milliseconds in which a new page is busy, which says nothing about the device. */
const OPENING = 5000;
/** The cost of a frame until it is measured. */
const DEFAULT_COST = 12;
/** Milliseconds. Devices that need more time to draw a frame get low graphics. */
const TOO_SLOW = TOUCH ? 18 : 30;
/** The minimum of device pixels for each CSS pixel. Slower devices get low graphics instead. */
const SHARP_ENOUGH = 1.5;

/** Moving averages in milliseconds: the cost of drawing a frame, and the time between frames. */
let cost = DEFAULT_COST;
let gap = NORMAL_FRAME_MS;
/** The time that was planned between the last two frames. */
let lastInterval = NORMAL_FRAME_MS;

let isFast = false;
let fastSince = 0;
let softenedAt = Number.NEGATIVE_INFINITY;
let timesSlow = 0;
let openedAt: number | undefined;
let isOpen = false;

/** Consecutive frames that were late but cheap to draw, which means that the graphics card is too slow. */
export let lateFrames = 0;

export function frameTime() {
  if (ZEZO.lq) return LIGHT;
  return isFast ? FAST : NORMAL_FRAME_MS;
}

let chosen: 'auto' | 'low' | 'high' = 'auto';

/** Applies the graphics setting, and the phone game's battery saver. */
export function followGraphics() {
  const { gfx, eco } = settings();
  const isPhoneGame = document.documentElement.classList.contains('cityapp');
  const quality = eco && isPhoneGame ? 'low' : gfx;
  if (quality === chosen) return;
  chosen = quality;
  ZEZO.lq = quality === 'low';
  ZEZO.lqLock = ZEZO.lq;
}

/** Adjusts sharpness and frame rate to the time between frames. */
export function frameStarted(now: number, waited: number, interval: number) {
  openedAt ??= now;
  isOpen = now - openedAt > OPENING;
  if (!isOpen) return;
  // A single pause says nothing about the device, nor does the previous frame rate.
  gap = interval === lastInterval ? blend(gap, Math.min(waited, 3 * interval), 0.1) : interval;
  lastInterval = interval;
  if (!ZEZO.lq && gap > 1.7 * interval && cost < 0.6 * interval) reduceSharpness(now);
  const isLate = !ZEZO.lq && gap > 1.6 * interval && cost < 0.5 * interval;
  lateFrames = isLate && !wantsHighGraphics() ? lateFrames + 1 : 0;
  if (lateFrames > 75) startLowGraphics(true);
  const isEasy = !ZEZO.lq && cost < 5 && gap < 38;
  if (!isFast && isEasy && now - fastSince > 5000) setFast(now, true);
  else if (isFast && (ZEZO.lq || cost > 9 || gap > 26)) setFast(now, false);
}

/** Turns low graphics on or off by the cost of drawing a frame. */
export function frameDrawn(duration: number) {
  if (!isOpen) return;
  cost = blend(cost, Math.min(duration, 50), 0.08);
  if (!ZEZO.lq && cost > TOO_SLOW && !wantsHighGraphics()) startLowGraphics(++timesSlow > 1);
  if (ZEZO.lq && cost < 7 && !ZEZO.lqLock) {
    ZEZO.lq = false;
    cost = DEFAULT_COST;
  }
}

function blend(before: number, sample: number, weight: number) {
  return before + (sample - before) * weight;
}

function reduceSharpness(now: number) {
  const sharpness = Math.min(ZEZO.dprCap ?? DPRMAX, devicePixelRatio);
  if (sharpness <= SHARP_ENOUGH || now - softenedAt < 3000) return;
  ZEZO.dprCap = Math.max(SHARP_ENOUGH, sharpness - 0.25);
  softenedAt = now;
  gap = lastInterval;
  isFast = false;
}

function startLowGraphics(forGood: boolean) {
  ZEZO.lq = true;
  ZEZO.lqLock = forGood;
  cost = DEFAULT_COST;
  lateFrames = 0;
}

function setFast(now: number, fast: boolean) {
  isFast = fast;
  fastSince = now;
}

/** Players who have chosen high graphics keep them. */
function wantsHighGraphics() {
  return settings().gfx === 'high';
}
