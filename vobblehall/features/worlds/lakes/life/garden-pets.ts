import { LS, lkLot } from '../../../../../records/lakes/layout.ts';
import { itmDraw } from '../../../../map/pictures/item-pictures.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { isSeen, type View } from '../../../../map/view/view.ts';
import { readStreets, STREETS } from '../../../leisure/streets/known.ts';
import { lkP } from '../places.ts';
import { LK } from '../state.ts';

/** From further away nobody sees them. */
const CLOSE = 0.5;
const SIZE = 24;
/** Seconds for each side of the garden. */
const SIDE_TAKES = 4;
/** From the fence, in cells. */
const MARGIN = 0.6;

/** Pets run up and down their owners' gardens, along the two sides that no house hides. */
export function drawGardenPets(surface: Surface, view: View) {
  readStreets();
  if (view.zoom < CLOSE) return;
  for (const { id, owner } of LK.d?.lots ?? []) {
    const pet = owner && STREETS.pets[owner.toLowerCase()];
    const lot = lkLot(id);
    if (!pet || !lot) continue;
    const [across, down] = placeAt(view.seconds / SIDE_TAKES + 1.7 * id);
    const [x, y] = lkP(lot.u0 + across, lot.v0 + down);
    if (!isSeen(view, x, y)) continue;
    spot(surface, 'rgba(20,14,30,.28)', x, y, 8, 3);
    itmDraw(surface, pet.code, x, y + 1 - 3 * Math.abs(Math.sin(6 * view.seconds + id)), SIZE);
  }
}

/** Up one side, around the corner, down the other one, and back. */
function placeAt(time: number): [across: number, down: number] {
  const [near, far] = [LS - 1 + 0.2, MARGIN];
  const way = time % 4;
  const there = way < 2 ? way : 4 - way;
  const run = (share: number) => far + share * (near - far);
  return there < 1 ? [run(there), near] : [near, run(2 - there)];
}
