import { LAND } from '../../../records/plots.ts';
import { TH, TW } from '../plots/grid.ts';
import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';
import { diamond } from '../shapes/plot-shape.ts';
import { traceTuft } from './grass.ts';

/** Draws dune grass, footprints and shells on a plot of sand. Leaves the plot's diamond as the current path. */
export function beachTile(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const at = (u: number, v: number) => [sx + ((u - v) * TW) / 2, sy + ((u + v) * TH) / 2] as const;
  const plot = hsh(x, y);
  if (x === LAND)
    for (let clump = 0; clump < 4 + (plot % 3); clump++)
      drawDuneGrass(surface, ...at((hsh(clump, y) % 100) / 1000 - 0.42, (hsh(y, clump) % 800) / 1000 - 0.4));
  if (plot % 4 === 0)
    for (let step = 0; step < 6; step++) {
      const aside = 0.08 * (step % 2) + 0.1 * ((plot % 3) - 1) - 0.1;
      oval(surface, 'rgba(150,120,80,.28)', ...at(0.15 * step - 0.4, aside), 1.1, 0.6, 0.4);
    }
  for (const [shell, colour] of ['#f2c4ae', '#fff1e4'].entries()) {
    if (hsh(x + shell, 2 * y) % 3) continue;
    const u = (hsh(shell, y) % 700) / 1000 - 0.35;
    const [left, top] = at(u, (hsh(y, shell + 4) % 700) / 1000 - 0.35);
    oval(surface, 'rgba(0,0,0,.12)', left + 0.4, top + 0.8, 1.2, 0.5, 0);
    oval(surface, colour, left, top, 1.4, 0.9, shell);
  }
  diamond(surface, sx, sy, 1.004);
}

function drawDuneGrass(surface: Surface, x: number, y: number) {
  surface.lineWidth = 0.9;
  for (const [shade, colour] of ['rgba(110,130,60,.9)', 'rgba(160,170,90,.9)'].entries()) {
    surface.strokeStyle = colour;
    surface.beginPath();
    traceTuft(surface, x, y, 5.5, shade);
    surface.stroke();
  }
}

function oval(
  surface: Surface,
  colour: string,
  x: number,
  y: number,
  across: number,
  down: number,
  rotation: number,
) {
  surface.fillStyle = colour;
  surface.beginPath();
  surface.ellipse(x, y, across, down, rotation, 0, 2 * Math.PI);
  surface.fill();
}
