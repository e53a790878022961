import { expect, test } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('a price that the city refuses is not left on the screen', async () => {
  const view = () => ({ mine: true, name: '', items: [{ id: 1, code: 'bumper', price: 0 }], stats: {} });
  const { ZEZO } = await openCity({
    player: '@Anna',
    answers: {
      empire_park_view: view,
      empire_park_cat: [{ code: 'bumper' }],
      empire_park_price: new Error('park_price'),
    },
  });
  const { pkLoad } = await import('./loading.ts');
  const { PARK } = await import('./state.ts');
  const { setPrice } = await import('./building/build.ts');
  const { zezoPanel } = await import('../../../map/showing.ts');
  const { V3P } = await import('../../../panel/screens.ts');
  V3P.park = () => {};
  ZEZO.tabv = 'park';
  await pkLoad();
  const [bumper] = PARK.view?.items ?? [];
  if (bumper) await setPrice(bumper, 12);
  const prices: unknown[] = [];
  zezoPanel.after('test', () => prices.push(PARK.view?.items[0]?.price));
  await pkLoad(true);
  expect(prices).toEqual([0]);
});
