import { ls, lss } from '../../shared/device.ts';
import { getWalletSheet } from './get-wallet-sheet.ts';

/**
 * The player's wallet is an app of its own, which keeps the keys. What the page's scripts ask of a wallet goes there
 * through the phone app, and the player approves it there.
 */
interface Request {
  method: string;
  params?: unknown[];
}

interface Answer {
  ok: boolean;
  result?: unknown;
  error?: { code?: number; message?: string };
}

interface Caller {
  resolve(result: unknown): void;
  reject(failure: Error): void;
}

const ACCOUNT = 'korl-city-acct';
const CHAIN = `0x${SETTINGS.chainId.toString(16)}`;
const waiting = new Map<string, Caller>();
const listeners = new Map<string, Set<(value: unknown) => void>>();
let account = ls<string | null>(ACCOUNT, null);
let asked = 0;

function failure(code: number, message: string) {
  return Object.assign(new Error(message), { code });
}

/** Asks the wallet app, for as long as the player takes. */
function viaWallet(method: string, params: unknown[] = []) {
  const id = `c${++asked}`;
  return new Promise<unknown>((resolve, reject) => {
    waiting.set(id, { resolve, reject });
    try {
      globalThis.DeduVevu?.walletRequest(id, JSON.stringify({ method, params, chainId: CHAIN }));
    } catch {
      waiting.delete(id);
      reject(failure(-32603, 'Could not open the wallet.'));
    }
  });
}

function readAnswer(text: string): Answer {
  try {
    const answer = JSON.parse(text);
    if (typeof answer?.ok === 'boolean') return answer;
  } catch {}
  return { ok: false, error: { code: -32603, message: 'The wallet gave no answer.' } };
}

/** The phone app hands the wallet's answer back. */
function walletAnswered(id: string, text: string) {
  const caller = waiting.get(id);
  waiting.delete(id);
  const { ok, result, error } = readAnswer(text);
  if (!caller || ok) {
    caller?.resolve(result);
    return;
  }
  const message = error?.message || 'Cancelled.';
  if (message !== 'NO_WALLET' && message !== 'OLD_WALLET') {
    caller.reject(failure(error?.code ?? 4001, message));
    return;
  }
  getWalletSheet(message === 'OLD_WALLET');
  caller.reject(failure(4001, 'Install the KORL wallet app to connect a wallet.'));
}

function keepAccount(address: string | null) {
  account = address;
  lss(ACCOUNT, address);
  for (const listener of listeners.get('accountsChanged') ?? []) listener(address ? [address] : []);
}

async function connect() {
  if (account) return account;
  const answer = await viaWallet('eth_requestAccounts');
  const [address] = [answer].flat();
  if (typeof address !== 'string' || !/^0x[\da-f]{40}$/i.test(address))
    throw failure(-32603, 'The wallet gave no answer.');
  keepAccount(address);
  return address;
}

export function disconnect() {
  keepAccount(null);
}

async function sign({ method, params }: Request) {
  if (!account) throw failure(4100, 'Connect your wallet first.');
  return viaWallet(method, params);
}

function goTo({ params }: Request) {
  const [chain] = (params ?? []) as [{ chainId?: string }?];
  if (chain?.chainId?.toLowerCase() !== CHAIN) throw failure(4902, 'KORL Zezo plays on Avalanche.');
  return null;
}

/** What a page may ask of a wallet. Reading the chain is no business of this one. */
const answers: Record<string, (request: Request) => unknown> = {
  eth_chainId: () => CHAIN,
  net_version: () => String(SETTINGS.chainId),
  eth_accounts: () => (account ? [account] : []),
  eth_requestAccounts: async () => [await connect()],
  wallet_revokePermissions: () => {
    disconnect();
    return null;
  },
  wallet_switchEthereumChain: goTo,
  wallet_addEthereumChain: goTo,
  personal_sign: sign,
  eth_sendTransaction: sign,
  eth_signTypedData_v4: sign,
};

/** The page's wallet, as EIP-1193 wants it. */
export const zezoWallet = {
  isDeduVevu: true,
  isMetaMask: false,
  chainId: CHAIN,
  networkVersion: String(SETTINGS.chainId),
  get selectedAddress() {
    return account;
  },
  isConnected: () => true,
  async request(request: Request) {
    const answer = Object.hasOwn(answers, request.method) && answers[request.method];
    if (!answer) throw failure(4200, `This wallet doesn't know ${request.method}.`);
    return answer(request);
  },
  on(event: string, listener: (value: unknown) => void) {
    listeners.set(event, (listeners.get(event) ?? new Set()).add(listener));
    return zezoWallet;
  },
  removeListener(event: string, listener: (value: unknown) => void) {
    listeners.get(event)?.delete(listener);
    return zezoWallet;
  },
};

export function installWallet() {
  globalThis.__zezoWallet = walletAnswered;
  globalThis.zezoWallet = zezoWallet;
  globalThis.ethereum = zezoWallet;
}
