import { expect, test, vi } from 'vitest';
import { addressBeforeSignIn, rememberPlace } from './sign-in-place.ts';

test.each([
  ['?perf=1&app=city#city', '?app=city#city'],
  ['?u=ada#profile', '?u=ada#profile'],
  ['?u=ada#city', '#city'],
])('signing in at %s returns to %s', (left, found) => {
  const device = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => device.get(key) ?? null,
    setItem: (key: string, value: string) => device.set(key, value),
  });
  vi.stubGlobal('location', new URL(left, 'https://city.test/'));
  rememberPlace();
  vi.stubGlobal('location', new URL('#access_token=ey', 'https://city.test/'));
  expect(addressBeforeSignIn()).toBe(found);
  vi.unstubAllGlobals();
});
