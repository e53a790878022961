import { VN, VO } from '../../../../records/worlds/village/layout.ts';
import { staticObjectLayer } from '../../../map/buildings/static-objects.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { litc, type Rgb } from '../../../map/light/colours.ts';
import { cachedLayer } from '../../../map/pictures/cached-layer.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { visibleMovers } from '../rotatable-grid.ts';
import { onSpritesLoaded } from '../sprites-loaded.ts';
import { shadeByClouds } from '../surroundings/cloud-shades.ts';
import { drawInsects } from '../surroundings/insects.ts';
import { landAround } from '../surroundings/land-around.ts';
import { drawRipples } from '../surroundings/ripples.ts';
import { vMini } from './from-above.ts';
import { paintGround } from './land/ground.ts';
import { anglers } from './life/anglers.ts';
import { animalsOutside } from './life/animals.ts';
import { drawGusts } from './life/gusts.ts';
import { wheels } from './life/mills.ts';
import { peopleOutside } from './life/people.ts';
import { plane } from './life/plane.ts';
import { drawRipe } from './life/ripe.ts';
import { drawSmoke } from './life/smoke.ts';
import { traffic } from './life/traffic.ts';
import { drawNames } from './names.ts';
import { CORNERS, onLake, vP } from './places.ts';
import { roughLand } from './rough-land.ts';
import { repaintGrownCrops } from './standing/crops.ts';
import { saleBoards, saleSigns } from './standing/homes.ts';
import { clearStanding, vStatic } from './standing/standing.ts';
import { refreshIfStale, VILLAGE, villageChanged, vLoad } from './state.ts';

const MEADOW: Rgb = [104, 178, 62];
const RIPPLES = 26;

const around = landAround(CORNERS);
const drawGround = cachedLayer(paintGround, roughLand.draw);
const drawStanding = staticObjectLayer(vStatic, roughLand.draw);

export function install() {
  villageChanged.after('map', repaint);
  onSpritesLoaded('village', repaint);
}

function repaint() {
  clearStanding();
  if (ZEZO.world === VILLAGE) groundChanged();
}

export async function prepare() {
  await vLoad();
  roughLand.ready();
}

export function map(surface: Surface, view: View) {
  refreshIfStale();
  repaintGrownCrops();
  surface.fillStyle = litc(MEADOW, 1);
  surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
  around(surface, view);
  drawGround(surface, view);
  drawRipples(surface, view.seconds, RIPPLES, (away, angle) => vP(...onLake(away, angle)));
  drawStanding(surface, view, moversIn(view));
  drawRipe(surface, view);
  drawSmoke(surface, view);
  drawGusts(surface, view);
  shadeByClouds(surface, view, VO);
  drawInsects(surface, view, VN, vP);
  drawNames(surface, view);
  UPRIGHT.v4Birds(surface, view);
  vMini();
}

export function standing() {
  return [...vStatic(), ...saleBoards()];
}

function moversIn(view: View) {
  const all = [peopleOutside, anglers, animalsOutside, traffic, wheels, plane, saleSigns].flatMap((movers) =>
    movers(view.seconds),
  );
  return visibleMovers(view, all);
}
