import { $ } from '../../shared/elements.ts';
import { cv } from '../view/camera.ts';
import { isOffScreen } from '../view/screen.ts';

/** CSS pixels from the corner of the map's canvas. */
export interface ScreenBounds {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

interface FreeView {
  /** The part of the map that the panel doesn't cover. */
  edge: ScreenBounds;
  /** Buttons and boxes above the map. */
  covered: ScreenBounds[];
}

/** Milliseconds between measurements, as boxes appear and disappear. */
const INTERVAL_MS = 500;
const BOXES =
  ':scope > :is(.onmap, .came, .carail):not(.away), :scope > :is(.cghud, #cv3):not(.away) > *, :scope > #cmini:not(.away), .cfull #ctime';

let measured: FreeView | undefined;
let measuredAt = 0;

/** The visible part of the map. Undefined while `drawOffScreen` is running. */
export function freeView(): FreeView | undefined {
  if (isOffScreen()) return;
  const now = performance.now();
  if (measured && now - measuredAt < INTERVAL_MS) return measured;
  measuredAt = now;
  measured = measure();
  return measured;
}

function measure(): FreeView | undefined {
  const canvas = cv();
  const around = canvas?.parentElement;
  if (!canvas || !around) return;
  const { left, top, width, height } = canvas.getBoundingClientRect();
  // A phone's open panel moves the canvas beyond the upper or left edge of the map.
  const map = around.getBoundingClientRect();
  const style = getComputedStyle(canvas);
  const beneathPanel = (name: string) => Number.parseFloat(style.getPropertyValue(name)) || 0;
  // The open panel covers a part of the map, and would cut labels in half. Boxes that move out of its way don't count.
  const covered = [...around.querySelectorAll(BOXES), $('cpanel')]
    .flatMap((box) => (box?.checkVisibility({ visibilityProperty: true }) ? box.getBoundingClientRect() : []))
    .filter((box) => box.width)
    .map((box) => ({
      left: box.left - left,
      top: box.top - top,
      right: box.right - left,
      bottom: box.bottom - top,
    }));
  const edge = {
    left: map.left - left,
    top: map.top - top,
    right: width - beneathPanel('--lap'),
    bottom: height - beneathPanel('--rise'),
  };
  return { edge, covered };
}
