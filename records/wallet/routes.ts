/** Paying with any token: what there is to pay with, and the way to what is bought. */
import type { Hex } from 'viem';

/** A chain that players may pay on. */
export interface PayChain {
  id: number;
  n: string;
  logo: string | null;
  /** Its own coin: symbol, picture, and worth in dollars. */
  nat: string;
  natLogo: string | null;
  natP: number;
  /** Where it is read. */
  rpc?: string | undefined;
  /** What a wallet needs to know to add it. */
  mm?: {
    chainName: string;
    nativeCurrency: { name: string; symbol: string; decimals: number };
    rpcUrls: string[];
    blockExplorerUrls?: string[];
  };
}

/** A token of a chain: address, symbol, decimals, worth in dollars, picture, and name. */
export interface PayToken {
  a: Hex;
  s: string;
  d: number;
  p: number;
  l: string | null;
  n: string;
}

/** What a wallet holds of one. */
export interface WalletHolding extends Omit<PayToken, 'n'> {
  c: PayChain;
  raw: bigint;
  /** The same in whole coins, and in dollars. */
  amt: number;
  val: number;
  nat?: boolean;
  n?: string;
}

/** What the player pays with. */
export interface PayAsset extends Omit<PayToken, 'n'> {
  chain: PayChain;
  nat: boolean;
}

/** A way for a payment, ready to be sent. */
export interface Route {
  action?: { fromAmount?: string };
  estimate?: {
    approvalAddress?: Hex;
    fromAmount?: string;
    toAmount?: string;
    executionDuration?: number;
  };
  transactionRequest: { to: Hex; data: Hex; value?: string; gasLimit?: string };
}

/** Where a payment goes, and what is said about it. */
export interface Aim {
  chainId: number;
  chainName: string;
  /** Said once everything is there. */
  doneMsg?: string;
  /** The coin that arrives instead when the last step of a purchase fails. */
  wrappedSym?: string;
}

/**
 * How it ended: as planned, with another token, or not yet after a long time. Of what is unknown then, nobody has heard: the
 * wallet may have sent it again, which gives it another name.
 */
export type End = 'arrived' | 'other' | 'late' | 'unknown';

const NATIVE = /^0x(0{40}|e{40})$/i;

/** Whether an address means a chain's own coin. */
export function isNat(address: string) {
  return NATIVE.test(address);
}
