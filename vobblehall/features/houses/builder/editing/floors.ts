import { type Floor, type HouseDesign, SIDE } from '../../../../../records/houses/house-design.ts';
import { type Cell, isAt, isNotAt, levelOf, withLevel } from './edit.ts';

/** Lays a floor over all cells between two, in place of what lay there. Where stairs come up, it stays open. */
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
  const cells = Array.from({ length: (right - left + 1) * (bottom - top + 1) }, (_, index): Floor => {
    const across = right - left + 1;
    return [left + (index % across), top + Math.floor(index / across), code];
  });
  const laid = cells.filter(([x, y]) => !stairs.some(isAt([x, y])));
  if (laid.every((floor) => f.some((each) => each.join() === floor.join()))) return design;
  return withLevel(design, storey, { f: [...f.filter((floor) => !isCovered(floor)), ...laid] });
}

function stairsOn(design: HouseDesign, storey: number) {
  return levelOf(design, storey).g.filter(([, , code]) => code === 'stairs');
}

/** Builds the floor over a storey, once stairs lead there: a cell over each of its own, with the stairwells open. */
export function buildAbove(design: HouseDesign, storey: number): HouseDesign {
  const below = levelOf(design, storey);
  const stairs = stairsOn(design, storey);
  if (!stairs.length || storey > 2) return design;
  const { f } = levelOf(design, storey + 1);
  const isWell = ([x, y]: Floor) => stairs.some(isAt([x, y]));
  const missing = below.f.filter((floor) => !isWell(floor) && !f.some(isAt([floor[0], floor[1]])));
  if (!missing.length && !f.some(isWell)) return design;
  const laid = missing.map(([x, y]): Floor => [x, y, 'f_wood']);
  return withLevel(design, storey + 1, { f: [...f.filter((floor) => !isWell(floor)), ...laid] });
}

/** Takes away what stands in a cell, or else its floor. */
export function erase(design: HouseDesign, storey: number, cell: Cell): HouseDesign {
  const { f, g } = levelOf(design, storey);
  if (g.some(isAt(cell))) return withLevel(design, storey, { g: g.filter(isNotAt(cell)) });
  return f.some(isAt(cell)) ? withLevel(design, storey, { f: f.filter(isNotAt(cell)) }) : design;
}

export function isOnLot([x, y]: Cell) {
  return Math.min(x, y) >= 0 && Math.max(x, y) < SIDE;
}
