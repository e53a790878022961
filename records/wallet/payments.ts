/** What the page and the server tell each other about payments. */

/** The answer of `empire_korl_intent`: what to pay, to whom, and the reference that ties the payment to its purchase. */
export interface PayIntent {
  /** Whole $KORL. */
  amount: string;
  /** The burn address for what the city sells, else the seller's wallet. */
  to: string;
  ref: string;
}

/** The answer of `empire_pay_quote`: the transaction that pays the same in AVAX. */
export interface PayQuote {
  avax: string;
  usd: number;
  wei: string;
  to: string;
  data: string;
}

/** The answer of `zezo-pay`. */
export interface PayClaim {
  ok?: true;
  kind?: string;
  /** It was paid, but couldn't be handed over, and is on the list for refunds. */
  late?: true;
  /** Why it couldn't, as a code. */
  reason?: string;
  error?: string;
}

/** A chain whose coins can be swapped into a payment: its number, name, coin, and stablecoins by their symbols. */
export interface PayChain {
  id: number;
  n: string;
  nat: string;
  t: Record<string, string>;
}

/** Receives what is burned, and marks a sale by the city. */
export const BURN = '0x000000000000000000000000000000000000dead';

/** The city never asks for more. */
export const MOST_KORL = 300_000;
/** There is no more $KORL than that. */
export const ALL_KORL = 1e9;

/** What somebody pays the city of a price in $KORL, by their share of it. */
export function korlFor(korl: number, share = 1) {
  return Math.min(MOST_KORL, Math.ceil(korl * share));
}

/** What the city's coins cost, in dollars, and the names of the packs. */
export const COINS_PER_DOLLAR = 12_500;
export const coinPacks: [dollars: number, name: string][] = [
  [2, 'Starter'],
  [5, 'Popular'],
  [10, 'Tycoon'],
  [25, 'Mogul'],
  [50, 'Whale'],
];

declare module '../city.ts' {
  interface MeRecord {
    /** What they pay of the city's prices in $KORL: less than 1 with a KORL Wallet. */
    korl_share?: number;
  }
}

/** The answer of `empire_vip_me`. */
export interface VipRecord {
  vip: boolean;
  until: string | null;
  /** What the pass costs this player in $KORL; null without a price. */
  korl: number | null;
}
