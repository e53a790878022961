import { expect, onTestFinished, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('a challenge of which the player has just heard is in sight, also soon after the last look', async () => {
  const asked = vi.fn(() => null);
  await openCity({ player: '@anna', answers: { clash_state: asked } });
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
  const { screen } = await import('./clash-screen.ts');
  screen({ ...element(), lastElementChild: element() } as never);
  await vi.advanceTimersByTimeAsync(3000);
  expect(asked).toHaveBeenCalledTimes(1);
  mail = 'a challenge';
  await vi.advanceTimersByTimeAsync(3000);
  expect(asked).toHaveBeenCalledTimes(2);
});
