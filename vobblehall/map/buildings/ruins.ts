import type { PlotTile } from '../../../records/city.ts';
import { plotKey } from '../../../records/plots.ts';
import { clockSeconds } from '../clock.ts';
import { drawFitted } from '../pictures/fitted-pictures.ts';
import { SPR } from '../pictures/sprites.ts';
import { IH } from '../shapes/bulk.ts';
import { type Surface, spot } from '../shapes/paint.ts';

/** How far buildings reach to each side, and their gardens down, in world pixels. */
const BESIDE = 110;
const BELOW = 80;

/** What the ruins of a kind share one picture by. */
const kinds = new Map<string, object>();

/** Draws a damaged building: dark, smoking and on fire. `draw` draws it without its damage. */
export function drawRuin(
  surface: Surface,
  tile: PlotTile,
  x: number,
  y: number,
  draw: (surface: Surface, tile: PlotTile, x: number, y: number) => void,
) {
  const height = IH.get(tile.item ?? '') ?? 20;
  const above = height + BELOW;
  const box = { left: -BESIDE, top: -above, width: 2 * BESIDE, height: above + BELOW };
  drawFitted(surface, kindOf(tile), box, x, y, (onto, sx, sy) => {
    onto.filter = 'grayscale(.7) brightness(.42) sepia(.35)';
    draw(onto, tile, sx, sy);
    onto.filter = 'none';
  });
  drawDamage(surface, x, y, height);
}

function kindOf({ x, y, item, skin, design }: PlotTile) {
  const key = [design ? plotKey(x, y) : item, skin, SPR.back].join();
  const kind = kinds.get(key) ?? {};
  kinds.set(key, kind);
  return kind;
}

/** Smoke that rises, grows and fades, and flickering flames at the foot of a building. */
export function drawDamage(surface: Surface, x: number, y: number, height: number) {
  const seconds = clockSeconds();
  const top = y - Math.min(90, 0.8 * height || 20);
  for (let puff = 0; puff < 6; puff++) {
    const age = (0.45 * seconds + puff / 6) % 1;
    const drift = 2.5 * puff - 6 + 4 * Math.sin(seconds + puff);
    spot(surface, `rgba(55,55,60,${(0.55 * (1 - age)).toFixed(2)})`, x + drift, top - 46 * age, 5 + 11 * age);
  }
  if (Math.sin(9 * seconds) <= -0.3) return;
  drawFlame(surface, 'rgba(255,140,40,.9)', x - 2, y - 4, 4, 14 + 3 * Math.sin(13 * seconds));
  drawFlame(surface, 'rgba(255,220,90,.9)', x - 1, y - 4, 2, 8);
}

function drawFlame(surface: Surface, colour: string, x: number, y: number, half: number, height: number) {
  surface.fillStyle = colour;
  surface.beginPath();
  surface.moveTo(x - half, y);
  surface.quadraticCurveTo(x, y - height, x + half, y);
  surface.fill();
}
