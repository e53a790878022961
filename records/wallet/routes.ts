/** Payments with any token: available tokens, and routes to the purchase. */
import type { Hex } from 'viem';

export interface PayChain {
  id: number;
  n: string;
  logo: string | null;
  /** The native coin: symbol, logo and price in dollars. */
  nat: string;
  natLogo: string | null;
  natP: number;
  /** The RPC address for reads. */
  rpc?: string | undefined;
  /** The parameters for adding the chain to a wallet. */
  mm?: {
    chainName: string;
    nativeCurrency: { name: string; symbol: string; decimals: number };
    rpcUrls: string[];
    blockExplorerUrls?: string[];
  };
}

/** A token: address, symbol, decimals, price in dollars, logo and name. */
export interface PayToken {
  a: Hex;
  s: string;
  d: number;
  p: number;
  l: string | null;
  n: string;
}

export interface WalletHolding extends Omit<PayToken, 'n'> {
  c: PayChain;
  raw: bigint;
  /** The balance in whole coins, and in dollars. */
  amt: number;
  val: number;
  nat?: boolean;
  n?: string;
}

export interface PayAsset extends Omit<PayToken, 'n'> {
  chain: PayChain;
  nat: boolean;
}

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

/** The target of a payment, and the messages about it. */
export interface Aim {
  chainId: number;
  chainName: string;
  /** Shown when everything has arrived. */
  doneMsg?: string;
  /** The token that arrives if the last step of a purchase fails. */
  wrappedSym?: string;
}

/**
 * The outcome of a payment: as planned, as another token, or still on its way after a long time. With `unknown`, the
 * bridge has never seen the transaction: the wallet may have replaced it.
 */
export type End = 'arrived' | 'other' | 'late' | 'unknown';

const NATIVE = /^0x(0{40}|e{40})$/i;

/** Whether the address stands for the chain's native coin. */
export function isNat(address: string) {
  return NATIVE.test(address);
}
