import type { PlotTile } from '../../../../../records/city.ts';
import { CN } from '../../../../../records/plots.ts';
import { drawTile } from '../../../../map/buildings/buildings.ts';
import type { Rgb } from '../../../../map/light/colours.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { CARS } from '../../../../map/street-life/car-pictures.ts';
import { mLP } from '../plot-drawing.ts';
import { AIRLINER_SCALE, airfieldAt, GATE_COLUMNS, THRESHOLDS } from './airfield.ts';

interface Thing {
  code: string;
  /** Its middle, in plots. */
  x: number;
  y: number;
  /** The direction that a building faces: 0 is +y, 1 is +x. */
  rot?: number;
  facing?: string;
  scale?: number;
}

const building = (code: string, x: number, y: number, rot = 0): Thing => ({ code, x, y, rot });
const plane = (code: string, x: number, y: number, facing: string, scale = 1): Thing => ({
  code,
  x,
  y,
  facing,
  scale,
});
const car = (model: string, x: number, y: number, facing: string) =>
  plane(`car_${model}`, x, y, facing, 0.8 * CARS);
const [first = 0, , third = 0, , , sixth = 0] = GATE_COLUMNS;

/** The second gate stays empty. The fourth and fifth are for planes that come and go, so their way is free, too. */
const THINGS: Thing[] = [
  building('concourse', 4, 58),
  building('terminal', 7, 58),
  building('concourse', 10, 58),
  building('hangar', 0.9, 59.6, 1),
  building('hangar', 0.9, 61.6, 1),
  plane('airliner', first, 59.5, 'nz', AIRLINER_SCALE),
  plane('airliner_blue', third, 59.7, 'nz', AIRLINER_SCALE),
  plane('airliner', sixth, 59.5, 'nz', AIRLINER_SCALE),
  car('bus', 3.2, 56.14, 'px'),
  car('taxi', 6.2, 56.14, 'px'),
  car('taxi', 6.8, 56.14, 'px'),
  car('lux', 7.4, 56.14, 'px'),
  car('bus', 9.4, 55.86, 'nx'),
  car('flatbed', 4.5, 61.3, 'nx'),
  car('van', 8.8, 60.2, 'nz'),
  car('delivery', 10.5, 60.4, 'nz'),
  car('firetruck', 2.5, 60.6, 'px'),
];

/**
 * By the plot that they are drawn with. For airliners, that is in row 60, so that the halls don't cover their noses.
 */
const STANDING = new Map<number, Thing[]>();
for (const object of THINGS) {
  const row = object.code.startsWith('airliner') ? 60 : Math.round(object.y);
  const plot = Math.round(object.x) * CN + row;
  STANDING.set(plot, [...(STANDING.get(plot) ?? []), object]);
}

export function drawAirport(surface: Surface, x: number, y: number, sx: number, sy: number) {
  for (const { code, rot, facing, scale, ...at } of STANDING.get(x * CN + y) ?? []) {
    const place = mLP(sx, sy, at.x - x, at.y - y);
    if (facing) sprDir(surface, `${code}_`, facing, ...place, scale);
    else drawTile(surface, { x, y, handle: '', item: code, rot } as PlotTile, ...place);
  }
  if (lamplight()) drawLamps(surface, x, y, sx, sy);
}

const WHITE: Rgb = [255, 236, 190];
const BLUE: Rgb = [70, 150, 255];
const GREEN: Rgb = [70, 255, 130];
const RED: Rgb = [255, 70, 60];

function drawLamps(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const kind = airfieldAt(x, y);
  const lamp = (colour: Rgb, u: number, v: number) => {
    const [left, top] = mLP(sx, sy, u, v);
    shine(surface, glowImg(...colour), 0.8 * lamplight(), left, top, 13, 8);
    spot(surface, `rgb(${colour})`, left, top, 1.2, 0.9);
  };
  for (const along of [-0.25, 0.25]) {
    if (kind === 'w') lamp(WHITE, along, y === 66 ? -0.45 : 0.45);
    if (kind === '-') for (const side of [-0.4, 0.4]) lamp(BLUE, along, side);
    if (kind === '|') for (const side of [-0.4, 0.4]) lamp(BLUE, side, along);
  }
  if (kind === 'w' && THRESHOLDS.includes(x))
    for (const v of [-0.3, 0, 0.3]) lamp(x === 1 ? GREEN : RED, x === 1 ? -0.45 : 0.45, v);
}
