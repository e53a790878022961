import { expect, test, vi } from 'vitest';
import { install } from './press-guard.ts';
import { fillUpdatable, fillWhenLoaded, updateFilled } from './updatable-parts.ts';

vi.mock('./scrolling/scroll-position.ts', () => ({ savePosition: () => () => {} }));

test('nothing is rebuilt under a finger that is pressing it', async () => {
  const page = new EventTarget();
  const holder = {
    contains: () => true,
    dataset: {},
    isConnected: true,
    replaceChildren() {},
    querySelector: () => null,
  } as never;
  vi.stubGlobal('window', page);
  vi.stubGlobal('Node', EventTarget);
  vi.stubGlobal('document', {
    getElementById: () => holder,
    querySelectorAll: () => [holder],
    elementFromPoint: () => null,
  });
  vi.useFakeTimers();
  install();
  const fill = vi.fn();
  fillUpdatable(holder, fill);

  page.dispatchEvent(new Event('pointerdown'));
  updateFilled();
  const now = vi.fn().mockReturnValueOnce('before').mockReturnValue('after');
  fillWhenLoaded(holder, { now, read: async () => {}, failure: '' }, fill, fill);
  await vi.advanceTimersByTimeAsync(10);
  expect(fill.mock.calls).toEqual([[holder], [holder, 'before']]);
  page.dispatchEvent(new Event('click'));
  await vi.advanceTimersByTimeAsync(10);
  expect(fill.mock.calls.slice(2)).toEqual([[holder], [holder, 'after']]);
});

test.each([
  ['was removed from the panel stays as it is', { isConnected: false }, 0],
  ['has fields is updated with the whole panel, as the player may be typing', { isConnected: true }, 1],
])('a part of the panel that %s', async (_, state, times) => {
  const [fill, rebuild] = [vi.fn(), vi.fn()];
  const now = vi.fn().mockReturnValueOnce('before').mockReturnValue('after');
  const part = { ...state, querySelector: () => ({}) } as never;
  fillWhenLoaded(part, { now, read: async () => {}, failure: '' }, fill, rebuild);
  await vi.waitFor(() => expect(now).toHaveBeenCalledTimes(2));
  expect([fill.mock.calls, rebuild.mock.calls.length]).toEqual([[[part, 'before']], times]);
});
