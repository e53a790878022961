import { expect, test, vi } from 'vitest';
import { openedAs } from './opened-as.ts';

test.each([
  ['/vobblehall/', '', 'website'],
  ['/vobblehall/', '?app=city', 'home screen'],
  ['/vobblehall/', '?ref=0x1&source=app', 'home screen'],
  ['/vobblehall/', '?app=cityx', 'website'],
  ['/vobblehall/', '?myapp=city', 'website'],
  ['/trade/', '?app=city', undefined],
  ['/vobblehall/', '#access_token=ey', 'home screen'],
  ['/vobblehall/', '#access_token=ey&token_type=bearer&type=recovery', 'website'],
])('%s%s', (pathname, behind, opening) => {
  const { search, hash } = new URL(behind, 'https://city.test/');
  vi.stubGlobal('location', { pathname, search, hash });
  // Left by a sign-in with X, maybe long ago.
  vi.stubGlobal('localStorage', { getItem: () => '"?app=city#city"' });
  vi.stubGlobal('navigator', {});
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  expect(openedAs()).toBe(opening);
});
