import { expect, test, vi } from 'vitest';
import { type Filters, filters, mkFilter, mkSort, type Order } from './choice.ts';
import { featured } from './list.ts';
import { type Market, type MarketItem, mkRar } from './markets.ts';

vi.mock('../../../core/language/language.ts', () => ({
  zezoT: (text: string) => (text === 'Lamp' ? 'Lámpara' : text),
}));

const market = (cat: string, turn: number) => ({ cat, turn }) as Market;
const [auctions, creations, property, city] = [
  market('auc', 10),
  market('make', 20),
  market('prop', 40),
  market('zezo', 60),
];

/** Each offer has a name, a price, and the fields that matter. */
const offers = (
  [
    ['Café', { market: property, coin: 900, by: '@Anna', mine: true }],
    ['Spire', { market: city, avax: 4, made: 2, w: 7 }],
    ['Painting', { market: creations, korl: 50_000, made: 1, wm: true, w: 2 }],
    ['Vase', { market: auctions, korl: 1_000, coin: 20, ends: 2_000 }],
    ['Lamp', { market: auctions, korl: 3_000, ends: 1_000 }],
    ['Cabin', { market: property, coin: 300, by: '@Ben' }],
  ] as [string, Partial<MarketItem>][]
).map(([name, more], ord) => {
  const plain = { id: name, name, sub: '', by: '', korl: 0, coin: 0, avax: 0, emo: '', mine: false };
  return { ...plain, raw: null, w: 0, wm: false, ord, ...more } as MarketItem;
});

const namesOf = (items: MarketItem[]) => items.map(({ name }) => name).join(' ');

test.each<[Partial<Filters>, string]>([
  [{}, 'Café Spire Painting Vase Lamp Cabin'],
  [{ cat: 'prop' }, 'Café Cabin'],
  [{ q: ' cafe' }, 'Café'],
  [{ q: '@ben' }, 'Cabin'],
  [{ q: 'lámpara' }, 'Lamp'],
  [{ korl: false, avax: false, coin: false }, ''],
  [{ korl: false, avax: false }, 'Café Vase Cabin'],
  [{ pmin: 2_000 }, 'Painting Lamp'],
  [{ pmax: 3_000 }, 'Vase Lamp'],
  [{ rar: ['r5', 'r4'] }, 'Spire Painting'],
  [{ mine: true }, 'Café'],
  [{ watch: true }, 'Painting'],
])('the filter %o shows %s', (filter, names) => {
  expect(namesOf(mkFilter(offers, { ...filters, ...filter }))).toBe(names);
});

test.each<[Order, string]>([
  ['feat', 'Café Spire Painting Vase Lamp Cabin'],
  ['low', 'Vase Lamp Painting Spire Cabin Café'],
  ['high', 'Painting Lamp Vase Spire Café Cabin'],
  ['end', 'Lamp Vase Café Spire Painting Cabin'],
  ['watch', 'Spire Painting Café Vase Lamp Cabin'],
])('in the order "%s" come %s', (order, names) => {
  expect(namesOf(mkSort(offers, order))).toBe(names);
});

test('at first each market shows one offer after the other', () => {
  expect(namesOf(featured(offers))).toBe('Vase Painting Café Spire Lamp Cabin');
});

test.each([
  [1, '1 of 1'],
  [5, 'Legendary · 5'],
  [6, 'Epic · 6'],
  [50, 'Rare · 50'],
  [51, undefined],
  [undefined, undefined],
])('of %s made, each is %s', (made, text) => {
  expect(mkRar(made)?.text).toBe(text);
});
