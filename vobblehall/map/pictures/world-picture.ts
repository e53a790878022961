import { newSurface, type Surface } from '../shapes/paint.ts';

/** A picture of a part of the world, with its bounds in world pixels. */
export interface WorldPicture {
  readonly picture: HTMLCanvasElement;
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
  /** The same at half size, for zoomed-out views. */
  smaller?: WorldPicture;
}

/** Creates an empty picture with `sharpness` pixels per world pixel. */
export function worldPicture(x: number, y: number, w: number, h: number, sharpness: number) {
  const surface = newSurface(Math.ceil(w * sharpness), Math.ceil(h * sharpness));
  const { canvas: picture } = surface;
  surface.setTransform(sharpness, 0, 0, sharpness, -x * sharpness, -y * sharpness);
  const world: WorldPicture = { picture, x, y, w: picture.width / sharpness, h: picture.height / sharpness };
  return { world, surface };
}

/** Draws the visible part of a picture, as the rest of a large one would cost as much. */
export function blitView(
  surface: Surface,
  { picture, x, y, w, h }: WorldPicture,
  view: { left: number; top: number; right: number; bottom: number },
) {
  const [across, down] = [picture.width / w, picture.height / h];
  const left = Math.max(0, (view.left - x) * across);
  const top = Math.max(0, (view.top - y) * down);
  const width = Math.min(picture.width, (view.right - x) * across) - left;
  const height = Math.min(picture.height, (view.bottom - y) * down) - top;
  if (width <= 0 || height <= 0) return;
  const place = [x + left / across, y + top / down, width / across, height / down] as const;
  surface.drawImage(picture, left, top, width, height, ...place);
}
