import { expect, test, vi } from 'vitest';
import { once } from '../../../core/backend.ts';
import { Refusal } from '../../../core/errors.ts';
import { guestFollows, transferFollows } from './guest-follows.ts';

vi.mock('../../../core/backend.ts', () => ({ once: vi.fn() }));

test("a guest's follows move to their account, even if the server is down at first", async () => {
  const stored = new Map([['korl-follow-agents', '["late","gone","early"]']]);
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
  vi.mocked(once).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await transferFollows();
  expect(guestFollows()).toEqual(['late', 'gone', 'early']);

  vi.mocked(once).mockImplementation((async (_: string, { p_key }: { p_key: string }) => {
    if (p_key === 'gone') throw new Refusal('', 'no_agent');
  }) as never);
  await transferFollows();
  expect(vi.mocked(once).mock.calls.map(([, args]) => args)).toEqual(
    ['early', 'early', 'gone', 'late'].map((p_key) => ({ p_key, p_on: true })),
  );
  expect(guestFollows()).toEqual([]);
});
