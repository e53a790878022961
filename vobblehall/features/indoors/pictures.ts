import { DAYENV, inLight } from '../../map/light/light.ts';
import { drawCached } from '../../map/pictures/cached-sprites.ts';
import { boxOf } from '../../map/pictures/sprite-drawing.ts';
import type { Surface } from '../../map/shapes/paint.ts';
import { readyMade } from '../../map/street-life/person.ts';
import { isDressed } from '../players/looks/attire.ts';
import { drawDressed, type SpriteSource } from '../players/looks/dressed.ts';
import { wornBy } from '../players/looks/looks.ts';
import { large, largePage, largePlayersPage, loadLarge } from './large-pages.ts';

/**
 * Draws people and furniture in rooms, always lit as at noon. Sizes and positions are in the units of the surface,
 * where a tile is `tile` wide.
 */

/** The width of a tile on the map in world pixels, and how much larger the pictures for rooms are. */
const TILE = 32;
const FURNITURE = 2;
const PEOPLE = 3;
/** The alpha value above which a pixel belongs to the furniture and not to its shadow. */
const MIN_SOLID_ALPHA = 150;
/** Enlarges people, as the map shows them too small for its furniture. */
const PERSON_SCALE = 2.05;
/** Tiles that seated guests are drawn in front of the middle of their seat. */
const SEAT_DISTANCE = 0.07;
const SEAT_OFFSETS: Record<string, readonly [across: number, down: number]> = {
  px: [0.5, 0.25],
  nz: [0.5, -0.25],
  nx: [-0.5, -0.25],
  pz: [-0.5, 0.25],
};

const SPRITE_SOURCE: SpriteSource = { pictures: () => large, pageOf: largePlayersPage };

/** Starts to load the pages that the first frame needs, with those of some furniture. */
export async function roomPictures(...furniture: string[]) {
  await loadLarge();
  for (const code of ['fu_sofa_0', 'look_body_0_px_0', ...furniture]) {
    const sprite = large.get(code);
    if (sprite) (code.startsWith('fu') ? largePage : largePlayersPage)(sprite);
  }
}

/** Whether a piece can be drawn. If not, starts to load its page. */
export function isFurnitureLoaded(code: string) {
  const sprite = large.get(code);
  return Boolean(sprite && largePage(sprite));
}

/** Whether a player can be drawn. Clothes that they have chosen are painted when first shown. */
export function isGuestLoaded(handle: string) {
  return isDressed(wornBy(handle)) || isFurnitureLoaded(`${readyMade(handle)}_nx_i`);
}

/** Draws a piece with the middle of its footprint at (x, y). Returns false until its picture is loaded. */
export function drawFurniture(surface: Surface, code: string, x: number, y: number, tile: number) {
  return drawLarge(surface, code, x, y, tile / TILE / FURNITURE);
}

const probe = document.createElement('canvas');
Object.assign(probe, { width: 1, height: 1 });

/** Whether a piece covers a point, given relative to the middle of its footprint. */
export function isOnFurniture(code: string, x: number, y: number, tile: number) {
  const sprite = large.get(code);
  const page = sprite && largePage(sprite);
  const surface = probe.getContext('2d', { willReadFrequently: true });
  if (!page || !surface) return false;
  const box = boxOf(sprite, '', tile / TILE / FURNITURE);
  const [left, top] = [(x - box.left) / box.width, (y - box.top) / box.height];
  if (left < 0 || top < 0 || left >= 1 || top >= 1) return false;
  surface.clearRect(0, 0, 1, 1);
  surface.drawImage(page, sprite.x + left * sprite.w, sprite.y + top * sprite.h, 1, 1, 0, 0, 1, 1);
  return (surface.getImageData(0, 0, 1, 1).data[3] ?? 0) > MIN_SOLID_ALPHA;
}

/** Draws a player in their current clothes, standing at (x, y). Returns false until the picture is loaded. */
export function drawGuest(
  surface: Surface,
  handle: string,
  pose: string,
  x: number,
  y: number,
  tile: number,
) {
  const scale = ((tile / TILE) * PERSON_SCALE) / PEOPLE;
  const [facing = '', step] = pose.split('_');
  const [across, down] = (step === 'sit' && SEAT_OFFSETS[facing]) || [0, 0];
  const foot = [x + across * SEAT_DISTANCE * tile, y + down * SEAT_DISTANCE * tile] as const;
  const worn = wornBy(handle);
  if (isDressed(worn))
    return inLight(DAYENV, () => drawDressed(surface, worn, pose, ...foot, scale, SPRITE_SOURCE));
  return drawLarge(surface, `${readyMade(handle)}_${pose}`, ...foot, scale);
}

function drawLarge(surface: Surface, code: string, x: number, y: number, scale: number) {
  const sprite = large.get(code);
  const page = sprite && largePage(sprite);
  if (!page) return false;
  const box = boxOf(sprite, '', scale);
  inLight(DAYENV, () =>
    drawCached(surface, sprite, box, x, y, (onto, left, top) =>
      onto.drawImage(
        page,
        sprite.x,
        sprite.y,
        sprite.w,
        sprite.h,
        left + box.left,
        top + box.top,
        box.width,
        box.height,
      ),
    ),
  );
  return true;
}
