import { expect, test } from 'vitest';
import { lruCache } from './lru-cache.ts';

test('keeps frequently used entries, however many others are added', () => {
  const tries = lruCache<number>(100);
  for (let other = 0; other < 1000; other++) {
    tries.set('anna', (tries.get('anna') ?? 0) + 1);
    tries.set(`other ${other}`, 1);
  }
  const cached = Array.from({ length: 1000 }, (_, other) => tries.get(`other ${other}`)).filter(Boolean);
  expect(tries.get('anna')).toBe(1000);
  expect(cached.length).toBeLessThanOrEqual(100);
});
