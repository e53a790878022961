/*
 * Checks that a garden change which the server doesn't have disappears with the next forced load.
 */
import { expect, test } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('the map restores a garden when the city refuses a change', async () => {
  await openCity({ player: '@Anna', answers: { empire_village: () => [{ id: 1, mine: true, garden: [] }] } });
  const { VIL, villageChanged, vLoad } = await import('./state.ts');
  await vLoad();
  VIL.d?.[0]?.garden.push({ b: 1, c: 'corn', p: '', r: '' });
  villageChanged();
  const gardens: unknown[] = [];
  villageChanged.after('test', () => gardens.push(VIL.d?.[0]?.garden));
  // The server's answer equals the first one, yet the first reload must report a change; the
  // second must not.
  await vLoad(true);
  await vLoad(true);
  expect(gardens).toEqual([[]]);
});
