import { shadeGround } from './ground-light.ts';
import { landTexture } from './ground-tiles.ts';

/** Lays grass, or snow, under the whole screen. */
export function drawLand(surface: CanvasRenderingContext2D) {
  const { width, height } = surface.canvas;
  const onGround = surface.getTransform().inverse();
  surface.beginPath();
  for (const [x, y] of [
    [0, 0],
    [width, 0],
    [width, height],
    [0, height],
  ] as const) {
    const corner = onGround.transformPoint({ x, y });
    surface.lineTo(corner.x, corner.y);
  }
  surface.fillStyle = landTexture();
  surface.fill();
  shadeGround(surface);
}
