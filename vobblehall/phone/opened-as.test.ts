import { expect, test, vi } from 'vitest';
import { openedAs } from './opened-as.ts';

test.each([
  ['/vobblehall/', '', 'website'],
  ['/vobblehall/', '?app=city', 'home screen'],
  ['/vobblehall/', '?ref=0x1&source=app', 'home screen'],
  ['/vobblehall/', '?app=cityx', 'website'],
  ['/vobblehall/', '?myapp=city', 'website'],
  ['/trade/', '?app=city', undefined],
])('%s%s', (pathname, search, opening) => {
  vi.stubGlobal('location', { pathname, search });
  vi.stubGlobal('navigator', {});
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  expect(openedAs()).toBe(opening);
});
