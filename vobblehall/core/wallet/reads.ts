import { endpoints, readChain } from '../../shared/read-chain.ts';

export { endpoints, readChain };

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
