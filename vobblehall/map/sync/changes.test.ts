import { expect, test } from 'vitest';
import type { MyZezoCell } from '../../../records/worlds/my-zezo/city.ts';
import { back, changesBetween, findConflicts, unchangedSince, withChanges } from './changes.ts';

const road: MyZezoCell = [0, 0, 'road', 0];
const home: MyZezoCell = [1, 0, 'ck_cottage', 0];
const turned: MyZezoCell = [1, 0, 'ck_cottage', 1];
const tree: MyZezoCell = [2, 0, 'tree', 0];
const pool: MyZezoCell = [3, 0, 'pool', 0];

test('merges the changes of two devices into one city', () => {
  const before = [road, home, tree];
  const phone = changesBetween(before, [road, turned, pool]);
  const computer = [home, tree, [5, 5, 'school', 0] satisfies MyZezoCell];
  expect(withChanges(computer, phone)).toEqual([[5, 5, 'school', 0], turned, pool]);
  expect(changesBetween(before, [tree, home, road])).toEqual([]);
});

test('undo keeps what was built elsewhere since', () => {
  const step = changesBetween([road, home], [road, tree]);
  expect(withChanges([road, tree, pool], back(step))).toEqual([road, pool, home]);
});

test("unsaved changes from an earlier visit don't overwrite tiles changed since", () => {
  const left = changesBetween([home], [turned, tree, pool]);
  const now: MyZezoCell[] = [home, [3, 0, 'statue', 0]];
  expect(unchangedSince(now, left)).toEqual(changesBetween([home], [turned, tree]));
  expect(findConflicts([...now, tree], left)).toEqual(changesBetween([], [pool]));
});
