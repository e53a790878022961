import { expect, test, vi } from 'vitest';
import { allUnsaved, unsavedKey, unsavedOf } from './unsaved.ts';

test('a browser that blocks its store has nothing left unsaved', () => {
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
])(
  'what was begun as a photo and saved as a meme is found again as a meme, where it was kept %s',
  (_, key) => {
    const store = { [key]: JSON.stringify({ maker: 'photo', draft: 7, work: 'When it rains' }) };
    Object.defineProperty(store, 'getItem', { value: (each: string) => store[each] ?? null });
    vi.stubGlobal('localStorage', store);
    expect(unsavedOf({ maker: 'meme', draft: 7 }, '@anna')?.work).toBe('When it rains');
    expect(unsavedOf({ maker: 'meme', draft: null }, '@anna')).toBeUndefined();
  },
);
