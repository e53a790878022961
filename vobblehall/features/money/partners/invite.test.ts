import { expect, test, vi } from 'vitest';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

test.each([
  [{ least: 0, most: 5000 }, [20, 2000]],
  [{ least: 0, most: 700 }, [20, 700]],
  [new Error('{"error":"no_player"}'), []],
])('with %o as the answer about prices, owners get the suggestions %o', async (prices, proposed) => {
  const answers = { empire_partners_me: [], empire_partner_prices: prices };
  const { calls } = await openCity({ player: '@anna', answers });
  const suggestions: number[] = [];
  vi.doMock('../../../shared/ask.ts', () => ({
    askText: async () => '@ben',
    askNumber: async ({ value }: { value: number }) => suggestions[suggestions.push(value) - 1],
  }));
  const { v7Invite } = await import('./invite.ts');
  await v7Invite(plot(10, 10, 'house'));
  expect(suggestions).toEqual(proposed);
  expect(calls.includes('empire_partner_invite')).toBe(proposed.length > 0);
});

test('owners without a share left to offer are told before any question', async () => {
  const share = (pct: number, x = 10) => ({ i_own: true, x, y: 10, pct });
  const { answers, toasts } = await openCity({ player: '@anna' });
  answers.empire_partner_prices = { least: 0, most: 5000 };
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
