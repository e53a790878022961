import { el } from '../../shared/elements.ts';
import { toastImportant } from '../message.ts';

const TEST_COLOUR = [48, 160, 96];
/** Many browsers change the pixels slightly, which does no harm. */
const TOLERANCE = 8;

export function install() {
  checkCanvasAccess();
}

/** Checks whether the page can read its canvases, as some browsers return noise. If not, tells the player how to allow it. */
export function checkCanvasAccess() {
  const surface = el('canvas').getContext('2d', { willReadFrequently: true });
  if (!surface) return true;
  surface.fillStyle = `rgb(${TEST_COLOUR})`;
  surface.fillRect(0, 0, 1, 1);
  const { data } = surface.getImageData(0, 0, 1, 1);
  const isAllowed = TEST_COLOUR.every((value, index) => Math.abs(value - (data[index] ?? 0)) <= TOLERANCE);
  if (!isAllowed)
    toastImportant(
      'Your browser turns pictures on this page into noise. Allow “canvas” beside its address, then load it again.',
    );
  return isAllowed;
}
