import { expect, test, vi } from 'vitest';
import { openAccounts } from './accounts.ts';

test("the exchange's window uses the wallet of the page around it, even before connecting", () => {
  const store = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => store.get(key) ?? null,
    setItem: (key: string, value: string) => store.set(key, value),
  });
  const [page, exchange] = [openAccounts('0x1', () => {}), openAccounts('0x1', () => {})];
  expect(exchange.addresses()).toEqual(page.addresses());
  page.change({ chosen: 1, connected: true });
  exchange.change({ chain: '0x2' });
  expect(openAccounts('0x1', () => {}).connected()).toEqual(page.connected());
});
