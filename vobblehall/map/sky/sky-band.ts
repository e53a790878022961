import { blend, css, type Rgb } from '../light/colours.ts';
import { glowImg } from '../light/glow.ts';
import { CUR } from '../light/light.ts';
import { hsh } from '../plots/hash.ts';
import { newSurface, type Surface, spot } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';

const STARS = Array.from({ length: 90 }, (_, star) => ({
  x: hsh(star, 11) / 1000,
  y: hsh(11, star) / 1000,
  phase: (6 * hsh(star, 5)) / 1000,
  size: star % 7 ? 1.4 : 2,
}));
const MOON = 11;
const SUN = 13;
/** The radius of the light around the sun. */
const SUNSHINE = 60;

/** The height of the sky in CSS pixels. */
export function bandHeight({ height }: View) {
  return Math.min(90, 0.14 * height);
}

/** Cached, as copying takes a fraction of the time of a gradient. */
let cached: { surface: Surface; key: string } | undefined;

/** Draws the sky with stars, sun or moon along the upper edge. By day it is almost transparent. */
export function drawBand(surface: Surface, view: View) {
  const { night, day, dusk, gray, sunX } = CUR;
  const { width, sharpness } = view;
  const height = bandHeight(view);
  const key = [
    width,
    height,
    sharpness,
    ...[night, day, dusk, gray, sunX].map((part) => part.toFixed(2)),
  ].join();
  if (cached?.key !== key) {
    cached = { surface: cached?.surface ?? newSurface(1, 1), key };
    paintSky(cached.surface, view, height);
  }
  surface.save();
  surface.resetTransform();
  surface.drawImage(cached.surface.canvas, 0, 0);
  surface.restore();
  drawStars(surface, view, height);
}

function paintSky(surface: Surface, { width, sharpness }: View, height: number) {
  const { canvas } = surface;
  // Setting the size also clears the canvas.
  canvas.width = Math.ceil(width * sharpness);
  canvas.height = Math.ceil(height * sharpness);
  surface.scale(sharpness, sharpness);
  const { night, dusk, gray } = CUR;
  const { top, bottom } = skyColours();
  const strength = Math.max(night, 0.6 * dusk, 0.5 * gray);
  const sky = surface.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, css(top, 0.15 + 0.85 * strength));
  sky.addColorStop(0.6, css(bottom, 0.6 * strength));
  sky.addColorStop(1, css(bottom, 0));
  surface.fillStyle = sky;
  surface.fillRect(0, 0, width, height);
  drawSun(surface, width);
  drawMoon(surface, width, height);
}

function skyColours() {
  const { day, night, dusk, gray } = CUR;
  const dull = (one: Rgb, other: Rgb) => blend(one, other, night);
  const top = blend(blend([8, 12, 38], [80, 170, 240], day), [255, 120, 80], 0.55 * dusk);
  const bottom = blend(blend([30, 34, 80], [185, 225, 255], day), [255, 190, 120], 0.7 * dusk);
  return {
    top: blend(top, dull([120, 128, 140], [30, 32, 40]), gray),
    bottom: blend(bottom, dull([170, 175, 185], [40, 42, 52]), gray),
  };
}

function drawStars(surface: Surface, { width, seconds }: View, height: number) {
  const brightness = (CUR.night - 0.2) * (1 - CUR.gray);
  if (brightness <= 0) return;
  surface.fillStyle = '#fff';
  for (const { x, y, phase, size } of STARS) {
    surface.globalAlpha = brightness * (0.5 + 0.5 * Math.sin(1.5 * seconds + phase));
    surface.fillRect(x * width, 0.8 * y * height, size, size);
  }
  surface.globalAlpha = 1;
}

/** Only the lower half of the sun is below the upper edge. */
function drawSun(surface: Surface, width: number) {
  const { day, gray, sunX } = CUR;
  if (day <= 0.05) return;
  const [x, y] = [sunX * width, -3];
  surface.globalAlpha = 0.9 * day * (1 - 0.8 * gray);
  surface.drawImage(glowImg(255, 250, 220), x - SUNSHINE, y - SUNSHINE, 2 * SUNSHINE, 2 * SUNSHINE);
  surface.globalAlpha = day * (1 - 0.85 * gray);
  spot(surface, '#fff8d2', x, y, SUN);
  surface.globalAlpha = 1;
}

function drawMoon(surface: Surface, width: number, height: number) {
  const { night, gray, sunX } = CUR;
  if (night <= 0.3) return;
  const [x, y] = [(0.95 - 0.9 * sunX) * width, 0.32 * height];
  const strength = Math.min(1, 1.3 * (night - 0.3)) * (1 - 0.7 * gray);
  surface.globalAlpha = 0.35 * strength;
  surface.drawImage(glowImg(190, 205, 255), x - 44, y - 44, 88, 88);
  surface.globalAlpha = strength;
  surface.fillStyle = '#f0f0ff';
  surface.beginPath();
  // A crescent is the area between two circles. The second one is shifted up and to the right.
  surface.arc(x, y, MOON, 0.55, 4.7);
  surface.arc(x + 5, y - 3, 9.6, 4.05, 1.2, true);
  surface.fill();
  surface.globalAlpha = 1;
}
