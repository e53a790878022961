import { expect, test, vi } from 'vitest';
import { isCanal } from '../../../../../records/plots.ts';
import { withClock } from '../../../../map/clock.ts';
import { cityCars } from '../../../../map/street-life/cars.ts';
import { drive, placeOf } from '../../../../map/street-life/driving.ts';
import { isRound } from '../road-kinds.ts';
import * as riverLife from '../water/river-life.ts';
import { driveHighway, highwayCars, highwayPlace } from './highway-traffic.ts';
import * as roundabouts from './roundabouts.ts';
import * as signals from './signals.ts';

/** Half the length and width of a car, in plots. */
const LENGTH = 0.25;
const WIDTH = 0.1;

test('cars obey the signals, avoid the river, never touch, and never get stuck', () => {
  let seed = 1;
  vi.spyOn(Math, 'random').mockImplementation(() => {
    seed = (seed * 1103515245 + 12345) % 2 ** 31;
    return seed / 2 ** 31;
  });
  riverLife.install();
  signals.install();
  roundabouts.install();
  const cars = cityCars();
  const distances = cars.map(() => 0);
  let previous = cars.map(placeOf);
  const problems: unknown[] = [];
  for (let step = 0; step < 6000 && !problems.length; step++) {
    const wereIn = cars.map(({ crossing }) => crossing?.isIn);
    withClock(
      () => 33 * step,
      () => {
        drive(cars, new Set(), 1);
        for (const [index, car] of cars.entries()) {
          const { crossing } = car;
          const hasEntered = crossing?.isIn && !wereIn[index];
          if (
            hasEntered &&
            signals.isSignalled(crossing.x, crossing.y) &&
            signals.lightPh(crossing.x, crossing.y) === 2
          )
            problems.push(['drives on at amber', car]);
        }
      },
    );
    // No car can pass another one within eight steps.
    if (step % 8) continue;
    const places = cars.map(placeOf);
    for (const [index, [x, y]] of places.entries()) {
      const car = cars[index];
      const [oldX, oldY] = previous[index] ?? [x, y];
      distances[index] = (distances[index] ?? 0) + Math.hypot(x - oldX, y - oldY);
      if (
        isRound(Math.round(x), Math.round(y)) &&
        Math.hypot(x - Math.round(x), y - Math.round(y)) < 0.17 + WIDTH
      )
        problems.push(['drives over the island', car]);
      if (isCanal(Math.round(x), Math.round(y))) problems.push(['swims', car]);
      const touched = places.findIndex(([otherX, otherY], other) => {
        if (other <= index) return false;
        const reach = (isAlong: boolean | undefined) => (isAlong ? LENGTH : WIDTH);
        const [one, two] = [car?.h, cars[other]?.h];
        return (
          Math.abs(x - otherX) < reach(one) + reach(two) && Math.abs(y - otherY) < reach(!one) + reach(!two)
        );
      });
      if (touched > 0) problems.push(['touch', car, cars[touched]]);
    }
    previous = places;
  }
  expect(problems).toEqual([]);
  expect(Math.min(...distances)).toBeGreaterThan(30);
});

test('cars on the highway keep to the right, overtake and never touch', () => {
  const cars = highwayCars(88);
  const overtaking = new Set<unknown>();
  let closest = Number.POSITIVE_INFINITY;
  for (let step = 0; step < 9000; step++) {
    driveHighway(cars, 1);
    for (const car of cars) if (car.ln !== car.lf) overtaking.add(car);
    if (step % 10) continue;
    for (const [index, car] of cars.entries())
      for (const other of cars.slice(index + 1)) {
        const [x, y] = highwayPlace(car);
        const [otherX, otherY] = highwayPlace(other);
        if (Math.abs(x - otherX) < 2 * WIDTH) closest = Math.min(closest, Math.abs(y - otherY));
      }
  }
  expect(closest).toBeGreaterThan(2 * LENGTH);
  expect(overtaking.size).toBeGreaterThan(10);
  const isOnTheRight = cars.every((car) => highwayPlace(car)[0] > -2.5 === car.v < 0);
  expect(isOnTheRight).toBe(true);
});
