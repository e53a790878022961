import type { Surface } from '../../../map/shapes/paint.ts';
import type { View } from '../../../map/view/view.ts';
import { xLoad } from '../../players/shop/korl-goods.ts';
import { landAround } from '../surroundings/land-around.ts';
import { CORNERS } from './places.ts';
import { stayFresh } from './state.ts';

export { xCard as card } from './card.ts';

const around = landAround('neon', CORNERS);

export const prepare = () => xLoad().catch(() => {});

export function map(surface: Surface, view: View) {
  stayFresh();
  surface.fillStyle = '#080a14';
  surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
  around(surface, view);
}
