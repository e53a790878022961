import type { VoxelModel } from '../../../../records/creations/voxels.ts';
import { newSurface } from '../../../map/shapes/paint.ts';
import { CELL_HEIGHT } from '../models/model-view.ts';
import { type VoxelPicture, VXSM } from '../models/picture.ts';
import { type SmoothOptions, vxHDP } from '../models/smooth/smooth-picture.ts';
import { type Backdrop, drawBackdrop, drawFrame } from './backdrops.ts';
import { isAtNight, type ModelWork } from './work.ts';

const SIDE = 512;
/** The space for the model in pixels: for framed art, for art without a frame, and for buildings. */
const MODEL_SPACE = { framed: SIDE - 2 * 70, bare: SIDE - 2 * 40, building: 440 };
/** The width of an object's picture. Rooms show objects by it, so it is as wide as their ground. */
const OBJECT_WIDTH = 480;
const OVERSAMPLING = 1.5;

/** Draws the picture that represents a work, no larger than it is stored. */
export async function pictureFor(making: ModelWork) {
  const { model, cat, bg, frame, sm } = making;
  const options = { sm: VXSM[sm], ss: sm === 'blocks' ? 2 : OVERSAMPLING };
  if (cat === 'object') return standingPicture(model, OBJECT_WIDTH, options);
  const box = boxOf(model);
  const within =
    cat === 'building' ? MODEL_SPACE.building : frame === 'none' ? MODEL_SPACE.bare : MODEL_SPACE.framed;
  const a = Math.min(within / (box.right - box.left), within / (box.bottom - box.top));
  const picture = await vxHDP(model, { ...options, a, pad: 6, night: isAtNight(making) });
  return onBackdrop(picture, box, cat === 'building' ? 'sky' : bg, cat === 'building' ? 'none' : frame);
}

/** Returns the model's bounds in the picture, in cells from the ground's corner. */
function boxOf({ X, Y, d }: VoxelModel) {
  const box = { left: Infinity, right: -Infinity, top: Infinity, bottom: -Infinity };
  for (const [cell, pair] of d.entries()) {
    if (!pair) continue;
    const [x, y, z] = [cell % X, Math.floor(cell / X) % Y, Math.floor(cell / (X * Y))];
    box.left = Math.min(box.left, x - y - 1);
    box.right = Math.max(box.right, x + 1 - y);
    box.top = Math.min(box.top, (x + y) / 2 - (z + 1) * CELL_HEIGHT);
    box.bottom = Math.max(box.bottom, (x + y) / 2 + 1 - z * CELL_HEIGHT);
  }
  return box;
}
type Box = ReturnType<typeof boxOf>;

function onBackdrop({ cv, O, a }: VoxelPicture, box: Box, backdrop: Backdrop, frame: ModelWork['frame']) {
  const surface = newSurface(SIDE, SIDE);
  drawBackdrop(surface, backdrop);
  const [x, y] = [
    SIDE / 2 - ((box.left + box.right) / 2) * a,
    SIDE / 2 + 8 - ((box.top + box.bottom) / 2) * a,
  ];
  surface.drawImage(cv, x - O[0], y - O[1]);
  drawFrame(surface, frame);
  return surface.canvas;
}

/** Draws a model as wide as its ground, without the empty space above it. */
export async function standingPicture(model: VoxelModel, width: number, options: SmoothOptions) {
  const { cv, O, a } = await vxHDP(model, { ...options, a: width / (model.X + model.Y), pad: 0 });
  const above = Math.max(0, Math.floor(O[1] + boxOf(model).top * a) - 2);
  const surface = newSurface(cv.width, cv.height - above);
  surface.drawImage(cv, 0, -above);
  return surface.canvas;
}
