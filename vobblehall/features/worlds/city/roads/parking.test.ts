import { afterEach, expect, test } from 'vitest';
import { withClock } from '../../../../map/clock.ts';
import { DAYENV, inLight } from '../../../../map/light/light.ts';
import { ZEZO } from '../../../../map/state.ts';
import { isParking, lotCar } from './parking.ts';

afterEach(() => {
  ZEZO.map = {};
});

test.each([
  ['a corner of the stadium', [32, 56], true],
  ['the opposite corner', [38, 62], true],
  ['the middle of the stadium', [35, 59], false],
  ['the airport', [13, 60], true],
  ['the apron', [11, 60], false],
] as const)('%s: car park or not', (_, [x, y], isCarPark) => {
  expect(isParking(x, y)).toBe(isCarPark);
});

const stalls = [0, 1, 2, 3, 4, 5];

test('no cars park beside the stadium', () => {
  expect(stalls.map((stall) => lotCar(33, 57, stall))).toEqual(stalls.map(() => null));
  expect(stalls.some((stall) => lotCar(32, 57, stall))).toBe(true);
});

test('cars at the airport arrive and leave gradually', () => {
  const opacities = Array.from({ length: 6000 }, (_, tenth) =>
    withClock(
      () => 100 * tenth,
      () => lotCar(13, 60, 2)?.a ?? 0,
    ),
  );
  expect([Math.min(...opacities), Math.max(...opacities)]).toEqual([0, 1]);
  const steps = opacities.slice(1).map((a, index) => Math.abs(a - (opacities[index] as number)));
  expect(Math.max(...steps)).toBeLessThan(0.05);
});

test('the car park of the big store is open by day', () => {
  ZEZO.map = { '41,57': { x: 41, y: 57, handle: '@city', item: 'mm_lot' } };
  const at = (h: number) => {
    const moments = Array.from({ length: 40 }, (_, minute) => 60_000 * minute);
    return inLight({ ...DAYENV, h }, () =>
      moments.some((moment) =>
        withClock(
          () => moment,
          () => stalls.some((stall) => lotCar(41, 57, stall)),
        ),
      ),
    );
  };
  expect([7.9, 13, 19].map(at)).toEqual([false, true, false]);
});
