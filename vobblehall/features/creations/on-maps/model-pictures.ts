import type { VoxelModel } from '../../../../records/creations/voxels.ts';
import type { Look } from '../../../map/pictures/sprites.ts';
import { TOUCH } from '../../../map/view/touch.ts';
import { vxHDJob } from '../models/smooth/smooth-picture.ts';
import { repaintSoon } from './repainting.ts';
import { cacheEntry, readCached } from './work-cache.ts';

/** The resolution, for a zoomed-out or a closer view. */
type Level = 'far' | 'near';
type Picture = HTMLCanvasElement | ImageBitmap;

/** A model seen from one side. This object is the key in the cache of scaled pictures. */
export interface ModelSide {
  key: string;
  /** Without the empty layers above it. */
  model: VoxelModel;
  rot: number;
  sm: number;
  /** Half the width of a cell, in world pixels. */
  cell: number;
  pictures: Map<string, Picture>;
  asked: Set<string>;
}

/** Picture pixels per world pixel, and the oversampling on each side. */
const LEVELS = { far: [1, 1.5], near: [3, 1] } as const;
/** The scale from which the higher resolution is needed. */
const CLOSE_SCALE = 1.05;
/** World pixels around a model, for its glow and its shadow. */
export const MARGIN = 6;
/** The maximum number of pixels in memory. Older pictures stay on the device. */
const MAX_PIXELS = TOUCH ? 14_000_000 : 36_000_000;

/** Functions that release the pictures. The least recently used come first. */
const loaded = new Map<Picture, () => void>();

export function withoutSky(model: VoxelModel): VoxelModel {
  const { X, Y, d } = model;
  let last = d.length - 1;
  while (last > 0 && !d[last]) last--;
  const Z = Math.floor(last / (X * Y)) + 1;
  return { ...model, Z, d: d.slice(0, X * Y * Z) };
}

/** Returns the best picture that is available for a scale, and requests a better one if needed. */
export function pictureOf(side: ModelSide, look: Look, scale: number) {
  const { pictures } = side;
  const isNear = scale > CLOSE_SCALE;
  const level = isNear ? 'near' : 'far';
  const exact = pictures.get(look + level);
  // At nightfall, the day picture is shown until the night picture is ready.
  const [any] = pictures.values();
  const best = exact ?? pictures.get(`${look}near`) ?? pictures.get(`${look}far`) ?? any;
  if (exact) markUsed(exact);
  // The first picture has the lower resolution, as it is quicker to draw.
  else void requestPicture(side, look, best ? level : 'far');
  return best;
}

async function requestPicture(side: ModelSide, look: Look, level: Level) {
  const name = look + level;
  if (side.asked.has(name)) return;
  side.asked.add(name);
  const key = [side.key, side.rot, name].join('/');
  const stored = await readCached<Blob>(key);
  const picture = stored && (await createImageBitmap(stored).catch(() => undefined));
  if (picture) return addPicture(side, look, level, picture);
  const [scale, ss] = LEVELS[level];
  const options = {
    a: side.cell * scale,
    pad: MARGIN * scale,
    rot: side.rot,
    night: look === 'n',
    sm: side.sm,
    ss,
    isCalm: side.pictures.size > 0,
    onFailure: () => side.asked.delete(name),
  };
  vxHDJob(side.model, options, ({ cv }) => {
    addPicture(side, look, level, cv);
    cv.toBlob((blob) => blob && cacheEntry(key, blob), 'image/webp', 0.92);
  });
}

function addPicture(side: ModelSide, look: Look, level: Level, picture: Picture) {
  const { pictures, asked } = side;
  const name = look + level;
  const isFirst = ![...pictures.keys()].some((key) => key.startsWith(look));
  pictures.set(name, picture);
  loaded.set(picture, () => {
    pictures.delete(name);
    asked.delete(name);
    if (picture instanceof ImageBitmap) picture.close();
  });
  evictOldest();
  repaintSoon(side, !isFirst);
}

function markUsed(picture: Picture) {
  const end = loaded.get(picture);
  if (!end) return;
  loaded.delete(picture);
  loaded.set(picture, end);
}

function evict(picture: Picture) {
  loaded.get(picture)?.();
  loaded.delete(picture);
}

function evictOldest() {
  let pixels = [...loaded.keys()].reduce((sum, { width, height }) => sum + width * height, 0);
  for (const picture of loaded.keys()) {
    if (pixels <= MAX_PIXELS) return;
    pixels -= picture.width * picture.height;
    evict(picture);
  }
}
