import { expect, test } from 'vitest';
import { RAIL_Y } from '../../../../../records/plots.ts';
import { withClock } from '../../../../map/clock.ts';
import { cityCars } from '../../../../map/street-life/cars.ts';
import { drive, drivenArms, placeOf } from '../../../../map/street-life/driving.ts';
import { citizens } from '../../../../map/street-life/walkers.ts';
import { walk, walkedArms, wPos } from '../../../../map/street-life/walking.ts';
import { install } from './railway.ts';
import { barriersAt, CROSSINGS, isClosed, railTrains } from './timetable.ts';

/** Half the length and width of a train and a car together, in plots. They collide if they are closer. */
const TOUCH = [0.6, 0.45] as const;

test('cars and people wait for trains, and then continue', () => {
  install();
  const cars = cityCars();
  const people = citizens();
  const hit: unknown[] = [];
  const crossed = new Set<unknown>();
  for (let step = 0; step < 9000; step++) {
    const milliseconds = 33 * step;
    withClock(
      () => milliseconds,
      () => {
        walk(people, drivenArms(cars), 1);
        drive(cars, walkedArms(people), 1);
      },
    );
    const trains = railTrains(milliseconds / 1000);
    for (const one of [...cars, ...people]) {
      const [x, y] = 'm' in one ? placeOf(one) : wPos(one);
      const reach = 'm' in one ? TOUCH[1] : 0.2;
      const isOverTunnel = x < 16.5 || x > 61.5;
      if (Math.abs(y - RAIL_Y) > reach || isOverTunnel) continue;
      crossed.add(one);
      if (trains.some(({ u }) => Math.abs(u - x) < TOUCH[0])) hit.push([x, y, one]);
    }
  }
  expect(hit).toEqual([]);
  expect(crossed.size).toBeGreaterThan(20);
});

test('barriers are down for every train, and up in between', () => {
  for (const x of CROSSINGS) {
    let open = 0;
    for (let seconds = 0; seconds < 60; seconds += 0.1) {
      const isPassing = railTrains(seconds).some(({ u }) => Math.abs(u - x) < 0.9);
      if (isPassing)
        expect([x, seconds, isClosed(x, seconds), barriersAt(x, seconds)]).toEqual([x, seconds, true, 1]);
      if (!isClosed(x, seconds) && !barriersAt(x, seconds)) open++;
    }
    expect(open).toBeGreaterThan(250);
  }
});
