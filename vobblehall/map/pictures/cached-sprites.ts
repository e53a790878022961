import { slot } from '../../core/slot.ts';
import { CUR, DAYENV } from '../light/light.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { TOUCH } from '../view/touch.ts';
import { isZooming } from '../view/zooming.ts';
import { dimWindows, windowDimming } from './calm-windows.ts';
import { type Cut, isSmallPicture, packSmallPicture, pixelsOf, smallScratch } from './small-pictures.ts';
import { showsSnow } from './snow-cover.ts';
import { drawTwilight, isTwilight } from './twilight.ts';

/** The bounds of a picture around its position, in world pixels. */
interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** A cached copy of a picture, scaled to the current zoom and lit for the time of day. */
interface Copy {
  cut: Cut;
  /** The offset of its corner from its position, in pixels. */
  left: number;
  top: number;
  /** World pixels. Trees of several sizes share a picture. */
  width: number;
  /** Device pixels per world pixel. `across` is negative if mirrored. */
  across: number;
  down: number;
  light: number;
}

/** Above this scale, copies would be larger than the originals. */
const MAX_SCALE = 3;
/** Pixels after which unused copies are evicted. */
const MAX_PIXELS = TOUCH ? 4_000_000 : 8_000_000;

/** The thickness of snow, in world pixels. */
const SNOW = 2.5;

/** A picture that was drawn, in device pixels. */
export interface DrawnPicture {
  /** The original of a copy. */
  of: object;
  canvas: HTMLCanvasElement;
  /** Its offset within its canvas. */
  x: number;
  left: number;
  top: number;
  width: number;
  height: number;
  /** The visible columns. */
  from: number;
  to: number;
}

let record: ((drawn: DrawnPicture) => void) | undefined;
let columns = [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY] as const;

/** Calls `report` for every picture that `draw` draws. */
export function recordPictures(report: (drawn: DrawnPicture) => void, draw: () => void) {
  record = report;
  try {
    draw();
  } finally {
    record = undefined;
  }
}

/** Reports a cached picture that was drawn by other means. */
export function recordPicture(canvas: HTMLCanvasElement, left: number, top: number) {
  const [from, to] = columns;
  record?.({ of: canvas, canvas, x: 0, left, top, width: canvas.width, height: canvas.height, from, to });
}

/** Reports everything that `draw` draws as this picture, whose placeholder it is. */
export function asPlaceholder(picture: object, draw: () => void) {
  const outer = record;
  record = outer && ((drawn) => outer({ ...drawn, of: picture }));
  try {
    draw();
  } finally {
    record = outer;
  }
}

/** Marks only these columns as visible. */
export function inColumns<T>(from: number, to: number, draw: () => T): T {
  const all = columns;
  columns = [from, to];
  try {
    return draw();
  } finally {
    columns = all;
  }
}

/** Composes a picture from others, which don't count as drawn on the map. */
export function composePicture<T>(make: () => T) {
  return inColumns(0, 0, make);
}

/** Scratch canvases that are redrawn all the time. */
const SCRATCH = new WeakSet<Surface>();

export function scratchSurface(settings?: CanvasRenderingContext2DSettings) {
  const surface = document.createElement('canvas').getContext('2d', settings) as Surface;
  SCRATCH.add(surface);
  return surface;
}

interface CopySet {
  copies: WeakMap<object, Copy[]>;
  /** Copies from before the last `MAX_PIXELS`. They are evicted after as many again, unless they are used. */
  older: WeakMap<object, Copy[]>;
  pixels: number;
}

/** The normal and the zoomed-out view are painted in turns, so each has its own cache. */
const NORMAL_COPIES: CopySet = { copies: new WeakMap(), older: new WeakMap(), pixels: 0 };
const ZOOMED_OUT_COPIES: CopySet = { copies: new WeakMap(), older: new WeakMap(), pixels: 0 };
let set = NORMAL_COPIES;

/** Paints with the cache of the zoomed-out view. */
export function withFarCache<T>(paint: () => T) {
  set = ZOOMED_OUT_COPIES;
  try {
    return paint();
  } finally {
    set = NORMAL_COPIES;
  }
}

let isUnfitted = false;

/** Paints from the originals, which is faster for a brief view. Dusk and the windows of towers still need copies. */
export function paintUncached(surface: Surface, paint: () => void) {
  isUnfitted = !isTwilight();
  surface.imageSmoothingQuality = 'medium';
  try {
    paint();
  } finally {
    if (isUnfitted) {
      surface.save();
      surface.resetTransform();
      surface.globalCompositeOperation = 'source-atop';
      drawHaze(surface);
      surface.restore();
    }
    isUnfitted = false;
  }
}

/** New copies may take half of the time, so that the map stays smooth. */
let nextCopyAt = 0;

/** Draws a picture at (x, y) from a cached copy, as scaling it each time is slow. `paint` draws the original. */
export function drawCached(
  surface: Surface,
  picture: object,
  box: Box,
  x: number,
  y: number,
  paint: (surface: Surface, x: number, y: number) => void,
) {
  const { a, b, c, d, e, f } = surface.getTransform();
  const isClose = d > MAX_SCALE;
  // Only dusk needs a copy at this scale.
  if (b || Math.abs(a) !== d || (isClose && !isTwilight())) {
    paint(surface, x, y);
    return;
  }
  // Trees lean in the wind.
  const lean = c / d;
  const foot = a * x + c * y + e;
  if (isOutside(surface, foot + a * box.left, a * box.width, d * (y + box.top) + f, d * box.height)) return;
  const sharpness = Math.min(d, MAX_SCALE);
  const copy =
    (!isUnfitted || windowDimming(box, sharpness)) &&
    copyOf(surface, picture, box, Math.sign(a) * sharpness, sharpness, paint);
  if (!copy) {
    paint(surface, x, y);
    return;
  }
  const larger = d / copy.down;
  const [footX, footY] = [Math.round(foot), Math.round(d * y + f)];
  const left = footX + copy.left * larger;
  const top = footY + copy.top * larger;
  const { canvas, x: from, width: w, height: h } = copy.cut;
  const [width, height] = [w * larger, h * larger];
  const sway = Math.ceil(Math.abs(lean) * height);
  const reach = { x: from - sway, left: left - sway, top, width: width + 2 * sway, height };
  record?.({ of: picture, canvas, ...reach, from: columns[0], to: columns[1] });
  surface.setTransform(1, 0, lean, 1, -lean * footY, 0);
  // Without smoothing, a much enlarged copy would look pixelated.
  if (larger !== 1) surface.imageSmoothingEnabled = isClose || larger > 2;
  surface.drawImage(canvas, from, 0, w, h, left, top, width, height);
  if (larger !== 1) surface.imageSmoothingEnabled = true;
  surface.setTransform(a, 0, c, d, e, f);
}

function isOutside({ canvas }: Surface, x: number, width: number, y: number, height: number) {
  return (
    Math.max(x, x + width) < -1 ||
    Math.min(x, x + width) > canvas.width + 1 ||
    y + height < -1 ||
    y > canvas.height + 1
  );
}

export function clearCopies() {
  for (const all of [NORMAL_COPIES, ZOOMED_OUT_COPIES])
    Object.assign(all, { copies: new WeakMap(), older: new WeakMap(), pixels: 0 });
}

export function clearCopiesOf(picture: object) {
  for (const { copies, older } of [NORMAL_COPIES, ZOOMED_OUT_COPIES]) {
    copies.delete(picture);
    older.delete(picture);
  }
}

/** Called when better pictures have arrived. Repaints only what shows them. */
export const picturesChanged = slot((pictures: ReadonlySet<object>) => {
  for (const picture of pictures) clearCopiesOf(picture);
});

export function showsAny(drawn: readonly DrawnPicture[], pictures: ReadonlySet<object>) {
  return drawn.some(({ of }) => pictures.has(of));
}

/** Returns the copies of a picture, and marks them as recently used. */
function copiesOf(picture: object) {
  const cached = set.copies.get(picture);
  if (cached) return cached;
  if (set.pixels > MAX_PIXELS) Object.assign(set, { copies: new WeakMap(), older: set.copies, pixels: 0 });
  const copies = set.older.get(picture) ?? [];
  for (const copy of copies) {
    // The shared canvas would stay in memory for this one picture.
    if (copy.cut.width < copy.cut.canvas.width) copy.cut = packSmallPicture(copy.cut);
    set.pixels += pixelsOf(copy.cut);
  }
  set.copies.set(picture, copies);
  return copies;
}

function copyOf(
  surface: Surface,
  picture: object,
  box: Box,
  across: number,
  down: number,
  paint: (surface: Surface, x: number, y: number) => void,
) {
  const light = lightStep();
  const copies = copiesOf(picture);
  const index = copies.findIndex((copy) => copy.width === box.width && copy.across > 0 === across > 0);
  const last = copies[index];
  const isRight = last?.light === light && last.down === down;
  if (last && (isRight || isGoodEnough(last, surface, down))) return last;
  // Small copies are always worth it.
  const isSmall = isSmallPicture(Math.abs(across) * box.width + 2, down * box.height + 2);
  if (!isSmall && isShown(surface) && performance.now() < nextCopyAt) return;
  const began = performance.now();
  const composed = composePicture(() => makeCopy(box, across, down, paint));
  const copy = { ...composed, width: box.width, across, down, light };
  const done = performance.now();
  nextCopyAt = 2 * done - began;
  set.pixels += pixelsOf(copy.cut);
  if (last) set.pixels -= pixelsOf(last.cut);
  copies[last ? index : copies.length] = copy;
  return copy;
}

/** Whether a copy for another zoom or light will do for now. Not for cached pictures, which would keep it. */
function isGoodEnough(copy: Copy, surface: Surface, down: number) {
  // Icons outside of the map are always lit by day, and drawn only once.
  if (!isShown(surface) || CUR === DAYENV) return false;
  return performance.now() < nextCopyAt || (isZooming() && isNear(copy.down, down));
}

/** Whether the canvas is redrawn in every frame. */
export function isShown(surface: Surface) {
  return surface.canvas.isConnected || SCRATCH.has(surface);
}

function isNear(one: number, other: number) {
  return one < 1.8 * other && other < 2.2 * one;
}

/** The light, rounded so that copies last some minutes. */
export function lightStep() {
  const { night, dusk, gray, w } = CUR;
  const steps = [24 * night, 12 * dusk, 20 * gray, Number(ZEZO.lq), Number(w === 'snow')];
  return steps.reduce((sum, step) => 32 * sum + Math.round(step), 0);
}

function makeCopy(
  { left, top, width, height }: Box,
  across: number,
  down: number,
  paint: (surface: Surface, x: number, y: number) => void,
) {
  const first = Math.floor(Math.min(across * left, across * (left + width)));
  const last = Math.ceil(Math.max(across * left, across * (left + width)));
  const highest = Math.floor(down * top);
  const size = { width: last - first + 1, height: Math.ceil(down * (top + height)) - highest + 1 };
  const isSmall = isSmallPicture(size.width, size.height);
  const surface = isSmall ? smallScratch(size.width, size.height) : newSurface(size.width, size.height);
  surface.setTransform(across, 0, 0, down, -first, -highest);
  surface.imageSmoothingQuality = 'high';
  const hasSnow = showsSnow(() => {
    if (isTwilight()) drawTwilight(surface, (onto) => paint(onto, 0, 0));
    else paint(surface, 0, 0);
  });
  surface.resetTransform();
  surface.globalCompositeOperation = 'source-atop';
  dimWindows(surface, { width, height }, down);
  drawHaze(surface);
  if (CUR.w === 'snow' && !hasSnow) drawSnowCap(surface, down);
  const whole = { canvas: surface.canvas, x: 0, ...size };
  return { cut: isSmall ? packSmallPicture(whole) : whole, left: first, top: highest };
}

/** Tints for overcast weather, for which there are no pictures. */
function drawHaze(surface: Surface) {
  const { night, gray } = CUR;
  const { width, height } = surface.canvas;
  surface.fillStyle = `rgba(60,70,88,${0.2 * gray * (1 - 0.6 * night)})`;
  surface.fillRect(0, 0, width, height);
}

let snow: Surface | undefined;

/** Draws snow on the upper edges of pictures that have no snow of their own. */
function drawSnowCap(surface: Surface, scale: number) {
  const { canvas } = surface;
  snow ??= document.createElement('canvas').getContext('2d') as Surface;
  const onto = snow;
  const cap = onto.canvas;
  // Setting the size also clears the canvas.
  Object.assign(cap, { width: canvas.width, height: canvas.height });
  onto.drawImage(canvas, 0, 0);
  onto.globalCompositeOperation = 'source-in';
  onto.fillStyle = `rgb(${[246, 250, 255].map((channel) => Math.round(channel * (1 - 0.45 * CUR.night)))})`;
  onto.fillRect(0, 0, cap.width, cap.height);
  onto.globalCompositeOperation = 'destination-out';
  onto.drawImage(canvas, 0, Math.max(1, Math.round(SNOW * scale)));
  surface.drawImage(cap, 0, 0);
}
