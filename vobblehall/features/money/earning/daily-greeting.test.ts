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
  // Noon, so that the day doesn't end during the test.
  const now = new Date().setUTCHours(12);
  const store = { 'korl-city-dpop': { '@anna': dayOf(new Date(now)) } };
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
  vi.doMock('../../../shared/uninvited.ts', () => ({ markGreeted: greeted, whenAtRest }));
  Object.assign(document, { createElement: () => ({ append() {} }) });
  ZEZO.me = { tiles: 1, earned: 900 } as never;
  vi.useFakeTimers({ now });
  (await import('./daily-greeting.ts')).install();
  zezoShow();
  await vi.advanceTimersByTimeAsync(3000);
  daily.claimed = isTaken;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(greeted).toHaveBeenCalledOnce();
  expect(showUninvited).toHaveBeenCalledTimes(times);
});

test("a delayed greeting doesn't interrupt the player", async () => {
  const answers = { empire_earn: () => new Promise((fail) => setTimeout(fail, 9000, new Error('lost'))) };
  await openCity({ player: '@anna', answers });
  let isAtRest = true;
  const whenAtRest = (open: () => void) => {
    if (isAtRest) open();
    else setTimeout(whenAtRest, 1000, open);
  };
  vi.doMock('../../../shared/uninvited.ts', () => ({ whenAtRest }));
  vi.useFakeTimers();
  const greeting = vi.fn();
  (await import('./daily-greeting.ts')).greetWhenIdle(greeting);
  isAtRest = false;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(greeting).not.toHaveBeenCalled();
  isAtRest = true;
  await vi.advanceTimersByTimeAsync(1000);
  expect(greeting).toHaveBeenCalledOnce();
});

test('a reward that was just taken on another device is no longer offered', async () => {
  const daily = { claimed: false, week: 1, next: 1000 };
  await openCity({ player: '@anna', answers: { empire_earn: () => ({ daily }) } });
  const refused = async () => {
    daily.claimed = true;
  };
  vi.doMock('./daily-reward.ts', () => ({ claimDaily: refused, dayStrip() {} }));
  const presses: (() => Promise<void>)[] = [];
  const v3Btn = (_row: unknown, _text: string, press: () => Promise<void>) => presses.push(press);
  vi.doMock('../../../panel/kit.ts', () => ({ v3Btn }));
  vi.doMock('../../../shared/dialog.ts', () => ({ showUninvited() {} }));
  const close = vi.fn();
  Object.assign(document, { createElement: () => ({ append() {}, close }) });
  const { offerDaily, readDaily } = await import('./daily-greeting.ts');
  await readDaily();
  offerDaily({ ...daily } as never);
  await presses[0]?.();
  expect(close).toHaveBeenCalledOnce();
});
