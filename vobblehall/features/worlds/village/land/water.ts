import { LAKE } from '../../../../../records/worlds/village/land.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { lakeDepths } from '../../city/water/lake.ts';
import { addRound, layOut, onLake, vR } from '../places.ts';

/** The radius of the lake, in cells. */
const LAKE_RADIUS = 4.9;

export function drawLake(surface: Surface) {
  const [u, v] = vR(LAKE.u, LAKE.v);
  for (const [scale, colour] of [
    [1.3, 'rgba(90,150,50,.35)'],
    [1.22, '#e8d7a4'],
    [1.08, '#cdb883'],
    [1.01, lakeDepths(surface.createRadialGradient(u, v, 0.8, u, v, LAKE_RADIUS))],
  ] as const) {
    traceShore(surface, scale);
    surface.fillStyle = colour;
    surface.fill();
  }
  traceShore(surface, 0.97);
  surface.strokeStyle = 'rgba(255,255,255,.45)';
  surface.lineWidth = 0.04;
  surface.stroke();
  drawLilies(surface);
}

function traceShore(surface: Surface, scale: number) {
  layOut(
    surface,
    Array.from({ length: 72 }, (_, step) => onLake(scale, (step / 36) * Math.PI)),
  );
  surface.closePath();
}

function drawLilies(surface: Surface) {
  for (const [shade, size, colour] of [
    [0, 0.15, 'rgba(10,60,80,.2)'],
    [1, 0.13, '#4f9a45'],
    [2, 0.1, '#69b552'],
    [3, 0.05, '#ffc4da'],
  ] as const) {
    surface.beginPath();
    for (let lily = 0; lily < 40; lily++) {
      if (shade === 3 && lily % 4) continue;
      const angle = 0.4 + 0.035 * lily + (lily % 2 ? 3.4 : 0);
      const [u, v] = onLake(0.74 + (hsh(21, lily) % 17) / 100, angle);
      addRound(surface, u + (shade === 2 ? 0.02 : 0), v, size);
    }
    surface.fillStyle = colour;
    surface.fill();
  }
}
