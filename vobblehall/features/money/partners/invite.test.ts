import { expect, test, vi } from 'vitest';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['no_player', [2000]],
  ['gets_too_much', [2000, 1000, 500]],
])('an owner whose offer is refused for %s is asked for these prices: %o', async (error, asked) => {
  const answers = { empire_partners_me: [], empire_partner_invite: new Error(JSON.stringify({ error })) };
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

test('who has no part of a business left to offer hears of it before any question, and else how much', async () => {
  const share = (pct: number, x = 10) => ({ i_own: true, x, y: 10, pct });
  const { answers, toasts } = await openCity({ player: '@anna' });
  const askText = vi.fn(async () => '@ben');
  const askNumber = vi.fn(async (_question: { most: number }) => null);
  vi.doMock('../../../shared/ask.ts', () => ({ askText, askNumber }));
  const { v7Invite } = await import('./invite.ts');
  answers.empire_partners_me = [share(40), share(27)];
  await v7Invite(plot(10, 10, 'house'));
  expect([toasts.length, askText.mock.calls.length]).toEqual([1, 0]);
  answers.empire_partners_me = [share(40), share(20), share(30, 11)];
  await v7Invite(plot(10, 10, 'house'));
  expect(askNumber.mock.lastCall?.[0].most).toBe(10);
});
