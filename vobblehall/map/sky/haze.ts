import { blend, css, type Rgb } from '../light/colours.ts';
import type { Weather } from '../light/environment.ts';
import { CUR } from '../light/light.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';
import { drawFog } from './fog.ts';

/** The colour by day and by night, and the density at the upper and lower edge of the screen. */
const HAZES: Partial<Record<Weather, { day: Rgb; night: Rgb; far: number; near: number }>> = {
  rain: { day: [58, 74, 104], night: [14, 18, 40], far: 0.34, near: 0.12 },
  storm: { day: [26, 32, 66], night: [8, 10, 34], far: 0.42, near: 0.06 },
  snow: { day: [226, 236, 252], night: [60, 72, 112], far: 0.3, near: 0.05 },
  fog: { day: [222, 227, 236], night: [86, 94, 120], far: 0.6, near: 0.1 },
};

/** The light of a low sun, near it and half a screen away. Only brightens what isn't black. */
const LOW_SUN: Rgb = [100, 52, 14];
const AWAY: Rgb = [50, 24, 6];
const DARK: Rgb = [0, 0, 0];

/** Cached, as copying takes a quarter of the time of a gradient. */
let sunlight: { surface: Surface; key: string } | undefined;

export function drawLowSun(surface: Surface) {
  if (CUR.dusk < 0.05) return;
  const { width, height } = surface.canvas;
  const key = [width, height, CUR.dusk.toFixed(2), CUR.sunX.toFixed(2)].join();
  if (sunlight?.key !== key) {
    sunlight = { surface: sunlight?.surface ?? newSurface(1, 1), key };
    paintSunlight(sunlight.surface, width, height);
  }
  surface.save();
  surface.resetTransform();
  surface.globalCompositeOperation = 'color-dodge';
  surface.drawImage(sunlight.surface.canvas, 0, 0);
  surface.restore();
}

function paintSunlight(surface: Surface, width: number, height: number) {
  Object.assign(surface.canvas, { width, height });
  const x = CUR.sunX * width;
  const light = surface.createRadialGradient(x, 0, 0, x, 0, 1.1 * Math.max(width, height));
  for (const [at, colour] of [LOW_SUN, AWAY, DARK].entries())
    light.addColorStop(at / 2, css(blend(DARK, colour, CUR.dusk), 1));
  surface.fillStyle = light;
  surface.fillRect(0, 0, width, height);
}

export function drawHaze(surface: Surface, view: View) {
  const haze = HAZES[CUR.w];
  if (!haze) return;
  const { width, height, sharpness } = view;
  surface.save();
  surface.setTransform(sharpness, 0, 0, sharpness, 0, 0);
  const colour = blend(haze.day, haze.night, CUR.night);
  const air = surface.createLinearGradient(0, 0, 0, height);
  air.addColorStop(0, css(colour, haze.far));
  air.addColorStop(0.55, css(colour, haze.near + 0.25 * (haze.far - haze.near)));
  air.addColorStop(1, css(colour, haze.near));
  surface.fillStyle = air;
  surface.fillRect(0, 0, width, height);
  if (CUR.w === 'fog') drawFog(surface, view);
  surface.restore();
}
