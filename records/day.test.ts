import { expect, test } from 'vitest';
import { nextMidnight } from './day.ts';

test.each([
  ['2030-07-01T12:34:56Z', '2030-07-01T22:00:00Z'],
  ['2030-07-01T22:00:00Z', '2030-07-02T22:00:00Z'],
  // The clocks change on 31 March and 27 October.
  ['2030-03-30T12:00:00Z', '2030-03-30T23:00:00Z'],
  ['2030-03-30T23:30:00Z', '2030-03-31T22:00:00Z'],
  ['2030-10-26T22:30:00Z', '2030-10-27T23:00:00Z'],
  ['2030-10-27T12:00:00Z', '2030-10-27T23:00:00Z'],
])('after %s, the next day begins at %s', (now, midnight) => {
  expect(nextMidnight(new Date(now))).toEqual(new Date(midnight));
});
