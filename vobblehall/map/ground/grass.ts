import { isRoad } from '../../../records/plots.ts';
import { CUR } from '../light/light.ts';
import { SIDES, TH, TW } from '../plots/grid.ts';
import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';
import { diamond } from '../shapes/plot-shape.ts';

const BLADES = ['rgba(52,116,36,.5)', 'rgba(168,222,108,.6)'];
/** Visible through the snow. */
const STUBBLE = ['rgba(112,128,104,.45)'];
const FLOWERS = ['#fff6c8', '#ffd84d', '#ffffff', '#ffb3c6', '#c9b6ff'];

/** Draws grass on the current path, which is a plot's diamond, and leaves that path as it was. */
export function grassTile(surface: Surface, x: number, y: number, sx: number, sy: number) {
  shadeAlongStreets(surface, x, y, sx, sy);
  const isSnow = CUR.w === 'snow';
  for (const [shade, colour] of (isSnow ? STUBBLE : BLADES).entries()) {
    surface.strokeStyle = colour;
    surface.lineWidth = 0.8;
    surface.beginPath();
    traceTufts(surface, x, y, sx, sy, shade);
    surface.stroke();
  }
  if (!isSnow && hsh(x, y) % 7 === 0) drawFlowers(surface, x, y, sx, sy);
  diamond(surface, sx, sy, 1.002);
}

function shadeAlongStreets(surface: Surface, x: number, y: number, sx: number, sy: number) {
  for (const [dx, dy] of SIDES) {
    if (!isRoad(x + dx, y + dy)) continue;
    const left = sx + ((dx - dy) * TW) / 4;
    const top = sy + ((dx + dy) * TH) / 4;
    const shade = surface.createLinearGradient(left, top, left - 2.5 * (dx - dy), top - 5 * (dx + dy));
    shade.addColorStop(0, 'rgba(18,44,30,.26)');
    shade.addColorStop(1, 'rgba(18,44,30,0)');
    surface.fillStyle = shade;
    surface.fill();
  }
}

function traceTufts(surface: Surface, x: number, y: number, sx: number, sy: number, shade: number) {
  const plot = hsh(x, y);
  for (let tuft = 0; tuft < 3 + (plot % 5); tuft++) {
    const u = (hsh(3 * x + tuft, y) % 900) / 1000 - 0.45;
    const v = (hsh(x, 3 * y + tuft) % 900) / 1000 - 0.45;
    const left = sx + ((u - v) * TW) / 2;
    traceTuft(surface, left, sy + ((u + v) * TH) / 2, 2 + ((plot + 7 * tuft) % 5) * 0.35, shade);
  }
}

/** Every second blade of a tuft. They point in all directions, as the map can be rotated. */
export function traceTuft(surface: Surface, x: number, y: number, length: number, shade: number) {
  for (let blade = shade; blade < 8; blade += 2) {
    const angle = 0.8 * blade + 3 * length;
    const reach = length * (0.55 + 0.45 * Math.sin(5 * (blade + x)) ** 2);
    const across = reach * Math.cos(angle);
    const down = (reach * Math.sin(angle)) / 2;
    surface.moveTo(x + 0.25 * across, y + 0.25 * down);
    surface.lineTo(x + across, y + down);
  }
}

function drawFlowers(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const plot = hsh(x, y);
  for (let flower = 0; flower < 6; flower++) {
    const u = (plot % 600) / 1000 - 0.3 + (hsh(x + flower, y) % 160) / 1000;
    const v = (hsh(y, x) % 600) / 1000 - 0.3 + (hsh(x, y + flower) % 160) / 1000;
    surface.fillStyle = FLOWERS[(plot + (flower % 2)) % 5] as string;
    surface.beginPath();
    surface.ellipse(sx + ((u - v) * TW) / 2, sy + ((u + v) * TH) / 2, 1.1, 0.65, 0, 0, 2 * Math.PI);
    surface.fill();
  }
}
