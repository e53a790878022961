import { expect, test } from 'vitest';
import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { filterWorks, marketFilters } from './choice.ts';

const work = (id: number, more: Partial<CreationRecord>): CreationRecord => ({
  ...{ id, kind: 'nft', name: `Work ${id}`, about: null, data: {}, thumb: '', creator: 'anna' },
  ...more,
});
const works = [
  work(1, { price: 5 }),
  work(2, { best_offer: 8 }),
  work(3, { price: 3, name: 'Café noir' }),
  work(4, { price: 12, kind: 'art', creator: 'Ben' }),
];

test.each<[string, Partial<typeof marketFilters>, number[]]>([
  ['everything, the latest first', {}, [1, 2, 3, 4]],
  ['the lowest price, and last what has none', { so: 'low' }, [3, 1, 4, 2]],
  ['the highest price', { so: 'high' }, [4, 1, 3, 2]],
  ['from a price on', { pmin: 5 }, [1, 4]],
  ['up to a price', { pmax: 5 }, [1, 3]],
  ['a word, however it is written', { q: ' CAFE ' }, [3]],
  ['a maker', { q: 'ben' }, [4]],
  ['one category', { mk: 'art' }, [4]],
  ['what is for sale', { o_sale: true }, [1, 3, 4]],
  ['what is bid for', { o_offers: true }, [2]],
  ['a shared work, whatever else was asked for', { find: 2, mk: 'art', q: 'x' }, [2]],
])('%s', (_, filters, ids) => {
  expect(filterWorks(works, { ...marketFilters, ...filters }).map(({ id }) => id)).toEqual(ids);
});
