import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { viewsChanged } from '../../../core/news/news.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { shown } from './choice.ts';
import { MK, mkLoad } from './list.ts';
import { MARKETS } from './markets.ts';
import { showOfferOf } from './navigation.ts';
import { drawOffers, install } from './view.ts';

const messages: string[] = [];

vi.mock('../../../core/backend.ts', () => ({ rpc: async () => ({ mine: [], counts: {} }) }));
vi.mock('../../../map/pictures/sprites.ts', () => ({ sprLoad: async () => {} }));
vi.mock('../../../map/sync/loading.ts', async () => {
  const { slot } = await import('../../../core/slot.ts');
  return { zezoLoad: slot(async (_force?: boolean) => {}) };
});
vi.mock('../../../panel/screens.ts', () => ({ showScreen() {}, refreshScreen() {} }));
vi.mock('./list-page.ts', () => ({
  offerList(_: unknown, notice: string) {
    messages.push(notice);
    return () => {};
  },
}));
vi.mock('./item-page.ts', () => ({
  mkDetail(_: unknown, { id }: { id: string }) {
    messages.push(id);
    return () => {};
  },
}));

const classList = { contains: () => true, add() {} };
const host = { classList, replaceChildren() {}, append() {}, isConnected: true, offsetParent: {} } as never;
let latest = [3, 2];

beforeAll(install);

/** Like the market of works, this one only lists its latest offers, and finds others by id. */
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('document', {
    body: { classList },
    documentElement: { classList },
    getElementById: () => null,
    createElement: () => ({}),
  });
  messages.length = 0;
  Object.assign(MK, { L: null, at: 0 });
  MARKETS.splice(0, MARKETS.length, {
    cat: 'make',
    turn: 0,
    knows: (id: string) => /^c\d+$/.test(id),
    read: async () => latest,
    find: async ({ ids = [] as string[] }) => ids.map((id) => Number(id.slice(1))).filter(Boolean),
    toOffer: (id: number) => ({ id: `c${id}`, name: '', sub: '', by: '', korl: 9, mine: id > 4 }),
  } as never);
});

test.each([
  ['is none of the latest', 'c1', [3, 2]],
  ['came after the list was read', 'c4', [4, 3]],
  ['was sold', 'c0', [3, 2]],
])('an offer opened by its id is shown, or reported as gone, if it %s', async (_, id, now) => {
  latest = [3, 2];
  await mkLoad();
  latest = now;
  showOfferOf(id);
  drawOffers(host);
  await vi.advanceTimersByTimeAsync(50);
  expect(messages.at(-1)).toMatch(id === 'c0' ? 'no longer for sale' : id);
});

test("a player's new offer comes first, even just after the list was read", async () => {
  drawOffers(host);
  await vi.advanceTimersByTimeAsync(50);
  latest = [5, 4, 3, 2];
  await zezoLoad(true);
  drawOffers(host);
  await vi.advanceTimersByTimeAsync(50);
  expect(shown.items.map(({ id }) => id)).toEqual(['c5', 'c3', 'c2']);
});

test('new offers appear in the open list at once', async () => {
  Object.assign(MARKETS[0] ?? {}, { follows: 'works' });
  latest = [3, 2];
  drawOffers(host);
  await vi.advanceTimersByTimeAsync(10_000);
  latest = [4, 3, 2];
  viewsChanged(new Set(['works']));
  await vi.advanceTimersByTimeAsync(50);
  expect(MK.L?.map(({ id }) => id)).toContain('c4');
});

test('an offer made while the list is being read is included', async () => {
  latest = [3, 2];
  const read = async () => {
    const early = latest;
    await new Promise((done) => setTimeout(done, 20));
    return early;
  };
  Object.assign(MARKETS[0] ?? {}, { read });
  drawOffers(host);
  await vi.advanceTimersByTimeAsync(10);
  latest = [5, 3, 2];
  await zezoLoad(true);
  await vi.advanceTimersByTimeAsync(50);
  drawOffers(host);
  await vi.advanceTimersByTimeAsync(50);
  expect(MK.L?.map(({ id }) => id)).toContain('c5');
});
