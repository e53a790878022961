import { expect, test } from 'vitest';
import { firstHouses } from '../../../../../backend/content/lakes/first-houses.ts';
import type { HouseDesign, Item } from '../../../../../records/houses/house-design.ts';
import { lkInside } from '../../../houses/drawing/rooms.ts';
import { runIn } from './garden-pets.ts';

test('a pet runs where neither walls nor furniture stand', () => {
  for (const { design } of firstHouses) {
    const [[x, y], [dx, dy], length] = runIn(design) ?? [[0, 0], [0, 0], 0];
    expect(length).toBeGreaterThan(1);
    for (let step = 0; step <= length; step++) {
      const [u, v] = [x + step * dx, y + step * dy];
      expect(lkInside(design).isRoom(u, v)).toBe(false);
      expect(design.g?.filter(([column, row]) => column === u && row === v)).toEqual([]);
    }
  }
  const full: HouseDesign = {
    g: Array.from({ length: 100 }, (_, cell): Item => [cell % 10, Math.floor(cell / 10), 'tree']),
  };
  expect(runIn(full)).toBeNull();
});
