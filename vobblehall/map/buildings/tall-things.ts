import { attempt } from '../pictures/attempt.ts';
import { scratchSurface } from '../pictures/cached-sprites.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { GPx, GPy, RD } from '../view/projection.ts';
import { viewOf } from '../view/view.ts';
import type { Moving } from './moving-layer.ts';
import { standTile } from './standing.ts';

/** World pixels below its position. */
const HEIGHT_BELOW = 32;

let object: Surface | undefined;
let cover: Surface | undefined;

/** Draws a tall object, such as a crane, above a picture of the city, without the parts that nearer buildings hide. */
export function drawTall(surface: Surface, { x, y, depth, height, draw }: Moving) {
  const { a: scale, e, f } = surface.getTransform();
  const left = Math.floor(scale * (GPx(x, y) - height) + e);
  const top = Math.floor(scale * (GPy(x, y) - height) + f);
  const size = { width: Math.ceil(2 * scale * height), height: Math.ceil(scale * (height + HEIGHT_BELOW)) };
  object ??= scratchSurface();
  cover ??= scratchSurface();
  for (const onto of [object, cover]) {
    // Setting the size also clears the canvas.
    Object.assign(onto.canvas, size);
    onto.setTransform(scale, 0, 0, scale, e - left, f - top);
  }
  draw(object);
  const sharpness = scale / ZEZO.zoom;
  const part = { canvas: cover.canvas, width: size.width / sharpness, height: size.height / sharpness };
  const { plots } = viewOf(part, { x: (e - left) / sharpness, y: (f - top) / sharpness }, sharpness);
  for (const [px, py, , , sx, sy] of plots)
    if (RD(px, py) - 0.05 > depth)
      attempt(cover, 'a plot', () => standTile(cover as Surface, px, py, sx, sy));
  object.resetTransform();
  object.globalCompositeOperation = 'destination-out';
  object.drawImage(cover.canvas, 0, 0);
  surface.save();
  surface.resetTransform();
  surface.drawImage(object.canvas, left, top);
  surface.restore();
}
