/** City coins for each dollar that a player trades. */
export const TRADE_RATE = 25;

/** Once so much has been traded within the day or the week, so many coins come on top. */
export interface TradeStep {
  usd: number;
  coins: number;
}

export interface TradeLadder {
  daily: TradeStep;
  weekly: TradeStep[];
}

const ladder: TradeLadder = {
  daily: { usd: 5, coins: 2_500 },
  weekly: [
    { usd: 50, coins: 5_000 },
    { usd: 250, coins: 20_000 },
    { usd: 1_000, coins: 60_000 },
    { usd: 5_000, coins: 200_000 },
  ],
};

/** On the city's own chain fees are paid in play money, so trading back and forth would bring coins without end. */
export function tradeLadder(chainNetwork: string): TradeLadder {
  return chainNetwork === 'local' ? { ...ladder, weekly: ladder.weekly.slice(0, 1) } : ladder;
}

/** For how many dollars a day there are coins. */
export function paidDollars(chainNetwork: string) {
  return chainNetwork === 'local' ? 20 : Number.POSITIVE_INFINITY;
}

/** The answer of `empire_trade_me`. */
export interface TradeRecord {
  ladder: TradeLadder;
  week_usd: number;
  today_usd: number;
  week_coins: number;
}

/** The answer of `zezo-trade`: what a trade has brought; nothing without a linked wallet. */
export interface TradeClaim {
  coins?: number;
  error?: string;
}
