import { TH, TW } from './grid.ts';
import { diamond } from './plot-shape.ts';
import { type Plot, ZEZO } from './state.ts';
import type { View } from './view.ts';

type Surface = CanvasRenderingContext2D;

/** Shows the plot under the mouse and the selected one. */
export function drawMarks(surface: Surface, { seconds }: View) {
  if (ZEZO.hover) {
    around(surface, ZEZO.hover, 1);
    surface.fillStyle = 'rgba(255,255,255,.14)';
    surface.fill();
  }
  if (!ZEZO.sel) return;
  around(surface, ZEZO.sel, 1.04);
  surface.strokeStyle = `rgba(245,197,66,${0.6 + 0.4 * Math.sin(5 * seconds)})`;
  surface.lineWidth = 3;
  surface.stroke();
}

function around(surface: Surface, { x, y }: Plot, f: number) {
  diamond(surface, ((x - y) * TW) / 2, ((x + y) * TH) / 2, f);
}
