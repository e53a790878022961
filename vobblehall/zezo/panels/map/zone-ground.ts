import { isRoad, LAND, RIVER_Y, zoneXY } from '../../../../records/plots.ts';
import { beachTile } from '../../engine/beach.ts';
import { groundTile } from '../../engine/ground-tiles.ts';
import { gNoise } from '../../engine/hash.ts';
import { diamond } from '../../engine/plot-shape.ts';
import { myRoad } from '../../engine/streets.ts';
import { mkTex } from '../../engine/textures.ts';
import { drawAirfield } from './airfield.ts';
import { drawLake, isLastOfPark } from './lake.ts';
import { mBand } from './plot-drawing.ts';

type Surface = CanvasRenderingContext2D;

/** The beach, the lake, the airport and the stadium's square; a tint tells the other districts apart. */
export function install() {
  groundTile.wrap('districts', (drawPlot) => (surface, x, y, sx, sy) => {
    const zone = zoneXY(x, y);
    const isStreet = isRoad(x, y) || myRoad(x, y);
    if (!isStreet && drawSpecial(surface, zone, x, y, sx, sy)) return;
    drawPlot(surface, x, y, sx, sy);
    if (isStreet) return;
    if (isLastOfPark(x, y)) drawLake(surface, sx, sy);
    const tint = x === QUAY ? 'rgba(230,210,160,.3)' : TINTS.get(zone);
    if (!tint) return;
    diamond(surface, sx, sy, 1);
    surface.fillStyle = tint;
    surface.fill();
  });
}

/** The last column of the harbour's land. */
const QUAY = 62;
const TINTS = new Map([
  ['industrial', 'rgba(138,126,104,.42)'],
  ['hills', 'rgba(20,60,10,.16)'],
  ['south', 'rgba(205,185,95,.14)'],
  ['harbor', 'rgba(176,172,160,.3)'],
]);

/** Fills a plot that has nothing of the meadows around it; false for all others. */
function drawSpecial(surface: Surface, zone: string, x: number, y: number, sx: number, sy: number) {
  if (zone !== 'sea' && zone !== 'airport' && zone !== 'stadium') return false;
  // The sea is painted over whole blocks.
  if (x > LAND + 2) return true;
  diamond(surface, sx, sy, 1.004);
  if (zone === 'airport') drawAirfield(surface, x, y, sx, sy);
  else if (zone === 'stadium') fill(surface, mkTex().pave);
  else drawBeach(surface, x, y, sx, sy);
  return true;
}

function drawBeach(surface: Surface, x: number, y: number, sx: number, sy: number) {
  fill(surface, mkTex().sand);
  const damp = gNoise(1.7 * x, 1.7 * y) - 0.5;
  fill(surface, damp < 0 ? `rgba(150,110,60,${-0.18 * damp})` : `rgba(255,250,230,${0.22 * damp})`);
  if (y === RIVER_Y) drawMouth(surface, sx, sy);
  else beachTile(surface, x, y, sx, sy);
}

/** The river runs through the sand into the sea. */
function drawMouth(surface: Surface, sx: number, sy: number) {
  mBand(surface, sx, sy, '#c9b07a', { isAlongX: true, v: [-0.36, 0.36] });
  mBand(surface, sx, sy, '#5fd0cc', { isAlongX: true, v: [-0.3, 0.3] });
}

function fill(surface: Surface, colour: string | CanvasPattern) {
  surface.fillStyle = colour;
  surface.fill();
}
