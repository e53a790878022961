import { endpoints, readChain } from '../../shared/read-chain.ts';

export { endpoints, readChain };

/** What every visit asks of the chain, for which the part that knows all contracts stays where it is. */
export const ASKED = {
  balanceOf: '0x70a08231',
  currentWeek: '0x06575c89',
  weeks_: '0x1764e75b',
  /** The contract answers it without a name: what is gathered for the next pot. */
  gathered: '0x3e763371',
};

/** What a contract answers to a call, as hex text. */
export function v3Call(address: string, data: string) {
  return readChain<string>('eth_call', { to: address, data }, 'latest');
}

/** The words of such an answer. */
export function pzWords(answer: string) {
  return (answer.slice(2).match(/.{64}/g) ?? []).map((word) => BigInt(`0x${word}`));
}

/** The contract of $KORL; empty where the city has none. */
export function korlAddr() {
  return SETTINGS.korlToken.toLowerCase();
}
