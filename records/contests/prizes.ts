/** The weekly AVAX prizes. Amounts in wei are strings, as they are too large for numbers. */

/** Shares of the pot, in hundredths of a per cent. */
export interface PrizeRules {
  first_bps: number;
  second_bps: number;
  third_bps: number;
  clan_bps: number;
  /** The minimum number of days since a winner signed up with X. */
  min_age_days: number;
}

/** As in the table `prize_rules`, which decides. The page shows these until it has read them. */
export const prizeRules: PrizeRules = {
  first_bps: 3000,
  second_bps: 2000,
  third_bps: 1000,
  clan_bps: 4000,
  min_age_days: 7,
};

/** Unclaimed prizes expire after this many days. */
export const CLAIM_DAYS = 30;

export interface Winner {
  handle: string;
  role: string;
  amount_wei: string;
}

export interface PrizeWeek {
  week_start: string;
  /** "settled" once the winners can claim their prizes. */
  status: 'open' | 'closed' | 'settled';
  winners: Winner[];
  /** The week's id in the prize vault, once it is opened there. */
  chain_week: number | null;
  /** The chain id of the prize vault. Null in a week without one. */
  chain: number | null;
  settle_tx: string | null;
}

export interface OwnPrize {
  chain_week: number;
  salt: string;
  /** The wallet that won. No other wallet can claim the prize. */
  wallet: string;
  /** The message for the winner. {prize} stands for the amount. */
  letter: string;
}

/** The figures by which a player qualifies for a prize at the next closing bell. X and a wallet are required, too. */
export interface PrizeNeeds {
  /** Days since the player signed up. */
  days_here: number;
  days_played: number;
}

export interface PrizeRace {
  /** The winners if the race ended now, by place. Empty between races. */
  winners: string[];
  /** Null for guests. */
  mine: PrizeNeeds | null;
}
