import { expect, test } from 'vitest';
import { catalogue } from '../../../backend/city/economy/catalogue.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { storeSignIn } from '../../core/player.ts';
import { ZEZO } from '../../map/state.ts';
import { V3 } from '../../map/town.ts';
import { descriptionFor, gainBeside, gainOf, rentOn } from './gains.ts';

storeSignIn({ at: 'token', rt: 'token', exp: Number.POSITIVE_INFINITY, handle: '@Anna' });

type Owned = [code: string, x: number, y: number, handle?: string];

const site = { x: 40, y: 40 };
const byCode = Object.fromEntries(catalogue.map((item) => [item.code, item]));
const shop: Owned = ['bakery', 41, 40];
const homes: Owned[] = [
  ['villa', 50, 50],
  ['house', 50, 51],
];

test.each<[promised: number, of: string, level: number, beside: Owned[]]>([
  [9.6, 'villa', 10, []],
  // Two homes already use most of the 20% that this level allows.
  [8.3, 'villa', 10, homes],
  [3.3, 'villa', 5, homes],
  [0, 'villa', 7, [...homes, ['house', 50, 52], ['house', 50, 53]]],
  [9.6, 'villa', 10, [['palace', 50, 50, '@ben']]],
  [10, 'pool', 10, [shop]],
  [5, 'pool', 10, [shop, ['pool', 42, 40], ['pool', 41, 41]]],
  [0, 'pool', 10, [['bakery', 43, 40]]],
  [0, 'pool', 10, [['bakery', 41, 40, '@ben']]],
  [5, 'police', 10, [shop]],
  // This tower only pays holders of $KORL.
  [0, 'police', 10, [['korltower', 41, 40]]],
  [0, 'police', 10, [shop, ['police', 44, 40, '@ben']]],
  // The other shop is farther away, and has no police station yet.
  [5, 'police', 10, [shop, ['police', 45, 40], ['bakery', 37, 38]]],
])('%f%% is what a %s adds at level %i beside %j', (promised, code, level, neighbours) => {
  const tiles = neighbours.map(([item, x, y, handle = '@Anna']) => [`${x},${y}`, { x, y, item, handle }]);
  Object.assign(ZEZO, { byCode, map: Object.fromEntries(tiles), me: { level } });
  const item = byCode[code];
  // The same without a plot.
  for (const place of item?.kind === 'home' ? [site, null] : [site])
    expect(item && gainOf(item, place)).toBe(promised);
  // The question before a payment must only promise rent that will come.
  expect(item && descriptionFor(item, site) === item.blurb).toBe(promised > 0);
});

test('a home beyond the comfort limit still brings customers to a shop beside it', () => {
  const built: Owned[] = [shop, ['palace', 50, 50], ['palace', 50, 51]];
  const tiles = built.map(([item, x, y]) => [`${x},${y}`, { x, y, item, handle: '@Anna' }]);
  Object.assign(ZEZO, { byCode, map: Object.fromEntries(tiles), me: { level: 10 } });
  const tent = byCode.tent as CatalogItem;
  expect([gainOf(tent, site), gainBeside(tent, site)]).toEqual([0, 2]);
  expect(descriptionFor(tent, site)).toBe('Customers for the shops nearby.');
});

test("the promised rent of a shop that ends the starter boost doesn't include it", () => {
  const me = { level: 4, times: 1.5, grown: [{ by: 10_000, times: 1 }] };
  const map = { '40,40': { ...site, handle: '@Anna' } };
  Object.assign(ZEZO, { byCode, map, me });
  const [stand, station] = [byCode.lemonade, byCode.gasstation] as [CatalogItem, CatalogItem];
  expect([rentOn(stand, site), rentOn(station, site)]).toEqual([1.5 * stand.rent, station.rent]);
  // With a shop on it, the full value of the land counts.
  Object.assign(me, { unsettled: [{ ...site, coins: 6_000 }] });
  expect(rentOn(stand, site)).toBe(stand.rent);
});

test('guests see the rent that a shop would bring them', () => {
  Object.assign(ZEZO, { byCode, map: {}, me: null });
  V3.market = { label: 'Good mood', pct: 1, mult: 1.05 };
  const stand = byCode.lemonade as CatalogItem;
  expect(rentOn(stand, site)).toBe(Math.round(2 * 1.05 * stand.rent));
});
