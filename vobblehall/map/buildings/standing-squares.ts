import { CN } from '../../../records/plots.ts';
import { withClock } from '../clock.ts';
import { attempt } from '../pictures/attempt.ts';
import { lightStep } from '../pictures/fitted-pictures.ts';
import { type Follow, keptSquares, type Square } from '../pictures/kept-squares.ts';
import { SPR } from '../pictures/sprites.ts';
import { type Part, SIDE } from '../pictures/square-places.ts';
import { tileAt } from '../plots/grid.ts';
import { distSig, untilItChanges } from '../plots/signatures.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';
import { justBuilt, standingChanged } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { GPx, GPy, GR, RD } from '../view/projection.ts';
import { TOUCH } from '../view/touch.ts';
import { type SeenPlot, viewOf } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';
import { drawTile } from './buildings.ts';
import { standForest } from './forest.ts';
import { bigAnchor, partAt } from './large-buildings.ts';
import { withoutMoving } from './left-out.ts';
import { standTile, whatCityPut } from './standing.ts';
import { hasWind, inTheWind } from './wind.ts';

/** Milliseconds a frame, while the city is drawn without its squares: at least these. */
const SLICE = 10;
/** How far from the middle of its plot something may be seen, in world pixels. */
const REACH = { across: 64, up: 364, down: 128 };

let changes = 0;
/** What stood on each plot when it was first painted or last looked at, by its number. */
const stood: string[] = [];
/** Plots on a square with something that changes by itself, such as smoke or a flag. */
const live = new WeakMap<Surface, SeenPlot[]>();

const kept = keptSquares(paint, { light: lightNow, isAlone: true, spare: TOUCH ? 24 : 120 });

export function install() {
  standingChanged.after('standing squares', () => changes++);
  justBuilt.after('standing squares', (plots) => {
    for (const { x, y } of plots) kept.outdate(around(x, y), true);
  });
}

/** What stands still in the city, while the map isn't being zoomed, and once all that is on screen has been painted. */
export function standingSquares(surface: Surface) {
  if (isZooming()) return;
  outdateChanged();
  const { squares, missing } = kept.onSurface(surface, Math.max(SLICE, cost));
  if (!missing.length) return squares;
}

/** What the last frame without squares took. */
let cost = 0;

/** Draws the city while its squares are missing. Where that takes long, they are painted for as long in the next frame. */
export function withoutSquares(draw: () => void) {
  const began = performance.now();
  draw();
  cost = performance.now() - began;
}

function lightNow() {
  return [lightStep(), changes, distSig()].join();
}

/** A new object whenever something has been built, or the city has been read again. */
const city = untilItChanges(() => ({}));
let last = city();

function outdateChanged() {
  if (last === city()) return;
  last = city();
  stood.forEach((contents, plot) => {
    const [x, y] = [Math.floor(plot / CN), plot % CN];
    const now = contentsOf(x, y);
    if (contents === now) return;
    stood[plot] = now;
    kept.outdate(around(x, y));
  });
}

/** All that can show what stands on a plot. */
function around(x: number, y: number): Part {
  const [across, down] = [GPx(x, y), GPy(x, y)];
  return {
    left: across - REACH.across,
    top: down - REACH.up,
    right: across + REACH.across,
    bottom: down + REACH.down,
  };
}

/** All that is known of a plot, or of the large building on it: damage, upgrades and skins are seen as well. */
function contentsOf(x: number, y: number) {
  return JSON.stringify(bigAnchor({ x, y }) ?? tileAt(x, y)) + whatCityPut(x, y);
}

function* paint(surface: Surface, { left, top, right, bottom }: Part, follow: Follow) {
  const { zoom } = ZEZO;
  const screen = { canvas: surface.canvas, width: (right - left) * zoom, height: (bottom - top) * zoom };
  const part = viewOf(screen, { x: -left * zoom, y: -top * zoom }, surface.getTransform().a / zoom);
  const { plots } = part;
  standForest(surface, 'behind', part);
  for (const plot of plots) {
    const [x, y, , , sx, sy] = plot;
    stood[x * CN + y] ??= contentsOf(x, y);
    if (!isLive(plot))
      follow(RD(x, y) - 0.05, () =>
        attempt(surface, 'a plot', () => withoutMoving(() => standTile(surface, x, y, sx, sy))),
      );
    yield;
  }
  follow(Number.POSITIVE_INFINITY, () => standForest(surface, 'before', part));
  live.set(surface, plots.filter(isLive));
}

/** The plots on these squares that are drawn anew in each frame. */
export function livePlots(squares: readonly Square[]) {
  return new Set(squares.flatMap(({ surface }) => live.get(surface) ?? []));
}

const lives = untilItChanges(() => new Map<number, boolean>());
let trial: Surface | undefined;

/** Whether a plot must be drawn in every frame: what stands there changes by itself, or has no picture to hide others. */
function isLive([x, y, , , sx, sy]: SeenPlot) {
  const key = 2 * ((GR.r * CN + x) * CN + y) + Number(hasWind());
  const known = lives().get(key);
  if (known !== undefined) return known;
  const isLive = isShape(x, y) || withoutMoving(() => inTheWind(() => looksAtClock(x, y, sx, sy)));
  lives().set(key, isLive);
  return isLive;
}

/** Ways are flat, and what players have designed gets a picture. Features add the codes of theirs. */
export const PICTURED = new Set(['road', 'path', 'custom', 'house3d']);

function isShape(x: number, y: number) {
  const item = (partAt(x, y)?.tile ?? tileAt(x, y))?.item;
  return (
    Boolean(item) && !PICTURED.has(item as string) && !SPR.m.has(item as string) && partAt(x, y) !== null
  );
}

/** Draws what stands on a plot where nobody sees it. */
function looksAtClock(x: number, y: number, sx: number, sy: number) {
  trial ??= newSurface(SIDE, SIDE);
  const surface = trial;
  let hasAsked = false;
  const clock = () => {
    hasAsked = true;
    return performance.now();
  };
  // Far outside of the surface nothing costs any time.
  surface.setTransform(1, 0, 0, 1, 10 * SIDE - sx, 10 * SIDE - sy);
  const part = partAt(x, y);
  withClock(clock, () =>
    attempt(surface, 'a plot', () => {
      // Of a large building, whatever lies outside isn't drawn at all.
      if (part) drawTile(surface, part.tile, sx, sy);
      else standTile(surface, x, y, sx, sy);
    }),
  );
  return hasAsked;
}
