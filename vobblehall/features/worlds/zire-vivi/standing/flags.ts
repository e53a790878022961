import { PARK_SIDE } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { builtOf, middleOf, moverAt, pkP } from '../places.ts';

/** In front of the gate. */
const ON_SQUARE: readonly Cell[] = [
  [19, PARK_SIDE + 1.3],
  [28.2, PARK_SIDE],
];
/** The number of frames, and frames a second. */
const [PICTURES, SPEED] = [8, 7];

export function flags(view: View): Moving[] {
  const own = builtOf('decor').filter(({ item }) => item.code === 'p_flags');
  const visible = [...ON_SQUARE, ...own.map(middleOf)].filter((cell) => isVisible(view, ...pkP(...cell)));
  return visible.map(([u, v]) => {
    const picture = Math.floor(SPEED * view.seconds + 3 * u + 2 * v) % PICTURES;
    return moverAt([u, v], (surface, x, y) => spr(surface, `pk_p_flags_${picture}`, x, y), { nearer: 0.1 });
  });
}
