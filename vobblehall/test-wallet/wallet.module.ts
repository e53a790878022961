import { encodeFunctionData, type Hex, keccak256, numberToHex } from 'viem';
import { KorlAbi } from '../../contracts/abi.ts';
import { amount, inWords, short, type Transaction } from '../../contracts/in-words.ts';
import type { PayChain } from '../../records/wallet/payments.ts';
import type { PublicSettings } from '../../settings.ts';
import { openAccounts } from './accounts.ts';
import { answerTo, type Question } from './approval.ts';
import { askAt, fetchPurse, WalletError } from './node.ts';
import { switches } from './switches.ts';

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
    return askAt<Answer>(places.get(saved.chain) ?? settings.chainRpc, method, params);
  }

  /** What is in it on the chain where it is. */
  async function balance() {
    const { address } = signer();
    const coins = await ask<Hex>('eth_getBalance', address, 'latest');
    if (saved.chain === ethereum) return `${amount(BigInt(coins))} ETH`;
    const data = encodeFunctionData({ abi: KorlAbi, functionName: 'balanceOf', args: [address] });
    const korl = await ask<Hex>('eth_call', { to: settings.korlToken, data }, 'latest');
    return `${amount(BigInt(korl), 0)} $KORL · ${amount(BigInt(coins), 2)} AVAX`;
  }

  /** Whether the player has already confirmed this payment in the page. */
  let isAgreed = false;

  /** Throws an error if the player declines. Without a question, agrees at once. */
  async function approve(question?: Omit<Question, 'balance'>) {
    const { approve: always } = switches();
    let answer = always === 'no' ? -1 : 0;
    if (question && !always) answer = await answerTo({ ...question, balance: await balance() });
    if (answer < 0) throw new WalletError(4001, 'User rejected the request.');
    return answer;
  }

  async function useAccount(chosen: number) {
    await fetchPurse(signer(chosen));
    change({ chosen, connected: true });
  }

  async function connect() {
    await useAccount(saved.chosen);
    return connected();
  }

  async function chooseAccount() {
    const choices = addresses().map(short);
    await useAccount(await approve({ title: 'Which account?', yes: 'Connect', choices }));
    return [{ parentCapability: 'eth_accounts' }];
  }

  function goTo(chain: Hex) {
    if (switches().switching !== 'ignored') change({ chain });
    return null;
  }

  async function send(transaction: Transaction) {
    const account = signer();
    if (!saved.connected || transaction.from.toLowerCase() !== account.address.toLowerCase())
      throw new WalletError(4100, 'The site is not connected to this account.');
    const { to, data = '0x', value = '0x0' } = transaction;
    const gas = await ask<Hex>('eth_estimateGas', transaction);
    // On Ethereum, all payments go to Relay.
    const price =
      saved.chain === ethereum ? `${amount(BigInt(value), 6)} ETH` : inWords(transaction, settings).pays;
    const isAsked = price && !isAgreed;
    await approve(isAsked ? { title: `Pay ${price.replace(' ', ' play ')}?`, yes: 'Pay' } : undefined);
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
    ['eth_sendTransaction', send],
    ['personal_sign', sign],
  ]);

  return {
    async request({ method, params = [] }: { method: string; params?: unknown[] }, isAnswer = false) {
      // Every payment starts with `eth_requestAccounts`. Later presses, while it is running, don't change `isAgreed`.
      isAgreed = isAnswer || (isAgreed && method !== 'eth_requestAccounts');
      const own = methods.get(method);
      if (own) return own(...params);
      // Other networks have none of the city's contracts.
      return places.has(saved.chain) ? ask(method, ...params) : '0x';
    },
    useAccount,
  };
}

export type TestWallet = ReturnType<typeof openWallet>;
