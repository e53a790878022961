import { settings } from '../../shared/settings.ts';
import { ZEZO } from '../state.ts';
import { DPRMAX, TOUCH } from '../view/touch.ts';

declare module '../state.ts' {
  interface City {
    /** Light mode stays on until the player's graphics setting ends it. */
    lqLock?: boolean;
  }
}

/** Milliseconds from one frame to the next. */
const NORMAL = 33;
const FAST = 15;
const LIGHT = 45;
/** How long a page that opens has much else to do, which says nothing about the device. */
const OPENING = 5000;
/** What drawing a frame seems to cost before any has shown it. */
const UNKNOWN = 12;
/** Drawing takes longer than that, smoothed, on a device that needs light mode. */
const TOO_SLOW = TOUCH ? 18 : 30;
/** The least device pixels for each CSS pixel that are worth having before the map is thinned instead. */
const SHARP_ENOUGH = 1.5;

/** Smoothed, in milliseconds: what drawing a frame costs, and the time between two of them at the present pace. */
let cost = UNKNOWN;
let gap = NORMAL;
let pace = NORMAL;

let isFast = false;
let fastSince = 0;
let softenedAt = Number.NEGATIVE_INFINITY;
let timesSlow = 0;
let openedAt: number | undefined;
let isOpen = false;

/** How many frames in a row came late although drawing them took little: the graphics card can't follow. */
export let lateFrames = 0;

/** The time from one frame to the next that this device keeps up with. */
export function frameTime() {
  if (ZEZO.lq) return LIGHT;
  return isFast ? FAST : NORMAL;
}

let chosen: 'auto' | 'low' | 'high' = 'auto';

/** Light mode for players who want a smooth map, or a phone whose battery lasts; the others have it when they need it. */
export function followGraphics() {
  const { gfx, eco } = settings();
  const isPhoneGame = document.documentElement.classList.contains('cityapp');
  const wanted = eco && isPhoneGame ? 'low' : gfx;
  if (wanted === chosen) return;
  chosen = wanted;
  ZEZO.lq = wanted === 'low';
  ZEZO.lqLock = ZEZO.lq;
}

/** Learns from the time that passed before a frame, and chooses sharpness and pace for the next ones. */
export function frameCame(now: number, waited: number, wanted: number) {
  openedAt ??= now;
  isOpen = now - openedAt > OPENING;
  if (!isOpen) return;
  // A single pause says nothing about the device, nor does the pace that went before.
  gap = wanted === pace ? blend(gap, Math.min(waited, 3 * wanted), 0.1) : wanted;
  pace = wanted;
  if (!ZEZO.lq && gap > 1.7 * wanted && cost < 0.6 * wanted) soften(now);
  const isLate = !ZEZO.lq && gap > 1.6 * wanted && cost < 0.5 * wanted;
  lateFrames = isLate && !wantsAll() ? lateFrames + 1 : 0;
  if (lateFrames > 75) lighten(true);
  const isEasy = !ZEZO.lq && cost < 5 && gap < 38;
  if (!isFast && isEasy && now - fastSince > 5000) setFast(now, true);
  else if (isFast && (ZEZO.lq || cost > 9 || gap > 26)) setFast(now, false);
}

/** Learns from what drawing a frame has cost. */
export function frameDrawn(took: number) {
  if (!isOpen) return;
  cost = blend(cost, Math.min(took, 50), 0.08);
  if (!ZEZO.lq && cost > TOO_SLOW && !wantsAll()) lighten(++timesSlow > 1);
  if (ZEZO.lq && cost < 7 && !ZEZO.lqLock) {
    ZEZO.lq = false;
    cost = UNKNOWN;
  }
}

function blend(before: number, sample: number, weight: number) {
  return before + (sample - before) * weight;
}

function soften(now: number) {
  const sharpness = Math.min(ZEZO.dprCap ?? DPRMAX, devicePixelRatio);
  if (sharpness <= SHARP_ENOUGH || now - softenedAt < 3000) return;
  ZEZO.dprCap = Math.max(SHARP_ENOUGH, sharpness - 0.25);
  softenedAt = now;
  gap = pace;
  isFast = false;
}

function lighten(forGood: boolean) {
  ZEZO.lq = true;
  ZEZO.lqLock = forGood;
  cost = UNKNOWN;
  lateFrames = 0;
}

function setFast(now: number, fast: boolean) {
  isFast = fast;
  fastSince = now;
}

/** The player has chosen high graphics: the map is never thinned. */
function wantsAll() {
  return settings().gfx === 'high';
}
