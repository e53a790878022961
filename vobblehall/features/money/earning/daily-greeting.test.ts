import { afterEach, expect, test, vi } from 'vitest';
import { dayOf } from '../../../../records/day.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each([
  ['@anna', 0],
  ['@ben', 1],
])(
  'on a device on which @anna was shown her reward today, %s is shown hers %i times',
  async (player, times) => {
    const store = { 'korl-city-dpop': { '@anna': dayOf(new Date()) } };
    const daily = { claimed: false, week: 1, next: 1000 };
    const { ZEZO } = await openCity({ player, store, answers: { empire_earn: { daily } } });
    const { slot } = await import('../../../core/slot.ts');
    const zezoShow = slot(() => {});
    vi.doMock('../../../map/opening.ts', () => ({ zezoShow }));
    const showUninvited = vi.fn();
    vi.doMock('../../../shared/dialog.ts', () => ({ showUninvited }));
    const greeted = vi.fn();
    const whenAtRest = (open: () => void) => open();
    vi.doMock('../../../shared/uninvited.ts', () => ({ greeted, whenAtRest }));
    Object.assign(document, { createElement: () => ({ append() {} }) });
    ZEZO.me = { tiles: 1, earned: 900 } as never;
    vi.useFakeTimers();
    (await import('./daily-greeting.ts')).install();
    zezoShow();
    await vi.advanceTimersByTimeAsync(3000);
    expect(greeted).toHaveBeenCalledOnce();
    expect(showUninvited).toHaveBeenCalledTimes(times);
  },
);
