import { PARK_SIDE, PARK_START } from '../../../../records/worlds/zire-vivi/ground.ts';
import type { Moving } from '../../../map/buildings/moving-layer.ts';
import { paintObjects, staticObjectLayer } from '../../../map/buildings/static-objects.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { litc, type Rgb } from '../../../map/light/colours.ts';
import { cachedLayer } from '../../../map/pictures/cached-layer.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { roughPicture } from '../../../map/pictures/rough-picture.ts';
import { addedPageArrived, requestPicture } from '../../../map/pictures/sprites.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { isVisible, type View } from '../../../map/view/view.ts';
import { byDepth } from '../rotatable-grid.ts';
import { onSpritesLoaded } from '../sprites-loaded.ts';
import { shadeByClouds } from '../surroundings/cloud-shades.ts';
import { drawInsects } from '../surroundings/insects.ts';
import { landAround } from '../surroundings/land-around.ts';
import { drawAir } from './air.ts';
import { drawThoughts, drawTickets, guestsOutside } from './guests/on-map.ts';
import { paintGround } from './land/ground.ts';
import { pkLoad } from './loading.ts';
import { drawName } from './name-sign.ts';
import { builtOf, CORNERS, pkP } from './places.ts';
import { loadRides, showsStill, stillSprite } from './rides/pictures.ts';
import { movingRides } from './rides/rides.ts';
import { flags } from './standing/flags.ts';
import { clockHands } from './standing/flower-clock.ts';
import { gateLights } from './standing/gate.ts';
import { clearStanding, standingInPark } from './standing/standing.ts';
import { overPark, PARK, parkChanged, ZIRE_VIVI } from './state.ts';
import { traffic } from './street-traffic.ts';

export { standing } from './standing/standing.ts';

const MEADOW: Rgb = [104, 178, 62];
const [[, top], [right], [, bottom], [left]] = CORNERS;
/** The height of trees above the far edge, in world pixels. */
const MAX_HEIGHT = 70;
/** Milliseconds in which nothing moves by a pixel. */
const REUSE_MS = 25;
/** The rough placeholder leaves out smaller objects. */
const MIN_ROUGH_HEIGHT = 60;

const around = landAround(CORNERS);
const roughLand = roughPicture({ left, top: top - MAX_HEIGHT, right, bottom }, 0.4, (surface, all) => {
  paintGround(surface, all);
  paintObjects(
    surface,
    all,
    standingInPark().filter(({ tall }) => tall >= MIN_ROUGH_HEIGHT),
  );
});
const drawGround = cachedLayer(paintGround, roughLand.draw);
const drawStanding = staticObjectLayer(standingInPark, roughLand.draw);

export function install() {
  parkChanged.after('map', () => {
    fetchRides();
    repaint();
  });
  const paintSoon = onSpritesLoaded('zire vivi', repaint);
  addedPageArrived.after('zire vivi', (page) => {
    if (PARK.view?.items.some(({ code }) => showsStill(code, page))) paintSoon();
  });
}

function repaint() {
  clearStanding();
  if (ZEZO.world === ZIRE_VIVI) groundChanged();
}

export async function prepare() {
  await Promise.all([pkLoad(), loadRides()]);
  fetchRides();
  roughLand.ready();
}

/** Loads the pictures of all rides together, instead of one by one as they become visible. */
function fetchRides() {
  for (const { item } of builtOf('ride')) requestPicture(stillSprite(item.code));
}

export function map(surface: Surface, view: View) {
  loadRides();
  surface.fillStyle = litc(MEADOW, 1);
  surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
  around(surface, view);
  drawGround(surface, view);
  drawStanding(surface, view, moversIn(view));
  drawAir(surface, view);
  shadeByClouds(surface, view, PARK_START);
  drawInsects(surface, view, PARK_SIDE, pkP);
  drawTickets(surface, view);
  drawThoughts(surface, view);
  drawName(surface, view);
  UPRIGHT.v4Birds(surface, view);
  overPark(surface, view);
}

let moving = { until: 0, all: [] as readonly Moving[] };

function moversIn(view: View) {
  const now = performance.now();
  if (now > moving.until) moving = { until: now + REUSE_MS, all: allMovers(view) };
  return moving.all;
}

function allMovers(view: View): Moving[] {
  const vehicles = traffic(view.seconds).filter(({ x, y }) =>
    isVisible(view, ((x - y) * TW) / 2, ((x + y) * TH) / 2),
  );
  return [
    ...movingRides(view),
    ...flags(view),
    ...gateLights(view),
    ...clockHands(view),
    ...guestsOutside(view),
    ...vehicles,
  ].sort(byDepth);
}
