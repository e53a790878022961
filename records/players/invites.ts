import { DAY } from '../time.ts';

/** What a player's record tells about invitations. */
declare module '../wallet/holdings.ts' {
  interface Perks {
    joined_at?: string;
    /** Who invited the player. */
    ref_by?: string | null;
    /** How many friends came through the player's own link. */
    invited?: number;
    /** Who invited the player or came through their link, then who follows them; the latest of each first. */
    friends?: string[];
  }
}

/** For whoever comes by an invitation. */
export const WELCOME = 5_000;

/** What a friend's level brings whoever invited them, as the friend earns it, and the friend at once. */
export const FRIEND_STEPS = [
  { level: 2, coins: 10_000 },
  { level: 3, coins: 200_000, forFriend: 5_000 },
  { level: 5, coins: 25_000 },
  { level: 10, coins: 50_000, forFriend: 10_000 },
];

/** What a friend's first creation on chain brings whoever invited them. */
export const FRIEND_MADE = 20_000;

/** What a friend who gets the wallet's bonus brings whoever invited them into it, as the friend earns it. */
export const WALLET_FRIEND = 100_000;

/** Friends bring this share of the rent that they get, until their steps are paid: so many friends a week. */
export const FRIENDS_PAY = { ofRent: 0.1, aWeek: 3 };

/** What so many friends at level 2 or higher bring on top, once each has brought what that level is worth. */
export const CREWS = [
  { friends: 3, title: '📣 Recruiter', coins: 25_000 },
  { friends: 10, title: '🎖️ Ambassador', coins: 100_000 },
  { friends: 25, title: '🏆 Zezo legend', coins: 250_000 },
];
export const ACTIVE_LEVEL = 2;

/** On so many days somebody has to play before they count as a friend. */
export const DAYS_TO_COUNT = 7;

declare module '../city.ts' {
  interface MeRecord {
    /** The player has been here on so many days: they can win what is given to the best of a week. */
    can_win: boolean;
  }
}

export interface InvitedFriend {
  handle: string;
  lv: number;
  /** On how many days they have played. */
  days: number;
  /** Whether they bring anything once they have played for long enough: they don't share a home with the player. */
  counts: boolean;
  /** What they have brought until now. */
  brought: number;
  /** Has put a creation on the chain. */
  made: boolean;
}

/** The answer of `empire_ref_me`. */
export interface Invites {
  friends: InvitedFriend[];
  /** How many of them count for crews. */
  active: number;
  /** All that invitations have brought, in coins. */
  earned: number;
}

/** An invitation counts in a new player's first days. */
export const INVITED_WITHIN = 3 * DAY;

/** The answer of `empire_referral`. */
export interface Welcome {
  /** The free plot near the friend's land; none when no land is free. */
  plot: { x: number; y: number } | null;
}
