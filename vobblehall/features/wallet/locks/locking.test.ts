import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

const address = `0x${'1'.repeat(40)}`;
const noFee = { code: -32603, message: 'Internal error', data: { message: 'insufficient funds for gas' } };
const poor = {
  async request({ method }: { method: string }) {
    if (method === 'eth_requestAccounts') return [address];
    throw noFee;
  },
};

test.each([
  ['no wallet', undefined, 'Open this page in your wallet app'],
  ['nothing for the fee', poor, 'Not enough balance in your wallet'],
])('a player with %s is told so instead of trying again', async (_, ethereum, message) => {
  const { ZEZO } = await openCity({ player: '@anna', answers: {} });
  ZEZO.me = { wallet: address } as never;
  vi.stubGlobal('ethereum', ethereum);
  const { v3Lock } = await import('./locking.ts');
  const line = {} as HTMLElement;
  await v3Lock('100', 30, {} as HTMLButtonElement, line, false);
  expect(line.textContent).toContain(message);
});
