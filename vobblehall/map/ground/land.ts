import { CN } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { shadeGround } from '../light/ground-light.ts';
import { TH, TW } from '../plots/grid.ts';
import type { Surface } from '../shapes/paint.ts';
import { addDiamond } from '../shapes/plot-shape.ts';
import { landTexture } from './ground-tiles.ts';

/** Draws what is flat on the land around the city, by daylight. */
export const countryside = slot((_surface: Surface) => {});

/** Draws grass or snow around the city, unless the city covers the whole screen. */
export function drawLand(surface: Surface) {
  const corners = cornersOf(surface);
  if (corners.every(isInCity)) return;
  const traceLand = () => {
    surface.beginPath();
    for (const { x, y } of corners) surface.lineTo(x, y);
    surface.closePath();
  };
  traceLand();
  // The city's own ground covers the rest.
  addDiamond(surface, 0, ((CN - 1) * TH) / 2, CN - 2);
  surface.fillStyle = landTexture();
  surface.fill('evenodd');
  countryside(surface);
  traceLand();
  shadeGround(surface);
}

/** The visible part of the ground, in plots. Undefined if the city covers the whole screen. */
export function visibleLand(surface: Surface) {
  const corners = cornersOf(surface);
  if (corners.every(isInCity)) return;
  const columns = corners.map(({ x, y }) => y / TH + x / TW);
  const rows = corners.map(({ x, y }) => y / TH - x / TW);
  return {
    left: Math.min(...columns),
    top: Math.min(...rows),
    right: Math.max(...columns),
    bottom: Math.max(...rows),
  };
}

function cornersOf(surface: Surface) {
  const { width, height } = surface.canvas;
  const onGround = surface.getTransform().inverse();
  return [
    [0, 0],
    [width, 0],
    [width, height],
    [0, height],
  ].map(([x, y]) => onGround.transformPoint({ x, y } as DOMPointInit));
}

function isInCity({ x: sx, y: sy }: DOMPoint) {
  const x = sy / TH + sx / TW;
  const y = sy / TH - sx / TW;
  return x >= 0 && y >= 0 && x < CN - 1 && y < CN - 1;
}
