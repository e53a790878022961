import { el } from '../../shared/elements.ts';
import { toastToKeep } from '../message.ts';

const DRAWN = [48, 160, 96];
/** Many browsers change the pixels slightly, which does no harm. */
const TOLERANCE = 8;

export function install() {
  canReadCanvas();
}

/** Whether the page can read its canvases. Some browsers return noise until the player allows it. */
export function canReadCanvas() {
  const surface = el('canvas').getContext('2d', { willReadFrequently: true });
  if (!surface) return true;
  surface.fillStyle = `rgb(${DRAWN})`;
  surface.fillRect(0, 0, 1, 1);
  const { data } = surface.getImageData(0, 0, 1, 1);
  const isAllowed = DRAWN.every((value, index) => Math.abs(value - (data[index] ?? 0)) <= TOLERANCE);
  if (!isAllowed)
    toastToKeep(
      'Your browser turns pictures on this page into noise. Allow “canvas” beside its address, then load it again.',
    );
  return isAllowed;
}
