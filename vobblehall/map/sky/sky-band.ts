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
  size: star % 7 ? 1.2 : 2,
}));
const MOON = 11;
const SUN = 11;
/** The end of the land, as a share of the band. */
export const HORIZON = 0.3;
/** The zoom from which there is no sky, and the part of the haze that remains then. */
const NEAR = 0.85;
const TRACE = 0.3;

/** The height of the sky with the haze below it, in CSS pixels. */
export function bandHeight({ height }: View) {
  return Math.min(180, 0.22 * height);
}

/** How much of the sky is visible: all of it when zoomed out, nothing when zoomed in. */
export function skySeen({ zoom }: View) {
  return Math.min(1, Math.max(0, NEAR - zoom) / 0.15);
}

/** Cached, as copying takes a fraction of the time of a gradient. */
let kept: { surface: Surface; key: string } | undefined;

/** Draws the sky with stars, sun or moon. The land below it fades into the haze. */
export function drawBand(surface: Surface, view: View) {
  const { night, day, dusk, gray, cloud, sunX } = CUR;
  const { width, sharpness } = view;
  const height = bandHeight(view);
  const light = [night, day, dusk, gray, cloud, sunX, skySeen(view)].map((part) => part.toFixed(2));
  const key = [width, height, sharpness, ...light].join();
  if (kept?.key !== key) {
    kept = { surface: kept?.surface ?? newSurface(1, 1), key };
    paintSky(kept.surface, view, height);
  }
  surface.save();
  surface.resetTransform();
  surface.drawImage(kept.surface.canvas, 0, 0);
  surface.restore();
  drawStars(surface, view, height);
}

function paintSky(surface: Surface, view: View, height: number) {
  const { width, sharpness } = view;
  const { canvas } = surface;
  // Setting the size also clears the canvas.
  canvas.width = Math.ceil(width * sharpness);
  canvas.height = Math.ceil(height * sharpness);
  surface.scale(sharpness, sharpness);
  const { top, bottom } = skyColours();
  const seen = TRACE + (1 - TRACE) * skySeen(view);
  const sky = surface.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, css(top, seen));
  sky.addColorStop(HORIZON, css(bottom, seen));
  // Denser in the distance, and without an edge.
  for (const near of [0.2, 0.4, 0.6, 0.8, 1])
    sky.addColorStop(HORIZON + (1 - HORIZON) * near, css(bottom, seen * (1 - near) ** 2 * (1 + 1.6 * near)));
  surface.fillStyle = sky;
  surface.fillRect(0, 0, width, height);
  drawSun(surface, view, height);
  drawMoon(surface, view, height);
}

function skyColours() {
  const { day, night, dusk } = CUR;
  const gray = Math.max(CUR.gray, 1 - openSky());
  const dull = (one: Rgb, other: Rgb) => blend(one, other, night);
  const top = blend(blend([8, 12, 38], [96, 176, 238], day), [196, 120, 130], 0.6 * dusk);
  const bottom = blend(blend([34, 42, 88], [214, 235, 250], day), [255, 196, 140], 0.8 * dusk);
  return {
    top: blend(top, dull([142, 154, 172], [30, 32, 40]), gray),
    bottom: blend(bottom, dull([204, 211, 221], [40, 42, 52]), gray),
  };
}

/** How much of the sun, the moon and the stars is visible through the clouds. */
function openSky() {
  return Math.min(1, Math.max(0, 1.2 - 1.4 * CUR.cloud));
}

function drawStars(surface: Surface, view: View, height: number) {
  const brightness = (CUR.night - 0.2) * openSky() * skySeen(view) ** 4;
  if (brightness < 0.05) return;
  surface.fillStyle = '#fff';
  for (const { x, y, phase, size } of STARS) {
    surface.globalAlpha = brightness * (0.55 + 0.45 * Math.sin(1.5 * view.seconds + phase)) * (1 - 0.8 * y);
    surface.fillRect(x * view.width, y * HORIZON * height, size, size);
  }
  surface.globalAlpha = 1;
}

function drawSun(surface: Surface, view: View, height: number) {
  const { day, sunX } = CUR;
  const strength = day * openSky() * skySeen(view) ** 4;
  if (strength <= 0.15) return;
  const [x, y] = [sunX * view.width, 0.5 * HORIZON * height];
  surface.globalAlpha = 0.8 * strength;
  surface.drawImage(glowImg(255, 240, 200), x - 1.5 * height, y - 0.4 * height, 3 * height, 0.8 * height);
  surface.globalAlpha = strength;
  surface.drawImage(glowImg(255, 248, 214), x - 3 * SUN, y - 3 * SUN, 6 * SUN, 6 * SUN);
  spot(surface, '#fffbe6', x, y, SUN);
  surface.globalAlpha = 1;
}

function drawMoon(surface: Surface, view: View, height: number) {
  const strength = Math.min(1, 1.3 * (CUR.night - 0.3)) * openSky() * skySeen(view) ** 4;
  if (strength <= 0.05) return;
  const [x, y] = [(0.95 - 0.9 * CUR.sunX) * view.width, 0.5 * HORIZON * height];
  surface.globalAlpha = 0.35 * strength;
  surface.drawImage(glowImg(190, 205, 255), x - 44, y - 44, 88, 88);
  surface.globalAlpha = strength;
  surface.fillStyle = '#f2f0ff';
  surface.beginPath();
  // A crescent is the area between two circles. The second one is shifted up and to the right.
  surface.arc(x, y, MOON, 0.55, 4.7);
  surface.arc(x + 5, y - 3, 9.6, 4.05, 1.2, true);
  surface.fill();
  surface.globalAlpha = 1;
}
