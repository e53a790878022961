import { isGround } from '../../../../../records/buildings.ts';
import { blockOf, DT, isRoad } from '../../../../../records/plots.ts';
import { drawTurned } from '../../../../map/buildings/buildings.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { SIDES, TH, TW, tileAt } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { RO } from '../../../../map/view/projection.ts';

/** Buildings along the street count as neighbours if they are closer than this, in plots. */
const MAX_NEIGHBOUR_DISTANCE = 3;
/** The distance from the middle of a plot to its hedge, in plots. */
const HEDGE_OFFSET = 0.43;

/**
 * Closes short gaps between the buildings of a street with hedges or fences. `drawBetween` draws what else stands on
 * the plot, after the far sides and before the near ones. Returns whether there is a hedge or fence.
 */
export function closeStreetGaps(
  surface: Surface,
  x: number,
  y: number,
  sx: number,
  sy: number,
  drawBetween: () => void,
) {
  const isGarden = blockOf(x, y) !== DT;
  const open = SIDES.filter(([dx, dy]) => isGarden && isRoad(x + dx, y + dy) && isGap(x, y, dy, dx));
  const kind = hsh(blockOf(x, y), 5) % 2 ? 'front_hedge' : 'front_fence';
  const rotated = open
    .map(([dx, dy]) => RO(dx, dy))
    .sort((one, other) => one[0] + one[1] - other[0] - other[1]);
  const draw = ([right, left]: readonly [number, number]) => {
    const across = sx + (HEDGE_OFFSET * (right - left) * TW) / 2;
    const down = sy + (HEDGE_OFFSET * (right + left) * TH) / 2;
    const code = `${kind}_${right + left > 0 ? 'nz' : 'pz'}`;
    drawTurned(surface, across, left ? 1 : 0, () => spr(surface, code, across, down));
  };
  const isNear = ([right, left]: readonly [number, number]) => right + left > 0;
  for (const side of rotated) if (!isNear(side)) draw(side);
  drawBetween();
  for (const side of rotated) if (isNear(side)) draw(side);
  return open.length > 0;
}

/** Whether there are buildings on both sides along the street, or one of them and the corner of the block. */
function isGap(x: number, y: number, dx: number, dy: number) {
  const [one, other] = [-1, 1].map((direction) => nextTo(x, y, direction * dx, direction * dy));
  return one !== 'meadow' && other !== 'meadow' && (one === 'building' || other === 'building');
}

function nextTo(x: number, y: number, dx: number, dy: number) {
  for (let step = 1; step < MAX_NEIGHBOUR_DISTANCE; step++) {
    const [besideX, besideY] = [x + step * dx, y + step * dy];
    if (isRoad(besideX, besideY)) return 'corner';
    const tile = tileAt(besideX, besideY);
    if (tile?.item && !isGround(tile.item)) return 'building';
    if (tile) return 'meadow';
  }
  return 'meadow';
}
