import { $ } from '../../shared/elements.ts';
import { cv } from '../view/camera.ts';
import { isOnSheet } from '../view/screen.ts';

/** In CSS pixels from the corner of the map's canvas. */
export interface Place {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

interface FreeView {
  /** The map as far as the panel leaves it. */
  edge: Place;
  /** Buttons and boxes on it. */
  covered: Place[];
}

/** Boxes come and go, and are looked for that often, in milliseconds. */
const EVERY = 500;
const BOXES =
  ':scope > :is(.onmap, .came, .carail):not(.away), :scope > :is(.cghud, #cv3):not(.away) > *, :scope > #cmini:not(.away), .cfull #ctime';

let measured: FreeView | undefined;
let measuredAt = 0;

/** What players see of the map. A sheet that slides by below the buttons knows none of it. */
export function freeView(): FreeView | undefined {
  if (isOnSheet()) return;
  const now = performance.now();
  if (measured && now - measuredAt < EVERY) return measured;
  measuredAt = now;
  measured = measure();
  return measured;
}

function measure(): FreeView | undefined {
  const canvas = cv();
  const around = canvas?.parentElement;
  if (!canvas || !around) return;
  const { left, top, width, height } = canvas.getBoundingClientRect();
  // A phone's open sheet has moved the canvas beyond the map's upper edge, or its left one.
  const map = around.getBoundingClientRect();
  const style = getComputedStyle(canvas);
  const beneathPanel = (name: string) => Number.parseFloat(style.getPropertyValue(name)) || 0;
  // The sheet lies over a part of the map that has moved along, and would cut names in half. What steps aside for it doesn't.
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
