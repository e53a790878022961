import { beforeEach, expect, test, vi } from 'vitest';
import { device, guestName, handle, storeName } from './player.ts';

const stored = new Map<string, string>();

beforeEach(() => {
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
});

test.each([
  ['ada', '@ada'],
  [' @Ada_99 ', '@Ada_99'],
  ['a', '@a'],
  ['@fifteen_letters', '@fifteen_letters'],
  ['@sixteen__letters', null],
  ['@', null],
  ['', null],
  ['ada!', null],
  ['ada lovelace', null],
  ['@@ada', null],
])('a guest who types "%s" plays as %s', (typed, name) => {
  storeName(typed);
  expect(guestName()).toBe(name);
  expect(handle()).toBe(name);
});

test('a guest keeps name and device, also where the browser stores nothing', () => {
  const id = device();
  expect(id).toMatch(/^[0-9a-f]{32}$/);
  expect(device()).toBe(id);
  vi.stubGlobal('localStorage', undefined);
  storeName('ada');
  expect(guestName()).toBe('@ada');
  expect(device()).toBe(id);
});
