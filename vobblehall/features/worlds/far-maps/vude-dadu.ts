import type { Surface } from '../../../map/shapes/paint.ts';
import type { View } from '../../../map/view/view.ts';
import { landAround } from '../surroundings/land-around.ts';
import { CORNERS } from './places.ts';
import { readFarMaps, stayFresh } from './state.ts';

const around = landAround('snow', CORNERS);

export const prepare = () => readFarMaps().catch(() => {});

export function map(surface: Surface, view: View) {
  stayFresh();
  surface.fillStyle = '#e8eff7';
  surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
  around(surface, view);
}
