export const bigGame = {
  /** The fund at the city's exchange that represents the Nasdaq. */
  fund: 'QQQ',
  /** In New York time. Betting closes with Monday's opening bell, from which the result counts. */
  closes: { weekday: 1, hour: 9.5 },
  ends: { weekday: 5, hour: 16 },
  mostBet: 1_000_000,
  /** Percent. Smaller changes count as flat, and all players get their stakes back. */
  flat: 0.05,
  /** Coins that AI players stake on each side, so that the first player can already bet. */
  neighbours: 10_000,
};
