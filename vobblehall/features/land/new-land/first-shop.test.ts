import { expect, test } from 'vitest';
import type { CatalogItem, MeRecord } from '../../../../records/city.ts';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

test('players who lost their only shop can use savings for a road and another shop', async () => {
  const shop = { code: 'lemonade', kind: 'biz', cost: 5000 } as CatalogItem;
  const road = { code: 'road', kind: 'deco', cost: 0 } as CatalogItem;
  const empire_map = [plot(40, 48), plot(41, 48)];
  const { zezoLoad } = await openCity({
    player: '@Anna',
    answers: { empire_items: [road, shop], empire_map },
  });
  const { requiredBalance, isReservedForShop } = await import('./first-shop.ts');
  await zezoLoad();
  const me = { balance: 300, first_shop: 5000 } as MeRecord;
  expect(requiredBalance(shop, me)).toBe(0);
  expect(isReservedForShop(road, { x: 40, y: 48 }, me)).toBe(false);
  expect(isReservedForShop({ ...road, cost: 200 }, { x: 40, y: 48 }, me)).toBe(true);
});
