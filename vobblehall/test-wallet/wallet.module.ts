import { encodeFunctionData, type Hex, hexToString, keccak256, numberToHex } from 'viem';
import { KorlAbi } from '../../contracts/abi.ts';
import { amount, type Description, inWords, short, type Transaction } from '../../contracts/in-words.ts';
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

  function nameOf(chain: Hex) {
    if (chain === home) return 'Test chain';
    return chain === ethereum ? 'Ethereum' : chain;
  }

  /** Whether the account contains the play money of the signed-in player. */
  let isOwn = false;

  async function balance() {
    const { address } = signer();
    const coins = await ask<Hex>('eth_getBalance', address, 'latest');
    if (saved.chain === ethereum) return `${amount(BigInt(coins))} ETH`;
    const data = encodeFunctionData({ abi: KorlAbi, functionName: 'balanceOf', args: [address] });
    const korl = await ask<Hex>('eth_call', { to: settings.korlToken, data }, 'latest');
    return `${amount(BigInt(korl), 0)} $KORL · ${amount(BigInt(coins), 2)} AVAX`;
  }

  /** Throws if the player declines, like other wallets. */
  async function approve(description: Description & Pick<Question, 'yes'> & Partial<Question>) {
    const { approve: always } = switches();
    const wallet = { account: short(signer().address), network: nameOf(saved.chain) };
    const answer = always
      ? { yes: 0, no: -1 }[always]
      : await answerTo({ ...wallet, ...description, balance: await balance() });
    if (answer < 0) throw new WalletError(4001, 'User rejected the request.');
    return answer;
  }

  /** For requests that are free or already agreed to. If the play money is the player's own, doesn't ask again. */
  async function approveKnown(description: Parameters<typeof approve>[0]) {
    if (!isOwn || switches().approve) await approve(description);
  }

  const site: Description['rows'] = [['Site', location.host]];

  async function useAccount(chosen: number) {
    change({ chosen, connected: true });
    isOwn = await fetchPurse(signer());
  }

  async function connect() {
    isOwn = await fetchPurse(signer());
    const text = 'It holds play money only.';
    if (!saved.connected)
      await approveKnown({ title: 'Connect your test wallet?', rows: site, text, yes: 'Connect' });
    change({ connected: true });
    return connected();
  }

  async function chooseAccount() {
    const choices = addresses().map(short);
    await useAccount(await approve({ title: 'Which account?', rows: site, yes: 'Connect', choices }));
    return [{ parentCapability: 'eth_accounts' }];
  }

  async function goTo(chain: Hex) {
    if (chain === saved.chain) return null;
    await approveKnown({ title: 'Change the network?', rows: [['To', nameOf(chain)]], yes: 'Change' });
    if (switches().switching !== 'ignored') change({ chain });
    return null;
  }

  /** On Ethereum, only Relay receives payments. */
  function onEthereum({ value = '0x0' }: Transaction): Description {
    return { title: 'Pay', rows: [], pays: `${amount(BigInt(value), 6)} ETH` };
  }

  /** Payments only show their price, without technical details. */
  function inShort({ title, rows, pays }: Description) {
    if (!pays) return { title, rows, yes: 'Confirm' };
    const price = pays.replace(' ', ' play ');
    return { title: `Pay ${price}?`, rows: [], yes: 'Pay', account: 'You have', network: '' };
  }

  async function send(transaction: Transaction, isAgreed = false) {
    const account = signer();
    if (!saved.connected || transaction.from.toLowerCase() !== account.address.toLowerCase())
      throw new WalletError(4100, 'The site is not connected to this account.');
    const { to, data = '0x', value = '0x0' } = transaction;
    let warning = '';
    const gas = await ask<Hex>('eth_estimateGas', transaction).catch((error: Error) => {
      warning = `This would fail: ${error.message.replace('execution reverted: ', '')}`;
      return numberToHex(3_000_000);
    });
    const words = saved.chain === ethereum ? onEthereum(transaction) : inWords(transaction, settings);
    const isKnown = (isAgreed || words.isFree) && !warning;
    await (isKnown ? approveKnown : approve)({ ...inShort(words), warning });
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
    const rows: Description['rows'] = [['Message', hexToString(message)]];
    await approveKnown({ title: 'Sign this message?', rows, yes: 'Sign', meant: 'Sign it' });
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
      async ({ chainId: chain }) => {
        await goTo(chain);
        change({ chains: [...new Set([...saved.chains, chain])] });
        return null;
      },
    ],
    ['eth_sendTransaction', send],
    ['personal_sign', sign],
  ]);

  return {
    async request({ method, params = [] }: { method: string; params?: unknown[] }) {
      const own = methods.get(method);
      if (own) return own(...params);
      // Other networks have none of the city's contracts.
      return places.has(saved.chain) ? ask(method, ...params) : '0x';
    },
    useAccount,
  };
}

export type TestWallet = ReturnType<typeof openWallet>;
