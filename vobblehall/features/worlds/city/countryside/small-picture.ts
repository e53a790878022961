import { shadeGround } from '../../../../map/light/ground-light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { type CachedPicture, refresh } from '../../../../map/pictures/cached-picture.ts';
import { groundKey } from '../../../../map/pictures/ground-key.ts';
import { SPR } from '../../../../map/pictures/sprites.ts';
import { type WorldPicture, worldPicture } from '../../../../map/pictures/world-picture.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { GR, GTi, onTheGround } from '../../../../map/view/projection.ts';
import { drawFields } from './fields.ts';
import { drawCountry } from './standing.ts';

/** The bounds of the visible land in world pixels, and the picture's pixels per world pixel. */
const BOUNDS = [-5200, -2200, 10400, 7000] as const;
const SHARPNESS = 0.16;
/** The side of a piece that is painted without yielding, in world pixels. */
const PIECE = 700;

let picture: (CachedPicture & { turn: number }) | undefined;

/** Updates a small picture of the whole countryside until the deadline, and returns whether it is complete. */
export function updateSmallPicture(until: number) {
  if (picture?.turn !== GR.r) picture = { turn: GR.r, shown: { world: empty().world }, canvases: [] };
  const key = { look: groundKey(), contents: String(SPR.ok) };
  refresh(picture, key, until - performance.now(), empty, drawAll);
  return !picture.next;
}

/** Draws the small picture, which is fast enough for a pan or zoom. */
export function drawSmallPicture(surface: Surface) {
  if (picture?.turn !== GR.r) return;
  const { world } = picture.shown;
  surface.drawImage(world.picture, world.x, world.y, world.w, world.h);
}

function empty() {
  return worldPicture(...BOUNDS, SHARPNESS);
}

function* drawAll(surface: Surface, { x, y, w, h }: WorldPicture) {
  for (let top = y; top < y + h; top += PIECE)
    for (let left = x; left < x + w; left += PIECE) {
      drawPiece(surface, { left, top, right: left + PIECE, bottom: top + PIECE });
      yield;
    }
}

function drawPiece(surface: Surface, part: Bounds) {
  const { left, top, right, bottom } = part;
  const tracePart = () => {
    surface.beginPath();
    surface.rect(left, top, right - left, bottom - top);
  };
  surface.save();
  tracePart();
  surface.clip();
  const [[x1, y1], [x2, y2]] = [GTi(left, top), GTi(right, bottom)];
  const ground = {
    left: Math.min(x1, x2),
    top: Math.min(y1, y2),
    right: Math.max(x1, x2),
    bottom: Math.max(y1, y2),
  };
  onTheGround(surface, () => drawFields(surface, ground));
  surface.globalCompositeOperation = 'source-atop';
  tracePart();
  shadeGround(surface);
  surface.globalCompositeOperation = 'source-over';
  drawCountry(surface, part);
  surface.restore();
}
