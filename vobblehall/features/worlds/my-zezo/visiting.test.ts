import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['a player without a small city is visited where they have built', '@anna', 'no_zezo', [[10, 10]], []],
  ['players without buildings have no city yet', '@ben', 'no_zezo', [], ['@ben has no plots yet.']],
  ['an error is shown', '@anna', 'slow_down', [], [expect.any(String)]],
])('%s', async (_, handle, refusal, plots, messages) => {
  const { zezoLoad, toasts } = await openCity({ answers: { empire_mycity_get: new Error(refusal) } });
  const showPlot = vi.fn();
  vi.doMock('../../land/show-plot.ts', () => ({ showPlot }));
  vi.doMock('../../../panel/where-pressed.ts', () => ({
    placeChecker: () => () => true,
    waitForCity: async () => true,
  }));
  await zezoLoad();
  const { visitCity } = await import('./visiting.ts');
  await visitCity(handle);
  expect(showPlot.mock.calls.map(([{ x, y }]) => [x, y])).toEqual(plots);
  expect(toasts).toEqual(messages);
});
