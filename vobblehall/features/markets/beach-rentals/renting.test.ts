import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test.each([
  [12_500, ['Rent a jetski for 5 days: 12,500 ¢?']],
  [12_499, []],
])(
  'with %i ¢, five days on a jet ski for 2,500 ¢ a day lead to these questions: %o',
  async (balance, questions) => {
    const { ZEZO } = await openCity({ player: '@anna' });
    const ask = vi.fn().mockResolvedValue(false);
    vi.doMock('../../../shared/ask.ts', () => ({ ask }));
    const { rentFromHut } = await import('./renting.ts');
    ZEZO.me = { balance } as never;
    await rentFromHut('jetski', 2_500, 5, {} as never);
    expect(ask.mock.calls.map(([{ title }]) => title)).toEqual(questions);
  },
);
