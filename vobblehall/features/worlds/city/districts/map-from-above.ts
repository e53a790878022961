import { CN, LAND } from '../../../../../records/plots.ts';
import { v4Mini } from '../../../../map/labels/mini-map.ts';
import { spot } from '../../../../map/shapes/paint.ts';

const SEA = '#1d5f86';

/** The sea, the beach, the lake, the airport and the stadium on the mini-map. */
export function install() {
  v4Mini.after('places', (surface, k) => {
    const fill = (colour: string, x: number, y: number, width: number, height: number) => {
      surface.fillStyle = colour;
      surface.fillRect(x * k, y * k, width * k, height * k);
    };
    fill('#e2cc98', LAND, 0, 2, CN);
    fill(SEA, LAND + 2, 0, CN, CN);
    fill('#4a4a52', 0, 56, 15, 16);
    spot(surface, SEA, 11.5 * k, 11.5 * k, 3 * k);
    spot(surface, '#7a2424', 35.5 * k, 59.5 * k, 2.6 * k, 2.1 * k);
  });
}
