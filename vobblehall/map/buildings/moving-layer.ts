import { attemptEach } from '../pictures/attempt.ts';
import { fleetingSurface, followPictures } from '../pictures/fitted-pictures.ts';
import { type LaidSquare, SIDE } from '../pictures/painted-squares.ts';
import type { Surface } from '../shapes/paint.ts';
import { GPx, GPy } from '../view/projection.ts';

/** Something that is at (x, y), in plots, and hidden by whatever stands deeper. */
export interface Moving {
  x: number;
  y: number;
  depth: number;
  /** How far it rises above the ground, in world pixels, where that is higher than people and cars. */
  height: number;
  /** What such a thing covers around the point that it stands on, in world pixels, where that is known. */
  reach?: Box | undefined;
  draw: (surface: Surface) => void;
}

export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Around the point that it stands on, how far something reaches that isn't drawn from kept pictures, in world pixels. */
const REACH = { side: 28, up: 38, down: 16 };

/** Device pixels that most of what moves covers in a second, for each of a world pixel. */
const PACE = 30;
/** Device pixels beyond every edge of the screen, for the next steps of a pan. */
const MARGIN = 64;

let layer: Surface | undefined;
/** How the world lay on the layer, and how long that will do. */
let painted = { a: 0, e: 0, f: 0, until: 0 };

/** Milliseconds in which most of what moves comes further by a pixel: there is no need to draw it more often. */
export function onePixelLater(scale: number) {
  return 1000 / (PACE * scale);
}

/** Draws what moves, from back to front, over what stands, and leaves out all that is hidden by something before it. */
export function drawMoving(surface: Surface, squares: readonly LaidSquare[], movers: readonly Moving[]) {
  const { a, e, f } = surface.getTransform();
  const width = surface.canvas.width + 2 * MARGIN;
  const height = surface.canvas.height + 2 * MARGIN;
  layer ??= fleetingSurface();
  const { canvas } = layer;
  const isSameSize = canvas.width === width && canvas.height === height;
  const way = Math.max(Math.abs(e - painted.e), Math.abs(f - painted.f));
  if (!isSameSize || a !== painted.a || way > MARGIN || performance.now() > painted.until) {
    if (!isSameSize) Object.assign(canvas, { width, height });
    paint(layer, squares, movers, a, e + MARGIN, f + MARGIN);
    painted = { a, e, f, until: performance.now() + onePixelLater(a) };
  }
  surface.save();
  surface.resetTransform();
  surface.drawImage(canvas, e - painted.e - MARGIN, f - painted.f - MARGIN);
  surface.restore();
}

function paint(
  onto: Surface,
  squares: readonly LaidSquare[],
  movers: readonly Moving[],
  a: number,
  e: number,
  f: number,
) {
  onto.resetTransform();
  onto.clearRect(0, 0, onto.canvas.width, onto.canvas.height);
  attemptEach(onto, 'something that moves', movers, (mover) => {
    onto.setTransform(a, 0, 0, a, e, f);
    const box = drawOne(onto, mover, a, e, f);
    onto.setTransform(1, 0, 0, 1, 0, 0);
    onto.globalCompositeOperation = 'destination-out';
    for (const square of squares) hide(onto, square, mover.depth, box, e, f);
    onto.globalCompositeOperation = 'source-over';
  });
}

/** Tells where it has been drawn. */
function drawOne(
  onto: Surface,
  { x, y, height, reach, draw }: Moving,
  scale: number,
  e: number,
  f: number,
): Box {
  const none = Number.POSITIVE_INFINITY;
  const box = { left: none, top: none, right: -none, bottom: -none };
  followPictures(
    ({ left, top, width, height }) => {
      box.left = Math.min(box.left, Math.floor(left));
      box.top = Math.min(box.top, Math.floor(top));
      box.right = Math.max(box.right, Math.ceil(left + width));
      box.bottom = Math.max(box.bottom, Math.ceil(top + height));
    },
    () => draw(onto),
  );
  if (box.left < box.right && !height) return box;
  const [left, top] = [Math.round(scale * GPx(x, y) + e), Math.round(scale * GPy(x, y) + f)];
  const [side, up] = [Math.max(REACH.side, height), Math.max(REACH.up, height)];
  const around = reach ?? { left: -side, top: -up, right: side, bottom: REACH.down };
  return {
    left: Math.min(box.left, left + Math.floor(around.left * scale)),
    top: Math.min(box.top, top + Math.floor(around.top * scale)),
    right: Math.max(box.right, left + Math.ceil(around.right * scale)),
    bottom: Math.max(box.bottom, top + Math.ceil(around.bottom * scale)),
  };
}

/** Takes away, within the box, what the pictures of a square hide that stand before this depth. */
function hide(
  onto: Surface,
  { left, top, larger = 1, standing }: LaidSquare,
  depth: number,
  box: Box,
  e: number,
  f: number,
) {
  const [x, y] = [left + e, top + f];
  const part = {
    left: Math.max((box.left - x) / larger, 0),
    top: Math.max((box.top - y) / larger, 0),
    right: Math.min((box.right - x) / larger, SIDE),
    bottom: Math.min((box.bottom - y) / larger, SIDE),
  };
  if (part.left >= part.right || part.top >= part.bottom) return;
  for (let index = standing.length - 1; index >= 0; index--) {
    const picture = standing[index];
    if (!picture || picture.depth <= depth) return;
    const from = Math.max(part.left, picture.left, picture.from);
    const to = Math.min(part.right, picture.left + picture.width, picture.to);
    const above = Math.max(part.top, picture.top);
    const below = Math.min(part.bottom, picture.top + picture.height);
    if (from >= to || above >= below) continue;
    const [w, h] = [to - from, below - above];
    const seenAt = [larger * from + x, larger * above + y, larger * w, larger * h] as const;
    onto.drawImage(picture.canvas, picture.x + from - picture.left, above - picture.top, w, h, ...seenAt);
  }
}
