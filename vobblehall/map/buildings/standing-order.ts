import { attempt, attemptEach } from '../pictures/attempt.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import type { Drawing } from '../pictures/cached-picture.ts';
import { isShown } from '../pictures/cached-sprites.ts';
import { type Chunk, drawChunks } from '../pictures/chunk-cache.ts';
import { SPR } from '../pictures/sprites.ts';
import type { Surface } from '../shapes/paint.ts';
import { GPx, GPy, GR, RD } from '../view/projection.ts';
import { TOUCH } from '../view/touch.ts';
import { isVisible, type View } from '../view/view.ts';
import { isMoving, isZooming } from '../view/zooming.ts';
import { castShadows } from './cast-shadows.ts';
import { animatedPlotsOn, cityChunks, drawUncached } from './city-chunks.ts';
import { standForest } from './forest.ts';
import { type Box, drawMoving, type Moving } from './moving-layer.ts';
import { standTile } from './standing.ts';
import { lastStandCache, paintStandCache } from './standing-picture.ts';
import { drawStaticOnly } from './static-only.ts';
import { inTheWind } from './wind.ts';
import { drawFromSnapshot, hasSnapshot, type Position, takeSnapshot } from './zoom-snapshot.ts';
import { drawMovers, drawPicture, drawZoomedOut } from './zoomed-out.ts';

/** From this scale on, moving objects are sorted among the buildings. Below it, they are drawn above all. */
const SORTED_FROM_SCALE = TOUCH ? 0.62 : 0.95;
/** Further in, few buildings are visible, and caching them isn't worth it. */
const MAX_CACHED_SCALE = 3;

let moving: Moving[] = [];
/** Whether anything visible moved in the last frame. */
export let isLively = false;

/**
 * Draws something that moves at (x, y), in plots, sorted among the buildings. Call it in every frame. `nearer` moves it
 * towards the viewer by that many plots. Things taller than people and cars need their `height` in world pixels.
 */
export function addP(
  x: number,
  y: number,
  draw: Moving['draw'],
  { nearer = 0, height = 0, reach }: { nearer?: number; height?: number; reach?: Box } = {},
) {
  moving.push({ x, y, depth: RD(x, y) + nearer, height, reach, draw });
}

/** Returns what `addP` has collected, from back to front, and starts over. */
export function collectMoving() {
  const movers = moving.sort((one, other) => one.depth - other.depth);
  moving = [];
  return movers;
}

export function isClose({ zoom, sharpness }: View) {
  return zoom * sharpness >= SORTED_FROM_SCALE;
}

/** Draws buildings and moving objects from back to front. */
export function drawStanding(surface: Surface, view: View) {
  const movers = collectMoving();
  isLively = movers.some(({ x, y }) => isVisible(view, GPx(x, y), GPy(x, y)));
  const scale = view.zoom * view.sharpness;
  if (isZooming() && isShown(surface)) {
    drawZooming(surface, view, movers);
    return;
  }
  if (!isClose(view)) {
    drawZoomedOut(surface, scale, movers);
    return;
  }
  const usesChunks = SPR.ok && scale <= MAX_CACHED_SCALE;
  const chunks = usesChunks && cityChunks(surface);
  if (chunks) {
    drawChunks(surface, chunks);
    drawMoving(surface, chunks, withAnimatedPlots(movers, chunks));
    const { e, f } = surface.getTransform();
    lastFrame = { position: { scale, e, f, turn: GR.r }, view, chunks, at: performance.now() };
    if (!isMoving()) betweenFrames('the city from afar', paintStandCache);
  } else if (usesChunks && isShown(surface) && hasSnapshot(surface)) drawZooming(surface, view, movers);
  else drawUncached(() => drawOneByOne(surface, view, movers));
}

/** The last frame before a zoom. */
let lastFrame: { position: Position; view: View; chunks: Chunk[]; at: number } | undefined;
const MAX_FRAME_MS = 200;

function drawZooming(surface: Surface, view: View, movers: Moving[]) {
  if (lastFrame && performance.now() - lastFrame.at < MAX_FRAME_MS) {
    const { position, view, chunks } = lastFrame;
    takeSnapshot(surface, position, view, (onto) => {
      drawChunks(onto, chunks);
      drawMoving(onto, chunks, withAnimatedPlots(movers, chunks));
    });
  }
  lastFrame = undefined;
  const paint = (onto: Surface, part: View, scale: number) =>
    isClose(view) ? drawPlotByPlot(onto, part, movers) : drawFromAfar(onto, scale, movers);
  const { a: scale } = surface.getTransform();
  const city = lastStandCache();
  drawFromSnapshot(surface, view, paint, city && (() => drawPicture(surface, scale, city)));
}

function* drawFromAfar(surface: Surface, scale: number, movers: readonly Moving[]): Drawing {
  drawPicture(surface, scale);
  yield;
  drawMovers(surface, movers);
}

/** Adds the animated buildings to the moving objects. */
function withAnimatedPlots(movers: Moving[], chunks: Chunk[]) {
  const plots = animatedPlotsOn(chunks);
  if (!plots.size) return movers;
  const live = [...plots].map(([x, y, , , sx, sy]) => ({
    x,
    y,
    depth: RD(x, y) - 0.05,
    height: 0,
    draw: (onto: Surface) =>
      attempt(onto, 'a plot', () => drawStaticOnly(() => inTheWind(() => standTile(onto, x, y, sx, sy)))),
  }));
  return [...movers, ...live].sort((one, other) => one.depth - other.depth);
}

/** Draws without the cache, which looks the same but is slower. */
export function drawOneByOne(surface: Surface, view: View, movers: readonly Moving[]) {
  const drawing = drawPlotByPlot(surface, view, movers);
  while (!drawing.next().done);
}

/** Plots to draw before yielding. */
const PLOTS_PER_SLICE = 16;

function* drawPlotByPlot(surface: Surface, view: View, movers: readonly Moving[]): Drawing {
  castShadows(surface, view.plots);
  standForest(surface, 'behind', view);
  const drawMover = ({ draw }: Moving) => attempt(surface, 'something that moves', () => draw(surface));
  let next = 0;
  for (let first = 0; first < view.plots.length; first += PLOTS_PER_SLICE) {
    attemptEach(surface, 'a plot', view.plots.slice(first, first + PLOTS_PER_SLICE), ([x, y, , , sx, sy]) => {
      const depth = RD(x, y) - 0.05;
      for (let mover = movers[next]; mover && mover.depth < depth; mover = movers[next]) {
        next++;
        drawMover(mover);
      }
      drawStaticOnly(() => inTheWind(() => standTile(surface, x, y, sx, sy)));
    });
    yield;
  }
  for (const mover of movers.slice(next)) drawMover(mover);
  standForest(surface, 'before', view);
}
