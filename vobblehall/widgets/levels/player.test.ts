import { afterEach, expect, test, vi } from 'vitest';
import { who } from './player.ts';

afterEach(() => vi.unstubAllGlobals());

const account = { handle: '@anna', kind: 'email' };

test.each([
  ['a guest', '@gus', { 'korl-last-account': account }],
  [
    'a player whose token is about to run out',
    '@anna',
    { 'korl-auth': account, 'korl-last-account': account },
  ],
  ['nobody once they have logged out', null, { 'korl-last-account': account }],
])('points are collected by %s', (_, expected, stored: object) => {
  const store = new Map(Object.entries({ 'korl-name': expected ?? account.handle, ...stored }));
  vi.stubGlobal('localStorage', { getItem: (key: string) => JSON.stringify(store.get(key) ?? null) });
  expect(who()).toBe(expected);
});
