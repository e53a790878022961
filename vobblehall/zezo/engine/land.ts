import { CN } from '../../../records/plots.ts';
import { TH, TW } from './grid.ts';
import { shadeGround } from './ground-light.ts';
import { landTexture } from './ground-tiles.ts';

/** Lays grass, or snow, under the whole screen, unless the city covers it. */
export function drawLand(surface: CanvasRenderingContext2D) {
  const { width, height } = surface.canvas;
  const onGround = surface.getTransform().inverse();
  const corners = [
    [0, 0],
    [width, 0],
    [width, height],
    [0, height],
  ].map(([x, y]) => onGround.transformPoint({ x, y } as DOMPointInit));
  if (corners.every(isInCity)) return;
  surface.beginPath();
  for (const { x, y } of corners) surface.lineTo(x, y);
  surface.fillStyle = landTexture();
  surface.fill();
  shadeGround(surface);
}

function isInCity({ x: sx, y: sy }: DOMPoint) {
  const x = sy / TH + sx / TW;
  const y = sy / TH - sx / TW;
  return x >= 0 && y >= 0 && x < CN - 1 && y < CN - 1;
}
