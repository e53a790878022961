import { expect, test } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

test("the best upgrade earns the player most, excluding partners' shares", async () => {
  const { ZEZO } = await openCity({ player: '@Anna' });
  const { bestUpgrade } = await import('./next-upgrade.ts');
  const shop = { code: 'bakery', name: 'Bakery', kind: 'biz', cost: 10_000, rent: 1_000, lvl: 2 };
  const at = (x: number) => ({ x, y: 0, handle: '@Anna', item: 'bakery', upg: 0 });
  Object.assign(ZEZO, { byCode: { bakery: shop }, map: { '1,0': at(1), '2,0': at(2) } });
  const tills = [1, 2].map((x) => ({ x, y: 0, coins: 0, rent: 2_000 }));
  ZEZO.me = { balance: 0, tills, shared: [{ x: 1, y: 0, pct: 60, owed: 500 }] } as never;
  const { tile, rent = 0 } = bestUpgrade() ?? {};
  expect(tile?.x).toBe(2);
  ZEZO.me = { balance: 0, tills, shared: [1, 2].map((x) => ({ x, y: 0, pct: 60, owed: 500 })) } as never;
  expect(bestUpgrade()?.rent).toBeCloseTo(0.4 * rent);
});

test('a tower for holders is upgraded only while it pays rent', async () => {
  const { ZEZO } = await openCity({ player: '@Anna' });
  const { bestUpgrade } = await import('./next-upgrade.ts');
  const tower = { kind: 'biz', cost: 260_000, rent: 2_800, lvl: 13, hold_min: 500_000 };
  const map = { '1,0': { x: 1, y: 0, handle: '@Anna', item: 'korltower' } };
  Object.assign(ZEZO, { byCode: { korltower: tower }, map });
  const bestWith = (hold: number) => {
    ZEZO.me = { balance: 0, shared: [], perks: { hold } } as never;
    return bestUpgrade()?.tile.item;
  };
  expect([499_999, 500_000].map(bestWith)).toEqual([undefined, 'korltower']);
});
