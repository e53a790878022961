import { CUR } from './light.ts';

/** Lays night, dull weather and dusk over the current path. */
export function shadeGround(surface: CanvasRenderingContext2D) {
  const { night, gray, dusk } = CUR;
  surface.fillStyle = `rgba(6,10,32,${(night * 0.66 + gray * 0.12).toFixed(3)})`;
  surface.fill();
  surface.fillStyle = `rgba(70,36,110,${(dusk * 0.3).toFixed(3)})`;
  surface.fill();
}
