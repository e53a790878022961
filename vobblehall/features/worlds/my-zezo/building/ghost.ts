import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { ZEZO } from '../../../../map/state.ts';
import { drawBuilding } from '../pictures.ts';
import { land } from '../places.ts';
import { keyOf, MC, MY_ZEZO_START, mcMap, mcMine } from '../state.ts';
import { facingAt } from './edit.ts';

const REMOVED_COLOUR = 'rgba(232,65,66,.35)';
const BUILT_COLOUR = 'rgba(255,214,64,.35)';

/** Previews what a click would change. */
export function drawPreview(surface: Surface) {
  if (!mcMine() || !ZEZO.hover) return;
  const [x, y] = [ZEZO.hover.x - MY_ZEZO_START, ZEZO.hover.y - MY_ZEZO_START];
  const [left, top] = land().project(x, y);
  diamond(surface, left, top, 0.98);
  surface.fillStyle = MC.tool === 'erase' ? REMOVED_COLOUR : BUILT_COLOUR;
  surface.fill();
  if (MC.tool !== 'place' || MC.pick === 'road' || mcMap().has(keyOf(x, y))) return;
  surface.globalAlpha = 0.6;
  drawBuilding(surface, [x, y, MC.pick, facingAt(x, y)], left, top);
  surface.globalAlpha = 1;
}
