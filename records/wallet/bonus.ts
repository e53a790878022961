/** The answer of `wallet_bonus_me`. */
export interface WalletBonus {
  status: 'open' | 'holding' | 'paid';
  /** Whether savings bring more now. */
  perk: boolean;
  /** What the bonus is worth. */
  coins: number;
  /** When the week ends. */
  ready_at: string | null;
  /** What was in the wallet when the city last looked. */
  last_usd: number | null;
  linked: string;
  /** On how many days they have played: the bonus is for persons. */
  days: number;
  /** Who invited them into the wallet. */
  inviter: string | null;
  /** Friends who came through their link: how many have begun their week, how many got the bonus, what it brought. */
  invites: { started: number; qualified: number; coins: number };
}

/** What `wallet-bonus` answers when it has looked into the wallet. */
export type BonusStart = { ok: true; usd: number; ready_at: string } | { reason: 'need_10'; usd: number };

export const BONUS_DAYS = 7;
export const BONUS_DOLLARS = 10;
