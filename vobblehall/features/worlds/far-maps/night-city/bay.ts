import { glowImg, shine } from '../../../../map/light/glow.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { area, type Surface } from '../../../../map/shapes/paint.ts';
import type { View } from '../../../../map/view/view.ts';
import { onGround, xP } from '../places.ts';
import { AMBER, CYAN, FAR_SHORE, PINK, QUAY, VIOLET } from './places.ts';

const HALF_LENGTH = 130;
const LIGHTS = [PINK, AMBER, CYAN, VIOLET, AMBER] as const;
const SPARKLES = 150;
const WAVES = 420;
/** The height of the quay's wall, in world pixels. */
const WALL = 9;

export function drawBay(surface: Surface, part: Bounds) {
  onGround(surface, () => {
    const water = surface.createLinearGradient(QUAY, 0, FAR_SHORE, 0);
    water.addColorStop(0, '#17386c');
    water.addColorStop(0.12, '#10295a');
    water.addColorStop(0.5, '#0a1b44');
    water.addColorStop(1, '#122b5c');
    surface.fillStyle = water;
    surface.fillRect(QUAY, -HALF_LENGTH, FAR_SHORE - QUAY, 2 * HALF_LENGTH);
  });
  drawWaves(surface, part);
  const [[x0, y0], [x1, y1]] = [xP(QUAY, -HALF_LENGTH), xP(QUAY, HALF_LENGTH)];
  area(surface, '#5a5a86', [x0, y0], [x1, y1], [x1, y1 + WALL], [x0, y0 + WALL]);
  for (let v = -HALF_LENGTH; v < HALF_LENGTH; v += 1.25) {
    const colour = LIGHTS[hsh(Math.round(4 * v), 5) % LIGHTS.length] ?? PINK;
    const [x, y] = xP(QUAY, v);
    const isSeen = x > part.left - 60 && x < part.right + 60 && y > part.top - 160 && y < part.bottom + 60;
    if (!isSeen) continue;
    const long = 70 + (hsh(5, Math.round(4 * v)) % 90);
    shine(surface, glowImg(...colour), 0.5, x, y + WALL + 0.42 * long, 20, long);
  }
}

function drawWaves(surface: Surface, { left, top, right, bottom }: Bounds) {
  surface.lineWidth = 1.2;
  surface.strokeStyle = 'rgba(120,176,255,.13)';
  surface.beginPath();
  for (let wave = 0; wave < WAVES; wave++) {
    const [x, y] = xP(QUAY + 1 + 0.033 * hsh(wave, 17), 0.11 * hsh(17, wave) - 35);
    if (x < left - 30 || x > right + 30 || y < top - 10 || y > bottom + 10) continue;
    const long = 9 + (hsh(wave, wave) % 16);
    surface.moveTo(x - long, y);
    surface.quadraticCurveTo(x, y - 4, x + long, y);
  }
  surface.stroke();
}

export function drawSparkles(surface: Surface, { left, right, top, bottom, seconds }: View) {
  surface.lineWidth = 1.2;
  for (const [index, colour] of [PINK, CYAN, AMBER].entries()) {
    surface.strokeStyle = `rgba(${colour},.5)`;
    surface.beginPath();
    for (let sparkle = index; sparkle < SPARKLES; sparkle += 3) {
      const strength = Math.sin(1.7 * seconds + 1.9 * sparkle);
      if (strength < 0.25) continue;
      const [x, y] = xP(QUAY + 0.6 + (hsh(sparkle, 3) / 1000) ** 2 * 13, 0.046 * hsh(3, sparkle) - 3);
      if (x < left || x > right || y < top || y > bottom) continue;
      surface.moveTo(x - 4.5 * strength, y);
      surface.lineTo(x + 4.5 * strength, y);
    }
    surface.stroke();
  }
}
