/*
 * Checks that a range begins with values dated to its start, using a replaced backend that answers
 * by the filter in the path.
 */
import { expect, test, vi } from 'vitest';
import { get } from '../../../../core/backend.ts';
import { historyOf, SPY } from './history.ts';

vi.mock('../../../../core/backend.ts', () => ({ get: vi.fn() }));

test('a week without changes starts with the last earlier value', async () => {
  // A Wednesday, so the week began on Monday, March 9.
  vi.useFakeTimers({ now: Date.parse('2026-03-11T12:00:00Z') });
  const [monday, sunday, tuesday] = [
    '2026-03-09T00:00:00.000Z',
    '2026-03-08T12:00:00Z',
    '2026-03-10T15:00:00Z',
  ];
  vi.mocked(get).mockImplementation(async (path: string) => {
    const isBefore = path.includes(`at=lt.${monday}`);
    // The request for both names contains `in.(` instead, so it gets only Tuesday's S&P 500 value.
    if (path.includes('eq.%40ada'))
      return isBefore ? [{ handle_key: '@ada', at: sunday, value: 90_000 }] : [];
    const at = isBefore ? sunday : tuesday;
    return [{ handle_key: SPY, at, value: 600 }];
  });
  expect(await historyOf('@ada', '1W')).toEqual([
    { handle_key: '@ada', at: monday, value: 90_000 },
    { handle_key: SPY, at: monday, value: 600 },
    { handle_key: SPY, at: tuesday, value: 600 },
  ]);
});
