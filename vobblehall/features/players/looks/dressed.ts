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

interface Dressed extends Sprite {
  layers: Layer[];
  palette: Palette;
  /** The keys of cached copies, one for each doubling of the zoom. */
  sizes: Record<number, object>;
  /** How often it was painted, and the paintings that are cached. */
  paintings: number;
  cachedPictures: Partial<Record<Look, HTMLCanvasElement>>;
}

/** The cached pictures of one look, by pose. */
interface LookCache {
  attire: Attire;
  palette: Palette;
  poses: Map<string, Dressed>;
  last: string;
}

/** Cache limits. The map caches scaled copies on its own. */
const MAX_CACHED_LOOKS = 600;
const MAX_CACHED_POSES = 500;
const MIN_PAINTINGS_TO_CACHE = 4;
/** The hairstyle under a hat, for each one in `LOOK.hair`. Buns and spikes are flattened, and a mohawk is hidden. */
const HAIR_UNDER_HATS = [0, 1, 2, 1, 1, 5, 0];
const EXTRAS = new Map([
  [3, 'look_chain'],
  [4, 'look_bag'],
]);

/** Where the sprites of players come from, and the looks that are composed of them. */
export interface SpriteSource {
  pictures: () => ReadonlyMap<string, Sprite>;
  pageOf: (sprite: Sprite) => PlayersPage | undefined;
  used?: ReadonlyMap<string, Sprite>;
  caches?: Map<string, LookCache>;
  /** The same by object. Each reload of the city creates new objects, which find their cache by their content. */
  byObject?: WeakMap<Avatar, LookCache>;
}

const OF_THE_MAP: SpriteSource = { pictures: () => SPR.m, pageOf: playersPage };
const cachedPoses = new Set<Dressed>();
/** After painting a new pose, pauses for the same time, so that the map keeps moving when a crowd appears. */
let pausePaintingUntil = 0;

/**
 * Draws a player with everything they wear. Returns false if the sprites aren't loaded yet. `pose` is a direction and a
 * step, such as "px_3", or "near" for shops.
 */
export function drawDressed(
  surface: Surface,
  worn: Avatar,
  pose: string,
  x: number,
  y: number,
  scale: number,
  source = OF_THE_MAP,
) {
  const cache = cacheOf(worn, source);
  const next = cache.poses.get(pose) ?? composePose(cache, pose, source);
  if (!next) return false;
  const size = Math.round(Math.log2(ZEZO.zoom));
  const isNew = !next.sizes[size];
  const began = isNew ? performance.now() : 0;
  if (isNew && began < pausePaintingUntil && isShown(surface)) {
    const last = lastOf(cache, pose, size);
    if (last) {
      draw(surface, last, size, x, y, scale);
      return true;
    }
  }
  draw(surface, next, size, x, y, scale);
  cache.last = pose;
  if (isNew) pausePaintingUntil = 2 * performance.now() - began;
  return true;
}

/** Returns the last pose in the same direction, if it is cached in this size. */
function lastOf({ last, poses }: LookCache, pose: string, size: number) {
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

function cacheOf(worn: Avatar, source: SpriteSource) {
  const used = source.pictures();
  let { caches, byObject } = source;
  if (!caches || !byObject || source.used !== used || caches.size > MAX_CACHED_LOOKS) {
    caches = new Map();
    byObject = new WeakMap();
    Object.assign(source, { used, caches, byObject });
  }
  const cached = byObject.get(worn);
  if (cached) return cached;
  const key = JSON.stringify([worn.look, worn.hat, worn.shirt]);
  const cache = caches.get(key) ?? newCache(worn);
  caches.set(key, cache);
  byObject.set(worn, cache);
  return cache;
}

function newCache(worn: Avatar): LookCache {
  const attire = attireOf(worn);
  return { attire, palette: paletteOf(attire), poses: new Map(), last: '' };
}

/** Composes a pose. Returns undefined until all of its sprites are loaded. */
function composePose(
  { attire, palette, poses }: LookCache,
  pose: string,
  { pictures, pageOf }: SpriteSource,
) {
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
  // Heads and extras only have a standing pose. They are moved up and down with the body.
  const lift = body.ay - (from.get(`look_body_${top}_${facing}_0`) ?? body).ay;
  const above = [extra, head].flatMap((sprite) => (sprite ? [{ ...sprite, ay: sprite.ay + lift }] : []));
  const sprites = [body, ...above];
  const layers = sprites.flatMap((sprite) => {
    const page = pageOf(sprite);
    return page ? [{ sprite, page }] : [];
  });
  if (layers.length < sprites.length) return undefined;
  const dressed: Dressed = {
    ...commonBounds(sprites),
    layers,
    palette,
    sizes: {},
    paintings: 0,
    cachedPictures: {},
  };
  poses.set(pose, dressed);
  return dressed;
}

/** Returns the bounds of sprites that have the same anchor. */
function commonBounds(sprites: Sprite[]): Sprite {
  const largest = (measure: (sprite: Sprite) => number) => Math.max(...sprites.map(measure));
  const [ax, ay] = [largest((sprite) => sprite.ax), largest((sprite) => sprite.ay)];
  const w = ax + largest((sprite) => sprite.w - sprite.ax);
  const h = ay + largest((sprite) => sprite.h - sprite.ay);
  return { x: 0, y: 0, w, h, ax, ay, p: -1 };
}

/**
 * The map caches scaled copies, and needs each painting only once. When zoomed in far, it needs it in every frame: then
 * the painting itself is cached.
 */
function pictureOf(dressed: Dressed, look: Look): HTMLCanvasElement {
  const { w, h, cachedPictures, layers, palette } = dressed;
  const cached = cachedPictures[look];
  if (cached) return cached;
  const painting = paintLayers(dressed, layers, palette[look]);
  if (++dressed.paintings < MIN_PAINTINGS_TO_CACHE) return painting;
  const picture = document.createElement('canvas');
  Object.assign(picture, { width: w, height: h });
  picture.getContext('2d')?.drawImage(painting, 0, 0);
  cachedPictures[look] = picture;
  cachedPoses.add(dressed);
  if (cachedPoses.size > MAX_CACHED_POSES) evictOldest();
  return picture;
}

function evictOldest() {
  for (const oldest of cachedPoses) {
    Object.assign(oldest, { paintings: 0, cachedPictures: {} });
    cachedPoses.delete(oldest);
    return;
  }
}
