import { clockSeconds } from '../clock.ts';
import { litc, type Rgb } from '../light/colours.ts';
import { box } from './box.ts';
import { bar, type Surface, spot } from './paint.ts';

export function drawTrophy(metal: Rgb) {
  return (surface: Surface, x: number, y: number): void => {
    box(surface, x, y, 0.32, 7, '#3a3f47');
    bar(surface, litc([40, 44, 52], 1), x - 5, y - 13, 10, 4);
    bar(surface, litc(metal, 1), x - 1.5, y - 19, 3, 7);
    drawCup(surface, x, y, metal);
    bar(surface, 'rgba(255,255,255,.55)', x - 4, y - 29, 2, 6);
    const twinkle = (1.7 * clockSeconds()) % 3;
    if (twinkle >= 0.6) return;
    const white = `rgba(255,255,255,${0.9 - twinkle})`;
    bar(surface, white, x + 3, y - 33, 1.5, 4);
    bar(surface, white, x + 1.8, y - 31.8, 4, 1.5);
  };
}

export function drawStatue(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.3, 8, '#9aa3ad');
  const gold = litc([245, 197, 66], 1);
  spot(surface, gold, x, y - 14, 8, 5);
  bar(surface, gold, x + 5, y - 20, 2, 5);
  bar(surface, gold, x - 7, y - 20, 2, 5);
}

export function drawGoldBull(surface: Surface, x: number, y: number): void {
  box(surface, x, y, 0.4, 10, '#6b6f76');
  drawGlowing(surface, '#f5c542', 14 + 6 * Math.sin(2 * clockSeconds()), () =>
    spot(surface, '#f5c542', x, y - 18, 12, 7),
  );
  bar(surface, '#ffe08a', x + 8, y - 27, 3, 8);
  bar(surface, '#ffe08a', x - 11, y - 27, 3, 8);
}

function drawCup(surface: Surface, x: number, y: number, metal: Rgb): void {
  const colour = litc(metal, 1);
  surface.fillStyle = colour;
  surface.beginPath();
  surface.moveTo(x - 8, y - 30);
  surface.lineTo(x + 8, y - 30);
  surface.quadraticCurveTo(x + 7, y - 19, x, y - 18);
  surface.quadraticCurveTo(x - 7, y - 19, x - 8, y - 30);
  drawGlowing(surface, `rgba(${metal},.9)`, 10 + 5 * Math.sin(2.2 * clockSeconds()), () => surface.fill());
  surface.strokeStyle = colour;
  surface.lineWidth = 1.6;
  for (const [side, from, to] of [
    [-8, 1.6, 4.7],
    [8, -1.6, 1.6],
  ] as const) {
    surface.beginPath();
    surface.arc(x + side, y - 26, 3, from, to);
    surface.stroke();
  }
}

function drawGlowing(surface: Surface, colour: string, blur: number, draw: () => void): void {
  surface.shadowColor = colour;
  surface.shadowBlur = blur;
  draw();
  surface.shadowBlur = 0;
}
