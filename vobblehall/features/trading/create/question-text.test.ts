/*
 * Checks that the days offered for a question follow the New York calendar, not the UTC date, and
 * that a vote's text mentions a return only after the payout is set.
 */
import { expect, test } from 'vitest';
import { nyDays, voteText } from './question-text.ts';

// In early March 14:59Z is 09:59 in New York, so Monday is still offered. One minute later it is
// not.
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

test('a vote on a question that has just been answered brings nothing until it is paid', () => {
  const vote = { question_id: 1, side: true, stake: 100 };
  expect(voteText({ ...vote, payout: null })).toBe('You voted YES with 100 points');
  expect(voteText({ ...vote, payout: 190 })).toBe('You: YES 100 → got 190 back');
});
