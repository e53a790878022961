import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test.each(['x', 'email'])(
  'the guide and the menu only promise AVAX to eligible players: %s',
  async (kind) => {
    vi.stubGlobal('SETTINGS', { ...SETTINGS, avaxPrizes: true });
    await openCity({ store: { 'korl-auth': { at: 'token', handle: '@anna', kind } } });
    const { V3P } = await import('../../../panel/screens.ts');
    const { CG_IT } = await import('../../../panel/menu/menu-entries.ts');
    const { holding } = await import('../../../panel/promises.ts');
    const { STEPS } = await import('../../guide/guide-screen.ts');
    (await import('../boards/weekly-prizes.ts')).install();
    V3P.top = () => {};
    const read = [CG_IT.prizes?.subtitle, ...STEPS.map(([, , text]) => holding(text))];
    expect(read.filter((text) => text?.includes('AVAX'))).toHaveLength(kind === 'x' ? 2 : 0);
  },
);
