import { afterEach, expect, test, vi } from 'vitest';
import { dayOf } from '../../../../records/day.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each([
  ['@anna, who was shown hers there today, isn’t shown it again', '@anna', false, 0],
  ['@ben, who plays there too, is shown his', '@ben', false, 1],
  ['@ben isn’t shown one that he has taken elsewhere while the greeting waited', '@ben', true, 0],
])('the daily reward on a device: %s', async (_, player, isTaken, times) => {
  const store = { 'korl-city-dpop': { '@anna': dayOf(new Date()) } };
  const daily = { claimed: false, week: 1, next: 1000 };
  const { ZEZO } = await openCity({ player, store, answers: { empire_earn: { daily } } });
  const { slot } = await import('../../../core/slot.ts');
  const zezoShow = slot(() => {});
  vi.doMock('../../../map/opening.ts', () => ({ zezoShow }));
  const showUninvited = vi.fn();
  vi.doMock('../../../shared/dialog.ts', () => ({ showUninvited }));
  const greeted = vi.fn();
  const busy = [20_000];
  const whenAtRest = (open: () => void) => setTimeout(open, busy.pop() ?? 0);
  vi.doMock('../../../shared/uninvited.ts', () => ({ greeted, whenAtRest }));
  Object.assign(document, { createElement: () => ({ append() {} }) });
  ZEZO.me = { tiles: 1, earned: 900 } as never;
  vi.useFakeTimers();
  (await import('./daily-greeting.ts')).install();
  zezoShow();
  await vi.advanceTimersByTimeAsync(3000);
  daily.claimed = isTaken;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(greeted).toHaveBeenCalledOnce();
  expect(showUninvited).toHaveBeenCalledTimes(times);
});
