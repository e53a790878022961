import { isHidden } from '../../../map/buildings/out-of-sight.ts';
import { addP } from '../../../map/buildings/standing-order.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { putSign, type Sign } from '../../../map/labels/signs.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { IH } from '../../../map/shapes/bulk.ts';
import { ZEZO } from '../../../map/state.ts';
import { person } from '../../../map/street-life/person.ts';
import { GP, RO } from '../../../map/view/projection.ts';
import { isSeen, type View } from '../../../map/view/view.ts';
import { STREETS } from './known.ts';

/** From further away nobody sees who waits, or reads what is written there. */
const PEOPLE = 0.5;
const SIGNS = 0.7;
const CLOTHES = ['#3b82f6', '#f59e0b'];
const OPEN: Sign = {
  text: 'OPEN',
  font: '800 10px "DM Sans", sans-serif',
  ink: '#eafff3',
  box: '#3ecf8e',
  dot: '#3ecf8e',
};

/** Guests wait before the shops that have something to eat. */
export function install() {
  UPRIGHT.diners.after('guests', (_surface, view) => {
    if (view.zoom < PEOPLE || (ZEZO.lq && view.zoom < 0.55)) return;
    for (const [x, y] of STREETS.menus) if (isSeen(view, ...GP(x, y))) queueAt(x, y, view);
  });
  UPRIGHT.v6Over.after('open restaurants', (surface, view) => {
    if (view.zoom < SIGNS || ZEZO.nolab) return;
    for (const [x, y] of STREETS.menus) {
      const [left, top] = GP(x, y);
      const height = (IH.get(tileAt(x, y)?.item ?? '') ?? 24) + 4;
      if (isSeen(view, left, top) && !isHidden(x, y, height)) putSign(surface, OPEN, left, top - height);
    }
  });
}

/** They stand on the side from which the player sees the house. */
function queueAt(x: number, y: number, { seconds }: View) {
  for (const [index, colour] of CLOTHES.entries()) {
    const [dx, dy] = RO(0.28 - 0.24 * index, 0.5);
    const key = `guest ${x} ${y} ${index}`;
    const sway = 0.5 * Math.sin(0.9 * seconds + 2 * index + x);
    addP(x + dx, y + dy, (surface) => {
      const [left, top] = GP(x + dx, y + dy);
      person(surface, left + sway, top, { key, facing: facingDoor(), ph: 0, colour });
    });
  }
}

/** Away from the viewer, on every turn. */
function facingDoor() {
  const [dx, dy] = RO(0, -1);
  return Math.abs(dx) > Math.abs(dy) ? (dx > 0 ? 'px' : 'nx') : dy > 0 ? 'pz' : 'nz';
}
