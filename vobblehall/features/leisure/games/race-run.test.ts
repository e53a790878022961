/*
 * Checks the race positions at 60 frames a second, from the start to just past the finish.
 */
import { expect, test } from 'vitest';
import { finishOf, placeAt } from './race-run.ts';
import { TRACK_LENGTH } from './street.ts';

test('cars only drive ahead, and cross the finish when and in the order that the server has drawn', () => {
  const times = [33, 27, 39, 36];
  for (const [index, time] of times.entries()) {
    let before = placeAt(0, time, index);
    expect(before).toBeCloseTo(0);
    for (let step = 1; step <= 60 * finishOf(time); step++) {
      const now = placeAt(step / 60, time, index);
      // The index and step are compared too, so a failure names the car and the moment.
      expect([index, step, now >= before, now <= TRACK_LENGTH]).toEqual([index, step, true, true]);
      before = now;
    }
    expect(placeAt(finishOf(time) + 0.01, time, index)).toBeGreaterThan(TRACK_LENGTH);
  }
});
