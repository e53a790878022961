import { expect, onTestFinished, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('news of a sold spot refreshes the open screen', async () => {
  const hotInfo = vi.fn(() => new Error('busy'));
  await openCity({ player: '@anna', answers: { empire_hot_info: hotInfo } });
  const { viewsChanged, recordVersion } = await import('../../../core/news/news.ts');
  recordVersion('mail', 'nothing new');
  vi.useFakeTimers();
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const element = () => ({ isConnected: true, dataset: {}, append() {}, prepend() {} });
  Object.assign(document, { createElement: element });
  const { install, screen } = await import('./hot-screen.ts');
  install();
  screen(element() as never);
  await vi.advanceTimersByTimeAsync(3000);
  expect(hotInfo).toHaveBeenCalledTimes(1);
  viewsChanged(new Set(['mail']));
  await vi.advanceTimersByTimeAsync(3000);
  expect(hotInfo).toHaveBeenCalledTimes(2);
});
