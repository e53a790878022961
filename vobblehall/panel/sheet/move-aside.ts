import { cv } from '../../map/view/camera.ts';

/** Pixels. The map is visible behind the round corners of the panel. */
const CORNER = 24;

/** Moves the map's canvas as the panel opens, so that its middle stays visible. Nothing has to be redrawn. */
export function moveAside(map: Element, panel: HTMLElement) {
  const canvas = cv();
  if (!canvas) return;
  const { right, bottom } = map.getBoundingClientRect();
  const { left, top, width } = panel.getBoundingClientRect();
  const isSideways = width < innerWidth;
  const covered = isSideways ? right - left : bottom - top;
  const isSeen = width && getComputedStyle(panel).visibility === 'visible';
  const shift = isSeen ? Math.min(0, (CORNER - covered) / 2) : 0;
  canvas.style.translate = isSideways ? `${shift}px` : `0 ${shift}px`;
}
