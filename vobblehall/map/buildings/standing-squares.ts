import { CN } from '../../../records/plots.ts';
import { withClock } from '../clock.ts';
import { attempt } from '../pictures/attempt.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import { followPictures, lightStep, picturesChanged, showsAny } from '../pictures/fitted-pictures.ts';
import { type Drawing, goOn } from '../pictures/kept-picture.ts';
import { type Place, placesAround, placesWithin, SIDE, type Standing } from '../pictures/painted-squares.ts';
import { isHurried, paintSquare, sliceOf } from '../pictures/painting-time.ts';
import { SPR } from '../pictures/sprites.ts';
import { tileAt } from '../plots/grid.ts';
import { distSig, untilItChanges } from '../plots/signatures.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';
import { justBuilt, standingChanged, worldArrived } from '../showing.ts';
import { GR, RD } from '../view/projection.ts';
import { TOUCH } from '../view/touch.ts';
import { type SeenPlot, type View, viewOf } from '../view/view.ts';
import { isMoving, isZooming } from '../view/zooming.ts';
import { drawTile } from './buildings.ts';
import { standForest } from './forest.ts';
import { partAt } from './large-buildings.ts';
import { withoutMoving } from './left-out.ts';
import { standTile, whatCityPut } from './standing.ts';
import { hasWind, inTheWind } from './wind.ts';

/** A square part of the screen's world, with everything on it that stands still. */
export interface Square {
  /** Where its corner lies, in device pixels from the world's origin. */
  left: number;
  top: number;
  surface: Surface;
  /** The zoom and the turn that it was painted for, and the light. */
  view: string;
  light: string;
  paintedAt: number;
  /** What stands on its plots, and the city that this was last compared with. */
  contents: string;
  city: object;
  plots: readonly SeenPlot[];
  /** From back to front. */
  standing: Standing[];
  /** Plots with something that changes by itself, such as smoke or a flag. */
  live: SeenPlot[];
}

/** Milliseconds a frame, while the city is drawn without its squares: at least these. */
const SLICE = 10;
/** So many that show something new can be painted in one frame. */
const FEW = 6;
/** Squares beyond those on screen, for a player who pans to and fro. */
const SPARE = TOUCH ? 24 : 120;

/** The longest unseen come first. */
const kept = new Map<string, Square>();
let changes = 0;
/** Where the player has built since the last frame, such as "12,30". */
const own = new Set<string>();
/** How the world lay when they were last there. */
let last = { view: '', e: 0, f: 0 };

export function install() {
  standingChanged.after('standing squares', () => changes++);
  justBuilt.after('standing squares', (plots) => {
    for (const { x, y } of plots) own.add(`${x},${y}`);
  });
  worldArrived.after('standing squares', () => kept.clear());
  picturesChanged.after('standing squares', (pictures) => {
    next = undefined;
    for (const square of kept.values()) if (showsAny(square.standing, pictures)) square.light = '';
  });
}

/**
 * The squares that cover a surface on which the world lies in its place, and during a pan those where it leads. There are
 * none while the map is being zoomed, nor until all of them are painted, some with each call.
 */
export function standingSquares(surface: Surface, { sharpness }: View): Square[] | undefined {
  if (isZooming()) return;
  const { a: scale, e, f } = surface.getTransform();
  const { width, height } = surface.canvas;
  const view = [scale, GR.r].join();
  const isMissing = (place: Place) => kept.get(String(place))?.view !== view;
  const draw = (place: Place, milliseconds: number) =>
    paintSquare(() => withoutMoving(() => paint(place, view, scale, sharpness, milliseconds)));
  const drawAll = (places: Iterable<Place>, until: number) => {
    for (const place of places)
      if (!draw(place, until - performance.now()) || performance.now() >= until) return false;
    return true;
  };
  const seen = placesWithin(-e, -f, width, height);
  const missing = seen.filter(isMissing);
  // A few at the edge take less time than the whole screen without them.
  const areFew = last.view === view && missing.length < seen.length / 3;
  const until = areFew ? Number.POSITIVE_INFINITY : performance.now() + Math.max(SLICE, cost);
  for (const place of missing)
    if (!draw(place, until - performance.now())) {
      last.view = '';
      betweenFrames('standing squares', (until) => drawAll(seen.filter(isMissing), until));
      return;
    }
  for (const place of seen) useAgain(String(place));
  const around = placesAround({ e, f }, last, width, height);
  last = { view, e, f };
  const rebuilt = seen.filter(isRebuilt);
  for (const place of rebuilt.length <= FEW ? rebuilt : rebuilt.filter(isOwn))
    draw(place, Number.POSITIVE_INFINITY);
  own.clear();
  const outdated = () =>
    new Set([...rebuilt.filter(isRebuilt), ...seen.filter(isOutdated).sort(longestUnpainted)]);
  if (isHurried()) drawAll(outdated(), performance.now() + sliceOf(0));
  else
    betweenFrames(
      'standing squares',
      (until) => drawAll([...outdated(), ...around.filter(isMissing)], until),
      isMoving(),
    );
  forget(around.length + SPARE);
  // A pan brings what is beyond the edge before what moves and lives there has been drawn anew.
  const needed = isMoving() ? around.filter((place) => !isMissing(place)) : seen;
  return needed.map((place) => kept.get(String(place)) as Square);
}

/** What the last frame without squares took. */
let cost = 0;

/** Draws the city while its squares are missing. Where that takes long, they are painted for as long in the next frame. */
export function withoutSquares(draw: () => void) {
  const began = performance.now();
  draw();
  cost = performance.now() - began;
}

function useAgain(place: string) {
  const square = kept.get(place) as Square;
  kept.delete(place);
  kept.set(place, square);
}

function forget(most: number) {
  for (const place of kept.keys()) {
    if (kept.size <= most) return;
    kept.delete(place);
  }
}

/** A new object whenever something has been built, or the city has been read again. */
const city = untilItChanges(() => ({}));

function isRebuilt(place: Place) {
  const square = kept.get(String(place)) as Square;
  if (square.city === city()) return false;
  if (square.contents !== contentsOf(square.plots)) return true;
  square.city = city();
  return false;
}

function isOwn(place: Place) {
  return kept.get(String(place))?.plots.some(([x, y]) => own.has(`${x},${y}`));
}

function isOutdated(place: Place) {
  return kept.get(String(place))?.light !== lightNow();
}

/** Where pictures come one after the other, each square has its turn. */
function longestUnpainted(one: Place, other: Place) {
  const at = (place: Place) => kept.get(String(place))?.paintedAt ?? 0;
  return at(one) - at(other);
}

function lightNow() {
  return [lightStep(), changes, distSig()].join();
}

/** All that is known of the plots: damage, upgrades and skins are seen as well. */
function contentsOf(plots: readonly SeenPlot[]) {
  return plots.map(([x, y]) => JSON.stringify(tileAt(x, y)) + whatCityPut(x, y)).join('');
}

/** The square that is being painted. */
let next: { name: string; drawing: Drawing } | undefined;

/** Goes on with a square for so long, and tells whether it's done. */
function paint(place: Place, view: string, scale: number, sharpness: number, milliseconds: number) {
  const name = [place, view, lightNow()].join();
  if (next?.name !== name) next = { name, drawing: paintSlowly(place, view, scale, sharpness) };
  if (!goOn(next.drawing, milliseconds)) return false;
  next = undefined;
  return true;
}

function* paintSlowly(place: Place, view: string, scale: number, sharpness: number): Drawing {
  const surface = newSurface(SIDE, SIDE);
  const [left, top] = [place[0] * SIDE, place[1] * SIDE];
  surface.setTransform(scale, 0, 0, scale, -left, -top);
  const side = SIDE / sharpness;
  const camera = { x: -left / sharpness, y: -top / sharpness };
  const part = viewOf({ canvas: surface.canvas, width: side, height: side }, camera, sharpness);
  const { plots } = part;
  const seen = { light: lightNow(), contents: contentsOf(plots), city: city() };
  const standing: Standing[] = [];
  const follow = (depth: number, draw: () => void) =>
    followPictures((laid) => standing.push({ ...laid, depth }), draw);
  standForest(surface, 'behind', part);
  for (const plot of plots) {
    const [x, y, , , sx, sy] = plot;
    if (!isLive(plot))
      follow(RD(x, y) - 0.05, () => attempt(surface, 'a plot', () => standTile(surface, x, y, sx, sy)));
    yield;
  }
  follow(Number.POSITIVE_INFINITY, () => standForest(surface, 'before', part));
  const live = plots.filter(isLive);
  const paintedAt = performance.now();
  kept.set(String(place), { left, top, surface, view, ...seen, paintedAt, plots, standing, live });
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
