import { expect, test } from 'vitest';
import { ZEZO } from '../../map/state.ts';
import { plot } from '../../map/sync/city-for-tests.ts';
import { homeOf } from './homes.ts';

test('visitors come to a designed house that cost more than the shops', () => {
  const byCode = { custom: { cost: 5000 }, bakery: { cost: 14_000 } };
  const house = { ...plot(43, 41, 'custom'), handle: '@Anna', custom_cost: 300_000 };
  const bakery = { ...plot(41, 41, 'bakery'), handle: '@Anna' };
  Object.assign(ZEZO, { byCode, map: { '41,41': bakery, '43,41': house } });
  expect(homeOf('@anna')).toBe(house);
});
