import { attempt } from '../pictures/attempt.ts';
import { fromAfar, picturesChanged } from '../pictures/fitted-pictures.ts';
import { groundKey } from '../pictures/ground-key.ts';
import { forgetSpares, type KeptPicture, renew, sliceFor } from '../pictures/kept-picture.ts';
import { paintingTime } from '../pictures/painting-time.ts';
import { SPR } from '../pictures/sprites.ts';
import { worldPicture } from '../pictures/world-picture.ts';
import { distSig, ownSig } from '../plots/signatures.ts';
import { standingChanged, worldArrived } from '../showing.ts';
import { GR } from '../view/projection.ts';
import { plotRows } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';
import { castShadows } from './cast-shadows.ts';
import { standForest } from './forest.ts';
import { standTile } from './standing.ts';

/** The place of the city, its forest and its tallest towers, in world pixels. */
const PLACE = [-2900, -700, 5560, 3250] as const;
/** What works or burns in the city is seen to go on, if slowly. */
const EVERY = 30_000;

/** Device pixels for each world pixel, until the player has first looked from afar. */
const USUAL = 0.5;

interface Standing extends KeptPicture {
  turn: number;
  /** Whether it shows pictures and not the shapes that stand in for them. */
  hasPictures: boolean;
}

let standing: Standing | undefined;
let sharpness = 0;
let changes = 0;
/** Pictures on it have become better since it was begun. */
let isOutdone = false;
let time = 0;
/** What all kept pictures had taken when this one was last looked at. */
let painted = 0;

export function install() {
  standingChanged.after('standing picture', () => changes++);
  worldArrived.after('standing picture', () => standing && forgetSpares(standing));
  picturesChanged.after('standing picture', () => {
    isOutdone = true;
  });
}

/**
 * Everything that stands in the main city in one picture, for a view from afar with `scale` device pixels for each
 * world pixel. A new one is drawn a slice a call while the last one is shown; the first after a turn is drawn at once.
 */
export function standCache(scale: number) {
  if (sharpness !== scale && (!sharpness || !isZooming())) {
    sharpness = scale;
    if (standing) standing.sheets = [];
  }
  time = Math.floor(performance.now() / EVERY);
  const picture = current();
  // Shapes that stand in must not hold up the pictures that are on their way.
  const isPatient = picture.shown.key || !picture.hasPictures;
  return goOn(picture, isPatient ? sliceFor(picture) : Number.POSITIVE_INFINITY);
}

/** Goes on with the picture while nobody sees it and nothing else is painted, so that whoever zooms out finds it done. */
export function keepStandCache() {
  sharpness ||= USUAL;
  const picture = current();
  if (paintingTime === painted) goOn(picture, sliceFor(picture));
  painted = paintingTime;
}

function current() {
  if (standing?.turn !== GR.r || standing.hasPictures !== SPR.ok) {
    const { kept } = worldPicture(...PLACE, 0.001);
    standing = { turn: GR.r, hasPictures: SPR.ok, shown: { key: '', kept }, sheets: [] };
  }
  return standing;
}

function goOn(picture: Standing, milliseconds: number) {
  // While many come one after the other, each drawing is finished before the next one begins.
  if (isOutdone && !picture.next) {
    isOutdone = false;
    changes++;
  }
  const key = [sharpness, groundKey(), ownSig(), distSig(), changes, time].join('|');
  return fromAfar(() => renew(picture, key, milliseconds, emptyPicture, drawAll));
}

function emptyPicture() {
  return worldPicture(...PLACE, sharpness);
}

function* drawAll(surface: CanvasRenderingContext2D) {
  castShadows(surface, plotRows().flat());
  standForest(surface, 'behind');
  for (const row of plotRows()) {
    // A row may have many buildings of which each needs a picture of its own.
    for (const [x, y, , , sx, sy] of row) {
      attempt(surface, 'a plot', () => standTile(surface, x, y, sx, sy));
      yield;
    }
  }
  standForest(surface, 'before');
}
