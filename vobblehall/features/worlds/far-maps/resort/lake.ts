import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { onGround } from '../places.ts';
import { LAKE } from './places.ts';

const CRACKS = 9;

/** Converts a direction, and a distance of 0 (the middle) to 1 (the shore), to cells. */
export function onIce(away: number, angle: number): Cell {
  const reach = away * (1 + 0.06 * Math.sin(3 * angle) + 0.04 * Math.cos(5 * angle));
  return [LAKE.u + LAKE.across * reach * Math.cos(angle), LAKE.v + LAKE.down * reach * Math.sin(angle)];
}

function shore(size: number) {
  const path = new Path2D();
  for (let step = 0; step <= 60; step++) path.lineTo(...onIce(size, (step / 30) * Math.PI));
  path.closePath();
  return path;
}

export function drawLake(surface: Surface) {
  onGround(surface, () => {
    surface.fillStyle = 'rgba(126,162,216,.4)';
    surface.fill(shore(1.1));
    surface.fillStyle = '#ffffff';
    surface.fill(shore(1.06));
    const ice = surface.createRadialGradient(LAKE.u - 0.8, LAKE.v - 0.6, 0.3, LAKE.u, LAKE.v, 4.6);
    ice.addColorStop(0, '#e4f6ff');
    ice.addColorStop(0.45, '#b4def6');
    ice.addColorStop(1, '#6fb4e4');
    surface.fillStyle = ice;
    surface.fill(shore(0.97));
    drawCracks(surface);
    drawCurves(surface);
  });
}

function drawCracks(surface: Surface) {
  surface.strokeStyle = 'rgba(255,255,255,.75)';
  surface.lineWidth = 0.035;
  for (let crack = 0; crack < CRACKS; crack++) {
    const angle = (hsh(crack, 5) / 1000) * 2 * Math.PI;
    surface.beginPath();
    for (let step = 1; step < 7; step++)
      surface.lineTo(...onIce(0.16 * step, angle + (hsh(crack, step) - 500) / 2600));
    surface.stroke();
  }
}

function drawCurves(surface: Surface) {
  surface.strokeStyle = 'rgba(255,255,255,.42)';
  surface.lineWidth = 0.03;
  for (let curve = 0; curve < 26; curve++) {
    const [u, v] = onIce(hsh(curve, 9) / 1300, curve);
    surface.beginPath();
    surface.ellipse(u, v, 0.4 + hsh(9, curve) / 900, 0.3 + hsh(curve, 1) / 1400, curve, 0, 2 + (curve % 4));
    surface.stroke();
  }
}
