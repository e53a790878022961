import {
  type HouseDesign,
  type Item,
  isStandingWork,
  STOREYS,
} from '../../../../../records/houses/house-design.ts';
import { type Cell, type Edit, isAt, isBegun, isNotAt, levelOf, withLevel } from './edit.ts';
import { buildAbove, closeWell } from './floors.ts';

export function itemAt(design: HouseDesign, storey: number, cell: Cell) {
  return levelOf(design, storey).g.find(isAt(cell));
}

/**
 * Puts a piece into a free cell. `turn` is the side of the wall behind it, `car` the model of a parked car, and `work`
 * the id of a player's work.
 */
export function putItem(
  design: HouseDesign,
  storey: number,
  cell: Cell,
  { code, turn, car = 'suv', work = 0 }: { code: string; turn: number; car?: string; work?: number },
): Edit {
  const { g } = levelOf(design, storey);
  if (g.some(isAt(cell))) return SPOT_TAKEN;
  const extra = code === 'g_car' ? car : isStandingWork(code) ? work : null;
  return withLevel(design, storey, {
    g: [...g, extra === null ? [...cell, code, turn] : [...cell, code, turn, extra]],
  });
}

const SPOT_TAKEN = 'That spot is taken. Pick a free spot.';

/** Puts stairs into a cell, in place of its piece, and builds the floor that they lead to. */
export function putStairs(design: HouseDesign, storey: number, cell: Cell, turn: number): Edit {
  if (storey > 2) return `This is the top floor: ${STOREYS.length} floors is the maximum.`;
  const others = levelOf(design, storey).g.filter(isNotAt(cell));
  return buildAbove(withLevel(design, storey, { g: [...others, [...cell, 'stairs', turn]] }), storey);
}

export function moveItem(design: HouseDesign, storey: number, from: Cell, to: Cell): Edit {
  if (itemAt(design, storey, to)) return from.join() === to.join() ? design : SPOT_TAKEN;
  const moved = changeItem(closeWell(design, storey, from), storey, from, ([, , ...rest]) => [
    ...to,
    ...rest,
  ]);
  return isBegun(moved, storey + 1) ? buildAbove(moved, storey) : moved;
}

export function turnItem(design: HouseDesign, storey: number, cell: Cell) {
  return changeItem(design, storey, cell, ([x, y, code, turn = 0, ...rest]) => [
    ...([x, y, code, (turn + 1) % 4] as const),
    ...rest,
  ]);
}

/** Changes the colour of a piece. Without `colour`, restores its own. */
export function colourItem(design: HouseDesign, storey: number, cell: Cell, colour?: string) {
  return changeItem(design, storey, cell, ([x, y, code, turn = 0, extra = null]) =>
    colour ? [x, y, code, turn, extra, colour] : [x, y, code, turn, extra],
  );
}

export function removeItem(design: HouseDesign, storey: number, cell: Cell) {
  return withLevel(closeWell(design, storey, cell), storey, {
    g: levelOf(design, storey).g.filter(isNotAt(cell)),
  });
}

function changeItem(design: HouseDesign, storey: number, cell: Cell, change: (item: Item) => Item) {
  const { g } = levelOf(design, storey);
  return withLevel(design, storey, { g: g.map((item) => (isAt(cell)(item) ? change(item) : item)) });
}
