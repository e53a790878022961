/*
 * Checks `balances` with two chains of which one is offline: finding nothing is an error, but
 * coins that were found are still listed.
 */
import { expect, test, vi } from 'vitest';
import { balances } from './holdings.ts';

const chain = { id: 1, n: 'Ethereum', nat: 'ETH', logo: null, natLogo: null, natP: 2000 };
vi.mock('./market.ts', () => ({
  chains: async () => ['one', 'other'].map((name) => ({ ...chain, rpc: `http://${name}.test/` })),
  tokens: async () => ({}),
}));

// The second amount is 10^18 wei, or 1 ETH, which makes one holding on the chain that responds.
test.each([
  ['nothing', '0x0', 'unreadable'],
  ['the balances on the other one', '0xde0b6b3a7640000', 1],
])("while a chain doesn't respond, a wallet shows %s", async (_, held, told) => {
  vi.stubGlobal('location', { href: 'http://city.test/' });
  vi.stubGlobal('fetch', async (address: string) => {
    if (address.includes('one')) throw new Error('offline');
    return Response.json({ result: held });
  });
  const list = balances(`0x${held}`).then(
    (holdings) => holdings.length,
    () => 'unreadable',
  );
  expect(await list).toBe(told);
});
