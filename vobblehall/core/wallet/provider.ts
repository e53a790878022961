import { isPlayMoney } from '../../shared/real.ts';
import type { WalletProvider, WalletRequest } from '../../shared/wallet-provider.ts';
import { ERR } from '../errors.ts';

/** Tells the site's wallet picker that this page has its own choice. */
export function install() {
  globalThis.__korlOwnPicker = 1;
}

/** The player's wallet, if there is one. */
export function GE(): WalletProvider | undefined {
  const { ethereum, korlTessel, __korlWallet } = globalThis;
  const choice = chosenWallet();
  if (__korlWallet && choice === SETTINGS.walletApp) return __korlWallet;
  const isTessel = choice === SETTINGS.tesselWallet || !ethereum || ethereum.isKorlanTessel;
  return korlTessel && isTessel ? korlTessel : ethereum;
}

/** The error code of a wallet that still waits for an answer to the same request. */
const REQUEST_PENDING = -32_002;

/** Calls the player's wallet. Its errors have a code and a message, but needn't be an `Error`. */
export function callWallet<Answer>(method: string, ...params: unknown[]) {
  return request<Answer>(params.length ? { method, params } : { method });
}

/** Sends a transaction with the player's wallet, and returns its hash. `label` says what it pays for. */
export function sendTransaction(transaction: object, label?: string) {
  const call = { method: 'eth_sendTransaction', params: [transaction] };
  return request<string>(isPlayMoney() ? { ...call, label } : call);
}

async function request<Answer>(call: WalletRequest) {
  const wallet = GE();
  if (!wallet) throw new Error(ERR.wallet_missing);
  try {
    return (await wallet.request(call)) as Answer;
  } catch (error) {
    throw (error as { code?: unknown } | null)?.code === REQUEST_PENDING
      ? new Error(ERR.wallet_waits)
      : error;
  }
}

/** The player's account, in lower case. With `pick`, they can choose another one. */
export async function pzWallet(pick = false) {
  const [account] = pick ? await pickAccount() : await callWallet<string[]>('eth_requestAccounts');
  if (!account) throw new Error(ERR.wallet_locked);
  return account.toLowerCase();
}

/** Whether the player has declined, which isn't a failure. */
export function isCancelled(error: unknown) {
  const { code, message = error } = (error ?? {}) as { code?: unknown; message?: unknown };
  return code === 4001 || /reject|denied|cancell?ed|\b4001\b/i.test(String(message));
}

async function pickAccount() {
  try {
    await callWallet('wallet_requestPermissions', { eth_accounts: {} });
    return await callWallet<string[]>('eth_accounts');
  } catch (error) {
    if (isCancelled(error)) throw error;
    return callWallet<string[]>('eth_requestAccounts');
  }
}

function chosenWallet() {
  try {
    return localStorage.getItem('korl-wp');
  } catch {
    return null;
  }
}
