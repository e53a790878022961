import { DAY } from '../time.ts';

declare module '../wallet/holdings.ts' {
  interface Perks {
    joined_at?: string;
    /** The player's inviter. */
    ref_by?: string | null;
    /** The number of friends who have joined through the player's link. */
    invited?: number;
    /** The player's inviter and invited friends, then followers. The latest of each group comes first. */
    friends?: string[];
  }
}

/** Coins for players who join by an invitation. */
export const WELCOME = 5_000;

/** Rewards for a friend's level: `coins` for the inviter, paid as the friend earns rent, and `forFriend` at once. */
export const FRIEND_STEPS = [
  { level: 2, coins: 10_000 },
  { level: 3, coins: 200_000, forFriend: 5_000 },
  { level: 5, coins: 25_000 },
  { level: 10, coins: 50_000, forFriend: 10_000 },
];

/** The inviter's reward for a friend's first creation on chain. */
export const FRIEND_MADE = 20_000;

/** The inviter's reward for a friend who gets the wallet's bonus, paid as the friend earns rent. */
export const WALLET_FRIEND = 100_000;

/** Inviters get this share of their friends' rent until all rewards are paid, for this many friends a week. */
export const FRIENDS_PAY = { ofRent: 0.1, aWeek: 3 };

/** Extra rewards for the number of friends at `ACTIVE_LEVEL` or higher. Each counts once that level is paid in full. */
export const CREWS = [
  { friends: 3, title: '📣 Recruiter', coins: 25_000 },
  { friends: 10, title: '🎖️ Ambassador', coins: 100_000 },
  { friends: 25, title: '🏆 Zezo legend', coins: 250_000 },
];
export const ACTIVE_LEVEL = 2;

/** Players are established after this many days of play. */
export const DAYS_TO_COUNT = 7;

declare module '../city.ts' {
  interface MeRecord {
    /** Whether the player has played on enough days to win weekly prizes. */
    can_win: boolean;
  }
}

export interface InvitedFriend {
  handle: string;
  lv: number;
  /** Days on which the friend has played. */
  days: number;
  /** Whether the friend can earn the player rewards, as they don't share a home. */
  counts: boolean;
  /** Coins that the friend has earned the player so far. */
  brought: number;
  made: boolean;
}

/** The answer of `empire_ref_me`. */
export interface Invites {
  friends: InvitedFriend[];
  /** The number of friends who count for `CREWS`. */
  active: number;
  earned: number;
}

/** Invitations only count in a new player's first days. */
export const INVITED_WITHIN = 3 * DAY;

/** The answer of `empire_referral`. */
export interface Welcome {
  /** A free plot near the inviter's land. Null if there is none. */
  plot: { x: number; y: number } | null;
}
