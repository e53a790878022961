import { parseEther, zeroAddress } from 'viem';
import { generatePrivateKey } from 'viem/accounts';
import { expect, test } from 'vitest';
import type { PayIntent, PayQuote } from '../../records/wallet/payments.ts';
import { ETHEREUM, LOCAL_CHAIN } from '../chain/local/local-chain.ts';
import { testServer } from '../testing/city.ts';
import { type RelayAnswer, walletAt } from '../testing/payment-trial.ts';

const server = testServer();

test('ETH pays for a purchase once, and comes back when it was paid already', async () => {
  const { ask, join } = server.running;
  const { access_token: token } = await join('@Anna');
  const wallet = walletAt(server.running, generatePrivateKey(), ETHEREUM);
  const { address } = wallet.account;
  await ask('/functions/v1/test-purse', { address: address.toLowerCase() }, token);
  const intent = await ask<PayIntent>(
    '/rest/v1/rpc/empire_korl_intent',
    { p_kind: 'coins', p_code: '50' },
    token,
  );
  const { to, data, wei } = await ask<PayQuote>('/rest/v1/rpc/empire_pay_quote', { p_ref: intent.ref });
  const wish = {
    user: address,
    originChainId: ETHEREUM,
    destinationChainId: LOCAL_CHAIN,
    originCurrency: zeroAddress,
    txs: [{ to, data, value: wei }],
  };
  const swap = async () => {
    const { steps } = await ask<RelayAnswer>('/outside/relay/quote', wish);
    const { data: step } = steps[0].items[0];
    await wallet.sendTransaction({ ...step, value: BigInt(step.value), gas: 30_000n });
    return BigInt(step.value);
  };
  const price = await swap();
  expect(await ask('/functions/v1/zezo-pay', { ref: intent.ref, relay: true })).toEqual({
    ok: true,
    kind: 'coins',
  });
  const left = await wallet.getBalance({ address });
  expect(left).toBeLessThan(parseEther('0.1') - price);
  await swap();
  // All but the network's fee.
  expect(left - (await wallet.getBalance({ address }))).toBeLessThan(price / 2n);
  await expect(ask('/outside/relay/quote', { ...wish, originCurrency: address })).rejects.toThrow('No route');
});
