/*
 * Checks the functions that edit floors, items and walls by building small houses and comparing
 * their stored entries. Most designs come from an earlier edit and pass through `changed`, so the
 * tests also show that edits fit together. Several tests start from the same `room`, which works
 * because edits return new designs. Where nothing is to change, `toBe` expects the very same
 * object, as the editor recognises a change by identity.
 */
import { expect, test } from 'vitest';
import { costOfHouse, type HouseDesign, readHouse } from '../../../../../records/houses/house-design.ts';
import type { Edit } from './edit.ts';
import { buildAbove, erase, layFloor } from './floors.ts';
import { colourItem, moveItem, putItem, putStairs, turnItem } from './items.ts';
import { addRoom, addWalls, paintWall, putOpening, removeWall, wallNear } from './walls.ts';

/**
 * Fails with the refusal's own text, and otherwise expects `readHouse` to accept the design.
 */
function changed(edit: Edit): HouseDesign {
  if (typeof edit === 'string') throw new Error(edit);
  expect(readHouse(edit)).not.toBeNull();
  return edit;
}
const room = changed(addRoom({}, 0, [6, 5], [2, 1], 'f_wood'));

test('a room has four walls and a floor, and shares a wall with the next one', () => {
  // The corners span 2 to 6 and 1 to 5, so there are 4 × 4 cells, with 4 walls on each of the 4
  // sides.
  expect([room.w?.length, room.f?.length, costOfHouse(room)]).toEqual([16, 16, 16 * 120 + 16 * 40]);
  const two = changed(addRoom(room, 0, [6, 1], [8, 5], 'f_tile'));
  // The second room has 2 × 4 cells and 12 walls around them. The 4 walls at x = 6 exist already,
  // which leaves 8.
  expect([two.w?.length, two.f?.length]).toEqual([16 + 8, 16 + 8]);
  expect(addRoom(two, 0, [6, 1], [8, 5], 'f_tile')).toBe(two);
  expect(addRoom(room, 0, [3, 3], [3, 7], 'f_wood')).toBe('Drag a box of at least 1 × 1.');
});

test('a wall is drawn straight, along the longer axis', () => {
  expect(changed(addWalls({}, 0, [1, 1], [4, 3])).w).toEqual([
    [1, 1, 'h'],
    [2, 1, 'h'],
    [3, 1, 'h'],
  ]);
  expect(addWalls(room, 0, [2, 2], [2, 2])).toBe(room);
});

test('doors stand in walls, one in each, and go with them', () => {
  expect(putOpening(room, 0, [4, 4, 'h'], 'door2')).toBe('Tap a wall to put a double door in it.');
  // This wall is 0.3 away. Its neighbour at [2, 1] is within reach too, about 0.5 away, so the
  // nearer one has to win.
  const near = wallNear(room, 0, [3.4, 1.3], 0.6);
  expect(near).toEqual([3, 1, 'h']);
  const open = changed(putOpening(changed(putOpening(room, 0, near, 'window')), 0, near, 'door'));
  expect(open.o).toEqual([[3, 1, 'h', 'door']]);
  expect(changed(removeWall(open, 0, [3, 1, 'h'])).o).toEqual([]);
});

test('paint covers one wall until the colour of the house is wanted again', () => {
  const painted = changed(paintWall(room, 0, [2, 1, 'h'], '#a5402d'));
  expect(painted.w?.filter(([, , , paint]) => paint)).toEqual([[2, 1, 'h', '#a5402d']]);
  expect(changed(paintWall(painted, 0, [2, 1, 'h'])).w?.filter(([, , , paint]) => paint)).toEqual([]);
});

test('stairs build the floor above and stay open', () => {
  const tall = changed(putStairs(layFloor({}, 0, [0, 0], [4, 3], 'f_tile'), 0, [2, 2], 1));
  // Without walls, all 20 cells count for the floor above, less the one over the stairs.
  expect(tall.l2?.f).toHaveLength(19);
  expect(costOfHouse(tall)).toBe(20 * 40 + 800 + 19 * 40);
  expect(buildAbove(tall, 0)).toBe(tall);
  expect(changed(addRoom(tall, 1, [0, 0], [5, 4], 'f_carpet')).l2?.f).toHaveLength(19);
  expect(putStairs(tall, 3, [2, 2], 1)).toMatch(/top floor/);
});

test('stairs add a floor above rooms only, and removed parts stay removed', () => {
  // The cells at x = 7 and 8 lie outside the walls, so only the room's 16 get a floor above, less
  // the stairwell.
  const house = changed(putStairs(layFloor(room, 0, [7, 1], [8, 4], 'f_tile'), 0, [2, 2], 1));
  expect(house.l2?.f).toHaveLength(15);
  const open = changed(erase(house, 1, [4, 4]));
  expect(buildAbove(open, 0)).toBe(open);
  const moved = changed(moveItem(open, 0, [2, 2], [3, 3]));
  const hasFloor = (x: number, y: number) => moved.l2?.f?.some(([fx, fy]) => fx === x && fy === y);
  // The old well is closed and the new one opened, but the erased cell is not filled again.
  expect([hasFloor(2, 2), hasFloor(3, 3), hasFloor(4, 4)]).toEqual([true, false, false]);
});

test('a piece stands alone in its cell, and is moved, turned and coloured there', () => {
  const one = changed(putItem(room, 0, [3, 3], { code: 'sofa', turn: 3 }));
  const two = changed(putItem(one, 0, [4, 3], { code: 'g_car', turn: 0, car: 'pickup' }));
  expect(putItem(two, 0, [3, 3], { code: 'bed', turn: 0 })).toMatch(/taken/);
  expect(moveItem(two, 0, [3, 3], [4, 3])).toMatch(/taken/);
  const moved = changed(moveItem(two, 0, [3, 3], [2, 2]));
  const coloured = changed(colourItem(changed(turnItem(moved, 0, [2, 2])), 0, [2, 2], '#2f6fe0'));
  // The turn wraps from 3 to 0. The null holds the place of the extra value, so that the colour
  // stays sixth.
  expect(coloured.g).toEqual([
    [2, 2, 'sofa', 0, null, '#2f6fe0'],
    [4, 3, 'g_car', 0, 'pickup'],
  ]);
  expect(changed(colourItem(coloured, 0, [2, 2])).g?.[0]).toEqual([2, 2, 'sofa', 0, null]);
  // The first call takes the sofa, the second the floor under it.
  const bare = changed(erase(changed(erase(coloured, 0, [2, 2])), 0, [2, 2]));
  expect([bare.g?.length, bare.f?.length]).toEqual([1, 15]);
});
