import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';

export function roadDetail(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const leadsDown = x % 8 === 7;
  if (leadsDown && y % 8 === 7) return;
  const plot = hsh(5 * x, 3 * y);
  if (plot % 5 === 0) {
    surface.fillStyle = 'rgba(0,0,0,.1)';
    surface.beginPath();
    surface.ellipse(sx + (plot % 14) - 7, sy + (plot % 6) - 3, 7 + (plot % 4), 3, 0.3, 0, 2 * Math.PI);
    surface.fill();
  }
  if (plot % 9 === 1) drawManhole(surface, sx + (plot % 10) - 5, sy + (plot % 4) - 2);
  if (plot % 7 === 2) drawCrack(surface, sx + (plot % 20) - 10, sy + (plot % 8) - 4);
  drawTracks(surface, sx, sy, leadsDown ? -1 : 1);
}

function drawManhole(surface: Surface, x: number, y: number) {
  surface.beginPath();
  surface.ellipse(x, y, 3.2, 1.7, 0, 0, 2 * Math.PI);
  surface.fillStyle = 'rgba(20,20,24,.55)';
  surface.fill();
  surface.strokeStyle = 'rgba(150,150,150,.35)';
  surface.lineWidth = 0.6;
  surface.stroke();
}

function drawCrack(surface: Surface, x: number, y: number) {
  surface.strokeStyle = 'rgba(0,0,0,.18)';
  surface.lineWidth = 0.6;
  surface.beginPath();
  surface.moveTo(x, y);
  surface.lineTo(x + 4, y + 1.5);
  surface.lineTo(x + 6, y + 0.5);
  surface.lineTo(x + 9, y + 2.5);
  surface.stroke();
}

/** Tyre tracks of both lanes, to the lower right, or with -1 to the lower left. */
function drawTracks(surface: Surface, x: number, y: number, towards: 1 | -1) {
  surface.strokeStyle = 'rgba(0,0,0,.07)';
  surface.lineWidth = 3;
  surface.beginPath();
  for (const lane of [-5.5, 5.5]) {
    surface.moveTo(x + lane - 16 * towards, y - (lane * towards) / 2 - 8);
    surface.lineTo(x + lane + 16 * towards, y - (lane * towards) / 2 + 8);
  }
  surface.stroke();
}
