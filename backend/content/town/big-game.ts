/** Bulls against Bears: the weekly bet on the Nasdaq. */
export const bigGame = {
  /** What stands for the Nasdaq: its fund at the city's exchange. */
  fund: 'QQQ',
  /** In New York time, with Monday's opening bell: the result counts from there, so nobody bets on the past. */
  closes: { weekday: 1, hour: 9.5 },
  ends: { weekday: 5, hour: 16 },
  mostBet: 1_000_000,
  /** In percent. A week that ends closer to where it began is flat, and everybody gets their stake back. */
  flat: 0.05,
  /** What the neighbours stake together on each side, so that the first player already has a game. */
  neighbours: 10_000,
};
