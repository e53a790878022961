import { CN } from '../../../records/plots.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import type { WorldPicture } from '../pictures/world-picture.ts';
import { TH, TW } from '../plots/grid.ts';
import { ZEZO } from '../state.ts';
import { TOUCH } from '../view/touch.ts';
import { isMoving, isZooming } from '../view/zooming.ts';
import { layBlock } from './block-picture.ts';
import { knownBlocks, type Place, renewBlocks } from './close-ground.ts';
import { blockLines } from './district-lines.ts';
import { groundCache, keepGroundCache } from './whole-ground.ts';

type Surface = CanvasRenderingContext2D;

const ALL_BLOCKS = Array.from(
  { length: (CN / 8) ** 2 },
  (_, index): Place => [Math.floor(index / (CN / 8)), index % (CN / 8)],
);
/** Device pixels beyond the screen that are drawn for the next pan. */
const AHEAD = TOUCH ? 300 : 500;
/** Of a block, which is soft. */
const EDGE = 2;

/**
 * Lays the main city's ground on a surface on which the world already lies in its place, turned as it is seen. Far out it is
 * one kept picture, close up a sharp one of every block.
 */
export function drawGround(surface: Surface) {
  const { a, b, c, d } = surface.getTransform();
  const scale = Math.sqrt(Math.abs(a * d - b * c));
  if (isFar(scale) || (isZooming() && scale < 2)) lay(surface, farGround(scale));
  else drawBlocks(surface);
}

/** Whether one picture of the whole ground is sharp enough at so many device pixels for each world pixel. */
export function isFar(scale: number) {
  return scale < (ZEZO.lq ? 1.3 : 0.85);
}

/** The smallest picture that is still sharp. */
function farGround(scale: number) {
  let ground = groundCache();
  while (ground.smaller && ground.smaller.picture.width >= scale * ground.w) ground = ground.smaller;
  return ground;
}

function drawBlocks(surface: Surface) {
  const places = ALL_BLOCKS.filter((place) => awayFrom(surface, place) <= 0);
  const blocks = knownBlocks(places);
  // The whole ground fills the gaps.
  if (blocks.length < places.length) lay(surface, groundCache());
  for (const block of blocks) layBlock(surface, block);
  blockLines(surface);
}

function lay(surface: Surface, { picture, x, y, w, h }: WorldPicture) {
  surface.drawImage(picture, x, y, w, h);
}

/** A part of a surface, in device pixels. */
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/**
 * Draws what is missing or outdated of the ground seen from near, a little of it with each call and more between the frames.
 * Tells where it has become better since the last call.
 */
export function renewGround(surface: Surface) {
  const away = new Map(ALL_BLOCKS.map((place) => [place, awayFrom(surface, place)]));
  const near = ALL_BLOCKS.filter((place) => Number(away.get(place)) <= AHEAD);
  near.sort((one, other) => Number(away.get(one)) - Number(away.get(other)));
  const seen = near.filter((place) => Number(away.get(place)) <= EDGE);
  // The whole ground is drawn for the next zoom.
  if (!isMoving()) betweenFrames('the whole ground', keepGroundCache);
  return renewBlocks(seen, surface.getTransform(), near).map((place) => boxOf(surface, place));
}

/** How many device pixels lie between the screen and a block. */
function awayFrom(surface: Surface, place: Place) {
  const { width, height } = surface.canvas;
  const box = boxOf(surface, place);
  return Math.max(-box.left - box.width, box.left - width, -box.top - box.height, box.top - height);
}

/** Where a block lies on a surface. */
function boxOf(surface: Surface, [bx, by]: Place): Box {
  const { a, b, c, d, e, f } = surface.getTransform();
  const scale = Math.sqrt(Math.abs(a * d - b * c));
  const [x, y] = [4 * TW * (bx - by), 4 * TH * (bx + by) + 3.5 * TH];
  const [across, down] = [4 * TW * scale + EDGE, 4 * TH * scale + EDGE];
  return {
    left: Math.floor(a * x + c * y + e - across),
    top: Math.floor(b * x + d * y + f - down),
    width: Math.ceil(2 * across) + 1,
    height: Math.ceil(2 * down) + 1,
  };
}
