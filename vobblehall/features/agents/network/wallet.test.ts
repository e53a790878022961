import { afterEach, expect, test, vi } from 'vitest';
import type { NetAgent } from '../../../../records/agents/network.ts';
import { deployWallet } from './wallet.ts';

const before = { ...SETTINGS };
afterEach(() => {
  Object.assign(SETTINGS, before);
  vi.unstubAllGlobals();
});

const account = `0x${'ab'.repeat(20)}`;
const proxy = `0x363d3d373d3d3d363d73${'12'.repeat(20)}5af43d82803e903d91602b57fd5bf3`;

test.each([
  ['a plain account', account, '0x', 1, 'must be sent from your KORL Tessel Wallet'],
  ['a longer contract', account, `${proxy}00`, 1, 'must be sent from your KORL Tessel Wallet'],
  ['another account', `0x${'cd'.repeat(20)}`, proxy, 1, 'Use the wallet linked to your game (0xabab…abab).'],
  ['a limit of 0 per trade', account, proxy, 0, 'Say how much one trade may cost, too.'],
  ['more per trade than per day', account, proxy, 3, 'cannot be more than the max per day'],
])(
  '%s makes no wallet for an agent, and is asked to send nothing',
  async (_, from, code, perTrade, refusal) => {
    Object.assign(SETTINGS, {
      agentWallets: account,
      chainRpc: 'https://chain.test',
      siteAddress: 'https://city.test',
    });
    const request = vi.fn(
      async ({ method }: { method: string }) => method === 'eth_requestAccounts' && [from],
    );
    vi.stubGlobal('ethereum', { request });
    vi.stubGlobal('location', { href: 'https://city.test/' });
    vi.stubGlobal('fetch', async () => Response.json({ result: code }));
    const agent = { id: 1, name: 'Nova', salt: `0x${'00'.repeat(32)}` } as NetAgent;
    await expect(deployWallet(agent, account, { perTrade, perDay: 2 }, () => {})).rejects.toThrow(refusal);
    expect(request.mock.calls.filter(([{ method }]) => method !== 'eth_requestAccounts')).toEqual([]);
  },
);
