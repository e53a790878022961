import { el } from '../../../../shared/elements.ts';
import { type Area, SIDE } from './tips.ts';

/** The canvas that shows the paper. Copies only areas that have changed. */
export function newPaperCanvas() {
  const canvas = el('canvas');
  canvas.width = canvas.height = SIDE;
  const surface = canvas.getContext('2d', { willReadFrequently: true });
  const image = new ImageData(SIDE, SIDE);
  return {
    canvas,
    pixels: image.data,
    show(areas: Area[]) {
      for (const { left, top, right, bottom } of areas)
        if (right > left && bottom > top)
          surface?.putImageData(image, 0, 0, left, top, right - left, bottom - top);
    },
    showAll: () => surface?.putImageData(image, 0, 0),
  };
}
