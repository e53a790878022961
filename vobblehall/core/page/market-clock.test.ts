import { expect, test, vi } from 'vitest';
import { toast } from '../message.ts';
import { clock, marketOpen } from './market-clock.ts';

test.each([
  ['Saturday 10:00', '2026-03-14T14:00:00Z', false],
  ['Monday 9:29', '2026-03-16T13:29:00Z', false],
  ['Monday 9:30', '2026-03-16T13:30:00Z', true],
  ['Monday 15:59', '2026-03-16T19:59:00Z', true],
  ['Monday 16:00', '2026-03-16T20:00:00Z', false],
  ['Monday 0:30', '2026-03-16T04:30:00Z', false],
  ['Monday 9:30 in winter', '2026-01-12T14:30:00Z', true],
])('%s in New York', (_, time, open) => {
  vi.useFakeTimers({ now: Date.parse(time) });
  expect(marketOpen()).toBe(open);
});

test('the bell rings when the exchange opens, not when the page does', () => {
  vi.stubGlobal('document', { getElementById: () => null });
  const showToast = vi.fn();
  toast.after('test', showToast);
  for (const time of ['13:29', '13:30', '13:31']) {
    vi.setSystemTime(Date.parse(`2026-03-16T${time}:00Z`));
    clock();
  }
  expect(showToast.mock.calls).toEqual([['Ding ding! The NYSE is open.']]);
});
