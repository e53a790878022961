/*
 * Checks that a purchase which is shown at once disappears again after the server has refused it.
 */
import { expect, test } from 'vitest';
import { openCity } from '../../../../map/sync/city-for-tests.ts';

test('a hen disappears if the server refuses its purchase', async () => {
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
  // Registered before the purchase, so that the end of its sync is not missed.
  const isRefused = new Promise<void>((resolve) => syncAfterTaps.after('test', resolve));
  // There is no max_n here, and 0 >= undefined is false, so the limit lets the purchase through.
  buy({ code: 'hen', cost: 600 } as never);
  expect(FARM.d?.own).toEqual({ hen: 1 });
  await isRefused;
  await loadFarm();
  expect(FARM.d?.own).toEqual({});
});
