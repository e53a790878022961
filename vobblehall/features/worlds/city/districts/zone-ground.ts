import { isRoad, LAND, RIVER_Y, zoneXY } from '../../../../../records/plots.ts';
import { GROUND } from '../../../../map/frame/layers.ts';
import { beachTile } from '../../../../map/ground/beach.ts';
import { groundTile } from '../../../../map/ground/ground-tiles.ts';
import { seenBeyond } from '../../../../map/ground/land.ts';
import { shoreTile } from '../../../../map/ground/shore.ts';
import { myRoad } from '../../../../map/ground/streets.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { CUR } from '../../../../map/light/light.ts';
import { TW } from '../../../../map/plots/grid.ts';
import { gNoise } from '../../../../map/plots/hash.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { mLP } from '../plot-drawing.ts';
import { drawLake, isLastOfPark } from '../water/lake.ts';
import { drawAirfield, drawEntrance, isEntrance } from './airfield.ts';
import { DUST, drawFoothills, WOODS } from './foothills.ts';
import { drawQuay } from './quay.ts';

type Surface = CanvasRenderingContext2D;

/** The beach, the lake, the airport and the stadium's square; a tint tells the other districts apart. */
export function install() {
  GROUND.v4Ocean.after('foothills', (surface) => {
    if (seenBeyond(surface) && CUR.w !== 'snow') drawFoothills(surface);
  });
  shoreTile.after('beach', drawBeach);
  groundTile.wrap('districts', (drawPlot) => (surface, x, y, sx, sy) => {
    const zone = zoneXY(x, y);
    const isStreet = isRoad(x, y) || myRoad(x, y);
    if (!isStreet && drawSpecial(surface, zone, x, y, sx, sy)) return;
    if (isEntrance(x, y)) return drawEntrance(surface, x, y, sx, sy);
    drawPlot(surface, x, y, sx, sy);
    if (isStreet) return;
    if (isLastOfPark(x, y)) drawLake(surface, sx, sy);
    if (zone === 'harbor') return drawQuay(surface, x, y, sx, sy);
    const tint = TINTS.get(zone);
    if (!tint || CUR.w === 'snow') return;
    diamond(surface, sx, sy, 1);
    surface.fillStyle = tint;
    surface.fill();
  });
}

const TINTS = new Map([
  ['industrial', `rgba(${DUST},.42)`],
  ['hills', `rgba(${WOODS},.16)`],
  ['south', 'rgba(205,185,95,.14)'],
]);

/** Fills a plot that has nothing of the meadows around it; false for all others. */
function drawSpecial(surface: Surface, zone: string, x: number, y: number, sx: number, sy: number) {
  if (zone !== 'sea' && zone !== 'airport' && zone !== 'stadium') return false;
  diamond(surface, sx, sy, 1.004);
  if (zone === 'airport') drawAirfield(surface, x, y, sx, sy);
  else if (zone === 'stadium') fill(surface, mkTex().pave);
  return true;
}

function drawBeach(surface: Surface, x: number, y: number, sx: number, sy: number) {
  if (x > LAND + 2) return;
  diamond(surface, sx, sy, 1.004);
  fill(surface, mkTex().sand);
  const damp = gNoise(1.7 * x, 1.7 * y) - 0.5;
  fill(surface, damp < 0 ? `rgba(150,110,60,${-0.08 * damp})` : `rgba(255,250,230,${0.1 * damp})`);
  if (y !== RIVER_Y) beachTile(surface, x, y, sx, sy);
  else if (x === LAND + 2) drawMouth(surface, sx, sy);
}

/** The river runs through both columns of sand into the sea, wider with every step and as clear as the sea in the end. */
function drawMouth(surface: Surface, sx: number, sy: number) {
  const [from, shore, to] = [-2.5, -0.25, 0];
  const [left, top] = mLP(sx, sy, from, 0);
  // Square to the shore as it is drawn on the slanted ground.
  const reach = ((shore - from) * TW) / 5;
  const water = surface.createLinearGradient(left, top, left + reach, top + 2 * reach);
  water.addColorStop(0, '#2f9fc6');
  water.addColorStop(1, '#9cefd8');
  const width = (u: number) => 0.3 + 0.03 * (u - from) ** 2;
  for (const [bank, colour] of [
    [0.05, '#c9b07a'],
    [0, water],
  ] as const) {
    surface.beginPath();
    for (let u = from; u <= to; u += 0.25) surface.lineTo(...mLP(sx, sy, u, -width(u) - bank));
    for (let u = to; u >= from; u -= 0.25) surface.lineTo(...mLP(sx, sy, u, width(u) + bank));
    fill(surface, colour);
  }
}

function fill(surface: Surface, colour: string | CanvasPattern | CanvasGradient) {
  surface.fillStyle = colour;
  surface.fill();
}
