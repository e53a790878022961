import { concat, encodeFunctionData, type Hex, parseEther, zeroAddress } from 'viem';
import { generatePrivateKey } from 'viem/accounts';
import { expect, test } from 'vitest';
import { CityPayAbi, KorlAbi } from '../../contracts/abi.ts';
import type { PayIntent, PayQuote } from '../../records/wallet/payments.ts';
import { ETHEREUM, LOCAL_CHAIN } from '../chain/local/local-chain.ts';
import { testServer } from '../testing/city.ts';
import { getPlayMoney, type RelayAnswer, settingsOf, walletAt } from '../testing/trials/payment-trial.ts';

const server = testServer();

test('ETH pays for a purchase once, and comes back when it was paid already', async () => {
  const { ask, join } = server.running;
  const { access_token: token } = await join('@Anna');
  const wallet = walletAt(server.running, generatePrivateKey(), ETHEREUM);
  const { address } = wallet.account;
  await getPlayMoney(server.running, wallet, '@Anna', token);
  const intent = await ask<PayIntent>(
    '/rest/v1/rpc/empire_korl_intent',
    { p_kind: 'coins', p_code: '5' },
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
  expect(left).toBeLessThan(parseEther('0.03') - price);
  await swap();
  // Everything but the gas fee comes back.
  expect(left - (await wallet.getBalance({ address }))).toBeLessThan(price / 2n);
  await expect(ask('/outside/relay/quote', { ...wish, originCurrency: address })).rejects.toThrow('No route');

  // The account that sends it for her has no rights, and sends nothing else.
  const setting = await settingsOf(server.running);
  const home = walletAt(server.running, generatePrivateKey(), LOCAL_CHAIN);
  const contract = { address: setting('cityPay'), abi: CityPayAbi, eventName: 'Paid' } as const;
  const [paid] = await home.getContractEvents({ ...contract, fromBlock: 0n });
  expect(paid?.args.payer).not.toBe(setting('treasury'));
  const args = [address, parseEther('500000000')] as const;
  const transfer = encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args });
  for (const task of [
    { to: setting('korlToken'), data: transfer },
    { to, data: transfer },
    { to, data: concat([data as Hex, transfer]) },
  ])
    await expect(ask('/outside/relay/quote', { ...wish, txs: [{ ...task, value: '0' }] })).rejects.toThrow(
      'Only payments',
    );
});
