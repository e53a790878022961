import { attemptEach } from '../pictures/attempt.ts';
import { scratchSurface } from '../pictures/cached-sprites.ts';
import type { Surface } from '../shapes/paint.ts';
import { GR } from '../view/projection.ts';
import { type Moving, msPerPixel } from './moving-layer.ts';
import { isHidden } from './occlusion.ts';
import { additions, standCache } from './standing-picture.ts';
import { drawTall } from './tall-things.ts';

/** The last frame, reused while the map is still. */
let lastFrame = {
  surface: undefined as Surface | undefined,
  position: '',
  /** The picture of the static city that it was made from. */
  picture: undefined as HTMLCanvasElement | undefined,
  additions: 0,
  until: 0,
};
let lastPosition = '';
let drawnAt = 0;

/** Draws the whole city. While the map is still, reuses the last frame until most objects have moved by a pixel. */
export function drawZoomedOut(surface: Surface, scale: number, movers: readonly Moving[]) {
  const { canvas } = surface;
  const { a, e, f } = surface.getTransform();
  const position = [a, e, f, GR.r, canvas.width, canvas.height].join();
  const isResting = position === lastPosition;
  lastPosition = position;
  const now = performance.now();
  // At a low frame rate, every frame is redrawn.
  const isSlow = 2 * (now - drawnAt) > msPerPixel(scale);
  drawnAt = now;
  if (!isResting || isSlow) {
    drawCity(surface, scale, movers);
    return;
  }
  lastFrame.surface ??= scratchSurface();
  const onto = lastFrame.surface;
  // Checked in every frame, so that new buildings show at once.
  const { picture } = standCache(surface, scale);
  if (
    lastFrame.additions !== additions ||
    lastFrame.position !== position ||
    lastFrame.picture !== picture ||
    now > lastFrame.until
  ) {
    lastFrame = { surface: onto, position, picture, additions, until: now + msPerPixel(scale) };
    // Setting the size also clears the canvas.
    Object.assign(onto.canvas, { width: canvas.width, height: canvas.height });
    onto.setTransform(a, 0, 0, a, e, f);
    drawCity(onto, scale, movers);
  }
  surface.save();
  surface.resetTransform();
  surface.drawImage(onto.canvas, 0, 0);
  surface.restore();
}

function drawCity(surface: Surface, scale: number, movers: readonly Moving[]) {
  drawPicture(surface, scale);
  drawMovers(surface, movers);
}

export function drawMovers(surface: Surface, movers: readonly Moving[]) {
  attemptEach(surface, 'something that moves', movers, (mover) => {
    if (mover.height) drawTall(surface, mover);
    else if (!isHidden(mover.x, mover.y)) mover.draw(surface);
  });
}

/** Rounds the position to whole pixels, so that the picture is copied without scaling. */
export function drawPicture(surface: Surface, scale: number, of = standCache(surface, scale)) {
  const { picture, x, y, w, h } = of;
  const { e, f } = surface.getTransform();
  const larger = (scale * w) / picture.width;
  surface.save();
  surface.setTransform(1, 0, 0, 1, Math.round(scale * x + e), Math.round(scale * y + f));
  if (Math.abs(larger - 1) < 1e-6) surface.drawImage(picture, 0, 0);
  else surface.drawImage(picture, 0, 0, scale * w, scale * h);
  surface.restore();
}
