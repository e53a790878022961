import { attemptEach } from '../pictures/attempt.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import { fleetingSurface, followPictures } from '../pictures/fitted-pictures.ts';
import type { LaidSquare } from '../pictures/painted-squares.ts';
import { SIDE } from '../pictures/square-places.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { GPx, GPy, GR } from '../view/projection.ts';
import { isOnSheet } from '../view/screen.ts';
import { isMoving } from '../view/zooming.ts';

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
const MARGIN = 96;
/** A pan may come so much further for some frames: what moves at the edge is missed by nobody who passes by. */
const FARTHEST = 256;
/** During a pan a layer is painted in the moments after so many frames: one that painted it itself would be late. */
const SHARES = 3;

/** What moves, as it was a moment ago, and how the world lay there. */
interface Layer {
  surface: Surface;
  a: number;
  e: number;
  f: number;
  turn: number;
  world: number;
  paintedAt: number;
}

let shown: Layer | undefined;
let next: { layer: Layer; painting: Iterator<void, void>; isDone?: boolean | undefined } | undefined;
let spare: Surface | undefined;
/** Where the world lay in the last frame. */
let last = { e: 0, f: 0 };

/** Milliseconds in which most of what moves comes further by a pixel: there is no need to draw it more often. */
export function onePixelLater(scale: number) {
  return 1000 / (PACE * scale);
}

/** Draws what moves, from back to front, over what stands, and leaves out all that is hidden by something before it. */
export function drawMoving(surface: Surface, squares: readonly LaidSquare[], movers: readonly Moving[]) {
  const { a, e, f } = surface.getTransform();
  const begin = (x: number, y: number) => {
    const layer = emptyLayer(surface.canvas, a, x, y);
    next = { layer, painting: paint(layer, squares, movers) };
    return next;
  };
  const way = wayTo(shown, surface.canvas, a, e, f);
  // A sheet is seen for longer than a frame, with its edges.
  if (isMoving() && !isOnSheet() && way <= FARTHEST) {
    if (next?.isDone) {
      const { layer } = next;
      next = undefined;
      // The player may have turned elsewhere meanwhile.
      if (wayTo(layer, surface.canvas, a, e, f) <= Math.max(way, MARGIN)) show(layer);
      else spare = layer.surface;
    }
    // Once it's done, the map will have come as far again.
    if (!next) begin(e + SHARES * (e - last.e), f + SHARES * (f - last.f));
    betweenFrames('what moves', goOn, true);
  } else if (way > MARGIN || performance.now() > (shown?.paintedAt ?? 0) + onePixelLater(a)) {
    spare = next?.layer.surface ?? spare;
    const { layer, painting } = begin(e, f);
    while (!painting.next().done);
    next = undefined;
    show(layer);
  }
  last = { e, f };
  if (!shown) return;
  surface.save();
  surface.resetTransform();
  surface.drawImage(shown.surface.canvas, e - shown.e - MARGIN, f - shown.f - MARGIN);
  surface.restore();
}

/** Paints a share of the next layer: the others wait for the next frames. */
function goOn() {
  if (next) next.isDone = next.painting.next().done;
  return true;
}

function show(layer: Layer) {
  spare = shown?.surface;
  shown = layer;
}

function emptyLayer({ width, height }: HTMLCanvasElement, a: number, e: number, f: number): Layer {
  const surface = spare ?? fleetingSurface();
  spare = undefined;
  const { canvas } = surface;
  const [wide, tall] = [width + 2 * MARGIN, height + 2 * MARGIN];
  if (canvas.width !== wide || canvas.height !== tall) Object.assign(canvas, { width: wide, height: tall });
  surface.resetTransform();
  surface.clearRect(0, 0, wide, tall);
  return { surface, a, e, f, turn: GR.r, world: ZEZO.world, paintedAt: performance.now() };
}

/** How many device pixels a layer lies off on a surface; one that shows something else is nowhere near. */
function wayTo(
  layer: Layer | undefined,
  { width, height }: HTMLCanvasElement,
  a: number,
  e: number,
  f: number,
) {
  if (layer?.a !== a || layer.turn !== GR.r || layer.world !== ZEZO.world) return Number.POSITIVE_INFINITY;
  const { canvas } = layer.surface;
  if (canvas.width !== width + 2 * MARGIN || canvas.height !== height + 2 * MARGIN)
    return Number.POSITIVE_INFINITY;
  return Math.max(Math.abs(e - layer.e), Math.abs(f - layer.f));
}

/** Pauses between its shares. */
function* paint(layer: Layer, squares: readonly LaidSquare[], movers: readonly Moving[]) {
  const { surface: onto, a } = layer;
  const [e, f] = [layer.e + MARGIN, layer.f + MARGIN];
  const share = Math.ceil(movers.length / SHARES);
  for (let first = 0; first < movers.length; first += share) {
    if (first) yield;
    attemptEach(onto, 'something that moves', movers.slice(first, first + share), (mover) => {
      onto.setTransform(a, 0, 0, a, e, f);
      const box = drawOne(onto, mover, a, e, f);
      onto.setTransform(1, 0, 0, 1, 0, 0);
      onto.globalCompositeOperation = 'destination-out';
      for (const square of squares) hide(onto, square, mover.depth, box, e, f);
      onto.globalCompositeOperation = 'source-over';
    });
  }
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
