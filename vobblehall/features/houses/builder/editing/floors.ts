/*
 * Lays and removes floors, and keeps the floor above in step with the stairs below it. A stairwell
 * is not stored: it is simply a cell without floor over an entry with the code 'stairs'. The
 * functions therefore look up the stairs of the storey below, or change the storey above. Those
 * that find nothing to change return the same design, which callers rely on to detect that.
 */
import { type Floor, type HouseDesign, SIDE } from '../../../../../records/houses/house-design.ts';
import { lkInside } from '../../drawing/rooms.ts';
import { type Cell, isAt, isBegun, isNotAt, levelOf, withLevel } from './edit.ts';

/** Replaces the floor in a rectangle of cells, but leaves stairwells open. */
export function layFloor(
  design: HouseDesign,
  storey: number,
  from: Cell,
  to: Cell,
  code: string,
): HouseDesign {
  const [left, right] = [Math.min(from[0], to[0]), Math.max(from[0], to[0])];
  const [top, bottom] = [Math.min(from[1], to[1]), Math.max(from[1], to[1])];
  const { f } = levelOf(design, storey);
  const isCovered = ([x, y]: Floor) => x >= left && x <= right && y >= top && y <= bottom;
  const stairs = storey ? stairsOn(design, storey - 1) : [];
  // Lists the cells row by row. In a rectangle 4 wide that starts at [2, 1], index 5 is one across
  // and one down: [3, 2].
  const cells = Array.from({ length: (right - left + 1) * (bottom - top + 1) }, (_, index): Floor => {
    const across = right - left + 1;
    return [left + (index % across), top + Math.floor(index / across), code];
  });
  const laid = cells.filter(([x, y]) => !stairs.some(isAt([x, y])));
  // Entries are compared with their code, so another material counts as a change. If only
  // stairwells are covered, `laid` is empty and nothing changes either.
  if (laid.every((floor) => f.some((each) => each.join() === floor.join()))) return design;
  return withLevel(design, storey, { f: [...f.filter((floor) => !isCovered(floor)), ...laid] });
}

function stairsOn(design: HouseDesign, storey: number) {
  return levelOf(design, storey).g.filter(([, , code]) => code === 'stairs');
}

/**
 * Adds the floor of the next storey when the first stairs lead there. Later, only keeps the stairwells open, as the
 * player may have changed that floor.
 */
export function buildAbove(design: HouseDesign, storey: number): HouseDesign {
  if (storey > 2 || !stairsOn(design, storey).length) return design;
  if (isBegun(design, storey + 1)) return openWells(design, storey);
  const { w, f } = levelOf(design, storey);
  const { isRoom } = lkInside({ w });
  // With walls, only floors inside rooms are continued above, so a terrace gets none. Without
  // walls, all floors are.
  const laid = f.flatMap(([x, y]): Floor[] => (!w.length || isRoom(x, y) ? [[x, y, 'f_wood']] : []));
  return openWells(withLevel(design, storey + 1, { f: laid }), storey);
}

function openWells(design: HouseDesign, storey: number) {
  const { f } = levelOf(design, storey + 1);
  const stairs = stairsOn(design, storey);
  const open = f.filter(([x, y]) => !stairs.some(isAt([x, y])));
  return open.length < f.length ? withLevel(design, storey + 1, { f: open }) : design;
}

/** Closes the floor above stairs that are removed. */
export function closeWell(design: HouseDesign, storey: number, cell: Cell): HouseDesign {
  // Has to run while the stairs are still in the design, as it looks for them there. For other
  // pieces it does nothing, so callers need not check.
  if (storey > 2 || !isBegun(design, storey + 1) || !stairsOn(design, storey).some(isAt(cell))) return design;
  const { f } = levelOf(design, storey + 1);
  return withLevel(design, storey + 1, { f: [...f, [...cell, 'f_wood']] });
}

/** Removes the piece in a cell, or else its floor. */
export function erase(design: HouseDesign, storey: number, cell: Cell): HouseDesign {
  const { f, g } = levelOf(design, storey);
  // A cell with both loses only its piece, and a second call takes the floor.
  if (g.some(isAt(cell)))
    return withLevel(closeWell(design, storey, cell), storey, { g: g.filter(isNotAt(cell)) });
  return f.some(isAt(cell)) ? withLevel(design, storey, { f: f.filter(isNotAt(cell)) }) : design;
}

export function isOnLot([x, y]: Cell) {
  // Cells end at SIDE - 1, while corners go up to SIDE.
  return Math.min(x, y) >= 0 && Math.max(x, y) < SIDE;
}
