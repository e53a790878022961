import { CN, isCanal, isRail, isRoad, LAND } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { CUR } from '../light/light.ts';
import { SIDES, TH, TW } from '../plots/grid.ts';
import type { Surface } from '../shapes/paint.ts';
import { isPavedPlot } from './ground-tiles.ts';
import { seaBake } from './shore.ts';
import { myRoad, roadLink } from './streets.ts';

const GRASS = '#7cc144';
const SAND = '#ecd9a4';
const PAVEMENT = '#d3c6ac';
export const SNOW = { land: '#eef3fa', sand: '#f0eee5', pavement: '#e4e2de', gravel: '#cfd4de' };
const ASPHALT = '#5d5a60';
const WATER = '#2f9fc6';
const GRAVEL = '#a2937c';
/** Half the width of roads, of the river and of lines, in plots. */
const ROADWAY = 0.32;
const RIVER = 0.4;
const LINE = 0.03;

/** Draws the lake, the airport and other zones from above. `_k` is the size of a plot. */
export const v4Mini = slot((_surface: Surface, _k: number) => {});

/** Draws the ground of the main city in plain colours, for the first moments of a visit. */
export function drawFromAbove(surface: Surface) {
  surface.save();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, 0, -TH / 2);
  drawGroundPlan(surface);
  surface.restore();
  seaBake(surface, -0.5, CN - 0.5);
}

/** Draws the same land on a plan, on which each plot is a square with sides of 1. Leaves out the sea. */
export function drawGroundPlan(surface: Surface) {
  const isSnowy = CUR.w === 'snow';
  surface.fillStyle = isSnowy ? SNOW.land : GRASS;
  surface.fillRect(0, 0, LAND, CN);
  surface.fillStyle = isSnowy ? SNOW.sand : SAND;
  surface.fillRect(LAND, 0, 2, CN);
  v4Mini(surface, 1);
  const isStone = (x: number, y: number) => isRoad(x, y) || myRoad(x, y) || isPavedPlot(x, y);
  fillPlots(surface, isSnowy ? SNOW.pavement : PAVEMENT, isStone, (x, y) => surface.rect(x, y, 1, 1));
  fillPlots(surface, ASPHALT, isStreet, (x, y) => traceWays(surface, x, y, ROADWAY));
  fillPlots(surface, '#f2b63a', isStreet, (x, y) => traceWays(surface, x, y, LINE));
  fillPlots(surface, WATER, isCanal, (x, y) => surface.rect(x, y + 0.5 - RIVER, 1, 2 * RIVER));
  fillPlots(surface, isSnowy ? SNOW.gravel : GRAVEL, isRail, (x, y) =>
    surface.rect(x, y + 0.5 - ROADWAY, 1, 2 * ROADWAY),
  );
}

function isStreet(x: number, y: number) {
  return myRoad(x, y) || (isRoad(x, y) && !isCanal(x, y) && !isRail(x, y));
}

function fillPlots(
  surface: Surface,
  colour: string,
  isMeant: (x: number, y: number) => boolean,
  traceAt: (x: number, y: number) => void,
) {
  surface.beginPath();
  for (let x = 0; x < LAND; x++) for (let y = 0; y < CN; y++) if (isMeant(x, y)) traceAt(x, y);
  surface.fillStyle = colour;
  surface.fill();
}

function traceWays(surface: Surface, x: number, y: number, half: number) {
  for (const [dx, dy] of SIDES) {
    if (!roadLink(x + dx, y + dy) || isCanal(x + dx, y + dy)) continue;
    const left = x + 0.5 - half + Math.min(0, dx) * (0.5 - half);
    const top = y + 0.5 - half + Math.min(0, dy) * (0.5 - half);
    surface.rect(left, top, dx ? 0.5 + half : 2 * half, dy ? 0.5 + half : 2 * half);
  }
}
