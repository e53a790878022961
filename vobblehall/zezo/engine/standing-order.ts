import { attempt } from './attempt.ts';
import { RD } from './projection.ts';
import { standTile } from './standing.ts';
import { standCache } from './standing-picture.ts';
import type { View } from './view.ts';

type Surface = CanvasRenderingContext2D;

interface Moving {
  depth: number;
  draw: () => void;
}

/** From here on buildings are drawn one by one, with what moves in between. Further out they are one picture. */
const CLOSE = 0.95;

let moving: Moving[] = [];

/**
 * Hands over, during a frame, something that moves and is at (x, y) in plots, so that it's drawn between what stands
 * behind it and what stands before it. What reaches out to the viewer is `nearer` by that many plots.
 */
export function addP(x: number, y: number, draw: () => void, nearer = 0) {
  moving.push({ depth: RD(x, y) + nearer, draw });
}

/** Draws everything that stands, and what moves among it, from back to front. */
export function drawStanding(surface: Surface, { plots, zoom, sharpness }: View) {
  const between = moving.sort((one, other) => one.depth - other.depth);
  moving = [];
  if (zoom * sharpness < CLOSE) {
    const { picture, x, y, w, h } = standCache();
    surface.drawImage(picture, x, y, w, h);
    for (const { draw } of between) attempt(surface, 'something that moves', draw);
    return;
  }
  let next = 0;
  for (const [x, y, , , sx, sy] of plots) {
    for (; (between[next]?.depth ?? Number.POSITIVE_INFINITY) < RD(x, y) - 0.05; next++)
      attempt(surface, 'something that moves', between[next]?.draw as () => void);
    attempt(surface, 'a plot', () => standTile(surface, x, y, sx, sy));
  }
  for (const { draw } of between.slice(next)) attempt(surface, 'something that moves', draw);
}
