import { blend, css, type Rgb } from '../light/colours.ts';
import { glowImg } from '../light/glow.ts';
import { CUR } from '../light/light.ts';
import { hsh } from '../plots/hash.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';

const STARS = Array.from({ length: 90 }, (_, star) => ({
  x: hsh(star, 11) / 1000,
  y: hsh(11, star) / 1000,
  phase: (6 * hsh(star, 5)) / 1000,
  size: star % 7 ? 1.2 : 2,
}));
const MOON = 11;
/** How far the sun's light reaches down, in CSS pixels. */
const SUN = 72;

/** How far the sky reaches down, in CSS pixels. */
export function bandHeight({ height }: View) {
  return Math.min(90, 0.14 * height);
}

/** Sky and sun as they lie on the screen: copying them takes a fraction of the time of a gradient. */
let kept: { surface: Surface; key: string } | undefined;

/** The sky in the colours of the hour, with its stars, the sun or the moon. */
export function drawBand(surface: Surface, view: View) {
  const { night, day, dusk, gray, cloud, sunX } = CUR;
  const { width, sharpness } = view;
  const height = bandHeight(view);
  const light = [night, day, dusk, gray, cloud, sunX].map((part) => part.toFixed(2));
  const key = [width, height, sharpness, ...light].join();
  if (kept?.key !== key) {
    kept = { surface: kept?.surface ?? newSurface(1, 1), key };
    paintSky(kept.surface, view, height);
  }
  surface.save();
  surface.resetTransform();
  surface.drawImage(kept.surface.canvas, 0, 0);
  surface.restore();
  if (night > 0.2) drawStars(surface, view, height);
  if (night > 0.3) drawMoon(surface, view, height);
}

function paintSky(surface: Surface, view: View, height: number) {
  const { night, dusk, gray } = CUR;
  const { width, sharpness } = view;
  const { canvas } = surface;
  // Its size empties it, too.
  canvas.width = Math.ceil(width * sharpness);
  canvas.height = Math.ceil(Math.max(height, SUN) * sharpness);
  surface.scale(sharpness, sharpness);
  const { top, bottom } = skyColours();
  const strength = Math.max(night, 0.6 * dusk, 0.5 * gray);
  const sky = surface.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, css(top, 0.15 + 0.85 * strength));
  sky.addColorStop(0.6, css(bottom, 0.6 * strength));
  sky.addColorStop(1, css(bottom, 0));
  surface.fillStyle = sky;
  surface.fillRect(0, 0, width, height);
  drawSun(surface, view);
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

/** How much of the sun, the moon and the stars the clouds let through: nothing in the rain. */
function openSky() {
  return Math.min(1, Math.max(0, 1.2 - 1.4 * CUR.cloud));
}

function drawStars(surface: Surface, { width, seconds }: View, height: number) {
  const brightness = (CUR.night - 0.2) * openSky();
  surface.fillStyle = '#fff';
  for (const { x, y, phase, size } of STARS) {
    surface.globalAlpha = brightness * (0.55 + 0.45 * Math.sin(1.5 * seconds + phase)) * (1 - 0.7 * y);
    surface.fillRect(x * width, 0.8 * y * height, size, size);
  }
  surface.globalAlpha = 1;
}

/** Only its lower half looks in. */
function drawSun(surface: Surface, { width }: View) {
  const { day, sunX } = CUR;
  const strength = day * openSky();
  if (strength <= 0.05) return;
  const x = sunX * width;
  surface.globalAlpha = 0.9 * strength;
  surface.drawImage(glowImg(255, 238, 190), x - 75, -78, 150, 150);
  surface.globalAlpha = strength;
  surface.fillStyle = '#fff8d2';
  surface.beginPath();
  surface.arc(x, -3, 13, 0, 2 * Math.PI);
  surface.fill();
  surface.globalAlpha = 1;
}

function drawMoon(surface: Surface, { width }: View, height: number) {
  const x = (0.95 - 0.9 * CUR.sunX) * width;
  const y = 0.36 * height;
  const strength = Math.min(1, 1.3 * (CUR.night - 0.3)) * openSky();
  surface.globalAlpha = 0.35 * strength;
  surface.drawImage(glowImg(190, 205, 255), x - 44, y - 44, 88, 88);
  surface.globalAlpha = strength;
  surface.fillStyle = '#f2f0ff';
  surface.beginPath();
  // A crescent lies between two circles, the second one being a little up and to the right.
  surface.arc(x, y, MOON, 0.55, 4.7);
  surface.arc(x + 5, y - 3, 9.6, 4.05, 1.2, true);
  surface.fill();
  surface.globalAlpha = 1;
}
