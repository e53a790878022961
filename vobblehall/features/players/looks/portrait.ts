import type { Avatar } from '../../../../records/town.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import { cCol } from '../../../map/plots/identity.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { buildingsChanged } from '../../../map/showing.ts';
import { el } from '../../../shared/elements.ts';
import { isDressed } from './attire.ts';
import { drawDressed } from './dressed.ts';
import { lookDraw } from './figure/figure.ts';
import { wornBy } from './looks.ts';
import { largePicture } from './ready-made.ts';

/** The size in pixels that the pictures of faces are made for. */
const PICTURE_SIZE = 144;
/** The scale in pixels per world pixel, and the distance of the head's middle from the top. */
const WITHOUT_HAT = [3, 67] as const;
const WITH_HAT = [2.5, 82] as const;
/** The scale for a player who is drawn as shapes. */
const SHAPE = 15;

/** Portraits whose sprites aren't loaded yet. */
const waiting = new Map<HTMLCanvasElement, string>();

export function portraitOf(handle: string) {
  const picture = el('canvas', 'cportrait');
  Object.assign(picture, { width: PICTURE_SIZE, height: PICTURE_SIZE });
  paint(picture, handle);
  return picture;
}

export function install() {
  // Also runs when the list of sprites is loaded.
  buildingsChanged.after('portraits', paintWaiting);
}

function paintWaiting() {
  for (const [picture, handle] of [...waiting]) paint(picture, handle);
}

function paint(picture: HTMLCanvasElement, handle: string) {
  waiting.delete(picture);
  const surface = picture.getContext('2d') as Surface;
  surface.resetTransform();
  surface.fillStyle = cCol(handle, 50);
  surface.fillRect(0, 0, PICTURE_SIZE, PICTURE_SIZE);
  const worn = wornBy(handle);
  if (!(isDressed(worn) ? drawLook(surface, worn) : drawFace(surface, handle))) waiting.set(picture, handle);
}

/** Returns false while shapes stand in for the sprites. */
function drawLook(surface: Surface, worn: Avatar) {
  const [scale, middle] = worn.hat ? WITH_HAT : WITHOUT_HAT;
  return inLight(DAYENV, () => {
    surface.setTransform(scale, 0, 0, scale, PICTURE_SIZE / 2, middle);
    if (drawDressed(surface, worn, 'face', 0, 0, 1)) return true;
    surface.setTransform(SHAPE, 0, 0, SHAPE, PICTURE_SIZE / 2, SHAPE * 21.5);
    lookDraw(surface, 0, 0, 0, worn.look, worn, true);
    return false;
  });
}

function drawFace(surface: Surface, handle: string) {
  const face = largePicture(handle, 'face', paintWaiting);
  if (face) surface.drawImage(face.picture, PICTURE_SIZE / 2 - face.ax, WITHOUT_HAT[1] - face.ay);
  return Boolean(face);
}
