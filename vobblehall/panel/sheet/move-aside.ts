import { cv } from '../../map/view/camera.ts';

/** The corners of the sheet are round, and show the map, in pixels. */
const CORNER = 24;

/**
 * Moves the picture of the map as the sheet comes up: what was in its middle stays in the middle of what is left. Nothing
 * is drawn for that, as all that the picture uncovers lies below the sheet.
 */
export function moveAside(map: Element, panel: HTMLElement) {
  const canvas = cv();
  if (!canvas) return;
  const { right, bottom } = map.getBoundingClientRect();
  const { left, top, width } = panel.getBoundingClientRect();
  const isSideways = width < innerWidth;
  const covered = isSideways ? right - left : bottom - top;
  const isSeen = width && getComputedStyle(panel).visibility === 'visible';
  const way = isSeen ? Math.min(0, (CORNER - covered) / 2) : 0;
  canvas.style.translate = isSideways ? `${way}px` : `0 ${way}px`;
}
