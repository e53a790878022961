import { expect, test } from 'vitest';
import type { MeRecord } from '../../../../records/city.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test.each([
  ['999 coins of rent', { pending: 999 }, 'Collect', false],
  ['1,000 coins of rent', { pending: 1000 }, 'Collect', true],
  ['room for another plot', { tiles: 3 }, 'Show my empire', true],
  ['all plots of their level', { tiles: 4 }, 'Show my empire', false],
])('a player with %s gets the tip that fits', async (_, has, button, isExpected) => {
  await openCity({ player: '@Anna' });
  const { V3P } = await import('../../../panel/screens.ts');
  Object.assign(V3P, { fish() {}, emp() {} });
  const { pickTip } = await import('./tips.ts');
  const me = { pending: 0, tiles: 4, max_tiles: 4, ...has } as MeRecord;
  const picked = Array.from({ length: 40 }, () => pickTip(me, 1)?.button);
  expect(picked.includes(button)).toBe(isExpected);
});
