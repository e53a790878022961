import type { GoodKey } from '../../../../records/agents/work.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import type { Surface } from '../../../map/shapes/paint.ts';

/** A `width` below 1 shows a spinning coin from the side. */
export function drawCoin(surface: Surface, x: number, y: number, radius: number, width = 1) {
  surface.fillStyle = '#f5c542';
  surface.strokeStyle = '#8a6a10';
  surface.lineWidth = 0.25 * radius;
  surface.beginPath();
  surface.ellipse(x, y, Math.max(0.15, width) * radius, radius, 0, 0, 2 * Math.PI);
  surface.fill();
  surface.stroke();
}

export function drawGood(surface: Surface, good: GoodKey, x: number, y: number) {
  spr(surface, `mk_goods_${good}`, x, y, 0.7);
}
