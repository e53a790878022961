import { LO } from '../../../../records/worlds/lakes/layout.ts';
import { drawMoving as drawBetween } from '../../../map/buildings/moving-layer.ts';
import { litc, type Rgb } from '../../../map/light/colours.ts';
import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { worldArrived } from '../../../map/showing.ts';
import type { View } from '../../../map/view/view.ts';
import { pictureListeners } from '../../houses/drawing/works.ts';
import { shadeByClouds } from '../surroundings/cloud-shades.ts';
import { landAround } from '../surroundings/land-around.ts';
import { drawGround, drawStanding, roughLand } from './cached-layers.ts';
import { clearHousePictures } from './house-pictures.ts';
import { drawBarbecues } from './life/barbecues.ts';
import { gardenPets } from './life/garden-pets.ts';
import { lkxLoad, refreshLifeIfStale, wkLoad } from './life/life-data.ts';
import { drawParties, drawTreasures } from './life/on-map.ts';
import { drawMoving } from './moving.ts';
import { drawNames, markChosen } from './names.ts';
import { CORNERS } from './places.ts';
import { houseChanged, lkLoad, refreshIfStale } from './state.ts';

export { lkCard as card } from './lakes-card.ts';
export { standing } from './standing.ts';

const MEADOW: Rgb = [104, 178, 62];
const around = landAround(CORNERS, 2.6);

export function install() {
  pictureArrived.after('houses at korl lakes', clearHousePictures);
  worldArrived.after('houses at korl lakes', clearHousePictures);
  pictureListeners.add(() => {
    clearHousePictures();
    houseChanged();
  });
}

export async function prepare() {
  await Promise.all([lkLoad(), lkxLoad().catch(() => {}), wkLoad().catch(() => {})]);
  roughLand.ready();
}

export function map(surface: CanvasRenderingContext2D, view: View) {
  refreshIfStale();
  refreshLifeIfStale();
  surface.fillStyle = litc(MEADOW, 1);
  surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
  around(surface, view);
  drawGround(surface, view);
  markChosen(surface, view);
  drawMoving(surface, view);
  const standing = drawStanding(surface, view);
  drawTreasures(surface, view);
  drawBetween(surface, standing, gardenPets(view));
  drawBarbecues(surface, view);
  drawParties(surface, view);
  shadeByClouds(surface, view, LO);
  drawNames(surface, view);
}
