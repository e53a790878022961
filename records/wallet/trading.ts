/** City coins for each dollar that a player trades. */
export const TRADE_RATE = 25;

/** Bonus coins for trading this many dollars within a day or a week. */
export interface TradeStep {
  usd: number;
  coins: number;
}

interface TradeLadder {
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

/** On the city's own chain, fees are play money. Without a limit, trading back and forth would bring endless coins. */
export function tradeLadder(chainNetwork: string): TradeLadder {
  return chainNetwork === 'local' ? { ...ladder, weekly: ladder.weekly.slice(0, 1) } : ladder;
}

/** For how many traded dollars a day players get coins. */
export function paidDollars(chainNetwork: string) {
  return chainNetwork === 'local' ? 20 : Number.POSITIVE_INFINITY;
}

export interface TradeRecord {
  ladder: TradeLadder;
  week_usd: number;
  today_usd: number;
  week_coins: number;
}

/** The answer of `zezo-trade`. Empty without a linked wallet. */
export interface TradeClaim {
  coins?: number;
  error?: string;
}
