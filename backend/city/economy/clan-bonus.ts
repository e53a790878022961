import { clanBonusRules } from '../../../records/trading/clan-bonus.ts';

/** The bonus in per cent, by members with a profit this week and the level of the clan's headquarters. */
export function bonusPercent(winners: number, hqLevel: number) {
  return Math.min(clanBonusRules.most, clanBonusRules.perWinner * winners + hqLevel);
}

/** Includes open positions, as players could otherwise close only the profitable ones. */
export function weekProfit(pct: number) {
  return Math.round(1000 * pct);
}

export function clanBonus(profit: number, percent: number) {
  return Math.max(0, Math.round((profit * percent) / 100));
}
