import { clockSeconds } from '../clock.ts';
import { litc } from '../light/colours.ts';
import { CUR } from '../light/light.ts';
import { box } from './box.ts';
import { area, bar, type Surface, spot } from './paint.ts';

export function drawLemonade(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.42, 10, '#f8e08e');
  area(surface, litc([245, 197, 66], 1), [x - 16, y - 12], [x, y - 20], [x + 16, y - 12], [x, y - 4]);
  for (const stripe of [-2, -1, 0, 1, 2])
    bar(surface, stripe % 2 ? '#fff' : '#e84142', x + 5 * stripe - 2, y - 13 + Math.abs(stripe), 4, 2);
}

export function drawCarShop(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.75, 18, '#dfe7ef', { win: 9 });
  bar(surface, litc([232, 65, 66], 1), x - 14, y - 26, 28, 5);
}

export function drawCoffee(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.6, 20, '#6b4226', { win: 10 });
  bar(surface, litc([243, 225, 199], 1), x - 14, y - 26, 12, 5);
  spot(surface, 'rgba(255,255,255,.35)', x + 6, y - 30 - ((8 * clockSeconds()) % 8), 2.5);
}

export function drawPawn(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.64, 24, '#56606e', { win: 8 });
  bar(surface, CUR.night > 0.3 ? '#4dffa8' : '#3ecf8e', x + 3, y - 30, 13, 5);
}

export function drawOffice(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.66, 48, '#7a8394', { win: 8, ac: true });
}

export function drawBank(surface: Surface, x: number, y: number): void {
  box(surface, x, y + 2, 0.82, 24, '#ecebe7');
  const stone = litc([215, 212, 204], 1);
  for (const column of [-3, -2, -1, 0, 1, 2, 3])
    bar(surface, stone, x + 5 * column - 1, y - 20 + Math.abs(column), 2, 18);
  area(surface, litc([245, 197, 66], 1), [x - 24, y - 24], [x, y - 38], [x + 24, y - 24], [x, y - 14]);
}

export function drawStockExchange(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.7, 96, '#8f1416', { win: 9, top: '#ff5d5e', ac: true });
  bar(surface, '#ff5d5e', x - 1, y - 130, 2, 22);
  spot(surface, Math.sin(4 * clockSeconds()) > 0 ? '#ff3b3b' : '#6b0d0f', x, y - 131, 2.5);
  if (CUR.night > 0.3) spot(surface, 'rgba(255,60,60,.25)', x, y - 131, 7);
}
