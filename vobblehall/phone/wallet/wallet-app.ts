import { failure } from './failure.ts';
import { getWalletSheet } from './get-wallet-sheet.ts';

interface Answer {
  ok: boolean;
  result?: unknown;
  error?: { code?: number; message?: string };
}

interface Caller {
  resolve(result: unknown): void;
  reject(failure: Error): void;
}

const waiting = new Map<string, Caller>();
let lastRequest = 0;

/** Sends a request to the platform's wallet app. Has no timeout, as the player may take long there. */
export function viaWallet(method: string, params: unknown[] = []) {
  const id = `c${++lastRequest}`;
  const chainId = `0x${SETTINGS.chainId.toString(16)}`;
  return new Promise<unknown>((resolve, reject) => {
    waiting.set(id, { resolve, reject });
    try {
      globalThis.DeduVevu?.walletRequest(id, JSON.stringify({ method, params, chainId }));
    } catch {
      waiting.delete(id);
      reject(failure(-32603, 'Could not open the wallet.'));
    }
  });
}

/** Called by the phone app with the wallet's answer. */
export function walletAnswered(id: string, text: string) {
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

function readAnswer(text: string): Answer {
  try {
    const answer = JSON.parse(text);
    if (typeof answer?.ok === 'boolean') return answer;
  } catch {}
  return { ok: false, error: { code: -32603, message: 'The wallet gave no answer.' } };
}
