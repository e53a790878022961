import { DAYENV, inLight } from '../../../map/light/light.ts';
import { cCol } from '../../../map/plots/identity.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { el } from '../../../shared/elements.ts';
import { lookDraw } from './figure/figure.ts';
import { wornBy } from './looks.ts';

const SIZE = 96;
/** In world pixels. */
const ACROSS = 11.5;

/** A player's head and shoulders before their own colour. */
export function portraitOf(handle: string) {
  const picture = el('canvas', 'cportrait');
  Object.assign(picture, { width: SIZE, height: SIZE });
  const surface = picture.getContext('2d') as Surface;
  surface.fillStyle = cCol(handle, 50);
  surface.fillRect(0, 0, SIZE, SIZE);
  const worn = wornBy(handle);
  inLight(DAYENV, () => {
    surface.scale(SIZE / ACROSS, SIZE / ACROSS);
    lookDraw(surface, ACROSS / 2, 22.6, 0, worn?.look, worn, true);
  });
  return picture;
}
