import { glowImg } from '../light/glow.ts';
import { CUR } from '../light/light.ts';
import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';

/** The size of the texture, which is stretched over the screen. Fog has no edges that would reveal that. */
const WIDTH = 320;
const HEIGHT = 120;
const BANKS = 14;

let banks: HTMLCanvasElement | undefined;

export function drawFog(surface: Surface, { width, height, seconds }: View) {
  surface.globalAlpha = 0.75 - 0.45 * CUR.night;
  for (const [speed, y] of [
    [14, -0.1],
    [-9, 0.3],
  ] as const) {
    const shift = (((seconds * speed) / width) % 2) - (speed > 0 ? 2 : 0);
    for (const left of [shift, shift + 2])
      surface.drawImage(bank(), left * width, y * height, 2 * width, 0.8 * height);
  }
  surface.globalAlpha = 1;
}

/** A texture that repeats without a seam. */
function bank() {
  if (banks) return banks;
  banks = document.createElement('canvas');
  banks.width = WIDTH;
  banks.height = HEIGHT;
  const surface = banks.getContext('2d') as Surface;
  surface.globalAlpha = 0.5;
  for (let index = 0; index < BANKS; index++) {
    const [w, h] = [70 + hsh(index, 41) / 10, 26 + hsh(41, index) / 40];
    const x = (index / BANKS) * WIDTH;
    const y = (HEIGHT - h) * (hsh(index, 43) / 1000);
    for (const left of [x - WIDTH, x, x + WIDTH])
      surface.drawImage(glowImg(228, 233, 240), left - w / 2, y, w, h);
  }
  return banks;
}
