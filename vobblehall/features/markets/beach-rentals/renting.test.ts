import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test.each([
  [1900, [[1, 2, 3]]],
  [500, []],
])('with %i ¢, a kayak for 600 ¢ a day is offered for these days: %o', async (balance, asked) => {
  const { ZEZO } = await openCity({ player: '@anna' });
  const offered: number[][] = [];
  vi.doMock('../../../shared/ask.ts', () => ({
    askChoice: async (_question: object, choices: { value: number }[]) =>
      void offered.push(choices.map(({ value }) => value)),
  }));
  const { rentFromHut } = await import('./renting.ts');
  ZEZO.me = { balance } as never;
  await rentFromHut('kayak', 600, {} as never);
  expect(offered).toEqual(asked);
});
