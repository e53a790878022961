import { isSketched } from '../ground/whole-ground.ts';
import { attempt } from '../pictures/attempt.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import { fromAfar, paintUnfitted, picturesChanged } from '../pictures/fitted-pictures.ts';
import { groundKey } from '../pictures/ground-key.ts';
import { forgetSpares, type KeptPicture, renew } from '../pictures/kept-picture.ts';
import type { Part } from '../pictures/painted-squares.ts';
import { isHurried, paintSquare } from '../pictures/painting-time.ts';
import { SPR } from '../pictures/sprites.ts';
import { type WorldPicture, worldPicture } from '../pictures/world-picture.ts';
import { distSig, ownSig } from '../plots/signatures.ts';
import type { Surface } from '../shapes/paint.ts';
import { justBuilt, standingChanged, worldArrived } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { GPx, GPy, GR } from '../view/projection.ts';
import { TOUCH } from '../view/touch.ts';
import { viewOf } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';
import { castShadows } from './cast-shadows.ts';
import { standForest } from './forest.ts';
import { standTile } from './standing.ts';

/** The place of the city, its forest and its tallest towers, in world pixels. */
const PLACE = [-2900, -700, 5560, 3250] as const;
/** Milliseconds a frame where it can't wait. */
const SLICE = 7;
/** Device pixels beyond the screen that are painted with that part once the map moves. */
const AHEAD = 200;
/** What works or burns in the city is seen to go on, if slowly. */
const EVERY = 60_000;

/** What a building and its shadow reach, in world pixels from the middle of its plot. */
const REACH = { across: 160, up: 320, down: 80 };

/** Device pixels for each world pixel, until the player has first looked from afar. */
const USUAL = 0.5;

interface Standing extends KeptPicture {
  turn: number;
  /** Whether it shows pictures and not the shapes that stand in for them. */
  hasPictures: boolean;
  /** The part that was on screen before all of it was painted. */
  part?: WorldPicture;
}

let standing: Standing | undefined;
let sharpness = 0;
let changes = 0;
let time = 0;
/** Where the player has built since the last frame. */
let own: readonly Plot[] = [];
/** How often such a building was added to the picture of before. */
export let additions = 0;

export function install() {
  standingChanged.after('standing picture', () => changes++);
  worldArrived.after('standing picture', () => standing && forgetSpares(standing));
  picturesChanged.after('standing picture', () => changes++);
  justBuilt.after('standing picture', (plots) => {
    own = [...own, ...plots];
  });
}

/**
 * Everything that stands in the main city in one picture, for a view from afar with `scale` device pixels for each
 * world pixel. A new one is drawn between the frames while the last one is shown; the first of a visit or after a turn begins
 * with what is seen on `surface`, which is drawn at once.
 */
export function standCache(surface: Surface, scale: number) {
  if (sharpness !== scale && (!sharpness || !isZooming())) {
    sharpness = scale;
    if (standing) {
      standing.sheets = [];
      delete standing.part;
    }
  }
  time = Math.floor(performance.now() / EVERY);
  const picture = current();
  if (own.length) {
    addOwn(picture);
    delete picture.part;
    // What is being painted may be past that place: shown next, it would take the building away again.
    delete picture.next;
  }
  if (isHurried()) goOn(picture, SLICE);
  // What stands on screen is painted: the streets below it come first.
  else if (!isSketched()) betweenFrames('the city from afar', keepStandCache);
  // Shapes that stand in must not hold up the pictures that are on their way.
  if (picture.shown.key || !picture.hasPictures) {
    delete picture.part;
    return picture.shown.kept;
  }
  const { part } = picture;
  // Nobody has moved the map before its first view.
  if (!part || !isWithin(partOn(surface), part)) picture.part = paintPart(partOn(surface, part ? AHEAD : 0));
  return picture.part as WorldPicture;
}

/** Until the whole city has been painted anew, what the player has just built is added to what is shown. */
function addOwn({ shown: { kept, key } }: Standing) {
  const isOfThisSize = Math.abs(kept.picture.width / kept.w - sharpness) < 1e-6;
  if (key && isOfThisSize) for (const plot of own) paintAround(plot, kept);
  own = [];
  additions++;
}

function paintAround({ x, y }: Plot, { picture, ...whole }: WorldPicture) {
  const [across, down] = [GPx(x, y), GPy(x, y)];
  const left = Math.max(across - REACH.across, whole.x);
  const top = Math.max(down - REACH.up, whole.y);
  const right = Math.min(across + REACH.across, whole.x + whole.w);
  const bottom = Math.min(down + REACH.down, whole.y + whole.h);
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

/** The last whole one, if it's seen from the side of the moment. */
export function lastStandCache() {
  return standing?.turn === GR.r && standing.shown.key ? standing.shown.kept : undefined;
}

/** Goes on with the picture until then, also while nobody sees it, and tells whether it's done. */
export function keepStandCache(until: number) {
  sharpness ||= USUAL;
  const picture = current();
  goOn(picture, until - performance.now());
  if (picture.next) return false;
  // What was built while nobody looked from afar is in it by now.
  own = [];
  if (TOUCH) forgetSpares(picture);
  return true;
}

function current() {
  if (standing?.turn !== GR.r || standing.hasPictures !== SPR.ok) {
    if (standing) forgetSpares(standing);
    const { kept } = worldPicture(...PLACE, 0.001);
    standing = { turn: GR.r, hasPictures: SPR.ok, shown: { kept }, sheets: [] };
  }
  return standing;
}

function goOn(picture: Standing, milliseconds: number) {
  const look = [sharpness, groundKey()].join('|');
  const key = { look, contents: [ownSig(), distSig(), changes, time].join('|') };
  return fromAfar(() => renew(picture, key, milliseconds, emptyPicture, drawAll));
}

function emptyPicture() {
  return worldPicture(...PLACE, sharpness);
}

/** What a surface shows of the place, and so many device pixels around it. */
function partOn(surface: Surface, around = 0): Part {
  const { a: scale, e, f } = surface.getTransform();
  const { width, height } = surface.canvas;
  const [x, y, w, h] = PLACE;
  const across = (pixel: number) => Math.min(Math.max((pixel - e) / scale, x), x + w);
  const down = (pixel: number) => Math.min(Math.max((pixel - f) / scale, y), y + h);
  return {
    left: across(-around),
    top: down(-around),
    right: across(width + around),
    bottom: down(height + around),
  };
}

function isWithin({ left, top, right, bottom }: Part, { x, y, w, h }: WorldPicture) {
  const rounding = 0.01;
  return left >= x && top >= y && right <= x + w + rounding && bottom <= y + h + rounding;
}

function paintPart({ left, top, right, bottom }: Part) {
  // Pixel on pixel where the whole city will lie.
  const x = PLACE[0] + Math.floor((left - PLACE[0]) * sharpness) / sharpness;
  const y = PLACE[1] + Math.floor((top - PLACE[1]) * sharpness) / sharpness;
  const { kept, surface } = worldPicture(x, y, right - x, bottom - y, sharpness);
  const all = () => [...drawAll(surface, kept)];
  paintSquare(() => fromAfar(() => paintUnfitted(surface, all)));
  return kept;
}

/** Whatever is seen in a picture of the world, from back to front. */
function* drawAll(surface: Surface, { x, y, w, h }: WorldPicture) {
  const { zoom } = ZEZO;
  const screen = { canvas: surface.canvas, width: w * zoom, height: h * zoom };
  const view = viewOf(screen, { x: -x * zoom, y: -y * zoom }, sharpness / zoom);
  castShadows(surface, view.plots);
  standForest(surface, 'behind', view);
  // Many buildings may need a picture of their own.
  for (const [plotX, plotY, , , sx, sy] of view.plots) {
    attempt(surface, 'a plot', () => standTile(surface, plotX, plotY, sx, sy));
    yield;
  }
  standForest(surface, 'before', view);
}
