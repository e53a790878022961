import { addP } from '../../../../map/buildings/standing-order.ts';
import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { GP } from '../../../../map/view/projection.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { alongCoast, drawWake } from './coast.ts';

interface Ship {
  code: string;
  /** Its lane. Each ship has its own, and the largest are farthest out. */
  column: number;
  /** In rows a second, negative towards smaller rows. */
  speed: number;
  /** Half its length and width, in plots. */
  half: readonly [length: number, width: number];
}

const ship = (code: string, column: number, speed: number, length: number, width: number): Ship => ({
  code: `kb_${code}_`,
  column,
  speed,
  half: [length, width],
});

/** The city's ships, farther out than the boats of players. */
const KFLEET = [
  ship('fishing', 75.6, 0.18, 0.4, 0.12),
  ship('fishing', 76.2, -0.165, 0.4, 0.12),
  ship('saila', 77, -0.15, 0.55, 0.12),
  ship('tug', 77.7, -0.21, 0.4, 0.14),
  ship('tow', 78.5, 0.15, 0.8, 0.16),
  ship('sailb', 79.4, 0.135, 0.6, 0.14),
  ship('shiplarge', 80.4, -0.09, 1.2, 0.2),
  ship('cargoa', 81.5, 0.12, 1, 0.2),
  ship('cargob', 82.5, -0.115, 0.9, 0.2),
  ship('liner', 83.7, 0.105, 1.2, 0.22),
];

export function install() {
  UPRIGHT.v4Boats.after('fleet', (_, view) => {
    for (const [index, vessel] of KFLEET.entries()) addShip(view, vessel, index);
  });
}

function addShip(view: View, { code, column, speed, half }: Ship, index: number) {
  const sailing = alongCoast(column, speed, 27 * index + 11, view.seconds);
  const { x, y, facing, presence } = sailing;
  const [left, top] = GP(x, y);
  if (presence <= 0 || !isVisible(view, left, top)) return;
  const rocking = 0.7 * Math.sin(1.1 * view.seconds + column);
  addP(x, y, (surface) => {
    surface.globalAlpha = presence;
    drawWake(surface, sailing, half);
    sprDir(surface, code, facing, left, top + rocking);
    surface.globalAlpha = 1;
  });
}
