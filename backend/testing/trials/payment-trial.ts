import {
  createWalletClient,
  defineChain,
  type Hex,
  http,
  maxUint256,
  publicActions,
  zeroAddress,
} from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { CityPayAbi, KorlAbi } from '../../../contracts/abi.ts';
import type { PayIntent, PayQuote } from '../../../records/wallet/payments.ts';
import { PLAY_MONEY_TITLE, proofText } from '../../../records/wallet/proof.ts';
import { ETHEREUM, LOCAL_CHAIN } from '../../chain/local/local-chain.ts';
import { copyOfTheCity } from '../founded-city.ts';
import { type RunningServer, startServer } from '../running-server.ts';
import { killWhileBusy } from './kills.ts';

export interface Payer {
  key: Hex;
  token: string;
}

export interface RelayAnswer {
  steps: [{ items: [{ data: { to: Hex; data: Hex; value: string } }] }];
}

const gas = 300_000n;

export function walletAt({ address }: RunningServer, key: Hex, id: number) {
  const nativeCurrency = { name: 'Coin', symbol: 'COIN', decimals: 18 };
  const chain = defineChain({ id, name: 'Test', nativeCurrency, rpcUrls: { default: { http: [] } } });
  const transport = http(`${address}/outside/${id === ETHEREUM ? 'ethereum' : 'chain'}`, { retryCount: 0 });
  return createWalletClient({ account: privateKeyToAccount(key), chain, transport }).extend(publicActions);
}

/** Reads the contracts' addresses from the page. */
export async function settingsOf({ address }: RunningServer) {
  const page = await (await fetch(`${address}/vobblehall/`)).text();
  return (name: string) => new RegExp(`"${name}":"(0x\\w{40})"`).exec(page)?.[1] as Hex;
}

/** Requests play money, like the test wallet. */
export async function getPlayMoney(
  { ask }: RunningServer,
  { account }: ReturnType<typeof walletAt>,
  handle: string,
  token: string,
) {
  const address = account.address.toLowerCase();
  const message = proofText(PLAY_MONEY_TITLE, handle, address, Date.now());
  const signature = await account.signMessage({ message });
  await ask('/functions/v1/test-purse', { address, message, signature }, token);
}

/** Creates a player with play money, and approves $KORL for a contract. */
export async function newPayer(server: RunningServer, handle: string, contract: Hex): Promise<Payer> {
  const [token, key] = [(await server.join(handle)).access_token, generatePrivateKey()];
  const wallet = walletAt(server, key, LOCAL_CHAIN);
  await getPlayMoney(server, wallet, handle, token);
  const address = (await settingsOf(server))('korlToken');
  const args = [contract, maxUint256] as const;
  await wallet.writeContract({ address, abi: KorlAbi, functionName: 'approve', args, gas });
  return { key, token };
}

/** Buys coins with $KORL, AVAX and ETH in turn. Only reports some of the payments to the city. */
async function buy(server: RunningServer, payer: Payer, index: number, cityPay: Hex) {
  const ask = <Answer>(name: string, body: object) =>
    server.ask<Answer>(`/rest/v1/rpc/${name}`, body, payer.token);
  const intent = await ask<PayIntent>('empire_korl_intent', { p_kind: 'coins', p_code: '2' });
  const wallet = walletAt(server, payer.key, LOCAL_CHAIN);
  if (index % 3 === 0) {
    const args = [intent.to as Hex, BigInt(intent.amount) * 10n ** 18n, `0x${intent.ref}`] as const;
    await wallet.writeContract({ address: cityPay, abi: CityPayAbi, functionName: 'pay', args, gas });
  } else {
    const { to, data, wei } = await ask<PayQuote>('empire_pay_quote', { p_ref: intent.ref });
    if (index % 3 === 1) {
      await wallet.sendTransaction({ to: to as Hex, data: data as Hex, value: BigInt(wei), gas });
    } else {
      const quote = await server.ask<RelayAnswer>('/outside/relay/quote', {
        user: wallet.account.address,
        originChainId: ETHEREUM,
        destinationChainId: LOCAL_CHAIN,
        originCurrency: zeroAddress,
        txs: [{ to, data, value: wei }],
      });
      const [{ data: step }] = quote.steps[0].items;
      await walletAt(server, payer.key, ETHEREUM).sendTransaction({
        ...step,
        value: BigInt(step.value),
        gas,
      });
    }
  }
  if (index % 2) await server.ask('/functions/v1/zezo-pay', { ref: intent.ref });
}

/**
 * Repeatedly kills the server while players pay. In the end, each payment on the chain must be credited exactly once.
 */
export async function killWhilePaying(kills: number) {
  const city = await copyOfTheCity();
  const first = await startServer(city.settings);
  const cityPay = (await settingsOf(first))('cityPay');
  const payers: Payer[] = [];
  for (const name of ['@Ada', '@Bea', '@Cem', '@Dot']) payers.push(await newPayer(first, name, cityPay));

  let count = 0;
  const server = await killWhileBusy({ kills, first, settings: city.settings }, payers, (open, payer) =>
    buy(open, payer, count++, cityPay),
  );
  const reader = walletAt(server, generatePrivateKey(), LOCAL_CHAIN);
  // The city reads the chain every few seconds.
  await new Promise((done) => setTimeout(done, 25_000));
  const contract = { address: cityPay, abi: CityPayAbi, eventName: 'Paid' } as const;
  const payments = (await reader.getContractEvents({ ...contract, fromBlock: 0n })).length;
  await server.end();
  const { pool, close } = await city.open();
  const { rows } = await pool.query<{ credits: number; open: number }>(`select
    (select count(*) from ledger where kind = 'coins bought') as credits,
    (select count(*) from relay_orders where paid is not null and outcome is null) as open`);
  await close();
  await city.remove();
  return { payments, credits: rows[0]?.credits, open: rows[0]?.open };
}
