import { expect, test, vi } from 'vitest';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['no_player', [2000]],
  ['gets_too_much', [2000, 1000, 500]],
])('an owner whose offer is refused for %s is asked for these prices: %o', async (error, asked) => {
  const answers = { empire_partner_invite: new Error(JSON.stringify({ error })) };
  await openCity({ player: '@anna', answers });
  const prices: (number | undefined)[] = [];
  vi.doMock('../../../shared/ask.ts', () => ({
    askText: async () => '@ben',
    async askNumber({ title, value }: { title: string; value?: number }) {
      if (title.includes('%')) return 20;
      prices.push(value);
      return prices.length < 3 ? value : null;
    },
  }));
  const { v7Invite } = await import('./invite.ts');
  await v7Invite(plot(10, 10, 'house'));
  expect(prices).toEqual(asked);
});
