/*
 * Checks that looking up unsaved works survives blocked storage, and finds a draft under whichever
 * maker or key it was stored.
 */
import { expect, test, vi } from 'vitest';
import { allUnsaved, unsavedKey, unsavedOf } from './unsaved.ts';

test('a browser that blocks storage has no unsaved works', () => {
  // The getter throws as soon as the property is read, before any method of the storage is called.
  Object.defineProperty(globalThis, 'localStorage', {
    configurable: true,
    get() {
      throw new Error('SecurityError');
    },
  });
  expect(allUnsaved()).toEqual([]);
});

test.each([
  ['now', unsavedKey({ maker: 'photo', draft: 7 }, '@anna')],
  ['by an earlier version', 'korl-making @anna photo 7'],
])('finds an unsaved photo that was saved as a meme, stored %s', (_, key) => {
  const store = { [key]: JSON.stringify({ maker: 'photo', draft: 7, work: 'When it rains' }) };
  // Defined this way, `getItem` is not enumerable, so listing the store's keys yields just the
  // stored work.
  Object.defineProperty(store, 'getItem', { value: (each: string) => store[each] ?? null });
  vi.stubGlobal('localStorage', store);
  expect(unsavedOf({ maker: 'meme', draft: 7 }, '@anna')?.work).toBe('When it rains');
  expect(unsavedOf({ maker: 'meme', draft: null }, '@anna')).toBeUndefined();
});
