import { withSky } from '../../../map/light/evening.ts';
import { CUR } from '../../../map/light/light.ts';
import { area, type Surface } from '../../../map/shapes/paint.ts';
import type { Size } from '../play-window.ts';
import { drawShore, drawSky, HORIZON, lightAt, VIEWS, type View } from './far-shore.ts';
import type { Water } from './spots.ts';

export function drawWater(surface: Surface, size: Size, water: Water, seconds: number) {
  const view = VIEWS[water];
  drawSky(surface, size);
  drawShore(surface, size, view, seconds);
  drawSurface(surface, size, view, seconds);
}

function drawSurface(surface: Surface, { wide, high }: Size, { far, near }: View, seconds: number) {
  const top = HORIZON * high;
  const water = surface.createLinearGradient(0, top, 0, high);
  water.addColorStop(0, withSky(far, '#f0a884', '#3a4a80'));
  water.addColorStop(0.3, withSky(mixColours(far, near), '#a5708a', '#22305f'));
  water.addColorStop(1, withSky(near, '#3d4f7e', '#0d1a3c'));
  surface.fillStyle = water;
  surface.fillRect(0, top, wide, high - top);
  drawWaves(surface, { wide, high }, seconds);
  drawGlitter(surface, { wide, high }, seconds);
}

function mixColours(one: string, other: string) {
  const parts = [1, 3, 5].map((at) => {
    const [a, b] = [one, other].map((colour) => Number.parseInt(colour.slice(at, at + 2), 16));
    return Math.round(((a ?? 0) + (b ?? 0)) / 2)
      .toString(16)
      .padStart(2, '0');
  });
  return `#${parts.join('')}`;
}

function drawWaves(surface: Surface, { wide, high }: Size, seconds: number) {
  surface.lineCap = 'round';
  for (let row = 0; row < 15; row++) {
    const near = (row + 0.5) / 15;
    const y = (HORIZON + (1 - HORIZON) * near ** 1.7) * high;
    const length = 14 + 80 * near;
    surface.lineWidth = 1 + 2.2 * near;
    surface.strokeStyle = `rgba(255,255,255,${(0.34 - 0.16 * near) * (1 - 0.6 * CUR.night)})`;
    surface.beginPath();
    for (let wave = 0; wave < 5; wave++) {
      const drift = seconds * (6 + 22 * near) + row * 157 + wave * (wide / 4.3);
      const x = (drift % (wide + 2 * length)) - length;
      surface.moveTo(x, y);
      surface.quadraticCurveTo(x + length / 2, y - 3 - 5 * near, x + length, y);
    }
    surface.stroke();
  }
}

function drawGlitter(surface: Surface, size: Size, seconds: number) {
  const [middle] = lightAt(size);
  surface.fillStyle = CUR.night > 0.5 ? '#dfe6ff' : '#fff7d6';
  for (let spark = 0; spark < 44; spark++) {
    const near = (spark * 0.618) % 1;
    const shine = Math.sin(seconds * 3 + spark * 2.4);
    if (shine < 0.1) continue;
    const spread = (0.02 + 0.1 * near) * size.wide;
    const x = middle + spread * (((spark * spark * 0.2713) % 1) * 2 - 1) * 1.4;
    const y = (HORIZON + (1 - HORIZON) * 0.72 * near ** 1.6) * size.high + 2;
    surface.globalAlpha = 0.65 * shine;
    surface.fillRect(x, y, 4 + 14 * near, 1 + 1.6 * near);
  }
  surface.globalAlpha = 1;
}

/** The pier or deck that the player stands on. */
export function drawFooting(surface: Surface, { wide, high }: Size, water: Water) {
  const top = 0.87 * high;
  const [light, dark] = water === 'deep' ? ['#f2ece2', '#c9bfb2'] : ['#c99a63', '#8a5f38'];
  const planks = 7;
  area(
    surface,
    withSky(dark, '#7a4a44', '#2a2431'),
    [0.1 * wide, top],
    [wide, top],
    [wide, high],
    [-0.12 * wide, high],
  );
  for (let plank = 0; plank < planks; plank++) {
    const at = (part: number, y: number) => {
      const left = y === top ? 0.1 : -0.12;
      return (left + ((1.12 - left) * part) / planks) * wide;
    };
    area(
      surface,
      withSky(light, plank % 2 ? '#b57a63' : '#bd8468', plank % 2 ? '#3d3542' : '#433a48'),
      [at(plank, top) + 1.5, top + 3],
      [at(plank + 1, top) - 1.5, top + 3],
      [at(plank + 1, high) - 2, high],
      [at(plank, high) + 2, high],
    );
  }
}
