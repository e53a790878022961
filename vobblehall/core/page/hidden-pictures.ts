import { el } from '../../shared/elements.ts';
import { toastToKeep } from '../message.ts';

const DRAWN = [48, 160, 96];
/** Many browsers change what is read by a little, which spoils nothing. */
const A_LITTLE = 8;

export function install() {
  picturesAllowed();
}

/**
 * Whether the page can read what it draws, as it does for the city's evenings and for whatever players make. Browsers that
 * hide who plays answer with noise until they are told not to: then it says how.
 */
export function picturesAllowed() {
  const surface = el('canvas').getContext('2d', { willReadFrequently: true });
  if (!surface) return true;
  surface.fillStyle = `rgb(${DRAWN})`;
  surface.fillRect(0, 0, 1, 1);
  const { data } = surface.getImageData(0, 0, 1, 1);
  const isAllowed = DRAWN.every((value, index) => Math.abs(value - (data[index] ?? 0)) <= A_LITTLE);
  if (!isAllowed)
    toastToKeep(
      'Your browser turns pictures on this page into noise. Allow “canvas” beside its address, then load it again.',
    );
  return isAllowed;
}
