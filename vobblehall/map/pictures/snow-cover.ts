import { shadeGround } from '../light/ground-light.ts';
import { CUR } from '../light/light.ts';
import type { Surface } from '../shapes/paint.ts';

/** Snow pages have half the resolution. */
const SNOW_PAGE_FACTOR = 2;

interface SpriteBox {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** The snow on each picture, with the light that it is tinted for. */
let cuts = new WeakMap<SpriteBox, { surface: Surface; page: CanvasImageSource; light: string }>();
let isDrawn = false;

/** Draws the snow on a picture, lit like the ground. */
export function drawSnowCover(
  surface: Surface,
  page: CanvasImageSource,
  sprite: SpriteBox,
  ...[left, top, width, height]: [left: number, top: number, width: number, height: number]
) {
  isDrawn = true;
  const { canvas } = cutOut(page, sprite);
  const { x, y, w, h } = sprite;
  const [wide, tall] = [width / w, height / h];
  // With half the resolution, the snow may start a pixel earlier.
  const [aside, above] = [x % SNOW_PAGE_FACTOR, y % SNOW_PAGE_FACTOR];
  surface.drawImage(
    canvas,
    left - aside * wide,
    top - above * tall,
    SNOW_PAGE_FACTOR * canvas.width * wide,
    SNOW_PAGE_FACTOR * canvas.height * tall,
  );
}

function cutOut(page: CanvasImageSource, sprite: SpriteBox) {
  const { night, gray, dusk } = CUR;
  const light = [night, gray, dusk].map((share) => share.toFixed(2)).join();
  const cached = cuts.get(sprite);
  if (cached?.light === light && cached.page === page) return cached.surface;
  const surface = cached?.surface ?? (document.createElement('canvas').getContext('2d') as Surface);
  cuts.set(sprite, { surface, page, light });
  const { x, y, w, h } = sprite;
  const [fromX, fromY] = [Math.floor(x / SNOW_PAGE_FACTOR), Math.floor(y / SNOW_PAGE_FACTOR)];
  const [across, down] = [
    Math.ceil((x + w) / SNOW_PAGE_FACTOR) - fromX,
    Math.ceil((y + h) / SNOW_PAGE_FACTOR) - fromY,
  ];
  // Setting the size also clears the canvas.
  Object.assign(surface.canvas, { width: across, height: down });
  surface.drawImage(page, fromX, fromY, across, down, 0, 0, across, down);
  surface.globalCompositeOperation = 'source-atop';
  surface.beginPath();
  surface.rect(0, 0, across, down);
  shadeGround(surface);
  return surface;
}

export function forgetSnowCuts() {
  cuts = new WeakMap();
}

/** Returns whether `paint` has drawn snow itself. */
export function showsSnow(paint: () => void) {
  isDrawn = false;
  paint();
  return isDrawn;
}
