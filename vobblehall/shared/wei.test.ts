import { afterEach, expect, test, vi } from 'vitest';
import { hex64, korlWei, toWei, typedWei } from './wei.ts';

const ether = 10n ** 18n;

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['1.5', (ether * 3n) / 2n],
  [' 2 ', 2n * ether],
  ['0.0000000000000000019', 1n],
  ['1.', 0n],
  ['1,000', 0n],
  ['-1', 0n],
  ['', 0n],
])('%j as typed is %s wei', (text, wei) => {
  expect(toWei(text)).toBe(wei);
});

test.each([
  [300_000, 300_000n * ether],
  ['0.25', ether / 4n],
  [1e21, 10n ** 21n * ether],
  ['1.234567890123456789e+20', 123_456_789_012_345_678_900n * ether],
  ['5e-18', 5n],
])('%s as the server gives it is %s wei', (amount, wei) => {
  expect(korlWei(amount)).toBe(wei);
});

test.each([
  ['en', '1,500', 1500n * ether],
  ['en', '12.5', (ether * 25n) / 2n],
  ['en', '.000000000000000001', 1n],
  ['es', '1.500', 1500n * ether],
  ['es', '100.000', 100_000n * ether],
  ['es', '2.500,5', (ether * 5001n) / 2n],
  ['es', '0.5', ether / 2n],
  ['es', 'mucho', 0n],
])('with the language %s, the input %s is %s wei', (lang, text, wei) => {
  vi.stubGlobal('document', { documentElement: { lang } });
  expect(typedWei(text)).toBe(wei);
});

test('encodes numbers and addresses as words of a call', () => {
  expect(hex64(255)).toBe('ff'.padStart(64, '0'));
  expect(hex64('0xAb')).toBe('ab'.padStart(64, '0'));
});
