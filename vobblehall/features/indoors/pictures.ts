import { DAYENV, inLight } from '../../map/light/light.ts';
import { drawCached } from '../../map/pictures/cached-sprites.ts';
import { boxOf } from '../../map/pictures/sprite-drawing.ts';
import type { Surface } from '../../map/shapes/paint.ts';
import { readyMade } from '../../map/street-life/person.ts';
import { isDressed } from '../players/looks/attire.ts';
import { drawDressed, type Tailor } from '../players/looks/dressed.ts';
import { wornBy } from '../players/looks/looks.ts';
import { large, largePage, largePlayersPage, readLarge } from './large-pages.ts';

/**
 * People and furniture in rooms, always in the light of noon. Sizes and places are those of the surface; `tile` is how
 * wide a tile is drawn there.
 */

/** A tile of the pictures, in world pixels, and how many times larger than on the map they are made. */
const TILE = 32;
const FURNITURE = 2;
const PEOPLE = 3;
/** Shadows are fainter than that. */
const SOLID = 150;
/** The map shows people smaller than what they sit on. */
const PERSON = 2.05;
/** Who sits leans back, so many tiles before the middle of the seat, by where they look. */
const FORWARDS = 0.07;
const WAYS: Record<string, readonly [across: number, down: number]> = {
  px: [0.5, 0.25],
  nz: [0.5, -0.25],
  nx: [-0.5, -0.25],
  pz: [-0.5, 0.25],
};

const TAILOR: Tailor = { pictures: () => large, pageOf: largePlayersPage };

/** Begins to load what the rooms show: the pages that the first frame needs, also for some more furniture. */
export async function roomPictures(...furniture: string[]) {
  await readLarge();
  for (const code of ['fu_sofa_0', 'look_body_0_px_0', ...furniture]) {
    const sprite = large.get(code);
    if (sprite) (code.startsWith('fu') ? largePage : largePlayersPage)(sprite);
  }
}

/** Whether a piece can be drawn by now; if not, its page is on its way. */
export function isFurnitureHere(code: string) {
  const sprite = large.get(code);
  return Boolean(sprite && largePage(sprite));
}

/** The same for a player; what they wear is painted when it is first shown. */
export function isGuestHere(handle: string) {
  return isDressed(wornBy(handle)) || isFurnitureHere(`${readyMade(handle)}_nx_i`);
}

/** Draws a piece whose footprint has its middle at (x, y); false while there is no picture. */
export function drawFurniture(surface: Surface, code: string, x: number, y: number, tile: number) {
  return drawLarge(surface, code, x, y, tile / TILE / FURNITURE);
}

const probe = document.createElement('canvas');
Object.assign(probe, { width: 1, height: 1 });

/** Whether a piece covers the point so far from the middle of its footprint. */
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
  return (surface.getImageData(0, 0, 1, 1).data[3] ?? 0) > SOLID;
}

/** Draws a player as the map shows them, standing on (x, y); false while that can't be shown yet. */
export function drawGuest(
  surface: Surface,
  handle: string,
  pose: string,
  x: number,
  y: number,
  tile: number,
) {
  const scale = ((tile / TILE) * PERSON) / PEOPLE;
  const [facing = '', step] = pose.split('_');
  const [across, down] = (step === 'sit' && WAYS[facing]) || [0, 0];
  const foot = [x + across * FORWARDS * tile, y + down * FORWARDS * tile] as const;
  const worn = wornBy(handle);
  if (isDressed(worn)) return inLight(DAYENV, () => drawDressed(surface, worn, pose, ...foot, scale, TAILOR));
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
