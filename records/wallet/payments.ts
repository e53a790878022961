/** What the page and the server tell each other about payments. */

/** The answer of `empire_korl_intent`. `ref` links the payment to its purchase. */
export interface PayIntent {
  /** Whole $KORL. */
  amount: string;
  /** The burn address for sales by the city, otherwise the seller's wallet. */
  to: string;
  ref: string;
}

/** The answer of `empire_pay_quote`: a transaction that pays the same price in AVAX. */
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
  /** Set if the payment arrived, but the purchase couldn't be delivered. A refund is due. */
  late?: true;
  /** The code of the reason for that. */
  reason?: string;
  error?: string;
}

/** A chain whose coins can be swapped for a payment: id, name, coin, and stablecoins by symbol. */
export interface PayChain {
  id: number;
  n: string;
  nat: string;
  t: Record<string, string>;
}

/** Receives burned $KORL. As the receiver of a payment, it marks a sale by the city. */
export const BURN = '0x000000000000000000000000000000000000dead';

export const MAX_KORL = 300_000;
/** The total supply. */
export const ALL_KORL = 1e9;

const [treasury, burned] = [3, 2];
/** How sales between players in $KORL are split, in per cent. The contracts calculate with the same figures. */
export const korlSale = { treasury, burned, fee: treasury + burned, seller: 100 - treasury - burned };
/** The same for sales by the city. */
export const citySale = { treasury: 50, burned: 50 };

/** What $KORL costs less than AVAX, as a share. */
export const KORL_DISCOUNT = 0.05;
/** The discount on the city's prices for players whose KORL Wallet holds this many dollars. */
export const walletDiscount = { share: 0.4, dollars: 10 };

/** The city's price for a player who pays this share of it. */
export function korlFor(korl: number, share = 1) {
  return Math.min(MAX_KORL, Math.ceil(korl * share));
}

/** City coins per dollar, and the packs for sale. */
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

/** The price and the days of a VIP pass, and the factor on its owner's daily rewards. */
export const vipRules = { dollars: 5, days: 30, reward: 2 };

/** The answer of `empire_vip_me`. */
export interface VipRecord {
  vip: boolean;
  until: string | null;
  /** The price of the pass for this player in $KORL. Null while $KORL has no price. */
  korl: number | null;
}
