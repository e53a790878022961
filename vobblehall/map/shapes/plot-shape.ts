import { TH, TW } from '../plots/grid.ts';

type Surface = CanvasRenderingContext2D;

/** Starts a path with the diamond of a plot, scaled by `f`. */
export function diamond(surface: Surface, x: number, y: number, f: number) {
  surface.beginPath();
  addDiamond(surface, x, y, f);
}

export function addDiamond(surface: Surface, x: number, y: number, f: number) {
  const halfWidth = (TW / 2) * f;
  const halfHeight = (TH / 2) * f;
  surface.moveTo(x, y - halfHeight);
  surface.lineTo(x + halfWidth, y);
  surface.lineTo(x, y + halfHeight);
  surface.lineTo(x - halfWidth, y);
  surface.closePath();
}

/** Starts a path whose unit is a plot, with its origin in the middle of the one at (sx, sy). */
export function onPlot(surface: Surface, sx: number, sy: number, tracePath: () => void) {
  surface.save();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, sx, sy);
  surface.beginPath();
  tracePath();
  surface.restore();
}
