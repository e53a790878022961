import { expect, onTestFinished, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('whoever hears that a hot spot was bought from them reads the same on the open screen', async () => {
  const asked = vi.fn(() => new Error('busy'));
  await openCity({ player: '@anna', answers: { empire_hot_info: asked } });
  let mail = 'nothing new';
  const news = await vi.importActual<object>('../../../core/news/news.ts');
  vi.doMock('../../../core/news/news.ts', () => ({ ...news, marksOf: () => mail }));
  vi.useFakeTimers();
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const element = () => ({ isConnected: true, dataset: {}, append() {}, prepend() {} });
  Object.assign(document, { createElement: element });
  const { screen } = await import('./hot-screen.ts');
  screen(element() as never);
  await vi.advanceTimersByTimeAsync(3000);
  expect(asked).toHaveBeenCalledTimes(1);
  mail = 'a sale';
  await vi.advanceTimersByTimeAsync(3000);
  expect(asked).toHaveBeenCalledTimes(2);
});
