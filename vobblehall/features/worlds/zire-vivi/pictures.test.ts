import { expect, test, vi } from 'vitest';
import { parkCatalogue } from '../../../../backend/content/park/catalogue.ts';
import { PALACE } from '../../../../records/wallet/deeds.ts';
import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import { pictureTile } from './pictures.ts';

const texts: unknown[] = [];
vi.mock('../../../shared/elements.ts', async (original) => ({
  ...(await original<object>()),
  el: (_tag: string, _classes?: string, text?: unknown) => {
    texts.push(text);
    return { append() {}, getContext() {} };
  },
}));
vi.mock('../../../map/pictures/sprites.ts', async (original) => ({
  ...(await original<object>()),
  requestPicture() {},
}));
vi.mock('../../../map/pictures/sprite-drawing.ts', () => ({ sprIcon: () => false }));

test.each([
  ['p_tree', true],
  [PALACE, false],
])('shows the income from guests beside a %s: %s', (code, isSaid) => {
  texts.length = 0;
  pictureTile(parkCatalogue.find((entry) => entry.code === code) as ParkCatalogItem, '', 0);
  expect(texts.includes('+0 ¢/day')).toBe(isSaid);
});
