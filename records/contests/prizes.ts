/** The weekly AVAX prizes, as the page reads them. Amounts in wei are too large for numbers. */

/** How the pot is shared, in ten-thousandths. */
export interface PrizeRules {
  first_bps: number;
  second_bps: number;
  third_bps: number;
  clan_bps: number;
  /** For how many days somebody must have been here with X. */
  min_age_days: number;
}

export interface Winner {
  handle: string;
  role: string;
  amount_wei: string;
}

export interface PrizeWeek {
  week_start: string;
  /** Settled once the winners can fetch their prizes. */
  status: 'open' | 'closed' | 'settled';
  winners: Winner[];
  /** Its number in the vault, once it has opened there. */
  chain_week: number | null;
  /** The number of the chain that has the vault; none in a week without one. */
  chain: number | null;
  settle_tx: string | null;
}

/** What its winner needs to fetch a prize. */
export interface OwnPrize {
  chain_week: number;
  salt: string;
  /** The wallet that won; another one can't fetch it. */
  wallet: string;
  /** What the winner is told, with {prize} for the amount. */
  letter: string;
}

/** What a player will have at the next closing bell of what prizes ask for, beside X and a wallet. */
export interface PrizeNeeds {
  /** For how many days they will have been here with X. */
  days_here: number;
  /** On how many days they have played so far. */
  days_played: number;
}

/** The answer of `prize_race`. */
export interface PrizeRace {
  /** Who would win if the race ended now, by place; empty while none is on. */
  winners: string[];
  /** Nothing for guests. */
  mine: PrizeNeeds | null;
}
