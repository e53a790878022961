import { setImmediate } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { anna, openCity } from '../../map/sync/city-for-tests.ts';

test.each([
  ['is led to it', 'menu', ['You furnish your house at Korl Lakes where it stands.']],
  ['gets no message on another screen', 'menu_earn', []],
])('a player who looks for their home before the city has loaded %s', async (_, screen, notices) => {
  const me = { ...anna, built_on: ['lake'] };
  const { ZEZO, toasts } = await openCity({ player: '@Anna', answers: { empire_map: [], empire_me: me } });
  const { entryActions } = await import('../../panel/menu/menu.ts');
  const { install } = await import('./entrances.ts');
  const { cityReady } = await import('../../map/sync/loading.ts');
  install();
  ZEZO.tabv = 'menu';
  entryActions.homes?.();
  ZEZO.tabv = screen;
  await cityReady();
  await setImmediate();
  expect(toasts).toEqual(['One moment…', ...notices]);
});
