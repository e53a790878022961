import type { Hex } from 'viem';
import { proofText } from '../../../records/wallet/proof.ts';
import { need, type Player, type ServerContext } from '../../define.ts';

const MINUTES = 10;

/** A message that a player has signed with a wallet. */
export interface Proof {
  address: Hex;
  message: string;
  signature: Hex;
}

/** Checks that the player has signed the message with this wallet. Returns its date, by the player's clock. */
export async function provenAt({ chain }: ServerContext, title: string, { handle }: Player, proof: Proof) {
  const { address, message, signature } = proof;
  const [, issued = ''] = message.split('Issued: ');
  const time = new Date(issued);
  need(!Number.isNaN(time.getTime()), 'bad_signature');
  need(message === proofText(title, handle, address, time), 'bad_signature');
  const isTheirs = await chain.client.verifyMessage({ address, message, signature }).catch(() => false);
  need(isTheirs, 'bad_signature');
  return time;
}

/** The same for recent messages only, so that old ones can't be used again. */
export async function issuedAt(...args: Parameters<typeof provenAt>) {
  const time = await provenAt(...args);
  need(Math.abs(Date.now() - time.getTime()) < MINUTES * 60_000, 'expired');
  return time;
}
