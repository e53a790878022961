import { expect, test } from 'vitest';
import { CN, LAND, RIVER_Y } from '../../../../../records/plots.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import { isOnField } from '../../surroundings/farmland.ts';
import { HW } from '../roads/highway.ts';
import { riverAt } from '../water/river-course.ts';
import { fieldsOn } from './fields.ts';
import { isOpen, onGround } from './land.ts';

const EVERYWHERE = { left: -6000, top: -3500, right: 6000, bottom: 6000 };

test('the river leaves the city in a straight line, bends later, and has no gaps', () => {
  expect([-1, -5, -10].map(riverAt)).toEqual([RIVER_Y, RIVER_Y, RIVER_Y]);
  const rows = Array.from({ length: 200 }, (_, away) => riverAt(-11 - away));
  expect(Math.max(...rows) - Math.min(...rows)).toBeGreaterThan(6);
  expect(rows.filter((row, away) => Math.abs(row - (rows[away + 1] ?? row)) > 1.5)).toEqual([]);
});

test('no field reaches into the city, the sea, the highway or the river', () => {
  const fields = fieldsOn(EVERYWHERE);
  expect(fields.length).toBeGreaterThan(40);
  const occupied = [
    onGround(40, 40),
    onGround(LAND + 4, -30),
    onGround((HW.x0 + HW.x1) / 2, -40),
    onGround((HW.x0 + HW.x1) / 2, CN + 30),
    onGround(-60, riverAt(-60)),
    onGround(-90, riverAt(-90)),
  ];
  for (const [x, y] of occupied) {
    expect(isOpen(y / TH + x / TW, y / TH - x / TW)).toBe(false);
    expect(isOnField([x, y], fields)).toBe(false);
  }
});
