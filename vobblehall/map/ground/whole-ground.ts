import { CN, LAND, QUAY } from '../../../records/plots.ts';
import { shadeGround } from '../light/ground-light.ts';
import { CUR } from '../light/light.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import { type CachedPicture, freeSpares, refresh } from '../pictures/cached-picture.ts';
import { groundKey } from '../pictures/ground-key.ts';
import { isHurried } from '../pictures/painting-time.ts';
import { type WorldPicture, worldPicture } from '../pictures/world-picture.ts';
import { TH, TW } from '../plots/grid.ts';
import { distSig, ownSig } from '../plots/signatures.ts';
import { diamond } from '../shapes/plot-shape.ts';
import { TOUCH } from '../view/touch.ts';
import { drawBlock, drawBlockPicture } from './block-picture.ts';
import { blockLines } from './district-lines.ts';
import { drawFromAbove } from './from-above.ts';
import { groundTile } from './ground-tiles.ts';

const MARGIN = 40;
const WIDTH = CN * TW + 2 * MARGIN;
const HEIGHT = CN * TH + 2 * MARGIN;
/** Device pixels for each world pixel. A larger picture would fill the memory of phones. */
export const SHARPNESS = (TOUCH ? 2200 : 4400) / WIDTH;

/** The sharpness of the first sketch, and the columns of the sea that contain the harbour's piers. */
const SKETCHED = 0.6;
const PIERS = 7;

/** Milliseconds for each frame, if the ground is needed immediately. */
const SLICE_MS = 7;

let ground: CachedPicture | undefined;

/** The last complete picture of the whole ground. */
export function groundCache() {
  return groundPicture().shown.world;
}

/** Like `groundCache`, but also repaints the ground if it has changed. */
export function freshGroundCache() {
  if (isHurried()) paintGroundCache(performance.now() + SLICE_MS);
  else betweenFrames('the whole ground', paintGroundCache);
  return groundCache();
}

export function isSketched() {
  return !ground?.shown.key;
}

/** Paints a new picture until the deadline, and returns whether it is complete. Also runs while it isn't shown. */
export function paintGroundCache(until: number) {
  const picture = groundPicture();
  const key = { look: groundKey(), contents: [distSig(), ownSig()].join('|') };
  refresh(picture, key, until - performance.now(), () => emptyPicture(SHARPNESS), drawGround);
  if (picture.next) return false;
  // On phones, the second canvas would only fill the memory until the light changes.
  if (TOUCH) freeSpares(picture);
  return true;
}

function groundPicture() {
  ground ??= { shown: { world: sketch() }, canvases: [] };
  return ground;
}

/** Frees all canvases except for the last picture. */
export function freeSpareCanvases() {
  if (ground) freeSpares(ground);
}

/** The light of the last picture, while another one is being painted. */
export function groundLight() {
  return ground?.shown.light ?? CUR;
}

function emptyPicture(sharpness: number) {
  return worldPicture(-WIDTH / 2, -TH / 2 - MARGIN, WIDTH, HEIGHT, sharpness);
}

/** Plain colours, and the finished harbour, for the first moments of a visit. */
function sketch() {
  const { world, surface } = emptyPicture(SKETCHED);
  drawFromAbove(surface);
  for (let x = LAND; x < LAND + PIERS; x++)
    for (let y = QUAY.from; y <= QUAY.to; y++)
      groundTile(surface, x, y, ((x - y) * TW) / 2, ((x + y) * TH) / 2);
  // Everything that is drawn so far, up to its soft edge.
  surface.globalCompositeOperation = 'source-atop';
  diamond(surface, 0, ((CN - 1) * TH) / 2, CN + 2);
  shadeGround(surface);
  return world;
}

function* drawGround(surface: CanvasRenderingContext2D, target: WorldPicture) {
  const transform = new DOMMatrix().scale(SHARPNESS);
  for (let bx = 0; bx < CN / 8; bx++)
    for (let by = 0; by < CN / 8; by++) {
      drawBlockPicture(surface, yield* drawBlock(bx, by, transform));
      yield;
    }
  blockLines(surface);
  yield;
  target.smaller = halfOf(target);
  yield;
  target.smaller.smaller = halfOf(target.smaller);
}

/** Draws the whole ground twice, and returns the milliseconds for each, and the light. */
export function timeGround(): [first: number, second: number, look: string] {
  const draw = () => {
    const began = performance.now();
    const { world, surface } = emptyPicture(SHARPNESS);
    for (const _ of drawGround(surface, world));
    return performance.now() - began;
  };
  return [draw(), draw(), groundKey().slice(0, 80)];
}

const REPETITIONS = 5;

/** The size of the picture, and the milliseconds to draw a screen of it, unscaled and enlarged. */
export function timeCopying(): [width: number, height: number, plain: number, enlarged: number] {
  const { picture } = groundCache();
  const screen = document.createElement('canvas');
  Object.assign(screen, { width: 1366, height: 860 });
  const surface = screen.getContext('2d');
  const timeCopy = (width: number, height: number) => {
    const began = performance.now();
    for (let time = 0; time < REPETITIONS; time++)
      surface?.drawImage(picture, 0, 0, width, height, 0, 0, screen.width, screen.height);
    return (performance.now() - began) / REPETITIONS;
  };
  return [picture.width, picture.height, timeCopy(screen.width, screen.height), timeCopy(1100, 700)];
}

function halfOf({ picture, x, y, w, h }: WorldPicture) {
  const { world, surface } = worldPicture(x, y, w, h, picture.width / w / 2);
  surface.drawImage(picture, x, y, w, h);
  return world;
}
