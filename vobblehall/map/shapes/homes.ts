import { clockSeconds } from '../clock.ts';
import { litc } from '../light/colours.ts';
import { CUR } from '../light/light.ts';
import { box, roof } from './box.ts';
import { area, bar, type Surface, slab, spot } from './paint.ts';

export function drawTent(surface: Surface, x: number, y: number): void {
  const tip = [x, y - 20] as const;
  const front = [x, y + 9] as const;
  area(surface, litc([217, 160, 102], 1), [x - 17, y + 2], tip, front);
  area(surface, litc([168, 116, 63], 1), [x + 17, y + 2], tip, front);
  area(surface, '#2a1a0e', [x - 4, y + 6], [x, y - 6], [x + 1, y + 8]);
  if (CUR.night > 0.4) spot(surface, 'rgba(255,170,60,.8)', x + 9, y + 9, 2);
}

export function drawCabin(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.55, 14, '#8b5a2b', { win: 9 });
  roof(surface, x, y, 0.6, 14, '#5a2e14');
  bar(surface, litc([90, 90, 95], 1), x + 6, y - 24, 3, 7);
}

export function drawHouse(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.62, 18, '#efe4d6', { win: 9 });
  roof(surface, x, y, 0.68, 18, '#c0392b');
  bar(surface, litc([120, 70, 40], 1), x - 9, y + 3, 4, 7);
}

export function drawVilla(surface: Surface, x: number, y: number): void {
  box(surface, x, y + 2, 0.8, 16, '#f5efe6', { win: 8 });
  box(surface, x + 8, y - 2, 0.4, 26, '#ffffff', { win: 8, top: '#e84142' });
  slab(surface, 'rgba(70,180,255,.9)', x - 12, y + 8, 0.22);
}

export function drawMansion(surface: Surface, x: number, y: number): void {
  box(surface, x, y + 2, 0.86, 22, '#e8d9c0', { win: 9 });
  box(surface, x, y - 20, 0.5, 16, '#f3e7d2', { win: 8, top: '#f5c542' });
  bar(surface, '#f5c542', x - 1, y - 48, 2, 12);
  bar(surface, '#e84142', x + 1, y - 48, 7, 4);
}

export function drawPenthouse(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.6, 74, '#3b4a63', { win: 8, top: '#9ec5ff', ac: true });
  bar(surface, 'rgba(158,197,255,.5)', x - 1, y - 96, 2, 14);
  if (Math.sin(3 * clockSeconds()) > 0) spot(surface, '#ff3b3b', x, y - 97, 1.8);
}

export function drawPalace(surface: Surface, x: number, y: number): void {
  box(surface, x, y + 3, 0.92, 26, '#f7e6c4', { win: 9 });
  box(surface, x, y - 24, 0.55, 18, '#fff2d6', { win: 9 });
  const gold = surface.createLinearGradient(x - 11, 0, x + 11, 0);
  gold.addColorStop(0, '#ffe58a');
  gold.addColorStop(1, '#c99a10');
  surface.fillStyle = gold;
  surface.beginPath();
  surface.ellipse(x, y - 42, 11, 12, 0, Math.PI, 2 * Math.PI);
  surface.fill();
  bar(surface, '#e84142', x - 1, y - 66, 2, 12);
  bar(surface, '#e84142', x + 1, y - 66, 8, 5);
}
