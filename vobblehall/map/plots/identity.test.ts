import { expect, test } from 'vitest';
import type { PlotTile } from '../../../records/city.ts';
import { signOut, storeName, storeSignIn } from '../../core/player.ts';
import { v3Mine } from './identity.ts';

test('land belongs to its signed-in owner, not to a guest with that name or after signing out', () => {
  const plot = { x: 1, y: 1, handle: '@anna', item: 'coffee' } as PlotTile;
  storeName('anna');
  expect(v3Mine(plot)).toBe(false);
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@Anna' });
  expect(v3Mine(plot)).toBe(true);
  signOut(true);
  expect(v3Mine(plot)).toBe(false);
});
