import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import { lamplight } from '../../../map/light/evening.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { requestPicture } from '../../../map/pictures/sprites.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { drawRide, framesOf, stillSprite } from './rides/pictures.ts';

/** Scenery with a different sprite, and its scale. */
const PICTURES = new Map<string, readonly [code: string, scale: number]>([
  ['p_pine', ['t_pine', 1.1]],
  ['p_palm', ['t_palm', 1]],
  ['p_bush', ['t_bush', 1.3]],
  ['p_bin', ['pk_trash', 1]],
  ['p_flags', ['pk_p_flags_0', 1]],
  ['p_fountain', ['fountain', 0.85]],
  ['p_statue', ['goldbull', 0.95]],
  ['bullpalace', ['bullpalace', 1.5]],
]);

export function pictureOf({ code, kind }: ParkCatalogItem) {
  if (kind === 'ride') return stillSprite(code);
  const [picture] = PICTURES.get(code) ?? [code === 'p_lamp' ? 'k_lantern' : `pk_${code}`];
  return picture;
}

/**
 * Draws an object without its animation. (x, y) is the middle of its ground. Returns false until its sprite is loaded.
 */
export function drawEntry(surface: Surface, { code, kind }: ParkCatalogItem, x: number, y: number) {
  if (kind === 'ride') return drawRide(surface, framesOf(code) ? `${code}_0` : code, x, y);
  if (code === 'p_lamp') return drawLantern(surface, x, y);
  const [picture, scale] = PICTURES.get(code) ?? [`pk_${code}`, 1];
  requestPicture(picture);
  return spr(surface, picture, x, y, scale);
}

export function drawLantern(surface: Surface, x: number, y: number) {
  requestPicture('k_lantern');
  const isDrawn = spr(surface, 'k_lantern', x, y);
  if (lamplight()) shine(surface, glowImg(255, 200, 120), 0.5 * lamplight(), x, y - 16, 34, 30);
  return isDrawn;
}
