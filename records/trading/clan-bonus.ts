/** In per cent: for each member with a profit this week, and at most. Each level of the clan's headquarters adds one. */
export const clanBonusRules = { perWinner: 2, most: 15 };

/** The weekly bonus in coins that a clan adds to its members' profits at the trading desk. */
export interface ClanBonus {
  /** The player's profit of this week in points, scaled to an account of 100,000. */
  profit: number;
  /** The share of the profit that is paid, in per cent. */
  pct: number;
  /** In coins. After the claim, the amount that was paid. */
  amount: number;
  claimed: boolean;
  /** Whether the player has played on enough days to be paid, and to raise the bonus of other members. */
  counts: boolean;
}
