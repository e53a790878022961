import { TH, TW } from '../plots/grid.ts';
import { cCol } from '../plots/identity.ts';
import { ZEZO } from '../state.ts';

export function blockLines(surface: CanvasRenderingContext2D) {
  surface.save();
  surface.lineWidth = 1.2;
  surface.setLineDash([8, 6]);
  for (const { block, tag } of Object.values(ZEZO.dist)) {
    const left = 8 * (block % 9);
    const top = 8 * Math.floor(block / 9);
    surface.strokeStyle = cCol(tag, 60, 0.3);
    surface.beginPath();
    for (const [x, y] of [
      [left, top],
      [left + 7, top],
      [left + 7, top + 7],
      [left, top + 7],
    ] as const)
      surface.lineTo(((x - y) * TW) / 2, ((x + y - 1) * TH) / 2);
    surface.closePath();
    surface.stroke();
  }
  surface.restore();
}
