import { CN, LAND, QUAY, zoneXY } from '../../../../../records/plots.ts';
import { SNOW, v4Mini } from '../../../../map/ground/from-above.ts';
import { CUR } from '../../../../map/light/light.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { MIDDLE, paintLake } from '../water/lake.ts';
import { airfieldAt } from './airfield.ts';
import { TINTS } from './zone-ground.ts';

const QUAYSIDE = '#c4b9a2';
const AIRFIELD = new Map([
  ['a', '#b9b4ab'],
  ['l', '#8b8a90'],
  ['-', '#77757d'],
  ['|', '#77757d'],
  ['w', '#55545c'],
  ['e', '#55545c'],
]);

/** Draws the lake, the airport, the stadium and the harbour on small maps of the city. */
export function install() {
  v4Mini.after('places', (surface, k) => {
    const fill = (colour: string, x: number, y: number, width: number, height: number) => {
      surface.fillStyle = colour;
      surface.fillRect(x * k, y * k, width * k, height * k);
    };
    fillDistricts(surface, k);
    fill(CUR.w === 'snow' ? SNOW.pavement : QUAYSIDE, LAND, QUAY.from, 3, QUAY.to - QUAY.from + 1);
    for (let x = 0; x < 15; x++)
      for (let y = 56; y < 72; y++) {
        const colour = AIRFIELD.get(airfieldAt(x, y));
        if (colour) fill(colour, x, y, 1, 1);
      }
    fill(CUR.w === 'snow' ? '#dfe0e2' : '#cdbfa4', 32, 56, 7, 7);
    // The stadium's track and field, for maps without buildings.
    spot(surface, '#b5553c', 35.5 * k, 59.5 * k, 1.4 * k);
    spot(surface, '#5fae43', 35.5 * k, 59.5 * k, 0.8 * k);
    surface.save();
    surface.scale(k, k);
    surface.translate(MIDDLE + 0.5, MIDDLE + 0.5);
    paintLake(surface);
    surface.restore();
  });
}

function fillDistricts(surface: Surface, k: number) {
  const isSnowy = CUR.w === 'snow';
  const colours = new Map([...(isSnowy ? [] : TINTS), ['harbor', isSnowy ? SNOW.pavement : '#c9c0ae']]);
  const districts = new Map([...colours.keys()].map((zone) => [zone, new Path2D()]));
  for (let x = 0; x < LAND; x++)
    for (let y = 0; y < CN; y++) districts.get(zoneXY(x, y))?.rect(x * k, y * k, k, k);
  for (const [zone, plots] of districts) {
    surface.fillStyle = colours.get(zone) as string;
    surface.fill(plots);
  }
}
