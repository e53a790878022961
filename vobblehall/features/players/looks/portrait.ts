import type { Avatar } from '../../../../records/town.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import { cCol } from '../../../map/plots/identity.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { standingChanged } from '../../../map/showing.ts';
import { el } from '../../../shared/elements.ts';
import { isDressed } from './attire.ts';
import { drawDressed } from './dressed.ts';
import { lookDraw } from './figure/figure.ts';
import { wornBy } from './looks.ts';
import { seenFromNear } from './ready-made.ts';

/** As many pixels as the pictures of faces are made for. */
const SIZE = 144;
/** How large they are drawn, in pixels for each of the world's, and where the middle of the head lies from the top. */
const BARE = [3, 67] as const;
const HATTED = [2.5, 82] as const;
/** The same for a shape. */
const SHAPE = 15;

/** Those whose pictures are still on their way. */
const waiting = new Map<HTMLCanvasElement, string>();

/** A player's head and shoulders before their own colour, as everybody sees them on the map and in rooms. */
export function portraitOf(handle: string) {
  const picture = el('canvas', 'cportrait');
  Object.assign(picture, { width: SIZE, height: SIZE });
  paint(picture, handle);
  return picture;
}

export function install() {
  // Also when the list of pictures has come.
  standingChanged.after('portraits', paintWaiting);
}

function paintWaiting() {
  for (const [picture, handle] of [...waiting]) paint(picture, handle);
}

function paint(picture: HTMLCanvasElement, handle: string) {
  waiting.delete(picture);
  const surface = picture.getContext('2d') as Surface;
  surface.resetTransform();
  surface.fillStyle = cCol(handle, 50);
  surface.fillRect(0, 0, SIZE, SIZE);
  const worn = wornBy(handle);
  if (!(isDressed(worn) ? drawLook(surface, worn) : drawFace(surface, handle))) waiting.set(picture, handle);
}

/** Draws a shape of the player until their pictures have come. */
function drawLook(surface: Surface, worn: Avatar) {
  const [scale, middle] = worn.hat ? HATTED : BARE;
  return inLight(DAYENV, () => {
    surface.setTransform(scale, 0, 0, scale, SIZE / 2, middle);
    if (drawDressed(surface, worn, 'face', 0, 0, 1)) return true;
    surface.setTransform(SHAPE, 0, 0, SHAPE, SIZE / 2, SHAPE * 21.5);
    lookDraw(surface, 0, 0, 0, worn.look, worn, true);
    return false;
  });
}

function drawFace(surface: Surface, handle: string) {
  const face = seenFromNear(handle, 'face', paintWaiting);
  if (face) surface.drawImage(face.picture, SIZE / 2 - face.ax, BARE[1] - face.ay);
  return Boolean(face);
}
