import { expect, test } from 'vitest';
import type { StocksInfo } from '../../../../records/money/stock-exchange.ts';
import { totalOf } from './portfolio.ts';

test.each([
  [9997, '0.0%', 'dn'],
  [9800, '-2.0%', 'dn'],
  [10_000, '+0.0%', 'up'],
  [10_260, '+2.6%', 'up'],
])('shares bought for 10,000 and worth %i have changed by %s', (value, change, trend) => {
  const info = { pos: [{ value, cost: 10_000 }] } as StocksInfo;
  expect(totalOf(info)).toEqual({ value, change, trend });
});
