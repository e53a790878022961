import type { PlotTile } from '../../../../../records/city.ts';
import { CN, isQuay, isRoad, LAND, type Zone, zoneXY } from '../../../../../records/plots.ts';
import { v4Stand } from '../../../../map/buildings/standing.ts';
import { litc, type Rgb } from '../../../../map/light/colours.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { isPlaza } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { bar, line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { tree } from '../../../../map/shapes/trees.ts';
import { drawQuaysideThings } from '../water/quayside.ts';
import { airfieldAt } from './airfield.ts';
import { drawAirport } from './airport.ts';
import { growOnHill } from './hills.ts';
import { drawParkPlot } from './lake-park.ts';

/** Draws what stands on public land, such as the stadium, the terminal, lighthouses and woods. */
export function install() {
  v4Stand.wrap('districts', (drawStanding) => (surface, x, y, sx, sy, tile) => {
    if (drawStanding(surface, x, y, sx, sy, tile)) return true;
    const landmark = LM.get(x * CN + y);
    if (landmark) {
      spr(surface, landmark, sx, sy);
      return true;
    }
    return !isRoad(x, y) && (STANDING[zoneXY(x, y)]?.(surface, x, y, sx, sy, tile) ?? false);
  });
}

const LM = new Map(
  (
    [
      [33, 35, 'nftstudio'],
      [64, 28, 'beachhut'],
      [65, 4, 'lighthouse'],
      [65, 67, 'lighthouse'],
      [35, 59, 'stadium'],
    ] as const
  ).map(([x, y, code]) => [x * CN + y, code]),
);

type Standing = (
  surface: Surface,
  x: number,
  y: number,
  sx: number,
  sy: number,
  tile: PlotTile | null,
) => boolean;

/** Draws what stands on a plot, by district. Returns whether that replaces everything else. */
const STANDING: Partial<Record<Zone, Standing>> = {
  sea(surface, x, y, sx, sy) {
    const h = hsh(x, y);
    drawQuaysideThings(surface, x, y, sx, sy);
    if (x === LAND && h < 120 && !isQuay(x, y)) v4Umbrella(surface, sx, sy, hsh(y, x));
    return true;
  },
  stadium: () => true,
  harbor(surface, x, y, sx, sy, tile) {
    if (tile || isPlaza(x, y)) return false;
    if (hsh(x, y) < 240) spr(surface, 'quay_goods', sx, sy);
    return true;
  },
  airport(surface, x, y, sx, sy) {
    drawAirport(surface, x, y, sx, sy);
    const h = hsh(x, y);
    if (x > 0 && y > 68 && h < 400 && airfieldAt(x, y) === 'g') tree(surface, sx, sy, h % 3, 0.9);
    return true;
  },
  lake(surface, x, y, sx, sy) {
    drawParkPlot(surface, x, y, sx, sy);
    return true;
  },
  hills(surface, x, y, sx, sy, tile) {
    if (tile || isPlaza(x, y)) return false;
    growOnHill(surface, x, y, sx, sy);
    return true;
  },
};

const CANOPIES: Rgb[] = [
  [232, 65, 66],
  [245, 197, 66],
  [59, 130, 246],
  [255, 255, 255],
  [47, 191, 113],
];

/** Draws an umbrella with a towel. `h` picks one of five colours. */
export function v4Umbrella(surface: Surface, sx: number, sy: number, h: number) {
  spot(surface, 'rgba(0,0,0,.15)', sx + 3, sy + 1, 8, 3);
  bar(surface, litc([240, 240, 240], 1), sx + 4, sy - 1, 6, 2);
  line(surface, litc([90, 90, 90], 1), 1, [sx, sy], [sx, sy - 11]);
  surface.fillStyle = litc(CANOPIES[h % 5] as Rgb, 1);
  surface.beginPath();
  surface.ellipse(sx, sy - 10, 8, 4.4, 0, Math.PI, 0);
  surface.fill();
}
