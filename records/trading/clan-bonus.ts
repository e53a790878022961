/** What a clan adds in coins to what its members make at the trading desk, once a week. */
export interface ClanBonus {
  /** What the player's week has brought so far, in points, as if it was made with 100,000. */
  profit: number;
  /** The part of it that is paid, in per cent. */
  pct: number;
  /** In coins; the one that was paid, once it is claimed. */
  amount: number;
  claimed: boolean;
  /** Only players whom the city knows for a week are paid and count for others. */
  counts: boolean;
}
