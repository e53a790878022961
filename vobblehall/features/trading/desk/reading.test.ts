import { expect, test } from 'vitest';
import { keepSignIn, signOut } from '../../../core/player.ts';
import { mayOrder } from './account.ts';
import { orderSent } from './reading.ts';

test('whoever is signed out by an order can go on as a guest', () => {
  keepSignIn({ at: '', rt: '', exp: 0, handle: '@anna' });
  orderSent();
  expect(mayOrder()).toBe(false);
  signOut(true);
  expect(mayOrder()).toBe(true);
});
