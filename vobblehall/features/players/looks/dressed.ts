import type { Avatar } from '../../../../records/town.ts';
import { CUR } from '../../../map/light/light.ts';
import { drawCached, isShown } from '../../../map/pictures/cached-sprites.ts';
import { boxOf, drawLooks } from '../../../map/pictures/sprite-drawing.ts';
import { type Look, SPR, type Sprite } from '../../../map/pictures/sprites.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import { type Attire, attireOf } from './attire.ts';
import { hasGlasses, type Layer, type Palette, paintLayers, paletteOf } from './painting.ts';
import { type PlayersPage, playersPage } from './players-pages.ts';

/** A player in one pose. */
interface Dressed extends Sprite {
  layers: Layer[];
  palette: Palette;
  /** What copies are kept by, for each doubling of the zoom: one for another may stand in, if it isn't far too small. */
  sizes: Record<number, object>;
  /** How often it has been painted, and what is kept of that. */
  paintings: number;
  kept: Partial<Record<Look, HTMLCanvasElement>>;
}

/** What one player's pictures have in common, and those that have been needed, by their poses. */
interface Wardrobe {
  attire: Attire;
  palette: Palette;
  poses: Map<string, Dressed>;
  /** The pose that was drawn last. */
  last: string;
}

/** More than these aren't kept. What the map shows is kept apart, as small as it is shown. */
const MOST_WARDROBES = 600;
const MOST_KEPT = 500;
const OFTEN = 4;
/** Which of the heads in hats has each hair: buns and spikes lie flat, and a mohawk isn't seen. */
const HAIR_UNDER_HATS = [0, 1, 2, 1, 1, 5, 0];
const EXTRAS = new Map([
  [3, 'look_chain'],
  [4, 'look_bag'],
]);

/** Pictures that players are put together from, and the wardrobes filled from them. */
export interface Tailor {
  pictures: () => ReadonlyMap<string, Sprite>;
  pageOf: (sprite: Sprite) => PlayersPage | undefined;
  used?: ReadonlyMap<string, Sprite>;
  wardrobes?: Map<string, Wardrobe>;
  /** Each reading of the town brings new records of the same clothes. */
  opened?: WeakMap<Avatar, Wardrobe>;
}

const OF_THE_MAP: Tailor = { pictures: () => SPR.m, pageOf: playersPage };
const often = new Set<Dressed>();
/** Half of the time no new poses are painted, so that the map goes on moving when a crowd comes into sight. */
let restUntil = 0;

/**
 * Draws a player in everything they wear; false while that can't be shown yet. The pose is a facing and a step, such
 * as "px_3", or "near" for shops.
 */
export function drawDressed(
  surface: Surface,
  worn: Avatar,
  pose: string,
  x: number,
  y: number,
  scale: number,
  tailor = OF_THE_MAP,
) {
  const wardrobe = wardrobeOf(worn, tailor);
  const next = wardrobe.poses.get(pose) ?? dress(wardrobe, pose, tailor);
  if (!next) return false;
  const size = Math.round(Math.log2(ZEZO.zoom));
  const isNew = !next.sizes[size];
  const began = isNew ? performance.now() : 0;
  if (isNew && began < restUntil && isShown(surface)) {
    const last = lastOf(wardrobe, pose, size);
    if (last) {
      draw(surface, last, size, x, y, scale);
      return true;
    }
  }
  draw(surface, next, size, x, y, scale);
  wardrobe.last = pose;
  if (isNew) restUntil = 2 * performance.now() - began;
  return true;
}

/** The player's last step on the same way, if it can be shown at once. */
function lastOf({ last, poses }: Wardrobe, pose: string, size: number) {
  const dressed = last.slice(0, 2) === pose.slice(0, 2) ? poses.get(last) : undefined;
  return dressed?.sizes[size] ? dressed : undefined;
}

function draw(surface: Surface, dressed: Dressed, size: number, x: number, y: number, scale: number) {
  const { w, h, sizes } = dressed;
  const box = boxOf(dressed, '', scale);
  sizes[size] ??= {};
  drawCached(surface, sizes[size], box, x, y, (onto, left, top) =>
    drawLooks(onto, CUR.night, (look) => {
      const picture = pictureOf(dressed, look);
      onto.drawImage(picture, 0, 0, w, h, left + box.left, top + box.top, box.width, box.height);
    }),
  );
}

function wardrobeOf(worn: Avatar, tailor: Tailor) {
  const used = tailor.pictures();
  let { wardrobes, opened } = tailor;
  if (!wardrobes || !opened || tailor.used !== used || wardrobes.size > MOST_WARDROBES) {
    wardrobes = new Map();
    opened = new WeakMap();
    Object.assign(tailor, { used, wardrobes, opened });
  }
  const known = opened.get(worn);
  if (known) return known;
  const key = JSON.stringify([worn.look, worn.hat, worn.shirt]);
  const wardrobe = wardrobes.get(key) ?? newWardrobe(worn);
  wardrobes.set(key, wardrobe);
  opened.set(worn, wardrobe);
  return wardrobe;
}

function newWardrobe(worn: Avatar): Wardrobe {
  const attire = attireOf(worn);
  return { attire, palette: paletteOf(attire), poses: new Map(), last: '' };
}

/** Puts a player together for a pose, as soon as all the pictures for it are there. */
function dress({ attire, palette, poses }: Wardrobe, pose: string, { pictures, pageOf }: Tailor) {
  const { hair, top, acc, hat } = attire;
  const [facing = ''] = pose.split('_');
  const glasses = hasGlasses(attire) ? 'g' : '';
  const from = pictures();
  const body = from.get(`look_body_${top}_${pose}`);
  const head =
    from.get(`${hat}_${HAIR_UNDER_HATS[hair]}${glasses}_${facing}`) ??
    from.get(`look_head_${hair}${glasses}_${facing}`);
  if (!body || !head) return undefined;
  const extra = from.get(`${EXTRAS.get(acc)}_${facing}`);
  // Whatever isn't part of the body is shown as of players who stand, and follows each of their steps up and down.
  const lift = body.ay - (from.get(`look_body_${top}_${facing}_0`) ?? body).ay;
  const above = [extra, head].flatMap((sprite) => (sprite ? [{ ...sprite, ay: sprite.ay + lift }] : []));
  const sprites = [body, ...above];
  const layers = sprites.flatMap((sprite) => {
    const page = pageOf(sprite);
    return page ? [{ sprite, page }] : [];
  });
  if (layers.length < sprites.length) return undefined;
  const dressed: Dressed = { ...around(sprites), layers, palette, sizes: {}, paintings: 0, kept: {} };
  poses.set(pose, dressed);
  return dressed;
}

/** What holds pictures that stand on the same point. */
function around(sprites: Sprite[]): Sprite {
  const most = (measure: (sprite: Sprite) => number) => Math.max(...sprites.map(measure));
  const [ax, ay] = [most((sprite) => sprite.ax), most((sprite) => sprite.ay)];
  const w = ax + most((sprite) => sprite.w - sprite.ax);
  const h = ay + most((sprite) => sprite.h - sprite.ay);
  return { x: 0, y: 0, w, h, ax, ay, p: -1 };
}

/**
 * The map keeps copies as small as it shows them, and asks but once. From very near it asks for every frame, and then
 * the painting itself is kept.
 */
function pictureOf(dressed: Dressed, look: Look): HTMLCanvasElement {
  const { w, h, kept, layers, palette } = dressed;
  const known = kept[look];
  if (known) return known;
  const painting = paintLayers(dressed, layers, palette[look]);
  if (++dressed.paintings < OFTEN) return painting;
  const picture = document.createElement('canvas');
  Object.assign(picture, { width: w, height: h });
  picture.getContext('2d')?.drawImage(painting, 0, 0);
  kept[look] = picture;
  often.add(dressed);
  if (often.size > MOST_KEPT) forgetOldest();
  return picture;
}

function forgetOldest() {
  for (const oldest of often) {
    Object.assign(oldest, { paintings: 0, kept: {} });
    often.delete(oldest);
    return;
  }
}
