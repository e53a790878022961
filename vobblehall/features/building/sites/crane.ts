import type { PlotTile } from '../../../../records/city.ts';
import { clockSeconds } from '../../../map/clock.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { line, type Point, type Surface, spot } from '../../../map/shapes/paint.ts';

/** How far a crane rises over its building, and its arm reaches, in world pixels. */
export const CRANE = 46;
const ARM = 34;
const TAIL = 11;
/** Between two braces of the mast. */
const BRACE = 5;

/** A tower crane that turns to and fro over its site, with something on the hook. */
export function drawCrane(
  surface: Surface,
  { x: column, y: row }: PlotTile,
  size: number,
  x: number,
  y: number,
  height: number,
) {
  const seconds = clockSeconds() + hsh(column, row);
  const foot: Point = [x + 0.28 * TW * size, y - 0.14 * TH * size];
  const top = y - height - CRANE + 8;
  const light = 1 - 0.5 * CUR.night;
  const [steel, dark] = [tone(245, 180, 0, light), tone(176, 118, 0, light)];
  drawMast(surface, foot, top, steel, dark);
  // It rests at either end, as cranes do.
  const turn = 2.4 + 1.3 * Math.sin(1.5 * Math.sin(0.35 * seconds));
  const reach = 0.62 + 0.3 * Math.sin(0.23 * seconds);
  const at = (length: number): Point => [
    foot[0] + length * Math.cos(turn),
    top + 0.5 * length * Math.sin(turn),
  ];
  const arm = ARM * Math.sqrt(size);
  const peak: Point = [foot[0], top - 8];
  line(surface, dark, 0.6, at(-TAIL), peak, at(0.8 * arm));
  line(surface, steel, 1.8, at(-TAIL), at(arm));
  line(surface, steel, 1.6, [foot[0], top], peak);
  const [weightX, weightY] = at(-TAIL);
  surface.fillStyle = tone(105, 105, 112, light);
  surface.fillRect(weightX - 2, weightY - 0.5, 4, 4.5);
  drawLoad(
    surface,
    at(reach * arm),
    12 + 0.35 * height * (0.5 + 0.5 * Math.sin(0.5 * seconds)),
    seconds,
    light,
  );
  if (CUR.night > 0.2) drawLamps(surface, peak, at(arm), seconds);
}

function tone(red: number, green: number, blue: number, light: number) {
  return `rgb(${[red, green, blue].map((channel) => Math.round(channel * light))})`;
}

function drawMast(surface: Surface, [x, y]: Point, top: number, steel: string, dark: string) {
  const braces: Point[] = [];
  for (let up = y; up > top; up -= BRACE) braces.push([x + (braces.length % 2 ? 1.3 : -1.3), up]);
  line(surface, dark, 0.7, ...braces);
  line(surface, steel, 0.9, [x - 1.5, y], [x - 1.5, top]);
  line(surface, steel, 0.9, [x + 1.5, y], [x + 1.5, top]);
}

function drawLoad(surface: Surface, [x, y]: Point, rope: number, seconds: number, light: number) {
  const swing = 0.8 * Math.sin(1.3 * seconds);
  line(surface, tone(60, 60, 66, light), 0.5, [x, y], [x + swing, y + rope]);
  surface.fillStyle = tone(150, 96, 56, light);
  surface.fillRect(x + swing - 3.5, y + rope, 7, 2.6);
}

/** Red lights keep planes away. */
function drawLamps(surface: Surface, peak: Point, tip: Point, seconds: number) {
  const strength = (0.35 + 0.65 * Math.max(0, Math.sin(2.2 * seconds))) * CUR.night;
  for (const [x, y] of [peak, tip]) {
    shine(surface, glowImg(255, 60, 40), strength, x, y, 14, 14);
    spot(surface, '#ff6a50', x, y, 0.9);
  }
}
