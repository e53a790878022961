import type { Rgb } from '../../../map/light/colours.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';

export interface Burst {
  /** In milliseconds since its show began. */
  litAt: number;
  x: number;
  y: number;
  colour: Rgb;
  /** How far each spark flies in its first step, across and down. */
  sparks: readonly (readonly [across: number, down: number])[];
}

/** What the flight of sparks is counted in, in milliseconds. Where they are follows from the time alone. */
const STEP = 1000 / 60;
const DRAG = 0.985;
const GRAVITY = 0.035;
const FADING = 0.012;

/** Where a spark is so many steps after it was lit, seen from its burst. */
function sparkAt([across, down]: Burst['sparks'][number], steps: number) {
  return [(across * (1 - DRAG ** steps)) / (1 - DRAG), down * steps + (GRAVITY * steps ** 2) / 2] as const;
}

/** Draws a burst as it is so many milliseconds after it was lit: a flash, and sparks with short trails. */
export function drawBurst(surface: CanvasRenderingContext2D, { x, y, colour, sparks }: Burst, age: number) {
  const steps = age / STEP;
  const life = 1 - FADING * steps;
  if (life <= 0) return;
  surface.globalAlpha = 1;
  shine(surface, glowImg(...colour), 0.75 * life ** 3, x, y, 340, 340);
  surface.globalCompositeOperation = 'lighter';
  surface.strokeStyle = `rgb(${colour})`;
  surface.lineCap = 'round';
  for (const [width, strength, trail] of [
    [2, 0.55, 9],
    [4.2, 1, 0.1],
  ] as const) {
    surface.globalAlpha = strength * life;
    surface.lineWidth = width;
    surface.beginPath();
    for (const spark of sparks) {
      const [fromX, fromY] = sparkAt(spark, Math.max(0, steps - trail));
      const [toX, toY] = sparkAt(spark, steps);
      surface.moveTo(x + fromX, y + fromY);
      surface.lineTo(x + toX, y + toY);
    }
    surface.stroke();
  }
}
