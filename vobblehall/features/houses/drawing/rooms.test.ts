/*
 * Tests how walls enclose rooms and how roofs follow from them, and that garden and furniture
 * pieces have pictures. `around` builds rectangles of walls, `lkInside` turns them into rooms, and
 * the results are compared as counts of cells or heights of roofs. `roofsOver` does this for whole
 * stacks of storeys. The picture test fills the shared `SPR.m`, which is emptied after each test.
 */
import { readFileSync } from 'node:fs';
import { afterEach, expect, test } from 'vitest';
import type { HouseDesign, HouseLevel, Item, Wall } from '../../../../records/houses/house-design.ts';
import { PIECES } from '../../../../records/houses/pieces.ts';
import { SPR } from '../../../map/pictures/sprites.ts';
import { roofsOf } from './roof-shape.ts';
import { allCells, lkInside, lkRects } from './rooms.ts';
import { pictureOf } from './things.ts';

/**
 * The bounds are grid lines, so `right` and `bottom` lie just past the last cells: (2, 1, 5, 5)
 * encloses 3 × 4 cells with 14 walls. The first wall is the leftmost one at the top, which the
 * test with a gap removes.
 */
function around(left: number, top: number, right: number, bottom: number): Wall[] {
  const walls: Wall[] = [];
  for (let x = left; x < right; x++) walls.push([x, top, 'h'], [x, bottom, 'h']);
  for (let y = top; y < bottom; y++) walls.push([left, y, 'v'], [right, y, 'v']);
  return walls;
}

test.each<[string, Wall[], number]>([
  ['a room of 3 × 4 cells', around(2, 1, 5, 5), 12],
  ['a house over the whole lot', around(0, 0, 10, 10), 100],
  ['a room with a gap in its wall, as far as the walls reach', around(2, 1, 5, 5).slice(1), 12],
  ['a wall that stands alone', [[2, 3, 'h']], 0],
  ['no walls', [], 0],
])('walls enclose %s', (_, w, cells) => {
  const { isRoom } = lkInside({ w });
  expect(allCells().filter(([x, y]) => isRoom(x, y))).toHaveLength(cells);
});

test('the roof of a house with a wing has two parts', () => {
  const covers = (x: number, y: number) =>
    y >= 1 && ((y < 3 && x >= 2 && x < 8) || (y < 6 && x >= 2 && x < 4));
  // The ends are exclusive: 6 × 2 cells for the house and 2 × 3 for the wing.
  expect(lkRects(covers)).toEqual([
    [2, 1, 8, 3],
    [2, 3, 4, 6],
  ]);
});

afterEach(() => SPR.m.clear());

test('every piece of garden and furniture has a picture for each of its turns', () => {
  const atlas = JSON.parse(readFileSync('public/vobblehall/zezo/atlas.json', 'utf8'));
  SPR.m = new Map(Object.entries(atlas.sprites));
  const pieces = PIECES.filter(({ kind }) => kind === 'garden' || kind === 'furn');
  const items = pieces.flatMap(({ code }) => [0, 1, 2, 3].map((turn): Item => [0, 0, code, turn]));
  // Comparing the items without a picture to an empty list makes a failure name them.
  expect(items.filter((item) => !pictureOf(item))).toEqual([]);
});

test('the ridge of a barn ends with its roof, and leaves the house beside it alone', () => {
  const highestAt = (w: Wall[]) => {
    const [roof] = roofsOf({ w, roof: { s: 'gable' } }, [{ w, index: 0, rooms: lkInside({ w }) }]);
    // All four points lie on the line of the barn's ridge, y = 2, but inside the house. A ridge
    // running on would lift them to 2, where the house alone has 0, 0.5, 1 and 1.5.
    return [6, 6.5, 7, 7.5].map((u) => roof?.riseOf(u, 2));
  };
  const house = around(6, 0, 9, 8);
  expect(highestAt([...around(0, 0, 5, 4), ...house])).toEqual(highestAt(house));
});

function roofsOver(...levels: HouseLevel[]) {
  // The order of the arguments sets the storeys, from the ground up.
  const storeys = levels.map((level, index) => ({ ...level, index, rooms: lkInside(level) }));
  const design: HouseDesign = { ...levels[0], roof: { s: 'gable' } };
  return roofsOf(design, storeys).map(({ storey, covers, riseOf }) => ({
    storey: storey.index,
    cells: allCells().filter(([x, y]) => covers(x, y)).length,
    highest: Math.max(...allCells().map(([x, y]) => (covers(x, y) ? riseOf(x + 0.5, y + 0.5) : 0))),
  }));
}

test('a wing beside a tower has a roof of its own, which stays below the windows of the storey above', () => {
  // The tower takes 16 of the 32 cells. The wing's slope would reach 2 by the measure in
  // `roofsOf`, so it is scaled by 0.4, and its highest cell centre is at 0.6. The tower's ridge
  // rises to 2, but centres are half a cell away from it, hence 1.5.
  const [wing, tower] = roofsOver({ w: around(1, 1, 9, 5) }, { w: around(1, 1, 5, 5) });
  expect(wing).toMatchObject({ storey: 0, cells: 16 });
  expect(wing?.highest).toBeLessThan(1);
  expect(tower).toMatchObject({ storey: 1, cells: 16, highest: 1.5 });
});

test('a terrace needs no roof, and a storey without walls none above it', () => {
  const terrace: HouseLevel = { f: [1, 2, 3, 4].map((x) => [x, 1, 'f_deck']) };
  // The terrace has no walls, so the ground floor stays the highest built storey and keeps its
  // roof over all 8 cells.
  expect(roofsOver({ w: around(1, 1, 5, 3) }, terrace)).toMatchObject([{ storey: 0, cells: 8 }]);
  expect(roofsOver({ w: around(1, 1, 5, 2) }, { w: around(1, 1, 3, 2), ...terrace })).toMatchObject([
    { storey: 1 },
  ]);
});

test('stairs lead up to a terrace, not to a roof of their own', () => {
  // Rooms cover x = 1 and 2, the deck 3 and the stairs 4, so nothing is left for a lower roof.
  const ground: HouseLevel = { w: around(1, 1, 5, 2), g: [[4, 1, 'stairs']] };
  const above: HouseLevel = { w: around(1, 1, 3, 2), f: [[3, 1, 'f_deck']] };
  expect(roofsOver(ground, above)).toMatchObject([{ storey: 1 }]);
});
