import { expect, test } from 'vitest';
import type { MeRecord } from '../../../../records/city.ts';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['tent', true],
  ['stall', false],
])('whoever owns a %s is told to furnish a home: %s', async (item, isTold) => {
  const empire_items = [
    { code: 'tent', kind: 'home' },
    { code: 'stall', kind: 'biz' },
  ];
  const { zezoLoad } = await openCity({
    player: '@Anna',
    answers: { empire_items, empire_map: [plot(10, 10, item)] },
  });
  await zezoLoad();
  const { V3P } = await import('../../../panel/screens.ts');
  V3P.homes = () => {};
  const { pickTip } = await import('./tips.ts');
  const me = { pending: 0, balance: 0 } as MeRecord;
  const told = Array.from({ length: 40 }, () => pickTip(me, 1)?.button);
  expect(told.includes('My home')).toBe(isTold);
});

test('the opening bell is a tip until it has been rung', async () => {
  await openCity({ player: '@Anna' });
  const { V3P } = await import('../../../panel/screens.ts');
  Object.assign(V3P, { nyse() {}, fish() {} });
  const { pickTip } = await import('./tips.ts');
  const me = { pending: 0, balance: 0 } as MeRecord;
  const told = (free: string[]) => new Set(Array.from({ length: 40 }, () => pickTip({ ...me, free }, 1)?.go));
  expect([told(['nyse']), told([])]).toEqual([new Set(['fish', 'nyse']), new Set(['fish'])]);
});
