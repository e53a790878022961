import { expect, test, vi } from 'vitest';
import type { MeRecord } from '../../../records/city.ts';
import type { Food, FoodMe } from '../../../records/leisure/food.ts';
import { storeSignIn } from '../../core/player.ts';
import { ZEZO } from '../../map/state.ts';
import { FOOD, foodCatalogue } from './food.ts';
import { buyFood, shoppingFor } from './shopping.ts';
import { tap } from './taps.ts';

vi.mock('../../core/message.ts', () => ({ toast: vi.fn() }));
vi.mock('../../panel/panel-tabs.ts', () => ({ showBalance: vi.fn() }));
vi.mock('./taps.ts', () => ({
  canTap: () => true,
  tap: vi.fn(),
  syncAfterTaps: vi.fn(),
  pendingTaps: vi.fn(),
}));

test('buys all missing ingredients of a dish or none', () => {
  for (const [code, buy] of [
    ['egg', 20],
    ['flour', 90],
  ] as const)
    foodCatalogue.byCode.set(code, { code, buy } as Food);
  FOOD.d = { pantry: {} } as FoodMe;
  storeSignIn({ at: 'token', rt: 'token', exp: Number.POSITIVE_INFINITY, handle: '@anna' });
  const buyAll = (balance?: number, first_shop: number | null = null) => {
    ZEZO.me = balance === undefined ? null : ({ balance, first_shop } as MeRecord);
    return buyFood(...(shoppingFor({ egg: 2, flour: 1 })?.purchases ?? []));
  };
  expect([buyAll(129), FOOD.d.pantry, vi.mocked(tap).mock.calls.length]).toEqual([false, {}, 0]);
  expect(buyAll(5_129, 5_000)).toBe(false);
  expect([buyAll(130), FOOD.d.pantry, ZEZO.me?.balance]).toEqual([true, { egg: 2, flour: 1 }, 0]);
  // While the player's coins aren't loaded, the server checks the price.
  expect(buyAll()).toBe(true);
});
