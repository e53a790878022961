import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';

/** From far to near. `z` is 1 for the nearest. */
const DROPS = Array.from({ length: 320 }, (_, drop) => ({
  x: hsh(drop, 17) / 1000,
  y: hsh(17, drop) / 1000,
  z: ((drop * 7) % 320) / 320,
}));
const LAYERS = [0, 1, 2];
/** The duration of a splash in seconds. */
const SPLASH = 0.4;

export function drawRain(surface: Surface, view: View, isStorm: boolean) {
  drawSplashes(surface, view, isStorm ? 70 : 40);
  const drops = DROPS.slice(0, isStorm ? 320 : 200);
  for (const layer of LAYERS) {
    surface.beginPath();
    for (const drop of drops) if (Math.floor(3 * drop.z) === layer) addDrop(surface, view, drop, isStorm);
    surface.lineWidth = 0.6 + 0.45 * layer;
    surface.strokeStyle = `rgba(205,220,255,${0.18 + 0.14 * layer})`;
    surface.stroke();
  }
}

function addDrop(
  surface: Surface,
  { width, height, seconds }: View,
  { x, y, z }: (typeof DROPS)[number],
  isStorm: boolean,
) {
  const slant = isStorm ? 0.35 : 0.2;
  const length = (isStorm ? 14 : 8) + 16 * z;
  const distance = height + length;
  const fallen = y * distance + seconds * (600 + 840 * z);
  const down = fallen % distance;
  // Each drop falls in another place every time.
  const start = ((x + 0.618 * Math.floor(fallen / distance)) % 1) * (width + slant * height);
  surface.moveTo(start - slant * down, down);
  surface.lineTo(start - slant * (down - length), down - length);
}

function drawSplashes(surface: Surface, { width, height, seconds }: View, count: number) {
  surface.strokeStyle = '#dce6ff';
  surface.lineWidth = 0.9;
  for (let splash = 0; splash < count; splash++) {
    const time = seconds / SPLASH + splash / count;
    const age = time % 1;
    const times = Math.floor(time) % 997;
    const x = (hsh(splash, times) / 1000) * width;
    const y = (0.08 + (0.92 * hsh(times, splash)) / 1000) * height;
    surface.globalAlpha = 0.5 * (1 - age);
    surface.beginPath();
    surface.ellipse(x, y, 1 + 6 * age, 0.5 + 3 * age, 0, 0, 2 * Math.PI);
    surface.stroke();
  }
  surface.globalAlpha = 1;
}
