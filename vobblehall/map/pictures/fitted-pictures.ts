import { slot } from '../../core/slot.ts';
import { CUR, DAYENV } from '../light/light.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { TOUCH } from '../view/touch.ts';
import { isZooming } from '../view/zooming.ts';
import { calmOf, calmWindows } from './calm-windows.ts';
import { type Cut, isSmallPicture, keepSmallPicture, pixelsOf, smallEasel } from './small-pictures.ts';
import { showsSnow } from './snow-cover.ts';
import { drawTwilight, isTwilight } from './twilight.ts';

/** Where a picture lies around the point that it stands on, in world pixels. */
interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** A picture as the screen shows it at this zoom, pixel for pixel, in the light of the moment. */
interface Copy {
  cut: Cut;
  /** The pixel of its corner, seen from the point that it stands on. */
  left: number;
  top: number;
  /** Of the picture, in world pixels, as trees of several sizes are made from one. */
  width: number;
  /** Device pixels for each world pixel; across it is below 0 in a mirror. */
  across: number;
  down: number;
  light: number;
}

/** Closer than that, copies would be larger than the pictures that they are made from. */
const CLOSEST = 3;
/** More pixels than that aren't kept for long. */
const MOST = TOUCH ? 4_000_000 : 8_000_000;

/** How thick it lies there, in world pixels. */
const SNOW = 2.5;

/** A picture on a surface, in device pixels. */
export interface Laid {
  /** What it is a copy of. */
  of: object;
  canvas: HTMLCanvasElement;
  /** Where it begins on its canvas. */
  x: number;
  left: number;
  top: number;
  width: number;
  height: number;
  /** Only these columns of it are seen. */
  from: number;
  to: number;
}

let follow: ((laid: Laid) => void) | undefined;
let columns = [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY] as const;

/** Tells of every picture that is drawn meanwhile. */
export function followPictures(told: (laid: Laid) => void, draw: () => void) {
  follow = told;
  try {
    draw();
  } finally {
    follow = undefined;
  }
}

/** Tells whoever follows the pictures of one that was kept and drawn elsewhere, by its corner on the surface. */
export function pictureLaid(canvas: HTMLCanvasElement, left: number, top: number) {
  const [from, to] = columns;
  follow?.({ of: canvas, canvas, x: 0, left, top, width: canvas.width, height: canvas.height, from, to });
}

/** Whoever follows the pictures hears of this one in place of those that are drawn until it has come. */
export function standingInFor(picture: object, draw: () => void) {
  const told = follow;
  follow = told && ((laid) => told({ ...laid, of: picture }));
  try {
    draw();
  } finally {
    follow = told;
  }
}

/** Whoever follows the pictures is told that only these columns are seen. */
export function inColumns<T>(from: number, to: number, draw: () => T): T {
  const all = columns;
  columns = [from, to];
  try {
    return draw();
  } finally {
    columns = all;
  }
}

/** Makes a picture from others: where they lie on it, they hide nothing on the map. */
export function makePicture<T>(make: () => T) {
  return inColumns(0, 0, make);
}

/** Surfaces that are drawn anew again and again, beside the map's own. */
const FLEETING = new WeakSet<Surface>();

export function fleetingSurface(settings?: CanvasRenderingContext2DSettings) {
  const surface = document.createElement('canvas').getContext('2d', settings) as Surface;
  FLEETING.add(surface);
  return surface;
}

interface CopySet {
  copies: WeakMap<object, Copy[]>;
  /** Those from before the last `MOST` pixels. Whichever isn't drawn until there are as many again is forgotten. */
  older: WeakMap<object, Copy[]>;
  pixels: number;
}

/** A view from near and one from afar are painted at the same time, each with copies of its own. */
const NEAR: CopySet = { copies: new WeakMap(), older: new WeakMap(), pixels: 0 };
const AFAR: CopySet = { copies: new WeakMap(), older: new WeakMap(), pixels: 0 };
let set = NEAR;

/** Paints what is kept for a view from afar. */
export function fromAfar<T>(paint: () => T) {
  set = AFAR;
  try {
    return paint();
  } finally {
    set = NEAR;
  }
}

let isUnfitted = false;

/**
 * Paints something that stands and is seen only for a moment from the pictures themselves: making a copy of each would take
 * many times as long. At dusk they need their copies all the same, and towers at night.
 */
export function paintUnfitted(surface: Surface, paint: () => void) {
  isUnfitted = !isTwilight();
  surface.imageSmoothingQuality = 'medium';
  try {
    paint();
  } finally {
    if (isUnfitted) {
      surface.save();
      surface.resetTransform();
      surface.globalCompositeOperation = 'source-atop';
      drawVeil(surface);
      surface.restore();
    }
    isUnfitted = false;
  }
}

/** Half of the time new copies wait, so that the map goes on moving. */
let restUntil = 0;

/**
 * Draws a picture that stands on (x, y) from a copy fitted to the screen, which is many times faster than scaling it
 * each time. `paint` draws the picture itself.
 */
export function drawFitted(
  surface: Surface,
  picture: object,
  box: Box,
  x: number,
  y: number,
  paint: (surface: Surface, x: number, y: number) => void,
) {
  const { a, b, c, d, e, f } = surface.getTransform();
  const isClose = d > CLOSEST;
  // Only at dusk the pictures themselves aren't what is to be seen.
  if (b || Math.abs(a) !== d || (isClose && !isTwilight())) {
    paint(surface, x, y);
    return;
  }
  // Trees lean in the wind.
  const lean = c / d;
  const foot = a * x + c * y + e;
  if (isOutside(surface, foot + a * box.left, a * box.width, d * (y + box.top) + f, d * box.height)) return;
  const sharpness = Math.min(d, CLOSEST);
  const copy =
    (!isUnfitted || calmOf(box, sharpness)) &&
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
  follow?.({ of: picture, canvas, ...reach, from: columns[0], to: columns[1] });
  surface.setTransform(1, 0, lean, 1, -lean * footY, 0);
  // Seen at far more than its size, a copy would fall into squares.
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

/** Forgets all copies, as better pictures have arrived. */
export function forgetCopies() {
  for (const all of [NEAR, AFAR])
    Object.assign(all, { copies: new WeakMap(), older: new WeakMap(), pixels: 0 });
}

/** Forgets the copies of one picture, as it has arrived in another light. */
export function forgetCopiesOf(picture: object) {
  for (const { copies, older } of [NEAR, AFAR]) {
    copies.delete(picture);
    older.delete(picture);
  }
}

/** Better pictures of these have come: only what shows them is painted anew. */
export const picturesChanged = slot((pictures: ReadonlySet<object>) => {
  for (const picture of pictures) forgetCopiesOf(picture);
});

/** Whether one of these pictures is among those that have been laid. */
export function showsAny(laid: readonly Laid[], pictures: ReadonlySet<object>) {
  return laid.some(({ of }) => pictures.has(of));
}

/** The copies of a picture, which are in use again. */
function copiesOf(picture: object) {
  const known = set.copies.get(picture);
  if (known) return known;
  if (set.pixels > MOST) Object.assign(set, { copies: new WeakMap(), older: set.copies, pixels: 0 });
  const copies = set.older.get(picture) ?? [];
  for (const copy of copies) {
    // It would keep all that lay beside it.
    if (copy.cut.width < copy.cut.canvas.width) copy.cut = keepSmallPicture(copy.cut);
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
  const known = copiesOf(picture);
  const index = known.findIndex((copy) => copy.width === box.width && copy.across > 0 === across > 0);
  const last = known[index];
  const isRight = last?.light === light && last.down === down;
  if (last && (isRight || mayStandIn(last, surface, down))) return last;
  // A small one takes less time than the picture itself would.
  const isSmall = isSmallPicture(Math.abs(across) * box.width + 2, down * box.height + 2);
  if (!isSmall && isShown(surface) && performance.now() < restUntil) return;
  const began = performance.now();
  const made = makePicture(() => makeCopy(box, across, down, paint));
  const copy = { ...made, width: box.width, across, down, light };
  const done = performance.now();
  restUntil = 2 * done - began;
  set.pixels += pixelsOf(copy.cut);
  if (last) set.pixels -= pixelsOf(last.cut);
  known[last ? index : known.length] = copy;
  return copy;
}

/** Whether a copy for another zoom or light will do for now. What is drawn to be kept must be right at once. */
function mayStandIn(copy: Copy, surface: Surface, down: number) {
  // Beside the map it is always day, and nothing there is drawn again by itself: a copy from the night would stay.
  if (!isShown(surface) || CUR === DAYENV) return false;
  return performance.now() < restUntil || (isZooming() && isNear(copy.down, down));
}

/** Whether it is seen as it is drawn, and drawn again at once. */
export function isShown(surface: Surface) {
  return surface.canvas.isConnected || FLEETING.has(surface);
}

function isNear(one: number, other: number) {
  return one < 1.8 * other && other < 2.2 * one;
}

/** The light in steps, so that copies last some minutes, and whether the night fades in. */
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
  const surface = isSmall ? smallEasel(size.width, size.height) : newSurface(size.width, size.height);
  surface.setTransform(across, 0, 0, down, -first, -highest);
  surface.imageSmoothingQuality = 'high';
  const hasSnow = showsSnow(() => {
    if (isTwilight()) drawTwilight(surface, (onto) => paint(onto, 0, 0));
    else paint(surface, 0, 0);
  });
  surface.resetTransform();
  surface.globalCompositeOperation = 'source-atop';
  calmWindows(surface, { width, height }, down);
  drawVeil(surface);
  if (CUR.w === 'snow' && !hasSnow) drawSnowCap(surface, down);
  const whole = { canvas: surface.canvas, x: 0, ...size };
  return { cut: isSmall ? keepSmallPicture(whole) : whole, left: first, top: highest };
}

/** Pictures don't show dull weather. */
function drawVeil(surface: Surface) {
  const { night, gray } = CUR;
  const { width, height } = surface.canvas;
  surface.fillStyle = `rgba(60,70,88,${0.2 * gray * (1 - 0.6 * night)})`;
  surface.fillRect(0, 0, width, height);
}

let snow: Surface | undefined;

/** Snow lies along the upper edges of whatever has no page that tells where it lies. */
function drawSnowCap(surface: Surface, scale: number) {
  const { canvas } = surface;
  snow ??= document.createElement('canvas').getContext('2d') as Surface;
  const onto = snow;
  const cap = onto.canvas;
  // Its size empties it, too.
  Object.assign(cap, { width: canvas.width, height: canvas.height });
  onto.drawImage(canvas, 0, 0);
  onto.globalCompositeOperation = 'source-in';
  onto.fillStyle = `rgb(${[246, 250, 255].map((channel) => Math.round(channel * (1 - 0.45 * CUR.night)))})`;
  onto.fillRect(0, 0, cap.width, cap.height);
  onto.globalCompositeOperation = 'destination-out';
  onto.drawImage(canvas, 0, Math.max(1, Math.round(SNOW * scale)));
  surface.drawImage(cap, 0, 0);
}
