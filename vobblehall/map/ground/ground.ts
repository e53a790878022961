import { CN } from '../../../records/plots.ts';
import { isHurried } from '../pictures/painting-time.ts';
import type { WorldPicture } from '../pictures/world-picture.ts';
import { TH, TW } from '../plots/grid.ts';
import { ZEZO } from '../state.ts';
import { TOUCH } from '../view/touch.ts';
import { isZooming } from '../view/zooming.ts';
import { layBlock } from './block-picture.ts';
import { groundChunks, type Place } from './close-ground.ts';
import { blockLines } from './district-lines.ts';
import { groundCache } from './whole-ground.ts';

type Surface = CanvasRenderingContext2D;
type Plot = readonly [x: number, y: number, ...more: number[]];

const ALL_BLOCKS = Array.from(
  { length: (CN / 8) ** 2 },
  (_, index): Place => [Math.floor(index / (CN / 8)), index % (CN / 8)],
);
/** Device pixels beyond the screen that are painted while the map rests. */
const AHEAD = TOUCH ? 100 : 500;

/**
 * Lays the main city's ground on a surface on which the world already lies in its place, turned as it is seen.
 * `plots` are the visible ones. Far out it is one kept picture, close up a sharp one of every block.
 */
export function drawGround(surface: Surface, plots: Iterable<Plot>) {
  const scale = scaleOf(surface);
  if (isFar(scale) || (isZooming() && scale < 2)) lay(surface, farGround(scale));
  else
    drawBlocks(
      surface,
      blocksOf(plots).filter((place) => isOnScreen(surface, scale, place)),
    );
}

/** Device pixels for each world pixel, however the map is turned. */
function scaleOf(surface: Surface) {
  const { a, b, c, d } = surface.getTransform();
  return Math.sqrt(Math.abs(a * d - b * c));
}

/** Whether one picture of the whole ground is sharp enough at so many device pixels for each world pixel. */
export function isFar(scale: number) {
  return scale < (ZEZO.lq ? 1.3 : 0.85);
}

/** The smallest picture that is still sharp. Whoever keeps the ground goes on with its drawing. */
function farGround(scale: number) {
  let ground = groundCache(0);
  while (ground.smaller && ground.smaller.picture.width >= scale * ground.w) ground = ground.smaller;
  return ground;
}

function drawBlocks(surface: Surface, places: Place[]) {
  const blocks = groundChunks(places, surface.getTransform(), () => blocksAround(surface, places));
  const isComplete = blocks.length === places.length;
  // The whole ground fills the gaps, and is drawn when there are none, for the next pan or zoom.
  const ground = groundCache(isComplete && !isHurried() ? undefined : 0);
  if (!isComplete) lay(surface, ground);
  for (const block of blocks) layBlock(surface, block);
  blockLines(surface);
}

function lay(surface: Surface, { picture, x, y, w, h }: WorldPicture) {
  surface.drawImage(picture, x, y, w, h);
}

/** What a player who pans sees next, the nearest first. */
function blocksAround(surface: Surface, seen: readonly Place[]) {
  const known = new Set(seen.map(String));
  const scale = scaleOf(surface);
  // Those in view are sorted from back to front.
  const [x, y] = seen[seen.length >> 1] ?? [0, 0];
  const away = ([bx, by]: Place) => Math.hypot(bx - x, by - y);
  return ALL_BLOCKS.filter(
    (place) => !known.has(String(place)) && isOnScreen(surface, scale, place, AHEAD),
  ).sort((one, other) => away(one) - away(other));
}

/** Whether a block reaches to within so many pixels of the screen. The plots in view reach farther down, for the sake of their towers. */
function isOnScreen(surface: Surface, scale: number, [bx, by]: Place, within = 2) {
  const { width, height } = surface.canvas;
  const middle = { x: 4 * TW * (bx - by), y: 4 * TH * (bx + by) + 3.5 * TH };
  const { x, y } = surface.getTransform().transformPoint(middle);
  const [across, down] = [4 * TW * scale + within, 4 * TH * scale + within];
  return x > -across && x < width + across && y > -down && y < height + down;
}

function blocksOf(plots: Iterable<Plot>) {
  const blocks = new Map<number, Place>();
  for (const [x, y] of plots) blocks.set(16 * (x >> 3) + (y >> 3), [x >> 3, y >> 3]);
  return [...blocks.values()];
}
