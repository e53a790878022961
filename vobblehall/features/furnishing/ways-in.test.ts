import { expect, test } from 'vitest';
import { anna, openCity } from '../../map/sync/city-for-tests.ts';

test('whoever looks for their home before the city has been read is led to it', async () => {
  const me = { ...anna, built_on: ['lake'] };
  const { toasts } = await openCity({ player: '@Anna', answers: { empire_map: [], empire_me: me } });
  const { ways } = await import('../../panel/menu/menu.ts');
  const { install } = await import('./ways-in.ts');
  install();
  ways.homes?.();
  await expect.poll(() => toasts).toEqual(['You furnish your house at Korl Lakes where it stands.']);
});
