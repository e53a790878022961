import { attemptEach } from '../pictures/attempt.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import type { DrawnChunk } from '../pictures/cached-layer.ts';
import { recordPictures, scratchSurface } from '../pictures/cached-sprites.ts';
import { CHUNK_SIZE } from '../pictures/chunk-grid.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { GPx, GPy, GR } from '../view/projection.ts';
import { isOffScreen } from '../view/screen.ts';
import { isMoving } from '../view/zooming.ts';

/** Something that moves, at (x, y) in plots. Objects with a greater depth hide it. */
export interface Moving {
  x: number;
  y: number;
  depth: number;
  /** World pixels above the ground. Only needed for things taller than people and cars. */
  height: number;
  /** The bounds around its position, in world pixels, if known. */
  reach?: Box | undefined;
  draw: (surface: Surface) => void;
}

export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Default bounds for objects that aren't drawn from sprites, in world pixels. */
const DEFAULT_BOUNDS = { side: 28, up: 38, down: 16 };

/** The typical speed of moving objects, in world pixels a second. */
const TYPICAL_SPEED = 30;
/** Device pixels that are painted beyond each edge of the screen, so that a layer can be shifted during a pan. */
const MARGIN = 96;
/** Device pixels that a pan may outrun the layer by. Missing objects at the edge aren't noticed for some frames. */
const MAX_DRIFT = 256;
/** During a pan, a layer is painted in parts after several frames, so that none of them is late. */
const FRAMES_PER_LAYER = 3;

/** The painted moving objects, and the view that they were painted for. */
interface Layer {
  surface: Surface;
  a: number;
  e: number;
  f: number;
  turn: number;
  world: number;
  paintedAt: number;
}

let current: Layer | undefined;
let next: { layer: Layer; painting: Iterator<void, void>; isDone?: boolean | undefined } | undefined;
let spare: Surface | undefined;
/** The offset of the last frame. */
let last = { e: 0, f: 0 };

/** Milliseconds in which most objects move by a pixel. Redrawing more often changes nothing. */
export function msPerPixel(scale: number) {
  return 1000 / (TYPICAL_SPEED * scale);
}

/** Draws moving objects above the static city, without the parts that buildings hide. */
export function drawMoving(surface: Surface, chunks: readonly DrawnChunk[], movers: readonly Moving[]) {
  const { a, e, f } = surface.getTransform();
  const begin = (x: number, y: number) => {
    const layer = emptyLayer(surface.canvas, a, x, y);
    next = { layer, painting: paint(layer, chunks, movers) };
    return next;
  };
  const drift = driftOf(current, surface.canvas, a, e, f);
  // Phones shift the whole canvas during a pan, so its edges stay visible for longer.
  if (isMoving() && !isOffScreen() && drift <= MAX_DRIFT) {
    if (next?.isDone) {
      const { layer } = next;
      next = undefined;
      // The player may have changed direction.
      if (driftOf(layer, surface.canvas, a, e, f) <= Math.max(drift, MARGIN)) show(layer);
      else spare = layer.surface;
    }
    // Predicts the position of the map when the layer is done.
    if (!next) begin(e + FRAMES_PER_LAYER * (e - last.e), f + FRAMES_PER_LAYER * (f - last.f));
    betweenFrames('what moves', paintNextPart, true);
  } else if (drift > MARGIN || performance.now() > (current?.paintedAt ?? 0) + msPerPixel(a)) {
    spare = next?.layer.surface ?? spare;
    const { layer, painting } = begin(e, f);
    while (!painting.next().done);
    next = undefined;
    show(layer);
  }
  last = { e, f };
  if (!current) return;
  surface.save();
  surface.resetTransform();
  surface.drawImage(current.surface.canvas, e - current.e - MARGIN, f - current.f - MARGIN);
  surface.restore();
}

/** Paints one part of the next layer. */
function paintNextPart() {
  if (next) next.isDone = next.painting.next().done;
  return true;
}

function show(layer: Layer) {
  spare = current?.surface;
  current = layer;
}

function emptyLayer({ width, height }: HTMLCanvasElement, a: number, e: number, f: number): Layer {
  const surface = spare ?? scratchSurface();
  spare = undefined;
  const { canvas } = surface;
  const [wide, tall] = [width + 2 * MARGIN, height + 2 * MARGIN];
  if (canvas.width !== wide || canvas.height !== tall) Object.assign(canvas, { width: wide, height: tall });
  surface.resetTransform();
  surface.clearRect(0, 0, wide, tall);
  return { surface, a, e, f, turn: GR.r, world: ZEZO.world, paintedAt: performance.now() };
}

/** The distance from a layer to the current view, in device pixels. Infinite if it shows something else. */
function driftOf(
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

function* paint(layer: Layer, chunks: readonly DrawnChunk[], movers: readonly Moving[]) {
  const { surface: onto, a } = layer;
  const [e, f] = [layer.e + MARGIN, layer.f + MARGIN];
  const share = Math.ceil(movers.length / FRAMES_PER_LAYER);
  for (let first = 0; first < movers.length; first += share) {
    if (first) yield;
    attemptEach(onto, 'something that moves', movers.slice(first, first + share), (mover) => {
      onto.setTransform(a, 0, 0, a, e, f);
      const box = drawOne(onto, mover, a, e, f);
      onto.setTransform(1, 0, 0, 1, 0, 0);
      onto.globalCompositeOperation = 'destination-out';
      for (const chunk of chunks) eraseHidden(onto, chunk, mover.depth, box, e, f);
      onto.globalCompositeOperation = 'source-over';
    });
  }
}

/** Returns the bounds of what it has drawn. */
function drawOne(
  onto: Surface,
  { x, y, height, reach, draw }: Moving,
  scale: number,
  e: number,
  f: number,
): Box {
  const none = Number.POSITIVE_INFINITY;
  const box = { left: none, top: none, right: -none, bottom: -none };
  recordPictures(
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
  const [side, up] = [Math.max(DEFAULT_BOUNDS.side, height), Math.max(DEFAULT_BOUNDS.up, height)];
  const around = reach ?? { left: -side, top: -up, right: side, bottom: DEFAULT_BOUNDS.down };
  return {
    left: Math.min(box.left, left + Math.floor(around.left * scale)),
    top: Math.min(box.top, top + Math.floor(around.top * scale)),
    right: Math.max(box.right, left + Math.ceil(around.right * scale)),
    bottom: Math.max(box.bottom, top + Math.ceil(around.bottom * scale)),
  };
}

/** Erases what the static objects of a chunk hide: those with a greater depth. */
function eraseHidden(
  onto: Surface,
  { left, top, larger = 1, standing }: DrawnChunk,
  depth: number,
  box: Box,
  e: number,
  f: number,
) {
  const [x, y] = [left + e, top + f];
  const part = {
    left: Math.max((box.left - x) / larger, 0),
    top: Math.max((box.top - y) / larger, 0),
    right: Math.min((box.right - x) / larger, CHUNK_SIZE),
    bottom: Math.min((box.bottom - y) / larger, CHUNK_SIZE),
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
    const target = [larger * from + x, larger * above + y, larger * w, larger * h] as const;
    onto.drawImage(picture.canvas, picture.x + from - picture.left, above - picture.top, w, h, ...target);
  }
}
