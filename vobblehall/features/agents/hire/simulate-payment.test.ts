import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { simulatePayment } from './simulate-payment.ts';

const { chainRpc } = SETTINGS;

beforeEach(() => {
  vi.stubGlobal('location', { href: 'http://city.test/' });
  SETTINGS.chainRpc = '/outside/chain';
});
afterEach(() => {
  SETTINGS.chainRpc = chainRpc;
  vi.unstubAllGlobals();
});

/** Revert data with the reason "deadline". */
const word = (digits: string) => digits.padStart(64, '0');
const data = `0x08c379a0${word('20')}${word('8')}${'646561646c696e65'.padEnd(64, '0')}`;

test.each([
  [{ code: 3, message: 'execution reverted: value', data }, 'The amount does not match'],
  [{ code: 3, message: 'execution reverted', data }, 'The deadline is not valid'],
  [{ code: -32000, message: 'execution reverted', data }, 'The deadline is not valid'],
  [{ code: -32000, message: 'execution reverted: paused' }, 'Avalanche refused this payment (paused).'],
  [{ code: 3, message: 'execution reverted', data: '0x085de625' }, 'Avalanche refused this payment. Nothing'],
  [{ code: -32000, message: 'insufficient funds for gas' }, 'insufficient funds'],
])("the wallet isn't asked for a payment that would fail: %o", async (error, text) => {
  vi.stubGlobal('fetch', async () => Response.json({ error }));
  await expect(simulatePayment({})).rejects.toThrow(text);
});

test.each([
  { code: -32005, message: 'limit exceeded' },
  { code: 3, message: 'execution reverted: already hired' },
])('the wallet is asked after %o', async (error) => {
  vi.stubGlobal('fetch', async () => Response.json({ error }));
  await expect(simulatePayment({})).resolves.toBeUndefined();
});
