import { CN } from '../../../records/plots.ts';
import { withClock } from '../clock.ts';
import { attempt } from '../pictures/attempt.ts';
import { lightStep } from '../pictures/cached-sprites.ts';
import { type Chunk, chunkCache, type Follow } from '../pictures/chunk-cache.ts';
import { type Bounds, CHUNK_SIZE } from '../pictures/chunk-grid.ts';
import { SPR } from '../pictures/sprites.ts';
import { tileAt } from '../plots/grid.ts';
import { cachedPerCity, distSig } from '../plots/signatures.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';
import { buildingsChanged, justBuilt } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { GPx, GPy, GR, RD } from '../view/projection.ts';
import { TOUCH } from '../view/touch.ts';
import { type RotatedPlot, viewOf } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';
import { drawTile } from './buildings.ts';
import { standForest } from './forest.ts';
import { bigAnchor, stripAt } from './large-buildings.ts';
import { standTile, unownedContents } from './standing.ts';
import { drawStaticOnly } from './static-only.ts';
import { hasWind, inTheWind } from './wind.ts';

/** The least time to paint in a frame, while the city is drawn without the cache. */
const MIN_SLICE_MS = 10;
/** How far objects may reach from the middle of their plot, in world pixels. */
const MAX_EXTENT = { across: 64, up: 364, down: 128 };

let changes = 0;
/** What each plot showed when it was painted, by number. */
const contentsWhenPainted: string[] = [];
/** The plots of a chunk with animations, such as smoke or flags. */
const animatedPlots = new WeakMap<Surface, RotatedPlot[]>();

const cache = chunkCache(paint, { light: lightNow, isAlone: true, spare: TOUCH ? 24 : 120 });

export function install() {
  buildingsChanged.after('city chunks', () => changes++);
  justBuilt.after('city chunks', (plots) => {
    for (const { x, y } of plots) cache.invalidate(boundsAround(x, y), true);
  });
}

/** Returns the cached chunks of the static city. Undefined during a zoom, or if some are still missing. */
export function cityChunks(surface: Surface) {
  if (isZooming()) return;
  invalidateChanged();
  const { chunks, missing } = cache.update(surface, Math.max(MIN_SLICE_MS, uncachedMs));
  if (!missing.length) return chunks;
}

/** Milliseconds. */
let uncachedMs = 0;

/** Draws the city without the cache. The next frame may spend as long on painting chunks. */
export function drawUncached(draw: () => void) {
  const began = performance.now();
  draw();
  uncachedMs = performance.now() - began;
}

function lightNow() {
  return [lightStep(), changes, distSig()].join();
}

/** A new object after each change of the city. */
const city = cachedPerCity(() => ({}));
let last = city();

function invalidateChanged() {
  if (last === city()) return;
  last = city();
  contentsWhenPainted.forEach((contents, plot) => {
    const [x, y] = [Math.floor(plot / CN), plot % CN];
    const now = contentsOf(x, y);
    if (contents === now) return;
    contentsWhenPainted[plot] = now;
    cache.invalidate(boundsAround(x, y));
  });
}

/** The area in which a plot's building is visible. */
function boundsAround(x: number, y: number): Bounds {
  const [across, down] = [GPx(x, y), GPy(x, y)];
  return {
    left: across - MAX_EXTENT.across,
    top: down - MAX_EXTENT.up,
    right: across + MAX_EXTENT.across,
    bottom: down + MAX_EXTENT.down,
  };
}

/** All data about a plot, or about the large building on it, that affects its picture. */
function contentsOf(x: number, y: number) {
  return JSON.stringify(bigAnchor({ x, y }) ?? tileAt(x, y)) + unownedContents(x, y);
}

function* paint(surface: Surface, { left, top, right, bottom }: Bounds, follow: Follow) {
  const { zoom } = ZEZO;
  const screen = { canvas: surface.canvas, width: (right - left) * zoom, height: (bottom - top) * zoom };
  const part = viewOf(screen, { x: -left * zoom, y: -top * zoom }, surface.getTransform().a / zoom);
  const { plots } = part;
  standForest(surface, 'behind', part);
  for (const plot of plots) {
    const [x, y, , , sx, sy] = plot;
    contentsWhenPainted[x * CN + y] ??= contentsOf(x, y);
    if (!isAnimated(plot))
      follow(RD(x, y) - 0.05, () =>
        attempt(surface, 'a plot', () => drawStaticOnly(() => standTile(surface, x, y, sx, sy))),
      );
    yield;
  }
  follow(Number.POSITIVE_INFINITY, () => standForest(surface, 'before', part));
  animatedPlots.set(surface, plots.filter(isAnimated));
}

/** The plots in these chunks that have to be drawn in every frame. */
export function animatedPlotsOn(chunks: readonly Chunk[]) {
  return new Set(chunks.flatMap(({ surface }) => animatedPlots.get(surface) ?? []));
}

const lives = cachedPerCity(() => new Map<number, boolean>());
let trial: Surface | undefined;

/** Whether a plot is animated, or has no sprite to hide moving objects with. */
function isAnimated([x, y, , , sx, sy]: RotatedPlot) {
  const key = 2 * ((GR.r * CN + x) * CN + y) + Number(hasWind());
  const cached = lives().get(key);
  if (cached !== undefined) return cached;
  const isLive = isShape(x, y) || drawStaticOnly(() => inTheWind(() => dependsOnTime(x, y, sx, sy)));
  lives().set(key, isLive);
  return isLive;
}

/** Items without a sprite that can be cached all the same. Features add their own. */
export const PICTURED = new Set(['road', 'path', 'custom', 'house3d']);

function isShape(x: number, y: number) {
  const item = (stripAt(x, y)?.tile ?? tileAt(x, y))?.item;
  return (
    Boolean(item) && !PICTURED.has(item as string) && !SPR.m.has(item as string) && stripAt(x, y) !== null
  );
}

/** Draws a plot off-screen, to find out whether it depends on the time. */
function dependsOnTime(x: number, y: number, sx: number, sy: number) {
  trial ??= newSurface(CHUNK_SIZE, CHUNK_SIZE);
  const surface = trial;
  let hasReadClock = false;
  const clock = () => {
    hasReadClock = true;
    return performance.now();
  };
  // Nothing is visible this far outside, so drawing is fast.
  surface.setTransform(1, 0, 0, 1, 10 * CHUNK_SIZE - sx, 10 * CHUNK_SIZE - sy);
  const part = stripAt(x, y);
  withClock(clock, () =>
    attempt(surface, 'a plot', () => {
      // `standTile` would clip a large building, and skip it here.
      if (part) drawTile(surface, part.tile, sx, sy);
      else standTile(surface, x, y, sx, sy);
    }),
  );
  return hasReadClock;
}
