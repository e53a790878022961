import { shadeGround } from '../light/ground-light.ts';

type Surface = CanvasRenderingContext2D;

/** Pages with snow have half the size of the others. */
const SMALLER = 2;

let scratch: Surface | undefined;
let isLaid = false;

/** Lays the snow of a page on one of its pictures, in the light that the ground beside it has. */
export function laySnow(
  surface: Surface,
  page: CanvasImageSource,
  { x, y, w, h }: { x: number; y: number; w: number; h: number },
  ...[left, top, width, height]: [left: number, top: number, width: number, height: number]
) {
  isLaid = true;
  const [fromX, fromY] = [Math.floor(x / SMALLER), Math.floor(y / SMALLER)];
  const [across, down] = [Math.ceil((x + w) / SMALLER) - fromX, Math.ceil((y + h) / SMALLER) - fromY];
  scratch ??= document.createElement('canvas').getContext('2d') as Surface;
  // Its size empties it, too.
  Object.assign(scratch.canvas, { width: across, height: down });
  scratch.drawImage(page, fromX, fromY, across, down, 0, 0, across, down);
  scratch.globalCompositeOperation = 'source-atop';
  scratch.beginPath();
  scratch.rect(0, 0, across, down);
  shadeGround(scratch);
  const [wide, tall] = [(SMALLER * width) / w, (SMALLER * height) / h];
  const [aside, above] = [((fromX * SMALLER - x) * width) / w, ((fromY * SMALLER - y) * height) / h];
  surface.drawImage(scratch.canvas, left + aside, top + above, wide * across, tall * down);
}

/** Paints something, and tells whether it has shown the snow on it by itself. */
export function showsSnow(paint: () => void) {
  isLaid = false;
  paint();
  return isLaid;
}
