export interface WalletBonus {
  status: 'open' | 'holding' | 'paid';
  /** Whether the player's savings earn more interest at present. */
  perk: boolean;
  coins: number;
  /** When the week of holding ends. */
  ready_at: string | null;
  /** The value of the wallet at the last check. */
  last_usd: number | null;
  linked: string;
  /** Days on which the player has played. The bonus requires some, to exclude spare accounts. */
  days: number;
  inviter: string | null;
  /** Friends who came through the player's link: begun weeks, paid bonuses, and the player's reward. */
  invites: { started: number; qualified: number; coins: number };
}

/** The answer of `wallet-bonus`, after a check of the wallet's balance. */
export type BonusStart = { ok: true; usd: number; ready_at: string } | { reason: 'need_10'; usd: number };

export const BONUS_DAYS = 7;
export const BONUS_DOLLARS = 10;
/** Hours between two checks of the balance. */
export const BONUS_CHECK_HOURS = 6;
