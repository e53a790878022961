import { ZEZO } from '../state.ts';
import { cv } from './camera.ts';
import { DPRMAX, TOUCH } from './touch.ts';

/** What a frame is drawn onto, with its size in CSS pixels. */
export interface Screen {
  canvas: HTMLCanvasElement;
  width: number;
  height: number;
}

let sheet: Screen | undefined;

/** The map's canvas, or the sheet that is being painted in its place; none while the map is hidden. */
export function screen(): Screen | undefined {
  if (sheet) return sheet;
  const canvas = cv();
  if (!canvas?.clientWidth || !canvas.clientHeight) return;
  return { canvas, width: canvas.clientWidth, height: canvas.clientHeight };
}

/** Device pixels of the map for each CSS pixel. Pictures are fitted to it: another number would have each of them made anew. */
export function sharpnessNow() {
  const most = ZEZO.lq ? (TOUCH ? 1.25 : 1.5) : (ZEZO.dprCap ?? DPRMAX);
  return Math.min(devicePixelRatio || 1, most);
}

/** A map covers all of its canvas: told so, the browser needs neither to draw nor to mix in what lies below. */
export function surfaceOf(canvas: HTMLCanvasElement) {
  return canvas.getContext('2d', { alpha: false }) as CanvasRenderingContext2D;
}

/** Whether a sheet is being painted. */
export function isOnSheet() {
  return sheet !== undefined;
}

/** Draws onto a sheet, and onto the map's canvas again whatever happens. */
export function drawOnto(target: Screen, draw: () => void) {
  sheet = target;
  try {
    draw();
  } finally {
    sheet = undefined;
  }
}
