/** Clans reward what their members make at the trading desk. */
const MEMBER = 2;
const MOST = 15;

/** In per cent, by the members who have won this week and the level of their house. */
export function bonusPercent(winners: number, hqLevel: number) {
  return Math.min(MOST, MEMBER * winners + hqLevel);
}

/** All of a week counts, open positions too, or whoever closes only what has won would be paid for nothing. */
export function weekProfit(pct: number) {
  return Math.round(1000 * pct);
}

export function clanBonus(profit: number, percent: number) {
  return Math.max(0, Math.round((profit * percent) / 100));
}
