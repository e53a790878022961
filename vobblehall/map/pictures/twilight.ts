import { CUR, inLight } from '../light/light.ts';
import type { Surface } from '../shapes/paint.ts';

type Tint = readonly [red: number, green: number, blue: number];

/** What a low sun leaves of a picture's colours on the side that it shines on, and what the sky leaves on the other. */
const SUNNY: Tint = [1.06, 0.78, 0.54];
const SHADY: Tint = [0.46, 0.45, 0.75];
/** What is left of them shortly before the night, or under a thundercloud. */
const DIM: Tint = [0.55, 0.6, 0.8];

let scratch: Surface | undefined;

/** Whether things look neither as by day nor as by night. */
export function isTwilight() {
  const { night, dusk } = CUR;
  return dusk > 0.03 || (night > 0.03 && night < 0.97);
}

/**
 * Draws a picture as it looks at dusk: by day, warm towards the sun and cool on its other side, with more and more of the
 * lights that it has by night.
 */
export function drawTwilight(surface: Surface, paint: (surface: Surface) => void) {
  const lie = surface.getTransform();
  const day = lookAt(0, surface.canvas, lie, paint);
  const night = lookAt(1, surface.canvas, lie, paint);
  mix(day, night.data, lie);
  surface.putImageData(day, 0, 0);
}

/** The pixels of a picture by day, or by night. */
function lookAt(
  night: 0 | 1,
  { width, height }: HTMLCanvasElement,
  lie: DOMMatrix,
  paint: (surface: Surface) => void,
) {
  scratch ??= document.createElement('canvas').getContext('2d', { willReadFrequently: true }) as Surface;
  const onto = scratch;
  // It only grows, as making one takes longer than to draw on it.
  if (onto.canvas.width < width || onto.canvas.height < height)
    Object.assign(onto.canvas, {
      width: Math.max(width, onto.canvas.width),
      height: Math.max(height, onto.canvas.height),
    });
  onto.resetTransform();
  onto.clearRect(0, 0, width, height);
  onto.setTransform(lie);
  onto.imageSmoothingQuality = 'high';
  inLight({ ...CUR, day: 1 - night, night, dusk: 0 }, () => paint(onto));
  return onto.getImageData(0, 0, width, height);
}

/** Turns the picture by day into that at dusk; it stands on the point (e, f) of its surface. */
function mix({ data: day, width }: ImageData, night: Uint8ClampedArray, { d: scale, e, f }: DOMMatrix) {
  const tints = tintsAcross(width, e);
  const nightfall = rise(0.3, 1, CUR.night);
  const lamps = rise(0, 0.45, CUR.night);
  for (let start = 0; start < day.length; start += 4) {
    const [dayAlpha, nightAlpha] = [day[start + 3] as number, night[start + 3] as number];
    if (!dayAlpha && !nightAlpha) continue;
    const x = (start / 4) % width;
    // What is brighter by night than a wall in the dark is a light.
    const light = (night[start] as number) * nightAlpha - 0.6 * (day[start] as number) * dayAlpha;
    let share = nightfall;
    if (light > 5100) {
      const y = Math.floor(start / 4 / width);
      const isLit = rise(-0.3, 0.3, 1.6 * lamps - 0.3 - patience((x - e) / scale, (y - f) / scale));
      share += (1 - share) * isLit * Math.min(1, (light - 5100) / 15300);
    }
    const [byDay, byNight] = [dayAlpha * (1 - share), nightAlpha * share];
    const alpha = byDay + byNight;
    for (let channel = 0; channel < 3; channel++) {
      const colour = (day[start + channel] as number) * (tints[3 * x + channel] as number);
      day[start + channel] = (colour * byDay + (night[start + channel] as number) * byNight) / alpha;
    }
    day[start + 3] = alpha;
  }
}

/** How long people behind a window wait until they light their lamp, 0 to 1. */
function patience(x: number, y: number) {
  return 0.5 + 0.5 * Math.sin(0.45 * x + 0.8 * Math.sin(0.2 * y)) * Math.cos(0.31 * y);
}

/** Red, green and blue for every column of a picture whose middle, where two walls meet, is at `middle`. */
function tintsAcross(width: number, middle: number) {
  const { night, dusk, sunX } = CUR;
  const tints = new Float32Array(3 * width);
  // At noon the sun shines on both sides alike, and still there is an edge.
  const edge = 0.2 * width * (sunX < 0.5 ? -1 : 1);
  for (let x = 0; x < width; x++) {
    const sunny = rise(-1, 1, (x - middle) / edge);
    for (const [channel, shady] of SHADY.entries()) {
      const low = shady + ((SUNNY[channel] ?? 0) - shady) * sunny;
      const dim = 1 + ((DIM[channel] ?? 0) - 1) * night;
      tints[3 * x + channel] = dim + (low - dim) * dusk;
    }
  }
  return tints;
}

/** From 0 at `from` to 1 at `to`, with a soft beginning and end. */
function rise(from: number, to: number, value: number) {
  const share = Math.min(1, Math.max(0, (value - from) / (to - from)));
  return share * share * (3 - 2 * share);
}
