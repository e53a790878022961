import type { Hex } from 'viem';
import type { Chain } from '../../../define.ts';

const last = new WeakMap<Chain, Promise<unknown>>();

/** Sends transactions to the escrow contract one by one, as concurrent ones would replace each other. */
export function sendToEscrow(chain: Chain, data: Hex) {
  const before = last.get(chain) ?? Promise.resolve();
  const sent = before.catch(() => {}).then(() => chain.hires?.send(data));
  last.set(chain, sent);
  return sent;
}
