import { expect, test } from 'vitest';
import { later, openCity } from '../../../map/sync/city-for-tests.ts';

test("a refused price doesn't stay on the screen", async () => {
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
  if (bumper) await setPrice(bumper, 12, 'Price set');
  const prices: unknown[] = [];
  zezoPanel.after('test', () => prices.push(PARK.view?.items[0]?.price));
  await pkLoad(true);
  expect(prices).toEqual([0]);
});

test('no wild tree stays where a ride has been moved to', async () => {
  await openCity({ player: '@Anna', answers: { empire_park_move: true } });
  const { PARK } = await import('./state.ts');
  const { move } = await import('./building/build.ts');
  const { isWooded } = await import('./land/woodland.ts');
  const ride = { id: 1, code: 'maze', x: 24, y: 44, rot: 0, price: 0, back: 0 } as const;
  Object.assign(PARK, { byCode: new Map([['maze', { w: 3, h: 3 }]]), view: { items: [ride] } });
  const cells = Array.from({ length: 40 }, (_, v) => [5, v] as const);
  const [u, v] = cells.find((cell) => isWooded(...cell)) ?? [0, 0];
  expect(isWooded(u, v)).toBe(true);
  await move(ride, [u, v]);
  expect(isWooded(u, v)).toBe(false);
});

test.each([
  ['a newcomer', '@Anna', ''],
  ['a guest', undefined, '@Ben'],
])('%s sees their own park, or else the best one, before the city has loaded', async (_, player, owner) => {
  await openCity({
    ...(player && { player }),
    answers: {
      empire_me: later().answer,
      empire_park_view: ({ p_handle }: { p_handle?: string }) => ({ name: `Park of ${p_handle}`, items: [] }),
      empire_park_cat: [],
    },
  });
  const { pkLoad } = await import('./loading.ts');
  const { bestParks } = await import('./parks.ts');
  const { PARK } = await import('./state.ts');
  bestParks.wrap('test', () => async () => [{ owner: '@Ben' }] as never);
  await pkLoad();
  expect(PARK).toMatchObject({ owner, view: { name: `Park of ${owner}` } });
});
