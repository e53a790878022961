import { expect, test } from 'vitest';
import type { MeRecord } from '../../../../records/city.ts';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['tent', 'My home', true],
  ['stall', 'My home', false],
  ['stall', 'Show my empire', true],
  [null, 'Show my empire', false],
])('whoever has a plot with %s on it reads the tip that leads to "%s": %s', async (item, button, isTold) => {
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
  Object.assign(V3P, { homes() {}, emp() {} });
  const { pickTip } = await import('./tips.ts');
  const me = { pending: 0, balance: 0, tiles: 1, max_tiles: 4 } as MeRecord;
  const told = Array.from({ length: 40 }, () => pickTip(me, 1)?.button);
  expect(told.includes(button)).toBe(isTold);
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
