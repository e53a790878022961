import { MIN_ROOMS } from '../../../../records/houses/painted-houses.ts';
import { MIN_PARTS } from '../../../../records/houses/town-houses.ts';
import { whenCalled } from '../../../core/parts.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { v3House } from '../house-designers.ts';

const drawHouse = whenCalled(() => import('./drawing-window.ts'), 'drawHouse');

export function install() {
  CERR.too_small_house = `Your house needs at least ${MIN_ROOMS} rooms (3D houses: ${MIN_PARTS} walls and ${MIN_PARTS} floor tiles).`;
  CERR.bad_design = 'Something is wrong with this design.';
  v3House.after('house designer', (plot) => plot && drawHouse(plot));
}
