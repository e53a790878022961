import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { ZEZO } from '../../../../map/state.ts';
import type { View } from '../../../../map/view/view.ts';
import { drawBuilding } from '../pictures.ts';
import { land } from '../places.ts';
import { keyOf, MC, MY_ZEZO_START, mcMap, mcMine } from '../state.ts';
import { facingAt, rowEnd } from './edit.ts';

const GOES = 'rgba(232,65,66,.35)';
const COMES = 'rgba(255,214,64,.35)';

/** What the mouse would change, and where a row can go on. */
export function drawHand(surface: Surface, { seconds }: View) {
  if (!mcMine()) return;
  const end = rowEnd();
  if (end) {
    diamond(surface, ...land().seen(...end), 1.08);
    surface.strokeStyle = `rgba(255,255,255,${(0.55 + 0.35 * Math.sin(4 * seconds)).toFixed(2)})`;
    surface.lineWidth = 2;
    surface.stroke();
  }
  if (!ZEZO.hover) return;
  const [x, y] = [ZEZO.hover.x - MY_ZEZO_START, ZEZO.hover.y - MY_ZEZO_START];
  const [left, top] = land().seen(x, y);
  diamond(surface, left, top, 0.98);
  surface.fillStyle = MC.tool === 'erase' ? GOES : COMES;
  surface.fill();
  if (MC.tool !== 'place' || MC.pick === 'road' || mcMap().has(keyOf(x, y))) return;
  surface.globalAlpha = 0.6;
  drawBuilding(surface, [x, y, MC.pick, facingAt(x, y)], left, top);
  surface.globalAlpha = 1;
}
