import { ZEZO } from '../state.ts';
import { cv } from './camera.ts';
import { DPRMAX, TOUCH } from './touch.ts';

/** The canvas for a frame, with its size in CSS pixels. */
export interface Screen {
  canvas: HTMLCanvasElement;
  width: number;
  height: number;
}

let offScreen: Screen | undefined;

/** The canvas to draw on: the map's, or that of `drawOffScreen`. Undefined while the map is hidden. */
export function screen(): Screen | undefined {
  if (offScreen) return offScreen;
  const canvas = cv();
  if (!canvas?.clientWidth || !canvas.clientHeight) return;
  return { canvas, width: canvas.clientWidth, height: canvas.clientHeight };
}

/** Device pixels for each CSS pixel. Any change invalidates all cached pictures. */
export function sharpnessNow() {
  const most = ZEZO.lq ? (TOUCH ? 1.25 : 1.5) : (ZEZO.dprCap ?? DPRMAX);
  return Math.min(devicePixelRatio || 1, most);
}

/** Opaque, as a map covers its whole canvas. That saves the browser from drawing what is below. */
export function surfaceOf(canvas: HTMLCanvasElement) {
  return canvas.getContext('2d', { alpha: false }) as CanvasRenderingContext2D;
}

/** Whether `drawOffScreen` is running. */
export function isOffScreen() {
  return offScreen !== undefined;
}

/** Draws on another canvas than the map's. */
export function drawOffScreen(target: Screen, draw: () => void) {
  offScreen = target;
  try {
    draw();
  } finally {
    offScreen = undefined;
  }
}
