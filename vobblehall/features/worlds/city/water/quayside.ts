import { CN, isQuay, LAND } from '../../../../../records/plots.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { mLP } from '../plot-drawing.ts';
import { MOORED } from './berths.ts';
import { EDGE, PIERS } from './harbour.ts';

interface Thing {
  code: string;
  x: number;
  y: number;
  /** The direction that it faces, if it has a picture for each. */
  facing?: string;
  scale?: number;
}

/** Cargo in the south, and a promenade in the north. */
const THINGS: Thing[] = [
  ...MOORED,
  { code: 'kb_cargob', x: EDGE + 0.32, y: 44.3, facing: 'nz' },
  { code: 'quay_crane', x: EDGE - 0.36, y: 45, facing: 'px' },
  { code: 'quay_crane', x: EDGE - 0.36, y: 43.6, facing: 'px' },
  { code: 'in_containers', x: 64.3, y: 45, scale: 0.8 },
  { code: 'in_containers', x: 64.3, y: 43.8, scale: 0.8 },
  { code: 'quay_goods', x: 65, y: 41, scale: 0.9 },
  { code: 'quay_goods', x: 64.3, y: 38, scale: 0.8 },
  { code: 'd_bench', x: 65.4, y: 37.5, scale: 0.8 },
  { code: 'd_gazebo', x: 64.6, y: 36, scale: 0.8 },
  { code: 'd_planter', x: 64.4, y: 34.4, scale: 0.7 },
  { code: 'd_planter', x: 65.6, y: 34.4, scale: 0.7 },
  { code: 't_palm', x: 64, y: 40, scale: 0.7 },
  { code: 't_palm', x: 64, y: 37, scale: 0.7 },
  { code: 't_palm', x: 64, y: 35, scale: 0.7 },
];

/** By the plot that they are drawn with. */
const STANDING = new Map<number, Thing[]>();
for (const object of THINGS) {
  const plot = Math.round(object.x) * CN + Math.round(object.y);
  STANDING.set(plot, [...(STANDING.get(plot) ?? []), object]);
}

export function drawQuaysideThings(surface: Surface, x: number, y: number, sx: number, sy: number) {
  for (const { code, facing, scale, ...at } of STANDING.get(x * CN + y) ?? []) {
    const place = mLP(sx, sy, at.x - x, at.y - y);
    if (facing) sprDir(surface, `${code}_`, facing, ...place, scale);
    else spr(surface, code, ...place, scale);
  }
  if (!lamplight()) return;
  if (x === LAND + 2 && isQuay(x, y)) drawLantern(surface, ...mLP(sx, sy, EDGE - x - 0.08, 0));
  if (x > EDGE && x < LAND + 6 && PIERS.some((row) => row === y))
    drawLantern(surface, ...mLP(sx, sy, 0.2, 0));
}

function drawLantern(surface: Surface, x: number, y: number) {
  shine(surface, glowImg(255, 190, 104), 0.7 * lamplight(), x, y - 1, 40, 24);
  spot(surface, '#ffe9b8', x, y - 4, 1.1);
}
