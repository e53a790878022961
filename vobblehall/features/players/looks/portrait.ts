import { DAYENV, inLight } from '../../../map/light/light.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { pictureArrived, SPR } from '../../../map/pictures/sprites.ts';
import { cCol } from '../../../map/plots/identity.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { readyMade } from '../../../map/street-life/person.ts';
import { el } from '../../../shared/elements.ts';
import { drawDressed } from './dressed.ts';
import { lookDraw } from './figure/figure.ts';
import { wornBy } from './looks.ts';

const SIZE = 96;
/** How high a figure stands, and how much of it is shown from the top, in world pixels. */
const HATTED = [73, 33] as const;
const NEAR = [67, 28] as const;
const SMALL = [24.5, 11.3] as const;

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
  pictureArrived.after('portraits', () => {
    for (const [picture, handle] of [...waiting]) paint(picture, handle);
  });
}

function paint(picture: HTMLCanvasElement, handle: string) {
  waiting.delete(picture);
  const surface = picture.getContext('2d') as Surface;
  surface.resetTransform();
  surface.fillStyle = cCol(handle, 50);
  surface.fillRect(0, 0, SIZE, SIZE);
  const worn = wornBy(handle);
  const stand = ([high, shown]: readonly [number, number]) => {
    const scale = SIZE / shown;
    surface.setTransform(scale, 0, 0, scale, SIZE / 2, 0.04 * SIZE + scale * high);
  };
  inLight(DAYENV, () => {
    const isDressed = worn?.look || worn?.hat || worn?.shirt;
    const known = `${readyMade(handle)}_px_0`;
    if (isDressed) stand(worn.hat ? HATTED : NEAR);
    // Some of them are small.
    else stand([(SPR.m.get(known)?.ay ?? 0) / SPR.R, SMALL[1]]);
    if (isDressed ? drawDressed(surface, worn, 'near', 0, 0, 1) : spr(surface, known, 0, 0)) return;
    waiting.set(picture, handle);
    stand(SMALL);
    lookDraw(surface, 0, 0, 0, worn?.look, worn, true);
  });
}
