import { attempt } from '../pictures/attempt.ts';
import { groundKey } from '../pictures/ground-key.ts';
import { type KeptPicture, renew } from '../pictures/kept-picture.ts';
import { worldPicture } from '../pictures/world-picture.ts';
import { distSig, ownSig } from '../plots/signatures.ts';
import { standingChanged } from '../showing.ts';
import { GR } from '../view/projection.ts';
import { plotRows } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';
import { castShadows } from './cast-shadows.ts';
import { standForest } from './forest.ts';
import { standTile } from './standing.ts';

/** The place of the city, its forest and its tallest towers, in world pixels. */
const PLACE = [-2900, -700, 5560, 3250] as const;
/** Milliseconds a frame. */
const SLICE = 7;
/** What works or burns in the city is seen to go on, if slowly. */
const EVERY = 30_000;

interface Standing extends KeptPicture {
  turn: number;
}

let standing: Standing | undefined;
let sharpness = 0;
let changes = 0;

export function install() {
  standingChanged.after('standing picture', () => changes++);
}

/**
 * Everything that stands in the main city in one picture, for a view from afar with `scale` device pixels for each
 * world pixel. A new one is drawn a slice a call while the last one is shown; the first after a turn is drawn at once.
 */
export function standCache(scale: number) {
  const isResized = sharpness !== scale && (!sharpness || !isZooming());
  if (isResized) sharpness = scale;
  const isFirst = standing?.turn !== GR.r;
  if (isFirst || !standing)
    standing = { turn: GR.r, shown: { key: '', kept: worldPicture(...PLACE, 0.001).kept }, sheets: [] };
  if (isResized) standing.sheets = [];
  const time = Math.floor(performance.now() / EVERY);
  const key = [sharpness, groundKey(), ownSig(), distSig(), changes, time].join('|');
  return renew(standing, key, isFirst ? Number.POSITIVE_INFINITY : SLICE, emptyPicture, drawAll);
}

function emptyPicture() {
  return worldPicture(...PLACE, sharpness);
}

function* drawAll(surface: CanvasRenderingContext2D) {
  castShadows(surface, plotRows().flat());
  standForest(surface, 'behind');
  for (const row of plotRows()) {
    for (const [x, y, , , sx, sy] of row) attempt(surface, 'a plot', () => standTile(surface, x, y, sx, sy));
    yield;
  }
  standForest(surface, 'before');
}
