import type { AssetKind } from '../../../../records/money/stock-exchange.ts';

export type Tab = AssetKind | 'mine';

/** The open tab, and the symbol whose form is open. */
export const NQ: { tab: Tab; sel?: string | undefined } = { tab: 'stock' };

export const TABS: Record<Tab, string> = {
  stock: 'Stocks',
  etf: 'ETFs',
  crypto: 'Crypto',
  mine: 'Portfolio',
};
