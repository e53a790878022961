import { expect, test } from 'vitest';
import { nyDays } from './question-text.ts';

test.each([
  ['Monday early', '2026-03-02T14:59Z', '2026-03-02', '2026-03-13'],
  ['Monday at ten', '2026-03-02T15:00Z', '2026-03-03', '2026-03-16'],
  ['Friday evening there, Saturday here', '2026-03-07T02:00Z', '2026-03-09', '2026-03-20'],
  ['the weekend when clocks change', '2026-03-08T12:00Z', '2026-03-09', '2026-03-20'],
])('%s offers ten weekdays in New York', (_, now, first, last) => {
  const days = nyDays(new Date(now));
  expect(days.map(([day]) => day)).toHaveLength(10);
  expect([days[0]?.[0], days.at(-1)?.[0]]).toEqual([first, last]);
  expect(days[0]?.[1] === 'today').toBe(now.startsWith(first));
});
