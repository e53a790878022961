import { CN } from '../../../records/plots.ts';
import type { Bounds } from '../pictures/cached-layer.ts';
import type { WorldPicture } from '../pictures/world-picture.ts';
import { TH, TW } from '../plots/grid.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { GT } from '../view/projection.ts';
import { TOUCH } from '../view/touch.ts';
import { isZooming } from '../view/zooming.ts';
import { type BlockPosition, cachedBlocks, changedBlocks, renewBlocks } from './block-cache.ts';
import { drawBlockPicture } from './block-picture.ts';
import { blockLines } from './district-lines.ts';
import { groundCache, SHARPNESS } from './whole-ground.ts';

const ALL_BLOCKS = Array.from(
  { length: (CN / 8) ** 2 },
  (_, index): BlockPosition => [Math.floor(index / (CN / 8)), index % (CN / 8)],
);
/** Device pixels of a block's soft edge. */
const EDGE = 2;

/**
 * Draws the ground of the main city, on a surface with the world's transform. Uses one cached picture when zoomed out,
 * and sharp pictures of the blocks when zoomed in.
 */
export function drawGround(surface: Surface) {
  const { a, b, c, d } = surface.getTransform();
  const scale = Math.sqrt(Math.abs(a * d - b * c));
  if (isFar(scale) || (isZooming() && scale < 2)) drawPicture(surface, farGround(scale));
  else drawBlocks(surface);
}

/** Whether the picture of the whole ground is sharp enough. `scale` is device pixels for each world pixel. */
export function isFar(scale: number) {
  return scale < (ZEZO.lq && !TOUCH ? 1.5 : 1) * SHARPNESS;
}

function farGround(scale: number) {
  let ground = groundCache();
  while (ground.smaller && ground.smaller.picture.width >= scale * ground.w) ground = ground.smaller;
  return ground;
}

function drawBlocks(surface: Surface) {
  const places = blocksOn(surface.getTransform(), surface.canvas);
  const blocks = cachedBlocks(places);
  // The picture of the whole ground fills gaps.
  if (blocks.length < places.length) drawPicture(surface, groundCache());
  for (const block of blocks) drawBlockPicture(surface, block);
  blockLines(surface);
}

function drawPicture(surface: Surface, { picture, x, y, w, h }: WorldPicture) {
  surface.drawImage(picture, x, y, w, h);
}

/** Draws the blocks that `drawGround` needs, until the deadline. Returns whether all are done. */
export function prepareGround(transform: DOMMatrix, size: { width: number; height: number }, until: number) {
  return renewBlocks(blocksOn(transform, size), transform, until);
}

function blocksOn({ a, b, c, d, e, f }: DOMMatrix, { width, height }: { width: number; height: number }) {
  const scale = Math.sqrt(Math.abs(a * d - b * c));
  const [across, down] = [4 * TW * scale + EDGE, 4 * TH * scale + EDGE];
  const [halfWidth, halfHeight] = [width / 2, height / 2];
  const most = 1 + halfWidth / across + halfHeight / down;
  return ALL_BLOCKS.filter(([bx, by]) => {
    const [x, y] = [4 * TW * (bx - by), 4 * TH * (bx + by) + 3.5 * TH];
    const toSide = Math.abs(a * x + c * y + e - halfWidth);
    const toTop = Math.abs(b * x + d * y + f - halfHeight);
    const isBeside = toSide > across + halfWidth || toTop > down + halfHeight;
    return !isBeside && toSide / across + toTop / down <= most;
  });
}

/** The parts of the ground that have changed since the last call, in world pixels after rotation. */
export function changedGround(): Bounds[] {
  return changedBlocks().map(([bx, by]) => {
    const [x, y] = GT(4 * TW * (bx - by), 4 * TH * (bx + by) + 3.5 * TH);
    const [across, down] = [4 * TW + EDGE, 4 * TH + EDGE];
    return { left: x - across, top: y - down, right: x + across, bottom: y + down };
  });
}
