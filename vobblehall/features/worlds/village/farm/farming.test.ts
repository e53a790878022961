import { expect, test } from 'vitest';
import { openCity } from '../../../../map/sync/city-for-tests.ts';

test('a farm shows no hen that the city has refused to sell', async () => {
  await openCity({
    player: '@Anna',
    answers: { empire_farm_me: () => ({ own: {}, jobs: {} }), empire_farm_buy: new Error('need_level') },
  });
  const { ZEZO } = await import('../../../../map/state.ts');
  const { buy, FARM, install, loadFarm } = await import('./farming.ts');
  const { syncAfterTaps } = await import('../../../leisure/taps.ts');
  install();
  ZEZO.me = { balance: 1000 } as never;
  await loadFarm();
  const isRefused = new Promise<void>((told) => syncAfterTaps.after('test', told));
  buy({ code: 'hen', cost: 600 } as never);
  expect(FARM.d?.own).toEqual({ hen: 1 });
  await isRefused;
  await loadFarm();
  expect(FARM.d?.own).toEqual({});
});
