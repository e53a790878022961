import type { Rgb } from '../../../map/light/colours.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';

export interface Burst {
  /** Milliseconds since the start of the show. */
  litAt: number;
  x: number;
  y: number;
  colour: Rgb;
  /** How far each spark flies in its first step. */
  sparks: readonly (readonly [across: number, down: number])[];
}

/** The length of a step in milliseconds. The sparks only depend on the time, and not on the frame rate. */
const STEP_MS = 1000 / 60;
const DRAG = 0.985;
const GRAVITY = 0.035;
const FADE_PER_STEP = 0.012;

function sparkAt([across, down]: Burst['sparks'][number], steps: number) {
  return [(across * (1 - DRAG ** steps)) / (1 - DRAG), down * steps + (GRAVITY * steps ** 2) / 2] as const;
}

/** Draws a flash, and sparks with short trails. `age` is in milliseconds. */
export function drawBurst(surface: CanvasRenderingContext2D, { x, y, colour, sparks }: Burst, age: number) {
  const steps = age / STEP_MS;
  const life = 1 - FADE_PER_STEP * steps;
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
