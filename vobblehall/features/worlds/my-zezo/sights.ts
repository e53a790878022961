import type { Moving } from '../../../map/buildings/moving-layer.ts';
import { paintObjects, staticObjectLayer } from '../../../map/buildings/static-objects.ts';
import { clockNow } from '../../../map/clock.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { litc, type Rgb } from '../../../map/light/colours.ts';
import { type Bounds, cachedLayer } from '../../../map/pictures/cached-layer.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { roughPicture } from '../../../map/pictures/rough-picture.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { visibleMovers } from '../rotatable-grid.ts';
import { onSpritesLoaded } from '../sprites-loaded.ts';
import { shadeByClouds } from '../surroundings/cloud-shades.ts';
import { drawInsects } from '../surroundings/insects.ts';
import { landAround } from '../surroundings/land-around.ts';
import { animateTiles, isBouncing, risingBuildings, settled } from './building/rising.ts';
import { mcMini } from './from-above.ts';
import { paintGround } from './land/ground.ts';
import { drive, traffic } from './life/cars.ts';
import { peopleOutside, walk } from './life/people.ts';
import { refreshIfStale } from './loading.ts';
import { drawName } from './name-sign.ts';
import { type Land, land } from './places.ts';
import { clearStanding, standingInCity } from './standing.ts';
import { cityChanged, MY_ZEZO, MY_ZEZO_START, overCity, type Tile } from './state.ts';
import * as atWork from './tools/at-work.ts';
import { retryLoading } from './tools/bar.ts';

export { standingInCity as standing } from './standing.ts';

const MEADOW: Rgb = [104, 178, 62];
/** The height of towers above the far edge, in world pixels. */
const MAX_HEIGHT = 260;
/** Maximum seconds per step, as cars and people would jump after a pause. */
const MAX_STEP_SECONDS = 0.1;
/** Milliseconds in which nothing moves by a pixel. */
const REUSE_MS = 25;

/** Creates the caches for a land. They are replaced when it grows. */
function picturesOf({ corners }: Land) {
  const [[, top], [right], [, bottom], [left]] = corners;
  const rough = roughPicture({ left, top: top - MAX_HEIGHT, right, bottom }, 0.4, (surface, all) => {
    paintGround(surface, all);
    paintObjects(surface, all, standingInCity());
  });
  return {
    rough,
    around: landAround(corners),
    layGround: cachedLayer(paintGround, rough.draw),
    layStanding: staticObjectLayer(standingInCity, rough.draw),
  };
}

let cached: { land: Land; pictures: ReturnType<typeof picturesOf> } | undefined;

function pictures() {
  if (cached?.land !== land()) cached = { land: land(), pictures: picturesOf(land()) };
  return cached.pictures;
}

export function install() {
  atWork.install();
  overCity.after('what its owner builds', refreshIfStale);
  cityChanged.after('map', (tiles) => {
    if (tiles) animateTiles(tiles);
    clearStanding();
    if (tiles) repaintTiles(tiles);
    else if (ZEZO.world === MY_ZEZO) groundChanged();
  });
  onSpritesLoaded('my zezo', () => {
    clearStanding();
    if (ZEZO.world === MY_ZEZO) groundChanged();
  });
}

/** Invalidates only what these tiles and their buildings cover. */
function repaintTiles(tiles: readonly Tile[]) {
  const { rough, layGround, layStanding } = pictures();
  for (const tile of tiles) {
    const [x, y] = land().project(...tile);
    // Includes the neighbours: streets connect to them, and lamps light them.
    const ground: Bounds = {
      left: x - 1.5 * TW,
      top: y - 1.5 * TH,
      right: x + 1.5 * TW,
      bottom: y + 1.5 * TH,
    };
    const above = { ...ground, top: y - MAX_HEIGHT };
    layGround.invalidate(ground);
    layStanding.invalidate(above);
    if (!isBouncing(...tile)) rough.refresh(above);
  }
}

export async function prepare() {
  await retryLoading();
  pictures().rough.ready();
}

export function map(surface: Surface, view: View) {
  const atRest = settled();
  if (atRest.length) {
    clearStanding();
    repaintTiles(atRest);
  }
  const { around, layGround, layStanding } = pictures();
  surface.fillStyle = litc(MEADOW, 1);
  surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
  around(surface, view);
  layGround(surface, view);
  layStanding(surface, view, moversIn(view));
  shadeByClouds(surface, view, MY_ZEZO_START);
  drawInsects(surface, view, land().size, land().project);
  drawName(surface);
  UPRIGHT.v4Birds(surface, view);
  overCity(surface, view);
  mcMini();
}

let moving = { at: 0, until: 0, all: [] as readonly Moving[] };

function moversIn(view: View) {
  const now = performance.now();
  if (now <= moving.until) return moving.all;
  const at = clockNow();
  const seconds = Math.min(MAX_STEP_SECONDS, Math.max(0, (at - moving.at) / 1000));
  drive(seconds);
  walk(seconds);
  const all = [...traffic(view), ...peopleOutside(view), ...risingBuildings()];
  moving = { at, until: now + REUSE_MS, all: visibleMovers(view, all) };
  return moving.all;
}
