import { isSketched } from '../ground/whole-ground.ts';
import { attempt } from '../pictures/attempt.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import type { Bounds } from '../pictures/cached-layer.ts';
import { type CachedPicture, freeSpares, refresh } from '../pictures/cached-picture.ts';
import { paintUncached, picturesChanged, withFarCache } from '../pictures/cached-sprites.ts';
import { groundKey } from '../pictures/ground-key.ts';
import { isHurried, paintChunk } from '../pictures/painting-time.ts';
import { SPR } from '../pictures/sprites.ts';
import { type WorldPicture, worldPicture } from '../pictures/world-picture.ts';
import { distSig, ownSig } from '../plots/signatures.ts';
import type { Surface } from '../shapes/paint.ts';
import { buildingsChanged, justBuilt, worldArrived } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { GPx, GPy, GR } from '../view/projection.ts';
import { TOUCH } from '../view/touch.ts';
import { viewOf } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';
import { castShadows } from './cast-shadows.ts';
import { standForest } from './forest.ts';
import { standTile } from './standing.ts';

/** The bounds of the city with its forest and tallest towers, in world pixels. */
const CITY_BOUNDS = [-2900, -700, 5560, 3250] as const;
const SLICE_MS = 7;
/** Device pixels to paint beyond the screen once the map moves. */
const PRELOAD_MARGIN = 200;
/** Animations in the picture advance this slowly. */
const REPAINT_INTERVAL_MS = 60_000;

/** The size of a building with its shadow, in world pixels from the middle of its plot. */
const BUILDING_EXTENT = { across: 160, up: 320, down: 80 };

/** The scale to prepare for until the player first zooms out. */
const DEFAULT_SHARPNESS = 0.5;

interface Standing extends CachedPicture {
  turn: number;
  /** False while shapes stand in for sprites. */
  hasPictures: boolean;
  /** The visible part, shown until the whole city is painted. */
  part?: WorldPicture;
}

let standing: Standing | undefined;
let sharpness = 0;
let changes = 0;
let time = 0;
/** Where the player has built since the last frame. */
let newBuildings: readonly Plot[] = [];
/** Counts the buildings that were added to an existing picture. */
export let additions = 0;

export function install() {
  buildingsChanged.after('standing picture', () => changes++);
  worldArrived.after('standing picture', () => standing && freeSpares(standing));
  picturesChanged.after('standing picture', () => changes++);
  justBuilt.after('standing picture', (plots) => {
    newBuildings = [...newBuildings, ...plots];
  });
}

/**
 * Returns a picture of the static city for a zoomed-out view, at `scale` device pixels per world pixel. Repaints in the
 * background. If there is no picture yet, paints the visible part at once.
 */
export function standCache(surface: Surface, scale: number) {
  if (sharpness !== scale && (!sharpness || !isZooming())) {
    sharpness = scale;
    if (standing) {
      standing.canvases = [];
      delete standing.part;
    }
  }
  time = Math.floor(performance.now() / REPAINT_INTERVAL_MS);
  const picture = current();
  if (newBuildings.length) {
    addNewBuildings(picture);
    delete picture.part;
    // The picture in progress may have passed this plot, and would hide the new building.
    delete picture.next;
  }
  if (isHurried()) paintFor(picture, SLICE_MS);
  // The streets are painted first.
  else if (!isSketched()) betweenFrames('the city from afar', paintStandCache);
  // Painting shapes would delay the sprites, which are about to arrive.
  if (picture.shown.key || !picture.hasPictures) {
    delete picture.part;
    return picture.shown.world;
  }
  const { part } = picture;
  // Without a margin at first: the map doesn't move yet.
  if (!part || !isWithin(partOn(surface), part))
    picture.part = paintPart(partOn(surface, part ? PRELOAD_MARGIN : 0));
  return picture.part as WorldPicture;
}

/** Adds new buildings to the shown picture, until the whole city is repainted. */
function addNewBuildings({ shown: { world, key } }: Standing) {
  const isOfThisSize = Math.abs(world.picture.width / world.w - sharpness) < 1e-6;
  if (key && isOfThisSize) for (const plot of newBuildings) paintAround(plot, world);
  newBuildings = [];
  additions++;
}

function paintAround({ x, y }: Plot, { picture, ...whole }: WorldPicture) {
  const [across, down] = [GPx(x, y), GPy(x, y)];
  const left = Math.max(across - BUILDING_EXTENT.across, whole.x);
  const top = Math.max(down - BUILDING_EXTENT.up, whole.y);
  const right = Math.min(across + BUILDING_EXTENT.across, whole.x + whole.w);
  const bottom = Math.min(down + BUILDING_EXTENT.down, whole.y + whole.h);
  const surface = picture.getContext('2d');
  if (!surface || left >= right || top >= bottom) return;
  const part = paintPart({ left, top, right, bottom });
  surface.save();
  surface.resetTransform();
  surface.translate(Math.round((part.x - whole.x) * sharpness), Math.round((part.y - whole.y) * sharpness));
  surface.clearRect(0, 0, part.picture.width, part.picture.height);
  surface.drawImage(part.picture, 0, 0);
  surface.restore();
}

/** The last complete picture, if it has the current rotation. */
export function lastStandCache() {
  return standing?.turn === GR.r && standing.shown.key ? standing.shown.world : undefined;
}

/** Paints until the deadline, and returns whether the picture is complete. Also runs while it isn't shown. */
export function paintStandCache(until: number) {
  sharpness ||= DEFAULT_SHARPNESS;
  const picture = current();
  paintFor(picture, until - performance.now());
  if (picture.next) return false;
  // The complete picture contains them.
  newBuildings = [];
  if (TOUCH) freeSpares(picture);
  return true;
}

function current() {
  if (standing?.turn !== GR.r || standing.hasPictures !== SPR.ok) {
    if (standing) freeSpares(standing);
    const { world } = worldPicture(...CITY_BOUNDS, 0.001);
    standing = { turn: GR.r, hasPictures: SPR.ok, shown: { world }, canvases: [] };
  }
  return standing;
}

function paintFor(picture: Standing, milliseconds: number) {
  const look = [sharpness, groundKey()].join('|');
  const key = { look, contents: [ownSig(), distSig(), changes, time].join('|') };
  return withFarCache(() => refresh(picture, key, milliseconds, emptyPicture, drawAll));
}

function emptyPicture() {
  return worldPicture(...CITY_BOUNDS, sharpness);
}

/** The visible part of the city, extended by `around` device pixels. */
function partOn(surface: Surface, around = 0): Bounds {
  const { a: scale, e, f } = surface.getTransform();
  const { width, height } = surface.canvas;
  const [x, y, w, h] = CITY_BOUNDS;
  const across = (pixel: number) => Math.min(Math.max((pixel - e) / scale, x), x + w);
  const down = (pixel: number) => Math.min(Math.max((pixel - f) / scale, y), y + h);
  return {
    left: across(-around),
    top: down(-around),
    right: across(width + around),
    bottom: down(height + around),
  };
}

function isWithin({ left, top, right, bottom }: Bounds, { x, y, w, h }: WorldPicture) {
  const rounding = 0.01;
  return left >= x && top >= y && right <= x + w + rounding && bottom <= y + h + rounding;
}

function paintPart({ left, top, right, bottom }: Bounds) {
  // Aligns the pixels with those of the whole picture.
  const x = CITY_BOUNDS[0] + Math.floor((left - CITY_BOUNDS[0]) * sharpness) / sharpness;
  const y = CITY_BOUNDS[1] + Math.floor((top - CITY_BOUNDS[1]) * sharpness) / sharpness;
  const { world, surface } = worldPicture(x, y, right - x, bottom - y, sharpness);
  const all = () => [...drawAll(surface, world)];
  paintChunk(() => withFarCache(() => paintUncached(surface, all)));
  return world;
}

function* drawAll(surface: Surface, { x, y, w, h }: WorldPicture) {
  const { zoom } = ZEZO;
  const screen = { canvas: surface.canvas, width: w * zoom, height: h * zoom };
  const view = viewOf(screen, { x: -x * zoom, y: -y * zoom }, sharpness / zoom);
  castShadows(surface, view.plots);
  standForest(surface, 'behind', view);
  // Yields between plots, as some buildings have to be painted first.
  for (const [plotX, plotY, , , sx, sy] of view.plots) {
    attempt(surface, 'a plot', () => standTile(surface, plotX, plotY, sx, sy));
    yield;
  }
  standForest(surface, 'before', view);
}
