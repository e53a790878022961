import { expect, test, vi } from 'vitest';
import { get, rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { storeSignIn } from '../../../core/player.ts';
import { loadCalls } from './feed.ts';

vi.mock('../../../core/backend.ts', () => ({ get: vi.fn(), rpc: vi.fn() }));
vi.mock('../../../core/message.ts', () => ({ toast: vi.fn() }));
vi.mock('./card.ts', () => ({ bsCard: ({ id }: { id: number }) => id }));

let cards: unknown[] = [];
const list = {
  replaceChildren: (...rows: unknown[]) => (cards = rows),
  append: (...rows: unknown[]) => cards.push(...rows),
  get childElementCount() {
    return cards.length;
  },
};
const more = { hidden: true };
vi.stubGlobal('document', { getElementById: (id: string) => ({ bsfeed: list, bsmore: more })[id] ?? null });

test('loading more calls repeats none after a new one, and removes none after an error', async () => {
  let newest = 20;
  // Numbers the calls down from the newest, at most 12 per page: with 20 calls, an offset of 12
  // gives 8 to 1.
  vi.mocked(get).mockImplementation(async (path) => {
    const from = newest - Number(/offset=(\d+)/.exec(path)?.[1]);
    return Array.from({ length: Math.min(12, from) }, (_, index) => ({ id: from - index }));
  });
  await loadCalls(true);
  // Call 21 shifts the others by one, so the page at offset 12 now starts with 9, which is already
  // in the list.
  newest++;
  vi.mocked(get).mockRejectedValueOnce(new Error('503'));
  await loadCalls(false);
  // The failed page leaves the 12 cards and the button in place, and shows one message.
  expect([cards.length, more.hidden, vi.mocked(toast).mock.calls.length]).toEqual([12, false, 1]);
  await loadCalls(false);
  expect(cards).toEqual(Array.from({ length: 20 }, (_, index) => 20 - index));
  // The player has changed the order, but the new list hasn't arrived.
  await Promise.all([loadCalls(true), loadCalls(false)]);
  // The offset was already 0 when the second request began, so both asked for the first page. Just
  // one answer is used, and 21 to 10 appear once each.
  expect(cards).toEqual(Array.from({ length: 12 }, (_, index) => 21 - index));
});

test('hides calls of blocked players', async () => {
  storeSignIn({ at: 'token', rt: '', exp: 0, handle: '@anna' } as never);
  vi.mocked(rpc).mockResolvedValue(['@Rude'] as never);
  vi.mocked(get).mockResolvedValue([
    { id: 2, handle: '@Rude' },
    { id: 1, handle: '@ben' },
  ]);
  await loadCalls(true);
  expect(cards).toEqual([1]);
});
