import { attempt, attemptEach } from '../pictures/attempt.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import { isShown } from '../pictures/fitted-pictures.ts';
import type { Drawing } from '../pictures/kept-picture.ts';
import { layDown, type Square } from '../pictures/kept-squares.ts';
import { SPR } from '../pictures/sprites.ts';
import type { Surface } from '../shapes/paint.ts';
import { GPx, GPy, GR, RD } from '../view/projection.ts';
import { TOUCH } from '../view/touch.ts';
import { isSeen, type View } from '../view/view.ts';
import { isMoving, isZooming } from '../view/zooming.ts';
import { castShadows } from './cast-shadows.ts';
import { standForest } from './forest.ts';
import { drawFromAfar, drawMovers, drawPicture } from './from-afar.ts';
import { withoutMoving } from './left-out.ts';
import { type Box, drawMoving, type Moving } from './moving-layer.ts';
import { standTile } from './standing.ts';
import { keepStandCache, lastStandCache } from './standing-picture.ts';
import { livePlots, standingSquares, withoutSquares } from './standing-squares.ts';
import { beginSheet, drawStretched, hasSheet, type Lie } from './while-zooming.ts';
import { inTheWind } from './wind.ts';

/** From this scale on, moving objects are sorted among the buildings. Below it, they are drawn above all. */
const CLOSE = TOUCH ? 0.62 : 0.95;
/** Further in, few buildings are visible, and caching them isn't worth it. */
const CLOSEST = 3;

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

/** Returns what `addP` has collected, from back to front, and starts anew. */
export function takeMoving() {
  const movers = moving.sort((one, other) => one.depth - other.depth);
  moving = [];
  return movers;
}

export function isClose({ zoom, sharpness }: View) {
  return zoom * sharpness >= CLOSE;
}

/** Draws buildings and moving objects from back to front. */
export function drawStanding(surface: Surface, view: View) {
  const movers = takeMoving();
  isLively = movers.some(({ x, y }) => isSeen(view, GPx(x, y), GPy(x, y)));
  const scale = view.zoom * view.sharpness;
  if (isZooming() && isShown(surface)) {
    drawZooming(surface, view, movers);
    return;
  }
  if (!isClose(view)) {
    drawFromAfar(surface, scale, movers);
    return;
  }
  const hasSquares = SPR.ok && scale <= CLOSEST;
  const squares = hasSquares && standingSquares(surface);
  if (squares) {
    layDown(surface, squares);
    drawMoving(surface, squares, withLive(movers, squares));
    const { e, f } = surface.getTransform();
    rested = { lie: { scale, e, f, turn: GR.r }, view, squares, at: performance.now() };
    if (!isMoving()) betweenFrames('the city from afar', keepStandCache);
  } else if (hasSquares && isShown(surface) && hasSheet(surface)) drawZooming(surface, view, movers);
  else withoutSquares(() => drawOneByOne(surface, view, movers));
}

/** The last frame before a zoom. */
let rested: { lie: Lie; view: View; squares: Square[]; at: number } | undefined;
/** The longest time between two frames. */
const JUST_NOW = 200;

function drawZooming(surface: Surface, view: View, movers: Moving[]) {
  if (rested && performance.now() - rested.at < JUST_NOW) {
    const { lie, view, squares } = rested;
    beginSheet(surface, lie, view, (onto) => {
      layDown(onto, squares);
      drawMoving(onto, squares, withLive(movers, squares));
    });
  }
  rested = undefined;
  const paint = (onto: Surface, part: View, scale: number) =>
    isClose(view) ? oneByOne(onto, part, movers) : fromAfar(onto, scale, movers);
  const { a: scale } = surface.getTransform();
  const city = lastStandCache();
  drawStretched(surface, view, paint, city && (() => drawPicture(surface, scale, city)));
}

function* fromAfar(surface: Surface, scale: number, movers: readonly Moving[]): Drawing {
  drawPicture(surface, scale);
  yield;
  drawMovers(surface, movers);
}

/** Adds the animated buildings to the moving objects. */
function withLive(movers: Moving[], squares: Square[]) {
  const plots = livePlots(squares);
  if (!plots.size) return movers;
  const live = [...plots].map(([x, y, , , sx, sy]) => ({
    x,
    y,
    depth: RD(x, y) - 0.05,
    height: 0,
    draw: (onto: Surface) =>
      attempt(onto, 'a plot', () => withoutMoving(() => inTheWind(() => standTile(onto, x, y, sx, sy)))),
  }));
  return [...movers, ...live].sort((one, other) => one.depth - other.depth);
}

/** Draws without the cache, which looks the same but is slower. */
export function drawOneByOne(surface: Surface, view: View, movers: readonly Moving[]) {
  const drawing = oneByOne(surface, view, movers);
  while (!drawing.next().done);
}

/** Plots to draw before yielding. */
const AT_ONCE = 16;

function* oneByOne(surface: Surface, view: View, movers: readonly Moving[]): Drawing {
  castShadows(surface, view.plots);
  standForest(surface, 'behind', view);
  const drawMover = ({ draw }: Moving) => attempt(surface, 'something that moves', () => draw(surface));
  let next = 0;
  for (let first = 0; first < view.plots.length; first += AT_ONCE) {
    attemptEach(surface, 'a plot', view.plots.slice(first, first + AT_ONCE), ([x, y, , , sx, sy]) => {
      const depth = RD(x, y) - 0.05;
      for (let mover = movers[next]; mover && mover.depth < depth; mover = movers[next]) {
        next++;
        drawMover(mover);
      }
      withoutMoving(() => inTheWind(() => standTile(surface, x, y, sx, sy)));
    });
    yield;
  }
  for (const mover of movers.slice(next)) drawMover(mover);
  standForest(surface, 'before', view);
}
