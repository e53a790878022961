import { clockSeconds } from '../clock.ts';
import { litc, rgb } from '../light/colours.ts';
import { CUR } from '../light/light.ts';
import { bar, line, type Surface, slab, spot } from './paint.ts';

export function drawFlowers(surface: Surface, x: number, y: number): void {
  for (const [place, colour] of ['#ff5d5e', '#f5c542', '#ff9ad5', '#ffffff', '#a259ff'].entries())
    spot(surface, litc(rgb(colour), 1), x - 10 + 5 * place, place % 2 ? y - 3 : y + 3, 2.6);
}

export function drawFountain(surface: Surface, x: number, y: number): void {
  slab(surface, litc([154, 163, 173], 1), x, y, 0.5);
  slab(surface, litc([80, 190, 255], 1, 0.9), x, y, 0.38);
  const jet = 8 + 2 * Math.sin(3 * clockSeconds());
  bar(surface, 'rgba(210,240,255,.9)', x - 1, y - jet, 2, jet);
  spot(surface, 'rgba(210,240,255,.9)', x, y - jet, 2.4);
}

export function drawPool(surface: Surface, x: number, y: number): void {
  slab(surface, litc([230, 225, 216], 1), x, y, 0.8);
  slab(surface, CUR.night > 0.4 ? 'rgba(60,200,255,.85)' : 'rgba(60,180,255,.9)', x, y, 0.62);
  const swell = 2 * Math.sin(2 * clockSeconds());
  line(surface, 'rgba(255,255,255,.55)', 1, [x - 8, y + swell], [x + 8, y - 2]);
}

export function drawHelipad(surface: Surface, x: number, y: number): void {
  slab(surface, litc([59, 63, 70], 1), x, y, 0.84);
  surface.strokeStyle = '#f5c542';
  surface.lineWidth = 1.5;
  surface.beginPath();
  surface.ellipse(x, y, 14, 7, 0, 0, 2 * Math.PI);
  surface.stroke();
  surface.fillStyle = '#fff';
  surface.font = '800 9px sans-serif';
  surface.textAlign = 'center';
  surface.fillText('H', x, y + 3);
  if (CUR.night <= 0.3) return;
  const light = Math.sin(4 * clockSeconds()) > 0 ? '#3ecf8e' : '#1a5c3c';
  for (const [dx, dy] of [
    [14, 0],
    [-14, 0],
    [0, 7],
    [0, -7],
  ] as const)
    spot(surface, light, x + dx, y + dy, 1.5);
}
