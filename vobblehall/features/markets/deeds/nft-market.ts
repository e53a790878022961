import { hex64 } from '../../../shared/wei.ts';

/**
 * Calls of the contracts that mint, and what stands for them at the market where players trade: its selector, and whether
 * it has to be allowed to move the token first.
 */
export const MKT_MAP = new Map<string, [selector: string, movesToken: boolean]>([
  ['08567145', ['9afc879c', true]],
  ['bf5a4dd3', ['49c83e86', false]],
  ['622f39a6', ['a59ac6dd', false]],
  ['05b7cdd3', ['7de3bd07', false]],
  ['ef706adf', ['058a56ac', false]],
  ['9589d7b9', ['29e0e160', true]],
]);

export interface MarketCall {
  to: string;
  data: string;
  /** It has to be allowed to move the token. */
  nft: boolean;
}

export function mktOf() {
  return SETTINGS.nftMarket.toLowerCase();
}

/** A trade as the market takes it; nothing for other calls, and `closed` while there is no market. */
export function mktTx(contract: string, data: string): MarketCall | { closed: true } | null {
  const known = MKT_MAP.get(data.slice(2, 10));
  if (!known) return null;
  const to = mktOf();
  if (!to) return { closed: true };
  const [selector, nft] = known;
  return { to, data: `0x${selector}${hex64(contract)}${data.slice(10)}`, nft };
}
