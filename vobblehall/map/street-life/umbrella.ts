import { isWet } from '../light/light.ts';
import { drawCached } from '../pictures/cached-sprites.ts';
import { area, line, type Surface } from '../shapes/paint.ts';

const UMBRELLAS = ['#d8342f', '#2f74d0', '#f2b632', '#2f9c6a', '#8b5cf6', '#ec6aa5'].map((colour) => ({
  colour,
}));
export type Umbrella = (typeof UMBRELLAS)[number];

const BOX = { left: -7, top: -8, width: 16, height: 15 };

/** Eight in ten people have an umbrella, always the same one. `h` is a hash of the person. */
export function umbrellaOf(h: number): Umbrella | undefined {
  return isWet() && h % 10 < 8 ? UMBRELLAS[h % UMBRELLAS.length] : undefined;
}

export function drawUmbrella(surface: Surface, x: number, y: number, umbrella: Umbrella) {
  drawCached(surface, umbrella, BOX, x, y, (onto, left, top) => paint(onto, left, top, umbrella.colour));
}

function paint(surface: Surface, x: number, y: number, colour: string) {
  line(surface, '#4b3a2a', 0.6, [x + 1, y + 5], [x + 1, y - 5]);
  surface.fillStyle = colour;
  surface.beginPath();
  surface.ellipse(x + 1, y - 1.4, 6.6, 4.6, 0, Math.PI, 2 * Math.PI);
  surface.ellipse(x + 1, y - 1.4, 6.6, 1.4, 0, 0, Math.PI);
  surface.fill();
  area(surface, 'rgba(255,255,255,.28)', [x - 3.2, y - 1.6], [x + 1, y - 6], [x - 0.6, y - 1]);
}
