import { attempt } from './attempt.ts';
import { castShadows } from './cast-shadows.ts';
import { standForest } from './forest.ts';
import { isHidden } from './out-of-sight.ts';
import { RD } from './projection.ts';
import { standTile } from './standing.ts';
import { standCache } from './standing-picture.ts';
import { TOUCH } from './touch.ts';
import type { View } from './view.ts';

type Surface = CanvasRenderingContext2D;

interface Moving {
  x: number;
  y: number;
  depth: number;
  draw: () => void;
}

/**
 * From so many device pixels for each world pixel on, everything that stands is drawn by itself, with what moves in
 * between. From further away it is one picture, and what moves lies over it.
 */
const CLOSE = TOUCH ? 0.62 : 0.95;

let moving: Moving[] = [];

/**
 * Hands over, during a frame, something that moves and is at (x, y) in plots, so that it's drawn between what stands
 * behind it and what stands before it. What reaches out to the viewer is `nearer` by that many plots.
 */
export function addP(x: number, y: number, draw: () => void, nearer = 0) {
  moving.push({ x, y, depth: RD(x, y) + nearer, draw });
}

/** Draws everything that stands, and what moves among it, from back to front. */
export function drawStanding(surface: Surface, view: View) {
  const movers = moving.sort((one, other) => one.depth - other.depth);
  moving = [];
  const scale = view.zoom * view.sharpness;
  if (scale < CLOSE) {
    drawPicture(surface, scale);
    for (const { x, y, draw } of movers) if (!isHidden(x, y)) attempt(surface, 'something that moves', draw);
    return;
  }
  castShadows(surface, view.plots);
  standForest(surface, 'behind', view);
  let next = 0;
  for (const [x, y, , , sx, sy] of view.plots) {
    const depth = RD(x, y) - 0.05;
    for (let mover = movers[next]; mover && mover.depth < depth; mover = movers[++next])
      attempt(surface, 'something that moves', mover.draw);
    attempt(surface, 'a plot', () => standTile(surface, x, y, sx, sy));
  }
  for (const { draw } of movers.slice(next)) attempt(surface, 'something that moves', draw);
  standForest(surface, 'before', view);
}

/** On whole pixels, so that a picture made for this zoom is copied as it is. */
function drawPicture(surface: Surface, scale: number) {
  const { picture, x, y, w, h } = standCache(scale);
  const { e, f } = surface.getTransform();
  const larger = (scale * w) / picture.width;
  surface.save();
  surface.setTransform(1, 0, 0, 1, Math.round(scale * x + e), Math.round(scale * y + f));
  if (Math.abs(larger - 1) < 1e-6) surface.drawImage(picture, 0, 0);
  else surface.drawImage(picture, 0, 0, scale * w, scale * h);
  surface.restore();
}
