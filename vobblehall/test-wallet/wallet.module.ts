import { encodeFunctionData, type Hex, keccak256, numberToHex } from 'viem';
import { KorlAbi } from '../../contracts/abi.ts';
import { amount, inWords, type Payment, short, type Transaction } from '../../contracts/in-words.ts';
import type { PayChain } from '../../records/wallet/payments.ts';
import type { PublicSettings } from '../../settings.ts';
import type { WalletRequest } from '../shared/wallet-provider.ts';
import { openAccounts } from './accounts.ts';
import { answerTo, type Question } from './approval.ts';
import { callNode, requestPlayMoney, WalletError } from './node.ts';
import { switches } from './switches.ts';

/** A balance, short enough to stand beside others. */
const amountText = (wei: bigint, coin: Payment['coin']) =>
  `${amount(wei, { $KORL: 0, AVAX: 2, ETH: 4 }[coin])} ${coin}`;

const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));

export function openWallet(settings: PublicSettings, tell: (event: string, value: unknown) => void) {
  const home = numberToHex(settings.chainId);
  const others = (JSON.parse(settings.payChains) as PayChain[]).filter(({ id }) => id !== settings.chainId);
  const ethereum = numberToHex(others[0]?.id ?? 1);
  const { saved, addresses, signer, connected, change } = openAccounts(ethereum, tell);
  const places = new Map([
    [home, settings.chainRpc],
    [ethereum, '/outside/ethereum'],
  ]);

  function ask<Answer = unknown>(method: string, ...params: unknown[]) {
    return callNode<Answer>(places.get(saved.chain) ?? settings.chainRpc, method, params);
  }

  async function balanceOf(coin: Payment['coin']) {
    const { address } = signer();
    const rpc = coin === 'ETH' ? '/outside/ethereum' : settings.chainRpc;
    if (coin !== '$KORL') return BigInt(await callNode<Hex>(rpc, 'eth_getBalance', [address, 'latest']));
    const data = encodeFunctionData({ abi: KorlAbi, functionName: 'balanceOf', args: [address] });
    return BigInt(await callNode<Hex>(rpc, 'eth_call', [{ to: settings.korlToken, data }, 'latest']));
  }

  async function balance() {
    const coins = ['$KORL', 'AVAX', 'ETH'] as const;
    return (await Promise.all(coins.map(async (coin) => amountText(await balanceOf(coin), coin)))).join(
      ' · ',
    );
  }

  /** Throws an error if the player declines. Without a question, agrees at once. */
  async function approve(question?: Question) {
    const { approve: always } = switches();
    let answer = always === 'no' ? -1 : 0;
    if (question && !always) answer = await answerTo(question);
    if (answer < 0) throw new WalletError(4001, 'User rejected the request.');
    return answer;
  }

  /** Asks for every payment, as real wallets do. Whatever costs nothing needs no answer. */
  async function approvePayment(transaction: Transaction, label?: string) {
    const { title, rows, pays } = inWords(transaction, settings);
    // On Ethereum, all payments go to Relay.
    const payment = pays && saved.chain === ethereum ? { ...pays, coin: 'ETH' as const } : pays;
    if (!payment) return approve();
    const { wei, coin } = payment;
    const left = amountText((await balanceOf(coin)) - wei, coin);
    return approve({
      title: `Pay ${amount(wei, coin === 'ETH' ? 6 : 4)} play ${coin}?`,
      yes: 'Pay',
      rows: [
        ['For', label ?? `${rows[0]?.[1]}: ${title}`],
        ['You keep', left],
      ],
    });
  }

  async function useAccount(chosen: number) {
    await requestPlayMoney(signer(chosen));
    change({ chosen, connected: true });
  }

  async function connect() {
    await useAccount(saved.chosen);
    return connected();
  }

  async function chooseAccount() {
    const rows: Question['rows'] = [['You have', await balance()]];
    const question = { title: 'Which account?', yes: 'Connect', choices: addresses().map(short), rows };
    await useAccount(await approve(question));
    return [{ parentCapability: 'eth_accounts' }];
  }

  function goTo(chain: Hex) {
    if (switches().switching !== 'ignored') change({ chain });
    return null;
  }

  async function send(transaction: Transaction, label?: string) {
    const account = signer();
    if (!saved.connected || transaction.from.toLowerCase() !== account.address.toLowerCase())
      throw new WalletError(4100, 'The site is not connected to this account.');
    const { to, data = '0x', value = '0x0' } = transaction;
    const gas = await ask<Hex>('eth_estimateGas', transaction);
    await approvePayment(transaction, label);
    const raw = await account.signTransaction({
      type: 'legacy',
      chainId: Number(saved.chain),
      nonce: Number(await ask('eth_getTransactionCount', account.address, 'pending')),
      gas: BigInt(gas),
      gasPrice: BigInt(await ask<Hex>('eth_gasPrice')),
      ...(to && { to }),
      data,
      value: BigInt(value),
    });
    const hash = keccak256(raw);
    const { sending } = switches();
    // On another network, the hash is valid, but the city never sees it.
    if (!places.has(saved.chain) || sending === 'lost') return hash;
    const sent = pause(Number(sending) || 0).then(() => ask('eth_sendRawTransaction', raw));
    if (typeof sending !== 'number') await sent;
    return sending === 'unanswered' ? new Promise<never>(() => {}) : hash;
  }

  async function sign(message: Hex) {
    await approve();
    return signer().signMessage({ message: { raw: message } });
  }

  // biome-ignore lint/suspicious/noExplicitAny: each method knows its own parameters
  const methods = new Map<string, (...params: any[]) => unknown>([
    ['eth_requestAccounts', connect],
    ['eth_accounts', connected],
    ['eth_chainId', () => saved.chain],
    ['wallet_requestPermissions', chooseAccount],
    [
      'wallet_switchEthereumChain',
      ({ chainId: chain }) => {
        if (saved.chains.includes(chain)) return goTo(chain);
        throw new WalletError(4902, `Unrecognized chain ID "${chain}". Try adding the chain first.`);
      },
    ],
    [
      'wallet_addEthereumChain',
      ({ chainId: chain }) => {
        change({ chains: [...new Set([...saved.chains, chain])] });
        return goTo(chain);
      },
    ],
    ['personal_sign', sign],
  ]);

  return {
    async request({ method, params = [], label }: WalletRequest) {
      if (method === 'eth_sendTransaction') return send(params[0] as Transaction, label);
      const own = methods.get(method);
      if (own) return own(...params);
      // Other networks have none of the city's contracts.
      return places.has(saved.chain) ? ask(method, ...params) : '0x';
    },
    useAccount,
    balance,
  };
}

export type TestWallet = ReturnType<typeof openWallet>;
