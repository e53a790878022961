/*
 * Checks that a stale account counts as out of date while its player is signed in, but not after
 * signing out.
 */
import { expect, test } from 'vitest';
import { signOut, storeSignIn } from '../../../core/player.ts';
import { isUpToDate } from './account.ts';
import { markStale } from './reading.ts';

test('a player signed out by an order can continue as a guest', () => {
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna' });
  markStale();
  expect(isUpToDate()).toBe(false);
  signOut(true);
  expect(isUpToDate()).toBe(true);
});
