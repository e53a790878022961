import { expect, test } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

test('the best upgrade brings most to the player, whatever it brings their partners', async () => {
  const { ZEZO } = await openCity({ player: '@Anna' });
  const { bestUpgrade } = await import('./next-upgrade.ts');
  const shop = { code: 'bakery', name: 'Bakery', kind: 'biz', cost: 10_000, rent: 1_000, lvl: 2 };
  const at = (x: number) => ({ x, y: 0, handle: '@Anna', item: 'bakery', upg: 0 });
  Object.assign(ZEZO, { byCode: { bakery: shop }, map: { '1,0': at(1), '2,0': at(2) } });
  ZEZO.me = { balance: 0, shared: [{ x: 1, y: 0, pct: 60, owed: 500 }] } as never;
  const { tile, rent = 0 } = bestUpgrade() ?? {};
  expect(tile?.x).toBe(2);
  ZEZO.me = { balance: 0, shared: [1, 2].map((x) => ({ x, y: 0, pct: 60, owed: 500 })) } as never;
  expect(bestUpgrade()?.rent).toBeCloseTo(0.4 * rent);
});
