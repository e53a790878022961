import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';

const FLAKES = Array.from({ length: 240 }, (_, flake) => ({
  x: hsh(flake, 23) / 1000,
  y: hsh(23, flake) / 1000,
  z: ((flake * 7) % 240) / 240,
  phase: (6 * hsh(flake, 29)) / 1000,
}));
const MAX_FLAKE_SIZE = 3;

export function drawSnow(surface: Surface, { width, height, seconds }: View) {
  surface.fillStyle = '#fff';
  for (const { x, y, z, phase } of FLAKES) {
    const fallen = y + (seconds * (24 + 96 * z)) / height;
    const sway = Math.sin(1.1 * seconds + phase) * (8 + 14 * z) + 12 * seconds;
    const across = (((x + 0.618 * Math.floor(fallen)) % 1) * width + sway) % width;
    surface.globalAlpha = 0.35 + 0.6 * z;
    surface.beginPath();
    surface.arc(
      across,
      (fallen % 1) * (height + 2 * MAX_FLAKE_SIZE) - MAX_FLAKE_SIZE,
      0.6 + 2.2 * z,
      0,
      2 * Math.PI,
    );
    surface.fill();
  }
  surface.globalAlpha = 1;
}
