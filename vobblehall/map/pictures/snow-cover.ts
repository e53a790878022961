import { shadeGround } from '../light/ground-light.ts';
import { CUR } from '../light/light.ts';
import type { Surface } from '../shapes/paint.ts';

/** Pages with snow have half the size of the others. */
const SMALLER = 2;

interface Place {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** What lies on a picture, in the light that it was last cut out for: from near it is drawn with every frame. */
let cuts = new WeakMap<Place, { surface: Surface; page: CanvasImageSource; light: string }>();
let isLaid = false;

/** Lays the snow of a page on one of its pictures, in the light that the ground beside it has. */
export function laySnow(
  surface: Surface,
  page: CanvasImageSource,
  sprite: Place,
  ...[left, top, width, height]: [left: number, top: number, width: number, height: number]
) {
  isLaid = true;
  const { canvas } = cutOut(page, sprite);
  const { x, y, w, h } = sprite;
  const [wide, tall] = [width / w, height / h];
  // It may begin a pixel before the picture does.
  const [aside, above] = [x % SMALLER, y % SMALLER];
  surface.drawImage(
    canvas,
    left - aside * wide,
    top - above * tall,
    SMALLER * canvas.width * wide,
    SMALLER * canvas.height * tall,
  );
}

function cutOut(page: CanvasImageSource, sprite: Place) {
  const { night, gray, dusk } = CUR;
  const light = [night, gray, dusk].map((share) => share.toFixed(2)).join();
  const known = cuts.get(sprite);
  if (known?.light === light && known.page === page) return known.surface;
  const surface = known?.surface ?? (document.createElement('canvas').getContext('2d') as Surface);
  cuts.set(sprite, { surface, page, light });
  const { x, y, w, h } = sprite;
  const [fromX, fromY] = [Math.floor(x / SMALLER), Math.floor(y / SMALLER)];
  const [across, down] = [Math.ceil((x + w) / SMALLER) - fromX, Math.ceil((y + h) / SMALLER) - fromY];
  // Its size empties it, too.
  Object.assign(surface.canvas, { width: across, height: down });
  surface.drawImage(page, fromX, fromY, across, down, 0, 0, across, down);
  surface.globalCompositeOperation = 'source-atop';
  surface.beginPath();
  surface.rect(0, 0, across, down);
  shadeGround(surface);
  return surface;
}

/** It has melted. */
export function forgetSnowCuts() {
  cuts = new WeakMap();
}

/** Paints something, and tells whether it has shown the snow on it by itself. */
export function showsSnow(paint: () => void) {
  isLaid = false;
  paint();
  return isLaid;
}
