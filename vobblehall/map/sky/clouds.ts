import { CUR } from '../light/light.ts';
import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';
import type { View } from '../view/view.ts';
import { bandHeight } from './sky-band.ts';

const WIDTH = 260;
const HEIGHT = 150;
const SHAPES = 5;
/** Clouds that leave on the right return on the left. */
const PATH_LENGTH = 1.45;

const CLOUDS = Array.from({ length: 10 }, (_, cloud) => ({
  x: PATH_LENGTH * ((cloud * 0.618) % 1),
  /** The middle, as a share of the sky's height. Clouds hang into the view from above its upper edge. */
  y: -0.2 + (0.12 * hsh(7, cloud)) / 1000,
  size: 0.45 + (0.45 * hsh(cloud, 13)) / 1000,
  speed: 0.003 + (0.006 * hsh(cloud, 3)) / 1000,
  shape: cloud % SHAPES,
}));

let lit = { light: '', pictures: new Map<number, HTMLCanvasElement>() };

export function clouds7(surface: Surface, view: View) {
  const { cloud, night, gray } = CUR;
  const brightness = Math.max(0.25, 1 - 0.75 * night - 0.35 * gray);
  surface.globalAlpha = (0.72 + 0.25 * cloud) * Math.min(1, brightness + 0.2);
  for (const { x, y, size, speed, shape } of CLOUDS.slice(0, Math.round(2 + 8 * cloud))) {
    const middle = ((x + speed * view.seconds) % PATH_LENGTH) - 0.25;
    const w = WIDTH * size * (1 + 0.2 * cloud);
    const h = 0.85 * HEIGHT * size * (1 + 0.2 * cloud);
    surface.drawImage(cloudInLight(shape), middle * view.width - w / 2, y * bandHeight(view) - h / 2, w, h);
  }
  surface.globalAlpha = 1;
}

/** Repainted after each step in the light. */
function cloudInLight(shape: number) {
  const { night, gray, dusk } = CUR;
  const darkness = Math.min(0.75, 0.75 * night + 0.5 * gray);
  const light = `${darkness.toFixed(1)} ${dusk.toFixed(1)}`;
  if (lit.light !== light) lit = { light, pictures: new Map() };
  const cached = lit.pictures.get(shape);
  if (cached) return cached;
  const surface = cloudSprite(shape);
  const { canvas } = surface;
  surface.globalCompositeOperation = 'source-atop';
  surface.fillStyle = `rgba(26,30,52,${darkness})`;
  surface.fillRect(0, 0, WIDTH, HEIGHT);
  const evening = surface.createLinearGradient(0, 0.4 * HEIGHT, 0, 0.85 * HEIGHT);
  evening.addColorStop(0, `rgba(255,170,120,${0.3 * dusk})`);
  evening.addColorStop(1, `rgba(255,120,90,${0.65 * dusk})`);
  surface.fillStyle = evening;
  surface.fillRect(0, 0, WIDTH, HEIGHT);
  lit.pictures.set(shape, canvas);
  return canvas;
}

export function cloudSprite(shape: number) {
  const surface = document.createElement('canvas').getContext('2d') as Surface;
  surface.canvas.width = WIDTH;
  surface.canvas.height = HEIGHT;
  const puffs = Array.from({ length: 9 }, (_, puff) => {
    const rise = Math.sin((Math.PI * puff) / 8);
    return {
      // Positions that keep each puff within the canvas.
      x: 47 + 21 * puff + (hsh(shape, puff) % 24) - 12,
      y: 96 - rise * (22 + (hsh(puff, shape) % 14)),
      r: 18 + 22 * rise + (hsh(shape + puff, 3) % 8),
    };
  });
  for (const { x, y, r } of puffs) {
    const shade = surface.createRadialGradient(x, y + 6 + 0.35 * r, 0.2 * r, x, y + 6, r);
    shade.addColorStop(0, 'rgb(200,208,222)');
    shade.addColorStop(1, 'rgba(200,208,222,0)');
    puff(surface, shade, x, y + 6, 1.05 * r);
  }
  for (const { x, y, r } of puffs) {
    const light = surface.createRadialGradient(x - 0.3 * r, y - 0.4 * r, 0.1 * r, x, y, r);
    light.addColorStop(0, '#fff');
    light.addColorStop(0.7, 'rgba(246,248,252,.95)');
    light.addColorStop(1, 'rgba(236,240,248,0)');
    puff(surface, light, x, y, r);
  }
  return surface;
}

function puff(surface: Surface, fill: CanvasGradient, x: number, y: number, r: number) {
  surface.fillStyle = fill;
  surface.beginPath();
  surface.arc(x, y, r, 0, 2 * Math.PI);
  surface.fill();
}
