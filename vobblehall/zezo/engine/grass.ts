import { isRoad } from '../../../records/plots.ts';
import { TH, TW } from './grid.ts';
import { hsh } from './hash.ts';
import { diamond } from './plot-shape.ts';

type Surface = CanvasRenderingContext2D;

const BLADES = ['rgba(52,116,36,.5)', 'rgba(168,222,108,.6)'];
const FLOWERS = ['#fff6c8', '#ffd84d', '#ffffff', '#ffb3c6', '#c9b6ff'];
const NEIGHBOURS = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;

/** Brings life into the current path, a plot's diamond full of grass, and leaves that path behind. */
export function grassTile(surface: Surface, x: number, y: number, sx: number, sy: number) {
  shadeAlongStreets(surface, x, y, sx, sy);
  for (const [shade, colour] of BLADES.entries()) {
    surface.strokeStyle = colour;
    surface.lineWidth = 0.8;
    surface.beginPath();
    layOutTufts(surface, x, y, sx, sy, shade);
    surface.stroke();
  }
  if (hsh(x, y) % 7 === 0) drawFlowers(surface, x, y, sx, sy);
  diamond(surface, sx, sy, 1.002);
}

/** A narrow shadow at the foot of a curb. */
function shadeAlongStreets(surface: Surface, x: number, y: number, sx: number, sy: number) {
  for (const [dx, dy] of NEIGHBOURS) {
    if (!isRoad(x + dx, y + dy)) continue;
    const left = sx + ((dx - dy) * TW) / 4;
    const top = sy + ((dx + dy) * TH) / 4;
    const shade = surface.createLinearGradient(left, top, left - 2.5 * (dx - dy), top - 5 * (dx + dy));
    shade.addColorStop(0, 'rgba(24,60,14,.26)');
    shade.addColorStop(1, 'rgba(24,60,14,0)');
    surface.fillStyle = shade;
    surface.fill();
  }
}

/** Every second blade of three to seven tufts: one shade of green. */
function layOutTufts(surface: Surface, x: number, y: number, sx: number, sy: number, shade: number) {
  const plot = hsh(x, y);
  for (let tuft = 0; tuft < 3 + (plot % 5); tuft++) {
    const u = (hsh(3 * x + tuft, y) % 900) / 1000 - 0.45;
    const v = (hsh(x, 3 * y + tuft) % 900) / 1000 - 0.45;
    for (let blade = shade; blade < 4; blade += 2) {
      const foot = sx + ((u - v) * TW) / 2 + (blade - 1.5) * 0.9;
      const ground = sy + ((u + v) * TH) / 2 + (blade % 3) * 0.4;
      const length = 1.6 + ((plot + 7 * tuft + 3 * blade) % 5) * 0.4;
      const bend = (blade - 1.5) * 0.5;
      surface.moveTo(foot, ground);
      surface.quadraticCurveTo(foot + 0.3 * bend, ground - 0.6 * length, foot + bend, ground - length);
    }
  }
}

function drawFlowers(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const plot = hsh(x, y);
  for (let flower = 0; flower < 6; flower++) {
    const u = (plot % 600) / 1000 - 0.3 + (hsh(x + flower, y) % 160) / 1000;
    const v = (hsh(y, x) % 600) / 1000 - 0.3 + (hsh(x, y + flower) % 160) / 1000;
    surface.fillStyle = FLOWERS[(plot + (flower % 2)) % 5] as string;
    surface.beginPath();
    surface.arc(sx + ((u - v) * TW) / 2, sy + ((u + v) * TH) / 2, 0.85, 0, 2 * Math.PI);
    surface.fill();
  }
}
