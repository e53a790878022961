import { beforeEach, expect, test, vi } from 'vitest';
import { applyFilters, choose, shown, updateShown } from './choice.ts';
import { MK, mkLoad } from './list.ts';
import { MARKETS } from './markets.ts';

vi.mock('../../../core/backend.ts', () => ({ rpc: async () => ({ mine: ['c3', 'c1'], counts: {} }) }));

vi.mock('../../../core/language/language.ts', () => ({ zezoT: (text: string) => text }));

let offers: number[];

/** This market only lists its two latest offers. Others are found by their words, ids or prices. */
beforeEach(() => {
  offers = [4, 3, 2, 1];
  Object.assign(MK, { L: null, at: 0 });
  Object.assign(shown, { items: [] });
  choose({ so: 'feat', q: '' });
  MARKETS.splice(0, MARKETS.length, {
    cat: 'art',
    turn: 0,
    knows: () => true,
    read: async () => offers.slice(0, 2),
    find: async ({ ids = [] as string[], words = '', order = '' }) =>
      order === 'low'
        ? offers.slice(-1)
        : offers.filter((id) => ids.includes(`c${id}`) || words === `duck ${id}`),
    toOffer: (id: number) => ({
      id: `c${id}`,
      name: `Duck ${id}`,
      sub: '',
      by: '',
      korl: id,
      avax: 0,
      coin: 0,
    }),
  } as never);
});

test('watched offers keep their place among the latest, or follow them', async () => {
  expect((await mkLoad()).map(({ id }) => id)).toEqual(['c4', 'c3', 'c1']);
});

test('only sold offers are marked as gone, not searched or older ones', async () => {
  await mkLoad();
  await applyFilters({ q: 'duck 2' }, () => {});
  await applyFilters({ q: '' }, () => {});
  expect(shown.items).toHaveLength(4);
  offers = [6, 5, 4, 2, 1];
  await mkLoad(true);
  updateShown();
  expect(shown.items.filter(({ isGone }) => isGone).map(({ name }) => name)).toEqual(['Duck 3']);
});

test('an offer found during a reload is listed, and not marked as sold', async () => {
  await mkLoad();
  let answer = (_offers: never[]) => {};
  const slow = new Promise<never[]>((send) => {
    answer = send;
  });
  MARKETS.push({
    ...MARKETS[0],
    cat: 'slow',
    knows: () => false,
    find: undefined,
    read: () => slow,
  } as never);
  const reading = mkLoad(true);
  await new Promise((soon) => setTimeout(soon));
  await applyFilters({ q: 'duck 2' }, () => {});
  answer([]);
  await reading;
  updateShown();
  expect(shown.items.map(({ name, isGone = false }) => [name, isGone])).toEqual([['Duck 2', false]]);
});

test('the lowest price is that of all offers, not of the latest alone', async () => {
  offers = [9, 8, 7, 2];
  await mkLoad();
  await applyFilters({ so: 'low' }, () => {});
  expect(shown.items[0]?.name).toBe('Duck 2');
});
