import { zezoT } from '../../../core/language/language.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { cornersAt } from './places.ts';
import { PARK } from './state.ts';

/** Below this zoom, the park is smaller than its name. */
const MIN_ZOOM = 0.4;
/** Above the farthest corner, in every rotation. */
const [[x, y]] = cornersAt(1.5);

export function drawName(surface: Surface, { zoom }: View) {
  const { view } = PARK;
  if (!view || ZEZO.nolab || zoom < MIN_ZOOM) return;
  const text = `🎢 ${zezoT(view.name || `${view.owner}'s Zire Vivi`)}`;
  const font = '800 15px Unbounded, "Arial Black", sans-serif';
  drawLabel(surface, { text, font, ink: '#ffffff' }, x, y);
}
