import { CUR, inLight } from '../light/light.ts';
import type { Surface } from '../shapes/paint.ts';

type Tint = readonly [red: number, green: number, blue: number];

/** Tints at dusk, for the sides towards the sun and away from it. */
const SUNNY: Tint = [1.06, 0.78, 0.54];
const SHADY: Tint = [0.46, 0.45, 0.75];
/** The tint just before night, or during a thunderstorm. */
const DIM: Tint = [0.55, 0.6, 0.8];

let scratch: Surface | undefined;

/** Whether neither the day nor the night picture fits. */
export function isTwilight() {
  const { night, dusk } = CUR;
  return dusk > 0.03 || (night > 0.03 && night < 0.97);
}

/** Draws a picture at dusk: its day picture tinted, with more and more lights from its night picture. */
export function drawTwilight(surface: Surface, paint: (surface: Surface) => void) {
  const transform = surface.getTransform();
  const day = pixelsOf(0, surface.canvas, transform, paint);
  const night = pixelsOf(1, surface.canvas, transform, paint);
  mix(day, night.data, transform);
  surface.putImageData(day, 0, 0);
}

/** Returns the pixels by day or by night. */
function pixelsOf(
  night: 0 | 1,
  { width, height }: HTMLCanvasElement,
  transform: DOMMatrix,
  paint: (surface: Surface) => void,
) {
  scratch ??= document.createElement('canvas').getContext('2d', { willReadFrequently: true }) as Surface;
  const onto = scratch;
  // Only grows, as resizing takes longer than drawing.
  if (onto.canvas.width < width || onto.canvas.height < height)
    Object.assign(onto.canvas, {
      width: Math.max(width, onto.canvas.width),
      height: Math.max(height, onto.canvas.height),
    });
  onto.resetTransform();
  onto.clearRect(0, 0, width, height);
  onto.setTransform(transform);
  onto.imageSmoothingQuality = 'high';
  inLight({ ...CUR, day: 1 - night, night, dusk: 0 }, () => paint(onto));
  return onto.getImageData(0, 0, width, height);
}

/** Blends `night` into `day`. (e, f) is the point that the picture stands on. */
function mix({ data: day, width }: ImageData, night: Uint8ClampedArray, { d: scale, e, f }: DOMMatrix) {
  const tints = tintsAcross(width, e);
  const nightfall = rise(0.3, 1, CUR.night);
  const lamps = rise(0, 0.45, CUR.night);
  for (let start = 0; start < day.length; start += 4) {
    const [dayAlpha, nightAlpha] = [day[start + 3] as number, night[start + 3] as number];
    if (!dayAlpha && !nightAlpha) continue;
    const x = (start / 4) % width;
    // Pixels that are brighter at night than a dark wall are lights.
    const light = (night[start] as number) * nightAlpha - 0.6 * (day[start] as number) * dayAlpha;
    let share = nightfall;
    if (light > 5100) {
      const y = Math.floor(start / 4 / width);
      const isLit = rise(-0.3, 0.3, 1.6 * lamps - 0.3 - lightingTime((x - e) / scale, (y - f) / scale));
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

/** When a window is lit, from 0 to 1, so that not all turn on at once. */
function lightingTime(x: number, y: number) {
  return 0.5 + 0.5 * Math.sin(0.45 * x + 0.8 * Math.sin(0.2 * y)) * Math.cos(0.31 * y);
}

/** The tint of each column. Two walls meet in the `middle`. */
function tintsAcross(width: number, middle: number) {
  const { night, dusk, sunX } = CUR;
  const tints = new Float32Array(3 * width);
  // Even at noon, the two walls differ.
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

/** A smooth step. */
function rise(from: number, to: number, value: number) {
  const share = Math.min(1, Math.max(0, (value - from) / (to - from)));
  return share * share * (3 - 2 * share);
}
