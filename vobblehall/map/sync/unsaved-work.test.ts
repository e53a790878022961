import { beforeEach, expect, test, vi } from 'vitest';
import { readUnsaved, unsavedStore } from './unsaved-work.ts';

interface Drawing {
  lines: string;
}

beforeEach(() => {
  const store: Record<string, string> = {};
  const hidden = {
    getItem: (key: string) => store[key] ?? null,
    setItem: (key: string, text: string) => (store[key] = text),
    removeItem: (key: string) => delete store[key],
  };
  for (const [name, value] of Object.entries(hidden))
    Object.defineProperty(store, name, { value, configurable: true });
  vi.stubGlobal('localStorage', store);
  let now = 0;
  vi.spyOn(Date, 'now').mockImplementation(() => ++now);
});

const lying = () => readUnsaved<Drawing>('house 1').map(({ lines }) => lines);

test('two tabs store their drafts separately, and saving one removes only that', () => {
  unsavedStore<Drawing>('house 1').store({ lines: 'begun' });
  const [left] = readUnsaved<Drawing>('house 1');
  const [one, other] = [unsavedStore<Drawing>('house 1', left), unsavedStore<Drawing>('house 1', left)];
  one.store({ lines: 'a kitchen' });
  other.store({ lines: 'a pool' });
  one.store({ lines: 'a kitchen with a door' });
  expect(lying()).toEqual(['a kitchen with a door', 'a pool']);
  one.clear();
  expect(lying()).toEqual(['a pool']);
  expect(readUnsaved('house')).toHaveLength(1);
  unsavedStore<Drawing>('house 12').store({ lines: 'a tower' });
  expect(lying()).toEqual(['a pool']);
});

test('saving removes all drafts, even after the device was full', () => {
  const shelf = unsavedStore<Drawing>('house 1');
  shelf.store({ lines: 'begun' });
  const { setItem } = localStorage;
  const full = () => {
    throw new Error('QuotaExceededError');
  };
  Object.defineProperty(localStorage, 'setItem', { value: full, configurable: true });
  expect(shelf.store({ lines: 'a palace' })).toBe(false);
  Object.defineProperty(localStorage, 'setItem', { value: setItem });
  shelf.store({ lines: 'a hut' });
  expect(lying()).toEqual(['a hut']);
  shelf.clear();
  expect(lying()).toEqual([]);
});
