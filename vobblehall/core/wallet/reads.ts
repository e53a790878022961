import { endpoints, readChain } from '../../shared/read-chain.ts';

export { endpoints, readChain };

/** Selectors of calls that every visit needs, so that the ABIs needn't load. */
export const SELECTORS = {
  balanceOf: '0x70a08231',
  currentWeek: '0x06575c89',
  weeks_: '0x1764e75b',
  /** What is collected for the next pot. The contract has no name for this function. */
  gathered: '0x3e763371',
};

/** The answer of a contract call, as hex text. */
export function v3Call(address: string, data: string) {
  return readChain<string>('eth_call', { to: address, data }, 'latest');
}

/** Splits an answer into its words of 32 bytes. */
export function pzWords(answer: string) {
  return (answer.slice(2).match(/.{64}/g) ?? []).map((word) => BigInt(`0x${word}`));
}

/** The address of the $KORL contract, or an empty text. */
export function korlAddr() {
  return SETTINGS.korlToken.toLowerCase();
}
