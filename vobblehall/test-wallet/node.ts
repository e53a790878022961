import type { PrivateKeyAccount } from 'viem/accounts';
import { PLAY_MONEY_TITLE, proofText } from '../../records/wallet/proof.ts';
import { cityNow } from '../shared/city-clock.ts';
import { ls } from '../shared/device.ts';
import { callEdgeFunction } from '../shared/edge.ts';
import type { SignIn } from '../shared/sign-in-record.ts';

export class WalletError extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data?: unknown,
  ) {
    super(message);
  }
}

export async function callNode<Answer>(rpc: string, method: string, params: unknown[]): Promise<Answer> {
  const response = await fetch(rpc, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ jsonrpc: '2.0', id: 1, method, params }),
  });
  const { result, error } = await response.json();
  if (error) throw new WalletError(error.code, error.message, error.data);
  return result;
}

/** Gives play money to the signed-in player, once for each player. Fails if the wallet belongs to another player. */
export async function requestPlayMoney(account: PrivateKeyAccount) {
  await globalThis.korlToken?.();
  const player = ls<SignIn | null>('korl-auth', null);
  if (!player?.handle) return;
  const address = account.address.toLowerCase();
  const message = proofText(PLAY_MONEY_TITLE, player.handle, address, cityNow());
  const proof = { address, message, signature: await account.signMessage({ message }) };
  await callEdgeFunction('test-purse', proof, { Authorization: `Bearer ${player.at}` });
}
