import { isRoad, LAND, zoneXY } from '../../../../../records/plots.ts';
import { beachTile } from '../../../../map/ground/beach.ts';
import { beachTexture, coverWithSnow, groundTile } from '../../../../map/ground/ground-tiles.ts';
import { countryside } from '../../../../map/ground/land.ts';
import { shoreTile } from '../../../../map/ground/shore.ts';
import { myRoad } from '../../../../map/ground/streets.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { CUR } from '../../../../map/light/light.ts';
import { gNoise } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { drawHarbour } from '../water/harbour.ts';
import { drawLake, isLastOfPark } from '../water/lake.ts';
import { drawAirfield, drawEntrance, isEntrance } from './airfield.ts';
import { DUST, drawFoothills, WOODS } from './foothills.ts';
import { drawSlopes } from './hills.ts';
import { drawQuay } from './quay.ts';

/** Draws the ground of the districts. Beach, lake, airport and stadium have their own; the others have a tint. */
export function install() {
  countryside.after('foothills', (surface) => {
    if (CUR.w !== 'snow') drawFoothills(surface);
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
    if (zone === 'hills') drawSlopes(surface, x, y, sx, sy);
  });
}

/** Tints of the grass, by district. */
export const TINTS = new Map<string, string>([
  ['industrial', `rgba(${DUST},.42)`],
  ['hills', `rgba(${WOODS},.16)`],
  ['south', 'rgba(205,185,95,.14)'],
]);

/** Draws the ground of plots that have no grass. Returns false for all others. */
function drawSpecial(surface: Surface, zone: string, x: number, y: number, sx: number, sy: number) {
  if (zone !== 'sea' && zone !== 'airport' && zone !== 'stadium') return false;
  diamond(surface, sx, sy, 1.004);
  if (zone === 'airport') drawAirfield(surface, x, y, sx, sy);
  else if (zone === 'stadium') {
    fill(surface, mkTex().pave);
    coverWithSnow(surface);
  } else drawHarbour(surface, x, y, sx, sy);
  return true;
}

function drawBeach(surface: Surface, x: number, y: number, sx: number, sy: number) {
  if (x > LAND + 2) return;
  diamond(surface, sx, sy, 1.004);
  fill(surface, beachTexture());
  const damp = gNoise(1.7 * x, 1.7 * y) - 0.5;
  fill(surface, damp < 0 ? `rgba(150,110,60,${-0.08 * damp})` : `rgba(255,250,230,${0.1 * damp})`);
  beachTile(surface, x, y, sx, sy);
}

function fill(surface: Surface, colour: string | CanvasPattern | CanvasGradient) {
  surface.fillStyle = colour;
  surface.fill();
}
