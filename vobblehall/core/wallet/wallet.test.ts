import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { WalletProvider } from '../../shared/wallet-provider.ts';
import { avaxChain, waitRc } from './chain.ts';
import { GE, isCancelled, pzWallet } from './provider.ts';
import { readChain } from './reads.ts';

/** A wallet with these answers, which throws those that have a `code`. Other methods answer null. */
function walletWith(answers: Record<string, unknown> = {}, flags: Partial<WalletProvider> = {}) {
  const request = vi.fn(async ({ method }: { method: string; params?: unknown[] }) => {
    const answer = answers[method];
    const result = Array.isArray(answer) && method === 'eth_chainId' ? answer.shift() : answer;
    if (result && typeof result === 'object' && 'code' in result) throw result;
    return result ?? null;
  });
  return { ...flags, request } as unknown as WalletProvider & { request: typeof request };
}

const refusal = { code: 4001, message: 'User rejected the request.' };
const before = { ...SETTINGS };

beforeEach(() => {
  vi.stubGlobal('location', { href: 'http://city.test/' });
  Object.assign(SETTINGS, {
    chainRpc: '/outside/chain, https://two.test',
    chainId: 7,
    chainNetwork: 'local',
  });
});
afterEach(() => {
  Object.assign(SETTINGS, before);
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const browser = walletWith();
const tessel = walletWith();
const app = walletWith();
const marked = walletWith({}, { isKorlanTessel: true });

test.each([
  ['no wallet', {}, null, undefined],
  ["the browser's wallet", { ethereum: browser }, null, browser],
  ['a Tessel wallet beside it', { ethereum: browser, korlTessel: tessel }, 'browser', browser],
  ['the Tessel wallet once picked', { ethereum: browser, korlTessel: tessel }, 'korlan.tessel', tessel],
  ['a Tessel wallet alone', { korlTessel: tessel }, null, tessel],
  ['a Tessel wallet in the place of the other', { ethereum: marked, korlTessel: tessel }, null, tessel],
  ['the wallet app once picked', { ethereum: browser, __korlWallet: app }, 'korlan.wallet', app],
  ['the wallet app picked elsewhere', { ethereum: browser }, 'korlan.wallet', browser],
])('the game speaks to %s', (_, wallets, choice, expected) => {
  vi.stubGlobal('localStorage', { getItem: () => choice });
  for (const [name, wallet] of Object.entries(wallets)) vi.stubGlobal(name, wallet);
  expect(GE()).toBe(expected);
});

test('lets players pick an account if the wallet can, and accepts a refusal', async () => {
  const accounts = { eth_accounts: ['0xB'], eth_requestAccounts: ['0xA'] };
  vi.stubGlobal('ethereum', walletWith(accounts));
  expect([await pzWallet(), await pzWallet(true)]).toEqual(['0xa', '0xb']);
  vi.stubGlobal('ethereum', walletWith({ ...accounts, wallet_requestPermissions: { code: 4200 } }));
  expect(await pzWallet(true)).toBe('0xa');
  const refusing = walletWith({ ...accounts, wallet_requestPermissions: refusal });
  vi.stubGlobal('ethereum', refusing);
  await expect(pzWallet(true)).rejects.toBe(refusal);
  expect(refusing.request).toHaveBeenCalledOnce();
  vi.stubGlobal('ethereum', walletWith({ eth_requestAccounts: [] }));
  await expect(pzWallet()).rejects.toThrow('gave no account');
});

test.each([
  [refusal, true],
  ['Error: request denied', true],
  [new Error('Failed with 4001'), true],
  [new Error('No account 0x40014001'), false],
  [undefined, false],
])('recognizes whether %o is a refusal by the player: %s', (error, expected) => {
  expect(isCancelled(error)).toBe(expected);
});

const unknown = { code: 4902, message: 'Unrecognized chain ID' };
const change = 'wallet_switchEthereumChain';
const add = 'wallet_addEthereumChain';

test.each([
  ['is already on the chain', { eth_chainId: ['0x7'] }, [], null],
  ['switches to the chain', { eth_chainId: ['0x1', '0x7'] }, [change], null],
  ['has to add the chain first', { eth_chainId: ['0x1', '0x7'], [change]: unknown }, [change, add], null],
  ['agrees without switching', { eth_chainId: ['0x1', '0x1'] }, [change], { message: 'wrong_chain' }],
  ['may not switch', { eth_chainId: ['0x1'], [change]: refusal }, [change], refusal],
])('a wallet that %s', async (_, answers, expected, failure) => {
  const wallet = walletWith(answers);
  vi.stubGlobal('ethereum', wallet);
  const outcome = await avaxChain().catch((error) => error);
  expect(outcome ?? null).toEqual(failure && expect.objectContaining(failure));
  const methods = wallet.request.mock.calls.map(([{ method }]) => method);
  expect(methods.filter((method) => method !== 'eth_chainId')).toEqual(expected);
  const [added] = wallet.request.mock.calls.find(([{ method }]) => method === add)?.[0].params ?? [];
  if (added)
    expect(added).toMatchObject({
      chainId: '0x7',
      chainName: 'KORL Zezo test chain',
      rpcUrls: ['http://city.test/outside/chain', 'https://two.test/'],
    });
});

/** The answers of the chain's endpoints, one after the other. Repeats the last one. */
function chainAnswers(...answers: (object | Error)[]) {
  const ask = vi.fn(async (_address: string) => {
    const answer = answers.length > 1 ? answers.shift() : answers[0];
    if (answer instanceof Error) throw answer;
    return Response.json(answer);
  });
  vi.stubGlobal('fetch', ask);
  return ask;
}

test('the next endpoint answers for one that fails, but a refusal of the contract stands', async () => {
  const ask = chainAnswers(new Error('offline'), { result: '0x1' });
  expect(await readChain('eth_blockNumber')).toBe('0x1');
  expect(ask.mock.calls.map(([address]) => address)).toEqual([
    'http://city.test/outside/chain',
    'https://two.test/',
  ]);
  const refused = chainAnswers({ error: { code: 3, message: 'execution reverted', data: '0x085de625' } });
  await expect(readChain('eth_call')).rejects.toMatchObject({ data: '0x085de625' });
  expect(refused).toHaveBeenCalledOnce();
});

test.each([
  ['is mined', [{ result: null }, new Error('offline'), { result: { blockNumber: '0x1' } }], undefined],
  ['fails', [{ result: { blockNumber: '0x1', status: '0x0' } }], 'tx_failed'],
  ['never comes', [{ result: null }], 'tx_timeout'],
])('a transaction that %s', async (_, answers, failure) => {
  vi.useFakeTimers();
  SETTINGS.chainRpc = '/outside/chain';
  chainAnswers(...answers);
  const outcome = waitRc('0xabc').then(
    () => undefined,
    (error) => error.message,
  );
  await vi.advanceTimersByTimeAsync(180_000);
  expect(await outcome).toBe(failure);
});
