import { expect, test } from 'vitest';
import { timeLeft } from './hot-properties.ts';

const clock = (text: string) => {
  const [hours = 0, minutes = 0] = text.split(':').map(Number);
  return 60 * hours + minutes;
};

test.each([
  ['an hour more by day', '15:00', '0:10', '1:10'],
  ['never more than a day', '15:00', '23:30', '24:00'],
  ['until the morning where it would end at night', '21:30', '0:05', '12:30'],
  ['no night at the end of a day, either', '23:00', '22:30', '23:00'],
])('a sale gives %s', (_, now, before, after) => {
  expect(timeLeft(clock(before), clock(now))).toBe(clock(after));
});
