import { type Hex, parseEther, zeroAddress } from 'viem';
import { generatePrivateKey } from 'viem/accounts';
import { expect, test } from 'vitest';
import { KorlAbi } from '../../contracts/abi.ts';
import type { Route } from '../../records/wallet/routes.ts';
import { ETHEREUM, LOCAL_CHAIN } from '../chain/local/local-chain.ts';
import { testServer } from '../testing/city.ts';
import { getPlayMoney, settingsOf, walletAt } from '../testing/trials/payment-trial.ts';

const server = testServer();

/** Creates a player with play money, who buys $KORL with a coin of either chain. */
async function buyer(name: string) {
  const { running } = server;
  const { access_token: token } = await running.join(name);
  const key = generatePrivateKey();
  const home = walletAt(running, key, LOCAL_CHAIN);
  const { address } = home.account;
  await getPlayMoney(running, home, name, token);
  const korlToken = (await settingsOf(running))('korlToken');
  const ask = async (path: string, query: Record<string, string | number>) => {
    const text = new URLSearchParams(Object.entries(query).map(([one, value]) => [one, String(value)]));
    return (await fetch(`${running.address}/outside/lifi/${path}?${text}`)).json();
  };
  const korl = () =>
    home.readContract({ address: korlToken, abi: KorlAbi, functionName: 'balanceOf', args: [address] });

  /** Returns the promised amount, the received amounts, and the reported status. */
  async function buy(fromChain: number, amount: string, more = {}) {
    const before = { korl: await korl(), avax: await home.getBalance({ address }) };
    const route: Route = await ask('quote', {
      fromChain,
      toChain: LOCAL_CHAIN,
      fromToken: zeroAddress,
      toToken: korlToken,
      fromAmount: String(parseEther(amount)),
      fromAddress: address,
      toAddress: address,
      ...more,
    });
    const { to, data, value = '0', gasLimit = '0' } = route.transactionRequest;
    const sent = { to, data, value: BigInt(value), gas: BigInt(gasLimit) };
    const txHash: Hex = await walletAt(running, key, fromChain).sendTransaction(sent);
    return {
      promised: BigInt(route.estimate?.toAmount ?? 0),
      korl: (await korl()) - before.korl,
      avax: (await home.getBalance({ address })) - before.avax,
      status: await ask('status', { txHash, fromChain, toChain: LOCAL_CHAIN }),
    };
  }
  return { buy, ask };
}

test('swaps of AVAX and ETH pay the promised $KORL', async () => {
  const { buy } = await buyer('@Ada');
  const near = await buy(LOCAL_CHAIN, '1');
  expect(near.korl).toBe(near.promised);
  const far = await buy(ETHEREUM, '0.01');
  expect(far.korl).toBe(far.promised);
  expect(far.korl).toBeGreaterThan(near.korl + near.korl / 10n);
  expect(far.status).toEqual({ status: 'DONE', substatus: 'COMPLETED' });
});

test('if the price has moved too far, the buyer gets AVAX instead', async () => {
  const { buy } = await buyer('@Bea');
  // Asks for twice the promised amount, which isn't for sale.
  const { korl, avax, status } = await buy(ETHEREUM, '0.01', { slippage: -1 });
  expect(korl).toBe(0n);
  expect(avax).toBeGreaterThan(parseEther('1.1'));
  expect(status).toEqual({ status: 'DONE', substatus: 'PARTIAL' });
});

test('unsupported swaps are refused with a reason', async () => {
  const { ask } = await buyer('@Cem');
  const query = { fromChain: 1, toChain: LOCAL_CHAIN, fromToken: zeroAddress, toToken: zeroAddress };
  expect(await ask('quote', query)).toEqual({ message: expect.stringContaining('No available quotes') });
  expect(await ask('status', { txHash: '0x12' })).toHaveProperty('message');
  const fromAddress = `0x${'1'.repeat(40)}`;
  const toToken = (await settingsOf(server.running))('korlToken');
  const right = { ...query, fromChain: ETHEREUM, toToken, fromAddress, toAddress: fromAddress };
  for (const wrong of [
    { fromAmount: 1000, slippage: 'any' },
    { fromAmount: 1000, slippage: '-1e400' },
    { fromAmount: '0' },
  ])
    expect(await ask('quote', { ...right, ...wrong })).toMatchObject({
      message: expect.stringContaining(' '),
    });
});
