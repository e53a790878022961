import { expect, test } from 'vitest';
import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../records/worlds/zire-vivi/park.ts';
import { rideRating } from './ride-rating.ts';
import { thoughts } from './thoughts.ts';

const entry = (code: string, more: Partial<ParkCatalogItem>): [string, ParkCatalogItem] => [
  code,
  {
    ...{ code, name: code, icon: '', kind: 'decor', w: 1, h: 1, coins: 0, korl: null, about: '' },
    ...{ fun: null, need: null, sort: 0 },
    ...more,
  },
];
const byCode = new Map([
  entry('woodcoaster', { kind: 'ride', fun: 30, w: 2, h: 4 }),
  entry('teacups', { kind: 'ride', fun: 15 }),
  entry('burger', { kind: 'stall', need: 'food' }),
  entry('drinks', { kind: 'stall', need: 'drink' }),
  entry('toilets', { kind: 'stall', need: 'toilet' }),
  entry('info', { kind: 'stall', need: 'map' }),
  entry('p_bin', {}),
  entry('p_statue', { fun: 10 }),
]);

function parkOf(codes: string, { fee = 0, rating = 0, guests = 100, price = 10 } = {}) {
  const items = codes
    .split(' ')
    .map((code, id): ParkItem => ({ id, code, x: id, y: 0, rot: 0, price, back: 0 }));
  const rides = items.filter(({ code }) => byCode.get(code)?.kind === 'ride').length;
  return { fee, items, stats: { rating, rides, guests } } as ParkView;
}

const COMFORTS = 'burger drinks toilets info p_bin p_statue p_statue p_statue p_statue';

test.each<[string, ParkView, string[]]>([
  ['only one thing without rides', parkOf(COMFORTS), ['😐 100']],
  ['as if there were one guest, in an empty park', parkOf('burger', { guests: 0 }), ['😐 1']],
  [
    'about everything good, the best first',
    parkOf(`woodcoaster ${COMFORTS}`, { fee: 40, rating: 85 }),
    ['🤩 25', '🌸 20', '🎟️ 12'],
  ],
  [
    'about missing and expensive things, at most seven',
    parkOf('teacups', { fee: 30, price: 40 }),
    ['🍔 25', '💸 22', '🚻 20', '🥤 18', '🎢 15', '🌫️ 14', '🗺️ 6'],
  ],
])('guests think %s', (_, view, expected) => {
  expect(thoughts(view, byCode).map(({ emoji, guests }) => `${emoji} ${guests}`)).toEqual(expected);
});

test('scenery around a large coaster raises its rating to the maximum', () => {
  const { items } = parkOf('woodcoaster p_statue p_statue p_statue');
  const [coaster] = items as [ParkItem];
  const rating = rideRating(items, byCode, coaster, byCode.get('woodcoaster') as ParkCatalogItem);
  expect(rating).toMatchObject({ excitement: 10, intensity: 7.6, scenery: 30, fair: 36 });
});
