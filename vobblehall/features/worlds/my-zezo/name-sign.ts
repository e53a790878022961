import { zezoT } from '../../../core/language/language.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { land } from './places.ts';
import { mcCur } from './state.ts';

export function drawName(surface: Surface) {
  if (ZEZO.nolab) return;
  const owner = mcCur()?.handle;
  const text = zezoT(owner ? `${owner}’s city` : 'My Zezo').toUpperCase();
  const font = '800 15px Unbounded, "Arial Black", sans-serif';
  drawLabel(surface, { text, font, ink: '#ffffff' }, ...land().project(-1.5, -1.5));
}
