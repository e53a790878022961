/*
 * Builds two rooms that share the wall at y 4, then looks at the house from three directions.
 * Lowered walls are listed as their direction and the line they lie on.
 */
import { expect, test } from 'vitest';
import { addRoom } from '../builder/editing/walls.ts';
import { groupOf, opennessOf } from './open-walls.ts';
import { storeysAt } from './storeys.ts';

test('lowers only walls that hide a room, from every side', () => {
  const twoRooms = [
    [2, 2, 4, 4],
    [2, 4, 4, 6],
  ].reduce((design, [left = 0, top = 0, right = 0, bottom = 0]) => {
    return addRoom(design, 0, [left, top], [right, bottom], 'f_wood') as object;
  }, {});
  const [storey] = storeysAt(twoRooms);
  if (!storey) throw new Error('Nothing was built');
  const openRows = (side: readonly [number, number]) => {
    const open = opennessOf('cut', side);
    // The groups of storey 0 start at 0, so they index this storey's list directly.
    const walls = storey.w.filter((wall) => open[groupOf(storey, wall)] === 1);
    return [...new Set(walls.map(([x, y, direction]) => `${direction}${direction === 'h' ? y : x}`))].sort();
  };
  expect(openRows([0, 1])).toEqual(['h4', 'h6']);
  // The shared wall has a room on both sides, so it is lowered from either.
  expect(openRows([0, -1])).toEqual(['h2', 'h4']);
  expect(openRows([-Math.SQRT1_2, Math.SQRT1_2])).toEqual(['h4', 'h6', 'v2']);
});
