import { glowImg } from '../light/glow.ts';
import { TH, TW } from '../plots/grid.ts';
import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';
import { onPlot } from '../shapes/plot-shape.ts';

type PlacedPlot = readonly [x: number, y: number, sx: number, sy: number];

const PUDDLES = 3;

/** Draws reflections of the sky, and puddles, on streets that are already painted. */
export function drawWetStreets(surface: Surface, streets: readonly PlacedPlot[]) {
  for (const [x, y, sx, sy] of streets) {
    const h = hsh(7 * x, 5 * y);
    surface.globalAlpha = 0.2 + (h % 20) / 100;
    const [across, down] = [(h % 24) - 12, (h % 10) - 5];
    surface.drawImage(
      glowImg(176, 204, 236),
      sx + across - 0.55 * TW,
      sy + down - 0.55 * TH,
      1.1 * TW,
      1.1 * TH,
    );
  }
  surface.globalAlpha = 1;
  for (const [x, y, sx, sy] of streets) {
    const h = hsh(3 * x, 11 * y);
    if (h % PUDDLES) continue;
    const [u, v] = [(h % 50) / 100 - 0.25, (hsh(y, x) % 50) / 100 - 0.25];
    for (const [size, colour] of [
      [1.14, 'rgba(20,28,48,.4)'],
      [1, 'rgba(126,152,184,.8)'],
      [0.55, 'rgba(186,208,230,.6)'],
    ] as const) {
      onPlot(surface, sx, sy, () => tracePuddle(surface, u, v, size, h));
      surface.fillStyle = colour;
      surface.fill();
    }
  }
}

function tracePuddle(surface: Surface, u: number, v: number, size: number, h: number) {
  for (const [index, radius] of [0.1, 0.075, 0.06].entries()) {
    const angle = h + 2.2 * index;
    const [x, y] = [u + 0.085 * index * Math.cos(angle), v + 0.085 * index * Math.sin(angle)];
    surface.moveTo(x + radius * size, y);
    surface.arc(x, y, radius * size, 0, 2 * Math.PI);
  }
}
