import { expect, test, vi } from 'vitest';
import { COINS } from '../../../panel/best-move.ts';

test.each([
  [6_600, 0, ''],
  [4_600, 2_000, ''],
  [4_600, 1_999, 'no_coins'],
])(
  'a house for 6,600 ¢, with a balance of %i ¢ and %i ¢ uncollected: "%s"',
  async (balance, waiting, refusal) => {
    vi.stubGlobal('localStorage', { getItem: () => null });
    const { ZEZO } = await import('../../../map/state.ts');
    const { whyNotBuilt } = await import('./drawing-window.ts');
    ZEZO.me = { balance } as never;
    COINS.test = { place: 1, waiting: () => waiting, find: () => false };
    const house = { g: `rrrr${'.'.repeat(60)}`, f: 1, w: '#ffffff', r: '#3b4252' };
    expect(whyNotBuilt({ ...house, plot: {} })).toBe(refusal);
  },
);
