import { expect, onTestFinished, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('news of a challenge refreshes the screen, even soon after the last read', async () => {
  const clashState = vi.fn(() => null);
  await openCity({ player: '@anna', answers: { clash_state: clashState } });
  const { viewsChanged, recordVersion } = await import('../../../core/news/news.ts');
  recordVersion('mail', 'nothing new');
  vi.useFakeTimers();
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const element = () => ({ isConnected: true, dataset: {}, append() {}, prepend() {} });
  Object.assign(document, { createElement: element });
  const { install, screen } = await import('./clash-screen.ts');
  install();
  screen({ ...element(), lastElementChild: element() } as never);
  await vi.advanceTimersByTimeAsync(3000);
  expect(clashState).toHaveBeenCalledTimes(1);
  viewsChanged(new Set(['mail']));
  await vi.advanceTimersByTimeAsync(3000);
  expect(clashState).toHaveBeenCalledTimes(2);
});
